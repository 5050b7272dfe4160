#pragma once

#include <map>
#include <memory>
#include <optional>

#include "app/manager/SubController.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/map/AreaView.h"
#include "app/module/campaign/map/ChapterMenu.h"
#include "app/module/campaign/map/MapCamera.h"
#include "app/module/campaign/map/WorldMap.h"

namespace game::campaign {

/// The campaign map: the world, one chapter or one area, and the zooms between them.
class PveController : public SubController {
public:
    PveController();

    enum MapLevel { MAP = 1, CHAPTER = 2, AREA = 3 };
    MapLevel mapLevel() const { return mapLevel_; }  ///< unused
    /// The chapter and the area in focus, 0 for none.
    AreaPlace getFocusIdx() const { return focus_; }  ///< unused
    /// A zoom, a scroll or a step runs, and nothing else begins.
    bool moving() const { return moving_; }

    bool guideReady() const override;
    GuideButton getGuideButton(std::string_view name) override;

private:
    std::vector<std::string> preloadList() override;
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { catchUp(); }
    void willTransiteIn() override {}
    void willTransiteOut() override {}
    void onBtnCloseClick() override { toChapter(true); }

    void bindButtons();
    void leave(AreaPlace place);
    /// Calls the player back to town when a story waits there; false when none does.
    bool checkEvents();
    void checkPassNew();
    void checkRuinNew();
    void announceRuin();

    // ---- fingers (PveTouches.cpp)
    void listenToTouches();
    bool pressed(const engine::Touch& touch);
    void dragged(const engine::Touch& touch);
    void released(bool tapped);
    void buttonTouched(const Spot& spot, engine::TouchPhase phase);
    void select(const Spot& spot);
    void cancelSelected();
    void confirmSelected();

    // ---- zooms and steps (PveZooms.cpp)
    void focusTo(const Spot& chapter);
    /// Shows a chapter, and an area of it, at once; false unless that area shows now.
    bool jumpTo(AreaPlace place);
    void toMap(bool animated);
    void toChapter(bool animated);
    void zoomIntoChapter(WorldMap::Chapter& chapter);
    void zoomOutOfArea(const WorldMap::Chapter& chapter);
    void toArea(bool animated);
    void zoomIntoArea(MapCamera::Framing target);
    void areaShown();
    void showBar(double seconds);
    void movePanels(const char* timeline, bool animated);
    void cleanDetail();
    /// By +1 to the next area, by -1 to the one before.
    void step(int by);
    void switchToArea(const FortressRow& area, int by);

    /// Builds the focused area's view unless it is there, and draws it and the panels round it.
    AreaView& loadArea();
    void redrawArea();
    /// The same with the progress as it is now.
    void catchUp();
    /// Null while it isn't built, like the next.
    AreaView* areaView() const;
    WorldMap::Area* focusedArea();
    const FortressRow* areaBeside(int by) const;

    std::optional<MapCamera> camera_;
    std::optional<WorldMap> world_;
    std::optional<ChapterMenu> menu_;
    std::map<int64_t, std::shared_ptr<AreaView>> areaViews_;

    PveData::Process progress_;
    MapLevel mapLevel_ = MAP;
    AreaPlace focus_;
    bool moving_ = false;
    bool barUsed_ = false;
    engine::ActionId panels_;

    const Spot* selected_ = nullptr;
    double moveDistance_ = 0;             ///< of the finger on the world or a chapter
    std::optional<double> dragDistance_;  ///< sideways, on an area
};

}  // namespace game::campaign
