/*
 * Holds the four tabs of the smelter and decides which of them is in front. Opening the screen
 * marks the locked tabs, hands a wished piece to the forge and selects a tab; onTabChange then
 * shows that tab and lets it load itself through onActive. Tab numbers start from 1 here, while
 * TABS and tabs_ are indexed from 0.
 */
#include "app/module/goods/smelt/SmeltUIController.h"

#include "app/Registry.h"
#include "app/config/FunctionIds.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/goods/smelt/Options.h"
#include "app/module/goods/smelt/tabs/Forge.h"
#include "app/module/goods/smelt/tabs/Melt.h"
#include "app/module/goods/smelt/tabs/Reborn.h"
#include "app/module/goods/summon/Options.h"

namespace game::smelt {

using namespace engine;
using namespace common;

namespace {

constexpr int FORGE = 1;
// The names are matched against the opener's target. Rows without a functionId keep 0.
constexpr struct {
    const char* name;
    const char* title;
    int64_t functionId = 0;
} TABS[] = {{"forge", "smelt.forge"},
            {"melt", "smelt.melt", MODULE_ID::smelt_melt},
            {"reborn", "smelt.reborn", MODULE_ID::smelt_reborn},
            {"meltcard", "smelt.meltcard"}};

/// Tells the player of a lock.
bool isOpen(int tab) { return ixo.module->checkOpenWithResult(TABS[tab - 1].functionId); }

}  // namespace

SmeltUIController::SmeltUIController()
    : SubController({.title = "View/SmeltUI/title.png", .show_help = true}) {}

void SmeltUIController::viewDidLoad() {
    forge_ = make<Forge>([this] { guide().callGuideCallback(); });
    // The order must be that of TABS, because names, titles and locks are looked up by the same
    // index.
    tabs_ = {forge_, make<Melt>(), make<Reborn>(), make<MeltCard>()};
    std::vector<std::string> titles;
    for (size_t i = 0; i < tabs_.size(); ++i) {
        ex::set(*tabs_[i], op().name(TABS[i].name).to(view().get("content")));
        titles.push_back(ixo.text(TABS[i].title));
    }
    tabBar_ = &tabsIn(view().get("tabs"), {titles, [this](int tab) { onTabChange(tab); }, isOpen});
    view().click("btn_summon", [] { ixo.game->openUI(summon::SUMMON_EX); });
}

void SmeltUIController::init() {
    const SmeltOptions::Target& target = arguments(SMELT).target;
    // An unknown name leaves the forge as the wished tab.
    int wished = FORGE;
    for (int tab = 1; tab <= std::ssize(TABS); ++tab) {
        tabBar_->setLocked(tab, !ixo.module->checkOpen(TABS[tab - 1].functionId).open);
        if (target.name == TABS[tab - 1].name) wished = tab;
    }
    // The id counts only for the forge; with any other target the forge starts empty.
    forge_->choose(wished == FORGE ? target.id : 0);
    // A locked wish tells the player why through isOpen, and the forge opens instead.
    tabBar_->select(isOpen(wished) ? wished : FORGE);
}

void SmeltUIController::onTabChange(int tab) {
    const std::shared_ptr<SmeltTab>& active = tabs_[size_t(tab) - 1];
    for (const auto& each : tabs_) each->setVisible(each == active);
    active->onActive();
}

// Runs onActive again on the tab in front, so it reloads from the current data and drops its
// selection.
void SmeltUIController::onLoginSuccess() { onTabChange(tabBar_->selected()); }

void SmeltUIController::onBtnHelpClick() { ixo.game->openUI(SMELT_RULER); }

Controller::GuideButton SmeltUIController::getGuideButton(std::string_view name) {
    if (name == "select_icon") return {&forge_->icon(), &forge_->icon().button()};
    if (name == "forge_btn") return {forge_.get(), &forge_->get("btn_forge")};
    return SubController::getGuideButton(name);
}

}  // namespace game::smelt
