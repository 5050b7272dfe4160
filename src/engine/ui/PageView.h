#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

/// Pages as large as the view, side by side, turned by a long enough drag.
class PageView : public ScrollView {
public:
    explicit PageView(Direction direction = Direction::Horizontal, Size size = {});

    void addPage(const NodePtr& page) { add(page); }
    void removePage(int index);
    int pageCount() const { return int(inner().children().size()); }
    /// From 0.
    int page() const { return page_; }
    void scrollToPage(int index, double seconds = 0.3);
    /// How far a drag must go to turn the page; half a page when 0.
    void setThreshold(double points) { threshold_ = points; }
    /// Another page is there, turned by hand or by code.
    void onTurned(std::function<void(int page)> callback) { turned_ = std::move(callback); }

    void setDirection(Direction direction) override;
    const char* kind() const override { return "page"; }

protected:
    PageView(const PageView& other)
        : ScrollView(other),
          threshold_(other.threshold_),
          page_(other.page_),
          target_(other.page_) {}
    NodePtr copy() const override { return std::shared_ptr<Node>(new PageView(*this)); }
    void released(Vec2 speed) override;
    void offsetChanged() override;
    void resized() override;
    void itemAdded(Node& page) override;
    void itemRemoved(Node& page) override;

private:
    bool column() const { return direction() == Direction::Vertical; }
    /// How many pages lie before what the view shows now.
    double position() const;

    std::function<void(int)> turned_;
    double threshold_ = 0;
    int page_ = 0, target_ = 0;
};

}  // namespace engine
