#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News among the screens of the arena, and of the player's competition team.
namespace game {

// ---- Ladder and cup

/// Red points are to be worked out anew: the hub's, and those of the ladder's two kinds of reward.
inline constexpr Event<> PVP_POINT_LADDER{"pvp_point_ladder", channel::PVP};
inline constexpr Event<> PVP_POINT_SCORE{"pvp_point_score", channel::PVP};
inline constexpr Event<> PVP_POINT_RANK{"pvp_point_rank", channel::PVP};

struct CupReplay {
    int64_t battle_id = 0;
    std::optional<int> round = {};  ///< of the finals, from 0
};
inline constexpr Event<CupReplay> PVP_CUP_RCD{"pvp_cup_rcd", channel::PVP};
/// With the name of the picture.
inline constexpr Event<std::string> PVP_CUP_TITLE{"pvp_cup_title", channel::PVP};

// ---- The competition

// From the server's pushes

struct MemberChange {
    enum Kind { REMOVED = 1, JOINED, LEFT };
    Kind tp = {};
};
inline constexpr Event<MemberChange> COMPETITION_UPDATE_MEMBER_NOTIFY{
    "completition.update.member.notify"};
inline constexpr Event<> COMPETITION_KICK_OUT{"completition.kick.out"};
inline constexpr Event<> COMPETITION_TEAM_DISBAND_NOTIFY{"completition.team.disband.notify"};
inline constexpr Event<> COMPETITION_NEW_MEMBER_APPLY{"completition.new.member.apply"};
/// An invitation has come, or the player has looked at them.
inline constexpr Event<> COMPETITION_NEW_TEAM_APPLY{"completition.new.team.apply"};

// Between the screens

/// The state that a rule needs is missing.
inline constexpr Event<> COMPETITION_ERROR_MSG{"completition.error.msg"};
/// The red point of the competition's entry may have changed.
inline constexpr Event<> COMPETITION_POINT_MAIN_MSG{"completition.point.main.msg", channel::GLOBAL};
/// That of the season's rewards may have.
inline constexpr Event<> COMPETITION_POINT_MSG{"completition.point.msg", channel::COMPETITION};

inline constexpr Event<> COMPETITION_CREATE{"competition.create", channel::COMPETITION};
inline constexpr Event<> COMPETITION_TEAM_APPLY{"completition.team.apply", channel::COMPETITION};
inline constexpr Event<> COMPETITION_JOIN_TEAM{"completition.join.team", channel::COMPETITION};
/// An invitation was refused, or couldn't be taken up.
inline constexpr Event<> COMPETITION_CANCLE_APPLY{"completition.cancle.apply",
                                                  channel::COMPETITION};

/// To an applicant or an invitation, as the requests state it.
enum class TeamAnswer { ACCEPT, REFUSE };
struct ApplicantHandled {
    TeamAnswer tp = {};  ///< unused
};
inline constexpr Event<ApplicantHandled> COMPETITION_HANDLE_APPLY{"completition.handle.apply",
                                                                  channel::COMPETITION};

struct SkillTouched {
    int64_t id = 0;
};
inline constexpr Event<SkillTouched> COMPETITION_CHECK_SKILL{"completition.check.skill",
                                                             channel::COMPETITION};
/// A screen has closed on which the team's skills or members may have changed.
inline constexpr Event<> COMPETITION_SELECTE_SKILL{"completition.selecte.skill",
                                                   channel::COMPETITION};
inline constexpr Event<> COMPETITION_UPDATE_TARGET{"completition.update.target",
                                                   channel::COMPETITION};

}  // namespace game
