/*
 * Plays a conversation between two portraits. viewDidLoad slides the parts in, starts the
 * background lights and the first line, then has update run on every frame. update derives from
 * the elapsed time how many characters are due and appends them, while next either completes the
 * current line or starts the following one. Running out of lines and the skip button both lead to
 * goOut, which slides everything away and then pops the screen.
 */
#include "app/module/battle/results/TalkUIController.h"

#include <algorithm>

#include "engine/base/Utf8.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace game::battle {

namespace {

using namespace engine;

constexpr double PER_CHARACTER = 0.1, BEFORE_A_LINE = 0.5;
constexpr double SLIDE = 0.25, ARRIVAL = 3, TURN_TO_SPEAKER = 0.1;
constexpr double LEFT_HEIGHT = 0.6, RIGHT_HEIGHT = 0.5038;  ///< of the screen's

}  // namespace

// The screen brings its own entrance and exit in comeIn and goOut, so the standard transition is
// switched off.
void TalkUIController::adjust(ScreenOptions& options) {
    options.viewTransition = ViewTransition::NONE;
}

void TalkUIController::viewDidLoad() {
    view().get<Label>("lab_left_name").setText(wanted().leftCharactorName);
    view().get<Label>("lab_right_name").setText(wanted().rightCharactorName);
    view().get<Sprite>("left_portrait").setPicture(wanted().leftCharactorRes);
    view().get<Sprite>("right_portrait").setPicture(wanted().rightCharactorRes);
    view().clicks().addTouch(view().get("btn_next"), [this](TouchPhase phase, const Touch&) {
        if (phase == TouchPhase::Began) next();
    });
    view().click("btn_skip", [this] { goOut(); });
    view().play("vary", true);
    comeIn();
    turnLights();
    beginLine(0);
    perFrame([this](double seconds) { update(seconds); });
}

// ---- Coming and going

void TalkUIController::comeIn() {
    const auto slide = [this](const char* name, double seconds, Vec2 place, Ease ease) {
        view().get(name).run(act::moveTo(seconds, place).ease(ease));
    };
    slide("nod_char_left", ARRIVAL, {300, LEFT_HEIGHT * height()}, "out:20");
    slide("nod_char_right", ARRIVAL, {width() - 63.4, RIGHT_HEIGHT * height()}, "out:20");
    slide("top_frame", SLIDE, {width() / 2, height()}, "sineOut");
    slide("bottom_frame", SLIDE, {width() / 2, 0}, "sineOut");
    view().get("bg").run(act::fadeIn(SLIDE));
}

// The first light turns 120 degrees in 3 seconds and 240 in the next 5, so each round of 8 seconds
// ends at the angle where it began.
void TalkUIController::turnLights() {
    view()
        .get("battle_talk_bg_2")
        .run(act::forever(
            act::sequence(act::parallel(act::rotateBy(3, 120).ease("out:15"), act::fadeIn(3)),
                          act::parallel(act::rotateBy(5, 240).ease("inOut"), act::fadeOut(5)))));
    const auto wheel = [this](const char* name, double degrees, double first, double then) {
        const Action swing =
            act::sequence(act::fadeTo(2, first).ease("inOut"), act::fadeTo(2, then).ease("inOut"));
        // Five swings of 2 + 2 seconds last as long as the 20 second turn, so both halves of the
        // loop end together. The two wheels turn in opposite directions, and one is bright while
        // the other is faint.
        view().get(name).run(
            act::forever(act::parallel(act::rotateBy(20, degrees), act::repeat(5, swing))));
    };
    constexpr double FULL = 255, FAINT = FULL / 4;
    wheel("battle_talk_bg_3", 360, FULL, FAINT);
    wheel("battle_talk_bg_4", -360, FAINT, FULL);
}

void TalkUIController::goOut() {
    // The skip button and the end of the lines can both arrive here; the flag keeps the screen
    // from being popped twice.
    if (std::exchange(closing_, true)) return;
    const auto leave = [this](const char* name, const Action& way) {
        // The portraits need 3 seconds to arrive. A skip within that time must stop their
        // entrance, or two moves would pull at the same node.
        view().get(name).stopActions();
        view().get(name).run(way);
    };
    const auto to = [](Vec2 place, Ease ease) { return act::moveTo(SLIDE, place).ease(ease); };
    leave("nod_char_left", to({-350.57, LEFT_HEIGHT * height()}, "backIn"));
    leave("nod_char_right", to({width() + 636.3, RIGHT_HEIGHT * height()}, "backIn"));
    leave("top_frame", to({width() / 2, 742.74}, "sineIn"));
    leave("bottom_frame", to({width() / 2, -179.47}, "sineIn"));
    leave("bg", act::fadeOut(SLIDE));
    after(SLIDE, [this] { popSelf(true, wanted().talkUIDidClose); });
}

// ---- The lines

void TalkUIController::beginLine(size_t line) {
    // Leaves before line_ changes, so that it never points past the conversations. An empty
    // conversation closes the screen at once, and update returns early because there are no
    // characters.
    if (line >= wanted().conversations.size()) return goOut();
    line_ = line;
    // Splits by UTF-8 characters, not bytes, so that a multibyte character is never shown in part.
    characters_ = utf8Characters(wanted().conversations[line].word);
    shown_ = 0;
    seconds_ = 0;
    view().get<Label>("lab_conversation").setText("");
}

void TalkUIController::update(double seconds) {
    seconds_ += seconds;
    if (shown_ == characters_.size()) return;
    highlight(wanted().conversations[line_].speaker);
    // Nothing is due in the first half second, then one character every tenth. At 0.75 seconds,
    // 0.25 / 0.1 gives two characters. A slow frame appends several at once.
    const auto due = size_t(std::max(seconds_ - BEFORE_A_LINE, 0.0) / PER_CHARACTER);
    Label& label = view().get<Label>("lab_conversation");
    std::string text = label.text();
    while (shown_ < std::min(due, characters_.size())) text += characters_[shown_++];
    label.setText(std::move(text));
}

void TalkUIController::next() {
    if (closing_) return;
    if (shown_ == characters_.size()) return beginLine(line_ + 1);
    // Moves the clock to the time at which the whole line is due instead of writing the text here;
    // the next update fills in the rest.
    seconds_ = BEFORE_A_LINE + PER_CHARACTER * double(characters_.size());
}

void TalkUIController::highlight(TalkOptions::Side side) {
    // update calls this on each frame of typing, so an unchanged speaker must not restart the
    // poses.
    if (std::exchange(highlighted_, side) == side) return;
    const auto pose = [this](const char* name, bool listens, Vec2 aside) {
        Node& portrait = view().get(name);
        portrait.setColor(listens ? Color{128, 128, 128, 255} : WHITE);
        // A turn still running from the previous speaker would fight with the new one.
        portrait.stopActions();
        portrait.run(act::parallel(act::scaleTo(TURN_TO_SPEAKER, listens ? 0.9 : 1),
                                   act::moveTo(TURN_TO_SPEAKER, listens ? aside : Vec2{}))
                         .ease("sineOut"));
    };
    pose("left_portrait", side == TalkOptions::RIGHT, {-10, -10});
    pose("right_portrait", side == TalkOptions::LEFT, {10, -10});
    view().get("nod_left_name_pannel").setVisible(side == TalkOptions::LEFT);
    view().get("nod_right_name_pannel").setVisible(side == TalkOptions::RIGHT);
}

}  // namespace game::battle
