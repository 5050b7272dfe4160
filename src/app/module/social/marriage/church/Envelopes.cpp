/*
 * Lets the red envelopes a player may still catch drift about and reports the one tapped.
 * syncHongbao() matches flying_ to the room, fly() moves its entries each frame, and drop() is the
 * one way out of it.
 */
#include "app/module/social/marriage/church/Envelopes.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/figures/GAFSprite.h"
#include "engine/base/Random.h"

namespace game::marriage {

using namespace engine;

namespace {

// START is the middle of the area: (100 + 860) / 2 = 480 and (100 + 540) / 2 = 320.
constexpr Vec2 LOWEST{100, 100}, HIGHEST{860, 540}, START{480, 320};
constexpr double SIDE = 80;

double anySpeed() { return double(random(50, 60) * (random(0, 1) ? 1 : -1)); }

double bounce(double place, double& speed, double least, double most) {
    // At 862 with speed 55, the place becomes 860 and the speed -55. Without the clamp an envelope
    // still outside would turn round again on the next frame.
    if (place < least || place > most) speed = -speed;
    return std::clamp(place, least, most);
}

}  // namespace

void Envelopes::start() {
    perFrame([this](double seconds) { fly(seconds); });
}

void Envelopes::syncHongbao(const WeddingRoom& room) {
    const std::string& player = ixo.user->role.username;
    // Goes through a copy, as drop() erases from flying_.
    for (const Flying& each : std::vector(flying_))
        if (!room.validHongbao(each.id, player)) drop(each.id);
    for (const WeddingRoom::Envelope& each : room.hongbao)
        if (room.validHongbao(each.id, player) &&
            !std::ranges::count(flying_, each.id, &Flying::id))
            pushGift(each.id);
}

void Envelopes::pushGift(int64_t id) {
    const NodePtr widget =
        ex::node(op().name("envelope").anchor(CENTER).pos(START).touchable(true).to(*this));
    widget->setSize({SIDE, SIDE});
    common::GAFSprite::show(
        *widget, {.url = "Effect/View/Marriage/envelope.gaf", .origin = common::GAFOrigin::CENTER},
        {SIDE / 2, SIDE / 2});
    widget->onTap([this, id] {
        drop(id);
        caught(id);
    });
    // The node tree owns the widget, so its entry must be gone before the widget is.
    flying_.push_back({widget.get(), {anySpeed(), anySpeed()}, id});
}

void Envelopes::drop(int64_t id) {
    const auto found = std::ranges::find(flying_, id, &Flying::id);
    if (found == flying_.end()) return;
    found->widget->setVisible(false);
    // Not removed at once, since drop() may be running inside this widget's own tap handler.
    found->widget->removeNextFrame();
    flying_.erase(found);
}

void Envelopes::fly(double seconds) {
    for (Flying& each : flying_) {
        const Vec2 to = each.widget->position() + each.speed * seconds;
        each.widget->setPosition(bounce(to.x, each.speed.x, LOWEST.x, HIGHEST.x),
                                 bounce(to.y, each.speed.y, LOWEST.y, HIGHEST.y));
    }
}

}  // namespace game::marriage
