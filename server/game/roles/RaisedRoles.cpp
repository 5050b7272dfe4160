/*
 * Brings a role to a chosen level and strength without any play. raise sets the level, opens
 * functions and skips ahead in the campaign; fillTeam picks pets, lines them up and hands them
 * with the leader to train. There withHero applies a Trainer to each hero, which derives quality,
 * stars, skills and equipment from the role's level and the effort. Since these read the level as
 * it stands, setLevel or raise has to come before train and fillTeam.
 */
#include "server/game/roles/RaisedRoles.h"

#include <cmath>

#include "app/config/Function.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/TeamRules.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Allowances.h"
#include "server/game/story/Story.h"

namespace server {

namespace {

using game::CharacterRow;
using game::EquipRow;

/// Grows one hero. What a player can pay for lags behind what his level allows, the more so the
/// idler he is, and most in his first days.
class Trainer {
public:
    // Effort 0 gives a share of 0.6 and effort 1 the full share; values outside are clamped.
    // settled_ reaches 1 when level times share is 24: at level 12 and effort 0.5 it is 12 * 0.8 /
    // 24 = 0.4.
    Trainer(Role& role, double effort)
        : role_(role),
          tables_(role.tables()),
          share_(0.6 + 0.4 * std::clamp(effort, 0.0, 1.0)),
          settled_(std::min(1.0, role.level() * share_ / SETTLED_AT)) {}

    void operator()(pb::Leader& leader) const {
        // The order matters: advanceForm walks the quality steps set here, and grow looks up the
        // leader's row only after the change of form.
        leader.set_evolve(evolve(game::Grower::LEADER, rowOf<CharacterRow>(tables_, leader.id())));
        advanceForm(leader);
        grow(leader);
    }
    void operator()(pb::Pet& pet) const {
        // A pet trails the role by half of what the share lacks: at level 50 and share 0.6 it gets
        // 50 * 0.8 = 40.
        setTotalLevel(pet, std::max(1, int(level() * (0.5 + share_ / 2))));
        pet.set_evolve(evolve(game::Grower::PET, rowOf<CharacterRow>(tables_, pet.id())));
        grow(pet);
    }

private:
    int level() const { return std::min(role_.level(), game::CHARACTER_MAX_LEVEL); }
    /// How far the player has come on a scale that ends at `top`.
    int upTo(int top) const {
        // With the full share at the highest character level this is exactly `top`; with a share
        // of 0.6 a scale of 10 ends at 6.
        return int(std::lround(top * share_ * level() / game::CHARACTER_MAX_LEVEL));
    }

    int evolve(game::Grower who, const CharacterRow& row) const {
        int steps = 0;
        // Climbs from 0 while the table has a next step. A step without a condition is free;
        // another needs its level within the reduced one. At level 12 and effort 0.5 that is 12 *
        // 0.8 * 0.4 = 3.84, so a step for level 4 ends the climb.
        while (const auto* next =
                   evolveStep(tables_, who, row.Job_Type, row.Qualifications, steps)) {
            if (next->Con && next->Con->lvl > level() * share_ * settled_) break;
            ++steps;
        }
        return steps;
    }

    /// A task stands between the forms of a job, at a step of quality.
    void advanceForm(pb::Leader& leader) const {
        const game::Job job = rowOf<CharacterRow>(tables_, leader.id()).Job_Type;
        int form = 1;
        // Replays the quality steps: a task found at a step for the current form leads to the next
        // form. The loop stops short of evolve, so a task at the quality just reached is still
        // ahead.
        for (int step = 0; step < leader.evolve(); ++step)
            if (game::jobTask(tables_, job, step, form)) ++form;
        become(role_, rowOf<CharacterRow>(tables_, leaderId(job, game::sexOf(leader.id()), form)));
    }

    template <class Hero>
    void grow(Hero& hero) const {
        const CharacterRow& row = rowOf<CharacterRow>(tables_, hero.id());
        // Stars beyond this are kept. The star comes before openSkills, which is given it, and the
        // levels come after.
        hero.set_star(std::max<int64_t>(hero.star(), 1 + upTo(game::MAX_STAR - 1)));
        openSkills(*hero.mutable_skill_list(), row, hero.star());
        for (pb::Learned& skill : *hero.mutable_skill_list())
            skill.set_level(std::max<int64_t>(1, int64_t(double(hero.level()) * share_)));
        // What beginners find is for any part of the body.
        auto& seats = *hero.mutable_equip_list();
        const auto found = std::lround(seats.size() * settled_);
        // Takes neighbouring seats from a start that depends on the id and wraps round: with 6
        // seats, settled_ 0.5 and id 1000 these are 4, 5 and 0. A seat that is already filled
        // counts but stays as it is.
        for (int64_t i = hero.id(); i < hero.id() + found; ++i)
            if (auto& seat = seats[int(i % seats.size())]; !seat.has_equip())
                dress(seat, row, int(hero.level()));
    }

    void dress(pb::EquipPos& seat, const CharacterRow& wearer, int wearerLevel) const {
        constexpr int QUALITIES = 7, USUAL_STARS = 10;
        // Runs from 2 to 7 as the player comes on.
        const int quality = 2 + upTo(QUALITIES - 2);
        std::vector<const EquipRow*> best;
        for (const EquipRow* row : tables_.all<EquipRow>().having<&EquipRow::Seat>(seat.posi())) {
            if (row->Destiny_C || row->Quality > quality ||
                !canWear(*row, wearer.Job_Type, wearerLevel))
                continue;
            // A better piece empties the list, an equal one joins it and a worse one is passed
            // over, so the best quality he can wear remains.
            if (!best.empty() && row->Quality > best[0]->Quality) best.clear();
            if (best.empty() || row->Quality == best[0]->Quality) best.push_back(row);
        }
        // Has to come before mutable_equip, which by itself would make the seat count as filled.
        if (best.empty()) return;

        pb::Equip& piece = *seat.mutable_equip();
        piece.set_guid(role_.world.nextGuid());
        // Id and level choose among equals, so a hero gets the same piece again at the same level,
        // while others may get another.
        piece.set_id(best[size_t(wearer.ID + level()) % best.size()]->ID);
        // The star is settled first because the highest level of a piece depends on it.
        const int star = std::min(upTo(USUAL_STARS), getEquipMaxStar(tables_, piece.id()));
        piece.mutable_data()->set_star(star);
        piece.mutable_data()->set_level(int(getEquipMaxLv(tables_, piece.id(), star) * share_));
    }

    /// The level by which the keenest wears something everywhere.
    static constexpr double SETTLED_AT = 24;

    Role& role_;
    const game::Tables& tables_;
    // share_ must stay declared before settled_, whose initialiser reads it.
    double share_, settled_;
};

}  // namespace

void setLevel(Role& role, int level) {
    require(level >= 1 && level <= TOP_LEVEL, "There is no such level.");
    pb::RoleData& data = role.data();
    setTotalLevel(*data.mutable_leader(), level);
    data.mutable_leader()->set_exp(0);
    updateAllowances(role);
    // The limit is read after updateAllowances. Stamina above it is kept: 150 with a limit of 120
    // remains 150.
    data.mutable_php()->set_val(std::max(data.php().val(), data.php().limit()));
    updatePower(role);
}

void unlockFunctions(Role& role) {
    for (const game::FunctionRow& function : role.tables().all<game::FunctionRow>())
        if (function.Condition && function.Condition->event)
            completeChain(role, function.Condition->event);
}

void raise(Role& role, int level, game::Job job) {
    const game::Tables& tables = role.tables();
    const int64_t leader = role.data().leader().id();
    // A leader who already has a job keeps it, and `job` then has no effect.
    if (rowOf<CharacterRow>(tables, leader).Job_Type == game::Job::GENERAL)
        become(role, rowOf<CharacterRow>(tables, leaderId(job, game::sexOf(leader))));
    setLevel(role, level);
    unlockFunctions(role);

    const game::FortressRow* last = nullptr;
    // The last match in table order wins. With areas entered at levels 1, 10 and 20, level 15
    // gives the second, and the role is put at its first stage.
    for (const game::FortressRow& area : tables.all<game::FortressRow>())
        if (area.ENTER_LEVEL <= level) last = &area;
    if (last) skipToStage(role, last->STAGE_LIST.at(0));
    // The hooks come last, so that they find level, functions and campaign already done.
    for (const OnRaised* hook : Hooks::all<OnRaised>()) hook->call(role);
}

void train(Role& role, const std::vector<int64_t>& heroes, double effort) {
    for (const int64_t hero : heroes) withHero(role, hero, Trainer(role, effort));
    updatePower(role);
}

void lineUp(Role& role, std::vector<int64_t> pets) {
    // From the front to the back; the outermost places are filled last.
    constexpr int LEADERS_PLACE = 4;
    // Places count from 1. Three pets get 2, 3 and 5; five get 1, 2, 3, 5 and 6.
    const std::vector places =
        pets.size() > 4 ? std::vector{1, 2, 3, 5, 6, 7} : std::vector{2, 3, 5, 6};
    require(pets.size() <= places.size(), "That is too many for a team.");
    // Pets with equal Att_Dis keep the caller's order. The vector is a copy, so the caller's own
    // isn't rearranged.
    std::ranges::stable_sort(
        pets, {}, [&](int64_t id) { return rowOf<CharacterRow>(role.tables(), id).Att_Dis; });

    auto& list = *savedFormation(role, game::BattleType::PVE).mutable_role_list();
    list.Clear();
    list.Resize(TEAM_PLACES, 0);
    list[LEADERS_PLACE - 1] = LEADER;
    for (size_t i = 0; i < pets.size(); ++i) list[places[i] - 1] = pets[i];
    updatePower(role);
}

void fillTeam(Role& role) {
    // The leader takes one of the open places himself.
    const int pets = game::openPlaces(role.tables(), role.level()).open - 1;
    std::vector<int64_t> heroes;
    for (const CharacterRow* pet : allPets(role.tables())) {
        if (std::ssize(heroes) == pets) break;
        if (!findPet(role, pet->ID)) Trade(role).give(pet->ID);
        heroes.push_back(pet->ID);
    }
    lineUp(role, heroes);
    // lineUp places the leader by itself and takes pets only, so he joins the list after it.
    heroes.push_back(LEADER);
    train(role, heroes, 1);
}

void enrich(Role& role) {
    const game::Tables& tables = role.tables();
    // Pets the role already has stay as they are; a second call adds none, but gives the goods
    // below once more.
    for (const CharacterRow* pet : allPets(tables))
        if (!findPet(role, pet->ID)) *role.data().add_pet_list() = newPet(*pet);
    updatePower(role);

    Trade trade(role);
    trade.give({{game::ITEM_COIN_ID, 50'000'000},
                {game::ITEM_DIAMOND_ID, 100'000},
                {game::ITEM_PHYPOWER_ID, 500},
                {game::PET_EXP_ID, 5'000'000},
                {game::ITEM_TALENT_ID, 50'000},
                {game::ITEM_PVPBADGE_ID, 50'000},
                {game::ITEM_CONTRIBUTION_ID, 50'000}});
    for (const game::ItemRow& item : tables.all<game::ItemRow>())
        if (staysInBag(item.ID) && item.KIND != game::ItemKind::ERRAND)
            trade.give(item.ID, item.KIND == game::ItemKind::COUNTER ? 50'000 : 200);
    for (const EquipRow& equip : tables.all<EquipRow>()) trade.give(equip.ID, 2);
    for (const game::CardRow& card : tables.all<game::CardRow>()) trade.give(card.ID, 2);
}

}  // namespace server
