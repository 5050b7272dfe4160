#include "Check.h"

using namespace game;

namespace {

const CheckGroup texts([](Check& check) {
    for (const StringRow& row : check.rows<StringRow>())
        check.at(row).holds(!row.CONTENT.empty(), "CONTENT", "an empty text");
});

}  // namespace
