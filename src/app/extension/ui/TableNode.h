#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/extension/Call.h"
#include "app/extension/Op.h"
#include "engine/scene/Node.h"
#include "engine/ui/TableView.h"

namespace game::ex {

/// The size of a list's rows: one for all, or a function of the index. A side that is 0 is that of
/// the list.
class RowSize {
public:
    RowSize(double width, double height) : RowSize(engine::Size{width, height}) {}
    RowSize(engine::Size size) : sizeOf_([size](int) { return size; }) {}
    template <std::invocable<int> F>
    RowSize(F sizeOf) : sizeOf_(std::move(sizeOf)) {}

    engine::Size operator()(int index) const { return sizeOf_(index); }

private:
    std::function<engine::Size(int)> sizeOf_;
};

/// Something done with a row, which it takes as what the row is: `[](View& row, int index) {…}`.
class RowCall {
public:
    RowCall() = default;
    template <class F>
    requires(!std::is_same_v<F, RowCall>) RowCall(F call) : RowCall(call, &F::operator()) {}

    explicit operator bool() const { return bool(call_); }
    void operator()(engine::Node& row, int index) const {
        if (call_) call_(row, index);
    }

private:
    template <class F, class Row>
    RowCall(F call, void (F::*)(Row&, int) const)
        : call_([call](engine::Node& row, int index) { call(dynamic_cast<Row&>(row), index); }) {}

    std::function<void(engine::Node&, int)> call_;
};

/// What a list shows. Only the rows that can be seen exist: one that scrolls out of sight is filled
/// again with what comes into sight.
struct TableSource {
    std::function<int()> count;
    RowSize size;
    /// An empty row, with whatever is the same in all of them.
    std::function<engine::NodePtr()> make;
    RowCall fill = {};
    RowCall touched = {};  ///< tapped, but no button on it
    Call<> scrolled = {};
    engine::Direction dir = engine::Direction::Vertical;

    /// Pulses at each end beyond which there is more. It points up, in horizontal lists right.
    std::string arrow = {};
    /// Seconds in which arrows of a screen's own fade; they stay until the very end is reached.
    double pulse = 0;
    /// Show for a second how far the list has moved; both or none.
    std::string slider = {}, sliderBg = {};
};

/// A list on a screen, of any length. `ex::table` makes one:
///
///     list_ = ex::table({.count = [this] { return int(mails_.size()); },
///                        .size = {600, 95},
///                        .make = [] { return ex::view(op().file("View/MailUI/MailItem.csb")); },
///                        .fill = [this](View& row, int i) { showMail(row, mails_[i]); }},
///                       op().to(view().get("listPanel")));
///     …
///     list_->reloadData(true);
class TableNode : public engine::Node {
public:
    explicit TableNode(TableSource source);

    /// The list proper: where it stands, its visible rows, single rows to be redrawn.
    engine::TableView& table() const { return *table_; }
    /// Shows the source anew: from its start, or with what stands at the top where it was.
    void reloadData(bool keepPlace = false);
    /// Which row it is now; -1 when it doesn't show.
    int indexOf(const engine::Node& row) const;

    const char* kind() const override { return "table node"; }

protected:
    void resized() override;

private:
    bool vertical() const { return source_.dir != engine::Direction::Horizontal; }
    engine::NodePtr cell(int index);
    engine::Size sizeOf(int index) const;
    /// How far the list has moved from its start, and how far it can.
    double way() const;
    double wholeWay() const;

    void makeArrows();
    void makeSlider();
    void placeArrows();
    void scrolled();
    void showArrows();
    void placeSlider();
    void showSlider();

    TableSource source_;
    double shownWay_ = 0;
    engine::TableView* table_ = nullptr;
    std::shared_ptr<engine::Sprite> arrows_[2];  ///< before the start and behind the end
    std::shared_ptr<engine::Sprite> slider_, sliderBg_;
};

/// Without a `size` it fills its parent.
std::shared_ptr<TableNode> table(TableSource source, const Op& options);

}  // namespace game::ex
