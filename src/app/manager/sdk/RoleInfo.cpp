/*
 * Builds the JSON and text about the player that go to publishers and travel with payments. Values
 * are read from the global ixo at each call and nothing is kept here. isBuyerHere() matches an
 * order by its role id, while the two get_ext functions tie an order to the current role.
 */
#include "app/manager/sdk/RoleInfo.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/manager/sdk/SdkRecord.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/services/login/CenterServer.h"
#include "engine/base/Json.h"

namespace game {

using engine::Json;

// A leader without a row in the table counts as Job::GENERAL, and a creation stamp of 0 is
// replaced by the server's present time.
Json get_role_info(bool asText) {
    const RoleData& role = ixo.user->role;
    const UserData& account = ixo.user->user;
    const LeaderData& leader = ixo.user->leader;
    const auto* character = ixo.data->find<CharacterRow>(leader.id);
    const int64_t now = ixo.time->serverTime().seconds;
    const int64_t created = role.ext_info.create_stamp.seconds;
    Json info{
        {"job", callingName(character ? character->Job_Type : Job::GENERAL)},
        {"serverid", account.serverid},
        {"servername", account.servername},
        {"rolename", role.nickname},
        {"roleid", role.username},
        {"vip", ixo.text("vip.level_word") + std::to_string(role.vip_level)},
        {"level", leader.level},
        {"grade", leader.level},
        {"partyid", role.group_data.groupid},
        {"balance", std::to_string(role.diamond)},
        {"createtime", created ? created : now},
        {"nowtime", now},
    };
    if (role.group_data.groupid) info["party"] = role.group_data.name;
    // Comes last so that the party is converted too; a level of 12 becomes "12".
    if (asText) tostring(info);
    return info;
}

bool has_roledata() { return ixo.user->leader.id > 0; }

bool isBuyerHere(const Json& order) { return isPlayer(textOf(order, "roleid")); }

// The order must hold "product", since at() throws without it; a missing "order" merely leaves out
// "b".
Json get_ext_info(const Json& order, ExtInfoParts parts) {
    Json info{
        {"u", ixo.user->role.username},
        {"p", order.at("product")},
        {"sid", ixo.user->user.serverid},
    };
    if (parts.time) info["st"] = ixo.time->serverTime().seconds;
    if (parts.order && order.contains("order")) info["b"] = order["order"];
    if (parts.platform) info["pl"] = ixo.centerServer->CENTER_PLATFORM;
    info["c"] = build.CHANNEL_TYPE;
    // Signed last, so that the signature covers the fields above but not itself.
    if (parts.sign) info["sign"] = sign(info, build.paySignSalt);
    return info;
}

// Role "r1", product "p2" and order "o3" give "r1|p2|o3", or "r1|p2" without the order.
std::string get_ext_string(const Json& order, bool withOrder) {
    std::string text = ixo.user->role.username + "|" + textOf(order, "product");
    if (withOrder) text += "|" + textOf(order, "order");
    return text;
}

}  // namespace game
