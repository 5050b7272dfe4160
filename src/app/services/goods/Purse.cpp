/*
 * Looks up what the player has, in whichever part of his data keeps it, and compares it with a
 * price. `canPay` only answers, while `checkPrice` also tells a player who is short.
 */
#include "app/services/goods/Purse.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/arena/PvpData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/guild/GuildData.h"
#include "app/services/town/MainService.h"

namespace game {

namespace {

/// Each thing once, with its sum.
std::vector<ItemCount> summed(const std::vector<ItemCount>& price) {
    std::vector<ItemCount> sums;
    for (const ItemCount& part : price) addItem(sums, part);
    return sums;
}

// Returns false in every case, so that a check can show the toast and fail in one expression.
bool tellShort(const std::string& text) {
    ixo.game->showTip(text);
    return false;
}

}  // namespace

int64_t held(int64_t id) {
    const UserInfoCache& player = *ixo.user;
    switch (id) {
        case ITEM_CONTRIBUTION_ID:
            return player.role.group_data.contribution;
        case ITEM_GUILD_DKP:
            // A guild without artifact data counts as 0.
            return player.guild.artifact ? player.guild.artifact->artifact_val : 0;
        case ITEM_PVPSCORE_ID:
            return player.pvp.ladderData.score;
        default:
            return player.items.getItemNum(id);
    }
}

bool canPay(const ItemCount& price) { return held(price.id) >= price.count; }

bool canPay(const std::vector<ItemCount>& price) {
    // Parts of the same item are added up first: with 50 held, parts of 30 and 40 would each pass
    // alone, but their sum of 70 doesn't. An empty price can always be paid.
    return std::ranges::all_of(summed(price), [](const ItemCount& part) { return canPay(part); });
}

bool checkPrice(const ItemCount& price) {
    // Coins and diamonds are left to `ixo.ms`, which gives the answer; the toast below is for
    // everything else.
    if (price.id == ITEM_COIN_ID) return ixo.ms->checkOrun(price.count);
    if (price.id == ITEM_DIAMOND_ID) return ixo.ms->checkPay(price.count);
    if (canPay(price)) return true;
    const TextId name = getItemConfig(*ixo.data, price.id).name();
    return tellShort(ixo.text("goods.not_enough", ixo.string(name, "")));
}

bool checkPrice(const ItemCount& price, TextName ifShort) {
    // Gives the caller's words for coins and diamonds too, as this way doesn't go through
    // `ixo.ms`.
    return canPay(price) || tellShort(ixo.text(ifShort));
}

bool checkPrice(const std::vector<ItemCount>& price, TextName ifShort) {
    return canPay(price) || tellShort(ixo.text(ifShort));
}

}  // namespace game
