/*
 * Maps each key to its row's position, so that no lookup walks the rows; the derived Table frees
 * them, as it knows their type.
 */
#include "app/config/table/Table.h"

namespace game {

AnyTable::AnyTable(void* rows, size_t size, size_t rowSize)
    : bytes_(static_cast<char*>(rows)), size_(size), rowSize_(rowSize) {}

AnyTable::~AnyTable() = default;

int AnyTable::indexOf(int64_t key) const {
    const auto found = positions_.find(key);
    return found == positions_.end() ? -1 : int(found->second);
}

std::shared_ptr<void>& AnyTable::groupsOf(const std::type_info& column) const {
    return groups_[column];
}

const void* AnyTable::index(const TableType& type) {
    const void* twin = nullptr;
    positions_.reserve(size_);
    // emplace keeps the first row of a repeated key; the later one is reported.
    for (size_t i = 0; i < size_; ++i)
        if (!positions_.emplace(type.keyOf(rowAt(i)), i).second && !twin) twin = rowAt(i);
    return twin;
}

}  // namespace game
