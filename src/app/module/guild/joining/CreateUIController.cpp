/*
 * Lets a player found a guild for diamonds, and pick its badge in a second window. The badge
 * window hands its choice back through the callback passed in its options, and selectIcon_ keeps
 * it until createGuild() sends it. The name and the badge are checked first, then the player
 * confirms, and only then does the request go out. moveIn() takes over the reply and opens the
 * guild.
 */
#include "app/module/guild/joining/CreateUIController.h"

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildProfileRules.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/goods/Price.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/guild/joining/GuildNames.h"
#include "app/services/guild/Membership.h"
#include "engine/ui/TextField.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

namespace {

// Counted in characters, as checkNewName() measures it, not in bytes.
constexpr size_t LONGEST_NAME = 12;

int createCost() { return ixo.data->constants().GROUP_CREATE_COST_DIAMOND; }

// Either part may be absent from the reply. What is there is stored before any screen opens;
// without the guild's own data openGuild() takes the place of the direct change of scene.
void moveIn(const pb::CreateGroupResp& resp) {
    if (resp.has_group_info()) records().sync(parseGroup(resp.group_info()));
    if (resp.has_role_group_data()) membership() = parseGroupData(resp.role_group_data());
    resp.has_group_info() ? ixo.game->openScene(GUILD) : openGuild();
}

}  // namespace

CreateUIController::CreateUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild.png"}) {}

void CreateUIController::viewDidLoad() {
    common::priceIn(view().get("cost"), {ITEM_DIAMOND_ID, createCost()});
    view().click("btn_badge", [this] {
        const auto chosen = weakly(this, [this](int badge) { onSelectBadage(badge); });
        ixo.game->openUI(GUILD_BADGE_SELECT, {.origin = selectIcon_, .onSelectBadage = chosen});
    });
    view().click("btn_create", [this] { createGuild(); });
}

// Badge 0 stands for none chosen, and createGuild() turns it down.
void CreateUIController::init() { onSelectBadage(0); }

void CreateUIController::onSelectBadage(int badge) {
    selectIcon_ = badge;
    showBadge(view().get("badge"), badge, true);
}

// The checks stop at the first objection, so a player with a bad name and no badge hears of the
// name first. The request is copied into the callback, since the confirmation outlives this call.
void CreateUIController::createGuild() {
    pb::CreateGroupReq req;
    req.set_name(view().get<TextField>("input").text());
    req.set_icon(selectIcon_);
    if (!checkNewName(req.name(), createCost(), LONGEST_NAME)) return;
    if (!selectIcon_) return tell("common.sorry_title", "guild.choose_badge_first");
    const auto found = [req] {
        sendRequest("guild.create", req, {.refusals = nameRefusals()}, moveIn);
    };
    ixo.game->confirm(ixo.text("guild.ask_found"), weakly(this, found));
}

void BadgeSelectUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    // Badges count from 1, which leaves 0 free for no choice; the nodes are named to match, so
    // badge 3 is "badge_3".
    for (int badge = 1; badge <= GUILD_BADGES; ++badge) {
        const std::string button = formatText("badge_{1}", badge);
        showBadge(view().get(button).get("picture"), badge, true);
        view().click(button, [this, badge] {
            if (const auto told = arguments(GUILD_BADGE_SELECT).onSelectBadage) told(badge);
            close();
        });
    }
}

// Marks the badge the opener already had. With an origin of 0 no frame is highlighted.
void BadgeSelectUIController::init() {
    const int origin = arguments(GUILD_BADGE_SELECT).origin;
    showBadge(view().get("origin"), origin);
    for (int badge = 1; badge <= GUILD_BADGES; ++badge)
        ex::set(view().get(formatText("badge_{1}", badge)),
                op().img(badge == origin ? "View/Common/bg/common_bg_line_select.png"
                                         : "View/Common/bg/common_bg_line.png"));
}

}  // namespace game::guild
