#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/events/EventManager.h"
#include "app/model/influence/InfluenceState.h"

namespace pb {
class BattleRecord;
class IFGetResp;
class IFSimpleInfoResp;
}  // namespace pb

namespace game {

/// The weekly war of the three factions (`ixo.influence`): its state, and all its requests but
/// those of the fights. A request that is refused, here or by the server, tells the player why and
/// doesn't call back.
class InfluenceData : public InfluenceState {
public:
    using Done = std::function<void()>;

    InfluenceData();

    /// Asks for the whole state anew. With `silent` a refusal isn't shown.
    void getInfo(Done done, bool silent);

    /// The player's world in the war, as the chat names it; empty for none.
    void setInfluenceID(std::string id) { worldId_ = std::move(id); }
    const std::string& getInfluenceID() const { return worldId_; }
    bool checkHasInInfluence() const { return !worldId_.empty(); }

    enum News { MINES = 1, FIELD_MINES, WORLD_MINES, DONATED, PLUNDERED, BOXES };
    /// The heartbeat: asks what has changed, and posts an event for each part that comes.
    void updateMineData(News news, Done done = {});

    void signUp(Done done);
    /// Buys one more attack at the price that the player has agreed to.
    void buyRobTimes(int diamonds, Done done);
    void contribute(int kind, Done done);
    /// Shows what was in it. Calls back also when the box was gone.
    void openBox(int64_t box, Done done);

    void getEnemyInfo(const std::vector<std::string>& usernames,
                      std::function<void(const std::vector<WarTarget>&)> done);
    enum Ranking { PLAYERS = 1, FACTIONS };
    void getRankList(Ranking ranking, std::function<void(std::vector<WarRank>)> done);
    /// Fetches `battleLog`.
    void getBattleLog(Done done);
    void getBattleRecord(int64_t guid, std::function<void(const pb::BattleRecord&)> done);
    std::vector<WarFight> battleLog;  ///< the oldest first

    /// The player has seen this war begin.
    static bool getAnimFLag();
    static void setAnimFLag();

    /// The player looks at the map.
    static bool checkOpenUI();
    /// A screen of the war has led him to the ranks since it ended.
    bool resultsShown = false;

private:
    void forget();
    void parseInfo(const pb::IFGetResp& resp);
    void update(const pb::IFSimpleInfoResp& resp);

    std::string worldId_;
    ListenerSet listeners_;
};

}  // namespace game
