/*
 * Gathers what a `LineUp` needs from the player's data and the options of the formation screen.
 * The leader and the pets go through `entryOf`, which calculates their attributes; members of a
 * competition team come with level and power ready. `lineUpFor` chooses between pets and team
 * mates and adds the limits and the saved formation.
 */
#include "app/module/heroes/team/Roster.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/arena/CompetitionRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/Account.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"

namespace game::team {

namespace {

constexpr int MEMBER_STARS = 5;

double percentLeft(const TeamOptions& options, int64_t id, double maxHp) {
    // Without a map, or for somebody not in it, life is full. With 200 left of 800 it is 25; the
    // divisor is at least 1, so a maximum of 0 can't divide by zero.
    if (!options.hpMap) return 100;
    const auto wounds = std::ranges::find(*options.hpMap, id, &Wounds::char_id);
    return wounds == options.hpMap->end() ? 100
                                          : 100 * wounds->leftOf(maxHp) / std::max(maxHp, 1.0);
}

template <class Record>
Entry entryOf(const Record& hero, int64_t name, const Account& account,
              const TeamOptions& options) {
    const RoleAttrib attrib = ixo.calculator->calc_role_attrib(hero, account);
    // `name` serves to look up the wounds, where the leader goes by LEADER; the entry's own id is
    // still the character's.
    Entry entry{.id = hero.id,
                .type = attrib.conf->Job_Type,
                .lv = hero.totalLv(),
                .star = std::max(hero.star, 1),
                .qua = hero.evolve,
                .percent = percentLeft(options, name, attrib.attrib_list_show[Attrib::MAXHP]),
                .power = attrib.power,
                .look = lookOf(hero)};
    entry.look.percent = entry.percent;
    return entry;
}

std::vector<Entry> pets(const Account& account, const TeamOptions& options) {
    std::vector<Entry> entries;
    // Pets without a row in the table, or whose row isn't to be shown, are left out.
    for (const CharacterRecord& pet : ixo.user->pets.list)
        if (const auto* row = ixo.data->find<CharacterRow>(pet.id); row && row->Show)
            entries.push_back(entryOf(pet, pet.id, account, options));
    return entries;
}

std::vector<Entry> teamMates(const std::vector<CompetitionMember>& team) {
    std::vector<Entry> entries;
    for (const CompetitionMember& member : team)
        if (const auto* row = ixo.data->find<CharacterRow>(member.image))
            entries.push_back({.id = member.image,
                               .type = row->Job_Type,
                               .lv = member.level,
                               .star = MEMBER_STARS,
                               .qua = member.evolve,
                               .power = member.power,
                               .guid = member.guid,
                               .look = {.id = member.image, .star = MEMBER_STARS}});
    return entries;
}

}  // namespace

std::unique_ptr<LineUp> lineUpFor(const TeamOptions& options) {
    const LeaderData& leader = ixo.user->leader;
    const FormationData& formations = ixo.user->formation;
    const Account account = playerAccount();
    // The formation to show may be chosen apart from the battle's type, but the type alone decides
    // who can be placed.
    const BattleType occasion = options.args.formation.value_or(options.type);
    const int actives = options.isteamfight ? COMPETITION_TEAM_SIZE : leader.getActiveCount().open;
    // The saved formation may be a temporary: the constructor turns its ids into pointers to
    // entries and keeps no view of it. An occasion without a formation of its own starts from the
    // PVE one.
    return std::make_unique<LineUp>(
        entryOf<HeroRecord>(leader, LEADER, account, options),
        options.type == BattleType::COMPETITION ? teamMates(options.team) : pets(account, options),
        LineUp::Limits{actives, options.minLv},
        formations.getFormationByType(occasion).value_or(formations.pve).role_list);
}

}  // namespace game::team
