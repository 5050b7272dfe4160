/*
 * Looks for faults in the tables of guilds, artifacts and marriage: references to missing rows,
 * lists of unequal length, and values that the rules can't work with. Each CheckGroup at namespace
 * scope holds a function that `tables check` calls with the shared Check once the tables have been
 * read. A fault is recorded there and the group goes on, so one run reports many. Some checks call
 * the game's own rule functions instead of repeating their formulas.
 */
#include "app/config/campaign/Stage.h"
#include "app/config/goods/Item.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/config/guild/Fortress_gh.h"
#include "app/config/guild/Gh_Damage.h"
#include "app/config/guild/Gh_qiang.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/config/guild/gh_pvp_fuhuo.h"
#include "app/config/guild/ghavatar.h"
#include "app/config/guild/ghbuilding.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/social/MarriageRules.h"
#include "app/config/social/Marriage_BL.h"
#include "app/config/social/Marriage_PumoPM.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

const CheckGroup guildChecks([](Check& check) {
    for (const Fortress_ghRow& row : check.rows<Fortress_ghRow>()) {
        const auto at = check.at(row);
        at.refers<Stage_ghRow>("STAGE_LIST", row.STAGE_LIST);
        at.refers<Fortress_ghRow>("FRONT_FORTRESS_ID", row.FRONT_FORTRESS_ID);
        at.refers<Fortress_ghRow>("FOLLOW_FORTRESS_ID", row.FOLLOW_FORTRESS_ID);
    }
    for (const gh_damage_rewardRow& row : check.rows<gh_damage_rewardRow>())
        check.at(row).refers<Stage_ghRow>("StageID", row.StageID);
    // The attributes are listed in code, so the search goes from there to the table; a walk over
    // the rows wouldn't notice a missing one.
    for (const GuildAttribute& attribute : guildAttributes()) {
        if (!check.rows<ghbuildingRow>().find(attribute.id))
            check.fault("ghbuilding", std::to_string(attribute.id), "ID",
                        "the code needs this row");
        // An attribute without parameters at level 1 has no effect, and is reported under row 1 of
        // ghupgrade.
        if (guildParameter(check.tables, attribute, 1).empty())
            check.fault("ghupgrade", "1", attribute.name, "does nothing");
    }
});

const CheckGroup artifactChecks([](Check& check) {
    constexpr int TOP_LEVEL = 100;
    for (const Gh_EquipRow& row : check.rows<Gh_EquipRow>()) {
        const auto at = check.at(row);
        // The length of fendang sets the number of stars, and the other lists must match it.
        const size_t stars = row.fendang.size();
        at.holds(row.NAME_ID.size() == stars && row.Quality.size() == stars &&
                     row.Avatar.size() == stars,
                 "fendang", "names, qualities and looks for each star");
        at.holds(row.AttriBase.size() == row.Attri_Type.size(), "AttriBase",
                 "one for each attribute");
        at.refers<AttributeRow>("Attri_Type", row.Attri_Type);
        // Asks the price of each step from 0 to 99; the message names the level reached, so a
        // fault at 99 speaks of level 100.
        for (int level = 0; level < TOP_LEVEL; ++level)
            at.holds(artifactCost(check.tables, row.ID, level, true, 0) > 0, "ID",
                     "no price for level " + std::to_string(level + 1));
    }
});

const CheckGroup marriageChecks([](Check& check) {
    constexpr size_t DAYS = 7;
    int kind = 0;
    for (const Marriage_JiezhiRow& row : check.rows<Marriage_JiezhiRow>()) {
        const auto at = check.at(row);
        at.refers<ItemRow>("ID", row.ID);
        // The kind is the row's position counted from 1, not its ID, so the order of the rows
        // matters here.
        at.holds(honeymoon(check.tables, ++kind).size() == DAYS, "ID", "a honeymoon takes a week");
    }
    for (const Marriage_BLRow& row : check.rows<Marriage_BLRow>())
        check.at(row).refers<StageRow>("StageID", row.StageID);
});

}  // namespace
