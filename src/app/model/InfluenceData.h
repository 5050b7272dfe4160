#pragma once

#include <cstdint>
#include <functional>

#include "app/config/InfluenceWeek.h"
#include "app/model/TimeData.h"

namespace game {

/// The war for the territories (`ixo.influence`), as far as the clock, the arena's hub and the
/// battles concern it.
class InfluenceData {
public:
    virtual ~InfluenceData() = default;

    enum { SIGNED_UP = 1, SHUT_OUT };
    WarStatus status = WarStatus::CLOSED;
    int signup = 0;
    LocalTime openTime;  ///< when the status that the server told last ends

    bool isSignUp() const { return signup == SIGNED_UP; }
    /// Sets the status by the week's schedule, whatever the server has told; so do the next two.
    WarStatus updateStatus();
    bool enbleSignup();
    bool checkHasRedPoint();
    /// The player has seen this war begin.
    static bool getAnimFLag();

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
