/*
 * Registers the bag's screens by tying the name constants from Options.h to a layout and a
 * controller class.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/goods/bag/BagUIController.h"
#include "app/module/goods/bag/Options.h"
#include "app/module/goods/bag/SaleDialogs.h"
#include "app/module/goods/bag/UseDialogs.h"

namespace game::bag {

// Built during static initialisation; the names are constexpr, so they are ready by then whatever
// the order of the source files. The path strings are written out by hand and follow neither the
// source folder nor the C++ namespace, so moving a file or renaming a class leaves them as they
// are.
const Screens screens{
    {.name = BAG,
     .path = "app.module.bag.BagUIController",
     .layout = "View/BagUI/BagUI.csb",
     .functionId = MODULE_ID::bag,
     .fullScreen = true,
     .make = screen<BagUIController>},
    {.name = BAG_SALE_ADJUST,
     .path = "app.module.bag.BagSaleAdjustUIController",
     .layout = "View/BagUI/BagSaleAdjustUI.csb",
     .make = screen<BagSaleAdjustUIController>},
    {.name = BAG_SALE_VALUABLE,
     .path = "app.module.bag.BagSaleValuableUIController",
     .layout = "View/BagUI/BagSaleValuableUI.csb",
     .make = screen<BagSaleValuableUIController>},
    {.name = BAG_USE_SELECTOR,
     .path = "app.module.bag.UseSelectorController",
     .layout = "View/BagUI/UseSelectorUI.csb",
     .make = screen<UseSelectorController>},
    {.name = ITEM_SELECTOR,
     .path = "app.module.bag.ItemSelector",
     .layout = "View/BagUI/ItemSelectorUI.csb",
     .make = screen<ItemSelector>},
    {.name = BAG_FRAG_MERGE,
     .path = "app.module.bag.BagFragMergeUIController",
     .layout = "View/BagUI/BagFragMergeUI.csb",
     .make = screen<BagFragMergeUIController>},
};

}  // namespace game::bag
