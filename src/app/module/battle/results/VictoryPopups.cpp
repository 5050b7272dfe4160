/*
 * Fills two popups that follow a victory. The level-up popup writes the values before and after
 * into a left and a right column, then picks one piece of news: a new function first, otherwise a
 * new skill, otherwise a cheer. The reward popup turns synchronised gains into icons for a grid.
 * Both close through their exit button, which pops the screen and passes on the onClose given in
 * the arguments.
 */
#include "app/module/battle/results/VictoryPopups.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/UnlockRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/extension/Ex.h"
#include "app/manager/IxoAudio.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/heroes/SkillManager.h"
#include "proto/sync.pb.h"

namespace game::battle {

namespace {

using namespace engine;
using common::write;

constexpr int ABOVE_ALL_SCREENS = 8002;

// An entry is read as an item first, then as equipment, card or pet; the first id that isn't 0
// wins. Unset protobuf messages read as id 0, so no presence check is needed. Only items carry a
// number of their own. An entry with none of these gives an empty icon.
IconData iconOfGain(const pb::ResourceSync::Entry& gain) {
    const pb::Item& item = gain.item().item();
    if (item.id()) return {.id = item.id(), .num = item.num()};
    for (const int64_t id : {gain.equip().id(), gain.card().id(), gain.pet().id()})
        if (id) return {.id = id, .num = 1};
    return {};
}

}  // namespace

// ---- A new level

void LevelUpUIController::adjust(ScreenOptions& options) { options.zorder = ABOVE_ALL_SCREENS; }

void LevelUpUIController::viewDidLoad() {
    view().exit("btn_close", [this] { popSelf(true, arguments(BATTLE_LEVEL_UP).onClose); });
}

void LevelUpUIController::init() {
    const BattleLevelUpOptions& levels = arguments(BATTLE_LEVEL_UP);
    // A tp of 0 means that none was given, and the user's current stamina is used.
    const int stamina = levels.tp ? levels.tp : ixo.user->role.phypower.val;
    // The stamina before is worked back from the one after: with 130 now and 20 restored by the
    // level, the left column shows 110. It never goes below 0.
    fillColumn("left", levels.prevLv,
               std::max(stamina - getTpData(*ixo.data, levels.prevLv).Re_Stamina, 0));
    fillColumn("right", levels.curLv, stamina);
    // Compares the finished texts of both columns, so it must come after both fillColumn calls.
    // Values that didn't change turn white on the right.
    for (const std::string value : {"lab_lv_", "lab_tp_", "lab_tp_max_", "lab_lv_max_"}) {
        Label& now = view().get<Label>(value + "right");
        if (now.text() == view().get<Label>(value + "left").text()) now.setTextColor(WHITE);
    }

    const bool function = showNewFunction(levels.curLv);
    // showNewSkill isn't even called when a function was found, so its effects don't start inside
    // a hidden node. At most one of the three nodes below is visible.
    const bool skill = !function && showNewSkill(levels.prevLv);
    view().get("nod_newfunc").setVisible(function);
    view().get("nod_gaf").setVisible(skill);
    view().get("cheer").setVisible(!function && !skill);
    common::showTitleLight(view().get("n_title"), {.text = ixo.text("battle.level_up")});
    ixo.audio->playCommon(sound::LEVEL_UP);
}

void LevelUpUIController::fillColumn(const std::string& side, int level, int stamina) {
    constexpr double ROOM = 130;
    write(view(), "lab_lv_" + side, getShowLv(level, LvStyle::PLAIN), ROOM);
    write(view(), "lab_tp_" + side, std::to_string(stamina));
    write(view(), "lab_tp_max_" + side, std::to_string(getTpData(*ixo.data, level).TOTAL));
    // The heroes' level limit follows the player's level but stops at CHARACTER_MAX_LEVEL.
    write(view(), "lab_lv_max_" + side, std::to_string(std::min(level, CHARACTER_MAX_LEVEL)));
}

bool LevelUpUIController::showNewFunction(int level) {
    const auto opened = getNewFunction(*ixo.data, level);
    // Takes the first opened row whose Hide is true and passes over the others. Further matches
    // aren't announced.
    const auto first = std::ranges::find(opened, true, &FunctionRow::Hide);
    if (first == opened.end()) return false;
    const Node& news = view().get("nod_newfunc");
    news.get<Sprite>("picture").setPicture(ICON_PATH + ("Func/" + std::to_string((*first)->ID)) +
                                           ".png");
    news.get<Label>("what").setText((*first)->CN_NAME);
    return true;
}

// Announces only the first skill that getOpenSkill returns. An empty list leaves the node
// untouched, and init then hides it.
bool LevelUpUIController::showNewSkill(int levelBefore) {
    const std::vector<int64_t> opened =
        skill::getOpenSkill(LEADER, SKILL_STAR_LEVELS + levelBefore);
    if (opened.empty()) return false;
    const Node& news = view().get("nod_gaf");
    common::skillIconIn(news.get("picture"), {.data = {.id = opened.front()}});
    news.get<Label>("what").setText(skill::getSkillCName(opened.front()));
    // Both sparkle layers share these settings and remove themselves when they have finished.
    const ex::Op once = op().autoRemoveOnFinish(true).to(news.get("sparkle"));
    ex::effect(once.with(op().file("View/Skill/5050151.gaf")));
    ex::effect(once.with(op().file("View/Skill/5050151_Add.gaf")));
    return true;
}

// ---- The first five stars

void FirstRewardUIController::viewDidLoad() {
    const FirstRewardOptions& reward = arguments(BATTLE_FIRST_REWARD);
    require(reward.data != nullptr);
    view()
        .get<Sprite>("img_title")
        .setPicture(reward.mvp ? "View/Battle/battle_reward_extra_reward_mvp.png"
                               : "View/Battle/battle_reward_txt_extra_reward.png");
    // Each entry gives one icon, in the order of the list, and the finished list is moved into the
    // grid.
    std::vector<IconData> icons;
    for (const pb::ResourceSync::Entry& gain : reward.data->get_list())
        icons.push_back(iconOfGain(gain));
    common::rewardsIn(view().get("items"), std::move(icons));
    view().exit("btn_close", [this] { popSelf(true, arguments(BATTLE_FIRST_REWARD).onClose); });
}

}  // namespace game::battle
