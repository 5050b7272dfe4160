/*
 * Runs a scrolling picture whose buildings are found by number and hit by their outlines. The
 * start of a touch marks a building through press(), and its end opens a screen in release(),
 * unless the finger has moved sideways. The gate starts zoomIntoGarden() instead, which sets play_
 * and never clears it, so touches and the close button do nothing while the camera zooms and the
 * garden takes the hall's place. viewDidLoad() has to fill nodeList_ before init(), whose
 * updatePoint() reaches buildings 4 and 8 in it.
 */
#include "app/module/town/hall/HallController.h"

#include <cmath>

#include "app/Registry.h"
#include "app/events/TownEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/social/MarriageData.h"
#include "app/module/social/marriage/Options.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/hall/garden/GardenManager.h"
#include "app/services/PointUtils.h"
#include "app/utils/GameUtils.h"
#include "engine/scene/Director.h"
#include "engine/scene/Tilt.h"
#include "engine/ui/ScrollView.h"

namespace game::hall {

using namespace engine;

namespace {

// These count from 1 like the nodes "node_1" and so on, so an index into nodeList_ is one less.
enum { ACHIEVEMENTS = 4, COLLECTION = 7, GATE = 8 };

constexpr double PRESSED_SCALE = 1.05, LEAST_DRAG = 10;

}  // namespace

void HallController::viewDidLoad() {
    scroll_ = &view().get<ScrollView>("sv");
    const auto camera = make<Tilt>();
    camera_ = &ex::set(*camera, op().size(view().size()).to(view().get("stage")));
    // The scroll view moves into the camera node, so that tilting and scaling the camera takes the
    // whole picture along.
    scroll_->reparent(*camera_);
    findBuildings();

    view().click("close", [this] {
        if (!play_) popSelf(false);
    });
    view().click("btn_marriage", [] { ixo.game->openUI(marriage::MARRIAGE_MAIN); });
    TouchListener finger;
    finger.began = [this](const Touch& touch) {
        press(play_ ? 0 : buildingAt(touch.position));
        return true;
    };
    finger.ended = [this](const Touch& touch) { release(touch); };
    finger.cancelled = [this](const Touch&) { press(0); };
    view().get("stage").setTouchListener(std::move(finger));
}

void HallController::findBuildings() {
    const auto numbered = [](const Node& parent, const char* prefix, size_t before) {
        return parent.find(prefix + std::to_string(before + 1));
    };
    // The size of the list gives the next number: after 3 buildings it looks for "node_4". The
    // first gap ends the search, for the outline's markers as well.
    while (Node* node = numbered(view().get("node"), "node_", nodeList_.size())) {
        Building building{node, &node->get("img")};
        while (const Node* marker = numbered(*node, "n_", building.outline.size()))
            building.outline.push_back(node->position() + marker->position());
        nodeList_.push_back(std::move(building));
    }
}

void HallController::init() {
    press(0);
    if (!play_) scroll_->scrollToEnd();
    updatePoint();
}

void HallController::onEnter() {
    ixo.evt->regist(this, UPDATEA_HALL_POINT, [this] { updatePoint(); });
}

void HallController::onExit() { ixo.point->updateHallFlag(); }

void HallController::updatePoint() {
    PointUtils::update(pictureOf(ACHIEVEMENTS), ixo.point->getAchiAllFlag());
    PointUtils::update(pictureOf(GATE), ixo.garden->hasPoint());
    PointUtils::update(view().get("btn_marriage"), ixo.user->marriage.checkRedPoint());
}

Controller::GuideButton HallController::getGuideButton(std::string_view name) {
    if (name != "close") return {};
    return {&view(), &view().get("close")};
}

// ---- the finger --------------------------------------------------------------------------------

int HallController::buildingAt(Vec2 screenPoint) const {
    const Vec2 point = view().get("node").fromScreen(screenPoint);
    // The point must lie in the image's rectangle and inside the outline. Where two buildings
    // overlap, the lower number wins.
    for (size_t i = 0; i < nodeList_.size(); ++i) {
        const Building& building = nodeList_[i];
        if (building.img->contentRect().contains(point - building.node->position()) &&
            judgeInNode(point, building.outline))
            return int(i) + 1;
    }
    return 0;
}

// Undoes the last mark before it sets a new one, and 0 marks nothing. Other buildings, the gate
// among them, are remembered but not enlarged.
void HallController::press(int number) {
    if (curTouchIndex_) pictureOf(curTouchIndex_).setScale(1);
    curTouchIndex_ = number;
    if (number == ACHIEVEMENTS || number == COLLECTION) pictureOf(number).setScale(PRESSED_SCALE);
}

void HallController::release(const Touch& touch) {
    // Read before press(0) clears it.
    const int building = curTouchIndex_;
    press(0);
    // Only the sideways distance counts: 9 is still a tap, 10 is a scroll.
    if (play_ || std::abs(touch.position.x - touch.start.x) >= LEAST_DRAG) return;
    if (building == ACHIEVEMENTS) ixo.game->openUI(ACHI_MAIN);
    if (building == COLLECTION) ixo.game->openUI(CARD_MAIN);
    if (building == GATE) zoomIntoGarden();
}

void HallController::zoomIntoGarden() {
    constexpr double SLIDE = 0.3, ZOOM = 1, FADE = 1.2, PAUSE = 0.8, TILT = -12, SCALE = 3;
    constexpr Vec2 MOVE{-60, 350};
    play_ = true;
    scroll_->setEnabled(false);
    // The gate's place below is worked out for this offset, not the present one, so the zoom waits
    // SLIDE seconds until the picture has arrived there.
    scroll_->scrollTo(scroll_->leastOffset(), SLIDE, "linear");

    // The pivot from which that scale and move bring the gate's opening to the screen's centre.
    const Vec2 gate = nodeList_.at(GATE - 1).node->get("opening").toNode(view().get("node"), {}) +
                      scroll_->leastOffset();
    // Scaling by 3 about a pivot p and then moving by m takes the gate g to p + 3(g - p) + m. Set
    // equal to the centre c, that gives p = (3g + m - c) / 2. With g = 500, m = -60 and c = 400
    // the pivot is 520, and 520 - 60 - 60 is 400 again.
    const Vec2 pivot = (gate * SCALE + MOVE - director().centre()) * (1 / (SCALE - 1));
    // The anchor is a fraction of the camera's size. The position moves to the same point, so that
    // the new anchor does not shift the picture.
    camera_->setAnchor({pivot.x / camera_->width(), pivot.y / camera_->height()});
    camera_->setPosition(pivot);
    camera_->run(act::sequence(act::delay(SLIDE),
                               act::parallel(act::tiltTo(ZOOM, TILT, 0), act::scaleTo(ZOOM, SCALE),
                                             act::moveBy(ZOOM, MOVE))
                                   .ease("expoIn")));

    Node& mask = view().get("mask");
    mask.setOpacity(0);
    // The garden opens after 0.3 + 1.2 + 0.8 = 2.3 seconds, one second after the zoom has ended,
    // so the change happens behind the full mask.
    mask.run(act::sequence(act::delay(SLIDE), act::show(), act::fadeIn(FADE), act::delay(PAUSE),
                           act::call([this] {
                               popSelf();
                               ixo.game->openUI(GARDEN);
                           })));
}

}  // namespace game::hall
