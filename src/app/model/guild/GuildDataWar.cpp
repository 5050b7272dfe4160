// When the guild is at war, and what the player needs for it and gets from it.
#include <algorithm>
#include <charconv>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/model/GameSettings.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildData.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/parse/Take.h"
#include "net/Nets.h"
#include "proto/guild_hall.pb.h"
#include "proto/guild_war.pb.h"

namespace game {

namespace {

const std::vector<TimeOfDay>& openingTimes() { return ixo.data->constants().GH_PVP_OPENTIME; }

// Counts up from whole days to seconds. On day 3, 20:30:00 is 3 * 24 + 20 = 92 hours, then 5550
// minutes, then 333000 seconds.
LocalTime todayAt(const TimeOfDay& time) {
    const int64_t hours = TimeData::dayId(ixo.time->nowtime()) * 24 + time.hour;
    return {(hours * 60 + time.min) * 60 + time.sec};
}

LocalTime endOfWar(LocalTime begin) { return begin + ixo.data->constants().GH_PVP_TIME; }

bool warIsOn(LocalTime begin, int minutesBefore = 0, int minutesAfter = 0) {
    const LocalTime now = ixo.time->nowtime();
    // The beginning belongs to the war and the end doesn't. With 10 minutes before, a war of 20:00
    // counts from 19:50:00 on.
    return begin - minutesBefore * 60 <= now && now < endOfWar(begin) + minutesAfter * 60;
}

}  // namespace

void GuildData::fetchFightInfo(bool force, Fetched<GuildWar> done) {
    if (pvp && !force) return done(*pvp);
    nets.ask("guild.pvp.fetch", [done](const pb::GroupFightInfoResp& resp) {
        // The schedule sent is laid over the held one, where an empty history leaves the old
        // fights standing. Forgetting the held one first makes a fetch start from nothing.
        ixo.user->guild.pvp.reset();
        done(syncFightInfo(resp));
    });
}

bool GuildData::isDefensing(int minutesBefore, int minutesAfter) const {
    const int slot = pvp ? pvp->today_fight_idx : 0;
    // The index counts from 1, so 0 means no defence today; an index beyond the table is refused
    // before it is used, and slot 2 reads element 1.
    if (slot < 1 || slot > std::ssize(openingTimes())) return false;
    return warIsOn(todayAt(openingTimes()[size_t(slot - 1)]), minutesBefore, minutesAfter);
}

int64_t GuildData::isAttacking(bool evenIfOver) const {
    if (!pvp || pvp->fightHistory.empty()) return 0;
    const GuildWar::Defence& last = pvp->fightHistory.back();
    // Only the latest attack can still be running. The condition covers the whole `&&` expression,
    // so even with `evenIfOver` the war's time must not have run out.
    return warIsOn(last.deftime) && (evenIfOver || !last.is_over) ? last.groupid : 0;
}

bool GuildData::alreadyAttack(int64_t guild) const {
    return pvp && std::ranges::count(pvp->fightHistory, guild, &GuildWar::Defence::groupid) > 0;
}

bool GuildData::guildPvpIsOpen() {
    return std::ranges::any_of(openingTimes(),
                               [](const TimeOfDay& opens) { return warIsOn(todayAt(opens)); });
}

bool GuildData::isFighting() const {
    return territory && (DEBUG_FIGHT || ixo.time->nowtime() < endOfWar(territory->begin_time));
}

void GuildData::fetchWelfare(Fetched<GuildWelfare> done) {
    nets.ask("guild.welfare.fetch", [done](const pb::GroupWelfareInfoResp& resp) {
        GuildWelfare sent;
        TAKE(sent, resp, group_fight_flag, welfare_lv);
        // Stored before the event goes out, so that listeners already find the new state.
        ixo.user->guild.welfare = sent;
        ixo.evt->post(GUILD_WELFARE_REWARD_CHANGED);
        done(sent);
    });
}

bool GuildData::isFormationSet() {
    const std::optional<Formation>& team = ixo.user->formation.group_fight;
    return team && std::ranges::any_of(team->role_list, [](int64_t id) { return id > 0; });
}

bool GuildData::isGuildPvpFormationDirty() {
    const std::optional<std::string> setting = ixo.sets->getRole("formation_last_set");
    if (!setting) return true;
    LocalTime saved;
    // Text that isn't a number leaves `saved` as it was constructed.
    std::from_chars(setting->data(), setting->data() + setting->size(), saved.seconds);
    return std::ranges::any_of(openingTimes(), [&](const TimeOfDay& opens) {
        const LocalTime end = endOfWar(todayAt(opens));
        // If a war ended at 21:00 and it is 21:10, a team saved at 20:30 is outdated and one saved
        // at 21:05 is not. A save at the very end counts as after it. `todayAt` knows today's wars
        // only, so those of earlier days don't matter.
        return saved < end && end <= ixo.time->nowtime();
    });
}

}  // namespace game
