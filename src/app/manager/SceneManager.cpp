#include "app/manager/SceneManager.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/TownRules.h"
#include "app/manager/GameManager.h"
#include "app/model/LeaderData.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/Options.h"
#include "app/module/main/Options.h"
#include "engine/files/Files.h"

namespace game {

namespace {

/// The pieces of a town's background, from left to right.
std::vector<std::string> mapAssets(int64_t map) {
    std::vector<std::string> files;
    while (true) {
        std::string piece =
            formatText("{1}Main/{2}/{2}_{3}.pvr.ccz", BACKGROUND_PATH, map, files.size());
        if (!engine::files::exists(piece)) return files;
        files.push_back(std::move(piece));
    }
}

}  // namespace

void preloadMain() {
    common::SceneLoadingOptions options{.request_camp = true,
                                        .audiopreload = common::SoundPlan::TOWN};
    options.images = mapAssets(getCampsiteMapID(ixo.user->role.campsite));
    const auto addFigure = [&](int64_t character) {
        const std::string name = std::to_string(character);
        if (character) options.images.push_back(SPINE_PATH + name + "/" + name);
    };
    const LeaderData& leader = ixo.user->leader;
    addFigure(leader.id);
    for (const int64_t pet : leader.followpets) addFigure(pet);

    town::MainOptions main;
    if (Controller* loading = ixo.game->loadUI(common::SCENE_LOADING, std::move(options)))
        main.loading = loading->weak_from_this();
    ixo.game->openScene(town::MAIN, std::move(main), {.keepUI = {common::SCENE_LOADING}});
}

}  // namespace game
