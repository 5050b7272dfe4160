#include "app/config/heroes/CharacterFiles.h"

#include <string>

#include "app/config/Folders.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace game {

bool isCharacterResExist(int64_t character) {
    const std::string name = std::to_string(character);
    const bool found = engine::files::exists(SPINE_PATH + name + "/" + name + ".png");
    engine::logInfo("res", "spine res :" + name + (found ? " found." : " not found."));
    return found;
}

}  // namespace game
