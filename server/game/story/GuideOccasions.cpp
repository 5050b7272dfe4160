// Which occasion begins which guide. A guide shows something that can be done now, and that the
// player hasn't done by himself meanwhile.
#include "server/game/story/GuideOccasions.h"

#include <algorithm>

#include "app/config/FunctionIds.h"
#include "app/config/battle/FirstFights.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/TeamRules.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/story/Guide.h"
#include "app/config/story/GuideIds.h"
#include "app/config/story/GuideScript.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/model/heroes/HeroParsing.h"
#include "proto/server_hall.pb.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Unlocks.h"
#include "server/game/story/Guides.h"
#include "server/game/story/Story.h"
#include "server/game/town/Tasks.h"

namespace server {

namespace {

using game::Seat;
using namespace game::GUIDE_ID;
using namespace game::MODULE_ID;

// ---- the road ----------------------------------------------------------------------------------

bool isTold(Role& role, int64_t event) {
    // The event only picks out its chain, so the answer is the same for every event of one chain.
    // A chain that hasn't begun counts as not told.
    const pb::GameEvent* chain = findChain(role, event);
    return chain && chain->is_comp();
}

/// By the guide's own row: from one point of the campaign or the story on, until another.
template <int64_t GUIDE>
bool byItsRow(Role& role) {
    const auto& row = rowOf<game::GuideRow>(role.tables(), GUIDE);
    // A point may name a stage, an event or both, and what it names must all be done. A point that
    // is missing counts as not reached: without a `Condition` the guide isn't due, and without a
    // `Server` point it has no end by the road.
    const auto reached = [&](const game::GuideRow::Milestone& point) {
        return point && (!point.stage || hasPassed(role, point.stage)) &&
               (!point.event || isTold(role, point.event));
    };
    return reached(row.Condition) && !reached(row.Server);
}

template <int64_t STAGE>
bool isNext(Role& role) {
    // Relies on the stages of a chapter having consecutive ids: for `CHAPTER_2 + 3`, stage
    // 50020002 must be won and 50020003 not yet.
    return hasPassed(role, STAGE - 1) && !hasPassed(role, STAGE);
}

// A base plus the stage's number is the stage's id, so `CHAPTER_2 + 1` is 50020001, the first
// stage of that chapter.
constexpr int64_t CHAPTER_2 = 50020000, CHAPTER_3 = 50040000;  // their stages count from 1
constexpr int64_t STORY_OF_CHAPTER_2 = 260010001, STORY_OF_CHAPTER_3 = 270010001;

/// The story has brought him to a new chapter, and he hasn't found the road out of its town yet.
template <int64_t EVENT, int64_t STAGE>
bool hasArrived(Role& role) {
    return isTold(role, EVENT) && !hasPassed(role, STAGE);
}

/// He was led to a stage, but hasn't won it.
template <int64_t GUIDE, int64_t STAGE>
bool hasTurnedBack(Role& role) {
    // Over means that it is in the history, which also holds guides that `offerGuide` has put away
    // because they were no longer due.
    return isGuideOver(role, GUIDE) && !hasPassed(role, STAGE);
}

/// He has the stars for it, and hasn't opened it.
bool canOpenChest(Role& role) {
    constexpr int STARS = game::TAUGHT_CHEST.stars;
    for (const pb::Chapter& chapter : role.data().pve().chapter_list())
        for (const pb::Fortress& area : chapter.fortress_list()) {
            // The stars of all the area's stages count together. `phase_reward` is searched for
            // the number of stars itself, so a chest that was taken is known by its price in
            // stars. Without the area on the role's list the answer is false.
            int stars = 0;
            for (const pb::Stage& stage : area.stage_list()) stars += int(stage.star());
            if (area.id() == game::TAUGHT_CHEST.area)
                return stars >= STARS && !std::ranges::count(area.phase_reward(), STARS);
        }
    return false;
}

bool hasFoundRuin(const Role& role) { return !role.data().pve().relic_list().relics().empty(); }

/// The area that he has reached has one that is still shut.
bool seesShutRuin(const Role& role) {
    // Later areas overwrite earlier ones, so the last area in list order that has an open stage is
    // the one that counts, not the first.
    int64_t area = 0;
    for (const pb::Chapter& chapter : role.data().pve().chapter_list())
        for (const pb::Fortress& each : chapter.fortress_list())
            if (std::ranges::any_of(each.stage_list(), &pb::Stage::isopen)) area = each.id();
    const auto* row = role.tables().find<game::FortressRow>(area);
    const auto& found = role.data().pve().relic_list().relics();
    // One ruin of the area that isn't among the role's relics is enough. An area without ruins
    // gives false, as does one without a row.
    return row && std::ranges::any_of(row->Yiji, [&](int64_t ruin) {
               return !std::ranges::count(found, ruin, &pb::Relic::id);
           });
}

// ---- the team ----------------------------------------------------------------------------------

bool hasEmptyPlace(Role& role) {
    const auto& places = formationOf(role).role_list();
    // Only ids above 0 are heroes; other entries are places left empty, so the size of the list
    // would say too much.
    const auto taken = std::ranges::count_if(places, [](int64_t hero) { return hero > 0; });
    // A free place is no use without somebody to put there. The team can have at most the pets and
    // one more, the leader. With 3 places open, 2 taken and 1 pet, 2 < 3 holds but 2 < 2 doesn't,
    // so there is nothing to show.
    return taken < openPlaces(role.tables(), role.level()).open &&
           taken < role.data().pet_list_size() + 1;
}

bool canMakePet(Role& role) {
    const Trade trade(role);
    // Here `pet` is still the function's id from `MODULE_ID`; inside the lambda the parameter of
    // the same name hides it and is a row of the character table.
    return isUnlocked(role, pet) &&
           std::ranges::any_of(allPets(role.tables()), [&](const game::CharacterRow* pet) {
               return !findPet(role, pet->ID) &&
                      canBeMade(*pet, trade.has(game::petFragment(pet->ID)));
           });
}

constexpr int64_t PUDDING = 10010050;  // the story's pet

bool canFeedPudding(Role& role) {
    const pb::Pet* pudding = findPet(role, PUDDING);
    // The pet has to be below the player's own level. Then one level is planned with the food he
    // holds, and a plan that costs nothing means that there is nothing to feed.
    return pudding && isUnlocked(role, pet_lvlup) && pudding->level() < role.level() &&
           planPetLevels(role.tables(), game::parseCharacter(*pudding),
                         game::parseCharacter(role.data().leader()),
                         Trade(role).has(game::PET_EXP_ID), 1)
                   .cost > 0;
}

// ---- the leader --------------------------------------------------------------------------------

game::Holdings held(Role& role) {
    // The lambda keeps a reference to the role, so it must not outlive the call that it is made
    // for. It asks anew each time instead of keeping a count.
    return [&role](int64_t item) { return Trade(role).has(item); };
}

bool canRaiseQuality(Role& role) {
    const game::CharacterRecord leader = game::parseCharacter(role.data().leader());
    const auto& row = rowOf<game::CharacterRow>(role.tables(), leader.id);
    return isUnlocked(role, role_qua) &&
           affordableEvolveStep(role.tables(),
                                {.who = game::Grower::LEADER,
                                 .job = row.Job_Type,
                                 .aptitude = row.Qualifications,
                                 .level = leader.level,
                                 .evolve = std::max(leader.evolve, 1),
                                 .form = game::getChangeJob(leader.id)},
                                held(role));
}

bool canLightStar(Role& role) {
    const pb::Leader& leader = role.data().leader();
    const auto& row = rowOf<game::CharacterRow>(role.tables(), leader.id());
    // The price is for the step from the present star. A price of no chips is taken as no step to
    // buy, so it makes the answer false rather than free.
    const game::StarCost cost =
        game::starCost(role.tables(), row.Qualifications, int(leader.star()));
    const Trade trade(role);
    return isUnlocked(role, role_star) && leader.star() < game::MAX_STAR && cost.chips > 0 &&
           trade.has(game::ITEM_CHIP_LEADER) + trade.has(game::ITEM_CHIP_ALL) >= cost.chips &&
           trade.has(game::ITEM_COIN_ID) >= cost.coins;
}

bool canRaiseSkill(Role& role) {
    const game::CharacterRecord leader = game::parseCharacter(role.data().leader());
    // Only the first skill of the leader's list is asked about, and only for one level more. The
    // test for an empty list has to stand before `front()`.
    const auto& row = rowOf<game::CharacterRow>(role.tables(), leader.id);
    return isUnlocked(role, role_skill) && !row.Skill_List.empty() &&
           quoteSkill(role.tables(), leader, leader.level, row.Skill_List.front().id, 1, held(role))
                   .plan.levels > 0;
}

/// The first of the middle line.
bool canLearnTalent(Role& role) {
    const pb::Leader& leader = role.data().leader();
    const auto* tree = role.tables().find<game::Talent_ProjectRow>(leader.id());
    // The size is tested before `Lines[1]` is read below, because a tree with one line has no
    // middle line.
    if (!isUnlocked(role, role_talent) || !tree || tree->Lines.size() < 2) return false;
    const auto* talent = role.tables().find<game::TalentRow>(tree->Lines[1][0].talent);
    // The talent must not be learned yet, which is why it is checked from level 0. `NONE` means
    // that nothing stops the player from learning it with what he holds.
    return talent &&
           !std::ranges::count(leader.talent_list(), talent->Talent_ID, &pb::Learned::id) &&
           checkTalent(*talent, 0, held(role)) == game::TalentStop::NONE;
}

// ---- what he wears -----------------------------------------------------------------------------

template <class Hero>
bool wears(const Hero& hero, Seat seat) {
    // A place can be on the list with nothing in it; only a piece with a guid above 0 is worn.
    return std::ranges::any_of(hero.equip_list(), [seat](const pb::EquipPos& place) {
        return place.posi() == int(seat) && place.equip().guid() > 0;
    });
}

// Due only while the seat is empty, so a better piece for a filled seat doesn't count. The piece
// must fit the seat, job and level of this wearer, whether leader or pet, and rows with
// `Destiny_C` set are left out.
template <class Hero>
bool canDress(const Role& role, const Hero& hero, Seat seat) {
    const auto& wearer = rowOf<game::CharacterRow>(role.tables(), hero.id());
    return !wears(hero, seat) &&
           std::ranges::any_of(role.data().equip_list(), [&](const pb::Equip& piece) {
               const auto& row = rowOf<game::EquipRow>(role.tables(), piece.id());
               return row.Seat == seat && !row.Destiny_C &&
                      game::canWear(row, wearer.Job_Type, int(hero.level()));
           });
}

template <Seat SEAT>
bool canPutOn(Role& role) {
    return canDress(role, role.data().leader(), SEAT);
}

/// More than one seat, so that it is worth a button that fills them all.
template <class Hero>
bool canDressUp(const Role& role, const Hero& hero) {
    int seats = 0;
    // Walks the numbers of the enum, so the seats from `HEAD` to `RING` must stay in one unbroken
    // run. Each seat that could be filled adds 1.
    for (int seat = int(Seat::HEAD); seat <= int(Seat::RING); ++seat)
        seats += canDress(role, hero, Seat(seat));
    return seats > 1;
}

bool canDressPudding(Role& role) {
    const pb::Pet* pudding = findPet(role, PUDDING);
    return pudding && canDress(role, *pudding, Seat::WING);
}

// ---- summons and the forge ---------------------------------------------------------------------

template <int64_t FUNCTION, int64_t (pb::Summon::*... NEXT_FREE)() const>
bool drawsForFree(Role& role) {
    const pb::Summon& summon = role.data().summon();
    return isUnlocked(role, FUNCTION) && (((summon.*NEXT_FREE)() <= role.now()) && ...);
}

/// The cloak that the forge's guides make.
bool canForge(Role& role) {
    constexpr int64_t CLOAK = 174300003;
    const Trade trade(role);
    // Every part in the cloak's `Need` must be there in full; one that is short makes it false. No
    // other cost is looked at here.
    return isUnlocked(role, forge) &&
           std::ranges::all_of(
               rowOf<game::EquipRow>(role.tables(), CLOAK).Need,
               [&](const game::ItemCount& part) { return trade.has(part.id) >= part.count; });
}

// ---- the table ---------------------------------------------------------------------------------

bool isFirstTaskDone(Role& role) {
    // The task may be missing from the role's list, so the pointer is tested before it is read.
    const pb::Task* task = findTask(role, game::FIRST_MAIN_TASK);
    return task && task->is_completed() && isUnlocked(role, game::MODULE_ID::task);
}

template <int64_t... FUNCTIONS>
bool isOpen(Role& role) {
    return (isUnlocked(role, FUNCTIONS) && ...);
}

/// He hasn't been there yet. `deed` is what achievements count of it.
template <int64_t FUNCTION>
bool isUntried(Role& role, const char* deed) {
    // The mere presence of the deed's key counts as having been there, whatever the number under
    // it. The key must match the one that achievements write, letter for letter, or the guide
    // stays due.
    return isUnlocked(role, FUNCTION) &&
           !role.state<saved::Achievements>().tallies().contains(deed);
}

// Makes a second guide out of the same test: `DUE` isn't asked before the first guide is over, so
// the reminder can't come ahead of the lesson.
template <int64_t GUIDE, bool (*DUE)(Role&)>
bool againAfter(Role& role) {
    return isGuideOver(role, GUIDE) && DUE(role);
}

// `Moment` is an enum class, whose values don't combine with `|`, so the table uses plain numbers.
// `TOWN | AFTER` is 5 and all three together are 7.
constexpr int TOWN = int(Moment::TOWN), MAP = int(Moment::MAP), AFTER = int(Moment::AFTER);

/// In the order of need. After one that shows something in town, only those that lead on along the
/// road may follow at once; the next thing to learn waits for the next visit.
constexpr struct Occasion {
    int64_t guide;
    int moments;
    bool (*due)(Role&);
} OCCASIONS[] = {
    // The campaign map, where he is already.
    {STAR_CHEST, TOWN | MAP | AFTER,
     [](Role& role) { return byItsRow<STAR_CHEST>(role) && canOpenChest(role); }},
    {RUIN, TOWN | MAP | AFTER,
     [](Role& role) { return byItsRow<RUIN>(role) && hasFoundRuin(role); }},
    {SHUT_RUIN, MAP, [](Role& role) { return byItsRow<SHUT_RUIN>(role) && seesShutRuin(role); }},
    {FIRST_TEAM, MAP | AFTER, againAfter<ROAD_OF_CHAPTER_2, hasEmptyPlace>},
    {GAP_IN_TEAM, MAP, againAfter<FIRST_TEAM, hasEmptyPlace>},
    {LARGER_TEAM, MAP, againAfter<GAP_IN_TEAM, hasEmptyPlace>},

    // What he can put on, make and grow, one thing at each visit to the town.
    {HAT, TOWN, canPutOn<Seat::HEAD>},
    {WEAPON, TOWN, canPutOn<Seat::WEAPON>},
    {FEED_PUDDING, TOWN, canFeedPudding},
    {WINGS, TOWN, canPutOn<Seat::WING>},
    {FIRST_TASK, TOWN, isFirstTaskDone},
    {MAKE_PET, TOWN, canMakePet},
    {LEADER_SKILL, TOWN, canRaiseSkill},
    {CLOTHES, TOWN, canPutOn<Seat::CLOTHES>},
    {LEADER_QUALITY, TOWN, canRaiseQuality},
    {LEADER_TALENT, TOWN, canLearnTalent},
    {LEADER_STAR, TOWN, canLightStar},
    {SECOND_EGG, TOWN, drawsForFree<summon_2, &pb::Summon::next_diamond_time>},
    {CHESTS, TOWN,
     drawsForFree<boxes, &pb::Summon::next_equip1_time, &pb::Summon::next_card1_time>},
    {WINGS_FOR_PUDDING, TOWN, canDressPudding},
    {DRESS_UP_PUDDING, TOWN,
     [](Role& role) {
         // Waits until the wings are really on, not just until their guide is over, since that
         // guide can also end without them.
         const pb::Pet* pudding = findPet(role, PUDDING);
         return pudding && isGuideOver(role, WINGS_FOR_PUDDING) && wears(*pudding, Seat::WING) &&
                canDressUp(role, *pudding);
     }},
    {DRESS_UP, TOWN,
     [](Role& role) {
         // The wings come first here too; before that this guide would compete with the one that
         // teaches them.
         return wears(role.data().leader(), Seat::WING) && canDressUp(role, role.data().leader());
     }},
    {FORGE, TOWN, canForge},

    // New modes.
    {TOWER, TOWN, [](Role& role) { return isUntried<pve_2_tower>(role, "actower"); }},
    {LADDER, TOWN, [](Role& role) { return isUntried<pvp_ladder>(role, "pvpcount"); }},
    {DEVIL_TRIALS, TOWN, [](Role& role) { return isUntried<pve_2_trial>(role, "acownboss"); }},
    {WORLD_BOSS, TOWN, isOpen<pve_2_boss>},
    {GROUP_BATTLE, TOWN, [](Role& role) { return isUntried<pve_2_defend>(role, "acteamboss"); }},
    {DAILY_CUP, TOWN, isOpen<pvp_cup>},
    {CAT_GATES, TOWN, isOpen<challenges, pve_2_cat>},

    // Reminders, which he may ignore.
    {NEW_WINGS, TOWN, againAfter<WINGS, canPutOn<Seat::WING>>},
    {MAKE_ANOTHER_PET, TOWN, againAfter<MAKE_PET, canMakePet>},
    {FORGE_AGAIN, TOWN, againAfter<FORGE, canForge>},

    // Along the road.
    {FIRST_FIGHT, TOWN | AFTER, byItsRow<FIRST_FIGHT>},
    {BACK_TO_FIRST_FIGHT, TOWN, hasTurnedBack<FIRST_FIGHT, game::FIRST_FIGHT_STAGE>},
    {SECOND_FIGHT, TOWN | AFTER, byItsRow<SECOND_FIGHT>},
    {BACK_TO_SECOND_FIGHT, TOWN, hasTurnedBack<SECOND_FIGHT, game::SECOND_FIGHT_STAGE>},
    {ROAD_OF_CHAPTER_2, TOWN | AFTER, hasArrived<STORY_OF_CHAPTER_2, CHAPTER_2 + 1>},
    {STAGE_2, AFTER, hasTurnedBack<ROAD_OF_CHAPTER_2, CHAPTER_2 + 2>},
    {STAGE_3, TOWN | MAP | AFTER, isNext<CHAPTER_2 + 3>},
    {STAGE_4, TOWN | MAP | AFTER, isNext<CHAPTER_2 + 4>},
    {STAGE_5, TOWN | MAP | AFTER, isNext<CHAPTER_2 + 5>},
    {ROAD_OF_CHAPTER_3, TOWN | AFTER, hasArrived<STORY_OF_CHAPTER_3, CHAPTER_3 + 1>},
};

}  // namespace

// Finds the first row that fits the moment, has a script, is neither under way nor over, and is
// due. Bits decide the moment: `MAP` is 2, and 5 & 2 is 0, so a row for `TOWN | AFTER` is passed
// over. `due` stands last because it can walk through long lists, and the cheaper tests spare it.
int64_t nextGuide(Role& role, Moment moment) {
    const auto hasScript = [](const Role& role, int64_t guide) {
        return role.tables().find<game::GuideScriptRow>(game::scriptOfGuide(guide)) != nullptr;
    };
    for (const auto& [guide, moments, due] : OCCASIONS)
        if (moments & int(moment) && hasScript(role, guide) && !findGuide(role, guide) &&
            !isGuideOver(role, guide) && due(role))
            return guide;
    return 0;
}

// A guide without a row in the table stays due, so one that was begun by a story step or by
// another guide's `Next` isn't put away by `offerGuide`. The moment plays no part: a guide begun
// in town remains due elsewhere.
bool isStillDue(Role& role, int64_t guide) {
    const auto* occasion = std::ranges::find(OCCASIONS, guide, &Occasion::guide);
    return occasion == std::end(OCCASIONS) || occasion->due(role);
}

}  // namespace server
