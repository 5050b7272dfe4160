#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/influence/InfluenceRules.h"
#include "app/config/influence/InfluenceWeek.h"
#include "proto/server_influence.pb.h"
#include "server/game/Role.h"

namespace game {
struct Stage_InfluenceRow;
}

namespace server {

/// The phase of the week, with its end as a time of the server.
game::WarPhase influencePhase(const World& world);
/// Puts a player on the list of this week's war, at any time; refuses when all places are taken.
void enlist(Role& role);
bool isEnlisted(const Role& role);

/// The influence war of this week: those who have signed up, and made-up players of their strength
/// on the other places. Nothing happens until somebody looks; then it is played up to the present.
class InfluenceWar {
public:
    using Member = saved::InfluenceWar::Member;
    using Faction = saved::InfluenceWar::Faction;

    /// Nothing before it has begun, or when nobody has signed up.
    static std::optional<InfluenceWar> of(World& world);

    saved::InfluenceWar& kept;

    /// Null for somebody who takes no part.
    Member* find(const std::string& username) const;
    Faction& factionOf(const Member& member) const;
    /// Of the world.
    int64_t id() const { return kept.start() / WEEK; }
    pb::IFSnap snapOf(const Member& member) const;
    /// The ore that a faction's members have given.
    int64_t givenBy(int faction) const;
    /// The factions by that, the best first.
    std::vector<int> standings() const;

    int pointsLeft(const Member& member) const;
    bool mayDonate(const Member& member, int kind) const;
    void donate(Member& member, int kind);

    // ---- Mines and attacks: InfluenceMines.cpp

    int attacksLeft(const Member& member) const;
    struct Outcome {
        bool won = false;
        int ore = 0;
        pb::BattleRecord rcd = {};  ///< not between made-up players, where the stronger wins
    };
    bool mayAttack(const Member& member, const pb::IFMine& mine) const;
    Outcome attackMine(Member& member, pb::IFMine& mine);
    bool mayPlunder(const Member& member, const Member& target) const;
    Outcome plunder(Member& member, Member& target);
    Outcome fightGuard(const Member& member, const game::Stage_InfluenceRow& stage) const;

private:
    explicit InfluenceWar(World& world);

    // The week's clock: InfluenceClock.cpp.
    void begin();
    void seat();
    void playUntil(int64_t time);
    void beginDay();
    void dig();
    void renewMines();
    void playMadeUp(Member& member, int64_t hour);
    void finish();

    const Role& roleOf(const Member& member) const { return world_.role(member.username()); }
    int64_t powerOf(const Member& member) const;
    std::vector<pb::IFMine*> mines() const;
    double outputOf(const Member& member) const;
    void addOre(Member& member, double ore) const;
    void addBox(int faction, int64_t mine) const;
    void log(int id, const std::vector<int64_t>& values);
    Outcome duel(const Member& member, const Member& other, game::MineType target, int prize);

    World& world_;
    int64_t now_;  ///< in the past while it catches up
};

/// The chat room of the player's faction; empty when he isn't at war.
std::string influenceRoomOf(Role& role);

}  // namespace server
