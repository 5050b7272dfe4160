#pragma once

#include <memory>
#include <vector>

#include "app/manager/SubController.h"
#include "app/module/town/hall/albums/Albums.h"

namespace engine {
class PageTurn;
}

namespace game::hall {

class AlbumPage;

/// The album of pets or of equipment: six tabs, and pages that turn.
class CardPetController : public SubController {
public:
    CardPetController() : SubController({}) {}

    /// By one page, forth or back.
    void turn(int step);

private:
    void viewDidLoad() override;
    void init() override;
    void onExit() override;
    void onLoginSuccess() override { fetch(); }

    AlbumKind album() const;
    void fetch();
    void showCount();
    void selectTab(int tab);
    void clearPage();
    void showPage();

    std::shared_ptr<AlbumPage> page_;
    std::shared_ptr<engine::PageTurn> sheet_;
    int tab_ = 0, pageNumber_ = 1;
    std::vector<int64_t> list_;  ///< of the tab
};

}  // namespace game::hall
