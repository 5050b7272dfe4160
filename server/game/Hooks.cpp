/*
 * Lists the living Hooks objects in a vector made on first use, so that globals may register in
 * any order.
 */
#include "server/game/Hooks.h"

namespace server {

Hooks::Hooks(std::initializer_list<Hook> hooks) : hooks_(hooks) { features().push_back(this); }

Hooks::~Hooks() { std::erase(features(), this); }

std::vector<const Hooks*>& Hooks::features() {
    static std::vector<const Hooks*> features;
    return features;
}

}  // namespace server
