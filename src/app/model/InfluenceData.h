#pragma once

#include <cstdint>
#include <functional>

namespace game {

/// The war for the territories (`ixo.influence`), as far as the clock and the battles concern it.
class InfluenceData {
public:
    virtual ~InfluenceData() = default;

    /// The war is on, and the player takes part.
    virtual bool inCompetition() const = 0;
    /// The player looks at the territories.
    virtual bool checkOpenUI() const = 0;
    /// A box can be opened for nothing.
    virtual bool freeOpenBox() const = 0;

    /// Asks for the whole state of the war anew, and calls back when it is there. With `silent` a
    /// refusal isn't shown.
    virtual void getInfo(std::function<void()> done, bool silent) = 0;

    enum News { MINES = 1, FIELD_MINES = 2, WORLD_MINES = 3, BOXES = 6 };
    /// Asks the server what has changed.
    virtual void updateMineData(News news, std::function<void()> done = {}) = 0;
    /// Finds the world or field mine that the player holds.
    virtual void updateMyMineData() = 0;
    /// What that mine yields, 0 without one.
    virtual int64_t getMyMineProduction() const = 0;
};

}  // namespace game
