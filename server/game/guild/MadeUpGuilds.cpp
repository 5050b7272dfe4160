/*
 * Founds the guilds of the made-up players and keeps them busy. The first call of allGuilds shares
 * out the population among the charters; from then on hooks answer applicants every hour and let
 * members donate, borrow and apply in the evening. Who leads decides what happens: guilds with a
 * made-up master answer applicants and lend artifacts by themselves, while those of real masters
 * are sent applicants. Reactions to a player go through `soon`, which waits a little and looks the
 * guild up again.
 */
#include "server/game/guild/MadeUpGuilds.h"

#include <utility>

#include "app/config/guild/GuildBuildingRules.h"
#include "app/model/guild/GuildData.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

constexpr double THINKING = 3;  ///< seconds that a made-up player takes
constexpr int MEMBERS = 9, APPLICANTS = 3;
constexpr int64_t WELCOME_LETTER = 9;
constexpr int64_t SAVINGS = 1500;  ///< artifact points for each level of a guild

struct Charter {
    const char* name;
    int level;
    const char* announcement;
};
/// The first takes everybody in at once; the others look at their applicants every hour.
constexpr Charter CHARTERS[] = {
    {"OpenDoor", 5, "Everybody is welcome, at once. Wipe your feet."},
    {"Lamplighters", 12, "We light the lamps at seven. Bring your own ladder."},
    {"SoupKnights", 9, "Hold the gates, or there is only half the soup."},
    {"NightOwls", 7, "Nothing happens here before noon."},
    {"MossyBoots", 6, "Slow and steady. Mostly slow."},
    {"TeaAndSwords", 4, "In that order."},
    {"PaperBoats", 3, "Still afloat!"},
    {"LostSocks", 2, "We are looking for our other halves."},
};

const game::GuildAttribute& guildLevel() { return mainAtt(game::GuildBuilding::DONATION); }

/// As much as one of the sizes from 0 brings.
void donateSomething(Role& member, int size) {
    donate(member, guildLevel(), game::donationCost(member.tables(), 1 + size));
}

// Needs two players at least, for a master and a deputy, and a charter that is an element of
// CHARTERS, because its place there gives the badge and who takes everybody in.
void establish(const Charter& charter, const std::vector<Role*>& players) {
    World& world = players.front()->world;
    Guild& guild = foundGuild(*players.front(), charter.name, 1 + (&charter - CHARTERS));
    guild.set_announcement(charter.announcement);
    guild.set_takes_everybody(&charter == CHARTERS);
    // Level 5 gives a welfare level of 2, 7500 artifact points and an artifact of level 10. Set
    // before the donations, which add their experience on top.
    guild.set_level(charter.level);
    guild.mutable_upgrades()->mutable_welfare_lv()->set_level(charter.level / 2);
    guild.mutable_artifacts()->set_artifact_val(charter.level * SAVINGS);
    // Named before he is admitted, so that admit already writes the right office into his
    // group_data.
    guild.set_deputy(players.at(1)->username());
    // Without dice: the game's random numbers are the same before and after.
    for (int i = 0; i < std::ssize(players); ++i) {
        // foundGuild has admitted the first player already. The others must be in before they
        // donate, since donate needs their guild.
        if (i > 0) admit(guild, *players[size_t(i)]);
        donateSomething(*players[size_t(i)], i % game::DONATION_KINDS);
    }
    pb::GroupArtifactCell& artifact = *guild.mutable_artifacts()->add_artifact_list();
    artifact.set_guid(world.nextGuid());
    artifact.set_id(game::GuildData::getArtifactId(1));
    artifact.set_pos(1);
    artifact.set_level(charter.level * 2);
}

/// Every guild gets strong and weak players, and some stay free.
void populate(World& world) {
    const std::vector<Role*> players = world.population();
    // With 100 players the stride is 11: the first charter takes 0, 11 and so on to 88, the second
    // 1, 12 and so on to 89. Numbers 8 to 10 of each stride and the last player stay free.
    const size_t stride = players.size() / MEMBERS;
    for (const Charter& charter : CHARTERS) {
        std::vector<Role*> members;
        for (size_t i = size_t(&charter - CHARTERS); i < MEMBERS * stride; i += stride)
            if (!guildIdOf(*players[i])) members.push_back(players[i]);
        establish(charter, members);
    }
}

bool hasMadeUpMaster(World& world, const Guild& guild) {
    return world.role(guild.master()).madeUp();
}

void answerApplicants(World& world, Guild& guild) {
    if (!hasMadeUpMaster(world, guild)) return;
    // Ends because both branches take the first applicant out, welcome by way of admit. That needs
    // his joingroupids to name this guild, as addApplicant sees to. With one place left and three
    // applicants, the first gets in and two are dropped.
    while (!guild.applicants().empty()) {
        Role& applicant = world.role(guild.applicants(0).username());
        if (guild.members_size() < mostMembers(world, guild))
            welcome(guild, applicant);
        else
            dropApplicant(guild, applicant);
    }
}

void sendApplicants(World& world, Guild& guild) {
    if (hasMadeUpMaster(world, guild)) return;
    // Called for its effect: the made-up guilds must have taken their members before anyone counts
    // as free.
    allGuilds(world);
    std::vector<Role*> free = world.population();
    std::erase_if(free, [](const Role* role) {
        const pb::RoleGroupData& own = role->data().group_data();
        return own.groupid() || !own.joingroupids().empty();
    });
    // Real applicants count towards the three as well. Whoever is chosen leaves the list, so
    // nobody is drawn twice.
    while (guild.applicants_size() < APPLICANTS && !free.empty()) {
        const auto chosen = free.begin() + rollDice(int(free.size()));
        addApplicant(guild, **chosen);
        free.erase(chosen);
    }
    tellChange(world, guild);
}

/// To a real member who has none.
void lendArtifacts(World& world, Guild& guild) {
    if (!hasMadeUpMaster(world, guild)) return;
    for (pb::GroupArtifactCell& artifact : *guild.mutable_artifacts()->mutable_artifact_list())
        for (Role* member : membersOf(world, guild))
            if (!isLent(world, artifact) && !member->madeUp() &&
                member->data().group_data().artifact_list().empty())
                lend(world.role(guild.master()), artifact, *member);
}

void spendEvening(World& world) {
    eachGuild(world, [&](Guild& guild) {
        for (Role* member : membersOf(world, guild))
            if (member->madeUp()) donateSomething(*member, rollDice(game::DONATION_KINDS));
        lendArtifacts(world, guild);
        sendApplicants(world, guild);
        // For a real master's guild sendApplicants has already sent the news.
        if (hasMadeUpMaster(world, guild)) tellChange(world, guild);
    });
}

void lookAtApplicants(World& world) {
    eachGuild(world, [&](Guild& guild) { answerApplicants(world, guild); });
}

void soon(World& world, const Guild& guild, void (*act)(World&, Guild&)) {
    // Keeps the id and not the guild, which may be gone when the time comes.
    world.after(THINKING, [id = guild.id(), act](World& later) {
        if (findGuild(later, id)) act(later, guildOf(later, id));
    });
}

const Hooks madeUpGuildHooks{Every{HOUR, lookAtApplicants}, Daily{18 * HOUR, spendEvening}};

}  // namespace

std::vector<const Guild*> allGuilds(World& world) {
    if (!std::as_const(world).state<saved::Guilds>().populated()) {
        // Set before populate, so that a call coming back here meanwhile doesn't found them all
        // again.
        world.state<saved::Guilds>().set_populated(true);
        populate(world);
    }
    std::vector<const Guild*> guilds;
    for (const auto& [id, guild] : std::as_const(world).state<saved::Guilds>().guilds())
        guilds.push_back(&guild);
    // The map has no order of its own; ids rise with the founding.
    std::ranges::sort(guilds, {}, &Guild::id);
    return guilds;
}

void considerApplicants(World& world, const Guild& guild) {
    // The other guilds leave their applicants to the hourly look.
    if (guild.takes_everybody()) soon(world, guild, answerApplicants);
}

void attractApplicants(World& world, const Guild& guild) { soon(world, guild, sendApplicants); }

void welcome(Guild& guild, Role& newcomer, const Role* except) {
    admit(guild, newcomer);
    saved::GuildNewcomer& past = newcomer.state<saved::GuildNewcomer>();
    // wordsOnly is false for a role's first welcome and true for later ones, in whatever guild, so
    // the flag is set only after the letter.
    sendMail(newcomer,
             {.tempid = WELCOME_LETTER, .params = {guild.name()}, .wordsOnly = past.welcomed()});
    past.set_welcomed(true);
    tellChange(newcomer.world, guild, except);
}

}  // namespace server
