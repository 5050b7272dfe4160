#pragma once

#include <array>
#include <vector>

#include "app/config/goods/Weighted.h"
#include "app/config/table/Values.h"

/// How the server matches guilds and counts points in the territory war.
namespace game {

/// The shares of the spoils that the attackers of a rank get, in percent.
struct gh_costRow {
    static constexpr const char* TABLE = "gh_cost";
    int Index = 0;
    int percent = 0;          ///< of the artifact points
    int welfare_percent = 0;  ///< unused
    Range r_pai;
    COLUMNS(gh_costRow, Index, percent, welfare_percent, r_pai)
};

/// Whom a guild is matched with, by its size and its way through the guild campaign.
struct Gh_fgRow {
    static constexpr const char* TABLE = "Gh_fg";
    int ID = 0;
    Range people;  ///< unused
    Range pve;
    std::vector<Weighted> fg_stage;  ///< unused: levels, like the next
    std::vector<Weighted> deep;      ///< unused
    COLUMNS(Gh_fgRow, ID, people, pve, fg_stage, deep)
};

/// Factors for the points of a fight, by how many times stronger the opponent is.
struct gh_pvp_blRow {
    static constexpr const char* TABLE = "gh_pvp_bl";
    int ID = 0;
    Range zl_bl;  ///< unused
    std::array<double, 3> low{};
    std::array<double, 3> high{};
    COLUMNS(gh_pvp_blRow, ID, zl_bl, low, high)
};

/// The points for beating somebody of a combat power.
struct gh_pvp_jifenRow {
    static constexpr const char* TABLE = "gh_pvp_jifen";
    int ID = 0;
    int cent = 0;
    Range zl_fd;
    COLUMNS(gh_pvp_jifenRow, ID, cent, zl_fd)
};

/// Points on top for wins in a row, and for ending such a run.
struct gh_pvp_kRow {
    static constexpr const char* TABLE = "gh_pvp_k";
    int times = 0;
    int l_kill = 0;
    int zj_kill = 0;
    COLUMNS(gh_pvp_kRow, times, l_kill, zj_kill)
};

/// The share of its points that damage to a gate earns, by the percent of its life taken.
struct gh_pvp_xRow {
    static constexpr const char* TABLE = "gh_pvp_x";
    int ID = 0;
    int percent = 0;
    Range section;
    COLUMNS(gh_pvp_xRow, ID, percent, section)
};

/// Points for the n-th run that a player has ended.
struct gh_pvp_zjRow {
    static constexpr const char* TABLE = "gh_pvp_zj";
    int ID = 0;
    int reward = 0;
    int zj_times = 0;  ///< unused
    COLUMNS(gh_pvp_zjRow, ID, reward, zj_times)
};

}  // namespace game
