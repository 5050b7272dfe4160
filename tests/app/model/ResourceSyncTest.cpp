/*
 * Feeds replies written as protobuf text to syncGeneral and checks both of its results: the
 * player's records, which take the new values, and the returned summary, which tells what was
 * gained, what was paid and what to show in a list. The options given with a reply change what
 * that list holds. The fixture supplies the goods' rows, whose grades decide the order of the
 * list.
 */
#include <google/protobuf/text_format.h>

#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/Character.h"
#include "app/events/PlayerEvents.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/arena/PvpData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/guild/GuildData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "proto/sync.pb.h"
#include "tests/app/model/Player.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The raw reply texts in ThingsComeAndGo repeat these ids as digits, so a change here must be made
// there too.
constexpr int64_t FISH = 164010001, BELL = 164010002, HAT = 171200001, EYE = 180500001;
constexpr int64_t PET = 10050001;

}  // namespace

/// Replies take and give.
class ResourceSyncs : public Player {
protected:
    // The grades are 2 for FISH, 3 for BELL and HAT and 1 for EYE, so the expected order has both
    // ties and differences to settle.
    ResourceSyncs() {
        ItemRow fish, bell;
        fish.ID = FISH, fish.GRADE = 2;
        bell.ID = BELL, bell.GRADE = 3;
        tables.put(std::vector{fish, bell});
        EquipRow hat;
        hat.ID = HAT, hat.Quality = 3;
        tables.put(std::vector{hat});
        tables.put(std::vector<CardRow>{{.ID = EYE, .Grade = 1}});
    }

    static pb::ResourceSync entries(const std::string& text) {
        pb::ResourceSync sync;
        // A text that doesn't parse is reported along with its content, but the test runs on with
        // whatever was read.
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &sync)) << text;
        return sync;
    }
    /// The text of an entry that changes a number.
    static std::string count(int64_t id, int64_t num, int64_t now) {
        // num is the change and cur_value the total after it: count(FISH, 1, 3) says one fish
        // changed hands and three are left. The caller puts get_list or cost_list in front.
        return "{ item { item { id: " + std::to_string(id) + " num: " + std::to_string(num) +
               " } cur_value: " + std::to_string(now) + " } }";
    }
    static std::vector<int64_t> shown(const ResourceSummary& summary) {
        std::vector<int64_t> ids;
        for (const RewardEntry& entry : summary.lists) ids.push_back(entry.id);
        return ids;
    }
};

TEST_F(ResourceSyncs, CountersGoWhereTheyBelong) {
    // The table below binds a reference to a value inside this optional, so it must be filled
    // first.
    user.guild.artifact.emplace();
    struct Case {
        int64_t id;
        // A reference, so each check reads the record as it stands after the sync and not when the
        // table was made.
        const int64_t& kept;
        bool shown;
    };
    const Case cases[] = {
        {ITEM_COIN_ID, user.role.zcoin, false},
        {ITEM_DIAMOND_ID, user.role.diamond, true},
        {ITEM_TALENT_ID, user.role.talent_val, true},
        {ITEM_VIP_SCORE_ID, user.role.vip_score, true},
        {ITEM_PVPSCORE_ID, user.pvp.ladderData.score, false},
        {ITEM_PVPBADGE_ID, user.pvp.ladderData.badge, true},
        {ITEM_CONTRIBUTION_ID, user.role.group_data.contribution, true},
        {PET_EXP_ID, user.role.pet_exp_pool, false},
        {ITEM_GUILD_DKP, user.guild.artifact->artifact_val, false},
        {ROLE_EXP_ID, user.leader.exp, false},
    };
    for (const Case& c : cases) {
        // The record must take the total of 70 from the reply, whatever the 5 gained would add up
        // to.
        const auto summary = syncGeneral(entries("get_list " + count(c.id, 5, 70)));
        EXPECT_EQ(c.kept, 70) << c.id;
        EXPECT_EQ(!summary.lists.empty(), c.shown) << c.id;
        EXPECT_THAT(summary.gets.items, IsEmpty());
        // These two are checked for gains only.
        if (c.id == ROLE_EXP_ID || c.id == ITEM_VIP_SCORE_ID) continue;
        syncGeneral(entries("cost_list " + count(c.id, 5, 60)));
        EXPECT_EQ(c.kept, 60) << c.id;
    }
}

TEST_F(ResourceSyncs, WhatIsShownElsewhereStaysOutOfTheList) {
    const auto sync = entries("get_list " + count(ITEM_COIN_ID, 5, 5) + " get_list " +
                              count(ROLE_EXP_ID, 6, 6) + " get_list " + count(PET_EXP_ID, 7, 7) +
                              " get_list " + count(ITEM_PHYPOWER_ID, 8, 68));
    double delay = 0;
    events.listen(UPDATE_PHY_POWER, [&](const PhyPowerChange& change) { delay = change.delay; });
    // The delay isn't used by the sync's own records here; it travels with the event to whoever
    // listens.
    const auto summary = syncGeneral(sync, {.phy_delay = 1.5});
    EXPECT_EQ(delay, 1.5);
    EXPECT_EQ(user.role.phypower.val, 68);
    EXPECT_THAT(shown(summary), ElementsAre(ITEM_PHYPOWER_ID));
    EXPECT_EQ(summary.gets.zcoin, 5);
    EXPECT_EQ(summary.gets.roleexp, 6);
    // These flags turn the choice round: experience, pet experience and coins are now listed, and
    // physical power is left out. Role experience appears as ITEM_EXP_ID.
    EXPECT_THAT(shown(syncGeneral(sync, {false, false, false, true})),
                ElementsAre(ITEM_EXP_ID, PET_EXP_ID, ITEM_COIN_ID));
}

TEST_F(ResourceSyncs, ExperienceOfThePartyIsOnlyTold) {
    // The offset from ROLE_EXP_ID is the index in summary.exp. A gain of 40 is kept as 40 and a
    // cost of 7 as -7, while the totals 900 and 1 leave the leader's experience at 0.
    const auto summary = syncGeneral(entries("get_list " + count(ROLE_EXP_ID + 3, 40, 900) +
                                             " cost_list " + count(ROLE_EXP_ID + 4, 7, 1)));
    EXPECT_EQ(summary.exp[3], 40);
    EXPECT_EQ(summary.exp[4], -7);
    EXPECT_EQ(user.leader.exp, 0);
    EXPECT_THAT(summary.lists, IsEmpty());
}

TEST_F(ResourceSyncs, ThingsComeAndGo) {
    user.items.addItem({.id = FISH, .num = 4});
    const int& pets = heard(GROW_PET_ADD);
    // Of 4 fish the cost leaves 3, and the gain of 5, which carries no cur_value, makes 8. The
    // cost's total must therefore not overwrite the gain.
    const auto summary = syncGeneral(
        entries("cost_list " + count(FISH, 1, 3) + " get_list " + count(BELL, 2, 2) + R"(
        get_list { item { item { id: 164010001 num: 5 } } equip { guid: 1 id: 171200001 } }
        get_list { card { guid: 7 id: 180500001 } }
        get_list { equip { id: 171200001 } }
        get_list { pet { id: 10050001 star: 2 } } get_list { pet { id: 10050001 star: 4 } })"));
    EXPECT_EQ(user.items.getItemNum(FISH), 8);
    EXPECT_TRUE(user.equips.hasEquip(1));
    EXPECT_EQ(summary.gets.equips.size(), 1u) << "a piece without a guid is none";
    // The event is posted for each of the two pet entries, though the second replaces the first
    // and one pet with 4 stars remains.
    EXPECT_EQ(pets, 2);
    ASSERT_EQ(user.pets.list.size(), 1u);
    EXPECT_EQ(user.pets.list[0].star, 4);
    // With stars read as a pet's quality, the order is 4, 3, 3, 2, 2, 1. In the ties the equipment
    // stands before the item and the pet before the item.
    EXPECT_THAT(shown(summary), ElementsAre(PET, HAT, BELL, PET, FISH, EYE))
        << "by quality, then by kind";

    // Pays with the guids gained above, so this part depends on the first sync. The pet is told
    // among the costs without leaving the player's list.
    const auto paid = syncGeneral(entries(R"(
        cost_list { equip { guid: 1 id: 171200001 } card { guid: 7 id: 180500001 } }
        cost_list { pet { id: 10050001 } })"));
    EXPECT_FALSE(user.equips.hasEquip(1));
    EXPECT_FALSE(user.cards.hasCard(7));
    EXPECT_EQ(paid.costs.pets.size(), 1u);
    EXPECT_EQ(user.pets.list.size(), 1u) << "pets stay";
}
