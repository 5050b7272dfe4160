/*
 * Keeps three layers of text apart: text_ is what was entered, composed_ is what an input method
 * is still working on, and the label holds both as they are drawn. Input arrives through typed,
 * composed, erased and editingEnded, which change the first two and have the label rebuilt by
 * showText. A suggestion is ordinary text with a flag on it, and setText clears that flag.
 */
#include "engine/ui/TextField.h"

#include "engine/base/Errors.h"
#include "engine/base/Utf8.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {

constexpr double USUAL_WIDTH = 200;
constexpr double CARET_WIDTH = 2;
constexpr int BLINK_FRAMES = 30;
constexpr Color SELECTED{120, 170, 230, 140};

}  // namespace

TextField::TextField(Size size) : label_(make<Label>()), hint_(make<Label>()) {
    setAnchor(anchor::CENTER);
    setTouch(true);
    forceSize(size);
    label_->setTextAlign(anchor::LEFT_CENTER);
    for (const auto& text : {label_, hint_}) text->setAnchor(anchor::LEFT_BOTTOM);
}

TextField::TextField(const TextField& other)
    : Node(other),
      text_(other.text_),
      mask_(other.mask_),
      label_(std::static_pointer_cast<Label>(other.label_->clone())),
      hint_(std::static_pointer_cast<Label>(other.hint_->clone())),
      hintColor_(other.hintColor_),
      maxLength_(other.maxLength_) {
    // The cloned label may still show the original's composition, which the copy doesn't take
    // over.
    showText();
}

TextField::~TextField() {
    // Should ending the input call back, the listener must not hear from a field that is being
    // destroyed.
    heard_ = nullptr;
    blur();
}

void TextField::forceSize(Size size) {
    setSize({size.width > 0 ? size.width : USUAL_WIDTH,
             size.height > 0 ? size.height : label_->lineHeight()});
}

// ---- the text ----------------------------------------------------------------------------------

std::string TextField::fitting(std::string_view text) const {
    const std::vector<std::string> characters = utf8Characters(text);
    std::string result;
    // Counts characters, not bytes: with a limit of 2, "äbc" becomes "äb", which has three bytes.
    // A limit of 0 lets nothing through.
    for (size_t i = 0; i < characters.size() && (maxLength_ < 0 || int(i) < maxLength_); ++i)
        result += characters[i];
    return result;
}

void TextField::setText(std::string text) {
    text_ = fitting(text);
    suggested_ = false;
    showText();
}

void TextField::suggest(std::string text) {
    setText(std::move(text));
    suggested_ = true;
}

// Leaves the label as it was, so a caller has to go on to showText or setText.
void TextField::dropSuggestion() {
    if (std::exchange(suggested_, false)) text_.clear();
}

void TextField::setMaxLength(int characters) {
    maxLength_ = characters;
    setText(text_);
}

void TextField::setMask(std::string mask) {
    mask_ = std::move(mask);
    showText();
}

void TextField::showText() {
    std::string shown;
    if (mask_.empty())
        shown = text_;
    else
        for (size_t i = 0; i < utf8Length(text_); ++i) shown += mask_;
    label_->setText(shown + composed_);
}

// ---- typing ------------------------------------------------------------------------------------

void TextField::touched(TouchPhase phase, const Touch& touch) {
    if (phase == TouchPhase::Ended) focus();
    Node::touched(phase, touch);
}

void TextField::focus() {
    if (focused() || !inScene()) return;
    textInput::begin(*this);
    callBack(heard_, Event::Focus);
}

void TextField::blur() {
    // The call to end names no field; without the check it could end the editing of another one.
    if (focused()) textInput::end();
}

void TextField::typed(std::string_view text) {
    // Taken before the suggestion goes, so typing the suggested text over itself raises no Insert.
    const std::string before = text_;
    dropSuggestion();
    composed_.clear();
    append(text);
    if (text_ != before) callBack(heard_, Event::Insert);
}

void TextField::composed(std::string_view text) {
    if (!text.empty()) dropSuggestion();
    composed_ = text;
    showText();
}

void TextField::erased() {
    if (text_.empty() || !composed_.empty()) return;
    // A suggestion goes as a whole, other text by its last character with all its bytes: "aä"
    // shrinks from 3 bytes to 1.
    if (suggested_)
        dropSuggestion();
    else
        text_.resize(text_.size() - utf8Characters(text_).back().size());
    showText();
    callBack(heard_, Event::Delete);
}

void TextField::editingEnded() {
    composed_.clear();
    showText();
    callBack(heard_, Event::Blur);
}

// ---- drawing -----------------------------------------------------------------------------------

/// The text, or the placeholder in the text's style.
Label& TextField::shownLabel() const {
    // Asks the label, not text_, so that a composition hides the placeholder too.
    if (!label_->text().empty()) return *label_;
    TextStyle style = label_->style();
    style.color = hintColor_;
    if (style != hint_->style()) hint_->setStyle(style);
    if (hint_->wrap() != label_->wrap()) hint_->setWrap(label_->wrap());
    hint_->setTextAlign(label_->textAlign());
    return *hint_;
}

void TextField::draw(Renderer& renderer, const Look& look) {
    Label& text = shownLabel();
    const double caret = focused() && text.wrap() == 0 ? CARET_WIDTH : 0;
    // A focused line of 250 in a field of 200 gets 200 - 250 - 2 = -52 and moves left by that,
    // which puts the caret at the right edge. Without focus it starts at 0.
    const Size room{width() - text.width() - caret, height() - text.height()};
    const Vec2 align = text.textAlign();
    Look inside = look;
    // Of a text that is too long the end shows, where the writing is.
    const double x = room.width < 0 ? (focused() ? room.width : 0) : room.width * align.x;
    const double y = room.height < 0 ? (focused() ? 0 : room.height) : room.height * align.y;
    inside.transform = look.transform * Transform::translation({x, y});
    renderer.pushClip(contentRect(), look.transform);
    if (focused() && suggested_)
        renderer.fill({0, 0, text.width(), text.height()}, SELECTED, inside);
    text.visit(renderer, inside);
    if (focused() && director().frameCount() / BLINK_FRAMES % 2 == 0) drawCaret(renderer, inside);
    renderer.popClip();
}

void TextField::drawCaret(Renderer& renderer, const Look& look) const {
    // Measured on label_ even while the placeholder is drawn, so the caret doesn't stand behind
    // the placeholder's words.
    const Vec2 end = label_->endOfText();
    renderer.fill({end.x, end.y, CARET_WIDTH, label_->lineHeight()}, label_->style().color, look);
}

}  // namespace engine
