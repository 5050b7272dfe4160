/*
 * Takes in what the server sends unasked. The constructor ties each keyword to a handler; a
 * handler usually parses the message, writes the result into ixo.user and then posts an event or
 * opens a screen. Data is written before the event goes out, so listeners can read the new state
 * from ixo.user. A level-up can be diverted to a hook, which then replaces the usual handling.
 */
#include "app/manager/connection/CenterPushes.h"

#include "app/BuildConfig.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/store/CoinPurchaseRules.h"
#include "app/config/store/Recharge.h"
#include "app/config/table/Tables.h"
#include "app/events/ActivityEvents.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoreEvents.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/SocialPushes.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/campaign/CampaignParsing.h"
#include "app/model/campaign/PveData.h"
#include "app/model/challenge/DeviltrialsData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/parse/Take.h"
#include "app/model/social/MailListData.h"
#include "app/model/social/MailParsing.h"
#include "app/model/store/MoneyParsing.h"
#include "app/model/store/RechargeData.h"
#include "app/model/town/TaskParsing.h"
#include "app/module/battle/Options.h"
#include "app/module/store/vip/Options.h"
#include "app/services/PointUtils.h"
#include "net/Nets.h"
#include "proto/activity.pb.h"
#include "proto/heroes.pb.h"
#include "proto/mail.pb.h"
#include "proto/money.pb.h"
#include "proto/pve.pb.h"
#include "proto/task.pb.h"

namespace game {

namespace {

// ---- Progress

void powerChanged(const pb::ZhenxingPowerNotify& notify) {
    for (const auto& team : notify.zhenxings())
        ixo.user->formation.updatePower(BattleType(int(team.zhenxing_id())), team.power());
    // Posted once after all teams, not for each of them.
    ixo.evt->post(UPDATE_FIGHT_POWER);
}

void showActivityPoints() {
    // The flags are worked out anew before the event, as its listeners may read them at once.
    ixo.point->updateActivityFlag();
    ixo.evt->post(ACTIVITY_UPDATE_POINT);
}

void activityChanged(const pb::ActivityNotify& notify) {
    if (notify.has_activity()) parseActivity(notify.activity());
    // If the message has no activity, protobuf gives an empty default here: the test is false, and
    // the event below carries that empty activity.
    if (notify.activity().has_jieduan_leiji()) {
        ixo.user->activity.updatePointFlagWithAllPay();
        showActivityPoints();
    }
    ixo.evt->post(ACTIVITY_NOTIFY, {notify.activity()});
}

void goalsProgressed(const pb::MsgActivityNotifyNew& notify) {
    ixo.user->activity.updatePointFlagReward(notify);
    showActivityPoints();
}

void campChanged(const pb::PVECampChangeNotify& notify) {
    int chapter = 0;
    take(chapter, notify.chapter_id());
    ixo.user->pve.setCampsite(chapter, notify.camp_id());
}

// The order matters: leastCoins needs the new vip_level, so the VIP data is parsed before it, and
// the screen opens after both. A part that wasn't sent is skipped, since it would read as a
// message full of defaults.
void vipLevelUp(const pb::VIPLevelUpNotify& notify) {
    if (notify.has_rsync()) parseVipRsync(notify.rsync());
    if (notify.has_vip_info()) parseVipInfo(notify.vip_info());
    // Nothing else tells that bought coins are more now.
    RoleData& role = ixo.user->role;
    role.orun.next_orun = leastCoins(*ixo.data, role.vip_level, role.orun.cur_times);
    ixo.game->openUI(vip::VIP_UP);
    VipLevels won;
    take(won.levels, notify.levels());
    ixo.evt->post(VIP_LEVEL_NOTIFY, won);
}

// ---- Purchases

/// The player's own book of purchases.
void record(int64_t product, int64_t amount, int64_t diamonds) {
    RechargeData& recharge = ixo.user->recharge;
    const RechargeProduct* known = recharge.getProduct(product);
    // Works on a copy, or on a fresh entry for a product not bought before; addProduct then puts
    // it into the book.
    RechargeProduct entry = known ? *known : RechargeProduct{.product = product};
    ++entry.total;
    if (!known) entry.last_time = ixo.time->serverTime();
    recharge.addProduct(entry);
    recharge.addRecord({.product = product, .amount = amount, .diamond = diamonds});
}

std::string thanks(const RechargeRow* row, int64_t diamonds) {
    // The table's prices aren't those of Korea.
    if (build.isOneOf("kr")) return ixo.text("vip.thanks_in_korea", diamonds);
    // A product that the table doesn't know has no price to name, so "*" stands in its place.
    return row ? ixo.text("vip.thanks_for_payment", row->Amount, diamonds)
               : ixo.text("vip.thanks_for_payment", "*", diamonds);
}

void recharged(const pb::RechargeNotify& notify) {
    constexpr int DELIVERED = 1;
    // With any other code nothing is given or recorded, yet listeners get the event with empty
    // contents, so that they learn of the outcome.
    if (notify.code() != DELIVERED) return ixo.evt->post(RECHARGE_NOTIFY, {});

    const ResourceSummary summary = syncGeneral(notify.rsync());
    const int64_t diamonds = summary.gets.diamond;
    const RechargeRow* row = ixo.data->find<RechargeRow>(notify.product());
    // A product missing from the table isn't recorded, but what it brought has already been
    // credited above, and the player is still thanked if there were diamonds.
    if (row) record(row->RechargeID, int64_t(row->Amount), diamonds);
    if (diamonds) ixo.game->showMsg(ixo.text("vip.thank_you"), thanks(row, diamonds));
    // The summary is a local of this function: a listener that needs it later has to copy it. The
    // pointer is null if the message had no rsync, and so is the row for an unknown product.
    ixo.evt->post(RECHARGE_NOTIFY, {notify.has_rsync() ? &summary : nullptr, row});
}

// ---- Tasks, achievements and letters

void tasksTaken(const pb::TaskAddNotify& notify) {
    for (const pb::Task& message : notify.task()) {
        const TaskRecord task = parseTask(message);
        ixo.user->tasks.addNewTask(task);
        ixo.evt->post(TASK_ADD_NEW, {task});
    }
}

void tasksOffered(const pb::TaskAcceptableNotify& notify) {
    for (const pb::Task& message : notify.task()) {
        const TaskRecord task = parseTask(message);
        ixo.user->tasks.addNewAcceptTask(task);
        ixo.evt->post(TASK_ADD_ACCEPT, {task});
    }
}

void tasksProgressed(const pb::TaskProcessNotify& notify) {
    for (const auto& process : notify.process()) {
        const TaskRecord* known = ixo.user->tasks.tasks.get(process.task_ins_id());
        // Progress of a task that the player doesn't have is ignored. For a known one, a copy is
        // changed and sync stores it as a whole, so targets not mentioned in the message keep
        // their progress.
        if (!known) continue;
        TaskRecord task = *known;
        task.read_flag = 0;
        for (TaskProgress& target : parseTaskTargets(process.targeting())) {
            constexpr int MOST_TARGETS = 100;
            // The index comes from the message and decides how far the list grows, so it is held
            // to 1 to 100 before it is used.
            if (target.index < 1 || target.index > MOST_TARGETS) continue;
            // Targets count from 1. If one target is known and number 3 comes, place is 2 and the
            // list grows to three, with an empty entry between them.
            const size_t place = size_t(target.index) - 1;
            // Those before it may not have begun.
            if (place >= task.targeting.size()) task.targeting.resize(place + 1);
            task.targeting[place] = std::move(target);
        }
        ixo.user->tasks.sync(task);
        ixo.evt->post(TASK_CHANGED, {task});
    }
}

void achieved(const pb::AchvCompleteNotify& notify) {
    AchievementListData& achievements = ixo.user->achi;
    for (const pb::Achievement& message : notify.achv()) {
        const AchievementRecord achievement = parseAchv(message);
        // Flag 1 moves the achievement from those in progress to the completed ones; flag 0 files
        // it as in progress. Another value changes neither list, but the event is posted all the
        // same.
        if (achievement.reward_flag == 1) {
            achievements.removeProcessAchievement(achievement.id, achievement.type);
            achievements.addCompletedAchievement(achievement);
        } else if (achievement.reward_flag == 0) {
            achievements.addProcessAchievement(achievement);
        }
        ixo.evt->post(ACHIEVEMENT_COMPLETED, {achievement});
    }
}

void mailCame(const pb::MailNotify& notify) {
    for (const pb::Mail& mail : notify.mail()) ixo.user->mail.addMail(parseMail(mail));
    // Called once for the whole batch, after every letter is in the list.
    ixo.user->mail.recordSound();
}

// ---- Heroes

void bondsChanged(const pb::FateUpdatedNotify& notify) {
    // Each list belongs to one character, whose id says where to put it; characters not named keep
    // their bonds.
    for (const pb::FateList& fates : notify.targets())
        ixo.user->leader.syncFate(fates.id(), parseFateList(fates));
}

void bonusChanged(const pb::BonusNotify& notify) {
    if (notify.has_bonus()) ixo.user->role.attr_bonus = parseTeamAttrBonus(notify.bonus());
}

}  // namespace

CenterPushes::CenterPushes() {
    // The keywords are part of the protocol, so odd spellings such as "mail.nodify" and
    // "bouns.notify" have to agree with what the server sends.
    nets.addHandle("zhengxing.power.notify", powerChanged);
    nets.addHandle("activity.notify", activityChanged);
    nets.addHandle("activity.msg", goalsProgressed);
    nets.addHandle("pve.change.camp", campChanged);
    nets.addHandle("pve.ruins.notify", [](const pb::PVERelicOpenNotify& notify) {
        ixo.user->pve.addNewRuin(parseRelic(notify.relic()));
        ixo.evt->post(PVE_RUINS_SYNCED);
    });
    nets.addHandle("vip.levelup.notify", vipLevelUp);
    nets.addHandle("leader.lvlup.notify", [this](const pb::LeaderLevelUpNotify& notify) {
        // The hook is copied before the call, so it may clear or replace levelUpHook_ while it
        // runs. When one is set, it has to call onLeaderLevelUpNotify itself if the usual handling
        // is wanted.
        if (const LevelUpHook hook = levelUpHook_)
            hook(notify);
        else
            onLeaderLevelUpNotify(notify);
    });
    nets.addHandle("recharge.notify", recharged);
    nets.addHandle("task.addNotify", tasksTaken);
    nets.addHandle("task.acceptNotify", tasksOffered);
    nets.addHandle("task.updateNotify", tasksProgressed);
    nets.addHandle("ach.complete.notify", achieved);
    nets.addHandle("mail.nodify", mailCame);
    nets.addHandle("fate.notify", bondsChanged);
    nets.addHandle("bouns.notify", bonusChanged);
    hearSocialPushes();
}

// Brings the leader, the stamina limit and what depends on them up to date, and shows the new
// level unless a battle is on. LEADER_LEVEL_NOTIFY goes out last, when everything has its new
// value.
void CenterPushes::onLeaderLevelUpNotify(const pb::LeaderLevelUpNotify& notify) {
    LeaderData& leader = ixo.user->leader;
    // Stored before rebornLv() is asked below; an empty field means that the old value stays.
    if (!notify.reincarnat_lev().empty()) take(leader.reincarnat_lev, notify.reincarnat_lev());
    const int reborn = leader.rebornLv() * CHARACTER_MAX_LEVEL;
    // Turns a level within one life into a total over all of them. If the maximum were 100, level
    // 20 after one rebirth would be 120. The level is clamped first, so a wrong one can't spill
    // into the next life.
    const auto total = [reborn](int64_t level) {
        return int(std::clamp<int64_t>(level, 0, CHARACTER_MAX_LEVEL)) + reborn;
    };
    const LeaderData::LevelUp levels{total(notify.before_level()), total(notify.level())};
    // A reborn leader is passed on at the maximum level, and the total is kept in levels. Without
    // a rebirth both are the same number.
    const int level = reborn ? CHARACTER_MAX_LEVEL : levels.curLv;
    // The limit follows the total level, rebirths included.
    ixo.user->role.phypower.limit = getTpData(*ixo.data, levels.curLv).TOTAL;

    if (ixo.game->inScene(battle::BATTLE)) {
        // During a battle no screen is opened over the fight; the levels before and after are
        // handed to the leader's data instead.
        leader.levelUp(level, notify.exp(), levels);
    } else {
        leader.levelUp(level, notify.exp());
        battle::BattleLevelUpOptions shown{levels.prevLv, levels.curLv};
        take(shown.tp, notify.php());
        ixo.game->openUI(battle::BATTLE_LEVEL_UP, shown);
    }
    if (ixo.user->activity.state().cat_hand().status() == 1) {
        ixo.user->activity.updatePointFlagFinacial(false);
        ixo.point->updateActivityFlag();
    }
    // Done at every level-up, in battle or not, so that the data isn't taken as current any more.
    ixo.user->devil.markAsDirty();
    ixo.evt->post(LEADER_LEVEL_NOTIFY, {notify});
}

}  // namespace game
