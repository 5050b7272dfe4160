#pragma once

#include <functional>

namespace game {

/// The war for the territories (`ixo.influence`), as far as the passing time concerns it.
class InfluenceData {
public:
    virtual ~InfluenceData() = default;

    /// The war is on, and the player takes part.
    virtual bool inCompetition() const = 0;
    /// The player looks at the territories.
    virtual bool checkOpenUI() const = 0;
    /// A box can be opened for nothing.
    virtual bool freeOpenBox() const = 0;

    /// Asks for the war's whole state; a `silent` request shows no refusal.
    virtual void getInfo(std::function<void()> done, bool silent) = 0;

    enum News { MINES = 1, BOXES = 6 };
    /// Asks the server what has changed.
    virtual void updateMineData(News news) = 0;
};

}  // namespace game
