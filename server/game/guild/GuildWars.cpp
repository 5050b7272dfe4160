/*
 * Sets up the war for a guild's territory, decides when it ends and pays out. warFor makes the
 * record on first use, with guards as strong as the owner's attributes are at that moment and with
 * the owner's made-up members; declareWar adds an attacking guild. referee can be called again and
 * again: it drops those who have left their guild, settles whether the war is over and pays at
 * most once. The base gate decides it all, for its fall ends the war early and gives the attackers
 * the victory.
 */
#include "server/game/guild/GuildWars.h"

#include "app/config/Const.h"
#include "app/config/battle/Monster.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/config/guild/GuildWelfareRules.h"
#include "server/game/Trade.h"
#include "server/game/guild/GuildWarriors.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

// ---- Gates and guardians

struct Post {
    int64_t npc;
    const char* attribute;  ///< the guild's, which says how strong it is
};
constexpr Post POSTS[] = {
    {game::PVP_NPC_FRONT_GATE, "gf_field_south_npc"},
    {game::PVP_NPC_FRONT, "gf_field_south_monster"},
    {game::PVP_NPC_BACK_GATE, "gf_field_north_npc"},
    {game::PVP_NPC_BACK, "gf_field_north_monster"},
    {game::PVP_NPC_BASE_GATE, "gf_field_main_npc"},
    {game::PVP_NPC_BASE, "gf_field_main_monster"},
};
/// Places in the parameter of such an attribute.
constexpr size_t LIFE = 1, ATTACK = 3;

const game::GuildAttribute& attributeFor(int64_t npc) {
    // The result of the search is dereferenced, so only ids listed in POSTS may come in.
    return *game::guildAttribute(std::ranges::find(POSTS, npc, &Post::npc)->attribute);
}

const pb::GroupGuard* standing(const GuildWar& war, PvpField field, bool gate) {
    // Field and kind follow from the npc id alone. A guard without life stays in the list but is
    // passed over.
    for (const pb::GroupGuard& guard : war.guards()) {
        const game::GuildNpc npc{guard.npc_id()};
        if (npc.field() == field && npc.isGate() == gate && guard.cur_hp() > 0) return &guard;
    }
    return nullptr;
}

// ---- Rewards

Letter letterOf(const World& world, const GuildWar& war, const Warrior& warrior, bool won) {
    constexpr int64_t HELD = 8, TAKEN = 11, NOT_TAKEN = 12;
    const int64_t rank = rankOf(war, warrior);
    // The owning guild must still exist, as its name is read without a check; referee pays only in
    // that case.
    if (!defends(war, warrior))
        return {.tempid = won ? TAKEN : NOT_TAKEN,
                .params = {findGuild(world, war.guild())->name(), rank}};
    if (!won)
        return {.title = "Guild War: Overrun",
                .content = "The Great Gate fell. Thank you for standing in it.",
                .sender = "The War Room"};
    // Only the first guild that declared war is named. If there was none, or it can't be found any
    // more, the letter speaks of all comers.
    const Guild* foe = war.attackers().empty() ? nullptr : findGuild(world, war.attackers(0));
    return {.tempid = HELD, .params = {foe ? foe->name() : "all comers"}};
}

/// Real attackers share the spoils evenly; made-up ones leave them where they are.
void payRewards(World& world, const GuildWar& war) {
    Guild& owner = guildOf(world, war.guild());
    // Only the base gate counts, whatever else still stands.
    const bool fell = !standingGate(war, PvpField::BASE);
    owner.set_gates_fell(fell);
    std::vector<const Warrior*> players;
    for (const Warrior& warrior : war.fighters())
        if (!world.role(nameOf(warrior)).madeUp()) players.push_back(&warrior);
    // Made-up fighters aren't counted, so they make nobody's share smaller.
    const auto raiders =
        std::ranges::count_if(players, [&](const Warrior* each) { return !defends(war, *each); });
    // Reckoned once before the loop, because the loop lowers artifact_val and later shares would
    // shrink with it.
    const game::WarSpoils spoils =
        warSpoils(world.tables, owner.artifacts().artifact_val(), diamondPool(world, owner));

    for (const Warrior* warrior : players) {
        Role& role = world.role(nameOf(*warrior));
        // Defenders win when the gate has held, attackers when it has fallen.
        const bool won = defends(war, *warrior) != fell;
        Letter letter = letterOf(world, war, *warrior, won);
        // rankOf counts made-up fighters too, so they can hold places above a player and push him
        // down the reward table.
        if (const auto* row =
                territoryReward(world.tables, int(war.level()), rankOf(war, *warrior)))
            letter.reward = won ? row->reward_list_win : row->reward_list_lost;
        // A winner after the fall is an attacker, so raiders is at least 1 here. Of 100 points 3
        // raiders get 33 each, and 1 stays with the owner. This must come after the table's
        // reward, which replaces the whole list.
        if (won && fell) {
            const int64_t points = spoils.points / raiders;
            owner.mutable_artifacts()->set_artifact_val(owner.artifacts().artifact_val() - points);
            Trade(role).give(game::ITEM_GUILD_DKP, points);
            // With fewer diamonds than raiders nobody gets an entry: 2 among 3 would be 0 each.
            if (spoils.diamonds >= raiders)
                letter.reward.push_back({game::ITEM_DIAMOND_ID, spoils.diamonds / raiders});
        }
        sendMail(role, letter);
    }
}

}  // namespace

const GuildWar* findWar(const World& world, int64_t territory) {
    const auto& wars = world.state<saved::GuildWars>().wars();
    // The key is the id of the owning guild, as warFor stores it.
    return wars.count(territory) ? &wars.at(territory) : nullptr;
}

GuildWar& warFor(World& world, const Guild& owner, int highestLevel) {
    // operator[] makes an empty entry where there is none. The missing guild tells such a new war
    // from one already set up, which is returned unchanged.
    GuildWar& war = (*world.state<saved::GuildWars>().mutable_wars())[owner.id()];
    if (war.has_guild()) return war;
    war.set_guild(owner.id());
    war.set_level(owner.level());
    war.set_begin(defenceTime(world, owner));
    for (const Post& post : POSTS) {
        const game::GuildAttribute& attribute = attributeFor(post.npc);
        pb::GroupGuard& guard = *war.add_guards();
        guard.set_npc_id(post.npc);
        // Level and life are fixed here; what the guild improves later doesn't reach a war already
        // set up.
        guard.set_npc_lv(attributeOf(owner, attribute).level());
        guard.set_max_hp(int64_t(parameterOf(world, owner, attribute).at(LIFE)));
        guard.set_cur_hp(guard.max_hp());
    }
    muster(world, war, owner, highestLevel);
    return war;
}

void declareWar(World& world, GuildWar& war, const Guild& attacker, int highestLevel) {
    // Each call enlists the guild's made-up members, so it should come once per guild.
    war.add_attackers(attacker.id());
    muster(world, war, attacker, highestLevel);
}

bool isRaging(const World& world, const GuildWar& war) {
    // With a length of 600 the war rages from 0 to 599 after its beginning, as long as the base
    // gate stands.
    const int64_t since = world.now() - war.begin();
    return since >= 0 && since < world.tables.constants().GH_PVP_TIME &&
           standingGate(war, PvpField::BASE);
}

void referee(World& world, GuildWar& war) {
    // Keeps the rewards from being paid twice.
    if (war.over()) return;
    const auto hasLeft = [&](const Warrior& warrior) {
        return !isLoyal(world.role(nameOf(warrior)), warrior);
    };
    // The others hear that these leave the field before the entries vanish. Erasing comes before
    // the payment, so leavers get nothing, and pointers to erased warriors must not be used
    // afterwards.
    for (Warrior& warrior : *war.mutable_fighters())
        if (hasLeft(warrior)) march(world, war, warrior, PvpField::NONE);
    eraseIf(*war.mutable_fighters(), hasLeft);

    const bool disbanded = !findGuild(world, war.guild());
    // isRaging is false before the beginning too, hence the look at the time. A war whose owner
    // has disbanded ends at once, without rewards.
    war.set_over(disbanded || (world.now() >= war.begin() && !isRaging(world, war)));
    if (war.over() && !disbanded) payRewards(world, war);
}

int64_t diamondPool(const World& world, const Guild& guild) {
    const int64_t level = attributeOf(guild, mainAtt(game::GuildBuilding::WELFARE)).level();
    return guildWelfare(world.tables, int(level), guild.members_size(), false);
}

// ---- Gates and guardians

const pb::GroupGuard* standingGate(const GuildWar& war, PvpField field) {
    return standing(war, field, true);
}

const pb::GroupGuard* standingGuardian(const GuildWar& war, PvpField field) {
    return standing(war, field, false);
}

game::StageRow stageOf(const game::Tables& tables, const pb::GroupGuard& guard) {
    const auto& monster = rowOf<game::MonsterRow>(tables, guard.npc_id());
    // Read from the level stored with the guard, not from the guild's present one.
    const double attack =
        guildParameter(tables, attributeFor(guard.npc_id()), int(guard.npc_lv())).at(ATTACK);
    // Strength is given in percent of the monster's own row: an attack of 300 over a Physics_At of
    // 200 makes 150. A row without physical attack gets 0 instead of a division by zero.
    const double harder = monster.Physics_At > 0 ? 100 * attack / monster.Physics_At : 0;
    game::StageRow stage;
    stage.Monster_List = {{guard.npc_id()}};
    // Full life goes in here, 5000 over an HP of 2000 making 250; the wounds are added by attack
    // as an adjustment.
    stage.Att_Aid = {100 * double(guard.max_hp()) / monster.HP, harder, harder};
    return stage;
}

}  // namespace server
