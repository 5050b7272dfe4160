#pragma once

/// The daily cup.
namespace game {

/// What "pvp.getCupData" can be asked for.
enum class CupPart { LAST_CUP, OWN_FIGHTS, FINALS };

/// The hours at which the cup's day begins, at which the field is drawn from those who have signed
/// up, and from which each round of the finals shows.
constexpr int CUP_OPENS = 8, CUP_DRAWS = 12;
constexpr int CUP_FINALS_FROM[] = {14, 16, 19};

}  // namespace game
