/*
 * Test fixture that logs a rich player in with heroes set to a chosen stage of growth. The enter
 * methods hand enterRich a lambda, which has shape write the stage into the server's role before
 * the test goes on. Tests can then read the client's record of the same hero and compare. Base may
 * be another fixture, so long as it offers enterRich.
 */
#pragma once

#include "app/Play.h"
#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/goods/Price.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"

namespace game::character {

/// Pets by their aptitude.
constexpr int64_t PLAIN = 10010048, GIFTED = 10090002, BEST = 10090006;

/// A rich player with heroes at any point of their growth.
template <class Base = Play>
class Growing : public Base {
protected:
    struct Stage {
        int level = 1, star = 3, evolve = 1;
        int skills = 1, talents = 0;  ///< the level of each skill; the sum of the talents
        bool awake = false;
    };

    // Overwrites the hero's growth with the stage, so whatever the hero had learned before doesn't
    // matter.
    static void shape(server::Role& role, int64_t id, Stage stage) {
        server::withHero(role, id, [&](auto& hero) {
            const auto& row = role.tables().get<CharacterRow>(hero.id());
            server::setTotalLevel(hero, stage.level);
            hero.set_star(stage.star);
            hero.set_evolve(stage.evolve);
            // Emptied first, so that no skill of an earlier stage stays among those that
            // openSkills puts in for this row and star.
            hero.clear_skill_list();
            server::openSkills(*hero.mutable_skill_list(), row, stage.star);
            for (pb::Learned& skill : *hero.mutable_skill_list()) skill.set_level(stage.skills);
            hero.mutable_awakedata()->set_status(stage.awake);
            learnTalents(role.tables(), hero, stage.talents);
        });
        // Comes after the last field is written, since the power has to reflect the whole stage.
        server::updatePower(role);
    }
    void enterWith(int64_t id, Stage stage) {
        this->enterRich([=](server::Role& role) { shape(role, id, stage); });
    }
    /// The leader in his third form and a gifted pet, both with all that a rebirth asks for.
    void enterReadyForRebirth() {
        this->enterRich([](server::Role& role) {
            // Has to come before shape, which looks up skills and talents by the hero's id at that
            // time.
            server::become(role, role.tables().get<CharacterRow>(role.data().leader().id() + 2));
            for (const int64_t id : {LEADER, GIFTED})
                shape(role, id,
                      {.level = 100, .star = 7, .evolve = 21, .skills = 80, .talents = 200});
        });
    }
    static const CharacterRecord& hero(int64_t id) { return *getBaseData(id); }

private:
    // Spends the levels in the order of the cells, filling each talent to its maximum before the
    // next. With maxima of 30, a sum of 70 becomes 30, 30 and 10; what exceeds all maxima is
    // dropped.
    static void learnTalents(const Tables& tables, auto& hero, int levels) {
        hero.clear_talent_list();
        for (const TalentLine& line : getTalentList(tables, hero.id()))
            for (const TalentCell& cell : line) {
                // Checked before a talent is added, so none is listed at level 0.
                if (levels <= 0) return;
                pb::Learned& talent = *hero.add_talent_list();
                talent.set_id(cell.talent);
                talent.set_level(std::min(levels, tables.get<TalentRow>(cell.talent).Max_Level));
                levels -= int(talent.level());
            }
    }
};

}  // namespace game::character
