/*
 * Types pages of text by elapsed time. Each frame type() adds to typed_ and shows that many
 * characters while typing_ is set; a full page goes to showNext(), which pauses and then starts
 * the next page, or fades out and calls back. A tap completes a page at once and takes the same
 * way through showNext().
 */
#include "app/module/story/talks/TypeWriter.h"

#include <algorithm>

#include "app/extension/Ex.h"
#include "engine/base/Errors.h"

namespace game::story {

using namespace engine;

namespace {

constexpr double FADE_IN = 0.5;

// In UTF-8 the later bytes of a character have the form 10xxxxxx, so counting all others counts
// characters.
bool startsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

// Cuts before the first character beyond the count: with 2, the third start finds the count at 0
// and ends the text. A count too large gives all of it.
std::string firstCharacters(const std::string& text, int count) {
    const auto isBeyond = [&](char byte) { return startsCharacter(byte) && count-- == 0; };
    return {text.begin(), std::ranges::find_if(text, isBeyond)};
}

}  // namespace

TypeWriter::TypeWriter(TypeWriterOptions options)
    : View("View/EventUI/TypeWriter.csb"), options_(std::move(options)) {
    setName("TypeWriter");
    // There must be a page, since type() and onQuickclick() index the list unchecked.
    if (options_.text.empty()) options_.text.emplace_back();
    get(options_.overTown ? "bgPanel" : "veil").setVisible(false);
    if (!options_.overTown) click("hitButton", [this] { onQuickclick(); });
    perFrame([this](double seconds) { type(seconds); });
    if (options_.fade && !options_.overTown) {
        setOpacity(0);
        run(act::sequence(act::fadeIn(FADE_IN), act::call([this] { showText(); })));
    } else {
        showText();
    }
}

double TypeWriter::alltime() const {
    double seconds = 0;
    for (const std::string& page : options_.text)
        seconds +=
            double(std::ranges::count_if(page, startsCharacter)) * options_.speed / 1000 + pause();
    return seconds;
}

void TypeWriter::showText() {
    typed_ = 0;
    typing_ = takesTaps_ = true;
}

void TypeWriter::type(double seconds) {
    if (!typing_) return;
    // At 50 milliseconds a character, a frame of 0.1 seconds adds 2. A speed of 0 adds one
    // character a frame.
    typed_ += options_.speed > 0 ? seconds * 1000 / options_.speed : 1;
    if (typed_ < 1) return;
    const std::string shown = firstCharacters(options_.text[page_], int(typed_));
    get<Label>("printText").setText(shown);
    if (shown.size() == options_.text[page_].size()) showNext();
}

void TypeWriter::showNext() {
    typing_ = false;
    if (++page_ < options_.text.size()) {
        run(act::sequence(act::delay(pause()), act::call([this] { showText(); })));
        return;
    }
    takesTaps_ = false;
    run(act::sequence(act::delay(pause()), act::fadeOut(pause()),
                      act::call([this] { callBack(options_.complete_callback); })));
}

void TypeWriter::onQuickclick() {
    // In the pause after a page typed to its end, page_ already names the next one, so a tap shows
    // that page whole. After a tap the flag stays down until showText().
    if (!std::exchange(takesTaps_, false)) return;
    stopActions();
    get<Label>("printText").setText(options_.text[page_]);
    showNext();
}

}  // namespace game::story
