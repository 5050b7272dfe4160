#pragma once

#include <optional>
#include <vector>

#include "app/config/story/GuideIds.h"
#include "app/model/TimeData.h"

namespace game {

struct GuideRecord {
    int64_t id = 0;
    int64_t step = 0;        ///< the event of the tutorial that is on; 0 at its start
    int type = 0;            ///< unused
    ServerTime start_time;   ///< unused
    ServerTime finish_time;  ///< unused
};

/// The tutorial that is on, and those that are over.
class GuideListData {
public:
    std::optional<GuideRecord> current;
    std::vector<GuideRecord> history_list;

    /// Starts a guide, again also where it was cut short; or reports it finished when there is
    /// nothing left to teach.
    void add(const GuideRecord& guide);
    void add_history(const GuideRecord& guide);
    /// The current guide is over.
    void remove(int64_t guide);
    /// As if it had never been taught.
    void removeHistory(int64_t guide);  ///< unused

    bool has(int64_t guide) const { return current && current->id == guide; }
    bool hasHistory(int64_t guide) const;
    /// The guides that take place on the campaign map: to a star chest, and into a ruin.
    bool hasBoxRewardGuide() const { return has(GUIDE_ID::STAR_CHEST); }
    bool hasRuinOpenGuide() const { return current && GUIDE_ID::leadsToRuin(current->id); }
};

}  // namespace game
