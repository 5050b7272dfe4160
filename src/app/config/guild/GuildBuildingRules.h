#pragma once

#include <limits>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "app/config/guild/ghupgrade.h"
#include "app/config/heroes/Units.h"
#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

/// What a guild builds together: what its buildings do, who may raise them, and what it costs.
namespace game {

enum class GuildBuilding { DONATION = 1, MANAGEMENT, PVE, PVP, SHOP, WELFARE };

/// In the place of the guild level from which something can be used.
constexpr int GUILD_NEVER = std::numeric_limits<int>::max();

struct GuildBuildingInfo {
    GuildBuilding building;
    const char* btn;  // how the names of its pictures begin
    TextName name;
    const char* path;                // its node in the home scene
    int available = 0;               // from this guild level on
    int64_t open = 0;                // and not before this time on the game's clock
    bool requireMainActive = false;  // and only while its main attribute has a level
};
/// In the order of the home scene and of the donation's tabs.
std::span<const GuildBuildingInfo> guildBuildings();
const GuildBuildingInfo& guildBuilding(GuildBuilding building);
/// The picture of a building with the looks 1 to 5.
std::string imgForCertainLv(int look, GuildBuilding building);

/// Something that a guild raises with what its members give.
struct GuildAttribute {
    GuildBuilding building;
    const char* name;
    int id;            // ghbuilding
    int defaultLevel;  // 0: has to be activated first
    int ghupgradeRow::*experience;
    std::vector<double> ghupgradeRow::*parameter;
    int available = 0;  // from this guild level on
    /// The server says 0 for an attribute that nobody has raised yet.
    int level(int serverLevel) const { return serverLevel ? serverLevel : defaultLevel; }
};
/// All of them, in the order of their buildings; the first of a building is its main one.
std::span<const GuildAttribute> guildAttributes();
const GuildAttribute* guildAttribute(std::string_view name);
const GuildAttribute& mainAtt(GuildBuilding building);

/// What an attribute does at a level: the values for its text; empty when it isn't active.
std::vector<double> guildParameter(const Tables& tables, const GuildAttribute& attribute,
                                   int level);
/// The experience from a level to the next, nothing at the last; from level 0 the contribution that
/// activates it.
std::optional<int> guildExperience(const Tables& tables, const GuildAttribute& attribute,
                                   int level);
/// The attribute that makes units of a job stronger.
const GuildAttribute& guildJobUpgrade(Job job);
/// The looks of a building, 1 to 5, by the level of its main attribute.
int guildBuildingLook(const Tables& tables, GuildBuilding building, int level);

/// What an attribute does at a level, in words.
std::string formattedAttriString(const Tables& tables, const GuildAttribute& attribute, int level);

/// Donations and the offers of the exchange are both numbered 1 to 3.
constexpr int DONATION_KINDS = 3, CONTRIBUTION_OFFERS = 3;
/// Of each member.
constexpr int DONATIONS_A_DAY = 20;
/// In contribution, and also the experience that it brings. Throws for an unknown kind.
int donationCost(const Tables& tables, int kind);
/// Artifact points for the guild, for each point of contribution that is donated.
constexpr int ARTIFACT_POINTS_DONATED = 5;

struct ContributionOffer {
    ItemCount price;
    int gain = 0;
};
/// Throws for an unknown type.
ContributionOffer contributionOffer(const Tables& tables, int type);

/// Whether a donation that brings `gain` experience is accepted: no attribute outgrows the guild.
bool isContributeable(const Tables& tables, const GuildAttribute& attribute, int level, int64_t exp,
                      int64_t gain, int guildLevel);

}  // namespace game
