/*
 * Gathers the pictures that a campsite's map needs and leads the player to the town behind the
 * loading screen. preloadMain lists map pictures and character figures, opens the loading screen
 * with them, and only then opens the town, which receives a weak link to that screen.
 */
#include "app/manager/SceneManager.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/heroes/CharacterFiles.h"
#include "app/config/town/MainMap.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/module/town/main/Options.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"

namespace game {

namespace {

/// The pictures and animations of a campsite's map.
std::vector<std::string> mapAssets(int64_t campsite) {
    using enum MapElement::Kind;
    const MapArt art(campsite);
    std::vector<std::string> files;
    const auto add = [&](const std::vector<std::string>& more) {
        files.insert(files.end(), more.begin(), more.end());
    };
    for (const std::string& sheet : art.sheets()) add(engine::pictures::filesOfSheet(sheet));
    for (const std::string& slice : files) engine::logInfo("scene", "ccz===>" + slice);
    const MainMap map = loadMainMap(campsite);
    for (const MapLayer& layer : map.layers)
        for (const MapElement& element : layer.elements) {
            if (element.kind == GAF || element.kind == SKELETON) add({art.file(element)});
            // An image whose notframe is unset adds nothing here; one that has it set may be cut
            // up, so its slices are looked for.
            if (element.kind == IMAGE && element.notframe) add(get_image_slices(art.file(element)));
        }
    return files;
}

}  // namespace

std::vector<std::string> get_image_slices(const std::string& path) {
    return slicesOf(path, [](const std::string& file) { return engine::files::exists(file); });
}

void preloadMain() {
    common::SceneLoadingOptions options{.request_camp = true,
                                        .audiopreload = common::SoundPlan::TOWN};
    options.images = mapAssets(ixo.user->role.campsite);
    const auto addFigure = [&](int64_t character) {
        // An id of 0 stands for no figure, so no path is made from it.
        if (character) options.images.push_back(figureFile(SPINE_PATH, character));
    };
    const LeaderData& leader = ixo.user->leader;
    addFigure(leader.id);
    for (const int64_t pet : leader.followpets) addFigure(pet);

    town::MainOptions main;
    // The options are moved away here and addFigure writes into them, so every picture has to be
    // added before. If no screen comes back, main.loading stays empty and the town still opens.
    if (Controller* loading = ixo.game->loadUI(common::SCENE_LOADING, std::move(options)))
        main.loading = loading->weak_from_this();
    ixo.game->openScene(town::MAIN, std::move(main), {.keepUI = {common::SCENE_LOADING}});
}

}  // namespace game
