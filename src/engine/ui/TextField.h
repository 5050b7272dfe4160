#pragma once

#include "engine/scene/TextInput.h"
#include "engine/text/Label.h"

namespace engine {

/// A text that the player writes. A tap begins the editing; Return, the back key or a tap elsewhere
/// ends it.
class TextField : public Node, private TextReceiver {
public:
    enum class Event { Focus, Blur, Insert, Delete };

    explicit TextField(Size size = {});
    ~TextField() override;

    const std::string& text() const { return text_; }
    /// Cut to the greatest length; calls nobody.
    void setText(std::string text);
    /// One that the player may keep: whatever he types takes its place.
    void suggest(std::string text);
    void append(std::string_view text) { setText(text_ + std::string(text)); }

    /// Shown while there is no text.
    void setPlaceholder(std::string text) { hint_->setText(std::move(text)); }
    void setPlaceholderColor(Color color) { hintColor_ = color; }
    /// In characters; -1 for any.
    void setMaxLength(int characters);
    /// Shows the mask in place of each character; an empty one shows the text.
    void setMask(std::string mask);
    /// Font, size, colour and alignment of the text; with a wrap width it has several lines.
    Label& label() const { return *label_; }

    void focus();
    void blur();
    bool focused() const { return textInput::edits(*this); }
    void onEvent(std::function<void(Event)> callback) { heard_ = std::move(callback); }

    /// Without a height it is as high as a line.
    void forceSize(Size size) override;
    const char* kind() const override { return "input"; }
    std::string describe() const override { return label_->text(); }
    void touched(TouchPhase phase, const Touch& touch) override;

protected:
    TextField(const TextField& other);
    NodePtr copy() const override { return std::shared_ptr<Node>(new TextField(*this)); }
    void draw(Renderer& renderer, const Look& look) override;
    void left() override { blur(); }

private:
    void typed(std::string_view text) override;
    void composed(std::string_view text) override;
    void erased() override;
    void editingEnded() override;
    Rect editedArea() const override { return screenRect(); }

    void dropSuggestion();
    void showText();
    std::string fitting(std::string_view text) const;
    Label& shownLabel() const;
    void drawCaret(Renderer& renderer, const Look& look) const;

    std::string text_, composed_, mask_;
    std::shared_ptr<Label> label_, hint_;
    Color hintColor_{160, 160, 160, 255};
    std::function<void(Event)> heard_;
    int maxLength_ = -1;
    bool suggested_ = false;
};

}  // namespace engine
