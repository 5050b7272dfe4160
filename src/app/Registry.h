#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "app/config/text/FormatText.h"

namespace game {

class AchiTipUtils;
class AttribCalculator;
class BattleSwitch;
class CenterNotify;
class CenterServer;
class ChatManager;
class CompetitionManager;
class EquipSuitManager;
class EventManager;
class EventTriggerManager;
class FriendManager;
class GameManager;
class GameSettings;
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
class PointUtils;
class PoolManager;
class RankManager;
class SDKManager;
class Shaker;
class Tables;
class TaskManager;
class TimeData;
class TipMessageController;
class TrackingManager;
class UserInfoCache;
class ViewRequests;
class WBDamageManager;

using DataManager = Tables;

/// The services of the game. Each announces itself in its own source file (see Service.h); its rank
/// is its place here. They are made from the top down when the game starts and end the other way
/// round, so a constructor or destructor may use only those above it.
///
/// A service that needs only records and the frame is the concrete class of the name given here.
/// One that needs a feature's screens or scenes is an interface of that name, which stands in the
/// lowest layer that calls it, and a class in the layer that has what it needs. Records tell a
/// concrete service of a change through an event. Rules that keep no state are plain functions.
struct Registry {
    DataManager* data = nullptr;
    Language* lan = nullptr;
    CenterServer* centerServer = nullptr;
    GameSettings* sets = nullptr;
    EventManager* evt = nullptr;
    TrackingManager* tracking = nullptr;
    TimeData* time = nullptr;
    UserInfoCache* user = nullptr;
    PoolManager* pools = nullptr;
    LayerManager* layers = nullptr;
    GameManager* game = nullptr;
    Shaker* shaker = nullptr;
    TipMessageController* tips = nullptr;
    LocalState* state = nullptr;
    EventTriggerManager* trigger = nullptr;
    ViewRequests* requests = nullptr;
    CenterNotify* center = nullptr;
    SDKManager* sdk = nullptr;
    GuideManager* guide = nullptr;
    ModuleUtils* module = nullptr;
    PointUtils* point = nullptr;
    LoginService* loginService = nullptr;
    MainService* ms = nullptr;
    RankManager* rank = nullptr;
    TaskManager* tasks = nullptr;
    BattleSwitch* battle = nullptr;
    WBDamageManager* wbdmg = nullptr;
    MarriageDamageManager* mddmg = nullptr;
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

    /// The text of an id that comes from a table, a script or the server. Without one it is the
    /// fallback, or else says which id has none.
    std::string string(int64_t id, std::optional<std::string_view> fallback = {}) const;

    /// The text of a name (see Language), with its places filled as by formatText:
    ///
    ///     label.setText(ixo.text("login.set_sail"));
    std::string text(std::string_view name) const;
    template <class... Values>
    std::string text(std::string_view name, const Values&... values) const {
        return formatText(text(name), values...);
    }
};

}  // namespace game

/// The one registry.
inline game::Registry ixo;
