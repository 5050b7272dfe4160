/*
 * Works out what the player may do and what he gains in the influence war from the state that the
 * server has sent. Most answers are computed on demand from role_data, if_data, today_buff and the
 * config tables. Two things are stored and must be refreshed: `status` by updateStatus, and
 * myMineData together with the world mines' bonuses by updateMyMineData, after a change to the
 * mines, the role or the day's rule. setLog likewise rebuilds the lines of the log from its
 * events.
 */
#include "app/model/influence/InfluenceState.h"

#include <algorithm>
#include <set>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/influence/Influence_Mine.h"
#include "app/config/influence/Influence_Upgrade.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"

namespace game {

namespace {

const Tables& tables() { return *ixo.data; }

const WarMine* ownOf(const std::vector<WarMine>& mines) {
    const auto own = std::ranges::find(mines, ixo.user->role.username, &WarMine::username);
    // A mine that nobody holds has an empty user name, so held() keeps it from passing for the
    // player's own while his name is still empty.
    return own != mines.end() && own->held() ? &*own : nullptr;
}

void setWorldBuff(std::vector<WarMine>& mines) {
    // An index that is no faction is counted with faction 3.
    const auto sideOf = [](const WarMine& mine) { return isFaction(mine.index) ? mine.index : 3; };
    for (WarMine& mine : mines) {
        // `own` includes the mine itself when it is held. With mines held by factions 1, 1 and 2,
        // each mine of faction 1 counts 2 own and 1 rival, and that of faction 2 counts 1 and 2.
        int own = 0, rivals = 0;
        for (const WarMine& other : mines)
            if (other.held()) ++(sideOf(other) == sideOf(mine) ? own : rivals);
        const int bonus = mine.held() ? worldMineBonus(tables(), own, rivals) : 0;
        // One signed bonus is split over two fields: 20 gives up 120 and down 0, while -15 gives
        // up 0 and down 15. A mine without a holder gets 0 in both.
        mine.up = bonus > 0 ? 100 + bonus : 0;
        mine.down = std::max(-bonus, 0);
    }
}

std::string textOf(const WarEvent& event, const Influence_WorldRow& row) {
    const std::string text = ixo.string(row.String_ID);
    if (event.value.size() == 1) return formatText(text, event.value[0]);
    // Of the events with two values only this one is filled in: the first is a faction, shown by
    // name, and the second goes in as a number.
    if (event.value.size() == 2 && event.id == int(WorldRule::LEVEL_REACHED))
        return formatText(text, InfluenceState::getInfNameData(event.value[0]), event.value[1]);
    return text;
}

}  // namespace

// ---- The week

WarStatus InfluenceState::updateStatus() {
    return status = warPhaseAt(ixo.time->nowtime().seconds).status;
}

bool InfluenceState::enbleSignup() { return updateStatus() == WarStatus::SIGN_UP && !isSignUp(); }

// The order matters: enbleSignup refreshes `status`, which freeBoxWaits then reads.
bool InfluenceState::checkHasRedPoint() { return enbleSignup() || freeBoxWaits(); }

const WarSnap* InfluenceState::snapOf(const std::string& username) const {
    const auto found = snaps_n.find(username);
    return found == snaps_n.end() ? nullptr : &found->second;
}

int InfluenceState::bonusOf(WorldRule rule) const { return dayBonus(tables(), rule, today_buff); }

// ---- Production

void InfluenceState::updateMyMineData() {
    // Must run before the bonus is read below, as it fills in the `up` and `down` of the player's
    // world mine.
    setWorldBuff(world_mine_list);
    const WarMine *world = ownOf(world_mine_list), *field = ownOf(field_mine_list);
    myMineData.reset();
    if (!world && !field) return;
    // With both kinds of mine held, the field mine gives the id, while the bonus still comes from
    // the world mine.
    const int64_t id = (field ? field : world)->id;
    // Turns the two fields back into a signed bonus: up 120 gives 20, down 15 gives -15, and no
    // world mine gives 0.
    const int bonus = !world ? 0 : world->up ? world->up - 100 : -world->down;
    myMineData = {id, heldMineOutput(tables(), id, role_data.index, today_buff, bonus)};
}

int64_t InfluenceState::getMyMineProduction() const {
    // Drops the fraction, while getTotalProduction passes on the exact value.
    return myMineData ? int64_t(myMineData->production) : 0;
}

int InfluenceState::getTotalProduction() const {
    return totalOutput(tables(), tables().constants().INFLUENCE_BASEPRODUCTION, role_data.index,
                       role_data.mine_data, myMineData ? myMineData->production : 0);
}

// ---- Attacks

int InfluenceState::getMaxOccupyTimes() const { return freeAttacks(tables(), today_buff); }

int InfluenceState::leftOccupyTimes() const {
    // With 5 free attacks, 2 bought and 6 made, 1 is left.
    return getMaxOccupyTimes() + role_data.rob_buy_cnt - role_data.rob_cnt;
}

std::optional<int> InfluenceState::attackCost() const {
    // Compares with the free attacks alone, so bought ones don't make the next attack free.
    if (role_data.rob_cnt < getMaxOccupyTimes()) return 0;
    return attackPrice(tables(), role_data.rob_cnt, getMaxOccupyTimes());
}

bool InfluenceState::checkEnoughAttack() const {
    // A missing price counts as 0, so this answers only whether the diamonds suffice, not whether
    // an attack is left.
    return attackCost().value_or(0) <= ixo.user->role.diamond;
}

Plunder InfluenceState::plunderPercent(const WarTarget& target) const {
    // The target's record doesn't tell his faction, so it comes from the map's snaps. A player not
    // found there doesn't count as one of the leading faction.
    const WarSnap* snap = snapOf(target.username);
    return plunder(tables(), {.stock = target.total_mine,
                              .basePercent = tables().constants().INFLUENCE_ROBNUM,
                              .faction = role_data.index,
                              .levelLead = level() - target.world_level,
                              .sunday = ixo.time->calendar().weekday == 0,
                              .targetLeads = snap && snap->index == leadingFaction,
                              .ruleOfTheDay = today_buff});
}

int64_t InfluenceState::protectionLeft(int pos) const {
    const auto found = std::ranges::find(role_data.protect, pos, &WarRole::Protection::pos);
    if (found == role_data.protect.end()) return 0;
    // A protection that has run out may still be in the list; it gives 0 rather than a negative
    // time.
    return std::max<int64_t>(found->protect_end - ixo.time->nowtime(), 0);
}

// ---- Mines

InfluenceState::Access InfluenceState::openMine(const WarMine& mine) const {
    const auto* row = tables().find<Influence_MineRow>(mine.id);
    // The needed level is returned even when the mine is closed: a mine for level 3 gives {false,
    // 3} at level 2. A mine without a row is closed, with level 0.
    return row ? Access{row->Influence_lv <= level(), row->Influence_lv} : Access();
}

InfluenceState::Stages InfluenceState::getStageID() const {
    // The cleared stages are in order, so the last entry is the furthest. With none cleared, 0 is
    // passed on and both stages are the one to fight next.
    const int64_t last = role_data.mine_data.empty() ? 0 : role_data.mine_data.back();
    const int64_t next = nextTrackStage(tables(), last);
    return {last ? last : next, next};
}

// ---- The faction

const Influence_UpgradeRow* InfluenceState::levelRow() const {
    // level() is 1 without a faction and would find a real row, hence the check of if_data first.
    return if_data ? tables().find<Influence_UpgradeRow>(level()) : nullptr;
}

int InfluenceState::maxNum() const { return levelRow() ? levelRow()->MineNum_Limit : 0; }

bool InfluenceState::maxInfLevel() const { return level() >= topFactionLevel(tables()); }

int InfluenceState::addPercent() const {
    const auto *row = levelRow(), *next = tables().find<Influence_UpgradeRow>(level() + 1);
    // A difference in ore, not a percentage: limits of 500 and 650 give 150. An Exp of 0 counts as
    // having no next level.
    return row && next && row->Exp != 0 ? next->MineNum_Limit - row->MineNum_Limit : 0;
}

int InfluenceState::donationOre(int kind) const {
    // The qualifier is needed because the member of the same name hides the free function.
    return game::donationOre(tables(), level(), kind);
}

int InfluenceState::costDonateNum(int kind) { return donationPoints(tables(), kind); }

int InfluenceState::maxDonateTimes() const { return dailyDonationPoints(tables(), today_buff); }

// ---- Boxes

int InfluenceState::freeOpeningsLeft() const {
    // Falls below 0 once more boxes have been opened than are free: 3 free and 5 opened give -2.
    return tables().constants().INFLUENCE_BOX - role_data.box_cnt;
}

bool InfluenceState::freeBoxWaits() const {
    // freeOpenBox has to come first, since it makes sure that if_data is there before its list is
    // read.
    return freeOpenBox() && !if_data->item_list.empty() && status == WarStatus::RUNNING;
}

std::optional<int> InfluenceState::openBoxCost() const {
    return boxPrice(tables(), role_data.box_cnt, tables().constants().INFLUENCE_BOX);
}

// ---- Texts

std::string InfluenceState::getInfNameData(int64_t faction) {
    return isFaction(faction) ? ixo.text("influence.faction_" + std::to_string(faction)) : "";
}

std::string InfluenceState::getInfBuffStr(int faction, bool withValue) {
    constexpr int PLUNDERERS = 2;
    if (!isFaction(faction)) return "";
    const std::string text = ixo.text("influence.faction_bonus_" + std::to_string(faction));
    if (!withValue) return text;
    const int feature = factionFeature(tables(), faction);
    // The plunderers' figure is shown as it stands; the others' are multiplied up from one output
    // to an hour.
    return text + (faction == PLUNDERERS ? std::to_string(feature)
                                         : std::to_string(feature * OUTPUTS_PER_HOUR) + "/h");
}

std::string InfluenceState::getTodayBuffStr() const {
    const auto* row = tables().find<Influence_WorldRow>(today_buff);
    return row ? formatText(ixo.string(row->String_ID), row->Num) : "";
}

bool InfluenceState::setLog(std::vector<WarEvent> events) {
    // Compared with the raw events, so an unchanged log costs no rebuilding and the caller learns
    // that nothing is new.
    if (events == log_) return false;
    log_ = std::move(events);
    logData.clear();
    std::set<int> days;
    // Walks from the newest event back. Events a and b on one day and c on the next become:
    // heading, c, heading, b, a.
    for (auto event = log_.rbegin(); event != log_.rend(); ++event) {
        const auto* row = tables().find<Influence_WorldRow>(event->id);
        // Skipped before the heading is made, so a day with only unknown events gets no heading.
        if (!row) continue;
        const engine::CalendarTime time = engine::localCalendar(event->time.seconds);
        if (days.insert(time.day).second) logData.push_back({.time = time});
        logData.push_back({event->id, textOf(*event, *row), time});
    }
    return true;
}

}  // namespace game
