#include "app/config/Tables.h"

#include <stdexcept>

namespace game {

size_t Tables::nextSlot() {
    static size_t slots = 0;
    return slots++;
}

std::string Tables::textOf(const std::string& table) const {
    // A table without a file behind it is empty: tests fill only the tables that they need.
    return source_ ? source_(table) : std::string();
}

}  // namespace game
