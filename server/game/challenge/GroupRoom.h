#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/config/challenge/GroupBattleRules.h"
#include "proto/groupbattle.pb.h"
#include "server/game/Role.h"
#include "server/game/challenge/GroupFight.h"

namespace server {

/// No fight begins at another hour.
bool areWallsAttacked(const World& world);

/// Up to three players, from their gathering through their fight to its cards. Rooms aren't saved,
/// and a refusal doesn't undo what has happened in one.
class GroupRoom {
public:
    enum class Phase { GATHERING = 1, LOADING, FIGHTING, OVER };
    struct Member {
        std::string uid;
        int pos = 0;
        bool ready = false;
        bool walkedIn = false;  ///< made up and not invited: he makes way for anybody else
        bool loaded = false;
        bool collected = false;  ///< the fight's own reward
        int flips = 0;
    };

    /// A new one, in which the owner is alone.
    static GroupRoom& open(Role& owner, const game::Team_WarRow& level);
    /// The same for a made-up owner who suits the guest; null when there is none.
    static GroupRoom* openFor(const Role& guest, const game::Team_WarRow& level);
    /// Null when there is none.
    static GroupRoom* find(World& world, int64_t guid);
    static GroupRoom* of(const Role& member);
    /// One that lets anybody in; rather one with real players.
    static GroupRoom* anyOpen(const Role& seeker, const game::Team_WarRow& level);

    GroupRoom(World& world, const game::Team_WarRow& level);

    const game::Team_WarRow& level() const { return level_; }
    Phase phase() const { return phase_; }
    const std::string& owner() const { return members_.front().uid; }
    /// Null for somebody who isn't in it.
    Member* member(const std::string& uid);
    bool hasSeat() const;
    bool isAllReady() const;
    /// With the looks of all its players.
    pb::GroupBattleRoom describe() const;

    // ---- Gathering. Everybody in it is told of each change.

    /// He leaves the room that he was in.
    void admit(Role& newcomer, bool walksIn = false);
    /// The longest-standing real player inherits it. Without one it ends, and this object with it.
    void dismiss(const std::string& uid);
    /// A made-up player comes after a moment, if there is a seat then.
    void invite(const Role& guest, int64_t type);
    void setReady(const std::string& uid, bool ready);
    void setSettings(const pb::GroupBattleRoom::Settings& settings);
    /// One that doesn't give every member a stand of his own changes nothing.
    void arrange(const pb::RoomZhenxingReq& formation);
    void say(const std::string& uid, int64_t text);
    /// Sends a member whose line was down what he has missed.
    void catchUp(const std::string& uid);

    // ---- The fight

    void start();
    void setLoaded(const std::string& uid);
    void tap(const std::string& uid, const pb::P2pTouchReq& touch);
    bool isWon() const { return won_; }
    bool hasDealtMost(const Member& member) const { return member.pos == fight_->bestStand(); }

    // ---- The cards, counted from 0

    bool isFaceDown(size_t card) const { return !cards_.at(card).has_uid(); }
    /// What is behind a card; it shows the first of them.
    std::vector<game::ItemCount> drawCard() const;
    void turnCard(size_t card, const Role& taker, const game::ItemCount& shown);
    /// Made-up members turn theirs once a player has come to the cards.
    void dealCards();

private:
    /// Unless the room has ended meanwhile.
    void after(double seconds, std::function<void(GroupRoom&)> callback) const;
    void tell(std::string_view keyword, const google::protobuf::Message& message) const;
    /// Looks are sent only of a newcomer.
    pb::RoomUpdateNotify update(const std::string& newcomer = {}) const;
    void tellUpdate() const { tell("groupbattle.update", update()); }
    bool isMadeUp(const std::string& uid) const;
    bool hasRealMember() const;

    void awaitWalkIn();
    void startIfMadeUpOwnerCan();
    void awaitLoading();
    void tellLoading() const;
    void beginRound();
    void step();

    World& world_;
    const game::Team_WarRow& level_;
    const int64_t guid_;
    Phase phase_ = Phase::GATHERING;
    pb::GroupBattleRoom::Settings settings_;
    std::vector<Member> members_;  ///< the owner first
    std::optional<GroupFight> fight_;
    int loadings_ = 0;    ///< one before each round
    double stepDue_ = 0;  ///< on the clock's exact time
    bool won_ = false;
    bool dealt_ = false;
    std::array<pb::GroupBattleRoom::Card, game::GROUPBATTLE_CARDS> cards_;
};

}  // namespace server
