/*
 * Holds the steps that the summon screens share: checking and sending a draw, and showing prices
 * and score points. A draw is first tested by checkDraw and then sent by sendDraw, which does not
 * test the price itself. Both read the offer from the user's summon records, and the answer
 * updates those records before the caller hears of it.
 */
#include "app/module/goods/summon/Draws.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/DrawParsing.h"
#include "app/module/common/goods/Price.h"
#include "engine/base/Log.h"
#include "proto/summon.pb.h"

namespace game::summon {

using namespace engine;

constexpr double OFFER_GAP = 6;

bool checkDraw(SummonKind pool, bool single) {
    const SummonOffer offer = ixo.user->summon.getOffer(pool, single);
    // A free draw skips checkPrice altogether, so no offer to buy currency can appear for it.
    return offer.free || common::checkPrice({offer.currency, offer.cost()});
}

void sendDraw(SummonKind pool, bool single, std::function<void(const ResultOptions&)> drawn) {
    pb::SummonReq req;
    req.set_type(getChouId(pool, single));
    req.set_is_free(ixo.user->summon.getOffer(pool, single).free);
    sendRequest("summon.chou", req, {},
                [=](const pb::SummonResp& resp, const ResourceSummary& summary) {
                    // Synced before the callback, so that a screen redrawing in it reads the new
                    // counts and offers. An answer without an update leaves the records as they
                    // are.
                    if (resp.has_summon_update())
                        ixo.user->summon.sync(parseSummon(resp.summon_update()));
                    drawn({pool, single, parseDrawn(resp.reslist()), summary.gets});
                });
}

std::optional<SummonScoreShop> scoreOf(SummonKind pool) {
    const auto score = getScoreShop(*ixo.data, pool);
    // A shop whose item is 0 has nothing to pay with; it is logged and treated like no shop, so
    // callers can rely on a nonzero item.
    if (!score || score->item != 0) return score;
    logError("summon", "the cost type not found.");
    return {};
}

void showScorePanel(View& view, SummonKind pool) {
    const auto score = scoreOf(pool);
    view.get("score").setVisible(score.has_value());
    if (!score) return;
    common::priceIn(view.get("held"), {score->item}, {.owned = true});
    ex::set(view.get("btn_score"),
            op().img(formatText("View/SummonUI/summon_btn_shop_{1}.png", score->type)));
    // Bound anew at each showing, because the panel is reused when the pool changes and the shop
    // type is captured by value.
    view.click("btn_score", [type = score->type] { ixo.game->openUI(SUMMON_SCORE_SHOP, {type}); });
}

std::string currencyPicture(int64_t currency) {
    return currency == ITEM_COIN_ID ? "View/Common/img/common_img_coin_50.png"
                                    : "View/Common/img/common_img_diamond_50.png";
}

void showOffer(Node& line, const std::string& picture, const SummonOffer& offer) {
    Node& currency = ex::set(line.get("currency"), op().img(picture));
    Node& full = ex::set(line.get("full"), op().str(std::to_string(offer.price)));
    Node& lower = ex::set(line.get("lower"), op().str(std::to_string(offer.discounted.value_or(0)))
                                                 .visible(offer.discounted.has_value()));
    // The texts are set first because the layout uses their widths. With widths 50, 40 and 30, the
    // price starts at 56 and the lower one at 102; the total is 132, so the line starts at -66 and
    // is centred on 0. Without a discount the total is 96 and the start -48.
    const double fullAt = currency.width() + OFFER_GAP, lowerAt = fullAt + full.width() + OFFER_GAP;
    const double left = -(offer.discounted ? lowerAt + lower.width() : fullAt + full.width()) / 2;
    currency.setX(left);
    full.setX(left + fullAt);
    lower.setX(left + lowerAt);
    ex::set(line.get("strike"), op().visible(lower.visible())
                                    .size(full.width() + OFFER_GAP, 0)
                                    .x(left + fullAt + full.width() / 2));
}

}  // namespace game::summon
