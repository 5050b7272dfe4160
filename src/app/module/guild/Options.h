#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/guild/GuildTerritory.h"

namespace game {
struct GuildAttribute;
}  // namespace game

/// The guild's screens.
namespace game::guild {

inline constexpr Screen<> GUILD{"Guild"};

// ---- Finding and founding

struct GuildListOptions {
    int64_t guid = 0;  ///< a guild to look up at once
};
inline constexpr Screen<GuildListOptions> GUILD_LIST{"GuildList"};

inline constexpr Screen<> GUILD_CREATE{"GuildCreate"};
struct BadgeSelectOptions {
    int origin = 0;  ///< the badge that is chosen so far
    std::function<void(int badge)> onSelectBadage = {};
};
inline constexpr Screen<BadgeSelectOptions> GUILD_BADGE_SELECT{"GuildBadgeSelect"};

// ---- Members

inline constexpr Screen<> GUILD_MANAGE{"GuildManage"};
struct MemberOptions {
    std::string username = {};
};
inline constexpr Screen<MemberOptions> GUILD_MEMBER{"GuildMember"};
inline constexpr Screen<> GUILD_APPLY_LIST{"GuildApplyList"};
inline constexpr Screen<> GUILD_RENAME{"GuildRename"};
struct NoticeEditOptions {
    std::string notice = {};
};
inline constexpr Screen<NoticeEditOptions> GUILD_NOTICE_EDIT{"GuildNoticeEdit"};
struct LogOptions {
    bool artifacts = false;  ///< who was lent one; else who has donated
};
inline constexpr Screen<LogOptions> GUILD_LOG{"GuildLog"};

// ---- Donations and welfare

struct DonationOptions {
    TextName tab;  ///< of a building
};
inline constexpr Screen<DonationOptions> GUILD_DONATION{"GuildDonation"};
struct AttributeOptions {
    const GuildAttribute* data = nullptr;  ///< the guild's level without one
};
inline constexpr Screen<AttributeOptions> GUILD_DONATION_ACTIVE{"GuildDonationActive"};
inline constexpr Screen<AttributeOptions> GUILD_DONATION_DONATE{"GuildDonationDonate"};
inline constexpr Screen<> GUILD_DONATION_EXCHANGE{"GuildDonationExchange"};
struct LevelUpOptions {
    const GuildAttribute* data = nullptr;
    int old = 1, cur = 1;  ///< levels
};
inline constexpr Screen<LevelUpOptions> GUILD_DONATION_LEVEL_UP{"GuildDonationLevelUp"};
inline constexpr Screen<> GUILD_WELFARE{"GuildWelfare"};

// ---- Booty and artifacts

inline constexpr Screen<> GUILD_BOOTY{"GuildBooty"};
struct BootyOptions {
    int64_t item = 0;
};
inline constexpr Screen<BootyOptions> GUILD_BOOTY_ALLOT{"GuildBootyAllot"};
inline constexpr Screen<BootyOptions> GUILD_BOOTY_QUEUE{"GuildBootyQueue"};

inline constexpr Screen<> GUILD_ARTIFACT{"GuildArtifact"};
struct ArtifactAllotOptions {
    int64_t artifact = 0;  ///< guid of one of the guild's
};
inline constexpr Screen<ArtifactAllotOptions> GUILD_ARTIFACT_ALLOT{"GuildArtifactAllot"};
/// Posts ARTIFACTLISTUI_ONEXIT when it goes.
inline constexpr Screen<> GUILD_ARTIFACT_LIST{"GuildArtifactList"};
struct ArtifactReceiveOptions {
    int64_t artifact = 0;  ///< guid of one that the guild has lent to the player
};
inline constexpr Screen<ArtifactReceiveOptions> GUILD_ARTIFACT_RECEIVE{"GuildArtifactReceive"};

// ---- Campaign and war

struct PveOptions {
    int select = 0;  ///< a chapter, from 1; without one the last that is open
};
inline constexpr Screen<PveOptions> GUILD_PVE{"GuildPve"};
struct PveMapOptions {
    int64_t fortress = 0;
    std::function<void(int64_t fortress)> onSelect = {};  ///< the player has paged to another
};
inline constexpr Screen<PveMapOptions> GUILD_PVE_MAP{"GuildPveMap"};
struct PveLevelOptions {
    int64_t stage = 0;  ///< a row of Stage_gh
    int64_t fortress = 0;
};
inline constexpr Screen<PveLevelOptions> GUILD_PVE_LEVEL{"GuildPveLevel"};
struct PveNoticeOptions {
    int64_t fortress = 0;
};
inline constexpr Screen<PveNoticeOptions> GUILD_PVE_NOTICE{"GuildPveNotice"};

inline constexpr Screen<> GUILD_PVP{"GuildPvp"};
inline constexpr Screen<> GUILD_PVP_TIME_SELECTOR{"GuildPvpTimeSelector"};
inline constexpr Screen<> GUILD_PVP_ATTACK{"GuildPvpAttack"};
struct TerritoryOptions {
    std::shared_ptr<GuildTerritory> data = {};  ///< from `war::enter`
};
inline constexpr Screen<TerritoryOptions> GUILD_PVP_TERRITORY{"GuildPvpTerritory"};
struct PvpRankOptions {
    int64_t guild = 0;                  ///< whose territory it is
    WarSide side = WarSide::ATTACKERS;  ///< whose ranking shows first
};
inline constexpr Screen<PvpRankOptions> GUILD_PVP_RANK{"GuildPvpRank"};
inline constexpr Screen<> GUILD_PVP_RECORD{"GuildPvpRecord"};

}  // namespace game::guild
