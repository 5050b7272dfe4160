/*
 * Reads the two cells of an item that have a form of their own, its sources and its function, and
 * instantiates tableType for the rows of items, lotteries, shops and equipment. Both read()
 * methods take a cell apart with CellParts and hand the pieces to cells::read. They add to the
 * lists of unknown ids and contents without clearing them, so they expect a fresh object.
 */
#include "app/config/goods/Item.h"
#include "app/config/goods/Jifen_Shop.h"
#include "app/config/goods/Lottery.h"
#include "app/config/goods/ModeShop.h"
#include "app/config/goods/Shop_Currency.h"
#include "app/config/goods/Show_Box.h"
#include "app/config/goods/Summon.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Destiny_Grow.h"
#include "app/config/goods/equip/Destiny_Ratio.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/goods/equip/Equip_Exchange.h"
#include "app/config/goods/equip/Equip_Grow.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/goods/equip/Equip_Qiang.h"
#include "app/config/goods/equip/Equip_Recommend.h"
#include "app/config/table/TableReader.h"

namespace game {

void Sources::read(const CellValue& value) {
    // An empty list may stand for "no sources", though any other value that is not a record goes
    // to cells::wrong.
    if (value.isNothing() || value.written() == "[]") return;
    if (!value.isRecord()) cells::wrong(value, "named lists");
    CellParts kinds(value);
    std::string kind;
    for (CellValue ids; kinds.next(kind, ids);) {
        // The reader is offered to each member named in FIELDS, and `known` tells whether one of
        // them had the name `kind`.
        cells::FieldReader<Sources> reader{kind, ids, *this};
        fields(reader);
        if (reader.known) continue;
        // Ids of a kind without a member are kept together: {"stage": [101], "x": [7, 8]} puts 101
        // into stage, and 7 and 8 into unknown. Their kind's name is lost.
        std::vector<int64_t> others;
        cells::read(ids, others);
        unknown.insert(unknown.end(), others.begin(), others.end());
    }
}

void ItemFunction::read(const CellValue& value) {
    if (value.isNothing()) return;
    if (!value.isList()) cells::wrong(value, "a code and contents");
    CellParts parts(value);
    CellValue part;
    // The first part is the code and each later one an item with its count; an empty list leaves
    // the code at NONE.
    if (parts.next(part)) cells::read(part, code);
    while (parts.next(part)) cells::read(part, contents.emplace_back());
}

// An explicit instantiation needs the complete row type, which is why the row headers are included
// above.
template const TableType& tableType<Card_QiangRow>();
template const TableType& tableType<CardRow>();
template const TableType& tableType<Destiny_GrowRow>();
template const TableType& tableType<Destiny_RatioRow>();
template const TableType& tableType<DropRow>();
template const TableType& tableType<Equip_ExchangeRow>();
template const TableType& tableType<Equip_GrowRow>();
template const TableType& tableType<Equip_MasterRow>();
template const TableType& tableType<Equip_QiangRow>();
template const TableType& tableType<Equip_RecommendRow>();
template const TableType& tableType<EquipRow>();
// The shops that share ModeShopRow are instantiated one by one, because TABLE and COLUMNS belong
// to the derived rows and not to the base.
template const TableType& tableType<Guild_ShopRow>();
template const TableType& tableType<HotPointRow>();
template const TableType& tableType<ItemRow>();
template const TableType& tableType<Jifen_ShopRow>();
template const TableType& tableType<Leyuan_ShopRow>();
template const TableType& tableType<Lottery_PoolRow>();
template const TableType& tableType<LotteryRow>();
template const TableType& tableType<Marriage_ShopRow>();
template const TableType& tableType<OpenboxRow>();
template const TableType& tableType<PVP_ShopRow>();
template const TableType& tableType<Shop_CurrencyRow>();
template const TableType& tableType<Show_BoxRow>();
template const TableType& tableType<SummonRow>();
template const TableType& tableType<Tower_DropRow>();
template const TableType& tableType<Tower_ShopRow>();
template const TableType& tableType<zd_shopRow>();

}  // namespace game
