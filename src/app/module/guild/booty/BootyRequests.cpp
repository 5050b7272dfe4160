/*
 * Joins or leaves the queue for an item of booty and labels the button for it. The requests store
 * the queue cells they get back in the shared records and draw nothing; showApplication() reads
 * its state from the same records, so a screen must call it again after they change.
 */
#include "app/module/guild/booty/BootyRequests.h"

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/growth/QualityColor.h"
#include "app/manager/GameManager.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/icons/ItemIcon.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Requests.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

namespace {

// An unset protobuf field reads as an empty message, so a missing id marks a cell that the answer
// did not bring.
void store(const pb::GroupBootyCell& cell) {
    if (cell.has_id()) records().syncGroupBootyCell(parseGroupBootyCell(cell));
}

void applyFor(int64_t item) {
    pb::GroupBootyApplyReq req;
    req.set_item_id(item);
    askGuild("guild.booty.apply", req, {{1, "common.has_applied"}},
             [](const pb::GroupBootyApplyResp& resp) {
                 // Two queues may change at once: the one joined and the one left for it.
                 store(resp.bootycell());
                 store(resp.old_apply_bootycell());
             });
}

void abandon(int64_t item) {
    pb::GroupBootyAbandonReq req;
    req.set_item_id(item);
    askGuild("guild.booty.abandon", req, {{1, "guild.no_longer_in_queue"}},
             [](const pb::GroupBootyAbandonResp& resp) { store(resp.bootycell()); });
}

}  // namespace

void toggleApplication(engine::Node& screen, int64_t item) {
    if (records().isApplying(item))
        return ixo.game->confirm("common.are_you_sure", ixo.text("guild.ask_leave_queue"),
                                 engine::weakly(&screen, [item] { abandon(item); }));
    // Only a player who waits in no queue applies straight away; one who waits for another item is
    // asked first, as that place would be given up.
    if (!records().isApplying()) return applyFor(item);
    const engine::Color color = qualityColor(getItemConfig(*ixo.data, item).quality());
    ixo.game->confirm(
        "common.are_you_sure",
        ixo.text("guild.ask_change_queue", color.r, color.g, color.b, common::itemName(item)),
        engine::weakly(&screen, [item] { applyFor(item); }));
}

void showApplication(engine::Button& button, int64_t item, TextName apply) {
    const bool applied = records().isApplying(item);
    button.setTitle(ixo.text(applied ? "common.give_up" : apply));
    // The colours of a main button, and of any other.
    button.setPicture(applied ? "View/Common/btn/common_btn_12.png"
                              : "View/Common/btn/common_btn_11.png");
    button.title().setOutline(applied ? engine::Color{47, 103, 145} : engine::Color{154, 74, 30},
                              2);
}

}  // namespace game::guild
