/*
 * Builds the path of a figure's files from its id and checks by it whether a character's figure is
 * there.
 */
#include "app/config/heroes/CharacterFiles.h"

#include "app/config/Folders.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace game {

std::string figureFile(const char* folder, int64_t id) {
    const std::string name = std::to_string(id);
    return folder + name + "/" + name;
}

bool isCharacterResExist(int64_t character) {
    // Only the picture is looked for; the figure's other files are not checked.
    const bool found = engine::files::exists(figureFile(SPINE_PATH, character) + ".png");
    engine::logInfo(
        "res", "spine res :" + std::to_string(character) + (found ? " found." : " not found."));
    return found;
}

}  // namespace game
