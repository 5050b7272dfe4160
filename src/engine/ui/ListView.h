#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

/// Items of their own sizes in a column or a row. For hundreds of them a TableView is the better
/// choice: it only makes those that show.
class ListView : public ScrollView {
public:
    explicit ListView(Direction direction = Direction::Vertical, Size size = {});

    void append(const NodePtr& item) { add(item); }
    void insert(int index, const NodePtr& item);
    void removeItem(int index);  ///< unused
    void clear() { removeChildren(); }
    /// In their order.
    std::vector<Node*> items() const;
    void setGap(double gap);

    /// What `setCount` makes the items from. It leaves the tree that it may stand in.
    void setTemplate(const NodePtr& item);
    /// Fills the list with n clones of the template; `fill` is called with each and its index.
    void setCount(int count, const std::function<void(Node& item, int index)>& fill = {});

    /// An item was tapped, but no button inside it.
    void onItem(std::function<void(Node& item, int index)> callback) {
        tapped_ = std::move(callback);
    }

    void setDirection(Direction direction) override;
    const char* kind() const override { return "list"; }

protected:
    ListView(const ListView& other);
    NodePtr copy() const override { return std::shared_ptr<Node>(new ListView(*this)); }
    void itemTouched(Node& item, ItemEvent event) override;

private:
    void number(const std::vector<Node*>& items);

    NodePtr template_;
    std::function<void(Node&, int)> tapped_;
};

}  // namespace engine
