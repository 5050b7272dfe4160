#include "app/BuildConfig.h"
#include "engine/base/Codecs.h"
#include "server/accounts/Routes.h"
#include "server/game/Role.h"
#include "server/game/World.h"

namespace server::routes {

using engine::Json;

namespace {

std::string refusal(const char* why) { return engine::toText({{"status", 0}, {"msg", why}}); }

/// A player's id in the game. One account is the same player on both systems.
std::string idOf(const Json& edition, const std::string& player) {
    std::string name = edition.dump();
    if (name.ends_with("_ios\"")) name.replace(name.size() - 4, 3, "and");
    return engine::md5(name + player).substr(0, 12);
}

std::string userOf(const std::string& id) { return "c" + id; }

/// Whether a guest's game would hide another one behind the account.
bool hasGame(World& world, const std::string& account) {
    for (const auto& [guest, bound] : world.state<saved::Accounts>().guests())
        if (bound == account) return true;
    for (const char* edition : {"orbel_and", "tha_and"})
        for (int slot = 1; slot <= 3; ++slot)
            if (world.findRole(usernameOf(userOf(idOf(edition, account)), slot))) return true;
    return false;
}

/// An account that has taken over a guest goes on with the guest's game.
std::string playerOf(const World& world, const std::string& token) {
    for (const auto& [guest, account] : world.state<saved::Accounts>().guests())
        if (account == token) return guest;
    return token;
}

}  // namespace

Json jsonOf(const std::string& field) {
    constexpr int DEEPEST = 8;
    const auto shallow = [](int depth, Json::parse_event_t, Json&) { return depth <= DEEPEST; };
    return Json::parse(field, shallow, false);
}

bool isSigned(Form form, const std::string& name, const std::string& secret) {
    const std::string signature = form(name);
    form.erase(name);
    return signature == engine::signatureOf(form, secret);
}

std::string accountCheck(World& world, const Form& form) {
    Json data = jsonOf(form("data"));
    if (!data.is_object() || !data["plat_acc"].is_string() || data["plat_acc"] == "")
        return engine::toText({{"code", 1}, {"msg", "The channel doesn't know this login."}});
    const std::string id = idOf(data["plat_name"], playerOf(world, data["plat_acc"]));
    return engine::toText({{"code", 0},
                           {"data",
                            {{"user_id", userOf(id)},
                             {"plat_acc_id", id},
                             {"plat_nickname", "Traveller"},
                             {"openid", "open-" + id},
                             {"access_token", "access-" + id},
                             {"refresh_token", "refresh-" + id},
                             {"expires_in", 3600}}}});
}

std::string bridge(World& world, const Form& form) {
    Json reply{{"status", 1}};
    if (form("type") == "reportrole") return engine::toText(reply);
    const std::string guest = form("guest_id");
    if (guest.empty()) return refusal("Who is there?");
    saved::Accounts& accounts = world.state<saved::Accounts>();
    if (!accounts.guests().contains(guest)) reply["notexist"] = true;
    std::string& bound = (*accounts.mutable_guests())[guest];
    if (const std::string account = form("plat_acc_id");
        form("type") == "bind" && bound != account) {
        if (!bound.empty()) return refusal("This guest has an account already.");
        if (hasGame(world, account)) return refusal("This account has a game already.");
        bound = account;
    }
    if (!bound.empty()) reply["platform_uid"] = bound;
    return engine::toText(reply);
}

std::string publisherApi(World& world, const Form& form) {
    if (!isSigned(form, "ob_sign", game::BuildConfig().publisherSignKey))
        return refusal("The request isn't signed.");
    const std::string method = form("ob_method");
    const bool third = method == "user.third";
    const std::string name =
        third ? form("ob_source") + ":" + form("ob_open_id") : form("ob_username");
    auto& known = *world.state<saved::Accounts>().mutable_publisher();
    const bool existed = known.contains(name);
    if (method == "user.register" && existed) return refusal("That name is taken.");
    if (!existed && (third || method == "user.register")) {
        const std::string id = std::to_string(700'001 + known.size());
        known[name].set_platform_uid(id);
        known[name].set_digest(form("ob_password"));
    }
    if (!known.contains(name) || (!third && known[name].digest() != form("ob_password")))
        return refusal("Name and password don't match.");
    return engine::toText(
        {{"status", 1},
         {"data", {{"platform_uid", known[name].platform_uid()}, {"existThisGame", existed}}}});
}

}  // namespace server::routes
