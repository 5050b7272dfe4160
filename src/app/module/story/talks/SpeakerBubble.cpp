/*
 * Lays out one saying at a time on the left or the right panel. say() hides both sides, fits the
 * bubble to its text, and then shows the panel with the speaker's card. Cards are kept between
 * sayings, so the same speaker on the same side resumes instead of being built again.
 * Bubble2Dialog adds a tap area that calls back and removes the view.
 */
#include "app/module/story/talks/SpeakerBubble.h"

#include <algorithm>

#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/module/common/figures/CharacterCard.h"
#include "engine/base/Errors.h"
#include "engine/scene/Director.h"

namespace game::story {

using namespace engine;
using common::CharacterCard;

namespace {

constexpr int64_t USUAL_SPEAKER = 19010005;
constexpr double LINE_WIDTH = 200, NARROWEST_BUBBLE = 74;
constexpr double RIGHT_END = 220;  ///< of the bubbles on the right, unless they are wider
constexpr Size BUBBLE_MARGIN{55, 60};
constexpr const char* SIDES[] = {"leftPanel", "rightPanel"};

}  // namespace

SpeakerBubble::SpeakerBubble() : View("View/EventUI/ScreenBubble.csb", director().screen()) {}

void SpeakerBubble::say(const Saying& saying) {
    hide();
    Node& side = get(SIDES[saying.left ? 0 : 1]);
    showBubble(side, saying);
    side.setVisible(true);
    showSpeaker(side, saying);
}

void SpeakerBubble::hide() {
    for (const char* side : SIDES) {
        get(side).setVisible(false);
        // Paused rather than removed, so that showSpeaker() can resume it if the same character
        // speaks here next.
        if (auto* card = get(side).find<CharacterCard>("card")) card->pauseCard();
    }
}

void SpeakerBubble::showSpeaker(Node& side, const Saying& saying) {
    const int64_t speaker = saying.cid ? saying.cid : USUAL_SPEAKER;
    Node& holder = side.get("C_Panel");
    if (auto* card = holder.find<CharacterCard>("card"); card && card->id() == speaker)
        return card->resumeCard();
    holder.removeChildren();
    holder.add(common::wholeCard(speaker, saying.left ? Facing::RIGHT : Facing::LEFT));
}

void SpeakerBubble::showBubble(Node& side, const Saying& saying) {
    const auto text = ex::richLabel(
        op().str(saying.words).name("words").fontSize(20).strColor(BLACK).anchor(LEFT_BOTTOM));
    // Text up to 200 wide stays on its own lines. Longer text is wrapped at 200 and then at the
    // width its lines really take, so that the bubble fits closely.
    if (text->getTextWidth() > LINE_WIDTH) {
        text->setWrap(LINE_WIDTH);
        text->setWrap(text->getTextWidth());  // the lines may have become shorter than that
    }
    // Text 100 wide gives a bubble of 155; text 10 wide would give 65 and is raised to 74.
    const Size bubble{std::max(text->getTextWidth() + BUBBLE_MARGIN.width, NARROWEST_BUBBLE),
                      text->getTextHeight() + BUBBLE_MARGIN.height};
    side.get("dialog_bg").forceSize(bubble);
    // On the right a bubble of 155 starts at 65 and ends at 220, while one of 255 starts at 0 and
    // reaches further.
    side.get("dialogNode").setX(saying.left ? 0 : std::max(RIGHT_END - bubble.width, 0.0));
    Node& holder = side.get("dialog_text");
    holder.setX((bubble.width - text->getTextWidth()) / 2);
    holder.removeChildren();
    holder.add(text);

    Node& goOn = side.get("go_on");
    goOn.setVisible(saying.goOn);
    goOn.setX(bubble.width / 2);
}

Bubble2Dialog::Bubble2Dialog(const Saying& saying, std::function<void()> callback) {
    setName("Bubble2Dialog");
    say(saying);
    get("hitButton").setVisible(true);
    click("hitButton", [this, callback = std::move(callback)] {
        // Keeps the view alive if the callback releases it.
        const NodePtr self = shared_from_this();
        callBack(callback);
        remove();
    });
}

}  // namespace game::story
