/*
 * Shows what the guild's kitchen gives out today and lets the player claim his share. Opening the
 * screen and the end of a guild fight both start fetch(), which asks for the fight and then for
 * the welfare. Drawing hangs on GUILD_WELFARE_REWARD_CHANGED alone: redraw() turns the welfare
 * state held in records() into words, two figures and either a hint or a claim button. claim()
 * marks the share as taken in membership() and posts the same event, so the button changes by the
 * same path.
 */
#include "app/module/guild/donation/WelfareUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/config/guild/GuildWelfareRules.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/controls/Claim.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

namespace {

// Whether hint is empty also decides the layout: redraw() shows "waiting" for the first two
// entries of WORDS and btn_claim for the last two.
struct Words {
    TextName bubble;
    TextName hint = {};  ///< none while there is something to claim
};
/// By WelfareState.
constexpr Words WORDS[] = {{"guild.kitchen_opens_at_level", "guild.kitchen_after_defence"},
                           {"guild.kitchen_opens_tomorrow", "guild.kitchen_joined_too_late"},
                           {"guild.kitchen_gates_held"},
                           {"guild.kitchen_gates_fell"}};

}  // namespace

WelfareUIController::WelfareUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_kitchen.png", .show_help = true}) {}

void WelfareUIController::viewDidLoad() {
    view().click("btn_donate", [] {
        ixo.game->openUI(GUILD_DONATION, {.tab = guildBuilding(GuildBuilding::WELFARE).name});
    });
    view().click("btn_defend", [] { ixo.game->openUI(GUILD_PVP); });
    view().click("btn_claim", [this] { claim(); });
}

void WelfareUIController::init() { fetch(); }

void WelfareUIController::onEnter() {
    ixo.evt->regist(this, GUILD_FIGHT_END, [this] { fetch(); });
    ixo.evt->regist(this, GUILD_WELFARE_REWARD_CHANGED, [this] { redraw(); });
}

void WelfareUIController::onBtnHelpClick() {
    ixo.game->openUI(common::GUILD_WELFARE_RULER, {.level = summary().level});
}

// The welfare is asked for only in the callback of the fight info, so the two run in sequence.
// Both callbacks ignore their argument, because redraw() reads from records().
void WelfareUIController::fetch() {
    if (!records().inGuild()) return;
    records().fetchFightInfo(
        true, [](const GuildWar&) { records().fetchWelfare([](const GuildWelfare&) {}); });
}

void WelfareUIController::redraw() {
    if (!records().welfare) return;
    const int state = records().welfare->group_fight_flag;
    // The state comes from the server and is used as an index, so a value outside WORDS leaves the
    // screen as it was.
    if (state < 0 || state >= std::ssize(WORDS)) return;
    const Words& words = WORDS[state];
    // A kitchen at level 0 is shown with the figures of level 1.
    const int level = std::max(records().welfare->welfare_lv, 1);

    view().get("bubble").setVisible(true);
    write(view(), "lab_talk", ixo.text(words.bubble, level));
    // Left is the share reckoned for the whole guild, right the share for one member.
    showFigure("left", level, int(records().getMembers().size()), state == WELFARE_REDUCED);
    showFigure("right", level, 1, state == WELFARE_REDUCED);

    view().get("waiting").setVisible(bool(words.hint));
    view().get("btn_claim").setVisible(!words.hint);
    common::showClaim(view().get<Button>("btn_claim"), membership().today_gf_welfare_got
                                                           ? common::Claim::TAKEN
                                                           : common::Claim::WAITS);
    if (!words.hint) return;
    write(view(), "lab_hint", ixo.text(words.hint));
    // Without fight info the window of index 0 is shown.
    const int today = records().pvp ? records().pvp->today_fight_idx : 0;
    write(view(), "lab_time", ixo.text("guild.defence_time", warWindow(today)));
}

void WelfareUIController::showFigure(const std::string& side, int level, int members,
                                     bool reduced) {
    const auto figure = [&](bool lessened) {
        return ixo.text("guild.kitchen_share", guildWelfare(*ixo.data, level, members, lessened));
    };
    // The full figure appears struck through only when the share is reduced. Its text is set
    // before the stroke is sized, since the stroke is 4 wider than the text: a width of 60 gives a
    // stroke of 64.
    const Node& box = view().get(side);
    const Node& old = ex::set(box.get("old"), op().str(figure(false)).visible(reduced));
    old.get("stroke").setSize({old.width() + 4, 2});
    write(box, "now", figure(reduced));
}

void WelfareUIController::claim() {
    sendRequest("guild.welfare.reward", {}, {.rewards = true},
                [](const pb::GroupWelfareRewardResp&) {
                    membership().today_gf_welfare_got = true;
                    ixo.evt->post(GUILD_WELFARE_REWARD_CHANGED);
                });
}

}  // namespace game::guild
