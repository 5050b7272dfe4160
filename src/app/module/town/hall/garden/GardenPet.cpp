/*
 * Moves, draws and voices a single pet in the garden. Each frame update steps the stroll unless a
 * gift is due, applies the state to the view and counts how long a finger has rested on the pet. A
 * short tap opens the popup for sending it away, a longer press shows the time left, and a tap on
 * the reward claims it. The figure comes later, through start, and until then only the animation
 * is missing. Talk is started from outside by showTalk and ended by a timer.
 */
#include "app/module/town/hall/garden/GardenPet.h"

#include <cmath>

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/components/figures/FigureCache.h"
#include "app/config/Folders.h"
#include "app/config/heroes/Character.h"
#include "app/config/story/TalkLines.h"
#include "app/config/table/Tables.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/town/hall/Options.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/text/DigitStrip.h"

namespace game::hall {

using namespace engine;

namespace {

constexpr double PRESS_TIME = 0.5, TALK_TIME = 5, MARK_ABOVE = 52;

int eitherWay() { return random(0, 1) ? 1 : -1; }

// The list must not be empty, as the index is drawn from 0 to size - 1.
template <class List>
auto anyOf(const List& list) {
    return list[size_t(random(0, std::ssize(list) - 1))];
}

std::string emoteFile(int number) {
    return formatText("{1}Smiles/{2}/{2}.gaf", EFFECT_PATH, number);
}

}  // namespace

Stroll Stroll::anywhere() {
    return {{double(random(0, int64_t(FARTHEST.x))), double(random(0, int64_t(FARTHEST.y)))},
            eitherWay(),
            eitherWay()};
}

void Stroll::step() {
    constexpr Vec2 SPEEDS[] = {{1, 1}, {1, 0.2}, {0.7, 1}};
    if (!moveState) moveState = int(random(0, std::ssize(SPEEDS) - 1));
    // Copied before walking, because a turn in x resets moveState while y still has to move in the
    // same step.
    const Vec2 speed = SPEEDS[*moveState];
    // Advances one axis and turns at either end. At pace 1 a pet at x 905.5 going right reaches
    // 906.5, is put back to 906, gets direction -1 and loses its moveState, so the next step draws
    // a new pair of speeds.
    const auto walk = [this](double& at, int& direction, double pace, double farthest) {
        at += pace * direction;
        if (at >= 0 && at <= farthest) return;
        direction = at < 0 ? 1 : -1;
        at = at < 0 ? 0 : farthest;
        moveState.reset();
    };
    walk(place.x, dirX, speed.x, FARTHEST.x);
    walk(place.y, dirY, speed.y, FARTHEST.y);
}

void claimGardenReward(int64_t pet) {
    pb::BarGetRewardReq req;
    req.set_pet_id(pet);
    // The reply goes out as an event, so that the manager's list and the garden screen both take
    // up the new times.
    sendRequest("get.garden.reward", req, {.rewards = true}, [](const pb::BarGetRewardResp& resp) {
        ixo.evt->post(GET_REWARD_GARDEN_PET, {parseGardenPets(resp.bar_pets())});
    });
}

GardenPet::GardenPet(GardenEntry entry)
    : View("View/Hall/Garden/GardenPet.csb"),
      val(entry),
      holder_(&get("n_char")),
      mark_(&get("n_reward")) {
    setName("pet_" + std::to_string(val.id));
    if (const CharacterRow* row = ixo.data->find<CharacterRow>(val.id)) {
        // The height of the figure, at which its talk is placed. The mark goes 52 above that, but
        // no higher than the layout has it: with a layout y of 180, a head at 100 gives 152, while
        // one at 150 would give 202 and is held at 180.
        const double head = row->Bounding_Box[1] * row->Zoom / 1000;
        get("n_action").setY(head);
        mark_->setY(std::min(head + MARK_ABOVE, mark_->position().y));
    }
    clicks().addTouch(get("click"), [this](TouchPhase phase, const Touch&) { pressed(phase); });
    click("p_reward", [this] {
        if (hasReward()) claimGardenReward(val.id);
    });
    showState();
}

void GardenPet::start() {
    cacheFigure(val.id, weakly(this, [this] { showFigure(); }));
}

// Falls below 0 once the time has passed. hasReward tests for less than 0, so at exactly 0 the pet
// still waits.
int64_t GardenPet::secondsLeft() const { return ixo.time->toLocal(val.time) - ixo.time->nowtime(); }

void GardenPet::showFigure() {
    figure_ = loadRole({.id = val.id}, Facing::RIGHT, *holder_, {.autoFit = true}).get();
    figure_->get("hit").setTouch(false);
    showState();
}

void GardenPet::update(double seconds) {
    if (!hasReward()) stroll_.step();
    showState();
    // Without a finger on the pet this ends here. With one, the frame's time is added first, and
    // from half a second on the countdown is shown and renewed each frame.
    if (!pressedFor_ || (*pressedFor_ += seconds) < PRESS_TIME) return;
    get("time").setVisible(true);
    get<DigitStrip>("n_time").setText(toCountTime(double(secondsLeft())));
}

void GardenPet::showState() {
    constexpr double FRONT = 1000;
    setPosition(stroll_.place);
    // Pets lower on the meadow stand in front: y 40 gives z 960, y 300 gives z 700.
    setZ(int(std::floor(FRONT - stroll_.place.y)));
    holder_->setScaleX(stroll_.dirX);
    mark_->setVisible(hasReward());
    // The figure may not have loaded yet, though update and the constructor already call this.
    if (figure_) figure_->play(hasReward() ? action::IDLE : action::MOVE, {.loop = true});
}

void GardenPet::pressed(TouchPhase phase) {
    if (phase == TouchPhase::Began) pressedFor_ = 0;
    // A phase other than Began and Moved ends the press, so the countdown is hidden and the press
    // judged below.
    if (phase == TouchPhase::Began || phase == TouchPhase::Moved) return;
    get("time").setVisible(false);
    // Clears the press and takes its length. A missing one counts as PRESS_TIME and so isn't a
    // tap; 0.2 seconds is a tap, 0.5 or more is not.
    const bool tapped = std::exchange(pressedFor_, {}).value_or(PRESS_TIME) < PRESS_TIME;
    if (tapped && inScene() && !hasReward()) ixo.game->openUI(GARDEN_PET_REMOVE, {.id = val.id});
}

// ---- talk --------------------------------------------------------------------------------------

void GardenPet::showTalk(bool quiet) {
    // Stops the timer of an earlier talk too, which would otherwise cut the new one short.
    hideTalk();
    get("n_action").setVisible(true);
    // An even draw between emote and line. If the line is drawn while the pet must be quiet, no
    // emote takes its place.
    if (random(0, 1))
        showEmote();
    else if (!quiet)
        showLine();
    talkEnd_ = once(TALK_TIME, [this] { hideTalk(); });
}

// If the drawn emote has no file, number 4 is shown instead.
void GardenPet::showEmote() {
    constexpr int ANY_SMILE = 4;
    const std::string file = emoteFile(anyOf(GardenManager::smile));
    common::GAFSprite::show(get("n_smile"),
                            {.url = files::exists(file) ? file : emoteFile(ANY_SMILE),
                             .fps = 60,
                             .offset = Vec2{62, -150}},
                            {0, 20});
}

void GardenPet::showLine() {
    const Bar_TalkRow* row = ixo.data->find<Bar_TalkRow>(val.id);
    // Without a row or a first line the pet says nothing. Past this check lines keeps at least
    // Talk1, as anyOf requires.
    if (!row || !row->Talk1) return;
    std::vector<TextId> lines{row->Talk1, row->Talk2, row->Talk3};
    std::erase_if(lines, [](TextId line) { return !line; });
    common::write(*this, "t_talk", ixo.string(anyOf(lines)));
    get("s_talk").setVisible(true);
}

void GardenPet::hideTalk() {
    stop(talkEnd_);
    get("n_action").setVisible(false);
    get("s_talk").setVisible(false);
    get("n_smile").removeChildren();
}

}  // namespace game::hall
