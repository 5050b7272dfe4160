#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace game {

class AchievementManager;
class AchiTipUtils;
class AttribCalculator;
class BattleSwitch;
class CenterNotify;
class ChatManager;
class CompetitionManager;
class EdenService;
class EquipSuitManager;
class EventManager;
class EventTriggerManager;
class FriendManager;
class GameManager;
class GameSettings;
class GameUtils;
class GardenManager;
class GroupBattleService;
class GuideManager;
class InfluenceData;
class InheritData;
class IxoAudio;
class Language;
class LayerManager;
class LocalState;
class LoginService;
class MainService;
class MarriageDamageManager;
class ModuleUtils;
class NickNameMaker;
class PointUtils;
class PoolManager;
class QualityManager;
class RankManager;
class ReminderChecker;
class SDKManager;
class Shaker;
class SkillManager;
class Tables;
class TalentManager;
class TaskManager;
class TimeData;
class TipMessageController;
class TrackingManager;
class UserInfoCache;
class WBDamageManager;

using DataManager = Tables;

/// The services of the game, filled in a fixed order at the start and alive until the process ends.
/// A service may use those created before it, and never asks later ones while it is constructed.
struct Registry {
    DataManager* data = nullptr;
    Language* lan = nullptr;
    GameSettings* sets = nullptr;
    TrackingManager* tracking = nullptr;
    SDKManager* sdk = nullptr;
    EventManager* evt = nullptr;
    LayerManager* layers = nullptr;
    PoolManager* pools = nullptr;
    GameManager* game = nullptr;
    Shaker* shaker = nullptr;
    GameUtils* utils = nullptr;
    UserInfoCache* user = nullptr;
    EventTriggerManager* trigger = nullptr;
    TipMessageController* tips = nullptr;
    CenterNotify* center = nullptr;
    GuideManager* guide = nullptr;
    NickNameMaker* nick = nullptr;
    LocalState* state = nullptr;
    ModuleUtils* module = nullptr;
    PointUtils* point = nullptr;
    LoginService* loginService = nullptr;
    MainService* ms = nullptr;
    EdenService* edenService = nullptr;
    SkillManager* skill = nullptr;
    TalentManager* talent = nullptr;
    AchievementManager* achiMgr = nullptr;
    RankManager* rank = nullptr;
    QualityManager* qua = nullptr;
    TaskManager* tasks = nullptr;
    BattleSwitch* battle = nullptr;
    WBDamageManager* wbdmg = nullptr;
    MarriageDamageManager* mddmg = nullptr;
    ReminderChecker* checker = nullptr;
    FriendManager* friends = nullptr;
    GardenManager* garden = nullptr;
    IxoAudio* audio = nullptr;
    AchiTipUtils* achiutils = nullptr;
    AttribCalculator* calculator = nullptr;
    ChatManager* chat = nullptr;
    CompetitionManager* competition = nullptr;
    InheritData* inherit = nullptr;
    InfluenceData* influence = nullptr;
    EquipSuitManager* suit = nullptr;
    GroupBattleService* gbs = nullptr;
    TimeData* time = nullptr;

    /// The text of an id in the player's language. Without one it is the fallback, or else says
    /// which id has none.
    std::string string(int64_t id, std::optional<std::string_view> fallback = {}) const;
};

}  // namespace game

/// The one registry.
inline game::Registry ixo;
