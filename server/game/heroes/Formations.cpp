/*
 * Keeps the power of heroes and formations, and turns saved heroes into the records and teams that
 * fights take. A change flows one way: bonds first, then each hero's power, then the sums of the
 * formations, so the steps of updatePower can't be swapped. The client is told of what differs
 * from the save. One table ties each battle type to its field in the saved list, and both the
 * lookups and the update go through it.
 */
#include "server/game/heroes/Formations.h"

#include "app/combat/attributes/RoleAttrib.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/HeirloomParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/social/MarriageData.h"
#include "server/game/Deeds.h"
#include "server/game/heroes/Bonds.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

using game::BattleType;
using List = pb::ZhenxingList;

// Pointers to the accessors let one loop or lookup serve all the fields. Reading leaves an unset
// field unset, while writing creates it.
struct Occasion {
    BattleType type;
    const pb::Zhenxing& (List::*read)() const;
    pb::Zhenxing* (List::*write)();
};
// PVE has to stay first, because occasionOf falls back on the first row.
constexpr Occasion OCCASIONS[] = {
    {BattleType::PVE, &List::pve, &List::mutable_pve},
    {BattleType::CLIMB_TOWER, &List::climbtower, &List::mutable_climbtower},
    {BattleType::PVP, &List::pvp, &List::mutable_pvp},
    {BattleType::DEVIL_TRIALS, &List::deviltrial, &List::mutable_deviltrial},
    {BattleType::CAT_COIN, &List::eden_cat, &List::mutable_eden_cat},
    {BattleType::WORLD_BOSS, &List::worldboss, &List::mutable_worldboss},
    {BattleType::CAT_EXP, &List::eden_expcat, &List::mutable_eden_expcat},
    {BattleType::CAT_RUN, &List::eden_runcat, &List::mutable_eden_runcat},
    {BattleType::CAT_DIAMOND, &List::eden_diacat, &List::mutable_eden_diacat},
    {BattleType::GUILD_PVP, &List::group_fight, &List::mutable_group_fight},
};

const Occasion& occasionOf(BattleType type) {
    // The marriage boss shares the formation of the world boss. A type that isn't in the table
    // gets the campaign's.
    if (type == BattleType::MARRIAGE_BOSS) type = BattleType::WORLD_BOSS;
    const auto* found = std::ranges::find(OCCASIONS, type, &Occasion::type);
    return found == std::end(OCCASIONS) ? OCCASIONS[0] : *found;
}

// The account is the same for all heroes, so it is built once, before the loop.
void updateHeroes(Role& role) {
    const game::Account account = accountOf(role);
    pb::FateUpdatedNotify notify;
    eachHero(role, [&](auto& hero) {
        const pb::FateList bonds = bondsOf(role, hero);
        // A hero without bonds so far is new, and the client is yet to hear of it.
        if (hero.has_fate_list() &&
            bonds.SerializeAsString() != hero.fate_list().SerializeAsString())
            *notify.add_targets() = bonds;
        *hero.mutable_fate_list() = bonds;
        // The new bonds are stored by now, so the hero is parsed with them and not with the old
        // ones.
        hero.set_power(
            game::combat::calc_role_attrib(role.tables(), game::parseCharacter(hero), account)
                .power);
    });
    if (!notify.targets().empty()) role.tell("fate.notify", notify);
}

// An id of 0 is an empty place. The sum takes the power saved with each hero, so it is right only
// after updateHeroes: places 7, 0, 9 with powers of 300 and 200 give 500.
int64_t powerOf(const Role& role, const pb::Zhenxing& formation) {
    int64_t power = 0;
    for (const int64_t id : formation.role_list())
        if (id) power += withHero(role, id, [](const auto& hero) { return hero.power(); });
    return power;
}

void updateFormations(Role& role) {
    List& list = *role.data().mutable_zhenxing_list();
    pb::ZhenxingPowerNotify notify;
    for (const Occasion& occasion : OCCASIONS) {
        // The comparison goes through the reader, so an occasion without a formation, whose power
        // is 0 on both sides, isn't created in the save.
        const int64_t power = powerOf(role, (list.*occasion.read)());
        if (power == (list.*occasion.read)().power()) continue;
        (list.*occasion.write)()->set_power(power);
        auto& changed = *notify.add_zhenxings();
        changed.set_zhenxing_id(int(occasion.type));
        changed.set_power(power);
    }
    if (!notify.zhenxings().empty()) role.tell("zhengxing.power.notify", notify);
}

}  // namespace

// Going through the writer creates the formation if there was none; the caller may change it in
// place.
pb::Zhenxing& savedFormation(Role& role, BattleType type) {
    return *(role.data().mutable_zhenxing_list()->*occasionOf(type).write)();
}

const pb::Zhenxing& formationOf(const Role& role, BattleType type) {
    const List& list = role.data().zhenxing_list();
    const pb::Zhenxing& own = (list.*occasionOf(type).read)();
    // A formation with first_flag above 0 counts as not set by the player, and so does one without
    // places.
    return own.first_flag() > 0 || own.role_list().empty() ? list.pve() : own;
}

game::CharacterRecord recordOf(const Role& role, int64_t hero) {
    return withHero(role, hero, [](const auto& kept) { return game::parseCharacter(kept); });
}

game::Account accountOf(const Role& role) {
    const pb::RoleData& data = role.data();
    game::Account account{.attr_bonus = game::parseAttrBonus(data.attr_bonus().total()),
                          .group = game::parseGroupData(data.group_data()),
                          .inherit_list = game::parseInheritList(data.inherit_list()).inherit};
    // Prayers count while the role is engaged or wed; in any other state the total keeps its
    // default.
    const int64_t status = data.marrydata().status();
    if (status == game::MarriageRecord::ENGAGED || status == game::MarriageRecord::WED)
        account.total_pray_time = int(data.marrydata().total_pray_time());
    // A card that isn't in use adds nothing.
    for (const pb::Card& card : data.card_list())
        if (card.used()) account.card_list.push_back(game::parseCard(card));
    return account;
}

game::combat::Team teamOf(const Role& role, BattleType type) {
    game::combat::Team team{.account = accountOf(role)};
    const auto& places = formationOf(role, type).role_list();
    // Places count from 1, and an empty one is skipped without moving the rest up: ids 7, 0, 9
    // become idx 1 and 3.
    for (int i = 0; i < places.size(); ++i)
        if (places[i]) team.role_list.push_back({.idx = i + 1, .role = recordOf(role, places[i])});
    return team;
}

// The campaign's formation stands for the power of the role. Its old value is read first, since
// the two updates overwrite it.
void updatePower(Role& role) {
    const int64_t before = formationOf(role).power();
    updateHeroes(role);
    updateFormations(role);
    const int64_t power = formationOf(role).power();
    if (power == before) return;
    pb::ExtInfo& info = *role.data().mutable_ext_info();
    // The best power so far can only rise, while the deed below is reported for a fall too.
    info.set_max_pve_power(std::max(info.max_pve_power(), power));
    report(role, {.kind = Deed::POWER, .value = power});
}

}  // namespace server
