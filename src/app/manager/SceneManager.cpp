#include "app/manager/SceneManager.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/manager/GameManager.h"
#include "app/model/LeaderData.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/Options.h"
#include "app/module/main/Options.h"
#include "app/services/MainService.h"

namespace game {

void preloadMain() {
    common::SceneLoadingOptions options{.request_camp = true,
                                        .audiopreload = common::SoundPlan::TOWN};
    if (ixo.ms) options.images = ixo.ms->mapAssets(ixo.user->role.campsite);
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
