/*
 * Keeps one team for each kind of battle and decides which team answers for a kind that has none
 * of its own. Most kinds map to a field through slot, which reading, storing and power updates
 * share. The competition and the guild war are handled apart, and the guild war's team is also
 * written to the role's settings, from where it is read first.
 */
#include "app/model/heroes/FormationData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/model/GameSettings.h"
#include "app/model/TimeData.h"
#include "app/model/heroes/CharacterRecord.h"
#include "engine/base/Json.h"

namespace game {

namespace {

// Places count from 1, so that 0 can mean absent: in a list of 7, 1, 9 the leader, whose id is 1,
// has place 2.
int placeOf(const Formation& team, int64_t character) {
    const auto& places = team.role_list;
    const auto found = std::find(places.begin(), places.end(), character);
    return found == places.end() ? 0 : int(found - places.begin()) + 1;
}

// The team of the guild war outlives the game on the device.
const std::string SAVED_TEAM = "formation_" + std::to_string(int(BattleType::GUILD_PVP));

std::optional<Formation> savedTeam() {
    const auto text = ixo.sets->getRole(SAVED_TEAM);
    if (!text) return {};
    try {
        const auto saved = engine::parseJson(*text, SAVED_TEAM);
        if (!saved) return {};
        // A missing key or a value of the wrong type throws here, and the catch below treats such
        // a text like no saved team.
        return Formation{saved->at("role_list"), saved->at("power"), saved->at("first")};
    } catch (const engine::Json::exception&) {
        return {};
    }
}

void saveTeam(const Formation& team) {
    const engine::Json saved = {
        {"power", team.power}, {"first", team.first}, {"role_list", team.role_list}};
    ixo.sets->addToRole(SAVED_TEAM, engine::toText(saved));
    ixo.sets->addToRole("formation_last_set", std::to_string(ixo.time->nowtime().seconds));
    ixo.sets->save();
}

}  // namespace

// Leaves out empty places, which hold 0, and the leader, while the others keep their order.
std::vector<int64_t> companionsIn(const std::vector<int64_t>& role_list) {
    std::vector<int64_t> companions = role_list;
    std::erase_if(companions, [](int64_t id) { return id == 0 || id == LEADER; });
    return companions;
}

std::vector<CharacterRecord> companionsIn(const Formation& team,
                                          const std::vector<CharacterRecord>& pets) {
    std::vector<CharacterRecord> companions;
    // The result follows the order of the team and not that of the pets; an id without a record is
    // passed over.
    for (const int64_t id : companionsIn(team.role_list))
        if (const auto pet = std::ranges::find(pets, id, &CharacterRecord::id); pet != pets.end())
            companions.push_back(*pet);
    return companions;
}

Formation* FormationData::slot(BattleType type) {
    switch (type) {
        case BattleType::PVE:
            return &pve;
        case BattleType::CLIMB_TOWER:
            return &climb_tower;
        case BattleType::PVP:
            return &pvp;
        case BattleType::DEVIL_TRIALS:
            return &devil_trials;
        case BattleType::CAT_COIN:
            return &cat_coin;
        case BattleType::CAT_EXP:
            return &cat_exp;
        case BattleType::CAT_RUN:
            return &cat_run;
        case BattleType::CAT_DIAMOND:
            return &cat_diamond;
        // Both bosses share one team, so storing it for either changes it for the other.
        case BattleType::WORLD_BOSS:
        case BattleType::MARRIAGE_BOSS:
            return &world_boss;
        // Null tells the callers that the type has no field here; each of them decides what to do
        // then.
        default:
            return nullptr;
    }
}

std::optional<Formation> FormationData::getFormationByType(BattleType type) const {
    if (type == BattleType::COMPETITION) return comp_fight;
    if (type == BattleType::GUILD_PVP) {
        // The saved team wins over the one in memory, which serves only when nothing readable was
        // saved.
        const std::optional<Formation> saved = savedTeam();
        return saved ? saved : group_fight;
    }
    // The cast only lets a const method use slot; the team is just read.
    const Formation* team = const_cast<FormationData*>(this)->slot(type);
    // A team whose first is above 0 is passed over for the pve team, which also answers for types
    // without a slot.
    return team && team->first <= 0 ? *team : pve;
}

void FormationData::syncFormation(BattleType type, Formation formation) {
    switch (type) {
        // These two have no slot, so getFormationByType reads pve for them, and storing goes to
        // the same place.
        case BattleType::INFLUENCE_PVP:
        case BattleType::INFLUENCE_PVE:
            pve = std::move(formation);
            break;
        case BattleType::COMPETITION:
            comp_fight = std::move(formation);
            break;
        case BattleType::GUILD_PVP:
            // Saving has to come before the move, which may leave the formation empty.
            saveTeam(formation);
            group_fight = std::move(formation);
            break;
        default:
            if (Formation* team = slot(type)) *team = std::move(formation);
            // Posted after the team is stored, so that whoever handles the event finds the new
            // one.
            if (type == BattleType::PVP) ixo.evt->post(PVP_POWER_CHANGE);
    }
}

void FormationData::updatePower(BattleType type, int64_t power) {
    // Types without a slot, the guild war and the competition among them, keep the power they were
    // stored with.
    if (Formation* team = slot(type)) team->power = power;
}

int FormationData::pveTeamPosForMember(int64_t character) const { return placeOf(pve, character); }
int FormationData::pveTeamPosOfLeader() const { return placeOf(pve, LEADER); }
bool FormationData::checkInTowerList(int64_t character) const {
    // The dereference relies on CLIMB_TOWER having a slot: that path returns either its team or
    // the pve team, so there is a value.
    return placeOf(*getFormationByType(BattleType::CLIMB_TOWER), character) > 0;
}

}  // namespace game
