#pragma once

#include <memory>
#include <string>

namespace game {

class AchievementListData;
class CardListData;
class DeviltrialsData;
class EquipListData;
class EventListData;
class FormationData;
class GuideListData;
class HuntingData;
class ItemListData;
class LeaderData;
class MailListData;
class MysteryShop;
class PetListData;
class PveData;
class PvpData;
class RechargeData;
class RoleData;
class SummonData;
class TaskListData;
class TowerData;
struct ActivityListData;
struct EdenListData;
struct GroupBattleData;
struct GuildData;
struct MarriageData;
struct UserData;

/// Everything that the client knows about its player (`ixo.user`). Each record has a header of its
/// own, for those who look into it:
///
///     #include "app/model/RoleData.h"
///     write(view(), "name", ixo.user->role.nickname);
///
/// Records hold what the server has told and the rules over it; they draw nothing and open no
/// screen. Parsers turn messages into their structs and hand those to the records' operations.
///
/// A record is emptied in place when the player leaves, so a record may be referred to for ever,
/// and nothing that is in it beyond the present call.
class UserInfoCache {
    struct Records;
    std::unique_ptr<Records> records_;

public:
    UserInfoCache();
    ~UserInfoCache();

    enum class Leaving { LOGOUT, CHANGE_ROLE };
    /// Forgets the player; a change of role keeps the account.
    void reset(Leaving leaving = Leaving::LOGOUT);

    /// Under these names the settings keep what belongs to the role and to the account.
    const std::string& ID() const;
    const std::string& ACC() const;
    /// A new name for an order.
    std::string orderString() const;  ///< unused

    UserData& user;
    RoleData& role;
    LeaderData& leader;
    PetListData& pets;
    EquipListData& equips;
    ItemListData& items;
    CardListData& cards;
    FormationData& formation;
    EventListData& events;
    PveData& pve;
    SummonData& summon;
    TaskListData& tasks;
    AchievementListData& achi;
    GuildData& guild;
    TowerData& tower;
    GuideListData& guide;
    MailListData& mail;
    EdenListData& eden;
    PvpData& pvp;
    ActivityListData& activity;
    RechargeData& recharge;
    GroupBattleData& groupbattle;
    DeviltrialsData& devil;
    HuntingData& hunt;
    MysteryShop& mysteryshop;
    MarriageData& marriage;
};

}  // namespace game
