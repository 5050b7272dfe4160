#pragma once

#include <deque>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/Guided.h"
#include "app/events/EventManager.h"
#include "app/manager/sdk/desktop/ChannelStandIn.h"
#include "monkey/Curiosity.h"

/// Plays at random against a server in trouble, and fails at the first thing that must not happen:
/// an error, a game that takes no touch, or holdings that differ from the server's.
class Monkey : public Guided<> {
public:
    enum class Server {
        KIND,
        ROUGH,     ///< refuses, delays, loses replies, cuts the line, kicks and turns the day
        LYING,     ///< all that, and says "OK" with fields missing or ids that no table has
        BOASTING,  ///< answers at once, with numbers and texts beyond all measure
    };
    struct Plan {
        uint64_t seed = 1;
        double minutes = 30;  ///< of game time
        int level = 1;
        bool rich = false;  ///< and in the middle of things
        Server server = Server::ROUGH;
        std::string edition;               ///< a channel's, with a stand-in for its phone
        std::string start;                 ///< a screen, or a function's id, opened in town
        std::vector<std::string> ignored;  ///< words of findings that don't count
        bool goOn = false;                 ///< after a finding
        bool trace = false;                ///< prints every deed
        std::string command;               ///< that repeats the run
        std::string picture;               ///< file for the screen at the first finding
    };

    /// Adds the screens that it has seen to `reached`.
    Monkey(Plan plan, std::set<std::string>& reached);
    ~Monkey() override;

private:
    void TestBody() override;
    /// Seconds of game time since the start.
    double now() const;
    void did(const std::string& deed);
    void find(const std::string& finding);

    // ---- the player
    void chooseTime();
    void comeIn();
    void goToTown();
    void bringUp();
    void act();
    void followLink();
    void handle(const engine::Node& node);
    void write(const engine::Node& field);
    engine::Vec2 anywhere();

    // ---- the server
    server::Role* playing() const;
    void makeTrouble();
    void troubleEveryReply(const std::string& what,
                           const std::function<void(const std::string& keyword)>& trouble);
    void turnTheDay();
    void calmDown();
    /// Its answers are true, so that the records must agree with it and nothing may be logged.
    bool honest() const { return plan_.server < Server::LYING; }

    // ---- what must hold
    void checkTouches();
    void checkHoldings();

    const Plan plan_;
    std::set<std::string>& reached_;
    Whim whim_{plan_.seed};
    Curiosity curiosity_{whim_};
    std::optional<game::ChannelStandIn> phone_;
    std::optional<game::ListenerSet> listeners_;
    int64_t firstFrame_;
    std::vector<int64_t> links_;     ///< functions that are still to be tried
    std::deque<std::string> trail_;  ///< the last deeds
    std::set<std::string> findings_;

    double nextTrouble_ = 0, troubleEnds_ = 0;
    bool losingReplies_ = false;
    bool replyLost_ = false;   ///< since the last login: the records may lag behind
    double loginEnds_ = 0;     ///< when she comes in past the login's screens
    double wandersUntil_ = 0;  ///< then she makes for the town again
    double lastTouch_ = 0, lastScreenChange_ = 0;
    double holdingsAgreed_ = 0;
    size_t askedAtAgreement_ = 0;
};
