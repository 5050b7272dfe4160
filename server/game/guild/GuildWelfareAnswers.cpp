// What a guild gives its members after each defence of its territory.
#include <utility>

#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/config/guild/GuildWelfareRules.h"
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/guild/GuildWars.h"

namespace server {

namespace {

/// Also when the last gate has fallen only a moment ago.
bool isDefenceOver(World& world, const Guild& guild) {
    // With no war to settle, the clock alone decides.
    if (!findWar(world, guild.id())) return !isDefending(world, guild);
    GuildWar& war = warFor(world, guild);
    // The referee goes first, so that over() is read from a war he has just looked at.
    referee(world, war);
    return war.over();
}

// Early returns settle the order: time first, then membership, then gates. With a begin of 1000,
// whoever joined at 1000 still has his share, and whoever joined at 1001 has missed it.
game::WelfareState welfareState(Role& role) {
    const Guild& guild = guildOf(std::as_const(role));
    const int64_t begin = defenceTime(role.world, guild);
    if (!begin || role.now() < begin || !isDefenceOver(role.world, guild))
        return game::WELFARE_PENDING;
    // Relies on admit and dismiss keeping the member list and group_data in step, so that a role
    // with a guild is found in its list.
    if (findMember(guild, role.username())->since() > begin) return game::WELFARE_MISSED;
    return guild.gates_fell() ? game::WELFARE_REDUCED : game::WELFARE_WHOLE;
}

int welfareLevel(const Role& role) {
    return int(attributeOf(role, mainAtt(game::GuildBuilding::WELFARE)).level());
}

pb::GroupWelfareInfoResp welfare(Role& role) {
    pb::GroupWelfareInfoResp resp;
    resp.set_group_fight_flag(welfareState(role));
    resp.set_welfare_lv(welfareLevel(role));
    return resp;
}

pb::GroupWelfareRewardResp claimWelfare(Role& role) {
    const game::WelfareState state = welfareState(role);
    pb::RoleGroupData& own = *role.data().mutable_group_data();
    // Compares by the order of the enum: the states that pay must stand from WELFARE_WHOLE
    // upwards, and those that don't below it.
    require(state >= game::WELFARE_WHOLE && !own.today_gf_welfare_got(),
            "There is nothing for you in the kitchen now.");
    own.set_today_gf_welfare_got(1);
    pb::GroupWelfareRewardResp resp;
    Trade(role, resp)
        .give(game::ITEM_DIAMOND_ID,
              guildWelfare(role.tables(), welfareLevel(role), 1, state == game::WELFARE_REDUCED));
    return resp;
}

void renewWelfare(Role& role) {
    // The flag allows one claim a day; made-up roles are left out.
    if (!role.madeUp()) role.data().mutable_group_data()->set_today_gf_welfare_got(0);
}

const Answers welfareAnswers{
    {"guild.welfare.fetch", welfare},
    {"guild.welfare.reward", claimWelfare},
};

const Hooks welfareHooks{OnNewRole{renewWelfare}, OnNewDay{renewWelfare}};

}  // namespace

}  // namespace server
