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

Piece header(int64_t text) {
    return [text](RulerBaseController& ruler) { ruler.pushTextHeader(ixo.string(text)); };
}
Piece space(double height) {
    return [height](RulerBaseController& ruler) { ruler.pushSpaceLine(height); };
}
Piece numbered(int64_t text) {
    return [text](RulerBaseController& ruler) { ruler.parseIDString(ixo.string(text)); };
}
Piece paragraph(int64_t text, bool centered = false) {
    return [=](RulerBaseController& ruler) { ruler.pushTextLine(ixo.string(text), centered); };
}
/// A table of rewards, as wide as its widest row and that of its twin.
Piece ranks(Ranks table, Ranks twin = nullptr) {
    return [table, twin](RulerBaseController& ruler) {
        const std::vector<RankReward> rows = table(ruler);
        const size_t columns = std::max(mostItems(rows), twin ? mostItems(twin(ruler)) : 0);
        for (const RankReward& row : rows) {
            ruler.pushRankLine(row.items, row.label, columns);
            ruler.pushSpaceLine();
        }
    };
}

Body eden(int64_t rewards, int64_t rules) {
    return {header(206102), space(10),      paragraph(rewards, true),
            space(20),      header(206104), numbered(rules)};
}
Body ranked(int64_t rules, int64_t heading, Ranks table) {
    return {numbered(rules), space(20), header(heading), space(20), ranks(table)};
}

void influencePage(RulerBaseController& ruler) {
    constexpr int64_t FIRST_TITLE = 710000;
    constexpr int64_t PAGES[] = {100010172, 100010232, 100010173, 100010233, 100010234, 100010235};
    const int page = ruler.arguments(INF_RULER).type - 1;
    ruler.setTitle(ixo.string(FIRST_TITLE + page));
    if (page >= 0 && page < std::ssize(PAGES)) numbered(PAGES[page])(ruler);
}

// ---- where their rows come from ----------------------------------------------------------------

const pb::ActivityConf& confOf(const Controller& ruler) {
    const auto& sent = ruler.arguments(PAY_RANK_RULER).activity.message;
    return sent ? sent->reward_config() : pb::ActivityConf::default_instance();
}

void tokens(RulerBaseController& ruler) {
    for (const int64_t item : confOf(ruler).duishop_conf().showitems()) {
        ruler.pushCoin(item);
        ruler.pushSpaceLine(20);
    }
}

auto ladderRanks(const Controller&) { return ladderRewards(); }
auto cupRanks(const Controller&) { return cupRewards(); }
auto weddingBossRanks(const Controller&) { return weddingBossRewards(); }
auto worldBossRanks(const Controller& ruler) {
    return worldBossRewards(ruler.arguments(WORLD_BOSS_RANK_RULER).stage);
}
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
    ScreenName name;
    const char* module;
    int64_t title;
    Body body;
};
const Ruler RULERS[] = {
    {FIGHT_COMP_RULER, "CompFightRulerController", 207534, {numbered(207535)}},
    {MAIN_COMP_RULER, "CompMainRulerController", 207532, {numbered(207533)}},
    {TL_COMP_RULER, "CompTLRulerController", 207530, {numbered(207531)}},
    {CONGRESS_HALL_RULER, "CongressHallRulerController", 207201, {numbered(100008888)}},
    {DEVIL_TRIALS_RULER, "DevilTrialsRulerController", 206701, {numbered(206702)}},
    {EDEN_COIN_RULER, "EdenCoinRulerController", 206101, eden(206103, 206105)},
    {EDEN_EXP_RULER, "EdenExpRulerController", 206109, eden(206107, 206106)},
    {EDEN_RUN_RULER, "EdenRunRulerController", 206110, eden(206111, 206108)},
    {EDEN_DIAMOND_RULER, "EdenDiamondRulerController", 206112, eden(206113, 206114)},
    {EDEN_LIB_FIGHT_RULER, "EdenLibFightRulerController", 206116, eden(206103, 206115)},
    {EQUIP_CARD_RULER, "EquipCardRulerController", 207505, {numbered(100008545)}},
    {EQUIP_SUIT_RULER, "EquipSuitRulerController", 207507, {numbered(100001597)}},
    {GROUP_BATTLE_RULER, "GroupBattleRulerController", 206901, {numbered(206902)}},
    {GUILD_ARTIFACT_RULER, "GuildArtifactRulerController", 207504, {numbered(100008191)}},
    {GUILD_BOOTY_RULER, "GuildBootyRulerController", 207506, {numbered(100008546)}},
    {GUILD_PVE_RULER, "GuildPveRulerController", 207503, {numbered(100008050)}},
    {GUILD_PVP_REWARD_RULER,
     "GuildPvpRewardRulerController",
     207509,
     {header(400632), ranks(guildWarWins, guildWarLosses), header(400633),
      ranks(guildWarLosses, guildWarWins)}},
    {GUILD_PVP_RULER, "GuildPvpRulerController", 207508, {numbered(100009585)}},
    {GUILD_WELFARE_RULER, "GuildWelfareRulerController", 207510, {numbered(100001596)}},
    {HUNTING_RULER, "HuntingRulerController", 600241, {numbered(100008003)}},
    {INF_RULER, "InfRulerController", 710000, {influencePage}},
    {INHERIT_RULER, "InheritRulerController", 207536, {numbered(207537)}},
    {MARRIAGE_RULER,
     "MarriageMainRulerController",
     600358,
     {header(600361), numbered(600359), space(10), header(600362), numbered(600360)}},
    {MARRIAGE_BOSS_RULER, "MarriageRulerController", 600375,
     ranked(600376, 207003, weddingBossRanks)},
    {ODIN_RULER, "OdinRulerController", 100009964, {numbered(100009965)}},
    {ON_HOOK_RULER, "OnHookRulerController", 206301, {numbered(206302)}},
    {PAY_RANK_RULER, "PayRankRulerController", 206401, ranked(206402, 206403, activityRanks)},
    {POWER_RANK_RULER, "PowerRankRulerController", 206501, ranked(206502, 206503, activityRanks)},
    {PVP_CUP_RANK_RULER, "PvpCupRankRulerController", 207101, ranked(207102, 207103, cupRanks)},
    {PVP_RANK_RULER, "PvpRankRulerController", 206601, ranked(206602, 206603, ladderRanks)},
    {SCORE_RANK_RULER, "ScoreRankRulerUIController", 600043, ranked(600045, 206603, scoreRanks)},
    {SMELT_RULER,
     "SmeltRulerController",
     207401,
     {header(206201), space(10), numbered(206202), space(40), header(206211), space(10),
      numbered(206212), space(40), header(207301), space(10), numbered(207302)}},
    {TALENT_RULER, "TalentRulerController", 207501, {numbered(207502)}},
    {TIBBO_SHOP_RULER,
     "TibboShopRulerUIController",
     600046,
     {paragraph(600047), space(40), tokens}},
    {TOWER_RULER, "TowerRulerController", 206801, {numbered(206802)}},
    {WORLD_BOSS_RANK_RULER, "WorldBossRankRulerController", 207001,
     ranked(207002, 207003, worldBossRanks)},
    {FORGE_RULER, "ForgeRulerController", 206201, {numbered(206202)}},
    {PET_REBIRTH_RULER, "PetRebirthRulerController", 207301, {numbered(207302)}},
};

class RulerController : public RulerBaseController {
    void createRuler() override {
        const Ruler& ruler = *std::ranges::find(RULERS, row().name, &Ruler::name);
        setTitle(ixo.string(ruler.title));
        for (const Piece& piece : ruler.body) piece(*this);
    }
};

/// A row of the screen table points to its path.
const std::deque<std::string> paths = [] {
    std::deque<std::string> paths;
    for (const Ruler& ruler : RULERS) {
        paths.push_back(std::string("app.module.common.rulers.") + ruler.module);
        Screens{{.name = ruler.name,
                 .path = paths.back().c_str(),
                 .layout = "View/Common/RulerBaseUI.csb",
                 .make = screen<RulerController>}};
    }
    return paths;
}();

}  // namespace

}  // namespace game::common
