/*
 * Reads messages about the cats' gates, their laboratory, the hunt and the devil trials. The
 * parsers of gates and laboratory write straight into ixo.user->eden, so the user has to exist
 * before they run, whereas those of the hunt and the trials return a fresh value for the caller to
 * store. For gates and laboratory the server counts fights made and the model fights left, so the
 * numbers are turned round on the way.
 */
#include "app/model/challenge/ChallengeParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/challenge/EdenListData.h"
#include "app/model/parse/Take.h"
#include "proto/eden.pb.h"

namespace game {

namespace {

EdenGate parseEdenCat(const pb::EdenCat& message) {
    // Starting from a new gate puts open_flag and debug_flag back to false; parseEdenOpen and
    // parseEdenDebug set them again.
    EdenGate gate;
    TAKE(gate, message, max_challenge_times, last_refresh_time);
    // Needs max_challenge_times from the line above. With 2 allowed and 1 made, 1 is left; with 3
    // made, the difference of -1 becomes 0.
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
    // A gate that isn't in the message keeps what it had, flags included.
    if (message.has_edencat()) eden.cat_coin = parseEdenCat(message.edencat());
    if (message.has_eden_exp_cat()) eden.cat_exp = parseEdenCat(message.eden_exp_cat());
    if (message.has_eden_run_cat()) eden.cat_run = parseEdenCat(message.eden_run_cat());
    if (message.has_eden_dia_cat()) eden.cat_diamond = parseEdenCat(message.eden_dia_cat());
}

void parseEdenOpen(const pb::EdenOpenFlags& flags) {
    EdenListData& eden = ixo.user->eden;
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
    // Changed in place, unlike a gate, so open_flag and any stages already held survive.
    EdenLab& lab = ixo.user->eden.cat_fragment;
    TAKE(lab, message, refresh_times);
    TAKE_SENT(lab, message, last_manual_refresh_time, last_refresh_time, max_challenge_times);
    int made = 0, most = 0;
    take(made, message.challenge_times());
    take(most, message.max_challenge_times());
    take(lab.challenge_times, int64_t(most) - made);
    // An empty list doesn't clear the stages: those known before stay.
    if (message.stage_list().empty()) return;
    lab.stage_list = parseEach(message.stage_list(), [](const pb::CatLabs::Stage& sent) {
        EdenLab::Stage stage;
        TAKE(stage, sent, stage_id, challenge_times);
        return stage;
    });
}

HuntingData::Data parseHunting(const pb::EdenHunt& message) {
    HuntingData::Data hunt;
    TAKE(hunt, message, cur_level, manual_reset_times, max_manual_reset_times, history_max_level,
         today_cur_level_calngtms);
    // The moment of parsing is noted, so that a reader can tell later whether the counts of the
    // day still hold.
    hunt.received = ixo.time->nowtime();
    return hunt;
}

DevilTrial parseDevilTrialInfo(const pb::DevilTrial& message) {
    DevilTrial trial;
    TAKE(trial, message, challenge_times, max_challenge_times, perday_reset_times,
         next_refresh_time);
    // Order matters here: DevilTrial::openOn picks an entry by its position, not by week_idx.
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

}  // namespace game
