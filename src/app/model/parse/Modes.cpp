/*
 * Translates the messages of the game's modes into records. Functions that return a record leave
 * it to the caller to store, while the others write straight into ixo.user. The four gates of the
 * cats are shared by three functions: parseEdenInfo builds a gate anew, and parseEdenOpen and
 * parseEdenDebug then set its flags. Lists go through parseEach, which gives one record for each
 * entry in the order sent.
 */
#include "app/model/parse/Modes.h"

#include "app/model/UserInfoCache.h"
#include "app/model/challenge/EdenListData.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/eden.pb.h"
#include "proto/inherit.pb.h"
#include "proto/pvp.pb.h"
#include "proto/shop.pb.h"
#include "proto/summon.pb.h"

namespace game {

namespace {

EdenGate parseEdenCat(const pb::EdenCat& message) {
    EdenGate gate;
    TAKE(gate, message, max_challenge_times, last_refresh_time);
    // The server counts the fights made, the record those left: of 5 with 3 made, 2 remain, and
    // with 7 made it is 0, not -2. The line above must come first, as the subtraction reads the
    // maximum from the record.
    take(gate.challenge_times,
         std::max<int64_t>(int64_t(gate.max_challenge_times) - message.challenge_times(), 0));
    gate.difficultyinfos = parseEach(message.difficultyinfos(), [](const auto& sent) {
        EdenGate::Difficulty difficulty;
        TAKE(difficulty, sent, type, state);
        return difficulty;
    });
    return gate;
}

}  // namespace

void parseEdenInfo(const pb::Eden& message) {
    EdenListData& eden = ixo.user->eden;
    // A gate that is sent is replaced whole, so its open_flag and debug_flag fall back to their
    // defaults; a gate that isn't sent keeps everything.
    if (message.has_edencat()) eden.cat_coin = parseEdenCat(message.edencat());
    if (message.has_eden_exp_cat()) eden.cat_exp = parseEdenCat(message.eden_exp_cat());
    if (message.has_eden_run_cat()) eden.cat_run = parseEdenCat(message.eden_run_cat());
    if (message.has_eden_dia_cat()) eden.cat_diamond = parseEdenCat(message.eden_dia_cat());
}

void parseEdenOpen(const pb::EdenOpenFlags& flags) {
    EdenListData& eden = ixo.user->eden;
    // No presence tests here: a flag that isn't sent counts as 0. Names differ between the two
    // sides, as oruncat belongs to cat_coin.
    take(eden.cat_coin.open_flag, flags.oruncat_open());
    take(eden.cat_exp.open_flag, flags.expcat_open());
    take(eden.cat_run.open_flag, flags.runcat_open());
    take(eden.cat_diamond.open_flag, flags.diacat_open());
}

void parseEdenDebug(const pb::EdenDebugFlags& flags) {
    EdenListData& eden = ixo.user->eden;
    take(eden.cat_coin.debug_flag, flags.oruncat());
    take(eden.cat_exp.debug_flag, flags.expcat());
    take(eden.cat_run.debug_flag, flags.runcat());
    take(eden.cat_diamond.debug_flag, flags.diacat());
}

void parseEdenLib(const pb::CatLabs& message) {
    EdenLab& lab = ixo.user->eden.cat_fragment;
    TAKE(lab, message, refresh_times);
    TAKE_SENT(lab, message, last_manual_refresh_time, last_refresh_time, max_challenge_times);
    // Both numbers pass through int first, which bounds them to two billion either way; the
    // subtraction in int64_t then can't overflow, and take fits the result to its field.
    int made = 0, most = 0;
    take(made, message.challenge_times());
    take(most, message.max_challenge_times());
    take(lab.challenge_times, int64_t(most) - made);
    // The numbers above are renewed even when no stages come; the old stages then stay.
    if (message.stage_list().empty()) return;
    lab.stage_list = parseEach(message.stage_list(), [](const pb::CatLabs::Stage& sent) {
        EdenLab::Stage stage;
        TAKE(stage, sent, stage_id, challenge_times);
        return stage;
    });
}

PvpData::Target parseLadderTarget(const pb::LadderTarget& target) {
    // The values go in by position, so they must keep the order in which Target expects them.
    return {int(target.rank_idx()), target.attack() == 1, parseRoleBaseInfo(target.data())};
}

void parseCupData(const pb::ArenaPageResp& page) {
    ixo.user->pvp.cupData = parseEach(page.battle().records(), [](const auto& sent) {
        PvpData::CupEntry entry;
        TAKE(entry, sent, id, is_win, reward_flag);
        return entry;
    });
}

HuntingData::Data parseHunting(const pb::EdenHunt& message) {
    HuntingData::Data hunt;
    TAKE(hunt, message, cur_level, manual_reset_times, max_manual_reset_times, history_max_level,
         today_cur_level_calngtms);
    // The time of reading by the shared clock, which heartbeats set to the server's; it isn't
    // taken from the message.
    hunt.received = ixo.time->nowtime();
    return hunt;
}

DevilTrial parseDevilTrialInfo(const pb::DevilTrial& message) {
    DevilTrial trial;
    TAKE(trial, message, challenge_times, max_challenge_times, perday_reset_times,
         next_refresh_time);
    trial.difficultyinfos = parseEach(message.difficultyinfos(), [](const auto& sent) {
        DevilTrial::Difficulty difficulty;
        TAKE(difficulty, sent, week_idx, type);
        return difficulty;
    });
    trial.devdamageinfos = parseEach(message.devdamageinfos(), [](const auto& sent) {
        DevilTrial::Damage damage;
        TAKE(damage, sent, type, damage, got_reward_damage);
        return damage;
    });
    return trial;
}

InheritRecord parseInherit(const pb::Heirloom& message) {
    InheritRecord heirloom;
    TAKE(heirloom, message, id, value, count_1, count_10);
    return heirloom;
}

InheritList parseInheritList(const pb::InheritList& message) {
    InheritList list;
    TAKE(list, message, reset_time);
    list.inherit = parseEach(message.inherit(), parseInherit);
    return list;
}

SummonRecord parseSummon(const pb::Summon& message) {
    SummonRecord summon;
    TAKE(summon, message, today_orun_free_num, next_orun_time, next_diamond_time, next_card1_time,
         next_equip1_time, orun1_num, orun_free_num, diamond1_num, diamond1_free_num, card1_num,
         card1_free_num);
    return summon;
}

// Builds the whole shop anew, offers included, while a heartbeat brings no more than a new end
// time.
MysteryShop::Data parseMysteryshop(const pb::MysteryShop& message) {
    MysteryShop::Data shop;
    TAKE(shop, message, stop_time, good_id, total_recharge);
    shop.item_list = parseEach(message.item_list(), [](const pb::MysteryShop::Offer& sent) {
        MysteryShop::Offer offer;
        TAKE(offer, sent, flag, get);
        return offer;
    });
    return shop;
}

}  // namespace game
