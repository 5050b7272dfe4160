/*
 * Runs a treasure box through falling, lying, opening and open. The base class keeps the state and
 * the callbacks, and a tap calls the subclass's openBox. The subclasses supply the animation and
 * report back through onLanded and onComplete.
 */
#include "app/module/story/rewards/StoryBox.h"

#include "app/config/Folders.h"
#include "app/module/common/figures/GAFSprite.h"
#include "engine/base/Errors.h"

namespace game::story {

using namespace engine;
using common::GAFSprite;

StoryBox::StoryBox(const std::string& layout, const BoxOptions& options) : View(layout) {
    setName("StoryBox");
    setAnchor(anchor::CENTER_BOTTOM);
    setPosition(options.x, options.groundY);
    // The one callback goes into one of two places. In opened_ it also makes the box ask for a tap
    // on landing, because enter looks at that list.
    options.touch ? opened_.push_back(options.callback) : void(landed_ = options.callback);
    click("hit", [this] {
        // The state is set before openBox, which may call onComplete at once and so move on to
        // OPEN.
        enter(State::OPENING);
        openBox();
    });
    play("hint", true);
    enter(State::FALLING);
}

void StoryBox::touchBox(std::function<void()> opened) {
    if (state_ == State::OPEN) return callBack(opened);
    opened_.push_back(std::move(opened));
    // Entering the same state again refreshes the marks: a lying box asks for a tap now, a falling
    // one after landing.
    enter(state_);
}

void StoryBox::enter(State state) {
    state_ = state;
    for (const char* part : {"hit", "hint"})
        get(part).setVisible(state_ == State::LYING && !opened_.empty());
}

void StoryBox::onLanded() {
    if (state_ != State::FALLING) return;
    enter(State::LYING);
    callBack(landed_);
}

void StoryBox::onComplete() {
    // OPEN is set and the list emptied before the calls, so a callback that uses touchBox is
    // answered at once and doesn't change the list being walked.
    enter(State::OPEN);
    for (const auto& opened : std::exchange(opened_, {})) callBack(opened);
}

// ---- its two looks -----------------------------------------------------------------------------

DropBoxController::DropBoxController(const BoxOptions& options)
    : StoryBox("View/EventUI/DropBox.csb", options) {
    // Only the ends of "drop" and "open" count; the sequences that follow them merely hold the
    // picture.
    const auto sequenceEnded = [this](const std::string& sequence) {
        if (sequence == "drop") onLanded();
        if (sequence == "open") onComplete();
    };
    box_ = GAFSprite::show(get("boxNode"),
                           {.url = EFFECT_PATH + std::string("Main/drop_box/drop_box.gaf"),
                            .name = "drop_box",
                            .loop = false,
                            .sequence = {{"drop"}, {"dropkeep", true}},
                            .has_add = true,
                            .origin = common::GAFOrigin::CENTER,
                            .scale = 0.4,
                            .event_callback = sequenceEnded})
               .get();
}

void DropBoxController::openBox() { box_->playSequence({{"open"}, {"openkeep"}}); }

DropBox1Controller::DropBox1Controller(const BoxOptions& options)
    : StoryBox("View/EventUI/Box1.csb", options) {
    // Lifts the box from the ground, where the base class has put it.
    setY(options.startY);
    get("hint").setVisible(options.touch);
    // The time depends on speed alone, not on the distance: 300 takes 1 second, 600 takes 0.5.
    const Action fall =
        act::moveTo(BoxOptions{}.speed / options.speed, {options.x, options.groundY});
    run(act::sequence(fall.ease("backOut"), act::call([this] { onLanded(); })));
}

void DropBox1Controller::openBox() {
    get("boxNode").setVisible(false);
    get("openedNode").setVisible(true);
    // The box stays for another second, but the callbacks run right away.
    run(act::sequence(act::delay(1), act::removeSelf()));
    onComplete();
}

}  // namespace game::story
