#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/extension/mvc/View.h"

namespace game::ex {
class TableNode;
}

namespace game::common {

/// How the cells of a list stand.
struct ListLook {
    /// Of the cells; not needed for a class of cells that knows its own.
    std::string layout = {};
    int columns = 1;  ///< of a list that scrolls sideways: its rows
    double gap = 6;
    bool sideways = false;
    /// The layout is laid out as wide as a column is, not in its own size.
    bool stretch = false;
    /// What an empty list says (see EmptyNotice.h); without it, nothing.
    std::optional<std::string> empty = std::string();
    std::string arrow = {};                             ///< see TableSource
    double pulse = 0;                                   ///< of the arrow, see TableSource
    std::string slider = "View/Common/kit/slider.png";  ///< not of a list that scrolls sideways
};

/// The part of a CellList that doesn't depend on what it shows.
class CellListBase : public engine::Node {
public:
    /// Takes its place and its size; once, before it shows anything.
    void standIn(engine::Node& holder);
    /// Fills the cells that show once more, after a change of what is selected, say.
    void redraw();
    /// Until the item's cell is the first to show, as far as the list goes.
    void scrollTo(int index, double seconds = 0);
    ex::TableNode& table() const { return *table_; }

    const char* kind() const override { return "cell list"; }

protected:
    explicit CellListBase(ListLook look) : look_(std::move(look)) {}

    void reload(bool keepPlace);
    View* viewAt(int index) const;
    /// The last item shows.
    bool nearEnd() const;
    const ListLook& look() const { return look_; }

    virtual int count() const = 0;
    /// Without a size in its own.
    virtual std::shared_ptr<View> makeCell(engine::Size size) const = 0;
    virtual void fillCell(View& cell, int index) = 0;
    virtual void scrolled() {}

private:
    /// The room of one cell across the list.
    double columnWidth() const;
    engine::NodePtr makeLine();
    void fillLine(engine::Node& line, int number);

    ListLook look_;
    engine::Size cell_;
    std::shared_ptr<ex::TableNode> table_;
};

/// A list or grid of items, each in a cell made from a layout. Only the cells that show exist, and
/// they are used again: `fill` sets everything that differs, and binds the cell's buttons anew.
///
///     mails_ = &listIn<Mail>(view().get("list"), {.layout = "View/MailUI/MailItem.csb"});
///     mails_->fill = [this](View& cell, const Mail& mail, int) {
///         cell.get<Label>("title").setText(mail.title);
///         cell.click("take", [this, id = mail.id] { take(id); });
///     };
///     mails_->show(ixo.user->mail.letters);
///
/// A class of cells derives from View, and is made from nothing or from a size.
template <class Item, class Cell = View>
class CellList : public CellListBase {
public:
    explicit CellList(ListLook look) : CellListBase(std::move(look)) {}

    std::function<void(Cell& cell, const Item& item, int index)> fill;
    /// A cell was tapped, but no button on it. To be set before the first `show`.
    std::function<void(const Item& item, int index)> tapped;

    /// From the start of the list.
    void show(std::vector<Item> items) { setItems(std::move(items), false); }
    /// The list stays where it is scrolled to.
    void update(std::vector<Item> items) { setItems(std::move(items), true); }
    const std::vector<Item>& items() const { return items_; }
    /// Null while it doesn't show.
    Cell* cellAt(int index) const { return static_cast<Cell*>(viewAt(index)); }

private:
    void setItems(std::vector<Item> items, bool keepPlace) {
        items_ = std::move(items);
        reload(keepPlace);
    }
    int count() const override { return int(items_.size()); }
    std::shared_ptr<View> makeCell(engine::Size size) const override {
        if constexpr (std::is_same_v<Cell, View>)
            return engine::make<View>(look().layout, size);
        else if constexpr (std::is_constructible_v<Cell, engine::Size>)
            return engine::make<Cell>(size);
        else
            return engine::make<Cell>();
    }
    void fillCell(View& cell, int index) override {
        // With a copy of the item, since the callback may well show others.
        if (tapped)
            cell.clicks().setClick(cell, [this, index] {
                if (index < count()) tapped(Item(items_[size_t(index)]), index);
            });
        fill(static_cast<Cell&>(cell), items_[size_t(index)], index);
    }

    std::vector<Item> items_;
};

/// A new list that fills a holder.
template <class Item, class Cell = View>
CellList<Item, Cell>& listIn(engine::Node& holder, ListLook look = {}) {
    const auto list = engine::make<CellList<Item, Cell>>(std::move(look));
    list->standIn(holder);
    return *list;
}

}  // namespace game::common
