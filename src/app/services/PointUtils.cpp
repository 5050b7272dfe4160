#include "app/services/PointUtils.h"

#include <algorithm>
#include <map>

#include "app/Service.h"
#include "app/components/Component.h"
#include "app/config/heroes/Character.h"
#include "app/config/store/VIP.h"
#include "app/events/ActivityEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/TaskEvents.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/arena/PvpData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/goods/SummonData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/social/MarriageData.h"
#include "app/module/activity/Options.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/task/Options.h"
#include "app/services/ModuleUtils.h"
#include "app/services/ReminderChecker.h"
#include "app/services/heroes/Improvements.h"
#include "app/services/heroes/QualityManager.h"
#include "app/services/town/AchievementManager.h"
#include "app/services/town/MainService.h"
#include "engine/anim/FlipBook.h"
#include "proto/activity.pb.h"

namespace game {

namespace {

// ---- Rules of the groups

bool ladderRewardWaits() {
    return ixo.user->pvp.checkScoreReward() || ixo.user->pvp.checkRankReward();
}

bool cupRewardWaits() { return ixo.user->pvp.checkCupRewards(); }

bool taskIsDone() { return ixo.user->tasks.checkRedPoint(); }

bool eggIsFree() { return ixo.user->summon.checkEggRedPoint(); }

bool boxIsFree() { return ixo.user->summon.checkBoxRedPoint(); }

bool marriageCalls() { return ixo.user->marriage.checkRedPoint(); }

const DotRule RULES[] = {
    {Dot::Pvp, ladderRewardWaits, MODULE_ID::pvp_ladder},
    {Dot::Pvp, cupRewardWaits, MODULE_ID::pvp_cup},
    {Dot::Task, taskIsDone},
    {Dot::Summon, eggIsFree},
    {Dot::SummonEx, boxIsFree},
    {Dot::Hall, marriageCalls},
};

bool isDue(Dot group) {
    return std::ranges::any_of(DotRule::all(), [group](const DotRule* rule) {
        return rule->group == group && rule->holds();
    });
}

// ---- Rules of the menu

/// What the buttons open. The other two are there only when there is an offer.
constexpr std::pair<MenuDot, ScreenName> SCREENS[] = {
    {MenuDot::MenuChar, character::CHARACTER},
    {MenuDot::MenuPet, pet::PET},
    {MenuDot::MenuHall, hall::HALL},
    {MenuDot::MenuTask, task::TASK},
    {MenuDot::MenuSummon, summon::SUMMON},
    {MenuDot::MenuSummonEx, summon::SUMMON_EX},
    {MenuDot::MenuPvp, pvp::PVP},
    {MenuDot::MenuChat, chat::CHAT},
    {MenuDot::MenuActive, activity::ACTIVITY_FRAME},
};

bool isLocked(MenuDot button) {
    const auto* found = std::ranges::find(SCREENS, button, &std::pair<MenuDot, ScreenName>::first);
    return found != std::end(SCREENS) && !ixo.module->checkLock(found->second);
}

bool canGrow(const CharacterRecord& character) {
    return qua::checkHasImprove(character.id) || checkImproveStarUp(character.id) ||
           checker::checkCharacter(character);
}

bool getMenuCharFlag() {
    return canGrow(ixo.user->leader) || checkImproveChangeJob() == JobTaskState::DONE ||
           checkIsReincarnat();
}

bool getMenuPetFlag() {
    const UserInfoCache& user = *ixo.user;
    const auto growsInTeam = [&](const CharacterRecord& pet) {
        return user.formation.checkInPveList(pet.id) && canGrow(pet);
    };
    const auto canBeMade = [&](const CharacterRow* row) {
        return row->Show && row->PIECE > 0 && !user.pets.checkInPetList(row->ID) &&
               row->PIECE <= user.items.getItemNum(getChipID(row->ID));
    };
    return std::ranges::any_of(user.pets.list, growsInTeam) ||
           std::ranges::any_of(
               ixo.data->all<CharacterRow>().having<&CharacterRow::AI_Type>(AiType::FIGHTER),
               canBeMade);
}

bool getMenuVipFlag() {
    const RoleData& role = ixo.user->role;
    return role.vip_level >= VIP_GIFT_LEVEL &&
           vipGiftDays(role.vip_exp_day, TimeData::dayId(ixo.time->nowtime())) > 0;
}

bool getActivityFirstFlag() {
    constexpr int REWARD_WAITS = 1;
    const pb::ActivityState& activities = ixo.user->activity.state();
    if (!activities.has_first_recharge()) return false;
    if (activities.first_recharge().status() == REWARD_WAITS) return true;
    const int next = ixo.ms->getVipProcess().reward;
    const VIP_rewardRow* row = next ? ixo.data->find<VIP_rewardRow>(next) : nullptr;
    return row && ixo.user->role.vip_score >= row->RECHARGE;
}

// ---- Marks

struct Marks {
    Marks() = default;
    Marks(const Marks&) = delete;  // a clone of the widget doesn't own these nodes

    PointUtils::Mark mark = PointUtils::Mark::NONE;
    engine::NodePtr point;
    std::map<Badge, engine::NodePtr> icons;
};

Marks& marksOf(engine::Node& widget) {
    Marks* const marks = widget.attached<Marks>();
    return marks ? *marks : widget.attach<Marks>();
}

}  // namespace

std::vector<const DotRule*>& DotRule::all() {
    static std::vector<const DotRule*> announced;
    return announced;
}

bool DotRule::holds() const { return ixo.module->checkOpen(function).open && waits(); }

void PointUtils::update(engine::Node& widget, Mark mark, engine::Vec2 offset) {
    Marks& marks = marksOf(widget);
    if (std::exchange(marks.mark, mark) == mark) return;
    if (marks.point) std::exchange(marks.point, nullptr)->remove();
    if (mark == Mark::PLUS) marks.point = component::addPlus(widget);
    if (mark == Mark::DOT) {
        marks.point = component::addPoint(widget);
        marks.point->setPosition(marks.point->position() + offset);
    }
}

void PointUtils::update2(engine::Node& slot, BadgeSet badges, bool plus) {
    const bool dot = badges.has(Badge::POINT);
    if (!plus)
        update(slot, dot);
    else if (!dot)
        update(slot, Mark::PLUS);

    for (const Badge kind : {Badge::ARROW, Badge::EXCHANGE, Badge::CARD}) {
        engine::NodePtr& icon = marksOf(slot).icons[kind];
        if (badges.has(kind) && !icon) icon = component::addEquipIcon(slot, kind);
        if (!badges.has(kind) && icon) std::exchange(icon, nullptr)->remove();
    }
}

// ---- Flags

PointUtils::PointUtils() : listeners_(*ixo.evt) {
    listeners_.add(FREE_DRAWS_CHANGED, [this] { updateSummonEggAndBox(); });
    listeners_.add(ACHIEVEMENT_COMPLETED, [this] { updateHallFlag(); });
    listeners_.add(TASK_ADD_NEW, [this] { updateTaskFlag(); });
    listeners_.add(TASK_CHANGED, [this] { updateTaskFlag(); });
}

void PointUtils::initData() {
    lit_.clear();
    for (const Dot group : {Dot::Chat, Dot::Pvp, Dot::Task, Dot::Summon, Dot::SummonEx})
        if (isDue(group)) lit_.insert(group);
    initActivityFlag();
    initAchievementFlag();
}

void PointUtils::initActivityFlag() {
    activities_.clear();
    // What has ended keeps its count until logout, but has no tab on which to collect anything.
    for (const auto& [kind, count] : ixo.user->activity.pointList)
        if (ixo.user->activity.hasActivity(kind)) activities_.insert(kind);
}

void PointUtils::initAchievementFlag() {
    achievements_.clear();
    for (const AchievementRecord* waiting : achi::getAchiWithReward())
        if (AchievementType(waiting->type) != AchievementType::CONDITION)
            achievements_.insert(waiting->id);
}

void PointUtils::updateSummonEggAndBox() {
    refresh(Dot::Summon);
    refresh(Dot::SummonEx);
}

void PointUtils::updateHallFlag() {
    initAchievementFlag();
    announce();
}

void PointUtils::updateActivityFlag(bool notify) {
    initActivityFlag();
    announce();
    if (notify) ixo.evt->post(UPDATE_MAIN_MENU_ACTIVITY);
}

void PointUtils::refresh(Dot group) { setValue(group, isDue(group)); }

void PointUtils::setValue(Dot group, bool lit) {
    if (lit)
        lit_.insert(group);
    else
        lit_.erase(group);
    announce();
}

void PointUtils::announce() {
    if (announcement_) return;
    announcement_ = timers_.nextFrame([this] {
        announcement_ = {};
        ixo.evt->post(UPDATE_POINT_DATA);
    });
}

// ---- The main menu

bool PointUtils::waitsAt(int64_t functionId) {
    return std::ranges::any_of(DotRule::all(), [functionId](const DotRule* rule) {
        return rule->function == functionId && rule->holds();
    });
}

bool PointUtils::getMenuFlag(MenuDot button) const { return !isLocked(button) && isDueAt(button); }

bool PointUtils::isDueAt(MenuDot button) const {
    switch (button) {
        case MenuDot::MenuChar:
            return getMenuCharFlag();
        case MenuDot::MenuPet:
            return getMenuPetFlag();
        case MenuDot::MenuHall:
            return getAchiAllFlag() || isDue(Dot::Hall);
        case MenuDot::MenuTask:
            return getValue(Dot::Task);
        case MenuDot::MenuSummon:
            return getValue(Dot::Summon);
        case MenuDot::MenuSummonEx:
            return getValue(Dot::SummonEx);
        case MenuDot::MenuPvp:
            return getValue(Dot::Pvp);
        case MenuDot::MenuChat:
            return getValue(Dot::Chat);
        case MenuDot::MenuActive:
            return !activities_.empty();
        case MenuDot::MenuVip:
            return getMenuVipFlag();
        case MenuDot::ActivityFirst:
            return getActivityFirstFlag();
    }
    return false;
}

const Service pointUtils{&Registry::point};

}  // namespace game
