#pragma once

#include <cmath>
#include <memory>
#include <string>

#include "app/extension/ui/RichLabelText.h"
#include "engine/ui/ScrollView.h"

namespace game::ex {

/// Shows beside a view how far it has scrolled.
class UIScrollBar : public engine::Node {
public:
    /// `autoHide`: gone while there is nothing to scroll.
    explicit UIScrollBar(double height = 300, bool autoHide = false);

    /// Of the bar, and of the view that it belongs to.
    void setHeight(double height);
    void setContentHeight(double height);
    /// Where the view's inner part stands: 0 when its end is seen.
    void setOffsetY(double y);
    /// Follows a view from now on.
    void bind(engine::ScrollView& view);

private:
    void updateState();

    std::shared_ptr<engine::Sprite> track_, bar_;
    double height_ = 0, contentHeight_ = 0;
    double left_ = INFINITY;  ///< to scroll from here on
    engine::TimerId poll_;
    bool autoHide_;
};

/// A long text with marks (see RichLabelText) in a view that scrolls.
class TextScroller : public engine::Node {
public:
    struct Options {
        std::string text = {};
        engine::Size size{300, 200};  ///< of what is seen; 60 points beside it are left for the bar
        bool bounce = true, show_slider = false;
        double slider_offset = 0;  ///< from the right edge of those 60 points
    };
    /// `look` is for the label: colour, size, font …
    explicit TextScroller(Options options, const Op& look = {});

    void setText(std::string text);

    const char* kind() const override { return "text scroller"; }

private:
    Options options_;
    std::shared_ptr<engine::ScrollView> view_;
    std::shared_ptr<UIScrollBar> scrollbar_;
    std::shared_ptr<RichLabelText> rich_;
};

}  // namespace game::ex
