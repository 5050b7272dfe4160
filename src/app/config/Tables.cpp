#include "app/config/Tables.h"

namespace game {

size_t Tables::nextSlot() {
    static size_t slots = 0;
    return slots++;
}

}  // namespace game
