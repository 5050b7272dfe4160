#pragma once

#include "app/config/heroes/Attribute.h"
#include "app/config/table/Tables.h"
#include "app/config/text/TextNames.h"

namespace game {

/// What an attribute is called; "Strength" for one without a row.
inline TextId attributeTitle(const Tables& tables, int64_t attribute) {
    const AttributeRow* row = tables.find<AttributeRow>(attribute);
    return row ? row->Name_cn : TextId{textId(tables, "goods.strength_word")};
}

/// Its short name, where it has one; no text for an attribute that lists don't show.
inline TextId attributeShortTitle(const Tables& tables, int64_t attribute) {
    const AttributeRow* row = tables.find<AttributeRow>(attribute);
    return !row ? TextId() : row->Name_cn_sp ? row->Name_cn_sp : row->Name_cn;
}

}  // namespace game
