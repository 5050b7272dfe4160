#include "Check.h"

using namespace ixo;

namespace {

const CheckGroup texts([](Check& check) {
    int64_t last = 0;
    for (const StringRow& row : check.rows<StringRow>()) {
        auto at = check.at(row);
        at.holds(row.ID > last, "ID", "out of order: texts are sorted by their ids");
        at.holds(!row.CONTENT.empty(), "CONTENT", "empty text");
        last = row.ID;
    }
});

}  // namespace
