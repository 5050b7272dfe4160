#pragma once

#include <functional>
#include <set>
#include <string>

#include "app/config/String.h"
#include "app/config/Tables.h"

namespace game {

/// Looks for faults in the static tables and notes each with its table, row and column.
///
/// Each group of tables has its checks in a source file of its own:
///
///     const CheckGroup shops([](Check& check) {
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
    template <class Row>
    class At {
    public:
        /// Each id in a column, single, in a list or in a reward, is 0 or a row of one of the
        /// tables.
        template <class... Others, class Ids>
        void refers(const char* column, const Ids& ids) const {
            eachId(ids, [&](int64_t id) {
                const bool known = id == 0 || (check_.rows<Others>().find(id) || ...);
                const std::string names = ((std::string(" ") + Others::TABLE) + ...);
                holds(known, column, "no row " + std::to_string(id) + " in" + names);
            });
        }
        /// Text ids in a column that isn't of the type TextId; those are checked unasked.
        template <class Ids>
        void text(const char* column, const Ids& ids) const {
            refers<StringRow>(column, ids);
        }
        void holds(bool condition, const char* column, const std::string& fault) const {
            if (!condition) check_.fault(Row::TABLE, std::to_string(key_), column, fault);
        }

    private:
        friend Check;
        At(Check& check, int64_t key) : check_(check), key_(key) {}
        Check& check_;
        int64_t key_;
    };
    template <class Row>
    At<Row> at(const Row& row) {
        return {*this, Table<Row>::keyOf(row)};
    }

    /// A table, empty when its file can't be read, which is a fault as well. Its text ids are
    /// checked when it is first asked for.
    template <class Row>
    const Table<Row>& rows();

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

    template <class Row>
    struct TextColumns {
        const At<Row>& at;
        const Row& row;
        template <class Owner>
        TextColumns& operator()(const char* name, TextId Owner::*column) {
            at.text(name, row.*column);
            return *this;
        }
        template <class Owner>
        TextColumns& operator()(const char* name, std::vector<TextId> Owner::*column) {
            at.text(name, row.*column);
            return *this;
        }
        template <class T, class Owner>
        TextColumns& operator()(const char*, T Owner::*) {
            return *this;
        }
    };

    std::set<std::string> seen_, unreadable_;
    std::set<std::string> faults_;
};

template <class Row>
const Table<Row>& Check::rows() {
    static const Table<Row> none;
    const bool first = seen_.insert(Row::TABLE).second;
    if (unreadable_.contains(Row::TABLE)) return none;
    try {
        const Table<Row>& table = tables.all<Row>();
        if (first)
            for (const Row& row : table) {
                TextColumns<Row> texts{at(row), row};
                Row::columns(texts);
            }
        return table;
    } catch (const std::exception& error) {
        unreadable_.insert(Row::TABLE);
        fault(Row::TABLE, "", "", error.what());
        return none;
    }
}

/// The checks of one group of tables; declaring one is enough to have it run.
struct CheckGroup {
    explicit CheckGroup(std::function<void(Check&)> run) { all().push_back(std::move(run)); }
    static std::vector<std::function<void(Check&)>>& all();
};

}  // namespace game
