/*
 * Shows one talent in a popup and sends the request to learn or raise it. init settles the
 * talent's place, which both the state lookup and the request need, and showTalent draws level,
 * effects, and either the cost or the reason it is closed. raise stops at the first obstacle or
 * asks; the answer comes to raised, which draws everything again. Whoever listens for
 * TALENT_LVLUP_RESP is told on exit, and asked_ remembers whether there is anything to tell.
 */
#include "app/module/heroes/character/foster/talent/TalentLvlPop.h"

#include "app/config/goods/ItemIds.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/extension/ui/StringUtils.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/GrowthRequests.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/services/heroes/QualityManager.h"
#include "engine/base/Weakly.h"
#include "engine/draw/Sprite.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

/// What a talent that can't be learned is waiting for.
std::string openText(const TalentView& state, int heroLevel) {
    // The learned and open states reach the default and give an empty text, so the caller can
    // write the result in any state.
    switch (state.openTp) {
        case TalentState::EVOLVE:
            return ixo.text("foster.talent_needs_quality", qua::getCDesWithColor(state.evolve));
        case TalentState::PAGE:
            return ixo.text("foster.talent_needs_page");
        case TalentState::LEVEL:
            return ixo.text("foster.talent_needs_level", heroLevel, state.openlvl);
        case TalentState::PREVIOUS:
            // Several earlier talents share one general text, a single one is named with the level
            // it needs, and an empty list gives no text, so list[0] is read only when it exists.
            if (state.list.size() > 1) return ixo.text("foster.talent_needs_others");
            return state.list.empty() ? ""
                                      : ixo.text("foster.talent_needs_talent", state.list[0].open,
                                                 state.list[0].lvl);
        default:
            return "";
    }
}

}  // namespace

void TalentLvlPop::viewDidLoad() {
    view().click("btn_ok", [this] { raise(false); });
    view().click("btn_okall", [this] { raise(true); });
}

void TalentLvlPop::init() {
    const TalentOptions& options = arguments(TALENT_LVLUP);
    const CharacterRecord* hero = getBaseData(options.rid);
    // showTalent uses the hero and the talent row without checking them, so an unknown one has to
    // end here, with the content hidden.
    const bool known = hero && ixo.data->find<TalentRow>(options.id);
    view().get("n_content").setVisible(known);
    if (!known) return;
    // A page of 0 means that the opener gave no place, and it is looked up from the hero and
    // talent instead.
    place_ = options.place.page ? options.place : getTalentPRC(*ixo.data, hero->id, options.id);
    showTalent(options.value);
}

void TalentLvlPop::onExit() {
    // Clears the flag as it reads it, so one exit posts at most once, and not at all when nothing
    // was asked for.
    if (std::exchange(asked_, false)) ixo.evt->post(TALENT_LVLUP_RESP);
}

int TalentLvlPop::level() const {
    const Learned* learned = getTalent(arguments(TALENT_LVLUP).id, arguments(TALENT_LVLUP).rid);
    return learned ? learned->level : 0;
}

// The state handed in by the opener serves for the first drawing. After a raise it would be out of
// date, so raised passes none and the state is worked out again from place_.
void TalentLvlPop::showTalent(std::optional<TalentView> given) {
    const CharacterRecord& hero = *getBaseData(arguments(TALENT_LVLUP).rid);
    const auto& talent = ixo.data->get<TalentRow>(arguments(TALENT_LVLUP).id);
    const TalentView state = given ? *given : getTalentState(*ixo.data, talentPupil(hero), place_);

    write(view(), "t_name", ixo.string(talent.Talent_Name, "no talent name"), 300);
    write(view(), "t_lvl",
          ixo.text("foster.talent_level", ixo.text("foster.talent_level_word"), level(),
                   talent.Max_Level));
    write(view(), "t_des", str::transform(ixo.string(talent.Talent_Dsr, "")));
    ex::set(view().get<Sprite>("img_head"), op().img(getImagePath(*ixo.data, talent.Talent_ID)))
        .forceSize({80, 80});
    showEffects(talent);

    // Cost and opening text exclude each other by this flag. At the highest level both are hidden,
    // since nothing is left to pay or to open.
    const bool reached = state.openTp == TalentState::LEARNED || state.openTp == TalentState::OPEN;
    view().get("n_cost").setVisible(reached && level() < talent.Max_Level);
    priceIn(view().get("t_cost_m"), {ITEM_COIN_ID, talent.Upgrade_Need.coins});
    priceIn(view().get("t_cost_tf"), {ITEM_TALENT_ID, talent.Upgrade_Need.points});
    view().get("n_open").setVisible(!reached);
    writeRich(view().get("n_open"), str::replaceColor(openText(state, hero.level)), true);
}

void TalentLvlPop::showEffects(const TalentRow& talent) {
    const TalentValues values = getAttri(*ixo.data, talent.Talent_ID);
    const std::string words = ixo.string(talent.Effect_Dsr, "");
    const auto effectAt = [&](int at) {
        // Level 0 has no entry of its own and shows 0, so a talent not yet learned compares 0 now
        // with the value of level 1 next.
        return str::add({.str = words, .value = {at > 0 ? values.at(at) : 0.0}});
    };
    writeRich(view().get("n_cur"), effectAt(level()));
    writeRich(view().get("n_next"), level() < talent.Max_Level
                                        ? effectAt(level() + 1)
                                        : str::replaceColor(ixo.text("foster.talent_at_maximum")));
}

TalentStop TalentLvlPop::obstacle() const {
    // Passes the held function itself, not an amount, so the check can ask for both coins and
    // talent points.
    return checkTalent(ixo.data->get<TalentRow>(arguments(TALENT_LVLUP).id), level(), held);
}

void TalentLvlPop::raise(bool all) {
    const TalentOptions& options = arguments(TALENT_LVLUP);
    switch (obstacle()) {
        case TalentStop::COINS:
            return void(ixo.game->openUI(DIAMOND_AFFIRM));
        case TalentStop::POINTS:
            return ixo.game->showTip(ixo.text("foster.too_few_talent_points"));
        case TalentStop::TOP:
            return ixo.game->showTip(ixo.text("foster.highest_level"));
        case TalentStop::NONE:
            break;
    }
    // Set before the request, so closing the popup while the answer is pending still tells the
    // listeners.
    asked_ = true;
    guide().callGuideCallback();
    // The shared pointer keeps the popup alive until the answer comes. Whether the talent was
    // already learned is noted now, because the level may have changed by then.
    askTalent(options.rid, options.id, place_, all,
              [self = shared(this), wasLearned = level() > 0] { self->raised(wasLearned); });
}

void TalentLvlPop::raised(bool wasLearned) {
    // If the popup has left the scene, onExit posted before this answer came, so listeners are
    // told again and the drawing is skipped.
    if (!inScene()) return ixo.evt->post(TALENT_LVLUP_RESP);
    // An exit during the wait would have cleared the flag; setting it again makes the next exit
    // report this raise.
    asked_ = true;
    ixo.game->showStr(&view(), {view().width() / 2, view().height() / 2},
                      {ixo.text("foster.talent_learned")});
    guide().setGuideStatus(GuideStatus::ROLE_TALENT_UP);
    ixo.audio->playCommon(wasLearned ? sound::TALENT_LEVEL : sound::TALENT_LEARNED);
    showTalent();
}

Controller::GuideButton TalentLvlPop::getGuideButton(std::string_view name) {
    if (name != "close" && name != "open") return {};
    return {&view(), &view().get(name == "close" ? "closeButton" : "btn_ok")};
}

}  // namespace game::character
