#pragma once

#include <optional>
#include <vector>

#include "app/config/social/Marriage_HB.h"
#include "app/config/social/Marriage_Jiezhi.h"
#include "app/config/social/Marriage_Qi.h"
#include "app/config/social/Marriage_Zhufu.h"
#include "app/config/table/Tables.h"

/// Rings, presents, blessings and honeymoons.
namespace game {

/// The ring of a kind of marriage (1 to 3); null when there is none.
const Marriage_JiezhiRow* ringOfMarriage(const Tables& tables, int kind);
/// What each day of its honeymoon brings.
std::vector<const Marriage_QiRow*> honeymoon(const Tables& tables, int kind);

/// How often a guest can still give a present in this wedding.
int presentsLeft(const Marriage_HBRow& present, int given, int vipLevel);

int envelopesLeft(const Marriage_JiezhiRow& ring, int sent);

int blessingsLeft(const Marriage_JiezhiRow& ring, int blessingsToday);
/// The next blessing of the day; null when the day has no more.
const Marriage_ZhufuRow* nextBlessing(const Tables& tables, int blessingsToday);
/// What all blessings of a couple together add to each leader.
std::vector<AttrAmount> blessingBonus(const Tables& tables, int blessings);

}  // namespace game
