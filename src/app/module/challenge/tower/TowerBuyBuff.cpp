/*
 * Sells the buffs of the reward that is waiting in the tower's record. Each seat of the dialog
 * stands for one position in that reward, counted from 1, and is drawn anew from the record after
 * each reply. A tap goes through onOffer(), which checks the stones and, for a buff that helps one
 * fighter, asks who shall have it; choose() then sends the purchase. The reply is written to the
 * record and to the bag first and drawn afterwards, and the dialog leaves once all the buffs are
 * taken.
 */
#include "app/module/challenge/tower/TowerBuyBuff.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/TowerParsing.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "engine/base/Weakly.h"
#include "proto/tower.pb.h"

namespace game::tower {

using namespace engine;

namespace {

// The view must have a node "seat_1" to "seat_3"; a reward with more buffs than this would show
// only the first three.
constexpr int SEATS = 3;
constexpr ItemCount REFRESH_PRICE{ITEM_DIAMOND_ID, TOWER_REFRESH_DIAMONDS};

/// Null for a place without an offer.
const TowerReward::Buff* offerAt(int position) {
    // Positions start at 1, so position 1 reads buffs[0], and with two buffs position 3 gives
    // null. A position below 1 isn't caught here and mustn't be passed. The pointer leads into the
    // record, so don't keep it across a change of the reward.
    const TowerReward& reward = ixo.user->tower.data.reward;
    if (reward.type != TowerRewardType::TOWER_REWARD_BUFF || position > std::ssize(reward.buffs))
        return nullptr;
    const TowerReward::Buff& offer = reward.buffs[size_t(position - 1)];
    // An offer whose id has no buff in the tables counts as no offer, which lets the callers load
    // the buff without a check of their own.
    return TowerBuff::exists(offer.id) ? &offer : nullptr;
}

std::vector<TowerFighter> candidatesFor(TowerBuffKind kind) {
    std::vector<TowerFighter> all = ixo.user->tower.getSelfChars();
    // What stays is whoever the buff can help. A fighter with 0 HP stays only for BUFF_RELIVE; one
    // with 30 of 100 HP stays for a healing buff, and for BUFF_SP only if his SP isn't full.
    std::erase_if(all, [kind](const TowerFighter& each) {
        if (kind == TowerBuffKind::BUFF_RELIVE) return each.left_hp > 0;
        return each.left_hp <= 0 || (kind == TowerBuffKind::BUFF_SP ? each.left_sp >= each.max_sp
                                                                    : each.left_hp >= each.max_hp);
    });
    return all;
}

/// The reply has no `rsync`, though the stones are those in the bag.
void takeBuff(int position, const pb::ClimbTowerGetBuffResp& resp) {
    const TowerReward::Buff* offer = offerAt(position);
    // An offer that is already marked as taken is not booked again, so the stones can't be
    // subtracted twice for one position.
    if (!offer || offer->got) return;
    TowerData& tower = ixo.user->tower;
    // The cost is read while the offer is still as it was before the record changes.
    const int cost = TowerBuff::load(offer->id).cost;
    // The count in the reply wins. Without one it is worked out here: 50 stones and a cost of 20
    // leave 30. The same number goes to the record and to the bag, so that the two agree.
    const int64_t left = resp.has_xingleishi() ? resp.xingleishi() : tower.data.xingleishi - cost;
    tower.gotRewardBuff(position);
    tower.sync({.xingleishi = left, .selfCharsExt = parseTowerChars(resp.mychars())});
    ixo.user->items.costItem({ITEM_STARSTONE_ID, cost}, left);
}

}  // namespace

// ---- a card ------------------------------------------------------------------------------------

TowerBuffIcon::TowerBuffIcon() : View("View/Tower/TowerBuff.csb") {
    click("btn", [this] { onClick(); });
}

void TowerBuffIcon::syncData(const TowerBuff& buff, bool got) {
    constexpr const char* ICONS[] = {"gongji",       "fangyu",         "gaoji",    "mianshang",
                                     "yinchang",     "sp_huifu_speed", "sp_huifu", "fuhuo",
                                     "gongji_speed", "huifu_hp"};
    // Buff types count from 1 and ICONS from 0, so type 8 gives kind 7, the picture "fuhuo" and
    // the text "tower.buff_effect_7". A new type needs an entry at the end of ICONS as well as a
    // text, or the index runs past the array.
    const int kind = int(buff.type) - 1;
    const std::string value = std::to_string(buff.getValue()) + std::string(buff.getUnit());
    get<Label>("name").setText(buff.getName());
    get<Sprite>("icon").setPicture(std::string("View/Tower/tower_icon_buff_") + ICONS[kind] +
                                   ".png");
    get<Label>("value").setText("+" + value);
    get<Label>("des").setText(ixo.text("tower.buff_effect_" + std::to_string(kind)) + value);
    get<Label>("price").setText(std::to_string(buff.cost));
    get("got").setVisible(got);
    get("btn").setEnabled(!got);
}

// ---- the altar ---------------------------------------------------------------------------------

void TowerBuyBuff::viewDidLoad() {
    RewardDialog::viewDidLoad();
    view().click("btn_refresh", [this] { refreshOffer(); });
    common::priceIn(view().get("refresh_price"), REFRESH_PRICE);
    for (int position = 1; position <= SEATS; ++position) {
        const auto card = make<TowerBuffIcon>();
        // The position is captured by value, since the loop's variable is gone by the time the
        // card is tapped.
        card->onClick = [this, position] { onOffer(position); };
        view().get("seat_" + std::to_string(position)).add(card);
    }
}

void TowerBuyBuff::refresh() {
    view().get<Label>("lab_stones").setText(std::to_string(ixo.user->tower.data.xingleishi));
    for (int position = 1; position <= SEATS; ++position) {
        Node& seat = view().get("seat_" + std::to_string(position));
        const TowerReward::Buff* offer = offerAt(position);
        // The pointer serves as the condition: a seat without an offer is hidden, and its card
        // keeps its old contents until there is an offer again.
        seat.setVisible(offer);
        if (offer)
            common::childOf<TowerBuffIcon>(seat)->syncData(TowerBuff::load(offer->id), offer->got);
    }
}

void TowerBuyBuff::onOffer(int position) {
    const TowerReward::Buff* offer = offerAt(position);
    // The record may have changed since the card was drawn, so the offer is looked up again at the
    // tap.
    if (!offer || offer->got) return;
    const TowerBuff buff = TowerBuff::load(offer->id);
    // Stones that match the price exactly are enough: 20 stones buy a buff for 20.
    if (buff.cost > ixo.user->tower.data.xingleishi)
        return ixo.game->showTip(ixo.text("tower.too_few_starstones"));
    // A buff that isn't for one fighter is bought at once, without a target.
    if (!isForOneFighter(buff.type)) return choose(position, {});
    const std::vector<TowerFighter> chars = candidatesFor(buff.type);
    // The list is copied into the callback, so that the place picked refers to the fighters that
    // were shown, even if the record has changed meanwhile. Places count from 1: place 2 is
    // chars[1].
    const auto picked = [this, position, chars](int place) {
        choose(position, chars[size_t(place - 1)].id);
    };
    ixo.game->openUI(TOWER_CHOOSE_CHAR, {chars, buff.type, weakly(this, picked)});
}

void TowerBuyBuff::choose(int position, std::optional<int64_t> target) {
    pb::ClimbTowerGetBuffReq req;
    req.set_buff_idx(position);
    if (target) req.set_char_id(*target);
    // Holding a shared pointer keeps the dialog alive until the reply, which calls back into it.
    const auto chosen = [self = shared(this), position](const pb::ClimbTowerGetBuffResp& resp) {
        takeBuff(position, resp);
        self->refresh();
        // This is also true for an empty list, so a reward without buffs closes the dialog as
        // well.
        if (std::ranges::all_of(ixo.user->tower.data.reward.buffs, &TowerReward::Buff::got))
            self->leave();
    };
    sendRequest("tower.buff.choose", req, {}, chosen);
}

void TowerBuyBuff::refreshOffer() {
    if (!common::checkPrice(REFRESH_PRICE)) return;
    sendRequest("tower.buff.refresh", {}, {},
                [self = shared(this)](const pb::ClimbTowerRefreshBuffResp& resp) {
                    // Without a reward in the reply the old offers stay in the record and are
                    // simply drawn again.
                    if (resp.has_reward())
                        ixo.user->tower.sync({.reward = parseTowerReward(resp.reward())});
                    self->refresh();
                });
}

}  // namespace game::tower
