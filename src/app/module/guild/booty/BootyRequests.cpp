#include "app/module/guild/booty/BootyRequests.h"

#include "app/Registry.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/growth/QualityColor.h"
#include "app/model/parse/Guild.h"
#include "app/module/common/icons/ItemIcon.h"
#include "app/module/guild/Pieces.h"
#include "app/module/guild/Requests.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

namespace {

constexpr int64_t APPLIED = 400379, NOT_IN_QUEUE = 400515, ASK_CHANGE = 400531,
                  ASK_GIVE_UP = 400540;

void store(const pb::GroupBootyCell& cell) {
    if (cell.has_id()) records().syncGroupBootyCell(parseGroupBootyCell(cell));
}

void applyFor(int64_t item) {
    pb::GroupBootyApplyReq req;
    req.set_item_id(item);
    askGuild("guild.booty.apply", req, {{1, APPLIED}}, [](const pb::GroupBootyApplyResp& resp) {
        store(resp.bootycell());
        store(resp.old_apply_bootycell());
    });
}

void abandon(int64_t item) {
    pb::GroupBootyAbandonReq req;
    req.set_item_id(item);
    askGuild("guild.booty.abandon", req, {{1, NOT_IN_QUEUE}},
             [](const pb::GroupBootyAbandonResp& resp) { store(resp.bootycell()); });
}

}  // namespace

void toggleApplication(engine::Node& screen, int64_t item) {
    if (records().isApplying(item))
        return confirm(screen, WARNING_TITLE, ixo.string(ASK_GIVE_UP), [item] { abandon(item); });
    if (!records().isApplying()) return applyFor(item);
    const engine::Color color = qualityColor(getItemConfig(*ixo.data, item).quality());
    confirm(screen, WARNING_TITLE,
            formatText(ixo.string(ASK_CHANGE), color.r, color.g, color.b, common::itemName(item)),
            [item] { applyFor(item); });
}

}  // namespace game::guild
