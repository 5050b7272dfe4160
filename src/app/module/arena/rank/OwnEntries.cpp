/*
 * Fills the bar with the player's own standing below a leaderboard. updateUI writes the place and
 * then calls the subclass's showValue for the rest. The power, achievement and arena values are
 * read from local data, while recharge, guild and pet bars depend on the list that is passed in.
 */
#include "app/module/arena/rank/OwnEntries.h"

#include "app/Registry.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/Rank.h"
#include "app/services/town/AchievementManager.h"

namespace game::rank {

using namespace common;
using engine::Label;

namespace {

constexpr PowLook BESIDE_ITS_WORD{PowAlign::CENTERED, 20};

}  // namespace

// The rank is optional: without one the bar says so in words, and textOf is not called.
void OwnEntry::updateUI(const RankList& data) {
    get<Label>("rank").setText(data.rank ? textOf(*data.rank) : ixo.text("common.not_ranked"));
    showValue(data);
}

std::string RoleInfo::textOf(int place) const { return placeText(place); }

// POWER ignores the list and reads the campaign formation; RECHARGE shows the list's count.
void RoleInfo::showValue(const RankList& data) {
    powerIn(get("value"),
            tp_ == POWER ? PowValue{.pow = ixo.user->formation.pve.power, .s = 1}
                         : PowValue{.pow = data.count, .icon = PowIcon::DIAMOND, .s = 0.6},
            BESIDE_ITS_WORD);
}

void PetInfo::showValue(const RankList& data) {
    get("pet").setVisible(data.petid != 0);
    get("value").setVisible(data.petid != 0);
    // An id of 0 means no pet. The nodes are hidden before this return, so a pet from an earlier
    // update doesn't stay visible.
    if (!data.petid) return;
    // The player may have no record for this id; the icon is then made from the id alone.
    const CharacterRecord* own = getBaseData(data.petid);
    charIconIn(get("pet"), {.data = own ? iconOf(*own) : iconOf(data.petid)});
    powerIn(get("value"), {.tp = PowKind::PET, .rid = data.petid}, BESIDE_ITS_WORD);
}

void AchiInfo::showValue(const RankList&) {
    get<Label>("value").setText(std::to_string(achi::getCompleteTotalAchi()));
}

void GroupInfo::showValue(const RankList& data) {
    get<Label>("name").setText(data.name.empty() ? ixo.text("rank.no_guild") : data.name);
    get<engine::DigitStrip>("value").setText(std::to_string(data.pow));
}

void PvpInfo::showValue(const RankList&) {
    powerIn(get("value"), {.pow = ixo.user->formation.getFormationByType(BattleType::PVP)->power},
            BESIDE_ITS_WORD);
}

}  // namespace game::rank
