#pragma once

#include <optional>

#include "app/extension/mvc/Controller.h"

namespace game::challenge {

class Panorama;

/// The hub of the challenges: a panorama that the player turns like a dial, with a station for each
/// mode.
class MenuUIController : public Controller {
public:
    enum class Status { FREE, TRACING, DRAGING, DECELERATING, STICKING, LOCKED = 6 };

    MenuUIController();
    Status status() const { return status_; }
    GuideButton getGuideButton(std::string_view name) override;

private:
    std::vector<std::string> preloadList() override;
    void viewDidLoad() override;
    void init() override;

    // ---- turning
    void update(double dt);
    void coast(double dt);
    void ease();
    int nearestStation() const;
    void stick(int station);
    bool touchBegan(const engine::Touch& touch);
    void touchMoved(const engine::Touch& touch);
    void touchEnded(bool cancelled);

    // ---- the station's title and description
    void showMenu();
    /// They leave to opposite sides, the title to the right for a sign of 1.
    void hideMenu(int sign);

    // ---- entering
    bool enter(int station);
    void transfer();

    Panorama* panorama_ = nullptr;
    Status status_ = Status::FREE;
    double lastDir_ = 0;
    double velocity_ = 0;  ///< degrees a second
    double movedDistance_ = 0;
    int stickto_ = 0, entering_ = 0;
    std::optional<int> selected_;  ///< the station on which the touch has begun
    bool showingMenu_ = true;
    bool dragEnabled_;
};

}  // namespace game::challenge
