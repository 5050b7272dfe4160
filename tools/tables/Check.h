#pragma once

#include <functional>
#include <set>
#include <string>

#include "app/config/table/Tables.h"
#include "app/config/text/String.h"

namespace game {

/// Looks for faults in the static tables and notes each with its table, row and column.
///
/// Each group of tables has its checks in a source file of its own:
///
///     const CheckGroup shopChecks([](Check& check) {
///         for (const ShopRow& row : check.rows<ShopRow>()) {
///             auto at = check.at(row);
///             at.refers<ItemRow, EquipRow>("Goods", row.Goods);
///             at.holds(row.Price > 0, "Price", "nothing is free");
///         }
///     });
class Check {
public:
    explicit Check(const Tables& tables) : tables(tables) {}

    /// The checks of one row.
    class At {
    public:
        /// Each id in a column, single, in a list or in a reward, is 0 or a row of one of the
        /// tables.
        template <class... Others, class Ids>
        void refers(const char* column, const Ids& ids) const {
            eachId(ids, [&](int64_t id) { refers(column, id, {&tableType<Others>()...}); });
        }
        /// Text ids in a column that isn't of the type TextId; those are checked unasked.
        template <class Ids>
        void text(const char* column, const Ids& ids) const {
            refers<StringRow>(column, ids);
        }
        void holds(bool condition, const char* column, const std::string& fault) const;

    private:
        friend Check;
        At(Check& check, const char* table, int64_t key)
            : check_(check), table_(table), key_(key) {}
        void refers(const char* column, int64_t id,
                    std::initializer_list<const TableType*> others) const;
        Check& check_;
        const char* table_;
        int64_t key_;
    };
    template <class Row>
    At at(const Row& row) {
        return {*this, Row::TABLE, tableType<Row>().keyOf(&row)};
    }

    template <class Row>
    const Table<Row>& rows() const {
        return tables.all<Row>();
    }

    /// Reads every table. One that can't be read is a fault, and no other check is worth running.
    bool readAll();
    /// In every table: a TextId has its text, and what an ItemCount names can be owned.
    void textsAndGoods();

    void fault(const std::string& table, const std::string& row, const std::string& column,
               const std::string& what);
    int faults() const { return int(faults_.size()); }

    const Tables& tables;

private:
    template <class Ids, class Visit>
    static void eachId(const Ids& ids, Visit&& visit) {
        if constexpr (requires { int64_t(ids); })
            visit(int64_t(ids));
        else if constexpr (requires { ids.id; })
            visit(int64_t(ids.id));
        else
            for (const auto& id : ids) eachId(id, visit);
    }

    std::set<std::string> faults_;
};

/// The checks of one group of tables; declaring one is enough to have it run.
struct CheckGroup {
    explicit CheckGroup(std::function<void(Check&)> run) { all().push_back(std::move(run)); }
    static std::vector<std::function<void(Check&)>>& all();
};

}  // namespace game
