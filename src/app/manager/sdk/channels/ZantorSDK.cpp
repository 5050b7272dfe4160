#include "app/BuildConfig.h"
#include "app/manager/sdk/SDKHelper.h"
#include "app/manager/sdk/StandardSDK.h"
#include "engine/base/Json.h"

namespace game {

namespace {

/// The game maker's own platform, the only one that shares pictures.
class ZantorSDK : public StandardSDK {
public:
    using StandardSDK::StandardSDK;

    void share(const std::string& picture, ShareType type) override {
        if (!has(Needs::LOGIN)) return;
        shareType_ = type;
        native_.send("share", {{isIOS() ? "url" : "path", picture}});
    }
    void tracking_entergame() override { native_.send("tracking", {{"event", "entergame"}}); }
};

class ZantorAndroid : public ZantorSDK {
public:
    using ZantorSDK::ZantorSDK;

private:
    void startInit() override {
        native_.call("init", ArgsBuilder()
                                 .putString(build.gameNumber)
                                 .putString(build.platformNumber)
                                 .putString(build.chatAppId)
                                 .putBoolean(false));
    }
    void startLogin(int) override {
        native_.call("login", ArgsBuilder().putInt(0).putBoolean(false));
    }
    void startPayment(const SdkRecord& order) override {
        native_.call("pay", ArgsBuilder()
                                .putString(textOf(order, "serverid"))
                                .putString(textOf(order, "product"))
                                .putString(textOf(order, "name"))
                                .putString(textOf(order, "des"))
                                .putInt(1)
                                .putFloat(order["amount"])
                                .putString(textOf(order, "order"))
                                .putString("")  // the sign
                                .putString(textOf(order, "extinfo")));
    }
};

class ZantorIOS : public ZantorSDK {
public:
    using ZantorSDK::ZantorSDK;

private:
    static const std::string& gameNumber() {
        if (build.is("zantor_ios_1")) return build.gameNumberIos1;
        return build.is("zantor_ios_3") ? build.gameNumberIos3 : build.gameNumber;
    }

    void startInit() override { native_.call("init_sdk"); }
    void startPayment(const SdkRecord& order) override {
        native_.send("pay", {{"areaid", order["serverid"]},
                             {"productid", order["id"]},
                             {"productcode", textOf(order, "product")},
                             {"productcnt", 1},
                             {"billNo", order["order"]},
                             {"sign", ""},
                             {"cash", order["amount"]},
                             {"userid", order["roleid"]},
                             {"gameid", gameNumber()},
                             {"origin", order["extinfo"]}});
    }
};

const SDKHelper zantorAndroid{
    SDKHelper::OTHERS,
    {{.editions = {"zantor", "zantor_and", "zantor_and2"},
      .adapter = SDKHelper::adapter<ZantorAndroid>,
      .nativeClass = "com/thezantor/TheZantorSDK",
      .name = "zantor",
      .ext = nullptr,
      .pay = {.ext = {.platform = true}, .minpay = PaySpec::AMOUNT, .pending = true},
      .exit = ChannelSpec::ONLY_GAME}}};

const SDKHelper zantorIos{
    SDKHelper::IOS,
    {{.editions = {"zantor", "zantor_ios", "zantor_ios_1", "zantor_ios_3", "zantor_break"},
      .adapter = SDKHelper::adapter<ZantorIOS>,
      .nativeClass = "TheZantorSDK",
      .name = "zantor",
      .ext = nullptr,
      .pay = {.ext = {.platform = true}},
      .exit = ChannelSpec::ONLY_GAME}}};

}  // namespace

}  // namespace game
