/*
 * Puts the leader's growth on the tabbed foster screen and adds what is his alone: the card beside
 * the panel, the dot for a job change and the light that plays at a rebirth. init() takes the
 * first tab and the way back from the arguments; later changes come as events. After a rebirth the
 * light plays first, and its end hides the stage, refills the panel and leads to the result
 * pop-up.
 */
#include "app/module/heroes/character/foster/FosterUIController.h"

#include "app/config/heroes/Character.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/events/TownEvents.h"
#include "app/manager/GainPetUtil.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/services/heroes/HeroDots.h"
#include "engine/base/Weakly.h"

namespace game::character {

using namespace engine;
using namespace common;

// The order gives the tab numbers: quality is 1 and rebirth 5. There is no level tab, so nothing
// here may ask for Growth::LEVEL.
FosterUIController::FosterUIController()
    : FosterScreen({
          {Growth::QUALITY, MODULE_ID::role_qua, "View/Common/txt/common_txt_navi_qua.png"},
          {Growth::SKILL, MODULE_ID::role_skill, "View/Common/txt/common_txt_navi_skill.png"},
          {Growth::STAR, MODULE_ID::role_star, "View/Common/txt/common_txt_navi_star.png"},
          {Growth::TALENT, MODULE_ID::role_talent, "View/Common/txt/common_txt_navi_talent.png"},
          {Growth::REBIRTH, MODULE_ID::role_reborn, "View/Common/txt/reincarnat_title.png"},
      }) {}

void FosterUIController::init() {
    closeTp_ = arguments(FOSTER).close_tp;
    showTab(arguments(FOSTER).tab);
}

void FosterUIController::onEnter() {
    FosterScreen::onEnter();
    ixo.evt->regist(this, CHANGE_FOSTER_UITAB,
                    [this](const FosterTabChange& to) { showTab(to.tab); });
    ixo.evt->regist(this, TASK_CHANGED, [this] { showFrame(); });
    ixo.evt->regist(this, REINCARNAT_SUCCESS, [this] { playRebirth(); });
    ixo.evt->regist(this, QUA_CHANAGE_JOB_SUC, [this] {
        // Matters only on the tab that FosterOptions has by default. The way back then falls to
        // its default as well, whatever the screen was opened with.
        if (tab() != FosterOptions().tab) return;
        closeTp_ = FosterOptions().close_tp;
        refresh();
    });
}

void FosterUIController::onExit() {
    FosterScreen::onExit();
    // hideRebirth() looks up nodes and so needs a view. Leaving in the middle of the light has to
    // put the stage away, as its callback may not come.
    if (hasView()) hideRebirth();
}

void FosterUIController::onBtnCloseClick() {
    if (closeTp_ == FosterOptions::TO_PANEL) ixo.game->openUI(CHARACTER);
    FosterScreen::onBtnCloseClick();
}

void FosterUIController::showFrame() {
    FosterScreen::showFrame();
    showCard();
}

bool FosterUIController::hasDot(Growth growth) const {
    if (growth == Growth::REBIRTH) return checkIsReincarnat();
    // A job task outranks the common quality dot: while there is one, only DONE lights the dot,
    // even if the quality could be raised. With NONE the base decides.
    const JobTaskState task =
        growth == Growth::QUALITY ? checkImproveChangeJob() : JobTaskState::NONE;
    return task == JobTaskState::NONE ? FosterScreen::hasDot(growth) : task == JobTaskState::DONE;
}

void FosterUIController::showCard() {
    // Indexed by job type: type 1 puts the card at x -50, type 2 at 0.
    constexpr double LEFT_BY_JOB[] = {80, 50, 0, 70, 30, 0};
    const CharacterRow* leader = getCharacterRow(LEADER);
    Node& holder = view().get("n_role");
    const CharacterCard* shown = childOf<CharacterCard>(holder);
    // showFrame() comes here often, so the card stays until the leader's id changes, as it does
    // when he takes his next form.
    if (!leader || (shown && shown->id() == leader->ID)) return;
    holder.removeChildren();
    ex::set(*make<CharacterCard>(CharacterCardOptions{.id = leader->ID, .dir = Facing::RIGHT}),
            op().x(-LEFT_BY_JOB[int(leader->Job_Type)]).to(holder));
}

void FosterUIController::playRebirth() {
    Node& stage = view().get("n_gaf");
    view().get("p_temp").setVisible(true);
    // Has to come before the card is added, since playEffects() replaces whatever the stage held.
    // The card then goes behind the light with z -1.
    GAFSprite& light = playEffects(stage, {"View/Reincarnat/zhuansheng_Add.gaf"});
    light.getGAF()->info.complete_callback = [this](GAFSprite&) {
        hideRebirth();
        refresh();
        showWhiteMask({.cb = weakly(this, [] { ixo.game->openUI(REIN_SUCCESS_POP); })});
    };
    ex::set(*make<CharacterCard>(CharacterCardOptions{.id = getBaseData(LEADER)->id,
                                                      .expand = CharacterCardOptions::WHOLE,
                                                      .dir = Facing::RIGHT}),
            op().y(-50).z(-1).to(stage));
    // The last run left the stage in the middle of the view, so it is put back to x 0 before it
    // moves again.
    ex::set(stage, op().visible(true).x(0));
    stage.run(act::moveTo(0.15, {view().width() / 2, view().height() / 2}));
}

void FosterUIController::hideRebirth() {
    view().get("p_temp").setVisible(false);
    view().get("n_gaf").setVisible(false);
}

Controller::GuideButton FosterUIController::getGuideButton(std::string_view name) {
    if (name == "skill_tab") return tabButton(Growth::SKILL);
    if (name == "starup_tab") return tabButton(Growth::STAR);
    if (name == "talent_tab") return tabButton(Growth::TALENT);
    // The panel's own buttons go before those of the base, which is asked only when the panel
    // knows no such name.
    const GuideButton inPanel = panelButton(name);
    return inPanel.button ? inPanel : FosterScreen::getGuideButton(name);
}

}  // namespace game::character
