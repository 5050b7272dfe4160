/*
 * Holds the table that gives each battle type its family, its field, its overlay and the four
 * functions that carry it from entry to way back. The registered Switch starts a battle with the
 * row's enter function and ends it with settle, while wayBack is called later, from the result
 * screens. One BattleArgs object is shared through these steps, so what an entry stores there can
 * be read by the settlement. A new type needs a row here, or its first lookup throws.
 */
#include "app/module/battle/flow/BattleKinds.h"

#include <algorithm>
#include <stdexcept>

#include "app/Service.h"
#include "app/module/battle/flow/Entries.h"
#include "app/module/battle/flow/Settlements.h"
#include "app/module/battle/flow/Sides.h"
#include "app/module/battle/flow/WaysBack.h"

namespace game::battle {

namespace {

using enum BattleType;
using enum BattleKind::Family;
using enum BattleKind::Field;
using enum BattleKind::Overlay;

// clang-format off
constexpr BattleKind KINDS[] = {
    {PVE,              SIMULATED, SCROLLING, NO_OVERLAY, enter::campaign,     sides::stage,        settle::campaign,     back::campaign},
    {CLIMB_TOWER,      SIMULATED, STILL,     NO_OVERLAY, enter::stage,        sides::tower,        settle::tower,        back::tower},
    {PVP,              REPLAYED,  STILL,     NO_OVERLAY, enter::ladder,       sides::record,       settle::duel,         back::arena},
    {DEVIL_TRIALS,     SIMULATED, STILL,     DAMAGE,     enter::stage,        sides::devil,        settle::devil,        back::devil},
    {CAT_COIN,         SIMULATED, STILL,     DAMAGE,     enter::stage,        sides::stage,        settle::catCoin,      back::edenGate<1>},
    {WORLD_BOSS,       SIMULATED, STILL,     DAMAGE,     enter::stage,        sides::worldBoss,    settle::worldBoss,    back::worldBoss},
    {CAT_EXP,          SIMULATED, STILL,     DAMAGE,     enter::stage,        sides::stage,        settle::catExp,       back::edenGate<2>},
    {CAT_RUN,          SIMULATED, SCROLLING, DAMAGE,     enter::stage,        sides::stage,        settle::catRun,       back::edenGate<7>},
    {FORM_TEAM,        STREAMED,  SCROLLING, GROUP,      enter::atOnce,       sides::stream,       settle::group,        back::hub},
    {CAT_DIAMOND,      SIMULATED, STILL,     DAMAGE,     enter::stage,        sides::stage,        settle::catDiamond,   back::edenGate<3>},
    {GUILD_PVE,        SIMULATED, SCROLLING, NO_OVERLAY, enter::guildStage,   sides::guildStage,   settle::guildStage,   back::guildStage},
    {FRIEND_FIGHT,     REPLAYED,  STILL,     NO_OVERLAY, enter::friendFight,  sides::record,       settle::duel,         back::friends},
    {HUNTING,          REPLAYED,  STILL,     NO_OVERLAY, enter::hunt,         sides::record,       settle::hunt,         back::hunt},
    {CAT_FRAGMENT,     SIMULATED, STILL,     NO_OVERLAY, enter::stage,        sides::catLab,       settle::catLab,       back::edenGate<3>},
    {GUILD_PVP,        REPLAYED,  STILL,     NO_OVERLAY, enter::guildWar,     sides::record,       settle::guildWar,     back::guildWar},
    {GUILD_PVP_REPLAY, REPLAYED,  STILL,     NO_OVERLAY, enter::atOnce,       sides::record,       settle::guildWar,     back::guildWar},
    {PUMO_ACT,         SIMULATED, STILL,     DAMAGE,     enter::stage,        sides::stage,        settle::mascot,       back::mascot},
    {COMPETITION,      REPLAYED,  STILL,     NO_OVERLAY, enter::nothing,      sides::record,       settle::duel,         back::arena},
    {INFLUENCE_PVP,    REPLAYED,  STILL,     NO_OVERLAY, enter::mineAttack,   sides::record,       settle::mineAttack,   back::mineAttack},
    {INFLUENCE_PVE,    SIMULATED, STILL,     NO_OVERLAY, enter::mineStage,    sides::stage,        settle::mineStage,    back::mineStage},
    {MARRIAGE_BOSS,    SIMULATED, STILL,     DAMAGE,     enter::stage,        sides::weddingBoss,  settle::weddingBoss,  back::weddingBoss},
    {REPLAY,           REPLAYED,  STILL,     NO_OVERLAY, enter::atOnce,       sides::record,       settle::duel,         back::arena},
    {SIMULATOR,        SIMULATED, SCROLLING, NO_OVERLAY, enter::atOnce,       sides::demo,         settle::nothing,      back::town},
    {DREAM,            SIMULATED, STILL,     NO_OVERLAY, enter::atOnce,       sides::dream,        settle::nothing,      back::town},
};
// clang-format on

class Switch : public BattleSwitch {
    // The arguments move into shared ownership here, because entries hand them to server replies
    // and to the scene, which outlast this call.
    void enter(const LineUp& roleIds, BattleType type, BattleArgs args) override {
        kindOf(type).enter({type, std::make_shared<BattleArgs>(std::move(args))}, roleIds);
    }
    // Settles with the arguments the caller still holds, normally the same object that enter
    // created, so that results kept there during entry are found again.
    void exit(const combat::BattleRecord& rcd, BattleType type, BattleArgsPtr args) override {
        // Null arguments are replaced by an empty set, since the settlements and wayBack
        // dereference the pointer without a check.
        kindOf(type).settle({type, args ? std::move(args) : std::make_shared<BattleArgs>()}, rcd);
    }
};

// Ties Switch to the registry's battle slot, through which the entries call ixo.battle->exit when
// they skip the scene.
const Service battleSwitch{&Registry::battle, Service::of<Switch>};

}  // namespace

// Needs non-null args. The choice is passed on unchanged; a plain wayBack() sends CLOSE, while the
// defeat screen sends what the player picked.
void Battle::wayBack(LoseChoice choice) const {
    // The screen that holds this battle may end with the change of scene.
    const BattleArgsPtr kept = args;
    // The handler gets a reference into the arguments, so the local pointer above must live until
    // it returns.
    kindOf(type).wayBack(*kept, choice);
}

// The reference points into a constant table and stays valid for the whole run.
const BattleKind& kindOf(BattleType type) {
    // A linear search by type; if two rows had the same type, the first would win.
    const auto* kind = std::ranges::find(KINDS, type, &BattleKind::type);
    // The end of the table means that no row matches, and it must not be dereferenced.
    if (kind == std::end(KINDS)) throw std::logic_error("unknown battle type.");
    return *kind;
}

}  // namespace game::battle
