/*
 * Pictures the formation screen with a full team, with the leader alone, with wounded and dead
 * pets, and in a team competition. What the role owns is set on the server before the screen
 * opens, while wounds and team mates are handed in with the options.
 */
#include "app/module/heroes/team/Options.h"
#include "engine/debug/Fingers.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"
#include "tests/shots/Shot.h"

namespace game::team {
namespace {

CompetitionMember mate(int64_t guid, const PlayerBrief& player, int64_t power) {
    CompetitionMember member{player};
    member.guid = guid;
    member.power = power;
    return member;
}

SHOT(Team, full) {
    enterRich();
    open(TEAM, {.type = BattleType::PVE});
    tap("btn_auto_select");
    wait(1.5s);
}

SHOT(Team, alone) {
    enter([](server::Role& role) {
        // Empties the formation as well as the pets, so that no saved place names a pet that is
        // gone.
        server::lineUp(role, {});
        role.data().clear_pet_list();
    });
    open(TEAM, {.type = BattleType::PVE});
    wait(1.5s);
}

SHOT(Team, wounded) {
    enterRich();
    const auto pets = server::allPets(role().tables());
    std::vector<Wounds> wounds{{.char_id = LEADER, .cost_hp = 900}};
    // Marks pets 0, 3, 6 and so on as dead, which mixes them with the living in the list.
    for (size_t i = 0; i < pets.size(); i += 3)
        wounds.push_back({.char_id = pets[i]->ID, .cost_hp = Wounds::DEAD});
    open(TEAM, {.type = BattleType::CLIMB_TOWER, .hpMap = wounds});
    tap("btn_auto_select");
    tap("tab_mage");
    wait(1s);
    // The finger is pressed and moved but not released, so the picture catches the drag under way.
    engine::fingers::press("pos_1.bg");
    engine::fingers::move("pos_5.bg");
    wait(0.5s);
}

SHOT(Team, competition) {
    enterAt(50);
    open(TEAM, {.type = BattleType::COMPETITION,
                .disableBattle = true,
                .isteamfight = true,
                .team = {mate(7, {.image = 12000000, .level = 48}, 9000),
                         mate(8, {.image = 15100000, .level = 52}, 9900)}});
    tap("cell_1");
    wait(1.5s);
}

}  // namespace
}  // namespace game::team
