#pragma once

#include <string>

#include "app/config/Tables.h"
#include "app/config/Values.h"

namespace game {

/// The texts of the game in the player's language; `ixo.string` says them on screen.
class Language {
public:
    explicit Language(const Tables& tables) : tables_(tables) {}

    /// Null where the language has no such text.
    const std::string* getStr(TextId id) const;

private:
    const Tables& tables_;
};

}  // namespace game
