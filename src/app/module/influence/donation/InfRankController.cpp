/*
 * Ranks factions and players on two tabs by their total contribution. Choosing a tab shows its
 * list and requests the ranking, and the answer fills that list through fillFaction or fillPlayer,
 * which share fillRow. tick also watches for the end of the war.
 */
#include "app/module/influence/donation/InfRankController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/Rank.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"

namespace game::influence {

namespace {

constexpr int FACTIONS_TAB = 1, PLAYERS_TAB = 2;

// The index counts from 0 and the displayed rank from 1, so index 0 is shown as rank 1.
void fillRow(View& row, const WarRank& entry, int index, int faction, bool own) {
    common::rankIn(row.get("rank"), index + 1,
                   {.medal = "View/PvpUI/pvp_rank1_rank{1}.png", .font = "lv_char"});
    row.get("own").setVisible(own);
    showEmblem(row.get("emblem"), faction);
    write(row, "lab_faction", InfluenceState::getInfNameData(faction));
    write(row, "lab_given", std::to_string(entry.total_contribute));
}

void fillFaction(View& row, const WarRank& entry, int index) {
    fillRow(row, entry, index, entry.index, entry.index == war().role_data.index);
    write(row, "lab_level", std::to_string(entry.level) + ixo.text("influence.rank_level_gap"));
}

void fillPlayer(View& row, const WarRank& entry, int index) {
    // A ranked player may have no snap. His faction then falls back to 0, his head is hidden and a
    // general word replaces his name, while rank and contribution still show.
    const WarSnap* snap = war().snapOf(entry.username);
    fillRow(row, entry, index, snap ? snap->index : 0, isPlayer(entry.username));
    row.get("head").setVisible(snap);
    if (snap) common::charIconIn(row.get("head"), {.data = headWithStars(*snap)});
    write(row, "lab_name", snap ? snap->nickname : ixo.text("influence.somebody"), 190);
}

}  // namespace

InfRankController::InfRankController()
    : InfSubController({.title = "View/Common/txt/common_txt_navi_rank.png", .toRanks = false}) {}

void InfRankController::viewDidLoad() {
    // The returned pointer refers to a list placed inside the view, so the controller keeps it
    // without owning it.
    const auto listOf = [this](const char* holder, const char* layout) {
        return &common::listIn<WarRank>(
            view().get(holder).get("list"),
            {.layout = layout, .empty = ixo.text("influence.no_ranks")});
    };
    factions_ = listOf("factions", "View/Influence/InfRankCell.csb");
    factions_->fill = fillFaction;
    players_ = listOf("players", "View/Influence/InfRankPlayerCell.csb");
    players_->fill = fillPlayer;
    tabs_ =
        &common::tabsIn(view().get("tabs"),
                        {.titles = {ixo.text("influence.factions"), ixo.text("influence.players")},
                         .changed = [this](int tab) { showTab(tab); }});
    view().click("btn_reward", [] { ixo.game->openUI(INF_REWARD, {RewardOptions::RANKS}); });
}

void InfRankController::init() {
    InfSubController::init();
    // No ranking is requested here directly: the first one depends on this selection reaching
    // showTab through the changed callback.
    tabs_->select(FACTIONS_TAB);
}

void InfRankController::tick() {
    InfSubController::tick();
    // The exchange sets resultsShown and returns its former value, so the code below runs once
    // until the flag is cleared elsewhere. The status is tested first, which leaves the flag
    // untouched before the results stage.
    if (war().status != WarStatus::RESULTS || std::exchange(war().resultsShown, true)) return;
    // The war has ended meanwhile: ask until when its results stay.
    if (war().openTime <= ixo.time->nowtime()) war().getInfo({}, true);
}

void InfRankController::showTab(int tab) {
    const bool players = tab == PLAYERS_TAB;
    view().get("players").setVisible(players);
    view().get("factions").setVisible(!players);
    // The list is captured with the request, so a late answer fills the list it was asked for even
    // if the user has changed tabs meanwhile.
    war().getRankList(
        players ? InfluenceData::PLAYERS : InfluenceData::FACTIONS,
        weakly(this, [list = players ? players_ : factions_](std::vector<WarRank> ranks) {
            list->show(std::move(ranks));
        }));
}

}  // namespace game::influence
