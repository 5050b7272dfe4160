/*
 * Owns the player's records in one block and hands them out through members bound to its parts.
 * `reset` overwrites the block in place instead of allocating another, so those members stay good
 * for as long as the cache lives. Only the account can outlast a reset, and that when just the
 * role is changed.
 */
#include "app/model/UserInfoCache.h"

#include <cstdio>

#include "app/Service.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/arena/PvpData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/challenge/DeviltrialsData.h"
#include "app/model/challenge/EdenListData.h"
#include "app/model/challenge/GroupBattleData.h"
#include "app/model/challenge/HuntingData.h"
#include "app/model/challenge/TowerData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/goods/SummonData.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/social/MailListData.h"
#include "app/model/social/MarriageData.h"
#include "app/model/store/MysteryShop.h"
#include "app/model/store/RechargeData.h"
#include "app/model/story/EventListData.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/model/story/GuideListData.h"
#include "app/model/town/AchievementListData.h"
#include "app/model/town/TaskListData.h"
#include "engine/base/Calendar.h"
#include "engine/base/Random.h"

namespace game {

// A new record needs a field here and its binding in the constructor; `reset` then covers it by
// itself.
struct UserInfoCache::Records {
    UserData user;
    RoleData role;
    LeaderData leader;
    PetListData pets;
    EquipListData equips;
    ItemListData items;
    CardListData cards;
    FormationData formation;
    EventListData events;
    PveData pve;
    SummonData summon;
    TaskListData tasks;
    AchievementListData achi;
    GuildData guild;
    TowerData tower;
    GuideListData guide;
    MailListData mail;
    EdenListData eden;
    PvpData pvp;
    ActivityListData activity;
    RechargeData recharge;
    GroupBattleData groupbattle;
    DeviltrialsData devil;
    HuntingData hunt;
    MysteryShop mysteryshop;
    MarriageData marriage;
};

// Members are initialised in the order of their declaration in the class, so `records_` must be
// declared ahead of those bound to it.
UserInfoCache::UserInfoCache()
    : records_(std::make_unique<Records>()),
      user(records_->user),
      role(records_->role),
      leader(records_->leader),
      pets(records_->pets),
      equips(records_->equips),
      items(records_->items),
      cards(records_->cards),
      formation(records_->formation),
      events(records_->events),
      pve(records_->pve),
      summon(records_->summon),
      tasks(records_->tasks),
      achi(records_->achi),
      guild(records_->guild),
      tower(records_->tower),
      guide(records_->guide),
      mail(records_->mail),
      eden(records_->eden),
      pvp(records_->pvp),
      activity(records_->activity),
      recharge(records_->recharge),
      groupbattle(records_->groupbattle),
      devil(records_->devil),
      hunt(records_->hunt),
      mysteryshop(records_->mysteryshop),
      marriage(records_->marriage) {}

// Defined here because unique_ptr needs the complete `Records` to delete it.
UserInfoCache::~UserInfoCache() = default;

void UserInfoCache::reset(Leaving leaving) {
    // Moved out first, since the assignment below replaces the whole block, `user` included.
    // Leaving in another way than CHANGE_ROLE starts with a blank account.
    UserData account = leaving == Leaving::CHANGE_ROLE ? std::move(user) : UserData();
    *records_ = Records{.user = std::move(account)};
    // The trigger manager is no part of the block, so it has to be cleared separately.
    ixo.trigger->clearEvents();
}

const std::string& UserInfoCache::ID() const { return user.username; }
const std::string& UserInfoCache::ACC() const { return user.account; }

// Built from the device's clock, not the game's. On 2016-05-01 at 08:30:07 with 42 drawn, the role
// "bob" gets "bob16050108300742"; without a username it starts with "ixo". Two strings made for
// one role within the same second differ by the random number alone.
std::string UserInfoCache::orderString() const {
    const engine::CalendarTime now = engine::localCalendar(int64_t(engine::deviceTime()));
    char time[32];
    std::snprintf(time, sizeof time, "%02d%02d%02d%02d%02d%02d%d", now.year % 100, now.month,
                  now.day, now.hour, now.minute, now.second, int(engine::random(10, 99)));
    return (user.username.empty() ? "ixo" : user.username) + time;
}

const Service userInfoCache{&Registry::user};

}  // namespace game
