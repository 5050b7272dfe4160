/*
 * Shows one campaign stage with its boss, rewards and progress, and leads to the team screen or
 * sells more fights. init() looks the stage up and draws its fixed parts; refresh() draws what
 * changes and runs again on guild events and when a shown fight runs out. The number of fights
 * left decides which of the two main buttons is visible. An unknown stage leaves stage_ null and
 * closes the screen.
 */
#include "app/module/guild/campaign/PveLevelUIController.h"

#include <cmath>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildCampaignRules.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/guild/campaign/Campaign.h"
#include "app/module/heroes/team/Options.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

namespace {

/// The first of the texts that take turns while somebody fights.
constexpr int64_t FIGHTING_TEXTS = 3;
constexpr double BLINK = 0.2;

bool hasFights() { return membership().pve_challenge_times > 0; }

/// Of more fights for today.
ItemCount resetPrice() {
    // The price depends on the resets already used: with a maximum of 3 and 1 left, it is looked
    // up for 2.
    const RoleGuild& own = membership();
    return {ITEM_DIAMOND_ID, guildFightsPrice(*ixo.data, own.max_pve_reset_challenge_times -
                                                             own.pve_reset_challenge_times)};
}

}  // namespace

void PveLevelUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_battle", [this] { onBtnBattleClick(); });
    view().click("btn_reset", [this] { onBtnResetClick(); });
    view()
        .get("img_battle")
        .run(act::forever(act::sequence(act::fadeIn(BLINK), act::fadeOut(BLINK))));
    every(1, [this] { tick(); });
}

void PveLevelUIController::init() {
    stage_ = ixo.data->find<Stage_ghRow>(arguments(GUILD_PVE_LEVEL).stage);
    // The closing waits for the next frame, as init() is still running here. Events or the timer
    // may come before it, so refresh() and tick() check for null.
    if (!stage_) return nextFrame("close", [this] { close(); });
    showStage();
    refresh();
}

void PveLevelUIController::onEnter() {
    ixo.evt->regist(this, GUILD_INBATTLE_CHANGED, [this] { refresh(); });
    ixo.evt->regist(this, GUILD_DATA_CHANGED, [this] { refresh(); });
}

// ---- Drawing

void PveLevelUIController::showStage() {
    write(view(), "lab_title", ixo.string(stage_->Stage_Name));
    if (stage_->Map)
        ex::set(view().get("spr_overview_bg"),
                op().img(formatText("View/Pve/pve_level_bg_{1}.jpg", stage_->Map)));
    Node& boss = view().get("nod_overview_ct");
    boss.removeChildren();
    if (const int64_t character = stage_->Boss_Image.character) {
        const auto card =
            make<common::CharacterCard>(common::CharacterCardOptions{.id = character});
        // The card is drawn at the node's scale, so the size is divided by it: at scale 0.5 the
        // card is given twice the frame's size, which the scale brings back to the frame.
        card->autoFocus(view().get("nod_overview").size() * (1 / boss.scaleX()));
        boss.add(card);
    }

    std::vector<IconData> booty;
    // Only the ids are taken: the strip tells which items drop, not how many.
    for (const ItemCount& item : stage_->Show_Drop) booty.push_back(iconOf(item.id));
    const common::RewardGridOptions strip{.scale = 0.8, .gap = 6};
    common::rewardsIn(view().get("rewards"), iconsOf(stage_->Canyu_Reward), strip);
    common::rewardsIn(view().get("booty"), std::move(booty), strip);
    common::rewardsIn(view().get("points"), {iconOf(ITEM_GUILD_DKP)}, strip);
}

void PveLevelUIController::refresh() {
    if (!stage_) return;
    write(view(), "lab_times", fightsLeft());
    view().get("btn_reset").setVisible(!hasFights());
    view().get("btn_battle").setVisible(hasFights());
    showFighter();

    const double percent = getStageProcess(campaign(), stage_->Stage_ID);
    Node& bar = ex::set(view().get("pcs"), op().percent(percent));
    // On a bar 400 wide, 37.5 percent puts the pointer at 150.
    bar.get("pointer").setX(bar.width() * percent / 100);
    // Rounded down, so that 99.9 shows as 99 and 100 appears only when it is reached.
    write(view(), "lab_process", ixo.text("guild.campaign_percent", std::floor(percent)));
}

void PveLevelUIController::showFighter() {
    const GuildCampaign::Challenge* fight = fighterIn(stage_->Stage_ID);
    view().get("nod_inbattle").setVisible(fight);
    ex::gray(view().get("btn_battle"), fight);
    if (fight)
        write(view(), "lab_inbattle", ixo.text("battle.fight_taken", fight->role.snap.nickname));
}

void PveLevelUIController::tick() {
    // The node's visibility tells whether a fight was drawn. Once that fight has run out,
    // refresh() hides the node, and later ticks stop here.
    if (!stage_ || !view().get("nod_inbattle").visible()) return;
    const GuildCampaign::Challenge* fight = fighterIn(stage_->Stage_ID);
    if (!fight) return refresh();
    // Turns through 0, 1 and 2 with the clock: second 60 gives 0, second 61 gives 1, second 62
    // gives 2.
    const int64_t wording = ixo.time->nowtime().seconds % FIGHTING_TEXTS;
    write(
        view(), "lab_inbattle",
        ixo.text("guild.campaign_fighting_" + std::to_string(wording), fight->role.snap.nickname));
}

// ---- Taps

void PveLevelUIController::onBtnBattleClick() {
    if (!hasFights()) return ixo.game->showTip(ixo.text("guild.campaign_no_fights"));
    if (getStageProcess(campaign(), stage_->Stage_ID) >= 100)
        return ixo.game->showTip(ixo.text("battle.fight_taken"));
    ixo.game->openUI(team::TEAM,
                     {.type = BattleType::GUILD_PVE,
                      .args = {.stage = stage_->Stage_ID,
                               .formation = BattleType::PVE,
                               .mode = GuildStageArgs{arguments(GUILD_PVE_LEVEL).fortress}}});
}

void PveLevelUIController::onBtnResetClick() {
    // More fights are sold only when none are left, the same rule by which refresh() shows the
    // button.
    if (hasFights()) return;
    if (membership().pve_reset_challenge_times <= 0)
        return ixo.game->showTip(ixo.text("common.no_resets_left"));
    // Checked before the question, so that a player who can't pay is not asked.
    if (!common::checkPrice(resetPrice(), "common.lacks_diamonds")) return;
    ixo.game->confirm(ixo.text("guild.campaign_ask_reset", resetPrice().count),
                      weakly(this, [this] { buyFights(); }));
}

void PveLevelUIController::buyFights() {
    askGuild("guild.pve.reset", {}, {{1, "guild.campaign_no_resets"}},
             [](const pb::GroupPVETimesResetResp& resp) {
                 // Works on a copy, takes the two counts from the answer and hands the whole back
                 // through syncGroupData(), so the other guild fields go back as they were.
                 // Nothing of the screen is captured, so the handler doesn't depend on its still
                 // being open.
                 RoleGuild own = membership();
                 TAKE(own, resp, pve_challenge_times, pve_reset_challenge_times);
                 ixo.user->role.syncGroupData(std::move(own));
             });
}

}  // namespace game::guild
