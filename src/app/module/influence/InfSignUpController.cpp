/*
 * Runs the sign-up screen from the choice of factions to the reveal of the player's own. tick()
 * drives it each second: it renews the countdown and the button, asks the server for news once a
 * phase has run out, and starts the reveal when the war is on. playStart() then plays the first
 * effect, whose frames call revealFaction(), and the end of the second effect clears `playing_`,
 * so that a tap on "own" leads to the map.
 */
#include "app/module/influence/InfSignUpController.h"

#include "app/Registry.h"
#include "app/config/TimeSpans.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/draw/Sprite.h"

namespace game::influence {

using namespace engine;

namespace {

void showFaction(const Node& panel, int faction) {
    write(panel, "lab_name", InfluenceState::getInfNameData(faction));
    write(panel, "lab_feature", InfluenceState::getInfBuffStr(faction));
    showEmblem(panel.get("emblem"), faction);
}

}  // namespace

// With `toRanks` off, followWar() neither opens the ranks here nor closes the screen for a player
// without `if_data`.
InfSignUpController::InfSignUpController()
    : InfSubController({.title = "View/Common/txt/influence_title.png",
                        .rules = InfRules::WAR,
                        .showTitle = false,
                        .toRanks = false}) {}

void InfSignUpController::viewDidLoad() {
    for (int faction = 1; faction <= FACTIONS_AT_WAR; ++faction)
        showFaction(view().get("faction_" + std::to_string(faction)), faction);
    view().click("btn_sign_up", [this] { war().signUp(weakly(this, [this] { showButton(); })); });
    view().click("own", [this] {
        if (playing_) return;
        popSelf();
        ixo.game->openUI(INF_MAP);
    });
}

// The nodes are reset before the base's init(), because that one calls tick(), which may start the
// reveal at once. Reset afterwards, "choice" would reappear over the running effect.
void InfSignUpController::init() {
    asked_ = {};
    view().get("choice").setVisible(true);
    view().get("own").setVisible(false);
    InfSubController::init();
}

void InfSignUpController::showButton() {
    Sprite& button = view().get<Sprite>("btn_sign_up");
    button.setPicture(picture(war().isSignUp() ? "btn_signed" : "signup"));
    button.setEnabled(!war().isSignUp());
}

void InfSignUpController::tick() {
    constexpr int64_t CLOSED_BEFORE_START = HOUR;
    // During sign-up the count runs to one HOUR past `openTime`: with `openTime` ten minutes ahead
    // it shows an hour and ten minutes.
    const int64_t left = war().openTime - ixo.time->nowtime() +
                         (war().status == WarStatus::SIGN_UP ? CLOSED_BEFORE_START : 0);
    // One request goes out for each `openTime`; a new one in the reply allows the next.
    if (left < 0 && asked_ != war().openTime) {
        asked_ = war().openTime;
        war().getInfo(weakly(this, [this] { phaseEnded(); }), false);
    }
    // Here, since the news may also come with a reconnection.
    showButton();
    // playStart() hides "choice", so this condition holds only once per opening.
    if (war().inCompetition() && war().if_data && view().get("choice").visible()) playStart();

    showText(toCountTime(double(left), true) + ixo.text(war().status < WarStatus::RUNNING
                                                            ? "influence.next_phase_ending"
                                                            : "influence.phase_ends_ending"));
}

// The reply calls tick() directly, so the new phase shows without waiting for the next second.
void InfSignUpController::phaseEnded() {
    if (!inScene()) return;
    if (war().signup != WarSignUp::SHUT_OUT) return tick();
    ixo.game->showTip(ixo.text("influence.shut_out"));
    close();
}

void InfSignUpController::playStart() {
    constexpr int REVEALING_FRAME = 82;
    playing_ = true;
    InfluenceData::setAnimFLag();
    showFaction(view().get("own"), isFaction(war().role_data.index) ? war().role_data.index : 1);
    for (const char* part : {"choice", "own", "lab_onward"}) view().get(part).setVisible(false);
    Node& stage = view().get("animation");
    stage.removeChildren();
    stage.setVisible(true);
    playEffect(stage, "shilizhan1",
               {.loop = false, .frame_callback = [this](int frame) {
                    // The callback may skip frames, hence `>=`: after frame 81, frame 84 still
                    // reveals, and frame 85 finds "own" visible already.
                    if (frame >= REVEALING_FRAME && !view().get("own").visible()) revealFaction();
                }});
}

void InfSignUpController::revealFaction() {
    Node& stage = view().get("animation");
    // The first effect is the front child, since playStart() emptied the stage before playing it.
    // This runs inside that effect's own callback, so it is only hidden here and removed at the
    // next start.
    stage.children().front()->setVisible(false);
    view().get("own").setVisible(true);
    playEffect(stage, "shilizhan2_Add", {.loop = false, .complete_callback = [this](auto&) {
                                             playing_ = false;
                                             view().get("animation").setVisible(false);
                                             view().get("lab_onward").setVisible(true);
                                         }});
}

}  // namespace game::influence
