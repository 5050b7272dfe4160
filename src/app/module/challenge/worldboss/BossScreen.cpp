/*
 * Common part of the boss screens: it builds the ranking list, wires the buttons and writes the
 * boss, the standing and the life into the view. viewDidLoad must run first, as it sets the list
 * that showStanding fills. Derived screens supply fight() and call the show methods whenever they
 * have new data.
 */
#include "app/module/challenge/worldboss/BossScreen.h"

#include <cmath>

#include "app/Registry.h"
#include "app/config/battle/Monster.h"
#include "app/config/campaign/Stage.h"
#include "app/config/social/MailTemp.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/challenge/worldboss/BossCard.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/Rank.h"
#include "engine/ui/Bar.h"

namespace game::challenge {

using namespace engine;
using common::write;

namespace {

void fillRankCell(View& cell, const DamageRanking::Entry& entry, int index) {
    constexpr double ROOM = 122;
    // The index counts from 0 and ranks from 1, so the first cell gets rank 1.
    common::rankIn(cell.get("rank"), index + 1, {.medal = "View/Pve/pve_worldboss_no_{1}.png"});
    common::charIconIn(cell.get("head"),
                       {.data = {.id = entry.role.snap.image}, .showJob = false, .hideQua = true});
    cell.get<Label>("name").setText(entry.role.snap.nickname);
    cell.get<Label>("damage").setText(ixo.text("worldboss.damage_is") +
                                      std::to_string(entry.damage));
    // Done after both texts are set, since the fit depends on their final width.
    for (const char* words : {"name", "damage"}) common::shrinkTo(cell.get(words), ROOM);
    cell.get("own").setVisible(isPlayer(entry.role.username));
}

}  // namespace

BossScreen::BossScreen(std::string title)
    : SubController(
          {.title = std::move(title), .show_bg = false, .show_money = false, .show_help = true}) {}

void BossScreen::viewDidLoad() {
    ranking_ = &common::listIn<DamageRanking::Entry>(view().get("list"),
                                                     {.layout = "View/Pve/WorldBossCell.csb",
                                                      .gap = 0,
                                                      .empty = ixo.text("challenge.nobody_yet")});
    ranking_->fill = fillRankCell;
    view().click("btn_battle", [this] { fight(); });
    view().click("btn_expand", [this] { expand(!expanded_); });
    // expanded_ starts as false, so this call passes the check for no change in expand() and
    // really unfolds the ranking.
    expand(true);
}

Controller::GuideButton BossScreen::getGuideButton(std::string_view name) {
    if (name == "fight_btn") return {&view(), &view().get("btn_battle")};
    return SubController::getGuideButton(name);
}

// The monster comes from boss_id, while the stage id looks up both the stage and the mail whose
// first reward is the prize for the last blow. A missing row only blanks its text, and without a
// monster the id 0 empties the card holder. The life is set without movement.
void BossScreen::showBoss(const WorldBoss& boss, TextName killText) {
    const MonsterRow* monster = ixo.data->find<MonsterRow>(boss.boss_id);
    const StageRow* stage = ixo.data->find<StageRow>(boss.boss_stage_id);
    const MailTempRow* prize = ixo.data->find<MailTempRow>(boss.boss_stage_id);
    write(view(), "lab_name", monster ? ixo.string(monster->NAME_ID) : "");
    write(view(), "lab_des", stage ? ixo.string(stage->Stage_Name) : "");
    write(view(), "lab_kill",
          prize && !prize->REWARD.empty() ? ixo.text(killText, prize->REWARD.front().count) : "");
    showLife(boss.boss_attr, 0);
    showBossCard(view().get("boss"), monster ? monster->C_ID : 0);
}

void BossScreen::showStanding(const DamageRanking& ranking, int64_t ownDamage) {
    write(view(), "lab_damage", ownDamage);
    // A rank of 0 or less means unranked and shows as a dash.
    write(view(), "lab_rank", ranking.rank > 0 ? std::to_string(ranking.rank) : "-");
    ranking_->update(ranking.list);
}

// The numbers change at once and only the bar moves. A given percentage steers the bar alone; the
// text still shows the life passed in.
void BossScreen::showLife(const BossAttr& life, double seconds, std::optional<double> percent) {
    write(view(), "lab_hp", formatText("{1}/{2}", life.boss_curhp, life.boss_maxhp));
    Bar& bar = view().get<Bar>("hp");
    // Ends a movement still under way, which would otherwise go on setting the bar against the new
    // one.
    bar.stopActions();
    const double to = percent.value_or(life.percent());
    if (seconds == 0) return bar.setPercent(to);
    // Starts from where the bar stands now, so an interrupted movement continues without a jump.
    // From 80 to 60, a progress of 0.5 gives 70.
    const auto move = [&bar, from = bar.percent(), to](Node&, double progress) {
        bar.setPercent(std::lerp(from, to, progress));
    };
    bar.run(act::tween(seconds, move).ease("sineOut"));
}

void BossScreen::expand(bool expanded) {
    // Stores the new state and compares it with the old one, so asking for the present state
    // starts no animation.
    if (std::exchange(expanded_, expanded) == expanded) return;
    const auto run = [this](const char* name, const Action& action) {
        // A quick second tap would otherwise leave the opposite movements running together.
        view().get(name).stopActions();
        view().get(name).run(action);
    };
    run("ranking", expanded ? act::moveTo(0.3, {0, 0}).ease("bounceOut")
                            : act::moveTo(0.2, {0, 390}).ease("out:2"));
    run("ranking_bg", act::fadeTo(0.3, expanded ? 255 : 0));
    run("btn_expand", act::rotateTo(0.2, expanded ? 180 : 0).ease("backOut"));
}

}  // namespace game::challenge
