#include "app/config/Tables.h"

namespace game {

size_t Tables::nextSlot() {
    static size_t slots = 0;
    return slots++;
}

std::map<std::string, Tables::Loader>& Tables::loaders() {
    static std::map<std::string, Loader> loaders;
    return loaders;
}

}  // namespace game
