/*
 * Turns what players reach and do into milestones, each a short name with a JSON record, and sends
 * them through the private tell(), which offers them to the registered sink before the log.
 * Records about the role start from get_role_info() with an "event" added; others carry just the
 * ids and names that the event needs. Names and ids are looked up in the config tables and in
 * ixo.user when the call is made, so these must be loaded by then.
 */
#include "app/manager/sdk/TrackingManager.h"

#include <set>

#include "app/Service.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Camp.h"
#include "app/manager/sdk/RoleInfo.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace game {

using engine::Json;

namespace {

/// Levels, and days of logging in, that have a milestone of their own.
const std::set<int> GRADES{1, 2, 3, 4, 5, 10, 15, 20, 25}, LOGIN_DAYS{2, 3, 7};
// A slot above this is not reported at all, not even as plain "pay"; see tell_pay().
constexpr int PAY_SLOTS = 11;

std::string labelOf(std::string_view milestone) {
    // These names go without the "tracking." part: "hat_selected" becomes "default.hat_selected",
    // while "grade5" becomes "default.tracking.grade5".
    const bool bare =
        milestone == "tracking" || milestone == "vip" || milestone.ends_with("_selected");
    return (bare ? "default." : "default.tracking.") + std::string(milestone);
}

Json withRole(const char* event) {
    Json record = get_role_info();
    record["event"] = event;
    return record;
}

}  // namespace

void TrackingManager::tell(std::string_view milestone, const Json& record) {
    static const std::set<std::string_view> ONLY_FOR_SINKS{"account", "createrole", "entergame"};
    // The sink comes first, and what it accepts is not logged as well. Without a sink, or when it
    // returns false, the milestone is logged, except for the three that mean something to a sink
    // alone.
    if ((sink_ && sink_(milestone, record)) || ONLY_FOR_SINKS.contains(milestone)) return;
    engine::logInfo("tracking", labelOf(milestone) + " " + engine::toText(record));
}

// ---- accounts and roles ------------------------------------------------------------------------

void TrackingManager::tell_reg_user() { tell("reg_user", {{"event", "reg_user"}}); }
void TrackingManager::tell_account() { tell("account", Json::object()); }
void TrackingManager::tell_entergame() { tell("entergame", Json::object()); }
void TrackingManager::tell_createrole() { tell("createrole", Json::object()); }

void TrackingManager::tell_login() {
    const ExtInfo& counted = ixo.user->role.ext_info;
    Json record = withRole("login");
    record["login_times"] = counted.login_times;
    record["login_days"] = counted.login_days;
    record["cont_login_days"] = counted.cont_login_days;
    tell("login", record);
    // A count of 0 or 1 is taken as the role's first login. "create" gets the same record, whose
    // event is still "login", and tell_levelup(1) adds "grade1".
    if (counted.login_times <= 1) {
        tell("create", record);
        tell_levelup(1);
    }
    // Comes on top of "login": on the third day both "login" and "login3" are told.
    if (LOGIN_DAYS.contains(counted.login_days))
        tell("login" + std::to_string(counted.login_days), record);
}

void TrackingManager::tell_levelup(int grade) {
    // Level 5 gives "grade5", level 6 the common "grade"; the event is "levelup" for both.
    tell(GRADES.contains(grade) ? "grade" + std::to_string(grade) : "grade", withRole("levelup"));
}

void TrackingManager::tell_vip() {
    const RoleData& role = ixo.user->role;
    tell("vip", {{"vip", role.vip_level}, {"score", role.vip_score}});
}

// ---- payments ----------------------------------------------------------------------------------

void TrackingManager::tell_pay(const Payment& payment) {
    Json record = withRole("pay");
    record["product"] = payment.product;
    record["amount"] = payment.amount;
    record["id"] = payment.id;
    const auto slot = payList_.find(payment.id);
    // A product that has no slot, or one of zero or less, is told as "pay"; slot 3 gives "pay3".
    if (slot == payList_.end() || slot->second <= 0) return tell("pay", record);
    if (slot->second <= PAY_SLOTS) tell("pay" + std::to_string(slot->second), record);
}

void TrackingManager::tell_first_pay() { tell("first_pay", withRole("first_pay")); }
void TrackingManager::tell_second_pay() { tell("second_pay", withRole("second_pay")); }

// ---- on the way --------------------------------------------------------------------------------

void TrackingManager::tell_enter_campsite(int64_t campsite) {
    const auto* camp = ixo.data->find<CampRow>(campsite);
    // An unknown campsite is still told, with 0 for its name. The name is the id of a text, not
    // the text itself.
    tell("enter_campsite", {{"event", "enter.campsite"},
                            {"campsite_id", campsite},
                            {"campsite_name", camp ? camp->Title.id : 0}});
}

void TrackingManager::tell_enter_pve(int chapter, int64_t fortress) {
    // Fortress 0 stands for the first row of the chapter. Nothing is told when no row is found.
    const auto* area = fortress ? ixo.data->find<FortressRow>(fortress)
                                : ixo.data->all<FortressRow>().first([&](const FortressRow& row) {
                                      return row.Chapter == chapter;
                                  });
    if (!area) return;
    tell("enter_pve", {{"event", "enter.pve"},
                       {"chapter", chapter},
                       {"fortress", area->ID},
                       {"chaptername", ixo.string(area->Chapter_Name)},
                       {"fortressname", ixo.string(area->NAME_ID)}});
}

void TrackingManager::tellStage(std::string_view milestone, const char* event, int64_t stage) {
    // A stage that isn't in the table is passed over without a log line.
    if (const StageRow* row = ixo.data->find<StageRow>(stage))
        tell(milestone, {{"event", event},
                         {"stageid", row->Stage_ID},
                         {"stagename", ixo.string(row->Stage_Name)}});
}

void TrackingManager::tell_finish_event(int64_t event) {
    tell("finish_event", {{"event", "finish.event"}, {"eventid", event}});
}
void TrackingManager::tell_finish_guide(int64_t guide) {
    tell("finish_guide", {{"event", "finish.guide"}, {"guideid", guide}});
}
void TrackingManager::tell_wing_selected() { tell("wing_selected", Json::object()); }
void TrackingManager::tell_hat_selected() { tell("hat_selected", Json::object()); }

const Service trackingManager{&Registry::tracking};

}  // namespace game
