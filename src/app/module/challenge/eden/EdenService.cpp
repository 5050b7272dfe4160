/*
 * Answers what the Eden screens ask about a gate: the player's record, the challenges left today,
 * the texts and drops from the tables, and whether it is open. Records are read straight from the
 * shared user data, so each answer holds for the moment of the call.
 */
#include "app/module/challenge/eden/EdenService.h"

#include "app/Registry.h"
#include "app/config/campaign/Stage.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/EdenListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/heroes/team/Options.h"

namespace game::eden {

namespace {

// The highest difficulty cleared, or 0 for none and for a cat without a gate record. Types 1, 2
// and 3 with states 2, 2 and 1 give 2.
int highestCleared(CatType cat) {
    constexpr int NOT_CLEARED = 1;
    int highest = 0;
    if (const EdenGate* gate = getEdenGate(cat))
        for (const EdenGate::Difficulty& difficulty : gate->difficultyinfos)
            if (difficulty.state != NOT_CLEARED) highest = std::max(highest, difficulty.type);
    return highest;
}

}  // namespace

EdenGate* getEdenGate(CatType cat) {
    EdenListData& eden = ixo.user->eden;
    switch (cat) {
        case CatType::COIN:
            return &eden.cat_coin;
        case CatType::EXP:
            return &eden.cat_exp;
        case CatType::RUN:
            return &eden.cat_run;
        case CatType::DIAMOND:
            return &eden.cat_diamond;
        // Callers have to expect null here; todayAt() takes it as the sign to use the lab.
        default:
            return nullptr;
    }
}

std::string CatToday::leftText() const {
    // With 1 of 2 used it tells 1 left of 2. If used ever exceeds max, anyLeft() is false and no
    // negative number is shown.
    return anyLeft() ? ixo.text("eden.left_today_of", max - used, max)
                     : ixo.text("eden.none_left_today");
}

CatToday todayAt(CatType cat) {
    if (const EdenGate* gate = getEdenGate(cat))
        return {gate->open_flag || gate->debug_flag, gate->challenge_times,
                gate->max_challenge_times};
    const EdenLab& lab = ixo.user->eden.cat_fragment;
    return {lab.open_flag, lab.challenge_times, lab.max_challenge_times};
}

EdenData getEdenData(int64_t gate) {
    EdenData data{.edenid = gate, .diff = difficultyOfGate(gate)};
    const auto rows = ixo.data->all<EdenRow>().having<&EdenRow::Eden_ID>(gate);
    // An unknown gate still returns its id and difficulty, with empty texts and no level.
    if (rows.empty()) return data;
    data.tips = ixo.string(rows[0]->String);
    data.stage = rows[0]->Stage_ID;
    if (const StageRow* stage = ixo.data->find<StageRow>(data.stage)) {
        data.stagename = ixo.string(stage->Stage_Name);
        data.drops = stage->Show_Drop;
        // A level of 0 in the table leaves the field empty instead of storing 0.
        if (stage->Open_Con.level) data.level = stage->Open_Con.level;
    }
    return data;
}

GateState getEdenOpen(int64_t gate) {
    // Combines the rules of the gate with two facts about the player: the highest difficulty
    // cleared for its cat, and the leader's level.
    return gateState(*ixo.data, gate, highestCleared(catOfGate(gate)), ixo.user->leader.level);
}

void setEdenTeam(BattleType type, int64_t stage, GateArgs gate, std::string info) {
    ixo.game->openUI(
        team::TEAM,
        {.type = type, .args = {.stage = stage, .mode = gate}, .info = std::move(info)});
}

}  // namespace game::eden
