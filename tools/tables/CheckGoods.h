#pragma once

#include "Check.h"
#include "app/config/Card.h"
#include "app/config/Equip.h"
#include "app/config/Item.h"
#include "app/config/Job_baoxiang.h"

namespace game {

template <class Row>
struct GoodsColumns {
    const Check::At<Row>& at;
    const Row& row;
    template <class T, class Owner>
    GoodsColumns& operator()(const char* name, T Owner::*column) {
        if constexpr (std::is_same_v<T, ItemCount> || std::is_same_v<T, std::vector<ItemCount>>)
            at.template refers<ItemRow, EquipRow, CardRow, Job_baoxiangRow>(name, row.*column);
        return *this;
    }
};

/// Reads a table and checks that whatever its rows give, cost or drop can be owned.
template <class Row>
const Table<Row>& checkGoods(Check& check) {
    for (const Row& row : check.rows<Row>()) {
        const auto at = check.at(row);
        GoodsColumns<Row> goods{at, row};
        Row::columns(goods);
    }
    return check.rows<Row>();
}

}  // namespace game
