// Of each chain of achievements a role works on one; claiming it opens the next.
#include <algorithm>
#include <map>
#include <optional>

#include "app/config/heroes/Attribute.h"
#include "app/config/town/Ach_Project.h"
#include "app/config/town/Achievement.h"
#include "proto/server_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/heroes/TeamBonus.h"
#include "server/game/town/Tasks.h"

namespace server {

namespace {

using game::AchievementRow;
using game::TaskTarget;
using Achievements = google::protobuf::RepeatedPtrField<pb::Achievement>;

// This is the saved list itself, not a copy, so what the callers change stays with the role.
pb::AchievementList& listOf(Role& role) { return *role.data().mutable_achv_list(); }

auto find(const Achievements& list, int64_t id) {
    return std::ranges::find(list, id, &pb::Achievement::id);
}

// ---- Counting

/// The deed that tells a rank, for the kinds of target that ask for one.
std::optional<Deed::Kind> rankDeed(const TaskTarget& target) {
    if (target.type == "pvprank") return Deed::ARENA_FIGHT;
    if (target.type == "worldbossrank") return Deed::WORLD_BOSS_RANK;
    return {};
}

// Tallies are kept by the target's type alone, so all achievements that ask for the same type
// share one count. A type without an entry counts as 0.
int64_t tallyOf(const Role& role, const TaskTarget& target) {
    const auto& tallies = role.state<saved::Achievements>().tallies();
    const auto found = tallies.find(target.type);
    return found == tallies.end() ? 0 : found->second;
}

// Works out the new tally without storing it. A rank is better the lower it is, and 0 means none
// yet: from 0 a rank of 40 is taken, then 55 leaves it at 40 and 12 replaces it. Other kinds go
// through progressAfter, as the tasks do.
int64_t tallyAfter(Role& role, const TaskTarget& target, const Deed& deed) {
    const int64_t before = tallyOf(role, target);
    const auto rank = rankDeed(target);
    if (!rank) return progressAfter(role, target, before, deed);
    const bool better = deed.kind == *rank && deed.value > 0 && (!before || deed.value < before);
    return better ? deed.value : before;
}

/// Deeds are counted for life, so that they serve the later links of a chain too.
void tally(Role& role, const Deed& deed) {
    // The new counts are stored only after every row has been looked at. Two chains may ask for
    // the same type: with 5 before and a deed that counts 3, both find 8, whereas storing at once
    // would make the second find 11.
    std::map<std::string, int64_t> changed;
    // The first link stands for its chain: a type gets a tally when a first link asks for it
    // without an id. Targets with an id are left out, since a tally kept by type couldn't tell one
    // id from another.
    for (const AchievementRow* row :
         role.tables().all<AchievementRow>().having<&AchievementRow::Fro_Ach>(0))
        for (const TaskTarget& target : row->Para)
            if (const int64_t now = tallyAfter(role, target, deed);
                !target.id && now != tallyOf(role, target))
                changed[target.type] = now;
    for (const auto& [type, count] : changed)
        (*role.state<saved::Achievements>().mutable_tallies())[type] = count;
}

// Builds the achievement afresh from its row, the tallies and what the role has, and leaves the
// role's list alone. Progress is therefore recomputed each time, not carried on from the old
// entry.
pb::Achievement measure(Role& role, const AchievementRow& row) {
    pb::Achievement achievement;
    achievement.set_id(row.ID);
    achievement.set_type(int(row.Ach_Type));
    for (const TaskTarget& target : row.Para) {
        pb::TaskTarget& wanted = *achievement.add_targets();
        // The size already includes the target just added, so the numbering starts at 1.
        wanted.set_idx(achievement.targets_size());
        wanted.set_ttype(target.type);
        wanted.set_tid(target.id);
        wanted.set_tnum(target.num);

        // The larger of the two counts: a role at level 30 whose tally for the level is still 0
        // begins at 30.
        const int64_t count = std::max(tallyOf(role, target), headStart(role, target));
        pb::TaskTarget& reached = *achievement.add_targeting() = wanted;
        // A rank is shown as it is, other counts stop at the goal: 130 of 100 shows as 100.
        reached.set_tnum(rankDeed(target) ? count : std::min(count, target.num));
        // With a goal of 10, rank 7 fits, rank 12 doesn't, and 0 doesn't either because no rank
        // has been won yet.
        reached.set_is_fit(rankDeed(target) ? count > 0 && count <= target.num
                                            : count >= target.num);
    }
    // This holds for a row without targets too, which is completed as soon as it is measured.
    if (std::ranges::all_of(achievement.targeting(), &pb::TaskTarget::is_fit)) {
        achievement.set_is_completed(1);
        achievement.set_finish_time(role.now());
    }
    return achievement;
}

/// Brings those under way up to date, and tells of those that are completed now.
void updateAchievements(Role& role) {
    pb::AchvCompleteNotify notify;
    for (pb::Achievement& achievement : *listOf(role).mutable_achving()) {
        // A completed one stays as it is until it is claimed. Measuring it again would move its
        // finish time and tell the player once more, or even undo it if the role has since spent
        // what it asked for.
        if (achievement.is_completed()) continue;
        achievement = measure(role, rowOf<AchievementRow>(role.tables(), achievement.id()));
        if (achievement.is_completed()) *notify.add_achv() = achievement;
    }
    if (notify.achv_size()) role.tell("ach.complete.notify", notify);
    // Reported after the loop and from the copies in the notification, so that whatever these
    // deeds set off may change the list.
    for (const pb::Achievement& achievement : notify.achv())
        report(role, {Deed::ACHIEVEMENT, achievement.id()});
}

// Goods and power don't set off a count of their own. A target that looks at what the role holds
// catches up with the next deed of another kind, or at login.
void countDeed(Role& role, const Deed& deed) {
    if (deed.kind == Deed::GAINED || deed.kind == Deed::SPENT || deed.kind == Deed::POWER) return;
    // Has to come before the update, which reads the tallies.
    tally(role, deed);
    updateAchievements(role);
}

// ---- Opening and claiming

pb::Achievement open(Role& role, const AchievementRow& row) {
    // The stored achievement may already be completed when it opens. Its deed has to be reported
    // here, because updateAchievements passes over completed ones.
    const pb::Achievement achievement = *listOf(role).add_achving() = measure(role, row);
    if (achievement.is_completed()) report(role, {Deed::ACHIEVEMENT, row.ID});
    return achievement;
}

// Opens the first links that are neither under way nor in the history, so a chain added to the
// tables reaches existing roles at their next login. Later links are left to claim.
void openChains(Role& role, pb::LoginResp&) {
    const pb::AchievementList& list = listOf(role);
    for (const AchievementRow* row :
         role.tables().all<AchievementRow>().having<&AchievementRow::Fro_Ach>(0))
        if (row->Ach_Type != game::AchievementType::CONDITION &&
            find(list.achving(), row->ID) == list.achving().end() &&
            find(list.history(), row->ID) == list.history().end())
            open(role, *row);
    updateAchievements(role);
}

void addPoints(Role& role, int points) {
    using game::Attrib;
    pb::AchievementList& list = listOf(role);
    list.set_point(list.point() + points);
    const auto levelRow = [&] { return rowOf<game::Ach_ProjectRow>(role.tables(), list.level()); };
    // Points add up for good and aren't spent on a level, and one claim may pass several. If level
    // 1 ends at 100 and level 2 at 250, going from 90 to 260 points leads to level 3. A Next_Exp
    // of 0 marks the last level.
    while (levelRow().Next_Exp > 0 && list.point() >= levelRow().Next_Exp)
        list.set_level(list.level() + 1);

    // The row of the level reached holds the whole bonus; those of the levels below aren't added
    // to it.
    const game::Ach_ProjectRow row = levelRow();
    std::vector<game::AttrAmount> bonus;
    for (const auto& [attribute, value] :
         std::initializer_list<std::pair<int, int>>{{Attrib::MAXHP, row.HP},
                                                    {Attrib::PHYATT, row.Patk},
                                                    {Attrib::MAGATT, row.Matk},
                                                    {Attrib::PHYDEF, row.Pdef},
                                                    {Attrib::MAGDEF, row.Mdef},
                                                    {Attrib::HIT, row.Hit},
                                                    {Attrib::PHYCRI, row.Crit},
                                                    {Attrib::MAGCRI, row.Crit},
                                                    {Attrib::DODGE, row.Dodge},
                                                    {Attrib::SP, row.SP},
                                                    {Attrib::SP_RECOVER, row.Spre}})
        bonus.push_back({attribute, double(value)});
    setTeamBonus(role, &pb::TeamAttrBonus::mutable_achv, bonus);
}

/// Points and level, without any achievement.
pb::AchievementList totalsOf(const Role& role) {
    pb::AchievementList totals;
    totals.set_point(role.data().achv_list().point());
    totals.set_level(role.data().achv_list().level());
    return totals;
}

// Point and level cover everything, while the achievements sent are only those of the type asked
// for.
pb::AchvListResp list(const Role& role, const pb::AchvListReq& req) {
    pb::AchvListResp resp;
    pb::AchievementList& sent = *resp.mutable_achv_list() = totalsOf(role);
    for (const pb::Achievement& achievement : role.data().achv_list().achving())
        if (achievement.type() == req.type()) *sent.add_achving() = achievement;
    for (const pb::Achievement& achievement : role.data().achv_list().history())
        if (achievement.type() == req.type()) *sent.add_history() = achievement;
    return resp;
}

pb::AchvRewardResp claim(Role& role, const pb::AchvRewardReq& req) {
    require(req.achv_id_size() > 0, "Say which achievement.");
    pb::AchvRewardResp resp;
    Trade trade(role, resp);
    for (const int64_t id : req.achv_id()) {
        pb::AchievementList& list = listOf(role);
        // Looked up anew for each id, so a request may also name a link that an earlier id in it
        // has just opened, provided that it was completed at once.
        const auto waiting = find(list.achving(), id);
        require(waiting != list.achving().end() && waiting->is_completed(),
                "There is nothing to claim for that.");
        (*list.add_history() = *waiting).set_reward_flag(1);
        // The copy in the history has to be made first, since erasing ends the life of the entry.
        // That copy also keeps openChains from opening a first link again.
        list.mutable_achving()->erase(waiting);

        const AchievementRow& row = rowOf<AchievementRow>(role.tables(), id);
        resp.add_achv_id(id);
        trade.give(row.Reward);
        addPoints(role, row.Ach_Point);
        if (row.Fol_Ach)
            *resp.add_new_achv() = open(role, rowOf<AchievementRow>(role.tables(), row.Fol_Ach));
    }
    *resp.mutable_achv_list() = totalsOf(role);
    return resp;
}

const Answers achievementAnswers{{"get.ach.list", list}, {"get.ach.reward", claim}};
const Hooks achievementHooks{OnDeed{countDeed}, OnLogin{openChains}};

}  // namespace

}  // namespace server
