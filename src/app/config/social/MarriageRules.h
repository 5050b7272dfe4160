#pragma once

#include <optional>
#include <vector>

#include "app/config/TimeSpans.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/social/Marriage_HB.h"
#include "app/config/social/Marriage_Jiezhi.h"
#include "app/config/social/Marriage_Qi.h"
#include "app/config/social/Marriage_Zhufu.h"
#include "app/config/table/Tables.h"

/// Who may marry whom, and by when; rings, presents, blessings and honeymoons.
namespace game {

/// By the ids of their leaders.
constexpr bool canMarry(int64_t leader, int64_t other) {
    return isFemale(leader) != isFemale(other);
}
/// Who has refused so often can't be asked again.
inline constexpr int MARRIAGE_PROPOSE_TIMES_MAX = 3;

// All times are in seconds.

/// For so long, proposals, invitations and their answers are kept.
inline constexpr int64_t MARRIAGE_LETTER_LIFETIME = DAY;
/// In which an engaged couple has to begin its wedding.
inline constexpr int64_t MARRIAGE_TIMEOUT = 10 * DAY;
/// Between two requests to begin it.
inline constexpr int64_t REQ_START_MARRIAGE_CD = 3 * MINUTE;
/// After a wedding's start, in which guests can be invited.
inline constexpr int64_t MARRIAGE_INVITE_TIME = DAY;
/// After a divorce, before the next proposal.
inline constexpr int64_t MARRIAGE_SAD_TIME = 2 * DAY;

/// The guests that a church holds.
inline constexpr int MARRIAGE_ENTER_MAX = 50;

/// The ring of a kind of marriage (1 to 3); null when there is none.
const Marriage_JiezhiRow* ringOfMarriage(const Tables& tables, int kind);
int kindOfRing(const Tables& tables, const Marriage_JiezhiRow& ring);
/// What each day of its honeymoon brings.
std::vector<const Marriage_QiRow*> honeymoon(const Tables& tables, int kind);
/// What each day of a marriage brings, so many seconds after the proposal.
const std::vector<ItemCount>& dailyMarriageGift(const Marriage_JiezhiRow& ring, int64_t married);

/// How often a guest can still give a present in this wedding.
int presentsLeft(const Marriage_HBRow& present, int given, int vipLevel);

int envelopesLeft(const Marriage_JiezhiRow& ring, int sent);

int blessingsLeft(const Marriage_JiezhiRow& ring, int blessingsToday);
/// The next blessing of the day; null when the day has no more.
const Marriage_ZhufuRow* nextBlessing(const Tables& tables, int blessingsToday);
/// What all blessings of a couple together add to each leader.
std::vector<AttrAmount> blessingBonus(const Tables& tables, int blessings);

}  // namespace game
