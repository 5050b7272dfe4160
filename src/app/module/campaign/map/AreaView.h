#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/config/campaign/CampaignRules.h"
#include "app/extension/mvc/View.h"
#include "app/module/campaign/map/RuinMarker.h"
#include "engine/anim/FlipBook.h"

namespace game::campaign {

/// An area of the campaign, on its template: the stages along their path, and its ruin.
class AreaView : public View {
public:
    explicit AreaView(const MapArea& area);

    /// Shows the stages up to the current one, as the records have them now.
    void redraw(int64_t currentStage);
    /// The path grows to the current stage, whose marker pops in; then it calls back. Nothing
    /// happens when that is in another area, or the first of this one.
    void playNewLevelEffect(std::function<void()> done);

    /// Counted from 1; null when the template has no such slot.
    engine::Node* stageButton(int number) const;
    /// Null when none shows.
    RuinMarker* ruin() const;

private:
    void addScenery();
    void showStage(engine::Node& slot, const StageRow& stage, bool current);
    void showRuin();
    void growPath(engine::Node& marker, const std::string& stretch, std::function<void()> done);

    const MapArea& area_;
    std::vector<engine::Node*> slots_;
    std::shared_ptr<engine::FlipBook> path_;
    std::shared_ptr<RuinMarker> ruin_;
    int reached_ = 0;              ///< slots
    engine::Node* cur_ = nullptr;  ///< the marker of the current stage
};

/// The picture that an area is known by.
std::string landmarkOf(int64_t area);

}  // namespace game::campaign
