/*
 * Turns the cell of rebirth needs into a flat list and instantiates tableType for the general
 * tables. RebirthNeeds::read splits the cell into pairs, and needOf makes one need of each value.
 */
#include "app/config/Const.h"
#include "app/config/Function.h"
#include "app/config/table/TableReader.h"
#include "app/config/text/String.h"
#include "app/config/text/TextNames.h"

namespace game {

namespace {

RebirthNeed needOf(const CellValue& kind, const CellValue& needed) {
    RebirthNeed need;
    cells::read(kind, need.kind);
    // Kinds below ITEM carry one number: [1, 70] becomes LEVEL with value 70. Others are read as
    // an id with a count.
    if (need.kind < RebirthNeed::ITEM) {
        cells::read(needed, need.value);
        return need;
    }
    ItemCount item;
    cells::read(needed, item);
    need.value = item.id;
    need.count = item.count;
    return need;
}

}  // namespace

void RebirthNeeds::read(const CellValue& value) {
    if (value.isNothing()) return;
    CellParts pairs(value);
    for (CellValue pair; pairs.next(pair);) {
        CellParts parts(pair);
        CellValue kind, needed;
        if (!parts.next(kind) || !parts.next(needed) || !parts.done())
            cells::wrong(pair, "a kind and what is needed");
        // A list repeats its kind for each entry. That is why an item needs the double brackets:
        // in [5, [id, count]] the id and the count would each be read as an item.
        if (!needed.isList()) {
            push_back(needOf(kind, needed));
            continue;
        }
        CellParts each(needed);
        for (CellValue one; each.next(one);) push_back(needOf(kind, one));
    }
}

template const TableType& tableType<Const>();
template const TableType& tableType<FunctionRow>();
template const TableType& tableType<StringRow>();
template const TableType& tableType<TextNameRow>();

}  // namespace game
