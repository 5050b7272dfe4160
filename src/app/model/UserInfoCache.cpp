#include "app/model/UserInfoCache.h"

#include <cstdio>

#include "app/Service.h"
#include "app/model/AchievementListData.h"
#include "app/model/ActivityListData.h"
#include "app/model/CardListData.h"
#include "app/model/DeviltrialsData.h"
#include "app/model/EdenListData.h"
#include "app/model/EquipListData.h"
#include "app/model/EventListData.h"
#include "app/model/EventTriggerManager.h"
#include "app/model/FormationData.h"
#include "app/model/GroupBattleData.h"
#include "app/model/GuideListData.h"
#include "app/model/GuildData.h"
#include "app/model/HuntingData.h"
#include "app/model/ItemListData.h"
#include "app/model/LeaderData.h"
#include "app/model/MailListData.h"
#include "app/model/MarriageData.h"
#include "app/model/MysteryShop.h"
#include "app/model/PetListData.h"
#include "app/model/PveData.h"
#include "app/model/PvpData.h"
#include "app/model/RechargeData.h"
#include "app/model/RoleData.h"
#include "app/model/SummonData.h"
#include "app/model/TaskListData.h"
#include "app/model/UserData.h"
#include "app/model/tower/TowerData.h"
#include "engine/base/Calendar.h"
#include "engine/base/Random.h"

namespace game {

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

UserInfoCache::~UserInfoCache() = default;

void UserInfoCache::reset(Leaving leaving) {
    UserData account = leaving == Leaving::CHANGE_ROLE ? std::move(user) : UserData();
    *records_ = Records{.user = std::move(account)};
    ixo.trigger->clearEvents();
}

const std::string& UserInfoCache::ID() const { return user.username; }
const std::string& UserInfoCache::ACC() const { return user.account; }

std::string UserInfoCache::orderString() const {
    const engine::CalendarTime now = engine::localCalendar(int64_t(engine::deviceTime()));
    char time[32];
    std::snprintf(time, sizeof time, "%02d%02d%02d%02d%02d%02d%d", now.year % 100, now.month,
                  now.day, now.hour, now.minute, now.second, int(engine::random(10, 99)));
    return (user.username.empty() ? "ixo" : user.username) + time;
}

const Service service{&Registry::user};

}  // namespace game
