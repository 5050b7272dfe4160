// The cat gates and the cat lab. A day's challenges and stages come with its first request.
#include <algorithm>

#include "app/config/Const.h"
#include "app/config/TimeSpans.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/CatRewards.h"
#include "app/config/challenge/Eden.h"
#include "app/config/challenge/EdenRules.h"
#include "app/config/goods/DropRules.h"
#include "app/config/goods/ItemIds.h"
#include "proto/cats.pb.h"
#include "proto/fights.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

using game::BattleType;
using game::CatType;
using game::Const;
using game::GateState;
using game::ItemCount;

// What sets one gate apart from another. The member pointers pick the role's record and the daily
// number of challenges, so the same functions serve all four cats without a branch for each.
struct Cat {
    CatType type;
    BattleType battle;
    pb::EdenCat* (pb::Eden::*record)();
    int Const::*challenges;
    int64_t currency;  ///< none for the courier, whose parcels vary
};

// These have to be constants at namespace scope, since settle and sweep take a cat as a template
// argument by reference.
constexpr Cat COIN{CatType::COIN, BattleType::CAT_COIN, &pb::Eden::mutable_edencat,
                   &Const::EDEN_CAT_CHALLENGE_TIMES, game::ITEM_COIN_ID};
constexpr Cat EXP{CatType::EXP, BattleType::CAT_EXP, &pb::Eden::mutable_eden_exp_cat,
                  &Const::EDEN_EXP_CAT_CHALLENGE_TIMES, game::PET_EXP_ID};
constexpr Cat RUN{CatType::RUN, BattleType::CAT_RUN, &pb::Eden::mutable_eden_run_cat,
                  &Const::EDEN_RUN_CAT_CHALLENGE_TIMES, 0};
constexpr Cat DIAMOND{CatType::DIAMOND, BattleType::CAT_DIAMOND, &pb::Eden::mutable_eden_dia_cat,
                      &Const::EDEN_DIA_CAT_CHALLENGE_TIMES, game::ITEM_DIAMOND_ID};

/// Gives a gate or the lab its challenges, unless it has had today's.
template <class Record>
bool renew(const Role& role, Record& record, int challenges) {
    // A record that was never refreshed has time 0 and so gets its first challenges here too. The
    // number is set, not added to, so challenges left over from yesterday are lost. The result
    // tells labOf whether a new day has begun.
    if (record.last_refresh_time() >= role.world.clock.today()) return false;
    record.set_last_refresh_time(role.now());
    record.set_max_challenge_times(challenges);
    record.set_challenge_times(challenges);
    return true;
}

template <class Record>
void requireChallenge(const Record& record) {
    require(record.challenge_times() > 0, "No fights are left today.");
}
template <class Record>
void useChallenge(Record& record) {
    record.set_challenge_times(record.challenge_times() - 1);
}

// ---- The gates

/// Its `difficultyinfos` are the difficulties that were beaten, in their order.
pb::EdenCat& recordOf(Role& role, const Cat& cat) {
    // The gates go through here for their record, so the first access of a day renews the
    // challenges and no midnight hook is needed. Renewing leaves the beaten difficulties alone.
    pb::EdenCat& record = *(role.data().mutable_eden()->*cat.record)();
    renew(role, record, role.tables().constants().*cat.challenges);
    return record;
}

bool isAtHome(const Role& role, const Cat& cat) {
    // The days are read from the first gate's row and hold for all difficulties of the cat.
    // Without a single gate row, front() would have nothing to give.
    return std::ranges::count(game::gatesOf(role.tables(), cat.type).front()->Day,
                              game::mondayFirst(role.world.clock.calendar().weekday));
}

const game::EdenRow& gateOf(const Role& role, const Cat& cat, int64_t difficulty) {
    const auto gates = game::gatesOf(role.tables(), cat.type);
    // Difficulties count from 1 and the list from 0, so difficulty 3 reads index 2. The check must
    // come before the cast to size_t.
    require(difficulty >= 1 && difficulty <= std::ssize(gates), "There is no such gate.");
    return *gates[size_t(difficulty - 1)];
}

GateState stateOf(Role& role, const Cat& cat, const game::EdenRow& gate) {
    // The number of beaten entries serves as the highest beaten difficulty. That holds as long as
    // difficulties are beaten in turn, each adding one entry.
    return game::gateState(role.tables(), gate.Eden_ID, recordOf(role, cat).difficultyinfos_size(),
                           role.level());
}

void requireOpen(Role& role, const Cat& cat, const game::EdenRow& gate) {
    require(isAtHome(role, cat), "This gate is closed today.");
    // Relies on the order of the enum: whatever comes after LOCKED may be fought.
    require(stateOf(role, cat, gate) > GateState::LOCKED, "This difficulty isn't open.");
    requireChallenge(recordOf(role, cat));
}

/// What the fight's counter has shown; for a beaten cat also the other goods of her stage.
std::vector<ItemCount> lootOf(const game::Tables& tables, const Cat& cat, const game::EdenRow& gate,
                              int64_t damage, bool beaten) {
    std::vector<ItemCount> loot;
    // A cat with a currency pays one sum that grows with the damage. The courier instead hands
    // over every step reached: with steps at 100, 200 and 300, damage of 250 brings the first two.
    if (cat.currency) {
        loot.push_back({cat.currency, game::catReward(tables, gate.Eden_ID, damage)});
    } else {
        for (const game::CatRunRewardRow& step : tables.all<game::CatRunRewardRow>())
            if (step.Eden_ID == gate.Eden_ID && step.Damage <= damage)
                loot.insert(loot.end(), step.Food.begin(), step.Food.end());
    }
    // These goods need a beaten cat, and only those that stay in the bag are given, one of each.
    for (const ItemCount& shown : rowOf<game::StageRow>(tables, gate.Stage_ID).Show_Drop)
        if (beaten && staysInBag(shown.id)) loot.push_back({shown.id, 1});
    return loot;
}

template <class Response>
Response challenge(Role& role, const Cat& cat, const game::EdenRow& gate, int64_t damage,
                   bool won) {
    // Reaching the full damage counts as beating the cat even when the fight itself wasn't won.
    const bool beaten = won || damage >= game::fullCatDamage(role.tables(), gate.Eden_ID);
    const int difficulty = game::difficultyOfGate(gate.Eden_ID);
    pb::EdenCat& record = recordOf(role, cat);
    // Beating difficulty 3 with two entries adds the third; beating 2 again adds nothing.
    if (beaten && difficulty > record.difficultyinfos_size()) {
        pb::EdenCat::Difficulty& cleared = *record.add_difficultyinfos();
        cleared.set_type(difficulty);
        cleared.set_state(0);
    }

    // The diamond cat's number stands for the campaign among the double rewards.
    const bool doubled = cat.type != CatType::DIAMOND && isDoubleReward(role.world, int(cat.type));
    Response resp;
    Trade trade(role, resp);
    // Doubling covers the whole loot, the stage's other goods included. Empty amounts are dropped
    // first, so the trade never sees a zero.
    for (const ItemCount& thing : lootOf(role.tables(), cat, gate, damage, beaten))
        if (thing.count > 0) trade.give(thing.id, thing.count * (doubled ? 2 : 1));
    // The fight is reported with its damage whether or not the cat fell; a beaten cat adds a
    // second deed with the difficulty.
    report(role, {.kind = Deed::CAT_FIGHT, .target = int(cat.battle), .value = damage});
    if (beaten)
        report(role, {.kind = Deed::CAT_BEATEN, .target = int(cat.battle), .value = difficulty});
    return resp;
}

// The cat is a template argument so that each one yields a plain function for the table of
// answers.
template <const Cat& cat, class Request, class Response>
Response settle(Role& role, const Request& req) {
    const game::EdenRow& gate = gateOf(role, cat, req.type());
    // A fight begun before midnight doesn't cost one of today's challenges, but its loot is still
    // paid. Whether the gate is open isn't asked again, as it may have closed since the fight
    // began.
    if (endPreparedFight(role, gate.Stage_ID).ofToday) useChallenge(recordOf(role, cat));
    return challenge<Response>(role, cat, gate, dealtIn(req.rcd()), isWon(req.rcd()));
}

template <const Cat& cat, class Request, class Response>
Response sweep(Role& role, const Request& req) {
    const game::EdenRow& gate = gateOf(role, cat, req.type());
    // All checks come before the challenge is used, so a refused sweep costs nothing.
    requireOpen(role, cat, gate);
    require(stateOf(role, cat, gate) == GateState::CLEARED, "Beat this difficulty first.");
    useChallenge(recordOf(role, cat));
    // Pays as a won fight with the full damage, through the same code as a real one.
    return challenge<Response>(role, cat, gate, game::fullCatDamage(role.tables(), gate.Eden_ID),
                               true);
}

// ---- The lab

void deal(const game::Tables& tables, pb::CatLabs& lab) {
    lab.clear_stage_list();
    for (const game::CatLabRow& pool : tables.all<game::CatLabRow>())
        lab.add_stage_list()->set_stage_id(game::pickWeighted(pool.Stage_ID, rollDice));
}

pb::CatLabs& labOf(Role& role) {
    pb::CatLabs& lab = *role.data().mutable_cat_labs();
    // A new day sets the refreshes back to 0, which starts their price afresh, and deals new
    // stages. Later calls on the same day find the lab as it was.
    if (renew(role, lab, role.tables().constants().CAT_LAB_CHALLENGE_TIMES)) {
        lab.set_refresh_times(0);
        deal(role.tables(), lab);
    }
    return lab;
}

// The level is asked for only when the role acts in the lab. fetch and settleLab use labOf
// directly, so a role below the level still gets its overview.
pb::CatLabs& enterLab(Role& role) {
    require(role.level() >= role.tables().constants().CAT_LAB_OPEN_LEVEL,
            "The lab isn't open yet.");
    return labOf(role);
}

pb::CatLabsRefreshResp refreshLab(Role& role, const pb::CatLabsRefreshReq&) {
    pb::CatLabs& lab = enterLab(role);
    // The price follows from the number of refreshes already made today; no price means that they
    // are used up.
    const std::optional<int> price =
        game::catLabRefreshPrice(role.tables(), int(lab.refresh_times()));
    require(price.has_value(), "No refreshes are left today.");
    pb::CatLabsRefreshResp resp;
    Trade(role, resp).take(game::ITEM_DIAMOND_ID, *price);
    lab.set_refresh_times(lab.refresh_times() + 1);
    // Kept apart from `last_refresh_time`, by which renew tells the days. The challenges left
    // don't change with a refresh.
    lab.set_last_manual_refresh_time(role.now());
    deal(role.tables(), lab);
    *resp.mutable_cat_labs() = lab;
    return resp;
}

// Null when the stage isn't among those dealt. The pointer leads into the lab's list, so it
// mustn't be kept past the next deal.
pb::CatLabs::Stage* findStage(pb::CatLabs& lab, int64_t id) {
    const auto dealt =
        std::ranges::find(*lab.mutable_stage_list(), id, &pb::CatLabs::Stage::stage_id);
    return dealt == lab.mutable_stage_list()->end() ? nullptr : &*dealt;
}

pb::CatLabsFightResp settleLab(Role& role, const pb::CatLabsFightReq& req) {
    const auto& stage = rowOf<game::Stage_CatlabRow>(role.tables(), req.stageid());
    if (endPreparedFight(role, req.stageid()).ofToday) {
        pb::CatLabs& lab = labOf(role);
        useChallenge(lab);
        // The lab may have been dealt anew since the fight began. The challenge is used up all the
        // same; only the count on the stage is left out.
        if (pb::CatLabs::Stage* dealt = findStage(lab, req.stageid()))
            dealt->set_challenge_times(dealt->challenge_times() + 1);
    }

    pb::CatLabsFightResp resp;
    // A lost fight pays as well, from a list of its own.
    Trade(role, resp).give(isWon(req.rcd()) ? stage.Show_Drop : stage.Lost_Drop);
    report(role, {.kind = Deed::CAT_FIGHT,
                  .target = int(BattleType::CAT_FRAGMENT),
                  .value = dealtIn(req.rcd())});
    return resp;
}

void beforeFight(Role& role, int64_t stage) {
    // Finds out whether the stage belongs to a gate, and if so holds it to the gate's rules. A
    // stage of neither gate nor lab passes without a check.
    for (const Cat& cat : {COIN, EXP, RUN, DIAMOND})
        for (const game::EdenRow* gate : game::gatesOf(role.tables(), cat.type))
            if (gate->Stage_ID == stage) requireOpen(role, cat, *gate);
    const auto* experiment = role.tables().find<game::Stage_CatlabRow>(stage);
    if (!experiment) return;
    // On the first access after midnight this deals new stages, so one from yesterday's deal can
    // be over by the next line.
    pb::CatLabs& lab = enterLab(role);
    require(findStage(lab, stage), "This experiment is over.");
    // The experiment is tied to the character in its boss image, and the role must own that pet.
    require(findPet(role, experiment->Boss_Image.character), "You have no such companion.");
    requireChallenge(lab);
}

pb::EdenGetResp fetch(Role& role) {
    // Called only to renew the four records; without it the copy below could show yesterday's
    // challenges.
    for (const Cat& cat : {COIN, EXP, RUN, DIAMOND}) recordOf(role, cat);
    pb::EdenGetResp resp;
    *resp.mutable_eden() = role.data().eden();
    *resp.mutable_cat_labs() = labOf(role);
    pb::EdenOpenFlags& open = *resp.mutable_eden_openflag();
    open.set_oruncat_open(isAtHome(role, COIN));
    open.set_expcat_open(isAtHome(role, EXP));
    open.set_runcat_open(isAtHome(role, RUN));
    open.set_diacat_open(isAtHome(role, DIAMOND));
    return resp;
}

const Answers edenAnswers{
    {"get.eden.info", fetch},
    {"cat.coin.fight", settle<COIN, pb::EdenCatFightReq, pb::EdenCatFightResp>},
    {"cat.exp.fight", settle<EXP, pb::EdenExpCatFightReq, pb::EdenExpCatFightResp>},
    {"cat.run.fight", settle<RUN, pb::EdenRunCatFightReq, pb::EdenRunCatFightResp>},
    {"cat.diamond.fight", settle<DIAMOND, pb::EdenDiaCatFightReq, pb::EdenDiaCatFightResp>},
    {"cat.coin.sweep", sweep<COIN, pb::EdenCatSweepReq, pb::EdenCatSweepResp>},
    {"cat.exp.sweep", sweep<EXP, pb::EdenExpCatSweepReq, pb::EdenExpCatSweepResp>},
    {"cat.run.sweep", sweep<RUN, pb::EdenRunCatSweepReq, pb::EdenRunCatSweepResp>},
    {"cat.diamond.sweep", sweep<DIAMOND, pb::EdenDiaCatSweepReq, pb::EdenDiaCatSweepResp>},
    {"cat.libfight.refresh", refreshLab},
    {"cat.libfight.fight", settleLab},
};

// Only the start of a fight needs a hook; the day's renewal happens on access.
const Hooks edenHooks{BeforeFight{beforeFight}};

}  // namespace

}  // namespace server
