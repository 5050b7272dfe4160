/*
 * Works out the leader's power by several routes and demands one figure: getPow, the leader record
 * the client holds, and the client's calculator run over a lookup reply. The role enters bare
 * first, then again with a bonus and an heirloom, so that the compared figure is known to have
 * grown.
 */
#include <gtest/gtest.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/heroes/growth/Inherit.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/AccountParsing.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "net/Nets.h"
#include "proto/lookup.pb.h"
#include "server/game/heroes/Formations.h"

using namespace game;

TEST(Power, IsTheSameForThePlayerTheServerAndWhoeverLooksThePlayerUp) {
    LocalGame local;
    local.enter();
    const int64_t bare = getPow(LEADER);
    local.enterAgain([](server::Role& role) {
        role.data().mutable_attr_bonus()->mutable_total()->mutable_value()->set_hp(5000);
        pb::Heirloom& heirloom = *role.data().mutable_inherit_list()->add_inherit();
        heirloom.set_id(ixo.data->all<InheritRow>()[0].ID);
        for (int i = 0; i < 5; ++i) heirloom.add_value(300);
        // Comes after both edits, since they write straight into the role's data.
        server::updatePower(role);
    });
    const int64_t power = getPow(LEADER);
    EXPECT_GT(power, bare);
    EXPECT_EQ(ixo.user->leader.power, power);

    pb::GetRoleBaseReq req;
    req.set_username(local.player().username);
    pb::GetRoleBaseResp reply;
    nets.ask("role.get.base", req, [&](const pb::GetRoleBaseResp& resp) { reply = resp; });
    local.settle();
    const auto lookedUp = [&] {
        return ixo.calculator->calc_role_attrib(parseCharacter(reply.leader()), parseAccount(reply))
            .power;
    };
    EXPECT_EQ(lookedUp(), power);
    // Clear() empties the list but leaves the field present, so no heirlooms count.
    // clear_inherit_list() below removes the field itself, and then the player's own are used.
    reply.mutable_inherit_list()->Clear();
    EXPECT_LT(lookedUp(), power);
    reply.clear_inherit_list();
    EXPECT_EQ(lookedUp(), power) << "the player's own heirlooms stand in";
}
