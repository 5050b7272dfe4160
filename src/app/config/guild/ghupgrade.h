/*
 * Describes one row of the guild upgrade table, where a single level number serves all attributes
 * at once. Nearly every attribute has two columns of the same name, one for what the level costs
 * and one ending in "_Para" for what it gives. Code that raises an attribute and code that applies
 * it therefore look at different rows until the raise is done.
 */
#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// One level of every guild attribute. The first columns hold the experience that leads to this
/// level (in row 1 the contribution that activates an attribute, 0 when there is no such level),
/// the columns in "_Para" what the attribute does at this level.
struct ghupgradeRow {
    static constexpr const char* TABLE = "ghupgrade";
    int ID = 0;
    // To go from level 3 to level 4, the price stands in row 4, while the effect still comes from
    // row 3.
    int Gh_level = 0;
    int Gh_people = 0;
    int Jianshi_upgrade = 0;
    int Mofashi_upgrade = 0;
    int Daozei_upgrade = 0;
    int Fushi_upgrade = 0;
    int Gongjianshou_upgrade = 0;
    int shenqi_discount = 0;
    int jianzhu_yl_discount = 0;
    int jianzhu_ad_discount = 0;
    int jianzhu_lj_discount = 0;
    int shouwei_yl_discount = 0;
    int shouwei_ad_discount = 0;
    int shouwei_lj_discount = 0;
    int Shop_discount = 0;
    int Welfare_level = 0;
    // A list, since an effect may need more than one number; a reader has to allow for an empty
    // one.
    std::vector<double> Gh_level_Para;
    std::vector<double> Gh_people_Para;
    std::vector<double> Jianshi_upgrade_Para;
    std::vector<double> Mofashi_upgrade_Para;
    std::vector<double> Daozei_upgrade_Para;
    std::vector<double> Fushi_upgrade_Para;
    std::vector<double> Gongjianshou_upgrade_Para;
    std::vector<double> shenqi_discount_Para;
    std::vector<double> jianzhu_yl_discount_Para;
    std::vector<double> jianzhu_ad_discount_Para;
    std::vector<double> jianzhu_lj_discount_Para;
    std::vector<double> shouwei_yl_discount_Para;
    std::vector<double> shouwei_ad_discount_Para;
    std::vector<double> shouwei_lj_discount_Para;
    std::vector<double> Shop_discount_Para;
    std::vector<double> Welfare_level_Para;
    // This pair stands apart from the others, and its parameter is a single whole number instead
    // of a list.
    int Adventure_level = 0;
    int Adventure_level_Para = 0;
    // Repeats all the fields above in the order of their declaration, so a new column has to be
    // entered in both places.
    COLUMNS(ghupgradeRow, ID, Gh_level, Gh_people, Jianshi_upgrade, Mofashi_upgrade, Daozei_upgrade,
            Fushi_upgrade, Gongjianshou_upgrade, shenqi_discount, jianzhu_yl_discount,
            jianzhu_ad_discount, jianzhu_lj_discount, shouwei_yl_discount, shouwei_ad_discount,
            shouwei_lj_discount, Shop_discount, Welfare_level, Gh_level_Para, Gh_people_Para,
            Jianshi_upgrade_Para, Mofashi_upgrade_Para, Daozei_upgrade_Para, Fushi_upgrade_Para,
            Gongjianshou_upgrade_Para, shenqi_discount_Para, jianzhu_yl_discount_Para,
            jianzhu_ad_discount_Para, jianzhu_lj_discount_Para, shouwei_yl_discount_Para,
            shouwei_ad_discount_Para, shouwei_lj_discount_Para, Shop_discount_Para,
            Welfare_level_Para, Adventure_level, Adventure_level_Para)
};

}  // namespace game
