#include "server/game/guild/MadeUpWarriors.h"

#include <utility>

#include "server/game/Dice.h"
#include "server/game/guild/GuildWarFights.h"

namespace server {

namespace {

/// A made-up player who is free to act does so once in so many seconds.
constexpr int HESITATION = 8;

template <class Choice>
Choice anyOf(const std::vector<Choice>& choices) {
    return choices[size_t(rollDice(int(choices.size())))];
}

bool hasRealMember(World& world, const Guild& guild) {
    return !std::ranges::all_of(membersOf(world, guild), &Role::madeUp);
}

/// Another one each day. Null when real players have joined them all.
const Guild* rivalOf(World& world, const Guild& guild) {
    std::vector<const Guild*> rivals = allGuilds(world);
    std::erase_if(rivals, [&](const Guild* other) {
        return !defenceTime(world, *other) || hasRealMember(world, *other);
    });
    if (rivals.empty()) return nullptr;
    return rivals[size_t(world.clock.dayId() + guild.id()) % rivals.size()];
}

void besiege(World& world, int64_t territory) {
    const Guild* rival = rivalOf(world, *findGuild(world, territory));
    const Guild& guild = *findGuild(world, territory);
    GuildWar& war = warFor(world, guild);
    war.set_besieged(true);
    if (rival) declareWar(world, war, *rival, fairLevelAgainst(world, guild));
}

/// Where he would rather be: an attacker as far in as he can get, a defender where attackers are.
/// Empty when he is in such a place.
std::vector<PvpField> goalsOf(const GuildWar& war, const Warrior& warrior) {
    std::vector<PvpField> open, urgent;
    for (const PvpField field : {PvpField::FRONT, PvpField::BACK, PvpField::BASE}) {
        if (!mayEnter(war, warrior, field)) continue;
        open.push_back(field);
        const auto attacksIt = [&](const Warrior& other) {
            return !defends(war, other) && fieldOf(other) == field;
        };
        if (defends(war, warrior) ? std::ranges::any_of(war.fighters(), attacksIt)
                                  : field == PvpField::BASE)
            urgent.push_back(field);
    }
    std::vector<PvpField> goals = urgent.empty() ? open : urgent;
    if (std::ranges::count(goals, fieldOf(warrior))) goals.clear();
    return goals;
}

/// True when he has fought.
bool act(World& world, GuildWar& war, Warrior& warrior) {
    if (const std::vector<PvpField> goals = goalsOf(war, warrior); !goals.empty()) {
        march(world, war, warrior, anyOf(goals));
        return false;
    }
    if (!isRaging(world, war)) return false;
    if (const std::vector<Warrior*> foes = foesOf(world, war, warrior); !foes.empty())
        attack(world, war, warrior, *anyOf(foes));
    else if (const int64_t guard = guardToFight(world, war, warrior))
        attack(world, war, warrior, guard);
    else
        return false;
    return true;
}

}  // namespace

int fairLevelAgainst(World& world, const Guild& guild) {
    constexpr int LEAD = 5;
    int best = 0;
    for (const Role* member : membersOf(world, guild)) best = std::max(best, member->level());
    return best + LEAD;
}

void besiegeRealGuilds(World& world) {
    std::vector<int64_t> due;
    for (const auto& [id, guild] : std::as_const(world).state<saved::Guilds>().guilds()) {
        const GuildWar* war = findWar(world, id);
        if (isDefending(world, guild) && !(war && war->besieged()) && hasRealMember(world, guild))
            due.push_back(id);
    }
    for (const int64_t territory : due) besiege(world, territory);
}

void letMadeUpFight(World& world, GuildWar& war) {
    for (Warrior& warrior : *war.mutable_fighters()) {
        const bool busy = isDead(world, warrior) || isTravelling(world, warrior) ||
                          world.now() < warrior.next_fight();
        if (busy || !world.role(warrior.shown().username()).madeUp()) continue;
        // One fight a second keeps the server quick to answer.
        if (rollDice(HESITATION) == 0 && act(world, war, warrior)) return;
    }
}

}  // namespace server
