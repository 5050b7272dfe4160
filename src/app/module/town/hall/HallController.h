#pragma once

#include <vector>

#include "app/extension/mvc/Controller.h"

namespace engine {
class ScrollView;
class Tilt;
}  // namespace engine

namespace game::hall {

/// A picture wider than the screen, whose buildings lead to the achievements, the albums and the
/// garden.
class HallController : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

private:
    struct Building {
        engine::Node *node, *img;
        std::vector<engine::Vec2> outline = {};  ///< in the picture's space
    };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;

    void findBuildings();
    engine::Node& pictureOf(int number) const { return *nodeList_.at(size_t(number) - 1).img; }
    void updatePoint();

    /// Its number, or 0.
    int buildingAt(engine::Vec2 screenPoint) const;
    void press(int number);
    void release(const engine::Touch& touch);
    void zoomIntoGarden();

    engine::ScrollView* scroll_ = nullptr;
    engine::Tilt* camera_ = nullptr;
    std::vector<Building> nodeList_;
    int curTouchIndex_ = 0;
    bool play_ = false;  ///< the zoom runs
};

}  // namespace game::hall
