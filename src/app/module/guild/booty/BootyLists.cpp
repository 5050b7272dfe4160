/*
 * Fills two screens opened for one item of the guild's booty: one hands it to a chosen member, the
 * other lists who waits for it. Both take the item from their opening arguments and read the
 * shared guild records. An allotment is checked here, confirmed and then sent; the answer goes
 * into the records first and is drawn from there. The handing-out screen also redraws when
 * GUILD_BOOTY_CELL_CHANGED fires.
 */
#include "app/module/guild/booty/BootyLists.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/GuildEvents.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/Rank.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

namespace {

// Counts as 0 while no booty data is held, so allot() refuses then.
int allotmentsLeft() { return records().booty ? records().booty->master_allot_times : 0; }

void showItem(const View& view, int64_t item) {
    common::itemIconIn(
        view.get("gift"),
        {.data = {.id = item, .num = records().getBootyCount(item)}, .showZero = true});
    write(view, "lab_gift", common::itemName(item));
}

// Writes only what the answer carries: an absent count would read as its default and replace the
// allotments left, and an absent cell would be parsed as an empty one.
void takeAllotment(const pb::GroupBootyAllotResp& resp) {
    if (records().booty && resp.has_master_allot_times())
        records().booty->master_allot_times = int(resp.master_allot_times());
    if (resp.has_bootycell()) records().syncGroupBootyCell(parseGroupBootyCell(resp.bootycell()));
}

// The list counts from 0 and ranks from 1, so index 0 gets rank 1. The power shows only for an
// applicant with a nonzero image.
void fillApplicant(View& cell, const GuildBooty::Application& applicant, int index) {
    const bool member = applicant.image;
    common::rankIn(cell.get("rank"), index + 1,
                   {.medal = "View/PvpUI/pvp_rank1_rank{1}.png", .font = "guild_rank"});
    common::charIconIn(cell.get("head"), {.data = headOf(applicant), .showBgIfNoData = true});
    write(cell, "name", applicant.nickname);
    cell.get("power").setVisible(member);
    showPower(cell.get("power"), applicant.power);
    cell.get("img_select").setVisible(isPlayer(applicant.username));
}

}  // namespace

// ---- Handing out

BootyAllotUIController::BootyAllotUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_allot.png"}) {}

void BootyAllotUIController::viewDidLoad() {
    list_ = &common::listIn<GuildMember>(view().get("list"), {.layout = ALLOT_CELL});
    list_->fill = [this](View& cell, const GuildMember& member, int) {
        showRecipient(cell, member);
        // The handler keeps its own copy of the member, since the tap comes after this call has
        // returned.
        cell.click("btn_allot", [this, member] { allot(member); });
    };
}

void BootyAllotUIController::init() {
    num_ = records().getBootyCount(arguments(GUILD_BOOTY_ALLOT).item);
    redraw();
}

void BootyAllotUIController::onEnter() {
    ixo.evt->regist(this, GUILD_BOOTY_CELL_CHANGED, [this] {
        // The larger count wins, so num_ can rise while the screen is open but not fall: 3 at the
        // opening stays 3 when the records say 2, and becomes 5 when they say 5.
        num_ = std::max(num_, records().getBootyCount(arguments(GUILD_BOOTY_ALLOT).item));
        redraw();
    });
}

void BootyAllotUIController::redraw() {
    showItem(view(), arguments(GUILD_BOOTY_ALLOT).item);
    write(view(), "lab_times", ixo.text("guild.allotments_left", allotmentsLeft()));
    list_->update(records().getMembers());
}

void BootyAllotUIController::allot(const GuildMember& member) {
    if (num_ <= 0) return ixo.game->showTip(ixo.text("guild.booty_none_left"));
    if (allotmentsLeft() <= 0) return ixo.game->showTip(ixo.text("guild.no_allotments_left"));
    pb::GroupBootyAllotReq req;
    req.set_item_id(arguments(GUILD_BOOTY_ALLOT).item);
    req.set_username(member.username);
    // The request is copied into the closure because the confirmation outlives allot(). The
    // answer's handler shares ownership of the controller, so that redraw() still has an object to
    // work on.
    const auto give = [this, req] {
        askGuild("guild.booty.allot", req,
                 {{1, "guild.no_allotments_left"}, {2, "guild.booty_none_left"}},
                 [self = shared(this)](const pb::GroupBootyAllotResp& resp) {
                     takeAllotment(resp);
                     self->redraw();
                 });
    };
    ixo.game->confirm("common.are_you_sure",
                      ixo.text("guild.ask_give_booty", ex::literal(member.nickname)),
                      weakly(this, give));
}

// ---- The queue

void BootyQueueUIController::viewDidLoad() {
    list_ = &common::listIn<GuildBooty::Application>(
        view().get("list"),
        {.layout = "View/Guild/booty/QueueCell.csb", .empty = ixo.text("guild.no_queue")});
    list_->fill = fillApplicant;
}

void BootyQueueUIController::init() {
    const int64_t item = arguments(GUILD_BOOTY_QUEUE).item;
    const GuildBooty::Queue queue = records().getBootyQueue(item);
    showItem(view(), item);
    // Position 0 means no place in the queue and leaves the label blank.
    write(view(), "lab_rank",
          queue.position ? ixo.text("common.your_place") + std::to_string(queue.position) : "");
    list_->show(queue.list);
}

}  // namespace game::guild
