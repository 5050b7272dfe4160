/*
 * Works out what a player may still do on the ladder, what it costs and which rewards are open,
 * and tells made-up opponents from players by their user names. Prices for refreshes and extra
 * fights share one table and one lookup, kept apart by an offset; a robot's name is first
 * recognised, then searched for its row number.
 */
#include "app/config/arena/LadderRules.h"

#include <algorithm>
#include <charconv>
#include <climits>

#include "app/config/arena/Pvp_refresh.h"
#include "app/config/text/FormatText.h"

namespace game {

namespace {

/// The price of one step, or of the last when there are no more.
int price(const Tables& tables, int step, int last) {
    const auto& prices = tables.all<Pvp_refreshRow>();
    const Pvp_refreshRow* row = prices.find(step);
    if (!row) row = prices.find(last);
    return row ? row->Cost : 0;
}

// The range test comes first, so std::isalpha never gets a negative char, for which it is
// undefined.
bool isPunctuation(char c) { return c > ' ' && c < 0x7f && !isDigit(c) && !std::isalpha(c); }

/// "robot", any one character, "sp".
bool namesSpecialRobot(std::string_view name) {
    constexpr std::string_view ROBOT = "robot";
    // The search goes on one character further, so a later "robot" can still match; std::min keeps
    // substr from throwing when the name ends right after the word.
    for (size_t at = name.find(ROBOT); at != name.npos; at = name.find(ROBOT, at + 1))
        if (name.substr(std::min(at + ROBOT.size() + 1, name.size())).starts_with("sp"))
            return true;
    return false;
}

/// The first number that stands between punctuation; 0 for none.
int64_t numberBetweenPunctuation(std::string_view text) {
    for (size_t i = 1; i < text.size(); ++i) {
        if (!isDigit(text[i]) || !isPunctuation(text[i - 1])) continue;
        int64_t number = 0;
        const char* const end = text.data() + text.size();
        const auto [rest, error] = std::from_chars(text.data() + i, end, number);
        // The number must be closed as well: "robot.sp_3_" gives 3, "robot.sp_3" gives 0. One too
        // large for int64_t is passed over.
        if (error == std::errc() && rest != end && isPunctuation(*rest)) return number;
    }
    return 0;
}

}  // namespace

int ladderFightsLeft(int fought, int bought) {
    // Summed in 64 bits so that large counts can't overflow; 7 fought with 1 bought would be -1
    // and gives 0.
    return int(std::clamp<int64_t>(int64_t(FIGHT_NUM) + bought - fought, 0, INT_MAX));
}

bool canClaimRank(const PVP_RankRow& reward, int bestRank, bool claimed) {
    return bestRank != 0 && bestRank <= reward.RANK && !claimed;
}

bool canClaimScore(const PVP_ScoreRow& reward, int64_t points, const std::vector<int>& claimed) {
    // The claimed list holds the Score values of rewards, not their positions.
    return points >= reward.Score && std::ranges::count(claimed, reward.Score) == 0;
}

int opponentRefreshPrice(const Tables& tables, int refreshes) {
    return price(tables, refreshes + 1, 20);
}

int extraFightPrice(const Tables& tables, int bought) {
    constexpr int FIGHTS = 100'000;
    // The first extra fight reads row 100001; a step without a row costs what row 100009 says.
    return price(tables, FIGHTS + bought + 1, FIGHTS + 9);
}

const SprobotRow* robotOf(const Tables& tables, std::string_view userName) {
    if (!namesSpecialRobot(userName)) return nullptr;
    return tables.find<SprobotRow>(numberBetweenPunctuation(userName));
}

}  // namespace game
