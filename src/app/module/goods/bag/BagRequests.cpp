/*
 * Builds and sends the requests that sell or use things from the bag. Both ways of selling meet in
 * sell, which on the reply first updates the cards, then announces the change and only then calls
 * back. The requests for using ask for the rewards to be shown and leave the rest to the caller.
 */
#include "app/module/goods/bag/BagRequests.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/LayerManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/CardListData.h"
#include "proto/bag.pb.h"
#include "proto/sync.pb.h"

namespace game::bag {

namespace {

constexpr double TIP_AFTER = 0.1;

void put(pb::Item* to, const ItemCount& item) {
    to->set_id(item.id);
    to->set_num(item.count);
}

void ringTheTill() { ixo.audio->playCommon(sound::SALE); }

void sell(const pb::ItemSellReq& req, std::function<void()> sold) {
    sendRequest("item.sale", req, {}, [sold](const pb::ItemSellResp& resp) {
        // The reply lists cards that selling has unloaded from equipment. They are released before
        // the event goes out, because bagEntries leaves used cards out and a listener would
        // otherwise miss them.
        for (const int64_t card : resp.equip_unload_card_guids()) ixo.user->cards.unusedCard(card);
        ixo.evt->post(BAG_ITEM_CHANGED);
        sold();
        // The timer hangs on the UI layer, so the tip doesn't depend on the screen that asked for
        // the sale.
        ixo.layers->uiLayer->once(TIP_AFTER, [] { ixo.game->showTip(ixo.text("bag.is_sold")); });
    });
}

}  // namespace

void sellEntry(const BagEntry& part) {
    pb::ItemSellReq req;
    req.mutable_card_guids()->Add(part.guids.begin(), part.guids.end());
    // Equipment and cards both go by their guids, and num isn't sent for them. A plain stack has
    // no guids and goes by id and count.
    if (part.guids.empty()) put(req.add_items(), {part.id, part.num});
    sell(req, ringTheTill);
}

void sellItems(const std::vector<ItemCount>& items, std::function<void()> sold) {
    pb::ItemSellReq req;
    for (const ItemCount& item : items) put(req.add_items(), item);
    sell(req, [sold = std::move(sold)] {
        sold();
        // Here the sound waits as long as the tip does, whereas sellEntry plays it at once.
        ixo.layers->uiLayer->once(TIP_AFTER, ringTheTill);
    });
}

void useItem(const ItemCount& item) {
    pb::ItemUseReq req;
    put(req.add_items(), item);
    sendRequest("item.use", req, {.rewards = true}, [](const pb::ItemUseResp&) {});
}

void useWithChoice(const ItemCount& item, int choice, std::function<void()> used) {
    pb::ItemUseSelectReq req;
    req.set_item_id(item.id);
    req.set_select_idx(choice);
    req.set_num(item.count);
    sendRequest("item.useselect", req, {.rewards = true},
                [used](const pb::ItemUseSelectResp&) { used(); });
}

}  // namespace game::bag
