/*
 * Carries out two ways that need some preparation: opening the campaign map at a ruin, and sharing
 * a picture. Each one ends in a tip instead when it can't go on, so callers get no result to
 * check.
 */
#include "app/module/town/task/Ways.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/campaign/Fortress.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/sdk/SDKManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/Options.h"
#include "app/services/town/MainService.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"

namespace game::task {

using namespace engine;

void goToLastRuin() {
    constexpr int FIRST_CHAPTER_WITH_RUIN = 2;
    constexpr int64_t FIRST_AREA_WITH_RUIN = 80020002;
    const PveData& pve = ixo.user->pve;
    // The last entry counts as the latest ruin; an empty list gives 0 and ends in the tip.
    const int64_t ruin = pve.ruins.empty() ? 0 : pve.ruins.back().id;
    if (!ruin) return ixo.game->showTip(ixo.text("task.no_ruin"));

    campaign::PveOptions map;
    map.chapter = FIRST_CHAPTER_WITH_RUIN;
    map.area = FIRST_AREA_WITH_RUIN;
    // Finds the area whose first Yiji is the ruin. The loop doesn't stop at a match, so the last
    // matching row wins, and without one the map keeps the area set above.
    for (const FortressRow& area : ixo.data->all<FortressRow>())
        if (!area.Yiji.empty() && area.Yiji.front() == ruin) {
            map.chapter = area.Chapter;
            map.area = area.ID;
        }
    // Checked after the search, because the chapter to compare with is known only then.
    if (pve.getCurrentProcess().chapter < map.chapter)
        return ixo.game->showTip(ixo.text("common.not_that_far"));
    map.onClose = [](int chapter, int64_t /*area*/) {
        if (chapter) ixo.ms->setChapter(chapter);
        preloadMain();
    };
    ixo.game->openScene(campaign::PVE, std::move(map));
}

void sharePicture() {
    constexpr int PICTURES = 3;
    const std::string name = "share_img_" + std::to_string(random(1, PICTURES)) + ".jpg";
    std::string path = UI_PATH + ("Share/" + name);
    // Other apps can't read what lies in an Android package.
    if (platform::name() == "android") {
        const std::string copy = files::writableFolder() + name;
        // The copy stays in the writable folder, so later shares of the same picture skip the
        // copying.
        if (!files::exists(copy) && !files::copy(path, copy))
            return ixo.game->showTip(ixo.text("share.picture_lost"));
        path = copy;
    }
    ixo.sdk->share(path, SDKManager::ShareType::TASK);
}

}  // namespace game::task
