/*
 * Offers three donation sizes and sends the chosen one as soon as its panel is tapped. init writes
 * the gifts, costs and remaining points from the war's state, and runs again when followWar
 * reports a change or a donation succeeds. After success the window closes, and the rest of the
 * game is told a little later.
 */
#include "app/module/influence/donation/InfDonateController.h"

#include "app/Registry.h"
#include "app/events/InfluenceEvents.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"

namespace game::influence {

using namespace engine;

namespace {

constexpr int KINDS = 3;
constexpr double NEWS_AFTER = 0.5;

// Kinds count from 1, as do the panel names: kind_1 to kind_3.
std::string panelOf(int kind) { return "kind_" + std::to_string(kind); }

}  // namespace

void InfDonateController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    for (int kind = 1; kind <= KINDS; ++kind)
        view().click(panelOf(kind), [this, kind] { donate(kind); });
    select(1);
    followWar(*this, false, [this] { init(); });
}

void InfDonateController::init() {
    for (int kind = 1; kind <= KINDS; ++kind) {
        const Node& panel = view().get(panelOf(kind));
        write(panel, "lab_gift", std::to_string(war().donationOre(kind)));
        write(panel, "lab_uses",
              ixo.text("influence.donation_uses_points", war().costDonateNum(kind)));
    }
    write(view(), "lab_points",
          ixo.text("influence.donation_points_left") + std::to_string(war().leftDonateTimes()) +
              "/" + std::to_string(war().maxDonateTimes()));
    write(view(), "lab_ore", oreText());
}

void InfDonateController::select(int kind) {
    for (int each = 1; each <= KINDS; ++each)
        view()
            .get<Sprite>(panelOf(each))
            .setPicture(picture(each == kind ? "163010026-copy" : "btn"));
}

void InfDonateController::donate(int kind) {
    select(kind);
    // The shared pointer keeps the controller alive until the answer comes. The user may have
    // closed the window by then, hence the inScene check before popping it.
    war().contribute(kind, [self = shared(this), cb = arguments(INF_DONATE).cb] {
        self->init();
        if (self->inScene()) self->popSelf(false);
        // The delay runs on the scene, since this window is already popped. It captures just the
        // callback, not the controller.
        director().scene()->once(NEWS_AFTER, [cb] {
            war().updateMineData(InfluenceData::DONATED);
            ixo.evt->post(INFLUENCE_ROLE_TOTAL_MINE);
            ixo.evt->post(INFLUENCE_LEVE_UP);
            if (cb) cb();
        });
    });
}

}  // namespace game::influence
