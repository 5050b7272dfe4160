#pragma once

#include "app/Registry.h"
#include "app/combat/Setups.h"
#include "app/combat/record/Wire.h"
#include "app/config/challenge/Eden.h"
#include "app/config/challenge/EdenRules.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/TeamRules.h"
#include "app/model/GameSettings.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/heroes/FormationData.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/battle/BattleController.h"
#include "app/module/campaign/Options.h"
#include "app/module/town/main/Options.h"
#include "proto/groupbattle.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/Trade.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "tests/app/Play.h"
#include "tests/app/StandIn.h"

namespace game::battle {

/// Three waves; long won by a player of level 30.
constexpr int64_t EASY_STAGE = 50020003;

/// A player with a full team that fits his level.
template <class Base>
class WithTeam : public Base {
protected:
    void enterWithTeam(int level = 30) { this->enterAt(level, server::fillTeam); }
};

/// What tests and shots of the battle share: a team, ways into fights, and the places around them.
template <class Base>
class WholeFights : public WithTeam<Base> {
protected:
    static std::vector<int64_t> lineUp() { return ixo.user->formation.pve.role_list; }
    static void setRole(const char* setting, const char* value) {
        ixo.sets->addToRole(setting, value);
    }

    static BattleController& scene() { return Base::template node<BattleController>("Battle"); }
    static bool isFighting() { return Base::shows("Battle") && scene().timeFlag(); }

    /// Until the first blows fall.
    void fight(BattleType type, BattleArgs args) {
        ixo.battle->enter(lineUp(), type, std::move(args));
        ASSERT_TRUE(this->until(isFighting));
    }

    void fightCats(BattleType type, CatType cat) {
        const EdenRow& gate = *gatesOf(*ixo.data, cat).front();
        fight(type, {.stage = gate.Stage_ID, .mode = GateArgs{gate.Eden_ID, 1}});
    }

    /// The player against somebody as strong.
    combat::BattleRecord duel() {
        return server::fightOut(this->role(), this->server.addPlayer("Bob", this->role().level()));
    }
    void replay(BattleType type, const combat::BattleRecord& record) {
        fight(type, {.stage = ARENA_STAGE,
                     .pvp_rcd = std::make_shared<combat::BattleRecord>(record),
                     .mode = DuelArgs{.pvpType = pvp::LADDER}});
    }

    /// Enters a group battle, and gives the record whose frames the server is to stream.
    combat::BattleRecord joinGroup() {
        this->server.answerWith(
            {{"groupbattle.loaded", [](const server::Role&) { return pb::P2pLoadingFinishResp(); }},
             {"groupbattle.skill",
              [](const server::Role&, const pb::P2pTouchReq&) { return pb::P2pTouchResp(); }},
             {"groupbattle.chat",
              [](const server::Role&, const pb::P2pChatReq&) { return pb::P2pChatResp(); }}});
        const int64_t stage = ixo.data->all<Team_WarRow>()[0].Stage_ID;
        const auto fought = combat::create_role_list_group_pve(
            {.tables = *ixo.data}, server::teamOf(this->role()), ixo.data->get<StageRow>(stage));
        std::vector<combat::Preview> units = fought->preview();
        for (combat::Preview& unit : units) unit.isSelf = unit.type == combat::UnitType::LEADER;
        combat::playToEnd(*fought);
        ixo.battle->enter({}, BattleType::FORM_TEAM,
                          {.stage = stage, .mode = GroupArgs{.preview = units}});
        return fought->get_rcd();
    }

    const StandIn<town::MainOptions> inTown{town::MAIN, ScreenKind::SCENE};
    const StandIn<campaign::PveOptions> onMap{campaign::PVE, ScreenKind::SCENE};
};

/// The same up to the result screens, for tests of what these are handed.
template <class Base>
class Fights : public WholeFights<Base> {
protected:
    const StandIn<ExpResultOptions> victory{BATTLE_EXP_RESULT};
    const StandIn<LoseOptions> defeat{BATTLE_LOSE};
    const StandIn<PvpWinOptions> duelResult{BATTLE_PVP_WIN};
};

}  // namespace game::battle
