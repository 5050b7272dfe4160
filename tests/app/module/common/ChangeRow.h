#pragma once

#include <vector>

#include "app/Registry.h"
#include "app/config/table/Tables.h"

/// Changes one row of the client's tables for the rest of the test.
template <class Row>
void changeRow(int64_t key, auto change) {
    const auto& all = ixo.data->all<Row>();
    std::vector<Row> rows(all.begin(), all.end());
    change(rows[all.find(key) - &all[0]]);
    ixo.data->put(std::move(rows));
}
