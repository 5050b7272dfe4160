/*
 * Points to a place of the town and takes the leader there on a tap. showGO stores the target and
 * the optional callback, onClick uses them, and onEnterFrame watches each frame whether the leader
 * is near enough; hideGO clears both again. An empty targetX_ means that no guide is under way.
 */
#include "app/module/story/GOGuideButton.h"

#include <cmath>

#include "app/extension/AssetCache.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/Controller.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "engine/scene/Director.h"
#include "engine/ui/Button.h"

namespace game::story {

using namespace engine;

namespace {

constexpr double FROM_EDGE = 200, FROM_TOP = 250, ARRIVED = 5;
constexpr Size TAP_AREA{180, 80};

NodePtr arrow(Node& parent, const std::string& name) {
    return common::GAFSprite::show(
        parent, {.url = ex::flipBookFile("Main", name), .origin = common::GAFOrigin::CENTER});
}

}  // namespace

GOGuideButton::GOGuideButton(town::Scene& town)
    : town_(town),
      right_(arrow(*this, "GO")),
      left_(arrow(*this, "GO2")),
      button_(ex::opacitybutton(TAP_AREA.width, TAP_AREA.height)) {
    setName("GOGuideButton");
    setVisible(false);
    setY(director().screen().height - FROM_TOP);
    button_->setName("go_btn");
    button_->setAnchor(anchor::CENTER);
    add(button_);
    if (Controller* menu = town.menu())
        menu->view().clicks().addClick(*button_, [this] { onClick(); });
    perFrame([this] { onEnterFrame(); });
}

void GOGuideButton::showGO(double x, std::function<void()> doGO) {
    const auto leader = town_.master();
    if (!leader) return hideGO();
    targetX_ = x;
    doGO_ = std::move(doGO);
    // A place exactly where the leader stands counts as left.
    const bool toTheRight = x > leader->x();
    right_->setVisible(toTheRight);
    left_->setVisible(!toTheRight);
    setX(toTheRight ? director().screen().width - FROM_EDGE : FROM_EDGE);
    setVisible(true);
    once(0, [this] {
        if (Controller* menu = town_.menu())
            menu->guide().setGuideStatus(GuideStatus::MAIN_GO_GUIDE);
    });
}

void GOGuideButton::hideGO() {
    setVisible(false);
    targetX_.reset();
    doGO_ = nullptr;
}

void GOGuideButton::onClick() {
    // hideGO empties doGO_, so it is copied first. Hiding comes before the call, so a callback
    // that calls showGO again keeps its new arrow. Without a callback the arrow stays until the
    // leader arrives.
    if (const auto doGO = doGO_) {
        hideGO();
        doGO();
    } else if (const auto leader = town_.master(); leader && targetX_) {
        leader->move(*targetX_);
    }
}

void GOGuideButton::onEnterFrame() {
    if (!targetX_) return;
    const auto leader = town_.master();
    // With the target at 1000, the arrow hides once the leader is between 995 and 1005.
    if (leader && std::abs(leader->x() - *targetX_) <= ARRIVED) hideGO();
}

}  // namespace game::story
