/*
 * Runs the dial as a state machine that update steps once a frame. A touch starts as TRACING and
 * becomes DRAGING once it has moved far enough; its release either enters a station, which gives
 * LOCKED, or gives DECELERATING. The dial then coasts until it is slow, is drawn to a station
 * while STICKING, and rests as FREE. From LOCKED, transfer restores the view, returns to FREE and
 * loads the station's screen.
 */
#include "app/module/challenge/hub/ChallengeHub.h"

#include <algorithm>
#include <cmath>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/SceneManager.h"
#include "app/module/challenge/hub/Panorama.h"
#include "app/module/challenge/hub/Stations.h"
#include "engine/text/Label.h"

namespace game::challenge {

using namespace engine;
using enum MenuUIController::Status;

namespace {

constexpr int STATION_COUNT = int(STATIONS.size());
// A touch may travel 10 points sideways and still count as a tap. Dragging by 50 points turns the
// dial by 10 degrees.
constexpr double TRACE_DISTANCE = 10, DEGREES_A_POINT = 0.2;
constexpr double ZOOM_TIME = 2;

std::string buttonOf(int station) { return "pts.btn_pt_" + std::to_string(station + 1); }

void slide(Node& words, double x, double opacity, const char* ease) {
    // Without this, a slide that is still running would pull against the new one when the words
    // change direction midway.
    words.stopActions();
    words.run(act::parallel(act::fadeTo(0.5, opacity), act::moveTo(0.5, {x, words.position().y}))
                  .ease(ease));
}

}  // namespace

MenuUIController::MenuUIController() : dragEnabled_(ixo.game->takeGuideTag() != "pve_menu") {}

std::vector<std::string> MenuUIController::preloadList() { return Panorama::files(); }

void MenuUIController::viewDidLoad() {
    const auto panorama = make<Panorama>();
    panorama_ = panorama.get();
    Node& content = view().get("content");
    content.add(panorama);
    content.setTouchListener({.began = [this](const Touch& touch) { return touchBegan(touch); },
                              .moved = [this](const Touch& touch) { touchMoved(touch); },
                              .ended = [this](const Touch&) { touchEnded(false); },
                              .cancelled = [this](const Touch&) { touchEnded(true); }});
    for (int station = 0; station < STATION_COUNT; ++station)
        view().click(buttonOf(station), [this, station] {
            if (status_ != LOCKED) stick(station);
        });
    view().click("btn_close", [this] {
        if (status_ == FREE) preloadMain();
    });
    perFrame([this](double dt) { update(dt); });
}

void MenuUIController::init() {
    ixo.audio->playSceneMusic();
    stick(0);
    // After stick has named the target, the dial is put there directly, so the next update finds
    // no way left and settles without a visible turn.
    panorama_->setDir(STATIONS[0].dir);
    panorama_->showLight(0, true);
}

Controller::GuideButton MenuUIController::getGuideButton(std::string_view name) {
    if (name == "close") return {&view(), &view().get("btn_close")};
    // The empty name is kept out because it would match a station that has no guide name.
    for (int station = 0; station < STATION_COUNT && !name.empty(); ++station) {
        if (name == "btn_" + std::to_string(station + 1))
            return {&view(), &view().get(buttonOf(station))};
        if (name != STATIONS[size_t(station)].guide) continue;
        // A drag can no longer turn the building away from the guide; enter allows dragging again.
        dragEnabled_ = false;
        return {&view(), &panorama_->lightInView(station)};
    }
    return {};
}

// ---- turning -----------------------------------------------------------------------------------

void MenuUIController::update(double dt) {
    if (status_ == DECELERATING) {
        coast(dt);
    } else if (status_ == STICKING) {
        ease();
    } else if ((status_ == TRACING || status_ == DRAGING) && dt > 0) {
        // The remainder, or crossing the seam would count as a whole turn in one frame.
        velocity_ = std::remainder(panorama_->dir() - lastDir_, 360) / dt;
        lastDir_ = panorama_->dir();
    }
}

void MenuUIController::coast(double dt) {
    constexpr double SLOWEST = 30, FRICTION = 0.9;
    if (std::abs(velocity_) <= SLOWEST) return stick(nearestStation());
    // Friction works by the frame, whatever dt is: 100 degrees a second falls to 28.2 after twelve
    // frames, and the next one hands over to stick.
    velocity_ *= FRICTION;
    panorama_->setDir(panorama_->dir() + velocity_ * dt);
}

void MenuUIController::ease() {
    constexpr double THERE = 0.1, SHARE_A_FRAME = 0.1;
    const double target = STATIONS[size_t(stickto_)].dir, way = target - panorama_->dir();
    // Each frame covers a tenth of what is left, so of 30 degrees first 3, then 2.7. That alone
    // would never arrive, hence the exact setDir once the rest is within 0.1.
    if (std::abs(way) > THERE) return panorama_->setDir(panorama_->dir() + way * SHARE_A_FRAME);
    panorama_->showLight(stickto_, true);
    panorama_->setDir(target);
    // The guide's statuses for the positions have to be consecutive and in the order of STATIONS.
    guide().setGuideStatus(GuideStatus(int(GuideStatus::PVE_MENU_POS_1) + stickto_));
    status_ = FREE;
}

int MenuUIController::nearestStation() const {
    // Distances need no wrapping, because the seam at 75 lies almost midway between the first
    // station at 105.5 and the last at 404, which is 44 a turn earlier.
    const auto away = [this](const Station& each) { return std::abs(panorama_->dir() - each.dir); };
    return int(std::ranges::min_element(STATIONS, {}, away) - STATIONS.begin());
}

void MenuUIController::stick(int station) {
    stickto_ = station;
    status_ = STICKING;
    for (int each = 0; each < STATION_COUNT; ++each)
        view().get(buttonOf(each)).setBright(each != station);
    view().get<Label>("ui.title.txt").setText(ixo.text(STATIONS[size_t(station)].title));
    view().get<Label>("ui.des.txt").setText(ixo.text(STATIONS[size_t(station)].des));
    showMenu();
}

bool MenuUIController::touchBegan(const Touch& touch) {
    if (status_ == LOCKED) {
        // A touch during the zoom cuts it short and goes to the station's screen on the next
        // frame.
        nextFrame("transfer", [this] { transfer(); });
        return false;
    }
    if (const std::optional<int> hit = panorama_->stationAt(touch.position)) {
        panorama_->showLight(stickto_, false);
        selected_ = hit;
    }
    if (status_ == TRACING || status_ == DRAGING) return false;
    velocity_ = movedDistance_ = 0;
    lastDir_ = panorama_->dir();
    // This also halts a coast or an easing under way, since update goes by the status alone.
    status_ = TRACING;
    return true;
}

void MenuUIController::touchMoved(const Touch& touch) {
    const double dx = touch.delta().x;
    if (status_ == TRACING) {
        // Travel adds up regardless of direction: 6 points right and 6 back make 12, which is a
        // drag.
        movedDistance_ += std::abs(dx);
        if (movedDistance_ > TRACE_DISTANCE) status_ = DRAGING;
    } else if (dragEnabled_) {
        panorama_->hideLight();
        hideMenu(dx > 0 ? 1 : -1);
        panorama_->setDir(panorama_->dir() - DEGREES_A_POINT * dx);
    }
}

void MenuUIController::touchEnded(bool cancelled) {
    const std::optional<int> station = std::exchange(selected_, {});
    // The order of the tests matters, as enter has effects: it is reached only by an uncancelled
    // tap on a station. If it refuses, the dial settles again.
    status_ =
        !cancelled && status_ == TRACING && station && enter(*station) ? LOCKED : DECELERATING;
}

// ---- the station's title and description -------------------------------------------------------

void MenuUIController::showMenu() {
    // Repeated calls, as hideMenu gets on each move of a drag, must not start the slide anew.
    if (std::exchange(showingMenu_, true)) return;
    for (const char* words : {"ui.title", "ui.des"}) slide(view().get(words), 0, 255, "out:5");
}

void MenuUIController::hideMenu(int sign) {
    constexpr double ASIDE = 200;
    if (!std::exchange(showingMenu_, false)) return;
    slide(view().get("ui.title"), sign * ASIDE, 0, "in:5");
    slide(view().get("ui.des"), -sign * ASIDE, 0, "in:5");
}

// ---- entering ----------------------------------------------------------------------------------

bool MenuUIController::enter(int station) {
    dragEnabled_ = true;
    // Checked before the scene is touched, so a closed mode leaves the hub as it was.
    if (!ixo.module->checkOpenWithResult(STATIONS[size_t(station)].moduleId)) return false;
    guide().callGuideCallback();
    entering_ = station;
    panorama_->hideLight();
    hideMenu(0);
    panorama_->sink();

    const Action zoom = act::parallel(act::scaleTo(ZOOM_TIME, 2), act::moveBy(ZOOM_TIME, {0, 450}));
    view().get("content").run(act::sequence(zoom.ease("in:2"), act::call([this] { transfer(); })));
    // The mask waits for the first second of the zoom and fades in over the other, so it covers
    // the view when transfer resets it.
    Node& mask = view().get("mask");
    mask.setOpacity(0);
    mask.run(act::sequence(act::delay(ZOOM_TIME / 2), act::show(), act::fadeIn(ZOOM_TIME / 2),
                           act::hide()));
    return true;
}

void MenuUIController::transfer() {
    // Both the end of the zoom and a touch lead here; whichever is first sets FREE, and the other
    // does nothing.
    if (status_ != LOCKED) return;
    Node &content = view().get("content"), &mask = view().get("mask");
    content.stopActions();
    content.setPosition(view().width() / 2, view().height() / 2);
    content.setScale(1);
    mask.stopActions();
    mask.setVisible(false);
    showMenu();
    status_ = FREE;
    panorama_->rise();
    ixo.game->loadUI(STATIONS[size_t(entering_)].ui);
}

}  // namespace game::challenge
