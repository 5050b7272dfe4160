/*
 * Connects guides with the screens they point at. One half translates between page numbers and
 * screen paths through PAGES, and searches the layers for open screens or opens new ones. The
 * other half leads from a guide to its first event, finds the guide event that is active now, and
 * builds short custom chains that walk the player to an NPC. Throughout, 0 or null stands for
 * "none", so results can be passed on and tested without further checks on the number itself.
 */
#include "app/manager/triggers/guides/GuideHelper.h"

#include <algorithm>
#include <array>

#include "app/Registry.h"
#include "app/config/story/GuideScript.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/manager/triggers/guides/UITriggerEvent.h"

namespace game::triggers {

namespace {

/// By the `path` of their rows in the screen table.
constexpr GuideHelper::Page PAGES[] = {
    {1, "app.module.login.LoginAccountController"},
    {2, "app.module.create.SelectUIController"},
    {3, "app.module.create.CreateUIController"},
    {4, "app.module.main.MenuUIController"},
    {5, "app.module.event.JobUIController"},
    {6, "app.module.login.LoginNoticeController"},
    {7, "app.module.login.LoginGameController"},
    {8, "app.module.login.LoginListController"},
    {9, "app.module.common.MessageUIController"},
    {10, "app.module.common.AlertUIController"},
    {11, "app.module.common.LoadingUIController"},
    {12, "app.module.common.SceneLoadingController"},
    {13, "app.module.common.DataLoading"},
    {14, "app.module.main.DreamController"},
    {50, "app.module.login.OrbelController"},
    {60, "app.module.main.MainEntranceController"},
    {61, "app.module.main.MainStoryController"},
    {101, "app.module.pve.MenuUIController"},
    {102, "app.module.guild.GuildController"},
    {103, "app.module.pvp.PvpUIController"},
    {104, "app.module.summon.SummonUIController"},
    {105, "app.module.smelt.SmeltUIController"},
    {106, "app.module.hall.achi.AchiMainController"},
    {107, "app.module.pve.PveController"},
    {108, "app.module.battle.BattleController"},
    {109, "app.module.activity.ActivityFrameController"},
    {110, "app.module.summon.SummonExUIController"},
    {151, "app.module.character.CharacterUIController"},
    {152, "app.module.pet.PetMainController"},
    {153, "app.module.bag.BagUIController"},
    {154, "app.module.mail.MailUIController"},
    {155, "app.module.task2.TaskUIController"},
    {201, "app.module.equip.EquipUIController"},
    {202, "app.module.tower.TowerController"},
    {203, "app.module.pet.pro.PetProController"},
    {204, "app.module.pet.foster.FosterUIController"},
    {205, "app.module.character.foster.FosterUIController"},
    {210, "app.module.team.TeamUIController"},
    {211, "app.module.tower.TowerEntryController"},
    {212, "app.module.pve.WorldBossUIController"},
    {213, "app.module.pve.DevilTrialsUIController"},
    {214, "app.module.pve.DevilTrialsRuleUIController"},
    {215, "app.module.pve.DevilTrialsRankUIController"},
    {216, "app.module.groupbattle.GroupBattleController"},
    {220, "app.module.main.UserDetailController"},
    {221, "app.module.main.MainPetListController"},
    {222, "app.module.main.MainEditController"},
    {223, "app.module.main.MainBuyCoinController"},
    {224, "app.module.main.MainBuyPowerController"},
    {225, "app.module.activity.ActivityWelcomeController"},
    {226, "app.module.activity.NewCheckInPushUIController"},
    {230, "app.module.pvp.ladder.PvpLadderController"},
    {231, "app.module.pvp.cup.PvpCupController"},
    {232, "app.module.pvp.integral.PvpIntegralController"},
    {240, "app.module.pve.RuinLevelUIController"},
    {241, "app.module.pve.LevelUIController"},
    {242, "app.module.pve.RuinGlanceUIController"},
    {250, "app.module.vip.VipInfoController"},
    {251, "app.module.vip.VipPayController"},
    {301, "app.module.equip.SelectUIController"},
    {302, "app.module.summon.SummonResultUIController"},
    {303, "app.module.equip.UpgradeResultUIController"},
    {304, "app.module.character.AttriUIController"},
    {305, "app.module.pve.ChestUIController"},
    {306, "app.module.event.ShowRewardController"},
    {308, "app.module.summon.SummonShowCardUIController"},
    {309, "app.module.summon.SummonResultExUIController"},
    {310, "app.module.eden.EdenGateController"},
    {311, "app.module.eden.EdenDifficultyController"},
    {312, "app.module.eden.EdenResultController"},
    {313, "app.module.summon.SummonShowCardUIController2"},
    {320, "app.module.bag.BagSaleAdjustUIController"},
    {321, "app.module.bag.BagFragMergeUIController"},
    {322, "app.module.bag.BagSaleValuableUIController"},
    {325, "app.module.mail.MailReadUIController"},
    {330, "app.module.smelt.SmeltEquipSelectUIController"},
    {401, "app.module.common.talent.TalentLvlPop"},
    {402, "app.module.common.quality.QualityLvlUpPop"},
    {403, "app.module.battle.LevelUpUIController"},
    {404, "app.module.common.DropDetailUIController"},
    {405, "app.module.pet.PetGetUI"},
    {406, "app.module.common.star.StarLvlUpPop"},
    {501, "app.module.common.PhyPowerTipController"},
    {502, "app.module.common.OrunTipController"},
    {503, "app.module.common.DiamondTipController"},
};

// Base for the ids that createGuideToNPC gives to its rows.
constexpr int64_t FIRST_CUSTOM_EVENT = 9'000'001;

/// In the order in which they are searched, which isn't that of drawing. The scene may be null.
std::array<const Controller*, LayerManager::COUNT + 1> layers() {
    // Nine entries, the scene last. An entry missing from this list would be null, which the
    // callers skip just as they skip a missing scene.
    const LayerManager& all = *ixo.layers;
    return {all.busyLayer, all.guideLayer, all.msgLayer, all.dragLayer,       all.alertLayer,
            all.maskLayer, all.topUILayer, all.uiLayer,  all.sceneLayer.get()};
}

}  // namespace

// ---- pages -------------------------------------------------------------------------------------

int GuideHelper::get_page_id(std::string_view path) {
    // 0 means that the path isn't listed, so no page may have that number.
    const auto* page = std::ranges::find(PAGES, path, &Page::path);
    return page == std::end(PAGES) ? 0 : page->id;
}

std::string_view GuideHelper::path(int id) {
    // The view points into the constant table and so stays valid after the screen has closed.
    const auto* page = std::ranges::find(PAGES, id, &Page::id);
    return page == std::end(PAGES) ? "" : page->path;
}

GuideHelper::Page GuideHelper::getTopUI() {
    // Only the last screen of each layer is looked at. If it isn't in PAGES the search goes on
    // with the next layer, not with the screens beneath it, so an unlisted pop-up doesn't hide a
    // listed screen in a later layer.
    for (const Controller* layer : layers())
        if (layer && !layer->order().empty())
            if (const int id = get_page_id(layer->order().back())) return {id, path(id)};
    return {};
}

std::string GuideHelper::frontScreen() {
    // Unlike getTopUI this looks at one layer alone, and also returns screens that PAGES doesn't
    // list.
    const auto& screens = ixo.layers->uiLayer->order();
    return screens.empty() ? "" : screens.back();
}

Controller* GuideHelper::subForPath(std::string_view path) {
    const std::string key(path);
    // When a screen is open in two layers, the one that comes first in layers() is returned.
    for (const Controller* layer : layers())
        if (Controller* screen = layer ? layer->subForPath(key) : nullptr) return screen;
    return nullptr;
}

Controller* GuideHelper::subForId(int page) {
    const std::string_view screen = path(page);
    // An unknown page ends here, so that no layer is asked for an empty path.
    return screen.empty() ? nullptr : subForPath(screen);
}

void GuideHelper::openModule(int page, bool trans) {
    // The number leads to a path and the path to a row of the screen table, whose name is what the
    // game opens. Without a row nothing happens.
    const ScreenRow* row = Screens::findPath(path(page));
    if (!row) return;
    // A scene is opened the same way whatever trans says; the flag only chooses between openUI and
    // loadUI for other screens.
    if (row->kind == ScreenKind::SCENE)
        ixo.game->openScene(row->name);
    else
        trans ? ixo.game->openUI(row->name) : ixo.game->loadUI(row->name);
}

// ---- guides ------------------------------------------------------------------------------------

int64_t GuideHelper::getStepEvent(int64_t guide) {
    // Two steps: from the guide to its script, and from the script to the id of its first event. A
    // guide without a script gives 0, on which activateGuide does nothing.
    const int script = scriptOfGuide(guide);
    return script ? guideid(script) : 0;
}

void GuideHelper::activateGuide(int64_t guide) const {
    if (const int64_t first = getStepEvent(guide)) manager_.addEvent(first);
}

bool GuideHelper::isMainGuide(int64_t guide) const {
    // Whether a guide is a main one isn't stored with the guide. It is read from the first step's
    // u_guide call, whose main field must be written as true; a missing row or call makes it
    // false.
    const EventRow* first = manager_.configure.getUIEvent(getStepEvent(guide));
    const StepCall* pointer = first ? first->CONTENT.find("u_guide") : nullptr;
    return pointer && pointer->field("main").written() == "true";
}

std::shared_ptr<UITriggerEvent> GuideHelper::getGuideEvent() const {
    for (const auto& step : manager_.getEvents(EventType::UI))
        if (step->inited() && !step->iscompleted())
            return std::static_pointer_cast<UITriggerEvent>(step);
    return nullptr;
}

int GuideHelper::getGuidePage() const {
    const auto step = getGuideEvent();
    if (!step) return 0;
    const EventRow& row = step->eventinfo();
    // Weak rows and rows without C_Trigger tie the player to no page, so they give 0 like having
    // no guide at all.
    return !row.Weak && row.C_Trigger ? row.C_Trigger->enterui : 0;
}

int64_t GuideHelper::createGuideToNPC(int64_t campsite, int64_t npc) {
    EventRow walk;
    // The counter goes up first, and steps of 1000 keep the chains apart. With walks_ at 0 the
    // walk gets 9001001 and the arrival 9001002; the next call starts at 9002001.
    walk.ID = FIRST_CUSTOM_EVENT + ++walks_ * 1000;
    walk.Type = EventType::CUSTOM;
    walk.Target = {campsite};
    walk.Trigger = EventOccasion{.entercamp = campsite};
    // Copied before Follow is set, so that the arrival shares the campsite and trigger but doesn't
    // follow itself.
    EventRow arrival = walk;
    walk.Follow = ++arrival.ID;
    // Touch is off during the walk and comes back with the Init of the second row. Without that
    // row the player would stay locked out after arriving.
    walk.Init = EventStep(R"({"touch": false})");
    // For npc 7 the text ends in "xnpc": 7}}, where the two braces close the inner and the outer
    // object.
    walk.CONTENT = EventStep(R"({"movenpc": {"npc": 0, "speed": 300, "camera": 1, "xnpc": )" +
                             std::to_string(npc) + "}}");
    arrival.Init = EventStep(R"({"touch": true})");
    // Both rows are registered together, as the first refers to the second. Nothing starts here:
    // the caller gets the id of the walk to do that.
    manager_.configure.addCustomEvent({walk, arrival});
    return walk.ID;
}

}  // namespace game::triggers
