// The tower. A chest waits after every fifth floor and buffs after the other even ones; the day's
// challenge is used up when the top is reached. The stones are those in the bag.
#include <algorithm>
#include <numeric>

#include "app/combat/Field.h"
#include "app/combat/Setups.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/config/Const.h"
#include "app/config/battle/FightStars.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/challenge/Tower_buff.h"
#include "app/config/goods/DropRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ModeShop.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/model/challenge/TowerData.h"
#include "proto/fights.pb.h"
#include "proto/server_challenge.pb.h"
#include "proto/tower.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

namespace combat = game::combat;
using game::ITEM_STARSTONE_ID;
using game::Tower_buffRow;
using game::Tower_DropRow;
using game::TowerBuffKind;
using game::Wounds;
using Chars = google::protobuf::RepeatedPtrField<pb::TowerChar>;
using enum game::TowerRewardType;

constexpr int OFFERS = 3;

pb::ClimbTower& climbOf(Role& role) { return *role.state<saved::Tower>().mutable_today(); }

// A climb that hasn't begun has no level yet, and its 0 counts as floor 1.
int floorOf(const pb::ClimbTower& climb) { return std::max(int(climb.cur_level()), 1); }

int floorsOf(const Role& role, int64_t level) {
    return game::towerFloors(*game::towerRow(role.tables(), int(level)));
}

int64_t challengesLeft(const Role& role) {
    return game::CLIMBS_A_DAY - role.state<saved::Tower>().climbs();
}

bool waits(const pb::ClimbTower& climb, game::TowerRewardType reward) {
    return climb.reward().type() == int(reward);
}

// The openings belong to the waiting reward and go with it. Left behind, they would make the next
// chest start at a later opening, and get() would throw that chest away.
void dropReward(Role& role) {
    *climbOf(role).mutable_reward() = {};
    role.state<saved::Tower>().clear_openings();
}

/// Refuses a level that can't be climbed now.
pb::ClimbTower& climbAt(Role& role, int64_t level) {
    pb::ClimbTower& climb = climbOf(role);
    require(challengesLeft(role) > 0, "No climbs are left today.");
    // 0 means that no level has been chosen today. The choice is written by settle and sweep;
    // passing this check doesn't bind the player.
    require(climb.today_type() == 0 || climb.today_type() == level,
            "You have chosen another level today.");
    // The highest passed level is saved as a number, while the rule takes a list: 3 becomes 1, 2,
    // 3.
    std::vector<int> passed(size_t(role.state<saved::Tower>().passed()));
    std::iota(passed.begin(), passed.end(), 1);
    require(level >= 1 && level <= game::highestOpenTower(role.tables(), role.level(), passed),
            "This level isn't open yet.");
    return climb;
}

// Reads today_type, so settle and sweep must have written it before. Passing a lower level again
// doesn't lower what has been passed.
void reachTop(Role& role) {
    saved::Tower& tower = role.state<saved::Tower>();
    tower.set_passed(std::max(tower.passed(), tower.today().today_type()));
    tower.set_climbs(tower.climbs() + 1);
}

// ---- Chests

/// Higher floors have the later chests of their tower; towers without any have those below.
const Tower_DropRow& chestOf(const Role& role, int64_t level, int floor) {
    constexpr int64_t FIRST = 720'000'000, A_TOWER = 10'000;
    // For level 3 and floor 12, with a chest every 5 floors, this tries 720030002, then 720030001,
    // then the same two places of level 2. The first chest of level 1 is the last resort and must
    // be in the table.
    for (; level > 1; --level)
        for (int variant = floor / game::TOWER_CHEST_EVERY; variant > 0; --variant)
            if (const auto* row =
                    role.tables().find<Tower_DropRow>(FIRST + level * A_TOWER + variant))
                return *row;
    return rowOf<Tower_DropRow>(role.tables(), FIRST + A_TOWER + 1);
}

/// The place of an opening, from 1, in the chest's lists; beyond them after the last.
size_t stepOf(const Tower_DropRow& chest, int64_t opening) {
    // Times holds the last opening of each step and must ascend. With 1, 3, 6 the second opening
    // falls to place 1, the sixth to place 2, and a seventh gives 3, the size of the list.
    return size_t(std::ranges::lower_bound(chest.Times, opening) - chest.Times.begin());
}

void giveDraw(const Role& role, Trade& trade, const std::vector<int64_t>& lotteries) {
    trade.give(game::drawLotteries(role.tables(), lotteries, rollDice));
}

/// A free and a dear opening of the tower's last chest, and stones for each floor.
std::vector<game::ItemCount> topPrize(Role& role) {
    const int64_t level = climbOf(role).today_type();
    const int floors = floorsOf(role, level);
    const Tower_DropRow& chest = chestOf(role, level, floors);
    std::vector<game::ItemCount> prize{{ITEM_STARSTONE_ID, 5 * floors}};
    // Takes the first list and the last but one, so a chest needs at least two.
    for (const auto* lotteries :
         {&chest.LOTTERY_ID.front(), &chest.LOTTERY_ID[chest.LOTTERY_ID.size() - 2]})
        for (const game::ItemCount& drawn :
             game::drawLotteries(role.tables(), *lotteries, rollDice))
            prize.push_back(drawn);
    return prize;
}

pb::ClimbTowerOpenChestResp openReward(Role& role) {
    pb::ClimbTowerOpenChestResp resp;
    Trade trade(role, resp);
    const pb::ClimbTower& climb = climbOf(role);
    if (waits(climb, TOWER_REWARD_PASS)) {
        trade.give(topPrize(role));
        dropReward(role);
        return resp;
    }
    require(waits(climb, TOWER_REWARD_BOX), "There is no chest here.");
    // leaveFloor has moved on already, so the chest belongs to the floor below the current one: on
    // floor 6 it's that of floor 5.
    const Tower_DropRow& chest = chestOf(role, climb.today_type(), floorOf(climb) - 1);
    const int64_t opening = role.state<saved::Tower>().openings() + 1;
    // Checked before the lists are indexed, because stepOf gives a place beyond them after the
    // last opening.
    require(opening <= chest.Times.back(), "This chest won't open any more.");
    role.state<saved::Tower>().set_openings(opening);
    trade.take(game::ITEM_DIAMOND_ID, chest.Cost[stepOf(chest, opening)]);
    giveDraw(role, trade, chest.LOTTERY_ID[stepOf(chest, opening)]);
    resp.set_left_openchest_times(chest.Times.back() - opening);
    // After the last opening there is no next step, and the last price is repeated. The openings
    // left are 0 then.
    resp.set_next_cost(chest.Cost[std::min(stepOf(chest, opening + 1), chest.Cost.size() - 1)]);
    return resp;
}

pb::ClimbTowerGiveupRewardResp giveUp(Role& role) {
    // The prize from the top stays, so giving up changes nothing there; an offer or a chest is
    // lost.
    if (!waits(climbOf(role), TOWER_REWARD_PASS)) dropReward(role);
    return {};
}

// ---- Buffs

/// No reward on a floor where none are sold.
pb::TowerReward rollOffer(const Role& role, int floor) {
    std::vector<int64_t> sold;
    // Probability only decides here whether a buff is sold at all. Those that are sold get equal
    // chances.
    for (const Tower_buffRow& row : role.tables().all<Tower_buffRow>())
        if (row.Probability > 0 && std::ranges::count(row.Floor, floor))
            sold.push_back(row.BUFF_ID);
    pb::TowerReward offer;
    // The type is set along with a buff, so with none sold the reward keeps no type and nothing
    // waits. Each draw is erased, so a row isn't offered twice; with fewer than three sold the
    // offer is shorter.
    while (offer.rewardbuffs_size() < OFFERS && !sold.empty()) {
        const auto drawn = sold.begin() + rollDice(int(sold.size()));
        offer.set_type(int(TOWER_REWARD_BUFF));
        offer.add_rewardbuffs()->set_buffid(*drawn);
        sold.erase(drawn);
    }
    return offer;
}

/// Somebody's state in a list, which gets one when it has none.
pb::TowerChar& stateIn(Chars& chars, int64_t (pb::TowerChar::*key)() const, int64_t value) {
    const auto found = std::ranges::find(chars, value, key);
    // A new state is blank, its key included. The caller must fill the key in, or the next search
    // won't find it.
    return found == chars.end() ? *chars.Add() : *found;
}

// Works on the life lost, not on what is left. With 1000 life, 400 lost and a 30 percent effect,
// 100 remain lost; a revival by the same effect starts from the whole 1000 and leaves 700 lost.
void treat(Role& role, int64_t hero, const game::TowerBuffEffect& effect) {
    const game::CharacterRecord record = recordOf(role, hero);
    const game::RoleAttrib grown = combat::calc_role_attrib(role.tables(), record, accountOf(role));
    const double life = grown.attrib_list[game::Attrib::MAXHP], sp = grown.conf->LIMIT_SP;
    const auto shareOf = [&](double whole) {
        return effect.value.absolute > 0 ? effect.value.absolute
                                         : whole * effect.value.percent / 100;
    };
    pb::TowerChar& state = stateIn(*climbOf(role).mutable_mychars(), &pb::TowerChar::char_id, hero);
    state.set_char_id(hero);
    const bool revives = effect.kind == TowerBuffKind::BUFF_RELIVE;
    // Holds both ways: the living can't be revived, and the dead can't be healed or given SP. So
    // the arithmetic below never starts from DEAD.
    require((state.cost_hp() == Wounds::DEAD) == revives, "That wouldn't help this fighter.");
    if (effect.kind == TowerBuffKind::BUFF_SP)
        state.set_left_sp(std::min(state.left_sp() + shareOf(sp), sp));
    else
        state.set_cost_hp(std::max((revives ? life : state.cost_hp()) - shareOf(life), 0.0));
}

/// An offer that is taken already costs nothing: the client asks again when a reply is lost.
pb::ClimbTowerGetBuffResp buyBuff(Role& role, const pb::ClimbTowerGetBuffReq& req) {
    pb::ClimbTower& climb = climbOf(role);
    require(waits(climb, TOWER_REWARD_BUFF) && req.buff_idx() >= 1 &&
                req.buff_idx() <= climb.reward().rewardbuffs_size(),
            "There is no such offer.");
    auto& offer = *climb.mutable_reward()->mutable_rewardbuffs(int(req.buff_idx()) - 1);
    if (!offer.got()) {
        const Tower_buffRow& row = rowOf<Tower_buffRow>(role.tables(), offer.buffid());
        offer.set_got(1);
        // An effect that isn't for one fighter is recorded here and does nothing more in this
        // function; char_id is ignored for it.
        climb.add_buffids(row.BUFF_ID);
        Trade(role).take(ITEM_STARSTONE_ID, row.Cost);
        const game::TowerBuffEffect& effect = row.Value_Eff.at(0);
        if (game::isForOneFighter(effect.kind)) treat(role, req.char_id(), effect);
    }
    pb::ClimbTowerGetBuffResp resp;
    *resp.mutable_mychars() = climb.mychars();
    resp.set_xingleishi(Trade(role).has(ITEM_STARSTONE_ID));
    return resp;
}

// The whole offer is replaced, with its marks of what was taken, so a buff that was bought can
// come up again. The purchase itself stays in buffids.
pb::ClimbTowerRefreshBuffResp refreshOffer(Role& role) {
    pb::ClimbTower& climb = climbOf(role);
    require(waits(climb, TOWER_REWARD_BUFF), "There is no offer here.");
    pb::ClimbTowerRefreshBuffResp resp;
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, game::TOWER_REFRESH_DIAMONDS);
    *resp.mutable_reward() = *climb.mutable_reward() = rollOffer(role, floorOf(climb) - 1);
    return resp;
}

// ---- The day

void beginDay(Role& role) {
    constexpr const char* LETTER = "You left the tower before its reward was yours. It is now.";
    saved::Tower& tower = role.state<saved::Tower>();
    // The letter goes first, since topPrize reads the level from the climb that is cleared below.
    // A waiting chest or offer isn't sent.
    if (waits(tower.today(), TOWER_REWARD_PASS))
        sendMail(role, {.title = "The reward from the top",
                        .content = LETTER,
                        .sender = "The Tower",
                        .reward = topPrize(role)});
    tower.clear_today();
    tower.clear_climbs();
    tower.clear_openings();
    tower.clear_outlived();
}

/// Somebody who has fought here within the last half hour, and has floors or a prize before him.
bool isClimbing(Role& role) {
    constexpr int64_t REST = 30 * MINUTE;
    const saved::Tower& tower = role.state<saved::Tower>();
    // At exactly half an hour the climb is no longer under way. Somebody without climbs left still
    // counts while his prize waits.
    return role.now() - tower.last_step() < REST &&
           (challengesLeft(role) > 0 || waits(tower.today(), TOWER_REWARD_PASS));
}

/// Midnight leaves a climb alone that is under way. The next one then begins after it.
void passMidnight(Role& role) {
    // The mark makes get() change the day later, once the player has rested long enough. Until
    // then the old day's climb and its count go on.
    isClimbing(role) ? role.state<saved::Tower>().set_outlived(true) : beginDay(role);
}

// ---- Floors

pb::ClimbTowerGetResp get(Role& role) {
    if (role.state<saved::Tower>().outlived() && !isClimbing(role)) beginDay(role);
    // The chest's screen opens it unasked, which must never cost diamonds.
    if (role.state<saved::Tower>().openings() > 0) dropReward(role);
    pb::ClimbTowerGetResp resp;
    // This is the copy in the answer, so the counts and towers added below don't reach the saved
    // climb.
    pb::ClimbTower& climb = *resp.mutable_climb_tower() = climbOf(role);
    climb.set_challenge_times(challengesLeft(role));
    climb.set_xingleishi(Trade(role).has(ITEM_STARSTONE_ID));
    // Ends at the first level without a row, so levels must be numbered from 1 without gaps.
    for (int level = 1; game::towerRow(role.tables(), level); ++level) {
        pb::ClimbTower::Tower& tower = *climb.add_towers();
        tower.set_type(level);
        tower.set_passed(level <= role.state<saved::Tower>().passed());
        tower.set_cur_level(level == climb.today_type() ? floorOf(climb) : 0);
    }
    return resp;
}

/// Those who didn't take part keep the state that they had.
void keepWounds(pb::ClimbTower& climb, const pb::BattleRecord& rcd) {
    for (const pb::BattleRecord::Unit& unit : rcd.preview()) {
        const auto type = combat::UnitType(unit.type());
        const bool own = combat::groupOf(int(unit.guid())) == combat::PLAYERS_GROUP;
        if (own && !combat::isCharacter(type)) continue;
        const int64_t id = type == combat::UnitType::LEADER ? LEADER : unit.id();
        const int64_t idx = unit.guid() - combat::guidOf(combat::PLAYERS_GROUP, 0);
        // Own fighters are found by who they are, so they may stand elsewhere next time; enemies
        // by their place, so two with the same id stay apart.
        pb::TowerChar& state = own ? stateIn(*climb.mutable_mychars(), &pb::TowerChar::char_id, id)
                                   : stateIn(*climb.mutable_npc_chars(), &pb::TowerChar::idx, idx);
        state.set_idx(idx);
        state.set_char_id(id);
        state.set_cost_hp(Wounds::costOf(unit.max_hp(), unit.left_hp()));
        state.set_left_sp(unit.left_sp());
    }
}

int64_t stonesFor(const Role& role, int stars) {
    return stars * role.tables().constants().CLIMB_TOWER_XINGLEISHI_REWARD_BASE;
}

void leaveFloor(Role& role, int floor) {
    pb::ClimbTower& climb = climbOf(role);
    climb.clear_npc_chars();
    // At the top the level stays where it is, a climb is used up and the prize waits. Below it,
    // passing floor 5 leads to 6 with a chest, and passing 6 leads to 7 with an offer if buffs are
    // sold there.
    if (floor == floorsOf(role, climb.today_type())) {
        climb.mutable_reward()->set_type(int(TOWER_REWARD_PASS));
        return reachTop(role);
    }
    climb.set_cur_level(floor + 1);
    if (floor % game::TOWER_CHEST_EVERY == 0)
        climb.mutable_reward()->set_type(int(TOWER_REWARD_BOX));
    else
        *climb.mutable_reward() = rollOffer(role, floor);
}

void beforeFight(Role& role, int64_t stage) {
    const auto place = game::towerFloorOf(role.tables(), stage);
    if (!place) return;
    require(place->floor == floorOf(climbAt(role, place->difficulty)), "You aren't on this floor.");
    // Preparing a fight counts as a step already, so a midnight soon after it leaves the climb
    // alone.
    role.state<saved::Tower>().set_last_step(role.now());
}

// The wounds are kept whatever the outcome, so after a defeat the next try meets the enemies as
// they were left. After a win leaveFloor clears them, which is why keepWounds comes before it.
pb::ClimbTowerFightResp settle(Role& role, const pb::ClimbTowerFightReq& req) {
    pb::ClimbTower& climb = climbAt(role, req.type());
    const int floor = floorOf(climb);
    require(req.level() == floor, "You aren't on this floor.");
    endPreparedFight(role, game::towerStage(role.tables(), int(req.type()), floor));
    climb.set_today_type(req.type());
    role.state<saved::Tower>().set_last_step(role.now());
    // Fighting on gives up a chest or an offer that still waited, even if the fight is lost.
    dropReward(role);
    keepWounds(climb, req.rcd());

    pb::ClimbTowerFightResp resp;
    resp.set_win(isWon(req.rcd()));
    if (resp.win()) {
        resp.set_star(starsOf(req.rcd()));
        Trade(role, resp).give(ITEM_STARSTONE_ID, stonesFor(role, int(resp.star())));
        leaveFloor(role, floor);
        report(role, {.kind = Deed::TOWER_FLOOR, .value = floor});
    }
    *resp.mutable_mychars() = climb.mychars();
    *resp.mutable_left_npc_chars() = climb.npc_chars();
    *resp.mutable_reward() = climb.reward();
    resp.set_cur_level(floorOf(climb));
    resp.set_challenge_times(challengesLeft(role));
    resp.set_xingleishi(Trade(role).has(ITEM_STARSTONE_ID));
    return resp;
}

/// The floors that are left, with all stars and each chest's free opening.
pb::ClimbTowerSweepResp sweep(Role& role, const pb::ClimbTowerSweepReq& req) {
    pb::ClimbTower& climb = climbAt(role, req.type());
    require(req.type() <= role.state<saved::Tower>().passed(), "Pass this level yourself first.");
    const int first = floorOf(climb), top = floorsOf(role, req.type());
    // A chest that was opened before has given its free opening already.
    const bool chestWaits =
        waits(climb, TOWER_REWARD_BOX) && role.state<saved::Tower>().openings() == 0;

    pb::ClimbTowerSweepResp resp;
    Trade trade(role, resp);
    trade.give(ITEM_STARSTONE_ID, (top - first + 1) * stonesFor(role, game::ALL_STARS));
    // With floor 11 next and the chest of floor 10 unopened, the loop starts at 10. It stops
    // before the top, whose reward comes from topPrize.
    for (int floor = chestWaits ? first - 1 : first; floor < top; ++floor)
        if (floor % game::TOWER_CHEST_EVERY == 0)
            giveDraw(role, trade, chestOf(role, req.type(), floor).LOTTERY_ID.front());
    // Set before topPrize and reachTop, which both read it.
    climb.set_today_type(req.type());
    trade.give(topPrize(role));
    dropReward(role);
    climb.set_cur_level(top);
    reachTop(role);
    report(role, {.kind = Deed::TOWER_FLOOR, .count = top - first + 1, .value = top});

    resp.set_challenge_times(challengesLeft(role));
    resp.set_today_type(req.type());
    resp.set_cur_level(top);
    return resp;
}

const Answers towerAnswers{
    {"tower.get", get},
    {"tower.fight", settle},
    {"tower.fight.sweep", sweep},
    {"tower.buff.choose", buyBuff},
    {"tower.buff.refresh", refreshOffer},
    {"tower.reward.open", openReward},
    {"tower.giveup", giveUp},
};

// Midnight goes through passMidnight and not straight to beginDay, so that a climb under way
// survives it.
const Hooks towerHooks{BeforeFight{beforeFight}, OnNewDay{passMidnight}};

}  // namespace

}  // namespace server
