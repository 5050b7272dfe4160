/*
 * Registers the module's screens and the pages that lead to them, as two constant tables built at
 * static initialisation. A Screens entry binds a screen's name to its layout and to the function
 * that makes its controller; a Pages entry binds a function id to one of those names and to the
 * argument the screen opens with. The controllers read that argument in init(), so a page decides
 * which egg or which shop comes up.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/extension/mvc/Pages.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/goods/summon/PoolInfo.h"
#include "app/module/goods/summon/ScoreShop.h"
#include "app/module/goods/summon/SummonExUIController.h"
#include "app/module/goods/summon/SummonUIController.h"
#include "app/module/goods/summon/results/ShowCards.h"
#include "app/module/goods/summon/results/SummonMask.h"
#include "app/module/goods/summon/results/SummonResultUIController.h"

namespace game::summon {

// SUMMON_RESULT and SUMMON_RESULT_EX share one layout, so a node renamed there must be renamed for
// both. The paths don't follow the source folders, which have a goods level in between.
// SUMMON_MASK alone is of the STAYING kind.
const Screens screens{
    {.name = SUMMON,
     .path = "app.module.summon.SummonUIController",
     .layout = "View/SummonUI/SummonUI.csb",
     .functionId = MODULE_ID::summon,
     .fullScreen = true,
     .make = screen<SummonUIController>},
    {.name = SUMMON_EX,
     .path = "app.module.summon.SummonExUIController",
     .layout = "View/SummonUI/SummonExUI.csb",
     .functionId = MODULE_ID::boxes,
     .fullScreen = true,
     .make = screen<SummonExUIController>},
    {.name = SUMMON_RESULT,
     .path = "app.module.summon.SummonResultUIController",
     .layout = "View/SummonUI/SummonResultUI.csb",
     .fullScreen = true,
     .make = screen<SummonResultUIController>},
    {.name = SUMMON_RESULT_EX,
     .path = "app.module.summon.SummonResultExUIController",
     .layout = "View/SummonUI/SummonResultUI.csb",
     .fullScreen = true,
     .make = screen<SummonResultExUIController>},
    {.name = SUMMON_SHOW_CARD,
     .path = "app.module.summon.SummonShowCardUIController",
     .layout = "View/SummonUI/ShowPetUI.csb",
     .fullScreen = true,
     .make = screen<SummonShowCardUIController>},
    {.name = SUMMON_SHOW_CARD2,
     .path = "app.module.summon.SummonShowCardUIController2",
     .layout = "View/SummonUI/ShowCardUI.csb",
     .fullScreen = true,
     .make = screen<SummonShowCardUIController2>},
    {.name = SUMMON_SALE_INFO,
     .path = "app.module.summon.SaleInfoUIController",
     .layout = "View/SummonUI/SaleInfoUI.csb",
     .make = screen<SaleInfoUIController>},
    {.name = SUMMON_PET_INFO,
     .path = "app.module.summon.PetInfoUIController",
     .layout = "View/SummonUI/PetInfoUI.csb",
     .make = screen<PetInfoUIController>},
    {.name = SUMMON_SCORE_SHOP,
     .path = "app.module.summon.SummonScoreShopController",
     .layout = "View/SummonUI/ScoreShopUI.csb",
     .fullScreen = true,
     .make = screen<SummonScoreShopController>},
    {.name = SUMMON_SCORE_SHOP_CONFIRM,
     .path = "app.module.summon.ScoreShopConfirmController",
     .layout = "View/SummonUI/ScoreShopConfirmUI.csb",
     .make = screen<ScoreShopConfirmController>},
    {.name = SUMMON_MASK,
     .path = "app.module.summon.SummonMask",
     .layout = "View/SummonUI/SummonMask.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<SummonMask>},
};

// SummonUIController takes the value in braces as its page and turns the carousel to that egg,
// while the score shop takes it as its type. The chests have no page here; their front chest comes
// from defaultIndex instead.
const Pages pages{
    {MODULE_ID::summon, SUMMON, {SummonKind::Summon_Orun}},
    {MODULE_ID::summon_2, SUMMON, {SummonKind::Summon_Diamond}},
    {MODULE_ID::summon_3, SUMMON, {SummonKind::Summon_SPECIAL}},
    {MODULE_ID::pet_score_shop, SUMMON_SCORE_SHOP, {Jifen_ShopRow::PETS}},
    {MODULE_ID::equip_score_shop, SUMMON_SCORE_SHOP, {Jifen_ShopRow::EQUIPMENT}},
    {MODULE_ID::card_score_shop, SUMMON_SCORE_SHOP, {Jifen_ShopRow::CARDS}},
};

}  // namespace game::summon
