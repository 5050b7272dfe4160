#include "app/manager/sdk/SDKHelper.h"
#include "app/manager/sdk/channels/PayCode.h"
#include "engine/base/Json.h"

namespace game {

namespace {

constexpr ExtInfoParts WITH_PLATFORM{.platform = true};

void storeIosOrder(SdkRecord& order) {
    if (const auto code = paycode::getCode(order["id"])) order["id"] = std::to_string(*code);
}

void kemboOrder(SdkRecord& order) { tostring(order, "无"); }

SdkRecord roleAsText() { return get_role_info(true); }

constexpr TrackingSpec IOS_TRACKING{
    .method = "tracking", .login = "login", .level = "levelup", .create = "create"};

const SDKHelper iosChannels{
    SDKHelper::IOS,
    {
        {.editions = {"ios_kelm", "ios_lomar", "ios_munto"},
         .wholeLogin = true,
         .relogin = true,
         .changeacc = true,
         .pay = {.ext = WITH_PLATFORM, .extstring = true},
         .tracking = IOS_TRACKING,
         .exit = ChannelSpec::ONLY_GAME},

        {.editions = {"ios_brevo", "ios_cadix", "ios_dorsk", "ios_glent", "ios_harto", "ios_jusk"},
         .ext = fields({"uid", "username", "nickname"}),
         .pay = {.ext = WITH_PLATFORM, .extstring = true, .shape = storeIosOrder},
         .tracking = IOS_TRACKING,
         .exit = ChannelSpec::ONLY_GAME},

        {.editions = {"ios_pelno"},
         .ext = fields({"uid", "username", "nickname"}),
         .pay = {.form = PaySpec::STRING_WITHOUT_ORDER, .minpay = PaySpec::AMOUNT},
         .tracking = {.method = "tracking"},
         .userCenter = {.enter = {"enter_user_center"}, .offered = true},
         .exit = ChannelSpec::ONLY_GAME},

        {.editions = {"ios_halvor"},
         .tracking = {.method = "tracking",
                      .record = roleAsText,
                      .login = "login",
                      .level = "level",
                      .create = "create"},
         .exit = ChannelSpec::ONLY_GAME},

        {.editions = {"ios_kembo"},
         .ext = fields(
             {"uid", "username", "ext", "platformid", "subplatform", "channelid", "subchannel"}),
         .pay = {.ext = WITH_PLATFORM, .extstring = true, .shape = kemboOrder},
         .tracking = {.method = "tracking",
                      .record = roleAsText,
                      .login = "1",
                      .level = "3",
                      .create = "2"},
         .floatButton = {.show = {"show_float_button"}, .hide = {"hide_float_button", Needs::INIT}},
         .userCenter = {.enter = {"enter_user_center"},
                        .switchAccount = {"switch_account"},
                        .realName = {"real_name_register"},
                        .antiAddiction = {"anti_addiction_query"}},
         .exit = ChannelSpec::ONLY_GAME},

        {.editions = {"ios_yaspo"},
         .initWord = "yaspo",
         .ext = nullptr,
         .pay = {.ext = WITH_PLATFORM, .minpay = PaySpec::AMOUNT},
         .exit = ChannelSpec::ONLY_GAME},

        {.editions = {"ios_fendra"},
         .ext = nullptr,
         .pay = {.form = PaySpec::STRING, .minpay = PaySpec::AMOUNT},
         .exit = ChannelSpec::ONLY_GAME},

        {.editions = {"ios_ozz"},
         .initWord = "ozz",
         .relogin = true,
         .pay = {.ext = WITH_PLATFORM, .notify = "pay/ozz/pay_ozz.php", .minpay = PaySpec::AMOUNT},
         .exit = ChannelSpec::ONLY_GAME},

        {.editions = {"ios_fip"},
         .initWord = "fip",
         .pay = {.ext = WITH_PLATFORM, .minpay = PaySpec::AMOUNT},
         .exit = ChannelSpec::ONLY_GAME},
    }};

}  // namespace

}  // namespace game
