/*
 * Spreads a login's answer over the shared player in ixo.user. readLogin takes the parts around
 * the role and hands the role itself to parseRoleData, which runs one reader after another. The
 * readers return nothing and share state only through ixo.user, so their order counts where one
 * needs what another has written, as readHeroes needs the guild. Parts tested with has_ or for
 * emptiness keep their old records when they aren't sent; the others are overwritten. LOGIN_DATA
 * goes out last, when the records are filled.
 */
#include "app/model/parse/Login.h"

#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/arena/PvpData.h"
#include "app/model/campaign/CampaignParsing.h"
#include "app/model/challenge/ChallengeParsing.h"
#include "app/model/goods/DrawParsing.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/goods/ShopParsing.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/HeirloomParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/heroes/TeamParsing.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "app/model/social/MailParsing.h"
#include "app/model/social/MarriageParsing.h"
#include "app/model/store/MoneyParsing.h"
#include "app/model/story/EventParsing.h"
#include "app/model/story/GuideParsing.h"
#include "app/model/town/TaskParsing.h"
#include "engine/base/Log.h"
#include "proto/login.pb.h"

namespace game {

namespace {

/// Accounts are shown without the five characters that the server puts after their names.
std::string shownName(const std::string& username) {
    constexpr size_t ADDED = 5;
    // A name of 13 characters keeps its first 8; one of 5 or fewer becomes empty. The test comes
    // before the subtraction because size() is unsigned: 3 - 5 would wrap to a huge count, and
    // substr would return the whole name.
    return username.substr(0, username.size() > ADDED ? username.size() - ADDED : 0);
}

void readPerson(const pb::RoleData& message) {
    RoleData& role = ixo.user->role;
    TAKE(role, message, rid, username, nickname);
    role.showname = shownName(role.username);
    if (message.has_ext_info()) {
        // Cleared first, so fields that aren't filled below go back to their defaults instead of
        // keeping those of an earlier role.
        role.ext_info = {};
        TAKE(role.ext_info, message.ext_info(), create_stamp, last_login_stamp, last_ip,
             login_times, login_days, cont_login_days, fp_time, fp_amount, fp_channel,
             max_pve_power);
        role.ext_info.totalrmb = message.ext_info().total_pay();
    }
    if (message.has_guid_mng()) TAKE(role, message.guid_mng(), next_mail_guid);
    if (message.has_redpflags()) TAKE(role, message.redpflags(), newcard_flag);
    if (message.has_other_data()) {
        TAKE(ixo.user->mail, message.other_data(), unread_mail_num);
        // These two keep their values when other_data comes without them, whereas TAKE would set
        // them to 0.
        TAKE_SENT(role, message.other_data(), pet_exp_pool, talent_val);
    }
    // Read without a presence test: protobuf gives an empty message for one that isn't sent, so
    // both records are rebuilt each time.
    role.attr_bonus = parseTeamAttrBonus(message.attr_bonus());
    role.inherit_list = parseInheritList(message.inherit_list());
}

void readMoney(const pb::RoleData& message) {
    RoleData& role = ixo.user->role;
    if (message.has_recharge()) parseRecharge(message.recharge());
    if (message.has_wealth())
        role.up({.zcoin = message.wealth().z(), .diamond = message.wealth().diamond()});
    if (message.has_vip_info()) parseVipInfo(message.vip_info());
    if (message.has_php()) role.upPhypower(parsePhyPower(message.php()));
    if (message.has_orun_touch()) role.orun = parseOrunTouch(message.orun_touch());
}

/// A server may leave out the lists that haven't changed, except the cards.
void readBag(const pb::RoleData& message) {
    UserInfoCache& user = *ixo.user;
    user.cards.list.assign(parseEach(message.card_list(), parseCard));
    // A repeated field can't tell empty from not sent, so an empty list leaves the bag as it is;
    // for the cards above it clears them.
    if (!message.equip_list().empty())
        user.equips.list.assign(parseEquipList(message.equip_list()));
    if (!message.item_list().empty())
        user.items.list.assign(parseEach(message.item_list(), parseItem));
}

/// After the guild, which has lent the leader what it wears.
void readHeroes(const pb::RoleData& message) {
    UserInfoCache& user = *ixo.user;
    HeroRecord& leader = user.leader;
    // The old record goes in as the third argument and is overwritten once the call has returned;
    // syncDestiny then works on the new one.
    leader = parseLeader(message.leader(), user.role.group_data, leader);
    leader.syncDestiny();
    if (!message.pet_list().empty()) user.pets.list.assign(parsePetList(message.pet_list()));
    if (message.has_zhenxing_list()) parseFormationList(message.zhenxing_list());
}

void readCampaign(const pb::RoleData& message) {
    if (message.has_event_list()) parseEventList(message.event_list());
    // Without chapters the function stops early, and the old chapters, ruins and update time stay;
    // the events are read by then.
    if (!message.has_pve()) return engine::logWarning("login", "not has pve data");
    if (message.pve().chapter_list().empty())
        return engine::logWarning("login", "not has pve chapter_list");
    PveData& pve = ixo.user->pve;
    pve.chapters = parseChapterList(message.pve().chapter_list());
    parseRelicListData(message.pve().relic_list());
    take(pve.nextUpdateTime, message.pve().next_update_time());
}

void readDuties(const pb::RoleData& message) {
    if (message.has_task_list()) parseTaskList(message.task_list());
    if (message.has_achv_list()) parseAchvList(message.achv_list());
    if (message.has_guide_list()) parseGuideList(message.guide_list());
    // The list is replaced without a new count here; unread_mail_num is the one that readPerson
    // took from the server.
    if (message.has_mail_list()) ixo.user->mail.list.assign(parseMailList(message.mail_list()));
}

void readModes(const pb::RoleData& message) {
    UserInfoCache& user = *ixo.user;
    if (message.has_pvp())
        TAKE(user.pvp.ladderData, message.pvp(), score, score_reward, top_rank, top_rank_reward,
             badge, total_times);
    if (message.has_summon()) user.summon.sync(parseSummon(message.summon()));
    if (message.has_eden()) parseEdenInfo(message.eden());
    if (message.has_cat_labs()) parseEdenLib(message.cat_labs());
    if (message.has_eden_hunt()) user.hunt.data = parseHunting(message.eden_hunt());
    if (message.has_activity()) {
        parseActivity(message.activity());
        user.activity.initPoint();
    }
    if (message.has_spshop()) user.mysteryshop.data = parseMysteryshop(message.spshop());
    if (message.has_marrydata()) user.marriage.data = parseMarriage(message.marrydata());
}

}  // namespace

void parseRoleData(const pb::RoleData& message) {
    readPerson(message);
    readMoney(message);
    ixo.user->role.syncGroupData(parseGroupData(message.group_data()));
    readBag(message);
    readHeroes(message);
    readCampaign(message);
    readDuties(message);
    readModes(message);
}

void readLogin(const pb::LoginResp& resp) {
    // These last only in answers without the role's ext_info: when role_data has it, readPerson
    // clears the record and fills both fields again.
    TAKE_SENT(ixo.user->role.ext_info, resp, login_times, create_stamp);
    if (resp.has_activity_list()) parseActivityList(resp.activity_list());
    if (resp.has_role_data()) parseRoleData(resp.role_data());
    if (resp.has_snaps()) parseSnaps(resp.snaps());
    ixo.evt->post(LOGIN_DATA, {resp});
}

}  // namespace game
