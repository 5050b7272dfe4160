/*
 * Runs the fight screen for one difficulty of the day's devil: the damage dealt so far, the ladder
 * of rewards for it, and the fights and resets left. init() takes the difficulty and fetches, and
 * show() draws the state it is given and keeps it in dtinfo_. Until then the buttons that depend
 * on this state do nothing. Claiming and resetting change things on the server first and then
 * fetch again, so the screen is redrawn from the new state and not from a guess.
 */
#include "app/module/challenge/trials/DevilTrialsUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/combat/attributes/StageBoss.h"
#include "app/components/ReminderRender.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/challenge/trials/DevilTrialsRankings.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/challenge/worldboss/BossCard.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/team/Options.h"
#include "app/services/ReminderChecker.h"
#include "app/services/goods/Purse.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/base/Weakly.h"
#include "engine/text/DigitStrip.h"
#include "engine/ui/Bar.h"
#include "engine/ui/ScrollView.h"
#include "proto/challenge.pb.h"

namespace game::challenge {

using namespace engine;

namespace {

constexpr double LADDER_FOOT = 40, LADDER_HEIGHT = 1600;

}  // namespace

void DevilTrialsUIController::viewDidLoad() {
    view().get<ScrollView>("ladder").scrollToEnd();
    ReminderRender::of(view().get("btn_reward")).setPointOffset({15, 15});
    view().click("btn_reward", [this] { claim(); });
    view().click("btn_reset", [this] { askReset(); });
    view().click("btn_battle", [this] { fight(); });
    view().click("btn_rank", [this] { openRanking(); });
    // The rewards screen shows the player's own rank, so the ranking is fetched first and the
    // screen opens only with the answer.
    view().click("btn_rule", [this] {
        fetchTrialRanking(weakly(this, [](const DamageRanking& ranking) {
            ixo.game->openUI(PVE_DEVIL_TRIALS_RULE, {ranking});
        }));
    });
    // Keeps the countdown moving between answers.
    every(1, [this] { showChallenges(); });
}

void DevilTrialsUIController::init() {
    type_ = std::clamp(arguments(PVE_DEVIL_TRIALS).type, 1, TRIAL_DIFFICULTIES);
    // Emptied so that nothing of an earlier opening counts: show() then keeps the difficulty asked
    // for, and setDamage() draws even if the damage is the same as before.
    dtinfo_.reset();
    damage_.reset();
    fetch();
}

Controller::GuideButton DevilTrialsUIController::getGuideButton(std::string_view name) {
    if (name == "fight_btn") return {&view(), &view().get("btn_battle")};
    return TrialScreen::getGuideButton(name);
}

// ---- drawing -----------------------------------------------------------------------------------

void DevilTrialsUIController::show(const DevilTrial& dtinfo, int day) {
    // After midnight it is another devil, who may not be open that far.
    if (dtinfo_ && day != day_) type_ = std::clamp(dtinfo.openOn(day), 1, type_);
    // The day check above needs the old dtinfo_ and day_, so they are replaced only after it. If
    // difficulty 8 was shown and the new devil is open up to 5, type_ becomes 5; if it is open up
    // to 10, it stays 8; if not at all, it is 1. The stage is derived last, from the settled
    // values.
    dtinfo_ = dtinfo;
    day_ = day;
    stage_ = trialStage(type_, day_);

    const DevilTrial::Damage recorded = dtinfo.damageOf(type_);
    const bool hasReward = showLadder(recorded);
    showChallenges();
    setDamage(recorded.damage);
    ex::gray(view().get("btn_reward"), !hasReward);
    ReminderRender::of(view().get("btn_reward")).check(checker::checkDevilReward(hasReward));
    showBoss();

    // Damage adds up against the boss's whole life, so a boss with 1000 life is defeated once 1000
    // is recorded. A reset is offered only while he stands and no fights are left.
    const bool defeated = combat::bossOf(*ixo.data, stage_).life <= recorded.damage;
    view().get("defeated").setVisible(defeated);
    view().get("btn_reset").setVisible(!defeated && dtinfo.challenge_times <= 0);
    view().get("btn_reset").setBright(dtinfo.perday_reset_times > 0);
    ex::gray(view().get("btn_battle"), defeated);
}

// Draws the rungs and tells whether any reward waits to be claimed, which show() needs for the
// button and its reminder.
bool DevilTrialsUIController::showLadder(const DevilTrial::Damage& recorded) {
    const auto ladder = trialLadder(*ixo.data, type_);
    bool hasReward = false;
    for (int number = 1; number <= TRIAL_RUNGS; ++number) {
        Node& rung = view().get("rung_" + std::to_string(number));
        // Rungs are numbered from 1 and entry 0 of the ladder has none, so a ladder of 9 entries
        // fills rungs 1 to 8 and the rest are hidden.
        rung.setVisible(number < std::ssize(ladder));
        if (!rung.visible()) continue;
        const PVE_Damage_RewardRow& row = *ladder[size_t(number)];
        const ItemCount reward = trialReward(row, day_);
        // Claims are remembered as one damage mark, not rung by rung. With 500 dealt and the mark
        // at 200, the rung at 200 is claimed, the one at 400 can be claimed, and the one at 600 is
        // gray.
        const bool claimed = row.DAMAGE <= recorded.got_reward_damage;
        const bool claimable = !claimed && row.DAMAGE <= recorded.damage;
        rung.get<Label>("threshold").setText(std::to_string(row.DAMAGE));
        rung.get("reached").setVisible(claimable);
        // A reward without an id or a count leaves the icon empty.
        common::ItemIcon& icon = common::itemIconIn(
            rung.get("icon"), {.data = reward.id && reward.count ? iconOf(reward) : IconData(),
                               .enableTipOnScreen = true});
        icon.setGot(claimed);
        icon.setGray(!claimed && !claimable);
        hasReward |= claimable;
    }
    return hasReward;
}

void DevilTrialsUIController::setDamage(int64_t damage) {
    // Stores the new value and stops if it was the same, so a refresh doesn't scroll the ladder
    // away from where the player has moved it. While damage_ is empty it equals no number, so even
    // a first 0 is drawn.
    if (std::exchange(damage_, damage) == damage) return;
    // A share of 0.25 puts the marker at 40 + 400 = 440, the spark at 400 and the bar at 25. The
    // scroll percentage runs the other way, so it becomes 75; no damage gives 100, the foot of the
    // ladder.
    const double share = ladderProgress(trialLadder(*ixo.data, type_), damage);
    view().get<Label>("lab_damage").setText(std::to_string(damage));
    view().get("marker").setY(LADDER_FOOT + LADDER_HEIGHT * share);
    view().get<Bar>("progress").setPercent(100 * share);
    view().get("spark").setY(LADDER_HEIGHT * share);
    view().get<ScrollView>("ladder").scrollToPercent({0, 100 - 100 * share});
}

void DevilTrialsUIController::showBoss() {
    const StageRow& stage = ixo.data->get<StageRow>(stage_);
    // Looked up with find() because the stage may name a character that isn't in the table; the
    // card then gets 0 and the name stays blank.
    const CharacterRow* boss = ixo.data->find<CharacterRow>(stage.Boss_Image.character);
    showBossCard(view().get("boss"), boss ? boss->ID : 0);
    view().get<Label>("lab_name").setText(boss ? ixo.string(boss->NAME_ID) : "");
    view().get<Label>("lab_des").setText(ixo.string(stage.Stage_Name));
    view().get<Label>("lab_diff").setText(difficultyName(type_));
}

// Called by show() and by the timer each second. The timer starts before the first answer, hence
// the check. It works from the stored state alone and sends nothing.
void DevilTrialsUIController::showChallenges() {
    if (!dtinfo_) return;
    const bool usedUp = dtinfo_->challenge_times <= 0;
    view().get("renewal").setVisible(usedUp);
    view().get("challenges").setVisible(!usedUp);
    const double left = double(dtinfo_->next_refresh_time - ixo.time->nowtime());
    view().get<DigitStrip>("countdown").setText(formatTimeStamp(left));
    view()
        .get<Label>("lab_times")
        .setText(formatText("{1}/{2}", dtinfo_->challenge_times, dtinfo_->max_challenge_times));
}

// ---- buttons -----------------------------------------------------------------------------------

void DevilTrialsUIController::claim() {
    if (!dtinfo_) return;
    pb::DevilRewardReq req;
    req.set_type(type_);
    sendRequest("devil.reward", req, {.rewards = true},
                [self = shared(this)](const pb::DevilRewardResp&) {
                    // The stored state still has the old claim mark, so it is marked as outdated
                    // before fetch() is called.
                    ixo.user->devil.markAsDirty();
                    self->fetch();
                });
}

void DevilTrialsUIController::askReset() {
    if (!dtinfo_) return;
    // The button is visible even when the day's resets are used up, so that case is answered here.
    // The price is checked before the question, so nobody confirms a reset he can't pay for.
    if (dtinfo_->perday_reset_times <= 0)
        return ixo.game->showTip(ixo.text("common.no_resets_left"));
    if (!checkPrice({ITEM_DIAMOND_ID, RESET_DIAMOND}, "common.lacks_diamonds_guild_equip_resets"))
        return;
    ixo.game->confirm(ixo.text("trials.ask_start_over", RESET_DIAMOND),
                      weakly(this, [this] { reset(); }));
}

void DevilTrialsUIController::reset() {
    nets.ask("devil.reset", [self = shared(this)](const pb::DevilResetTimesResp& resp) {
        ixo.user->devil.syncDTinfo(resp);
        // An answer without the new state leaves the stored one behind the server, so it is marked
        // as outdated before the fetch.
        if (!resp.has_dtinfo()) ixo.user->devil.markAsDirty();
        self->fetch();
    });
}

void DevilTrialsUIController::fight() {
    if (!dtinfo_) return;
    if (dtinfo_->challenge_times <= 0)
        return ixo.game->showTip(ixo.text("common.no_fights_left_bosses_competition"));
    // The team screen gets the stage, the difficulty and the damage so far. show() fills damage_
    // along with dtinfo_, so the check at the top covers reading it here.
    ixo.game->openUI(team::TEAM,
                     {.type = BattleType::DEVIL_TRIALS,
                      .args = {.stage = stage_, .mode = DevilArgs{type_, double(*damage_)}}});
}

void DevilTrialsUIController::openRanking() {
    if (!dtinfo_) return;
    // The ranking counts all difficulties together: 300 on the first and 500 on the second make
    // 800. The ranking screen shows this sum as the player's own damage.
    int64_t total = 0;
    for (int type = 1; type <= TRIAL_DIFFICULTIES; ++type) total += dtinfo_->damageOf(type).damage;
    ixo.game->openUI(PVE_DEVIL_TRIALS_RANK, {.info = {total}});
}

}  // namespace game::challenge
