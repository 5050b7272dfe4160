#pragma once

#include "app/manager/SubController.h"
#include "app/module/guild/Scene.h"
#include "app/module/guild/campaign/ChapterMap.h"

namespace game::guild {

/// The map of one chapter, from which the player pages to its neighbours.
class PveMapUIController : public SubController, public PveScreen {
public:
    PveMapUIController();

    void refresh() override;

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    /// Beside any that is there.
    void loadMap();
    void showLabels();
    void openStage(int64_t stage);
    /// Towards 1 for the next chapter, -1 for the one before.
    void slideTo(int64_t fortress, int direction);

    const Fortress_ghRow* chapter_ = nullptr;  ///< null for an unknown id
    std::shared_ptr<ChapterMap> map_;
    bool sliding_ = false;
};

}  // namespace game::guild
