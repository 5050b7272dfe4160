/*
 * Shows past fights, newest first, and lets the player replay or avenge them. The records come
 * from the PVP_RECORD arguments, and outcomeOf turns each one to the player's own side, which
 * gives the cell its opponent, result and change of rank. The two buttons pass their record on to
 * watch, which asks for the recording, and to avenge, which asks the player first and then starts
 * a duel.
 */
#include "app/module/arena/pvp/record/PvpRecordController.h"

#include "app/Registry.h"
#include "app/config/TimeSpans.h"
#include "app/config/arena/LadderRules.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/arena/pvp/SlideIn.h"
#include "app/module/arena/pvp/record/Records.h"
#include "app/module/common/icons/Icons.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/text/Label.h"
#include "proto/ladder.pb.h"

namespace game::pvp {

using namespace engine;
using FightRecord = PvpData::FightRecord;

namespace {

constexpr Color GREEN{165, 240, 122}, RED{255, 138, 122};

// The result refers into the record given, so it must not outlive that record.
Outcome ownOutcome(const FightRecord& record) { return outcomeOf(record, ixo.user->role.username); }

/// "3 h ago"; the first minute counts as over.
std::string ageText(int64_t seconds) {
    // An age under a minute, even one below 0 because the clocks differ, is raised to one minute.
    return inLargestUnit(std::max(seconds, MINUTE), "arena.minutes_unit", "arena.hours_unit",
                         "arena.days_unit") +
           ixo.text("arena.ago_ending");
}

}  // namespace

void PvpRecordCell::setData(const FightRecord& record) {
    const Outcome outcome = ownOutcome(record);
    const bool up = outcome.change > 0;
    get<Sprite>("outcome").setPicture(
        picture(outcome.won ? "pvp_ladder_success" : "pvp_ladder_fail"));
    get<Sprite>("arrow").setPicture(picture(up ? "pvp_ladder_up" : "pvp_ladder_down"));
    // The sign is left out, as arrow and colour tell the direction.
    write(*this, "lab_change", std::to_string(std::abs(outcome.change)));
    get<Label>("lab_change").setTextColor(up ? GREEN : RED);

    const SprobotRow* robot = robotOf(*ixo.data, outcome.enemy.username);
    get("robot").setVisible(robot);
    get("head").setVisible(!robot);
    if (robot)
        get<Sprite>("portrait").setPicture(portraitOf(*robot));
    else
        common::charIconIn(get("head"), {.data = headOf(outcome.enemy)});
    write(*this, "lab_name", nameOf(outcome.enemy.username, outcome.enemy.nickname), 210);
    write(*this, "lab_age", ageText(ixo.time->nowtime() - record.create_time));
    get("btn_revenge").setVisible(!outcome.won && record.revenge_flag);
}

void PvpRecordController::viewDidLoad() {
    list_ = &common::listIn<FightRecord, PvpRecordCell>(view().get("list"),
                                                        {.empty = ixo.text("arena.no_records")});
    list_->fill = [this](PvpRecordCell& row, const FightRecord& record, int) {
        row.setData(record);
        // Each handler holds a copy of the record, since the reference is only good for this call.
        row.click("btn_replay", [this, record] { watch(record); });
        row.click("btn_revenge", [this, record] { avenge(record); });
    };
}

void PvpRecordController::init() {
    std::vector<FightRecord> records = arguments(PVP_RECORD).data;
    // Sorts a copy and leaves the arguments as they were; fights of the same time keep their
    // order.
    std::ranges::stable_sort(records, std::greater(), &FightRecord::create_time);
    list_->show(std::move(records));
    slideIn(*list_, 0.02);
}

void PvpRecordController::watch(const FightRecord& record) {
    pb::PvpFightRecordReq req;
    req.set_rcd_guid(record.rcd_guid);
    sendRequest("pvp.getRcd", req, {},
                [self = shared(this),
                 enemy = ownOutcome(record).enemy.nickname](const pb::PvpFightRecordResp& resp) {
                    if (self->inScene()) replay(resp.rcd(), {.nickname = enemy, .pvpType = LADDER});
                });
}

void PvpRecordController::avenge(const FightRecord& record) {
    const Outcome lost = ownOutcome(record);
    // Copies all it needs out of the record, so that the duel can wait for the player's answer.
    // The ranks are the current ones, not those at the time of the fight, and reverg names the
    // fight being avenged.
    const DuelArgs duel{.username = lost.enemy.username,
                        .pvpTargets = DuelArgs::Qualities{lost.enemy.evolve, lost.enemy.pets},
                        .rank = lost.enemy.cur_rank,
                        .myRank = lost.own.cur_rank,
                        .reverg = record.rcd_guid};
    // A smaller number is the better rank: at 120 against 300 there is nothing to gain and the
    // question says so, at 300 against 120 it doesn't. An own rank of 0 never counts as above.
    const bool above = duel.myRank != 0 && duel.myRank < duel.rank;
    ixo.game->confirm("common.please_note",
                      (above ? ixo.text("arena.no_rank_to_gain") + ",\n" : "") +
                          ixo.text("arena.ask_fight_again"),
                      weakly(this, [duel] { challenge(duel); }));
}

}  // namespace game::pvp
