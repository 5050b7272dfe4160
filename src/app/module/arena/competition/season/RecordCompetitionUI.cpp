/*
 * Lists the own team's past fights and plays one again on request. The list's answer holds
 * summaries, from which showRecord works out the side, the result and the points; the fight itself
 * is fetched by its guid only when the replay button is pressed.
 */
#include "app/module/arena/competition/season/RecordCompetitionUI.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr double NAME_ROOM = 170;

void showRecord(const View& row, const CompetitionFightRecord& record) {
    // A rival in ltf means that the own team fought on side 2, otherwise on side 1. So with ltf
    // set, a win of 2 is a victory and a win of 1 a defeat.
    const int side = record.ltf ? 2 : 1;
    const bool won = record.win == side;
    // The rival is whichever team the record has, ltf first. With neither, an empty team stands in
    // and the row can still be drawn.
    const CompetitionTeam rival = record.ltf.value_or(record.rtf.value_or(CompetitionTeam()));
    // The points are those of the own side, the opposite one to the rival's.
    const int64_t change = side == 1 ? record.ltf_jifen : record.rtf_jifen;
    ex::set(row.get("bg"), op().bgImg(picture(won ? "record_bg1" : "record_bg2")));
    row.get("victory").setVisible(won);
    row.get("defeat").setVisible(!won);
    showTier(row, rival.tier());
    showHeads(row, rival, {.vip = VipBadge::LARGE});
    write(row, "lab_name", rival.name, NAME_ROOM);
    common::powerIn(row.get("power"), {.pow = rival.pow}, {common::PowAlign::LEFT, 6});
    // Only a gain gets the wording for points won; zero and losses use the neutral one, and a loss
    // keeps its minus sign as a number.
    write(row, "lab_change",
          ixo.text(change > 0 ? "competition.points_won" : "competition.points_number", change));
}

}  // namespace

void RecordCompetitionUI::viewDidLoad() {
    list_ = &common::listIn<CompetitionFightRecord>(view().get("list"),
                                                    {.layout = "View/Pvp2UI/RecordCell.csb",
                                                     .gap = 0,
                                                     .empty = ixo.text("competition.no_records")});
    list_->fill = [this](View& row, const CompetitionFightRecord& record, int) {
        showRecord(row, record);
        // The guid is copied into the handler, so a click doesn't depend on the record still being
        // there.
        row.click("btn_replay", [this, guid = record.rcd_guid] { replay(guid); });
    };
}

void RecordCompetitionUI::init() {
    sendRequest("competition.record.list", pb::TeamFightRecordListReq(), {},
                [self = shared(this)](const pb::TeamFightRecordListResp& resp) {
                    std::vector<CompetitionFightRecord> records;
                    for (const pb::TeamFightRecord& block : resp.tf_rcd_list())
                        records.push_back(competition().parseFightRecord(block));
                    // Turns the answer's order round, so that its last record becomes the first
                    // row.
                    std::ranges::reverse(records);
                    self->list_->show(std::move(records));
                });
}

void RecordCompetitionUI::replay(int64_t guid) {
    pb::TeamFightRecordReq req;
    req.set_rcd_guid(guid);
    sendRequest("competition.record", req,
                {.refusals = {{1, "competition.fight_not_kept"}, {OTHER_CODES, {}}}},
                [self = shared(this)](const pb::TeamFightRecordResp& resp) {
                    // The recording can arrive after the player has left, and then it is not
                    // played.
                    if (self->inScene()) watchFight(resp.rcd());
                });
}

}  // namespace game::competition
