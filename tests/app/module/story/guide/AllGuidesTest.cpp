#include "app/Guided.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/Character.h"
#include "app/module/campaign/Options.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/heroes/team/Options.h"
#include "app/module/town/main/InTown.h"
#include "server/game/Trade.h"
#include "server/game/campaign/Stages.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"

namespace game {
namespace {

using server::Role;

constexpr int64_t PUDDING = 10010050;

// ---- what the player has when a guide comes ----------------------------------------------------

void asHeIs(Role&) {}

void rich(Role& role) { server::enrich(role); }

/// This is all that he wears; it has grown as far as it can, or not at all.
template <Seat SEAT, int64_t WEARER = server::LEADER, bool GROWN = false>
void wearing(Role& role) {
    server::enrich(role);
    server::train(role, {WEARER}, 1);
    server::withHero(role, WEARER, [&](auto& hero) {
        for (pb::EquipPos& place : *hero.mutable_equip_list()) {
            if (place.posi() != int(SEAT)) {
                place.clear_equip();
                continue;
            }
            pb::Equip& piece = *place.mutable_equip();
            piece.mutable_data()->set_star(0);
            piece.mutable_data()->set_level(GROWN ? getEquipMaxLv(role.tables(), piece.id()) : 1);
        }
    });
}

/// Every fragment of somebody whom he hasn't met.
void withFragments(Role& role) {
    for (const CharacterRow* pet : server::allPets(role.tables()))
        if (pet->PIECE > 0 && !server::findPet(role, pet->ID))
            return server::Trade(role).give(petFragment(pet->ID), pet->PIECE);
}

void alone(Role& role) { server::lineUp(role, {}); }

/// He has come this far, with all stars.
template <int64_t STAGE>
void before(Role& role) {
    role.data().mutable_pve()->clear_chapter_list();
    server::skipToStage(role, STAGE);
}

/// The one of the third chapter's first area is still shut.
void beforeTheRuin(Role& role) {
    before<50040002>(role);
    auto& ruins = *role.data().mutable_pve()->mutable_relic_list()->mutable_relics();
    ruins.erase(ruins.begin() + 1, ruins.end());
}

struct Course {
    int number;  ///< of its script
    void (*prepare)(Role&);
    enum Place { TOWN, FORMATION, MAP } place = TOWN;
    int last = number;  ///< of those that follow it at once
    int skipped = 0;    ///< steps that somebody who has come this far doesn't need
};

constexpr Course COURSES[] = {
    {1, asHeIs},
    {2, alone, Course::FORMATION},
    {3, rich},
    {4, rich},
    {5, withFragments},
    {6, rich, Course::TOWN, 8},
    {7, wearing<Seat::WEAPON>, Course::TOWN, 8},
    {8, wearing<Seat::WEAPON, server::LEADER, true>},
    {9, rich},
    {10, rich},
    {11, rich},
    {12, asHeIs},
    {13, rich},
    {14, asHeIs},
    {15, asHeIs},
    {16, asHeIs},
    {17, asHeIs},
    {18, rich},
    {19, rich},
    {20, asHeIs},
    {21, asHeIs},
    {22, alone, Course::FORMATION},
    {23, alone, Course::FORMATION},
    {24, wearing<Seat::WING>},
    {25, asHeIs},
    {26, asHeIs},
    {27, asHeIs},
    {28, rich},
    {29, wearing<Seat::WING, PUDDING>},
    {30, asHeIs},
    {31, rich},
    {32, asHeIs},
    {33, asHeIs},
    {34, withFragments},
    {35, rich},
    {36, asHeIs},
    {37, rich},

    // Of the campaign. A newcomer's road has the others.
    {101, asHeIs, Course::FORMATION},
    {104, before<50020008>, Course::TOWN, 104, 2},
    {105, before<50030002>, Course::TOWN, 105, 2},
    {106, asHeIs, Course::FORMATION},
    {107, asHeIs, Course::FORMATION},
    {108, asHeIs, Course::FORMATION},
    {109, asHeIs, Course::FORMATION},
    {112, before<50020003>},
    {113, before<50020004>},
    {114, before<50020005>},
    {115, beforeTheRuin, Course::MAP},
};

class AllGuides : public Guided<InTown<>>, public testing::WithParamInterface<Course> {
protected:
    static int64_t guideOf(int number) { return ixo.data->get<GuideScriptRow>(number).Step; }

    /// Steps that ask for a tap. A guide that follows another needs no way to its screen.
    static int tapsOf(const Course& course) {
        int taps = -course.skipped;
        for (int number = course.number; number <= course.last; ++number)
            for (const GuideStep& step : ixo.data->get<GuideScriptRow>(number).Steps)
                taps += step.kind != GuideStep::Kind::FUNC && step.kind != GuideStep::Kind::CLEAR &&
                        (number == course.number || step.skips.empty());
        return taps;
    }
    /// The way to a trial leads past the week's devils and their difficulties, without a hand.
    static bool hasToChoose() {
        return shows(challenge::PVE_DEVIL_TRIALS_SELECT) && !shows(challenge::PVE_DEVIL_TRIALS);
    }
    void take(const Course& course) {
        enterAt(30, course.prepare);
        if (course.place == Course::TOWN)
            visit();
        else if (course.place == Course::FORMATION)
            open(team::TEAM, {.type = BattleType::PVE, .args = {.stage = 50020003}});
        else
            open(campaign::PVE, {.chapter = 3, .area = 80030001});
        beginGuide(guideOf(course.number));
    }
};

TEST_P(AllGuides, LeadTheirPlayerToTheEnd) {
    const Course& course = GetParam();
    take(course);
    const int64_t last = guideOf(course.last);
    int taps = 0;
    while (until([&] { return guideAsks() || isGuideOver(last) || hasToChoose(); }) &&
           !isGuideOver(last)) {
        if (hasToChoose()) {
            tap("day_3.btn");
            tap("btn_enter");
            continue;
        }
        frames(20);
        picture(std::to_string(course.number) + "." + std::to_string(++taps));
        followHand();
    }
    EXPECT_TRUE(isGuideOver(last));
    EXPECT_EQ(taps, tapsOf(course));
    EXPECT_TRUE(until([] { return ixo.layers->uiLocks() == 0 && !shows("GuideLightLayer"); }));
}

INSTANTIATE_TEST_SUITE_P(All, AllGuides, testing::ValuesIn(COURSES),
                         [](const auto& course) { return std::to_string(course.param.number); });

}  // namespace
}  // namespace game
