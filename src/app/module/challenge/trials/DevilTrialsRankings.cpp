/*
 * Shows the day's damage ranking, the team of one player in it, and the rewards that the ranks
 * earn. fetchTrialRanking() gets the list from the server and hands it parsed to its caller. A tap
 * on a cell opens the player's screen with the entry and its rank, and that screen asks the server
 * for the rest unless the player is looking at himself. The rewards screen sends no request: it
 * needs the ranking in its arguments and takes the tiers from the config tables.
 */
#include "app/module/challenge/trials/DevilTrialsRankings.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/arena/RankingType.h"
#include "app/config/challenge/BossRules.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/BossParsing.h"
#include "app/model/heroes/AccountParsing.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/heroes/TeamParsing.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/challenge/trials/TrialScreen.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/Rank.h"
#include "app/module/common/players/TeamIcons.h"
#include "engine/base/Weakly.h"
#include "engine/text/DigitStrip.h"
#include "proto/lookup.pb.h"
#include "proto/rank.pb.h"

namespace game::challenge {

using namespace engine;

namespace {

// A figure already in the holder is given the new look instead of a second one being loaded on top
// of it, so this can be called again for the same cell or screen.
void showFigure(Node& holder, const CharacterLook& look) {
    if (auto* figure = common::childOf<Character>(holder)) return figure->setData(look);
    loadRole(look, Facing::RIGHT, holder, {.showBase = true, .onlyIdle = true});
}

void fillRankCell(View& cell, const DamageRanking::Entry& entry, int index) {
    common::write(cell, "name", entry.role.snap.nickname, cell.width() - 24);
    showFigure(cell.get("figure"), lookOf(entry.role.snap));
    common::write(cell, "damage", std::to_string(entry.damage), cell.width() - 24);
    cell.get("own").setVisible(isPlayer(entry.role.username));
    // The index counts from 0 and ranks from 1, so the first cell gets rank 1.
    common::rankIn(cell.get("rank"), index + 1,
                   {.medal = "View/Pve/pve_deviltrials_rank_no_{1}.png"});
}

}  // namespace

// The indices count from 1 and include both ends. The callback is kept until the answer arrives,
// so a caller that captures itself has to guard against being gone by then, as the screens do with
// weakly().
void fetchTrialRanking(std::function<void(const DamageRanking&)> done) {
    pb::RankReq req;
    req.set_type(int(RankingType::DEVIL_TRIALS));
    req.set_start_idx(1);
    req.set_end_idx(50);
    sendRequest("get.rank.list", req, {}, [done = std::move(done)](const pb::RankResp& resp) {
        done(parseDevilTrialRankInfo(resp.deviltrial()));
    });
}

// ---- the ranking -------------------------------------------------------------------------------

DevilTrialsRankUIController::DevilTrialsRankUIController()
    : SubController({.title = TRIALS_TITLE, .clean = true}) {}

void DevilTrialsRankUIController::viewDidLoad() {
    list_ = &common::listIn<DamageRanking::Entry>(view().get("list"),
                                                  {.layout = "View/Pve/DevilTrialsRankCell.csb",
                                                   .gap = 0,
                                                   .sideways = true,
                                                   .empty = ixo.text("challenge.nobody_yet")});
    list_->fill = fillRankCell;
    list_->tapped = [](const DamageRanking::Entry& entry, int index) {
        ixo.game->openUI(PVE_DEVIL_TRIALS_RANK_INFO, {entry, index + 1});
    };
}

void DevilTrialsRankUIController::init() {
    fetchTrialRanking(weakly(this, [this](const DamageRanking& ranking) {
        // The damage is the total that the opener summed up and passed in; only the rank and the
        // list come from the answer.
        const int64_t damage = arguments(PVE_DEVIL_TRIALS_RANK).info.total_damage;
        view().get<Label>("lab_damage").setText(std::to_string(damage));
        view().get<Label>("lab_rank").setText(std::to_string(ranking.rank));
        list_->show(ranking.list);
    }));
}

// ---- one player --------------------------------------------------------------------------------

void DevilTrialsRankInfoUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
}

void DevilTrialsRankInfoUIController::init() {
    const RoleBaseInfo& whom = arguments(PVE_DEVIL_TRIALS_RANK_INFO).info.role;
    const UserInfoCache& own = *ixo.user;
    // The player's own data is at hand in the cache, so no request is made. An entry without a
    // username is treated as the player too.
    if (whom.username.empty() || isPlayer(whom.username))
        return refresh(lookOf(own.leader), own.role.group_data.name, own.formation.pve,
                       {own.pets.list.begin(), own.pets.list.end()});

    pb::GetRoleBaseReq req;
    req.set_username(whom.username);
    nets.ask("role.get.base", req,
             [self = shared(this), name = whom.username](const pb::GetRoleBaseResp& resp) {
                 // The arguments may name another player by the time the answer arrives. Without
                 // this check, one player's team would appear under another's name, because
                 // refresh() reads the name, level and rank from the arguments.
                 if (name != self->arguments(PVE_DEVIL_TRIALS_RANK_INFO).info.role.username) return;
                 // A player without a guild gets an empty one, as parseLeader() wants a guild in
                 // any case. The guild name on the screen comes from the answer's groupname
                 // instead.
                 const RoleGuild guild = parseAccount(resp).group.value_or(RoleGuild());
                 self->refresh(lookOf(parseLeader(resp.leader(), guild)), resp.groupname(),
                               parseFormation(resp.zhenxing()),
                               parseZhenXingPetBaseInfoList(resp.pets()));
             });
}

// Serves both the cached and the fetched data. Name, level and rank are those of the ranking
// entry, while power, figure, guild and companions come from what is passed in.
void DevilTrialsRankInfoUIController::refresh(const CharacterLook& leader, const std::string& guild,
                                              const Formation& team,
                                              const std::vector<CharacterRecord>& pets) {
    const auto& [entry, rank] = arguments(PVE_DEVIL_TRIALS_RANK_INFO);
    view().get<Label>("lab_name").setText(entry.role.snap.nickname);
    view().get<Label>("lab_level").setText(std::to_string(entry.role.snap.level));
    view().get<Label>("lab_rank").setText(std::to_string(rank));
    view().get<Label>("lab_guild").setText(guild.empty() ? ixo.text("challenge.no_guild") : guild);
    view().get<DigitStrip>("power").setText(std::to_string(team.power));
    showFigure(view().get("figure"), leader);

    std::vector<IconData> places;
    for (const int64_t id : team.role_list) {
        // The team holds only ids, so each is looked up among the pets for its full record. One
        // that isn't found still gets an icon, made from the id alone. The leader is left out,
        // having the large figure.
        const auto pet = std::ranges::find(pets, id, &CharacterRecord::id);
        if (id != LEADER) places.push_back(pet == pets.end() ? iconOf(id) : iconOf(*pet));
    }
    // Also cuts off whatever goes beyond the places there are.
    places.resize(common::COMPANION_PLACES);  // the empty ones show as well
    common::showCompanions(view(), places);
}

// ---- the rewards -------------------------------------------------------------------------------

void DevilTrialsRuleUIController::viewDidLoad() {
    // Only the first ten tiers are listed, in table order. The player's own tier is looked up
    // separately in init(), so it shows even when it lies further down.
    constexpr size_t ROWS = 10;
    view().click("btn_close", [this] { popSelf(false); });
    auto& list = common::listIn<PVE_Damage_PaimingRow>(
        view().get("tiers"), {.layout = "View/Pve/DevilTrialsRuleCell.csb"});
    list.fill = [](View& cell, const PVE_Damage_PaimingRow& tier, int) {
        common::rankIn(cell.get("rank"), tier.Paiming.from);
        common::fillRewardSlots(cell, "item_", iconsOf(tier.Item));
    };
    std::vector<PVE_Damage_PaimingRow> tiers;
    for (const auto& tier : ixo.data->all<PVE_Damage_PaimingRow>())
        if (tiers.size() < ROWS) tiers.push_back(tier);
    list.show(std::move(tiers));
}

void DevilTrialsRuleUIController::init() {
    const int rank = arguments(PVE_DEVIL_TRIALS_RULE).data.rank;
    const PVE_Damage_PaimingRow& tier = trialRankReward(*ixo.data, rank);
    // A tier without a positive end covers a single rank or has no upper bound to print: {4, 10}
    // reads "4-10", while {1, 0} reads just "1".
    const auto [first, last] = tier.Paiming;
    view().get<Label>("lab_rank").setText(std::to_string(rank));
    view()
        .get<Label>("lab_tier")
        .setText(
            ixo.text("challenge.keep_rank", formatText(last > 0 ? "{1}-{2}" : "{1}", first, last)));
    common::rewardsIn(view().get("own_items"), iconsOf(tier.Item), {.scale = 0.8});
}

}  // namespace game::challenge
