#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "app/config/goods/Jifen_Shop.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/ResourceSync.h"
#include "app/model/goods/Drawn.h"
#include "engine/base/Geometry.h"

namespace game {
struct SummonRow;
}

/// The draws, and what shows their gains.
namespace game::summon {

struct SummonOptions {
    std::optional<SummonKind> page = {};  ///< the egg in front; else it stays as it is
};
inline constexpr Screen<SummonOptions> SUMMON{"Summon"};

struct SummonExOptions {
    enum Chest { CARDS = 1, EQUIPMENT };
    Chest defaultIndex = EQUIPMENT;  ///< the one in front
};
inline constexpr Screen<SummonExOptions> SUMMON_EX{"SummonEx"};

struct ResultOptions {
    SummonKind pool = SummonKind::Summon_Orun;
    bool single = true;
    std::vector<Drawn> showList = {};
    ResourceChange gets = {};  ///< all that the draw has given
};
/// Of the eggs.
inline constexpr Screen<ResultOptions> SUMMON_RESULT{"SummonResult"};
/// Of the chests.
inline constexpr Screen<ResultOptions> SUMMON_RESULT_EX{"SummonResultEx"};

struct ScoreShopOptions {
    Jifen_ShopRow::Shop type = Jifen_ShopRow::PETS;
};
inline constexpr Screen<ScoreShopOptions> SUMMON_SCORE_SHOP{"SummonScoreShop"};

/// What a score shop sells.
struct ScoreGood {
    int64_t idx = 0;
    ItemCount item;
    int64_t price = 0;
    int64_t buy_limit = 0;  ///< 0: any number
    int64_t buy_times = 0;
    int flag = 0;  ///< 1: a limited offer

    bool soldOut() const { return buy_limit > 0 && buy_times >= buy_limit; }
};
struct ScoreConfirmOptions {
    std::shared_ptr<ScoreGood> goodsData;  ///< the shop's own: a purchase is counted in it
    int64_t shopId = 0;
    int64_t costType = 0;  ///< the item that pays
};
inline constexpr Screen<ScoreConfirmOptions> SUMMON_SCORE_SHOP_CONFIRM{"SummonScoreShopConfirm"};

struct SaleInfoOptions {
    const SummonRow* saleInfo = nullptr;  ///< see getSummonSaleInfo
};
/// What a pool holds.
inline constexpr Screen<SaleInfoOptions> SUMMON_SALE_INFO{"SummonSaleInfo"};

struct PetInfoOptions {
    int64_t id = 0;  ///< a row of Character
};
/// A pet as it is when it joins.
inline constexpr Screen<PetInfoOptions> SUMMON_PET_INFO{"SummonPetInfo"};

struct WhiteMaskOptions {
    std::optional<engine::Rect> rectArea = {};  ///< from where on the screen it grows; its middle
    std::function<void()> cb = {};              ///< all is white now
    double delayClose = 0;                      ///< seconds that it stays so
};
inline constexpr Screen<WhiteMaskOptions> SUMMON_MASK{"SummonMask"};

struct ShowCardOptions {
    int64_t id = 0;
    bool exchanged = false;  ///< the hero was there already and came as fragments
};
/// For a hero.
inline constexpr Screen<ShowCardOptions> SUMMON_SHOW_CARD{"SummonShowCard"};
/// For a card.
inline constexpr Screen<ShowCardOptions> SUMMON_SHOW_CARD2{"SummonShowCard2"};

}  // namespace game::summon
