#pragma once

#include "app/config/Attribute.h"
#include "app/config/Tables.h"

namespace game {

/// What an attribute is called; "unknown" for one without a row.
inline TextId attributeTitle(const Tables& tables, int64_t attribute) {
    const AttributeRow* row = tables.find<AttributeRow>(attribute);
    return row ? row->Name_cn : TextId{100002268};
}

}  // namespace game
