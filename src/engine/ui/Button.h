#pragma once

#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace engine {

/// Something to tap, with a picture for each of its states and a title in its middle.
class Button : public Sprite {
public:
    Button();
    explicit Button(std::string_view picture) : Button() { setPicture(picture); }

    /// Without a picture of its own, a pressed button shows the normal one, and a disabled one
    /// shows that in grey.
    void setPressedPicture(Picture picture) { pressedPicture_ = std::move(picture); }
    void setDisabledPicture(Picture picture) { disabledPicture_ = std::move(picture); }
    /// Grows a little while it looks pressed; on unless switched off.
    void setZoom(bool zoom) { zoom_ = zoom; }

    /// Its position is counted from the middle of the button.
    Label& title() const { return *title_; }
    /// A button without a picture is as large as its title.
    void setTitle(std::string text);

    /// A finger that pressed it is inside at this moment.
    bool pressed() const { return pressed_; }

    Size naturalSize() const override { return picture() ? picture().size() : title_->size(); }
    const char* kind() const override { return "button"; }
    std::string describe() const override;
    void visit(Renderer& renderer, const Look& parent) override;
    void touched(TouchPhase phase, const Touch& touch) override;
    void advance(double seconds) override;

protected:
    Button(const Button& other);
    NodePtr copy() const override { return std::shared_ptr<Node>(new Button(*this)); }
    void draw(Renderer& renderer, const Look& look) override;
    bool dimmed() const override { return !bright() && !disabledPicture_; }

private:
    /// How far it should have grown by now, from 0 to 1.
    double zoomGoal() const { return zoom_ && (pressed_ || highlighted()) ? 1 : 0; }
    const Picture& statePicture() const;

    Picture pressedPicture_, disabledPicture_;
    std::shared_ptr<Label> title_;
    double grown_ = 0;
    bool zoom_ = true, pressed_ = false;
};

}  // namespace engine
