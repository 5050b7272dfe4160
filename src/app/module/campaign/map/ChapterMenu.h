#pragma once

#include <functional>

#include "app/module/campaign/map/WorldMap.h"
#include "app/module/common/lists/CellList.h"

namespace game::campaign {

/// The list of the chapters that the player has reached, at the left of the world map.
class ChapterMenu {
public:
    ChapterMenu(engine::Node& holder, const WorldMap& world);

    /// Hears the touches of its buttons; false when they don't count now.
    std::function<bool(int chapter, engine::TouchPhase phase)> touched;

    /// Lists the chapters up to this one, with their badges as they are now.
    void reload(int currentChapter);
    void scrollTo(int chapter) { list_.scrollTo(chapter - 1); }
    /// Scrolled into view; null for a chapter that isn't listed.
    View* cellOf(int chapter);

    void showChapterMenu(bool animated, double delay = 0);
    void hideChapterMenu(bool animated);

private:
    void fill(View& cell, int chapter);
    void slideTo(double x, bool animated, double delay);

    engine::Node& holder_;
    const WorldMap& world_;
    common::CellList<int>& list_;
    bool showing_ = true;
};

}  // namespace game::campaign
