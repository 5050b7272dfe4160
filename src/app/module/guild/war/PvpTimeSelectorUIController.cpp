/*
 * Lets a guild choose which of three war windows it defends next. Each row shows its window's
 * hours, and the schedule's next_fight_idx decides which row is marked. A tap sends the new index
 * but marks nothing by itself: the marking moves once the response has passed through
 * syncFightInfo, so the rows follow the server's answer.
 */
#include "app/module/guild/war/PvpTimeSelectorUIController.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/guild/GuildHelpers.h"
#include "proto/guild_war.pb.h"

namespace game::guild {

using namespace engine;

namespace {

constexpr int ROWS = 3;

Node& rowAt(const View& view, int index) { return view.get(formatText("cell_{1}", index)); }

}  // namespace

void PvpTimeSelectorUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    for (int index = 1; index <= ROWS; ++index) {
        Node& row = rowAt(view(), index);
        row.get<Label>("time").setText(warWindow(index, " - "));
        for (Node* button : {&row, &row.get("btn")})
            view().clicks().setClick(*button, [this, index] { chooseCell(index); });
    }
}

void PvpTimeSelectorUIController::init() {
    records().fetchFightInfo(
        false, weakly(this, [this](const GuildWar& schedule) { select(schedule.next_fight_idx); }));
}

void PvpTimeSelectorUIController::select(int index) {
    // An index outside 1 to 3 leaves the marking as it is. While selected_ is still 0 no row
    // counts as chosen, so chooseCell sends a tap on any of the three.
    if (index < 1 || index > ROWS) return;
    selected_ = index;
    for (int each = 1; each <= ROWS; ++each) {
        Node& row = rowAt(view(), each);
        ex::gray(row, each == index);
        row.get("btn").setVisible(each != index);
        row.get("chosen").setVisible(each == index);
    }
}

void PvpTimeSelectorUIController::chooseCell(int index) {
    if (index == selected_) return;
    pb::GroupFightSetDefTimeReq req;
    req.set_index(index);
    sendRequest("guild.pvp.settime", req, {},
                [self = shared(this)](const pb::GroupFightSetDefTimeResp& resp) {
                    self->select(syncFightInfo(resp).next_fight_idx);
                });
}

}  // namespace game::guild
