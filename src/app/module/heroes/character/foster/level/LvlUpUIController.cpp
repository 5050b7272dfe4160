/*
 * Raises a pet's level with shared experience, by a tap or a hold. Each step plans some levels,
 * shows why the plan stopped if it did, and sends the cost it can pay; the answer fills the panel
 * again and celebrates a rise. Meanwhile a callback for each frame runs the header's bar to its
 * end once for each request sent. The pop-up at the end sells experience and reports a purchase by
 * an event, on which the panel rewrites its total.
 */
#include "app/module/heroes/character/foster/level/LvlUpUIController.h"

#include <algorithm>
#include <cmath>

#include "app/config/goods/ItemIds.h"
#include "app/config/store/Exp_dui.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/MainData.h"
#include "app/module/heroes/character/foster/Options.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

/// For a tap, then for each half second of a hold.
constexpr int LEVELS_BY_STEP[] = {1, 1, 2, 4, 10};

/// "Life 120", for each main attribute that has risen.
std::vector<std::string> gainsOf(const CharacterRecord& before, const CharacterRecord& after) {
    // Both lists must name the same attributes in the same order, as they are compared by index.
    // Gains are rounded up: from 100 to 120.4 reads as 21. The text names count from 1, so index 0
    // uses foster.gain_1.
    const std::vector<AttrAmount> old = mainAttributes(before), now = mainAttributes(after);
    std::vector<std::string> lines;
    for (size_t i = 0; i < now.size(); ++i)
        if (const auto gain = int64_t(std::ceil(now[i].value - old[i].value)); gain > 0)
            lines.push_back(ixo.text("foster.gain_" + std::to_string(i + 1)) + " " +
                            std::to_string(gain));
    return lines;
}

}  // namespace

LvlUpUIController::LvlUpUIController(Controller& host)
    : GrowthPanel("View/PetUI/Foster/LvlupUI.csb", host) {
    playEffects(get("n_gaf"), {"View/PetExp/jingyanchi.gaf"}, true);
    playEffects(headerOf(*this).get("n_aura"), {"View/LvlUp/5050051_1.gaf"}, true);
    const auto step = [this](int number) {
        // Steps past the end stay at the last entry: step 2 buys 2 levels, and step 7 is held to
        // index 4 and buys 10.
        return buyLevels(LEVELS_BY_STEP[std::min(size_t(number), std::size(LEVELS_BY_STEP) - 1)]);
    };
    holdToGrow(*this, "lvl", step);
    onEntered([this] { ixo.evt->regist(this, BUY_PET_EXP_RESP, [this] { showPool(); }); });
    perFrame([this] { fillBar(); });
}

// Drops the bar's unfinished runs, so that they don't carry over to the pet shown next.
void LvlUpUIController::fill() {
    barFills_ = 0;
    barPercent_.reset();
    showPet();
}

void LvlUpUIController::showPet() {
    const CharacterRecord& pet = hero();
    MainData& header = headerOf(*this);
    header.updateUI(rid());
    header.get("n_effect").removeChildren();
    header.get("n_tip").removeChildren();
    showPool();
    const bool rises = pet.showLv() < CHARACTER_MAX_LEVEL;
    get("next_level").setVisible(rises);
    get("highest_level").setVisible(!rises);
    if (!rises) return;

    // With 500 needed and 320 gained it shows 180. A negative exp shows 0, and so does one beyond
    // the need.
    const int64_t missing = pet.exp < 0 ? 0 : getExpCfg(pet).NEXT_LEVEL - pet.exp;
    write(*this, "cost", std::max<int64_t>(missing, 0));
    CharacterRecord next = pet;
    // The preview raises a copy: the last entry of reincarnat_lev for a reborn pet, otherwise the
    // plain level.
    ++(pet.rebornLv() ? next.reincarnat_lev.back() : next.level);
    showGrowth(get("n_growth"), pet, next);
}

void LvlUpUIController::showPool() { write(*this, "total", std::to_string(held(PET_EXP_ID)), 180); }

LevelPlan LvlUpUIController::plan(int levels) const {
    return planPetLevels(*ixo.data, hero(), *getBaseData(LEADER), held(PET_EXP_ID), levels);
}

// The reasons to stop and the purchase are checked apart, so a plan with both a stop and a cost
// shows its tip and still buys. While a request is under way nothing is sent, but the hold goes
// on.
bool LvlUpUIController::buyLevels(int levels) {
    const LevelPlan plan = this->plan(levels);
    if (plan.stop == LevelPlan::POOL) ixo.game->openUI(LVL_UP_BUY_ITEM);
    if (plan.stop == LevelPlan::TOP) ixo.game->showTip(ixo.text("foster.highest_level"));
    if (plan.stop == LevelPlan::LEADER_LEVEL)
        ixo.game->showTip(ixo.text("foster.cannot_outgrow_leader"));
    if (plan.cost > 0 && !busy()) {
        host().guide().callGuideCallback();
        ++barFills_;
        // The record is copied now, as the answer needs the old values to tell what has risen.
        askLevels(rid(), plan.cost, whenAnswered([this, before = hero()] { grown(before); }));
    }
    return !plan.stop;
}

void LvlUpUIController::grown(const CharacterRecord& before) {
    host().guide().setGuideStatus(GuideStatus::PET_LEVEL_UP);
    // Has to come before the celebration, because it empties the nodes that hold the gains and the
    // effects.
    showPet();
    ixo.evt->post(CHANGE_FOSTER_LISTCELL);
    // Experience that doesn't complete a level ends here, without gains, effect or sound.
    if (hero().totalLv() <= before.totalLv()) return;

    MainData& header = headerOf(*this);
    ixo.game->showStr(&header.get("n_tip"), {}, gainsOf(before, hero()));
    playEffects(header.get("n_effect"), {"View/LvlUp/5050051.gaf", "View/LvlUp/5050051_Add.gaf"});
    ixo.audio->playCommon(sound::LEVEL_UP);
}

/// The bar runs to its end, then shows what the record says.
void LvlUpUIController::fillBar() {
    // Does nothing without a request to show or without a record of the pet.
    if (barFills_ == 0 || !getBaseData(rid())) return;
    MainData& header = headerOf(*this);
    const double percent = barPercent_.value_or(header.getBarPercent());
    // Adds 10 a frame: from 75 it goes to 85, 95 and 105, and the frame after that ends the run.
    // The next run, if one is due, starts from the percentage that showExp has set.
    if (percent < 100) return header.setBarPercent(barPercent_.emplace(percent + 10));
    --barFills_;
    barPercent_.reset();
    header.showExp(rid());
}

Controller::GuideButton LvlUpUIController::getGuideButton(std::string_view name) {
    if (name != "levelup_btn") return {};
    return {this, &get("lvl")};
}

// ---- the pop-up --------------------------------------------------------------------------------

void LvlUpBuyItem::init() {
    constexpr int OFFERS = 4;
    for (int i = 1; i <= OFFERS; ++i) {
        const Exp_duiRow* row = ixo.data->find<Exp_duiRow>(i);
        // An offer without a row shows zeros. The row is copied because the click handler outlives
        // this loop.
        const Exp_duiRow offer = row ? *row : Exp_duiRow{};
        const std::string number = std::to_string(i);
        write(view(), "n_txt" + number, offer.Exp);
        priceIn(view().get("n" + number), {ITEM_DIAMOND_ID, offer.Cost});
        view().click("btn" + number, [offer] {
            if (!checkPrice({ITEM_DIAMOND_ID, offer.Cost})) return;
            // The tip and the event wait for the answer, so the panel reads its total after the
            // purchase.
            askPetExp(offer.Exp, [] {
                ixo.game->showTip(ixo.text("foster.companion_exp_bought"));
                ixo.evt->post(BUY_PET_EXP_RESP);
            });
        });
    }
}

}  // namespace game::character
