#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/config/campaign/CampaignRules.h"
#include "app/extension/mvc/View.h"
#include "app/model/campaign/PveData.h"

namespace game::campaign {

/// Later chapters have no place on the map.
inline constexpr int MAX_CHAPTER = 16;

/// A chapter or an area on the map, which lights up.
struct Spot {
    int64_t idx = 0;  ///< the chapter's number, or the area's id
    engine::Node* node = nullptr;
    bool isHighlight = false;  ///< the player's way goes on here

    /// It is being pressed.
    void select() const;
    /// Dark, or pulsing if it is highlighted.
    void rest() const;
};

/// The sea with the chapters' isles, and the areas of those that have been looked at closely.
class WorldMap {
public:
    struct Area : Spot {
        const MapArea* data = nullptr;
        engine::Node& button() const { return node->get("level.btn"); }
    };
    struct Chapter : Spot {
        MapChapter data;
        std::vector<engine::Vec2> pts;  ///< its outline
        std::string picture;            ///< of its isle, dark or with its lamp back
        std::shared_ptr<View> detail;   ///< with its areas; null until `loadChapter`
        std::map<int64_t, Area> areas;
    };

    /// Throws when the layout lacks a chapter.
    WorldMap(engine::Node& map, int currentChapter);
    /// What moves on it, for a Preloader.
    static std::vector<std::string> effectFiles();

    const std::map<int, Chapter>& chapters() const { return chapters_; }
    /// Null for one that isn't on the map, like the next.
    Chapter* chapter(int number);
    Chapter* chapterAt(engine::Vec2 screenPoint);

    /// Builds a chapter's view unless it is there, and shows the areas that are reached.
    void loadChapter(Chapter& chapter, int64_t currentArea);
    /// Drops the views of all chapters.
    void cleanDetail();
    /// Hears the touches of the areas' buttons.
    std::function<void(Area& area, engine::TouchPhase phase)> areaTouched;

    /// That chapter pulses, those after it lie in mist, and where a lamp burns again it is bright.
    void showProgress(int currentChapter);
    /// The chapters' lights and names, which only the whole map shows.
    void showSigns(bool shown);
    /// Hidden, it costs nothing.
    void setVisible(bool visible) { map_.setVisible(visible); }

private:
    void loadEff();
    void buildDetail(Chapter& chapter);

    engine::Node& map_;
    std::map<int, Chapter> chapters_;
};

}  // namespace game::campaign
