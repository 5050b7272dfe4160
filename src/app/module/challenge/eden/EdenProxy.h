#pragma once

#include <vector>

#include "app/module/challenge/eden/EdenService.h"
#include "app/module/challenge/eden/Options.h"

namespace game::eden {

/// The difficulties of one cat, and the two ways of taking one on.
class EdenProxy {
public:
    explicit EdenProxy(DifficultyOptions kind = {}) : kind_(kind) {}

    /// The easiest first.
    std::vector<EdenData> getConfs() const;
    CatToday getTimes() const { return todayAt(kind_.type); }
    /// Opens the formation screen.
    void fight(const EdenData& gate) const;
    /// Has the server settle it without a fight, posts EDEN_SYNCED and shows the result.
    void wipe(const EdenData& gate) const;

private:
    DifficultyOptions kind_;
};

}  // namespace game::eden
