/*
 * Times two guild screens on data put straight into the player's model instead of being played
 * for. The territory benchmark fills a field with fighters, opens its screen and then pushes
 * fights through the same handlers in the war service, timing the frame that follows each batch.
 * The chapter benchmark builds a campaign from the config tables, opens its map and refreshes it
 * over and over. In both, the model must be filled before the screen opens, since the screen is
 * given the territory or the chapter's id.
 */
#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/campaign/Stage.h"
#include "app/config/guild/Fortress_gh.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Scene.h"
#include "app/services/guild/TerritoryWar.h"
#include "proto/guild_war.pb.h"

namespace {

using namespace game;

constexpr int FIGHTERS = 100;
constexpr int64_t DEFENDERS = 1, ATTACKERS = 2;

// The number alone decides who it is: 7 is always fighter_7 of the defenders, 8 always fighter_8
// of the attackers. A second arrival with the same number is thus the same fighter again, with a
// newer time of entry.
pb::GroupFightChangeFieldNotify arrival(int number) {
    pb::GroupFightChangeFieldNotify notify;
    pb::GroupFighter& fighter = *notify.mutable_role_info();
    fighter.set_username("fighter_" + std::to_string(number));
    fighter.set_nickname("Fighter " + std::to_string(number));
    fighter.set_groupid(number % 2 ? DEFENDERS : ATTACKERS);
    fighter.set_groupname(number % 2 ? "Moths" : "Lamplighters");
    fighter.set_level(number);
    fighter.set_field_id(int(PvpField::FRONT));
    fighter.set_enter_time(ixo.time->serverTime().seconds);
    return notify;
}

/// A frame of a field with 100 fighters, in which so many fights are pushed. Each moves somebody to
/// the top of a list, so that all its rows change; one a frame are 60 a second.
void TerritoryFrame(benchmark::State& state) {
    LocalGame game;
    game.enterAt(30);
    GuildData& guild = ixo.user->guild;
    guild.DEBUG_FIGHT = true;
    guild.territory = std::make_shared<GuildTerritory>(
        GuildTerritory{.guild = DEFENDERS, .field = PvpField::FRONT});
    for (int64_t npc = PVP_NPC_FRONT_GATE; npc <= PVP_NPC_BASE; ++npc)
        guild.territory->npc_list.push_back({npc, 1, 1000, 1000});
    for (int number = 0; number < FIGHTERS; ++number) war::onGuildPvpMove(arrival(number));
    ixo.game->openUI(guild::GUILD_PVP_TERRITORY, {guild.territory});
    Sandbox::frames(60);
    int pushes = 0;
    for (auto _ : state) {
        for (int i = 0; i < state.range(0); ++i) {
            // The pushes go round the fighters already there: push 99 moves fighter 99, push 100
            // fighter 0, so the field stays at 100 however long it runs.
            pb::GroupFightBattleNotify notify;
            *notify.mutable_change_field_notify() = arrival(++pushes % FIGHTERS);
            pb::GroupFightLife& life = *notify.add_char_list();
            life.set_npc_id(PVP_NPC_FRONT_GATE);
            life.set_max_hp(1000);
            // Stays between 1 and the maximum of 1000, and differs from one push to the next: push
            // 999 gives 1000, push 1000 gives 1. The gate never falls to 0.
            life.set_cur_hp(1 + pushes % 1000);
            war::onGuildPvpBattle(notify);
        }
        Sandbox::frames(1);
    }
}
BENCHMARK(TerritoryFrame)
    ->ArgName("pushes")
    ->Arg(0)
    ->Arg(1)
    ->Arg(10)
    ->Unit(benchmark::kMillisecond);

/// The largest chapter with all its stages open, built anew. "lives" counts the monsters whose
/// attributes were worked out, however often it is drawn.
void GuildChapterMap(benchmark::State& state) {
    LocalGame game;
    game.enterAt(30);
    const auto& chapters = ixo.data->all<Fortress_ghRow>();
    const Fortress_ghRow& chapter = chapters[chapters.size() - 1];
    GuildCampaign& campaign = ixo.user->guild.pve.emplace();
    auto& stages = campaign.fortress_list.emplace_back().stage_list;
    for (const int64_t id : chapter.STAGE_LIST) {
        stages.push_back({.stage_id = id, .status = STAGE_SMOULDERING});
        // Each wave lists its monsters by id. Entries of 0 or less name no monster and are left
        // out; one that occurs twice is added twice.
        for (const auto& wave : ixo.data->get<Stage_ghRow>(id).Monster_List)
            for (const int64_t monster : wave)
                if (monster > 0) stages.back().monsters.push_back({.monster_id = monster});
    }
    auto& map = dynamic_cast<guild::PveScreen&>(
        *ixo.game->openUI(guild::GUILD_PVE_MAP, {.fortress = chapter.ID}));
    for (auto _ : state) map.refresh();
    state.counters["lives"] = double(campaign.lives.size());
}
BENCHMARK(GuildChapterMap)->Unit(benchmark::kMillisecond);

}  // namespace
