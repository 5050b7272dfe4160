/*
 * Ties the guild's buildings to the attributes that are raised in them, and answers what an
 * attribute gives, costs and allows at a level. Two constant tables drive this: one describes the
 * buildings, the other holds for each attribute pointers to its ghupgrade columns, so the same
 * functions serve them all. A caller picks an attribute by name, by job or as the main one of a
 * building, then passes it on with a level, which is the key of the ghupgrade row to read. Levels
 * and experience come from the caller; nothing is remembered here.
 */
#include "app/config/guild/GuildBuildingRules.h"

#include <algorithm>
#include <array>

#include "app/config/Const.h"
#include "app/config/Folders.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/ghavatar.h"
#include "app/config/guild/ghbuilding.h"
#include "app/config/text/FormatText.h"
#include "app/config/text/String.h"

namespace game {

namespace {

using Row = ghupgradeRow;

/// The guild level for the war, and for the welfare that is won in it.
constexpr int WAR_LEVEL = 3;

// Entries that leave out the last values take the defaults of GuildBuildingInfo: no guild level,
// no opening time, no active main attribute needed. Each GuildBuilding must keep its entry, since
// guildBuilding() relies on finding one.
constexpr GuildBuildingInfo BUILDINGS[] = {
    {GuildBuilding::DONATION, "btn_donation", "guild.building_hall", "scroll.donation"},
    {GuildBuilding::MANAGEMENT, "btn_manage", "guild.building_office", "scroll.manage"},
    {GuildBuilding::PVE, "btn_pve", "guild.building_campaign", "scroll.pve"},
    {GuildBuilding::PVP, "btn_pvp", "guild.building_war_room", "scroll.pvp", WAR_LEVEL, 1482440400},
    {GuildBuilding::SHOP, "btn_shop", "guild.building_shop", "scroll.shop"},
    {GuildBuilding::WELFARE, "btn_other", "guild.building_kitchen", "scroll.other", WAR_LEVEL,
     1483045200, true},
};

// Order matters: mainAtt() takes the first entry of a building, so a new attribute belongs behind
// the main one. The two numbers after the name are the ghbuilding id and the default level; with 1
// an attribute counts as active though the server says 0, with 0 it must be activated first.
// GUILD_NEVER is the largest int, which keeps the shop's discount out of reach of real guild
// levels.
const std::array ATTRIBUTES = {
    GuildAttribute{GuildBuilding::DONATION, "guild", 1, 1, &Row::Gh_level, &Row::Gh_level_Para},
    GuildAttribute{GuildBuilding::MANAGEMENT, "people", 2, 1, &Row::Gh_people,
                   &Row::Gh_people_Para},
    GuildAttribute{GuildBuilding::MANAGEMENT, "jianshi_ug", 20, 0, &Row::Jianshi_upgrade,
                   &Row::Jianshi_upgrade_Para},
    GuildAttribute{GuildBuilding::MANAGEMENT, "mofashi_ug", 21, 0, &Row::Mofashi_upgrade,
                   &Row::Mofashi_upgrade_Para},
    GuildAttribute{GuildBuilding::MANAGEMENT, "daozei_ug", 22, 0, &Row::Daozei_upgrade,
                   &Row::Daozei_upgrade_Para},
    GuildAttribute{GuildBuilding::MANAGEMENT, "fushi_ug", 23, 0, &Row::Fushi_upgrade,
                   &Row::Fushi_upgrade_Para},
    GuildAttribute{GuildBuilding::MANAGEMENT, "gongjianshou_ug", 24, 0, &Row::Gongjianshou_upgrade,
                   &Row::Gongjianshou_upgrade_Para},
    GuildAttribute{GuildBuilding::PVE, "artifact_discount", 27, 0, &Row::shenqi_discount,
                   &Row::shenqi_discount_Para},
    GuildAttribute{GuildBuilding::PVP, "gf_field_main_npc", 30, 1, &Row::jianzhu_yl_discount,
                   &Row::jianzhu_yl_discount_Para, WAR_LEVEL},
    GuildAttribute{GuildBuilding::PVP, "gf_field_south_npc", 28, 1, &Row::jianzhu_ad_discount,
                   &Row::jianzhu_ad_discount_Para, WAR_LEVEL},
    GuildAttribute{GuildBuilding::PVP, "gf_field_north_npc", 29, 1, &Row::jianzhu_lj_discount,
                   &Row::jianzhu_lj_discount_Para, WAR_LEVEL},
    GuildAttribute{GuildBuilding::PVP, "gf_field_main_monster", 33, 1, &Row::shouwei_yl_discount,
                   &Row::shouwei_yl_discount_Para, WAR_LEVEL},
    GuildAttribute{GuildBuilding::PVP, "gf_field_south_monster", 31, 1, &Row::shouwei_ad_discount,
                   &Row::shouwei_ad_discount_Para, WAR_LEVEL},
    GuildAttribute{GuildBuilding::PVP, "gf_field_north_monster", 32, 1, &Row::shouwei_lj_discount,
                   &Row::shouwei_lj_discount_Para, WAR_LEVEL},
    GuildAttribute{GuildBuilding::SHOP, "shop_discount", 25, 0, &Row::Shop_discount,
                   &Row::Shop_discount_Para, GUILD_NEVER},
    GuildAttribute{GuildBuilding::WELFARE, "welfare_lv", 26, 1, &Row::Welfare_level,
                   &Row::Welfare_level_Para, WAR_LEVEL},
};

}  // namespace

std::span<const GuildBuildingInfo> guildBuildings() { return BUILDINGS; }

const GuildBuildingInfo& guildBuilding(GuildBuilding building) {
    return *std::ranges::find(BUILDINGS, building, &GuildBuildingInfo::building);
}

std::string imgForCertainLv(int look, GuildBuilding building) {
    // Look 1 of the campaign building gives Guild/scene/btn_pve_1.png below UI_PATH.
    return UI_PATH + formatText("Guild/scene/{1}_{2}.png", guildBuilding(building).btn, look);
}

const GuildAttribute& mainAtt(GuildBuilding building) {
    return *std::ranges::find(ATTRIBUTES, building, &GuildAttribute::building);
}

std::span<const GuildAttribute> guildAttributes() { return ATTRIBUTES; }

// Compares the text of the names, not their pointers. The result points into the constant table
// and stays valid; an unknown name gives null.
const GuildAttribute* guildAttribute(std::string_view name) {
    const auto found = std::ranges::find(ATTRIBUTES, name, &GuildAttribute::name);
    return found == ATTRIBUTES.end() ? nullptr : &*found;
}

std::vector<double> guildParameter(const Tables& tables, const GuildAttribute& attribute,
                                   int level) {
    const Row* row = tables.find<Row>(level);
    // The attribute says which column to read through its member pointer. The values are copied,
    // and a level without a row gives an empty vector.
    return row ? row->*attribute.parameter : std::vector<double>();
}

std::optional<int> guildExperience(const Tables& tables, const GuildAttribute& attribute,
                                   int level) {
    // A row holds the experience that leads to its own level, so the step from level 4 to 5 is
    // read from row 5. A missing row or a 0 there both mean that the attribute can't be raised
    // further.
    const Row* next = tables.find<Row>(level + 1);
    if (!next || next->*attribute.experience == 0) return {};
    return next->*attribute.experience;
}

// The names here must match entries of ATTRIBUTES, because the pointers found are dereferenced
// directly; rename them in both places. GENERAL shares the archers' attribute, as does a job that
// the switch doesn't list.
const GuildAttribute& guildJobUpgrade(Job job) {
    switch (job) {
        case Job::WARRIOR:
            return *guildAttribute("jianshi_ug");
        case Job::MAGE:
            return *guildAttribute("mofashi_ug");
        case Job::THIEF:
            return *guildAttribute("daozei_ug");
        case Job::MINISTER:
            return *guildAttribute("fushi_ug");
        case Job::ARCHER:
        case Job::GENERAL:
            break;
    }
    return *guildAttribute("gongjianshou_ug");
}

int guildBuildingLook(const Tables& tables, GuildBuilding building, int level) {
    // Chooses the ghavatar column that holds the level thresholds for this building. The campaign
    // and the war have no such column and keep look 1.
    int ghavatarRow::*from = nullptr;
    switch (building) {
        case GuildBuilding::DONATION:
            from = &ghavatarRow::Gh_level;
            break;
        case GuildBuilding::MANAGEMENT:
            from = &ghavatarRow::Gh_people;
            break;
        case GuildBuilding::SHOP:
            from = &ghavatarRow::Shop_discount;
            break;
        case GuildBuilding::WELFARE:
            from = &ghavatarRow::Welfare_level;
            break;
        case GuildBuilding::PVE:
        case GuildBuilding::PVP:
            return 1;
    }
    // The loop doesn't stop early, so the last row whose threshold is reached wins, and the rows
    // have to come in ascending order. With thresholds 1, 3 and 5, level 4 takes the Avatar of the
    // second row; below the first it stays 1.
    int look = 1;
    for (const ghavatarRow& row : tables.all<ghavatarRow>())
        if (row.*from <= level) look = row.Avatar;
    return look;
}

std::string formattedAttriString(const Tables& tables, const GuildAttribute& attribute, int level) {
    const ghbuildingRow* building = tables.find<ghbuildingRow>(attribute.id);
    const StringRow* text = building ? tables.find<StringRow>(building->String) : nullptr;
    // The text is found in two steps, from the attribute's id to its ghbuilding row and from there
    // to the string. If either is missing the result is empty.
    if (!text) return {};
    const std::vector<double> parameter = guildParameter(tables, attribute, level);
    const std::vector<TextValue> values(parameter.begin(), parameter.end());
    return formatText(text->CONTENT, std::span<const TextValue>(values));
}

int donationCost(const Tables& tables, int kind) {
    const auto& c = tables.constants();
    // Kind 1 is index 0. Kind 0 wraps round to a huge size_t, so at() throws for it just as for 4.
    return std::array{c.GROUP_CONTRIBUTE_1_COST, c.GROUP_CONTRIBUTE_2_COST,
                      c.GROUP_CONTRIBUTE_3_COST}
        .at(size_t(kind - 1));
}

ContributionOffer contributionOffer(const Tables& tables, int type) {
    const auto& c = tables.constants();
    const std::array<ContributionOffer, CONTRIBUTION_OFFERS> offers{{
        {{ITEM_COIN_ID, c.GROUP_ORUN_BUY_CONTRIBUTION_COST}, c.GROUP_ORUN_BUY_CONTRIBUTION_REWARD},
        {{ITEM_DIAMOND_ID, c.GROUP_DIAMOND_BUY_CONTRIBUTION_COST},
         c.GROUP_DIAMOND_BUY_CONTRIBUTION_REWARD},
        {{ITEM_DIAMOND_ID, c.GROUP_DIAMOND2_BUY_CONTRIBUTION_COST},
         c.GROUP_DIAMOND2_BUY_CONTRIBUTION_REWARD},
    }};
    return offers.at(size_t(type - 1));
}

bool isContributeable(const Tables& tables, const GuildAttribute& attribute, int level, int64_t exp,
                      int64_t gain, int guildLevel) {
    // The guild's own level is the limit for the other attributes, so it has none itself and
    // accepts donations even without a next level.
    if (attribute.building == GuildBuilding::DONATION) return true;
    const Row* next = tables.find<Row>(level + 1);
    if (!next || level > guildLevel) return false;
    // Below the guild's level any gain is accepted. At the same level the experience may fill the
    // step exactly but not pass it: with 500 needed and 450 there, 50 is accepted and 51 refused.
    return level < guildLevel || exp + gain <= next->*attribute.experience;
}

}  // namespace game
