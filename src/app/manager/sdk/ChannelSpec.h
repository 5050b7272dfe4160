#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/manager/sdk/RoleInfo.h"
#include "app/manager/sdk/SdkRecord.h"

namespace game {

class SDKManager;

/// What must have happened before an operation does anything.
enum class Needs { NOTHING, INIT, LOGIN, ROLE };

/// A method of the channel's class without arguments; null where the channel has none.
struct NativeStep {
    const char* method = nullptr;
    Needs needs = Needs::LOGIN;
};

/// How a channel wants the game's pay record. The changes are made to a copy, in this order.
struct PaySpec {
    /// "extinfo": the ext info as JSON text or as an object, or the ext string.
    enum Form { JSON_TEXT, OBJECT, STRING, STRING_WITHOUT_ORDER };
    /// What MINPAY makes of the order.
    enum MinPay { UNCHANGED, PRODUCT, AMOUNT, AMOUNT_AND_COUNT };

    ExtInfoParts ext = {};
    Form form = JSON_TEXT;
    bool extstring = false;        ///< the ext string goes along as well
    const char* notify = nullptr;  ///< paths at the account service
    const char* orderuri = nullptr;
    MinPay minpay = UNCHANGED;
    /// Whatever else the channel wants, up to a record of its own.
    void (*shape)(SdkRecord& order) = nullptr;

    int unit = 1;  ///< a finished payment's "orderAmount" counts so many to one unit of the price
    bool cancels = true;   ///< false: a cancelled payment is one that failed
    bool pending = false;  ///< it tells of payments that take their time
};

/// How a channel hears of the role. A null event isn't sent, an empty one goes without a name.
struct TrackingSpec {
    const char* method = nullptr;
    SdkRecord (*record)() = nullptr;  ///< null for the role info
    Needs needs = Needs::NOTHING;
    const char* login = nullptr;
    const char* level = nullptr;
    const char* create = nullptr;
    const char* exit = nullptr;
};

/// Makes a record from another one.
using Selection = std::function<SdkRecord(const SdkRecord& from)>;
/// Those of the fields that are there.
Selection fields(std::vector<const char*> names);

/// In what a channel differs from the standard adapter, which reads this: one row for each channel.
struct ChannelSpec {
    std::vector<const char*> editions;
    /// An adapter of its own, for a channel that behaves differently: see SDKHelper::adapter.
    std::function<std::unique_ptr<SDKManager>(const ChannelSpec&)> adapter = {};
    const char* nativeClass = nullptr;  ///< null for the system's GameSDK
    const char* name = nullptr;         ///< at the account service; null for the edition's key
    const char* initWord = nullptr;     ///< in "init" on iOS; null for the edition's key

    bool debugLogin = false;  ///< inner packages pass `true` to "login"
    /// The account check's "ext" from the login record; null where it has none.
    Selection ext = fields({"uid"});
    bool wholeLogin = false;  ///< all other fields of the login record follow
    /// Whether the record of such a callback is taken as a finished login.
    bool relogin = false, changeacc = false;
    /// The channel is handed something of the account service's answer.
    struct {
        const char* method = nullptr;
        Selection record = {};
    } afterLogin = {};

    PaySpec pay = {};
    TrackingSpec tracking = {};

    struct {
        NativeStep create = {}, show = {}, hide = {}, destroy = {};
    } floatButton = {};
    struct {
        NativeStep enter = {};
        bool offered = false;         ///< the start screen has a button for it
        const char* query = nullptr;  ///< or the channel is asked whether it should
        NativeStep switchAccount = {}, realName = {}, antiAddiction = {};
    } userCenter = {};

    /// Who asks whether to leave: the game, the game though the channel may end it too, the
    /// channel.
    enum Exit { ONLY_GAME, GAME, CHANNEL } exit = GAME;
};

}  // namespace game
