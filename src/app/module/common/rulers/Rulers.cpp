/*
 * Builds the rule pop-ups from one table, RULERS. A row names a screen and its title and holds a
 * body of pieces, small functions that each push something onto the list of the pop-up they are
 * given. RulerController serves every row: at an opening it finds its row by screen name, sets the
 * title and runs the pieces in order. Texts, reward tables and opening arguments are read only
 * when a piece runs, because the table itself is filled during static initialisation. The last
 * constant, paths, registers a screen for each row and so has to come after RULERS.
 */
#include <deque>
#include <functional>

#include "app/Registry.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/common/rulers/RankRewards.h"
#include "app/module/common/rulers/RulerBaseController.h"
#include "proto/activity.pb.h"

namespace game::common {

namespace {

// ---- what a pop-up is made of ------------------------------------------------------------------

using Piece = std::function<void(RulerBaseController&)>;
using Body = std::vector<Piece>;
using Ranks = std::vector<RankReward> (*)(const Controller&);

// Like the other makers below, this captures just the name of the text. The lookup happens when
// the piece runs, so building RULERS needs no loaded texts.
Piece header(TextName text) {
    return [text](RulerBaseController& ruler) { ruler.pushTextHeader(ixo.text(text)); };
}
Piece space(double height) {
    return [height](RulerBaseController& ruler) { ruler.pushSpaceLine(height); };
}
// One piece can give many list entries, since parseIDString splits the text into lines and numbers
// them from 1.
Piece numbered(TextName text) {
    return [text](RulerBaseController& ruler) { ruler.parseIDString(ixo.text(text)); };
}
Piece paragraph(TextName text, bool centered = false) {
    return [=](RulerBaseController& ruler) { ruler.pushTextLine(ixo.text(text), centered); };
}
/// A table of rewards, as wide as its widest row and that of its twin.
Piece ranks(Ranks table, Ranks twin = nullptr) {
    // The table is called anew at each opening, so its rows follow the arguments of that opening.
    return [table, twin](RulerBaseController& ruler) {
        const std::vector<RankReward> rows = table(ruler);
        // Two tables that name each other as twin line up: if the widest row holds 4 items in one
        // and 2 in the other, both get 4 columns. Without a twin the second width is 0 and the
        // table's own widest row decides.
        const size_t columns = std::max(mostItems(rows), twin ? mostItems(twin(ruler)) : 0);
        for (const RankReward& row : rows) {
            ruler.pushRankLine(row.items, row.label, columns);
            ruler.pushSpaceLine();
        }
    };
}

// The common shape of the Eden pop-ups. The rewards are one centred paragraph, which isn't
// wrapped, while the rules are split into numbered lines.
Body eden(TextName rewards, TextName rules) {
    return {header("rules.rewards_header"), space(10),      paragraph(rewards, true), space(20),
            header("rules.rules_header"),   numbered(rules)};
}
// The common shape of the ranking pop-ups: rules first, then a heading over the reward table. The
// table has no twin, so its own widest row sets the columns.
Body ranked(TextName rules, TextName heading, Ranks table) {
    return {numbered(rules), space(20), header(heading), space(20), ranks(table)};
}

// Used as a piece in its own right, for the one screen whose title and text depend on the argument
// it is opened with. It replaces the title that createRuler has just taken from the row.
void influencePage(RulerBaseController& ruler) {
    constexpr TextName PAGES[] = {"rules.influence_war",         "rules.influence_field_mines",
                                  "rules.influence_great_mines", "rules.influence_world_log",
                                  "rules.influence_donations",   "rules.influence_boxes"};
    // Types count from 1 and pages from 0: type 3 gives page 2, so the title is
    // "rules.influence_title_2" and the text "rules.influence_great_mines".
    const int page = int(ruler.arguments(INF_RULER).type) - 1;
    ruler.setTitle(ixo.text("rules.influence_title_" + std::to_string(page)));
    // A type outside 1 to 6 adds no text. The piece is made and run on the spot, as the choice
    // can't be made when the table is filled.
    if (page >= 0 && page < std::ssize(PAGES)) numbered(PAGES[page])(ruler);
}

// ---- where their rows come from ----------------------------------------------------------------

const pb::ActivityConf& confOf(const Controller& ruler) {
    // The pop-ups for power ranking, summon ranking and the token shop come through here as well,
    // so they too have their activity read from the arguments of PAY_RANK_RULER.
    const auto& sent = ruler.arguments(PAY_RANK_RULER).activity.message;
    // The default instance of a protobuf message lives as long as the program, so a reference to
    // it can be returned. Its lists are empty, so without a message tokens pushes nothing.
    return sent ? sent->reward_config() : pb::ActivityConf::default_instance();
}

// Has the signature of a piece and stands in a body without a maker. The gap of 20 follows each
// item, the last one included.
void tokens(RulerBaseController& ruler) {
    for (const int64_t item : confOf(ruler).duishop_conf().showitems()) {
        ruler.pushCoin(item);
        ruler.pushSpaceLine(20);
    }
}

// Ranks is a plain function pointer, so these wrappers bring the reward functions to one signature
// and can't capture anything. Their deduced return type has to stay a vector of RankReward, or
// they no longer fit.
auto ladderRanks(const Controller&) { return ladderRewards(); }
auto cupRanks(const Controller&) { return cupRewards(); }
auto weddingBossRanks(const Controller&) { return weddingBossRewards(); }
auto worldBossRanks(const Controller& ruler) {
    return worldBossRewards(ruler.arguments(WORLD_BOSS_RANK_RULER).stage);
}
// Wins and losses differ only in the flag. Both read the level from the same arguments, so the two
// tables of that pop-up belong to the same level.
auto guildWarWins(const Controller& ruler) {
    return guildWarRewards(ruler.arguments(GUILD_PVP_REWARD_RULER).level, true);
}
auto guildWarLosses(const Controller& ruler) {
    return guildWarRewards(ruler.arguments(GUILD_PVP_REWARD_RULER).level, false);
}
auto activityRanks(const Controller& ruler) { return activityRewards(confOf(ruler)); }
auto scoreRanks(const Controller& ruler) { return scoreRewards(confOf(ruler)); }

// ---- the pop-ups -------------------------------------------------------------------------------

struct Ruler {
    // The key by which RulerController finds its row. It has to be unique, since the search stops
    // at the first match.
    ScreenName name;
    // The last part of the screen's path, appended to a common prefix when the row is registered.
    const char* module;
    TextName title;
    Body body;
};
// Has to stand above paths, which loops over it: constants of one source file are initialised in
// the order in which they are written. The order of the rows has no meaning.
const Ruler RULERS[] = {
    {FIGHT_COMP_RULER,
     "CompFightRulerController",
     "rules.competition_season_title",
     {numbered("rules.competition_season")}},
    {MAIN_COMP_RULER,
     "CompMainRulerController",
     "rules.competition_team_title",
     {numbered("rules.competition_team")}},
    {TL_COMP_RULER,
     "CompTLRulerController",
     "rules.competition_joining_title",
     {numbered("rules.competition_joining")}},
    {CONGRESS_HALL_RULER,
     "CongressHallRulerController",
     "rules.guild_hall_title",
     {numbered("rules.guild_donations")}},
    {DEVIL_TRIALS_RULER,
     "DevilTrialsRulerController",
     "rules.trials_title",
     {numbered("rules.devil_trials")}},
    {EDEN_COIN_RULER, "EdenCoinRulerController", "rules.coin_cat_title",
     eden("rules.cat_gate_rewards", "rules.coin_cat")},
    {EDEN_EXP_RULER, "EdenExpRulerController", "rules.scholar_cat_title",
     eden("rules.scholar_cat_rewards", "rules.scholar_cat")},
    {EDEN_RUN_RULER, "EdenRunRulerController", "rules.courier_cat_title",
     eden("rules.courier_cat_rewards", "rules.courier_cat")},
    {EDEN_DIAMOND_RULER, "EdenDiamondRulerController", "rules.diamond_cat_title",
     eden("rules.diamond_cat_rewards", "rules.diamond_cat")},
    {EDEN_LIB_FIGHT_RULER, "EdenLibFightRulerController", "rules.cat_lab_title",
     eden("rules.cat_gate_rewards", "rules.cat_lab")},
    {EQUIP_CARD_RULER,
     "EquipCardRulerController",
     "rules.equip_cards_title",
     {numbered("rules.equip_cards")}},
    {EQUIP_SUIT_RULER,
     "EquipSuitRulerController",
     "rules.equip_sets_title",
     {numbered("rules.equip_sets")}},
    {GROUP_BATTLE_RULER,
     "GroupBattleRulerController",
     "rules.city_defence_title",
     {numbered("rules.city_defence")}},
    {GUILD_ARTIFACT_RULER,
     "GuildArtifactRulerController",
     "rules.guild_artifacts_title",
     {numbered("rules.guild_artifacts")}},
    {GUILD_BOOTY_RULER,
     "GuildBootyRulerController",
     "rules.guild_treasury_title",
     {numbered("rules.guild_treasury")}},
    {GUILD_PVE_RULER,
     "GuildPveRulerController",
     "rules.guild_campaign_title",
     {numbered("rules.guild_campaign")}},
    {GUILD_PVP_REWARD_RULER,
     "GuildPvpRewardRulerController",
     "rules.guild_war_rewards_title",
     {header("rules.guild_war_win_header"), ranks(guildWarWins, guildWarLosses),
      header("rules.guild_war_defeat_header"), ranks(guildWarLosses, guildWarWins)}},
    {GUILD_PVP_RULER,
     "GuildPvpRulerController",
     "rules.war_room_title",
     {numbered("rules.guild_war")}},
    {GUILD_WELFARE_RULER,
     "GuildWelfareRulerController",
     "rules.guild_kitchen_title",
     {numbered("rules.guild_kitchen")}},
    {HUNTING_RULER,
     "HuntingRulerController",
     "rules.hunting_title",
     {numbered("rules.hunting_ground")}},
    {INF_RULER, "InfRulerController", "rules.influence_title_0", {influencePage}},
    {INHERIT_RULER,
     "InheritRulerController",
     "rules.heirlooms_title",
     {numbered("rules.heirlooms_text")}},
    {MARRIAGE_RULER,
     "MarriageMainRulerController",
     "rules.marriage_title",
     {header("rules.how_to_marry_header"), numbered("rules.how_to_marry"), space(10),
      header("rules.how_to_stay_married_header"), numbered("rules.how_to_stay_married")}},
    {MARRIAGE_BOSS_RULER, "MarriageRulerController", "rules.wedding_boss_title",
     ranked("rules.wedding_boss", "rules.boss_rewards_by_rank", weddingBossRanks)},
    {ODIN_RULER,
     "OdinRulerController",
     "rules.equipment_exchange_title",
     {numbered("rules.equipment_exchange")}},
    {ON_HOOK_RULER, "OnHookRulerController", "rules.garden_title", {numbered("rules.garden_text")}},
    {PAY_RANK_RULER, "PayRankRulerController", "rules.recharge_ranking_title",
     ranked("rules.recharge_ranking", "rules.recharge_rewards_by_rank", activityRanks)},
    {POWER_RANK_RULER, "PowerRankRulerController", "rules.power_ranking_title",
     ranked("rules.power_ranking", "rules.power_rewards_by_rank", activityRanks)},
    {PVP_CUP_RANK_RULER, "PvpCupRankRulerController", "rules.cup_title",
     ranked("rules.daily_cup", "rules.cup_rewards_header", cupRanks)},
    {PVP_RANK_RULER, "PvpRankRulerController", "rules.ladder_title",
     ranked("rules.arena_ladder", "rules.rewards_by_rank", ladderRanks)},
    {SCORE_RANK_RULER, "ScoreRankRulerUIController", "rules.star_summon_title",
     ranked("rules.summon_ranking", "rules.rewards_by_rank", scoreRanks)},
    {SMELT_RULER,
     "SmeltRulerController",
     "rules.smelter_title",
     {header("rules.forge_title"), space(10), numbered("rules.forge_text"), space(40),
      header("rules.melt_title"), space(10), numbered("rules.smelter_text"), space(40),
      header("rules.companion_rebirth_title"), space(10), numbered("rules.companion_rebirth")}},
    {TALENT_RULER,
     "TalentRulerController",
     "rules.talents_title",
     {numbered("rules.talents_text")}},
    {TIBBO_SHOP_RULER,
     "TibboShopRulerUIController",
     "rules.token_shop_title",
     {paragraph("rules.token_shop"), space(40), tokens}},
    {TOWER_RULER, "TowerRulerController", "rules.tower_title", {numbered("rules.lantern_tower")}},
    {WORLD_BOSS_RANK_RULER, "WorldBossRankRulerController", "rules.world_boss_title",
     ranked("rules.world_boss", "rules.boss_rewards_by_rank", worldBossRanks)},
    {FORGE_RULER, "ForgeRulerController", "rules.forge_title", {numbered("rules.forge_text")}},
    {PET_REBIRTH_RULER,
     "PetRebirthRulerController",
     "rules.companion_rebirth_title",
     {numbered("rules.companion_rebirth")}},
};

// Has no state of its own, so one class can serve all rows. What it shows depends only on the name
// of the screen it was made for.
class RulerController : public RulerBaseController {
    void createRuler() override {
        // The result is used without a check for the end, which holds because the screens that
        // make this class are registered from RULERS itself. Registering it elsewhere under a name
        // without a row would break this.
        const Ruler& ruler = *std::ranges::find(RULERS, row().name, &Ruler::name);
        // Set before the pieces run, so that a piece can still replace it, as influencePage does.
        setTitle(ixo.text(ruler.title));
        for (const Piece& piece : ruler.body) piece(*this);
    }
};

/// A row of the screen table points to its path.
const std::deque<std::string> paths = [] {
    // A deque, because adding to its end leaves the earlier strings where they are. A growing
    // vector could move them and leave the registered path pointers dangling.
    std::deque<std::string> paths;
    for (const Ruler& ruler : RULERS) {
        paths.push_back(std::string("app.module.common.rulers.") + ruler.module);
        // The temporary is gone at once, so building it has to do the registering. FORGE_RULER,
        // for example, gets the path "app.module.common.rulers.ForgeRulerController".
        Screens{{.name = ruler.name,
                 .path = paths.back().c_str(),
                 .layout = "View/Common/RulerBaseUI.csb",
                 .make = screen<RulerController>}};
    }
    // Whether the return is elided or moves the deque, the strings stay in place, so the pointers
    // handed out above hold.
    return paths;
}();

}  // namespace

}  // namespace game::common
