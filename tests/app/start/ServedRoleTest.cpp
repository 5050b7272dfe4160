/*
 * Checks that the client's picture of a role agrees with the server's, both on entering with a
 * role prepared beforehand and when the server acts later without being asked. Play supplies the
 * server and the stepping of frames.
 */
#include "app/Play.h"
#include "app/Registry.h"
#include "app/combat/attributes/RoleAttrib.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/model/social/MailListData.h"
#include "app/model/story/EventListData.h"
#include "server/game/GameServer.h"
#include "server/game/campaign/Stages.h"
#include "server/game/roles/RaisedRoles.h"
#include "server/game/social/Mail.h"

using namespace game;

using ServedRole = Play;

TEST_F(ServedRole, AGrownAndRichOneArrivesWholeAndWithThePowerThatTheClientWorksOut) {
    enter([](server::Role& role) {
        server::raise(role, 60, Job::ARCHER);
        server::enrich(role);
        // Takes the first pet's id from the list as it stands after the two calls before it.
        server::train(role, {LEADER, role.data().pet_list(0).id()}, 1);
    });
    const UserInfoCache& user = *ixo.user;
    const pb::RoleData& kept = role().data();
    EXPECT_EQ(user.user.username, user.role.username);
    EXPECT_EQ(int(user.pets.list.size()), kept.pet_list_size());
    EXPECT_EQ(int(user.equips.list.size()), kept.equip_list_size());
    EXPECT_EQ(user.pve.getCurrentProcess().chapter, server::chapterReached(role()));
    EXPECT_TRUE(user.events.getEventCompleted(110030001));

    // Reckons the power anew from the record, the tables and the account, to be held against the
    // figure stored in the record.
    const auto power = [](const CharacterRecord& hero) {
        return combat::calc_role_attrib(*ixo.data, hero, playerAccount()).power;
    };
    EXPECT_EQ(power(user.leader), user.leader.power);
    for (const CharacterRecord& pet : user.pets.list) EXPECT_EQ(power(pet), pet.power) << pet.id;
}

TEST_F(ServedRole, WhatTheServerDoesUnaskedReachesTheClient) {
    constexpr int64_t HAT = 171000001;
    enter();
    server.after(2, [this](server::World&) {
        server::sendMail(role(), {.title = "A hat", .reward = {{HAT, 1}}});
    });
    // At 60 frames a second, 100 frames are about 1.7 seconds, short of the 2 set above; 30 more
    // make about 2.2, past it.
    frames(100);
    EXPECT_TRUE(ixo.user->mail.list.empty());
    frames(30);
    ASSERT_EQ(ixo.user->mail.list.size(), 1u);
    // The reward is a variant, so std::get throws if the hat was not parsed as equipment.
    EXPECT_EQ(std::get<EquipRecord>(ixo.user->mail.list[0].reward.at(0)).id, HAT);
}
