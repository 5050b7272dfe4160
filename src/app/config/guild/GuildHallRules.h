#pragma once

#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

/// The prices and limits of a guild's daily life, for its screens and the local server.
namespace game {

/// To so many guilds a player may apply at a time.
constexpr int MAX_APPLY_TIMES = 5;
/// In diamonds.
constexpr int GUILD_RENAME_PRICE = 2000;
/// The new name, in characters; a guild may be founded with a longer one.
constexpr size_t LONGEST_GUILD_RENAME = 7;
/// In bytes.
constexpr size_t LONGEST_GUILD_NOTICE = 90;
/// The `logtype` of a lent artifact; any other is a row of ghbuilding.
constexpr int ARTIFACT_LENT_LOG = 1000;

/// Donations and the offers of the exchange are both numbered 1 to 3.
constexpr int DONATION_KINDS = 3, CONTRIBUTION_OFFERS = 3;
/// In contribution, and also the experience that it brings. Throws for an unknown kind.
int donationCost(const Tables& tables, int kind);

struct ContributionOffer {
    ItemCount price;
    int gain = 0;
};
/// Throws for an unknown type.
ContributionOffer contributionOffer(const Tables& tables, int type);

/// How the day's defence stands for a member: `group_fight_flag`.
enum WelfareState { WELFARE_PENDING, WELFARE_MISSED, WELFARE_WHOLE, WELFARE_REDUCED };
/// The diamonds of so many members together; `reduced` after the gates have fallen.
int64_t guildWelfare(const Tables& tables, int welfareLevel, int members, bool reduced);

/// The diamonds for new fights in the campaign, after so many purchases today.
int guildFightsPrice(const Tables& tables, int bought);

}  // namespace game
