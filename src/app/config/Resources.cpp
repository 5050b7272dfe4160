#include "app/config/Resources.h"

#include "engine/files/Files.h"

namespace game {

std::vector<std::filesystem::path> resourceFolders() {
    const std::filesystem::path program = engine::files::programFolder();
    std::vector<std::filesystem::path> folders{program / "res"};
    // While the game is being worked on, the program lies somewhere below the kept resources.
    for (auto above = program.parent_path(); above != above.root_path();
         above = above.parent_path())
        if (std::filesystem::exists(above / "res" / "text")) {  // builds make pictures, never texts
            folders.insert(folders.begin(), above / "res");
            break;
        }
    return folders;
}

void useResources() {
    for (const std::filesystem::path& folder : resourceFolders())
        engine::files::addRoot(folder.string());
}

}  // namespace game
