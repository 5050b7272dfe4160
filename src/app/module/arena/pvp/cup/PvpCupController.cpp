/*
 * Runs the cup's screen: each change of tab asks the server for a page, and the answer builds that
 * tab's layer or shows the one already there. The hour decides whether the first tab is about
 * today's fights or the last cup, and whether the finals may be opened. The layers don't know the
 * controller; they post events for a replay or a new title, which it handles while entered.
 * Answers count only for the opening in which they were asked for.
 */
#include "app/module/arena/pvp/cup/PvpCupController.h"

#include "app/Registry.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/arena/pvp/cup/FightLayers.h"
#include "app/module/arena/pvp/cup/PvpCupFinalLayer.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "engine/draw/Sprite.h"
#include "proto/cup.pb.h"
#include "proto/pvp.pb.h"

namespace game::pvp {

using namespace engine;

namespace {

// Covers midnight up to CUP_OPENS, not the late evening, which still belongs to the day's cup.
bool isNight() { return ixo.time->calendar().hour < CUP_OPENS; }

template <class Layer>
void drop(std::shared_ptr<Layer>& layer) {
    // The member is emptied before remove() runs, while the temporary keeps the layer alive until
    // the call is over.
    if (layer) std::exchange(layer, nullptr)->remove();
}

// Tells the player the reason itself, so the tab bar needs only the answer. Just the first round's
// hour counts here; PvpCupFinalLayer checks that of each round.
bool checkFinalsBegun() {
    if (ixo.time->calendar().hour >= CUP_FINALS_FROM[0]) return true;
    ixo.game->showTip(ixo.text("arena.finals_not_yet"));
    return false;
}

}  // namespace

void PvpCupController::viewDidLoad() {
    view().click("btn_register", [this] { signUp(); });
    view().click("btn_all", [this] { claimAll(); });
}

void PvpCupController::init() {
    // A new login runs init() again as well. The new number makes askPage() drop answers still on
    // their way from before.
    ++opening_;
    tab_ = NONE;
    registered_ = false;
    view().get("cup_title").setVisible(false);
    dropLayers();
    tabs_ =
        &common::tabsIn(view().get("tabs"),
                        {.titles = {ixo.text("arena.cup_fights"), ixo.text("arena.cup_finals")},
                         .changed = [this](int tab) { showTab(Tab(tab)); },
                         .allowed = [](int tab) { return tab == FIGHTS || checkFinalsBegun(); }});
    showControls();
    const PvpCupOptions& wanted = arguments(PVP_CUP);
    // Only whether subIndex is set matters here, not its value.
    if (wanted.data.subIndex) return showTab(FINALS);
    const bool lastCup = wanted.index == CupPart::OWN_FIGHTS && isNight();
    // This first answer tells whether the player has signed up and then opens the first tab,
    // unless he has picked one meanwhile. showTab() asks again for the page it shows.
    askPage(lastCup ? CupPart::LAST_CUP : wanted.index, [this](const CupPage&) {
        if (tab_ == NONE) showTab(FIGHTS);
    });
}

void PvpCupController::onEnter() {
    ixo.evt->regist(this, PVP_CUP_RCD, [this](const CupReplay& wanted) { watch(wanted); });
    ixo.evt->regist(this, PVP_CUP_TITLE, [this](const std::string& name) { showTitle(name); });
}

// The hub listens for this and works out its red points anew, the cup's among them.
void PvpCupController::onExit() { ixo.evt->post(PVP_POINT_LADDER); }

void PvpCupController::onBtnHelpClick() { ixo.game->openUI(common::PVP_CUP_RANK_RULER); }

void PvpCupController::dropLayers() {
    drop(fightLayer_);
    drop(finalLayer_);
}

// ---- The tabs

void PvpCupController::askPage(CupPart part, std::function<void(const CupPage&)> got) {
    pb::ArenaPageReq req;
    req.set_page(int(part));
    nets.ask("pvp.getCupData", req,
             [self = shared(this), opening = opening_, got](const pb::ArenaPageResp& resp) {
                 if (opening != self->opening_ || !self->inScene()) return;
                 const CupPage told = parseCupPage(resp);
                 // Set before the callback, which may call showTab() and through it
                 // showControls(), where it is read.
                 self->registered_ = told.has_registed;
                 got(told);
                 self->showControls();
             });
}

void PvpCupController::showTab(Tab tab) {
    tabs_->mark(tab_ = tab);
    showControls();
    if (tab == FINALS)
        return askPage(CupPart::FINALS, [this](const CupPage& page) {
            // The player may have changed tabs before the answer came, and a late page would
            // otherwise cover the other tab.
            if (tab_ == FINALS) showFinals(page);
        });
    // Read once and passed on to the answer, so that the kind of layer fits the page asked for
    // even if the hour turns in between.
    const bool night = isNight();
    showTitle(night ? "pvp_cup_last_fore" : "pvp_cup_fight_title");
    askPage(night ? CupPart::LAST_CUP : CupPart::OWN_FIGHTS, [this, night](const CupPage& page) {
        if (tab_ == FIGHTS) showFights(page, night);
    });
}

void PvpCupController::showFights(const CupPage& page, bool lastCup) {
    Node& layers = view().get("layers");
    // A layer is built from the first page of an opening only. Later visits show it as it was
    // left, with its rewards marked as taken.
    if (!fightLayer_) {
        if (lastCup)
            fightLayer_ = make<PvpCupLastLayer>(layers.size(), page);
        else
            fightLayer_ = make<PvpCupFightLayer>(layers.size(), page);
        layers.add(fightLayer_);
    }
    fightLayer_->setVisible(true);
    if (finalLayer_) finalLayer_->setVisible(false);
}

void PvpCupController::showFinals(const CupPage& page) {
    Node& layers = view().get("layers");
    if (!finalLayer_) layers.add(finalLayer_ = make<PvpCupFinalLayer>(layers.size(), page.finals));
    finalLayer_->setVisible(true);
    if (fightLayer_) fightLayer_->setVisible(false);
    // Comes after setVisible(), because a hidden layer posts no title.
    finalLayer_->postTitle();
}

void PvpCupController::showControls() {
    view().get("band").setVisible(tab_ == FIGHTS);
    view().get("controls").setVisible(tab_ == FIGHTS && !isNight());
    view().get("btn_register").setVisible(!registered_);
    view().get("registered").setVisible(registered_);
}

// The cast gives null for the night's layer and also when there is no layer yet, so in both cases
// nothing waits.
bool PvpCupController::rewardsWait() const {
    const auto* fights = dynamic_cast<const PvpCupFightLayer*>(fightLayer_.get());
    return fights && fights->checkGetAll();
}

void PvpCupController::showTitle(const std::string& name) {
    auto& title = view().get<Sprite>("cup_title");
    title.setPicture(picture(name));
    title.setVisible(true);
}

// ---- What the player does

void PvpCupController::signUp() {
    sendRequest("pvp.registCup", pb::ArenaRegistReq(), {},
                [self = shared(this)](const pb::ArenaRegistResp&) {
                    self->registered_ = true;
                    self->showControls();
                });
}

void PvpCupController::claimAll() {
    if (!rewardsWait()) return ixo.game->showTip(ixo.text("arena.nothing_to_claim"));
    // rewardsWait() has just shown that this is the day's layer; for any other the cast would
    // throw.
    dynamic_cast<PvpCupFightLayer&>(*fightLayer_).claim(0);
}

void PvpCupController::watch(const CupReplay& wanted) {
    pb::ArenaViewReq req;
    req.set_battle_id(wanted.battle_id);
    sendRequest("pvp.getCupRcd", req, {},
                [self = shared(this), round = wanted.round](const pb::ArenaViewResp& resp) {
                    // The round goes along as subIndex, by which init() opens the finals again
                    // after the replay.
                    if (self->inScene()) replay(resp.rcd(), {.pvpType = CUP, .subIndex = round});
                });
}

}  // namespace game::pvp
