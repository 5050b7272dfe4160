#pragma once

#include "engine/ui/Button.h"

namespace engine {

/// A box that the player marks and unmarks with a tap.
class CheckBox : public Button {
public:
    CheckBox() { setZoom(false); }

    /// Shown in the middle of a selected box.
    void setMark(Picture picture) { mark_ = std::move(picture); }
    /// Without one, a disabled box shows the usual mark.
    void setDisabledMark(Picture picture) { disabledMark_ = std::move(picture); }

    bool selected() const { return selected_; }
    /// Calls nobody; only the player's taps do.
    void setSelected(bool selected) { selected_ = selected; }
    void onToggled(std::function<void(bool selected)> callback) { toggled_ = std::move(callback); }

    const char* kind() const override { return "check"; }
    void touched(TouchPhase phase, const Touch& touch) override;

protected:
    CheckBox(const CheckBox& other)
        : Button(other),
          mark_(other.mark_),
          disabledMark_(other.disabledMark_),
          selected_(other.selected_) {}
    NodePtr copy() const override { return std::shared_ptr<Node>(new CheckBox(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    Picture mark_, disabledMark_;
    std::function<void(bool)> toggled_;
    bool selected_ = false;
};

}  // namespace engine
