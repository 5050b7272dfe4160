#pragma once

#include <string>

#include "app/config/table/Values.h"

namespace game {

/// The tab of one kind of activity. Kinds without a row get none.
struct ActivityConfRow {
    static constexpr const char* TABLE = "ActivityConf";
    int Kind = 0;        ///< 201 to 234, the first three digits of an activity's id
    std::string bg;      ///< below UI_PATH; empty for the usual background
    std::string icon;    ///< below UI_PATH
    bool scale = false;  ///< the page keeps its size; else it is as wide as the window allows
    TextId title;
    COLUMNS(ActivityConfRow, Kind, bg, icon, scale, title)
};

}  // namespace game
