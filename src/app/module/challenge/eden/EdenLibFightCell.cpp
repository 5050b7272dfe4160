/*
 * Shows one lab stage in a cell: its name at once, and its pet when the skeleton has loaded. The
 * pet is derived from the current stage on each use, so a cell given another stage needs no
 * further update.
 */
#include "app/module/challenge/eden/EdenLibFightCell.h"

#include "app/Registry.h"
#include "app/config/campaign/Stage.h"
#include "app/extension/AssetCache.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/players/Figure.h"
#include "engine/base/Weakly.h"

namespace game::eden {

using namespace engine;

// The figure is hidden first, so that the previous pet doesn't stand under the new name during
// loading.
void EdenLibFightCell::setData(const Stage_CatlabRow* stage) {
    constexpr double NAME_ROOM = 190;
    stage_ = stage;
    common::write(*this, "t_name", stage ? ixo.string(stage->Stage_Name) : "", NAME_ROOM);
    get("n_ani").setVisible(false);
    if (!stage) return;
    // By the time that it is loaded the stages may have been dealt anew.
    ex::skeletonAssets().cacheAsync(filesOfFigure(pet()).front(),
                                    weakly(this, [this, loaded = pet()](SkeletonAssetCache::Ptr) {
                                        // If the cell has moved from pet 7 to pet 9 meanwhile, the
                                        // late load of 7 is ignored.
                                        if (loaded == pet()) showPet();
                                    }));
}

// Zero stands for an emptied cell.
int64_t EdenLibFightCell::pet() const { return stage_ ? stage_->Boss_Image.character : 0; }

bool EdenLibFightCell::getHas() const { return ixo.user->pets.getPetDataById(pet()); }

void EdenLibFightCell::showPet() {
    Character& figure = common::figureIn(get("n_ani"), {.id = pet()}, CharacterSkeleton::STRANGER);
    figure.showCircle(false);
    // A pet that the player doesn't own appears in gray.
    figure.setGray(!getHas());
    get("n_ani").setVisible(true);
}

}  // namespace game::eden
