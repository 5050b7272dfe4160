#pragma once

#include <memory>
#include <vector>

#include "app/manager/SubController.h"

namespace game {
struct GardenEntry;
}

namespace game::hall {

class GardenPet;

/// The garden, in which up to ten of the player's pets stroll and find gifts.
class GardenMainController : public SubController {
public:
    GardenMainController()
        : SubController({.title = "View/Common/txt/common_txt_garden.png", .show_help = true}) {}

private:
    void adjust(ScreenOptions& options) override;
    void viewDidLoad() override;
    void onEnter() override;
    void onLoginSuccess() override { fetch(); }
    void onBtnHelpClick() override;
    void onBtnCloseClick() override;

    void fitMeadow();
    void fetch();
    /// All who are in the garden.
    void showPets(const std::vector<GardenEntry>& pets);
    /// Newcomers, and the new times of those who are here.
    void placePets(const std::vector<GardenEntry>& pets);
    void removePet(int64_t id);
    void showMarks();

    void update(double seconds);
    void talkTurn();
    void claimAll();
    void choosePets();

    std::vector<std::shared_ptr<GardenPet>> cell_;
    bool known_ = false;  ///< the server has told who is here
    double sinceTalk_ = 0;
};

}  // namespace game::hall
