#pragma once

#include <cstdint>

namespace game {
class EventConfigure;
struct GuideRecord;
}  // namespace game

namespace game::triggers {

/// Tells from the player's records whether a guide still has something to teach. If so, one that
/// was cut short begins again when the player is back (GuideListData); else it counts as done.
class GuideChecker {
public:
    explicit GuideChecker(const EventConfigure& scripts) : scripts_(scripts) {}

    bool check(const GuideRecord& guide) const;
    /// Whether a step and all that follow it only close screens.
    bool isIgnore(int64_t event) const;

private:
    const EventConfigure& scripts_;
};

}  // namespace game::triggers
