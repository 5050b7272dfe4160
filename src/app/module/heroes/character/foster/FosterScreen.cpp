/*
 * Runs a row of tabs over a set of growth panels. Choosing a tab leads to refresh(), which makes
 * that tab's panel at the first visit, hides the others, fills the one on show and then has
 * showFrame() redraw labels, locks and dots. Events enter by the same two methods: some only
 * redraw the frame, others refill the panel too. Tabs count from 1, and a selection of 0 leaves
 * nothing to fill. The tab bar comes from viewDidLoad(), which has to run before showFrame().
 */
#include "app/module/heroes/character/foster/FosterScreen.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/heroes/character/foster/level/LvlUpUIController.h"
#include "app/module/heroes/character/foster/quality/QualityUIController.h"
#include "app/module/heroes/character/foster/rebirth/ReincarnatUIController.h"
#include "app/module/heroes/character/foster/skill/SkillUIController.h"
#include "app/module/heroes/character/foster/star/StarUIController.h"
#include "app/module/heroes/character/foster/talent/TalentUIController.h"
#include "app/services/heroes/HeroDots.h"
#include "app/services/heroes/QualityManager.h"
#include "engine/base/Weakly.h"

namespace game::character {

using namespace engine;

// The base is initialised before `tabs_`, so the first title is read while `tabs` still holds its
// entries; the move comes after.
FosterScreen::FosterScreen(std::vector<Tab> tabs)
    : SubController({.title = tabs.front().title, .exit = true}), tabs_(std::move(tabs)) {}

void FosterScreen::viewDidLoad() {
    // Only the number of titles matters here. showFrame() writes the words, because the label of
    // the star tab depends on the hero.
    tabBar_ = &common::tabsIn(
        view().get("tab_node"),
        {.titles = std::vector<std::string>(tabs_.size()),
         .changed = [this](int) { refresh(); },
         .allowed =
             [this](int index) { return ixo.module->checkOpenWithResult(tabAt(index).function); }});
}

void FosterScreen::onEnter() {
    ixo.evt->regist(this, CHANGE_FOSTER_LISTCELL, [this] { showFrame(); });
    ixo.evt->regist(this, BATTLE_SWEEP_SUCCESS, [this] { refresh(); });
    // Materials come without money, too: from a trial or a shop that was opened above.
    for (const Event<>& event : {UPDATE_MONEY, RED_POINTS_STALE})
        ixo.evt->regist(this, event, [this] {
            // No panel exists before a tab has been shown with a hero. By default a panel also
            // declines while its own request is open, so a change of money can't refill it before
            // the reply.
            if (panel() && panel()->followsMoney()) nextFrame("holdings", [this] { refresh(); });
        });
}

void FosterScreen::onExit() { ixo.module->setBattleReturn({}); }

void FosterScreen::refresh() {
    const int selected = tabBar_ ? tabBar_->selected() : 0;
    // tabAt(0) would wrap round to a huge index and throw.
    if (selected == 0) return;
    const bool anybody = getBaseData(rid());
    // A panel isn't made without a hero on record, as filling it may call hero(), which throws
    // then.
    if (anybody && !panel()) {
        const auto made = makePanel(tab());
        view().get("n_container").add(made);
        // The map keeps a bare pointer; it is the container that keeps the panel alive.
        panels_[selected] = made.get();
    }
    // Without a hero each panel is hidden, the selected one included. hidden() also reaches panels
    // that were hidden before, so an override must bear being called again and again.
    for (const auto& [index, each] : panels_) {
        each->setVisible(anybody && index == selected);
        each->visible() ? each->init(rid()) : each->hidden();
    }
    setTitle(tabAt(selected).title);
    showFrame();
}

void FosterScreen::showFrame() {
    for (int index = 1; index <= std::ssize(tabs_); ++index) {
        const Tab& each = tabAt(index);
        tabBar_->setTitle(index, labelOf(each.growth));
        // What is on show is open, whoever has led the player there.
        const bool selected = index == tabBar_->selected();
        const bool locked = !selected && !ixo.module->checkOpen(each.function).open;
        tabBar_->setLocked(index, locked);
        tabBar_->button(index).setBright(!locked);
        tabBar_->setDot(index, !selected && getBaseData(rid()) && hasDot(each.growth));
    }
}

int FosterScreen::numberOf(Growth growth) const {
    // For the tabs quality, skill, star, the star gives 2 + 1 = 3. A growth that has no tab gives
    // one more than the last number.
    return int(std::ranges::find(tabs_, growth, &Tab::growth) - tabs_.begin()) + 1;
}

bool FosterScreen::hasDot(Growth growth) const {
    if (growth == Growth::QUALITY) return qua::checkHasImprove(rid());
    return growth == Growth::STAR && checkImproveStarUp(rid());
}

bool FosterScreen::isAwakening(Growth growth) const {
    const CharacterRecord* hero = getBaseData(rid());
    return growth == Growth::STAR && hero && isPastStars(*ixo.data, *hero);
}

std::string FosterScreen::labelOf(Growth growth) const {
    // Indexed by the value of Growth, so the order here has to follow that enum and not the order
    // of the tabs.
    constexpr TextName LABELS[] = {"foster.quality_tab", "foster.level_tab",
                                   "foster.skills_tab",  "foster.stars_tab",
                                   "foster.talents_tab", "foster.rebirth_tab"};
    return ixo.text(isAwakening(growth) ? "foster.awakening_tab" : LABELS[int(growth)]);
}

std::shared_ptr<GrowthPanel> FosterScreen::makePanel(Growth growth) {
    switch (growth) {
        case Growth::QUALITY:
            return make<QualityUIController>(*this);
        case Growth::LEVEL:
            return make<LvlUpUIController>(*this);
        case Growth::SKILL:
            return make<SkillUIController>(*this);
        case Growth::STAR:
            return make<StarUIController>(*this);
        case Growth::TALENT:
            return make<TalentUIController>(*this);
        // Rebirth comes here, along with whatever has no case of its own.
        default:
            return make<ReincarnatUIController>(*this);
    }
}

// Null while there is no tab bar or the selected tab has no panel yet, so callers check it first.
GrowthPanel* FosterScreen::panel() const {
    const auto found = tabBar_ ? panels_.find(tabBar_->selected()) : panels_.end();
    return found == panels_.end() ? nullptr : found->second;
}

Controller::GuideButton FosterScreen::panelButton(std::string_view name) const {
    return panel() ? panel()->getGuideButton(name) : GuideButton{};
}

}  // namespace game::character
