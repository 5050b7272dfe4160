#pragma once

#include <optional>

#include "app/extension/mvc/Controller.h"
#include "app/model/challenge/TowerData.h"
#include "app/module/challenge/tower/Staging.h"
#include "app/module/challenge/tower/TowerIcon.h"

namespace game {
class Character;
}

namespace game::tower {

/// Today's climb: the leader walks up to the next floor, where monsters, an altar or a chest wait.
class TowerController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void addSky();
    void addBuilding(const char* holder, const char* file);
    void bindButtons();
    void showWhilePressed(const char* button, const char* panel);

    // ---- drawing
    /// False when the record names no floor that exists.
    bool readRecord();
    /// Whether the leader is there already, and doesn't walk up to it.
    bool arrivesAtOnce();
    void refresh(bool atOnce);
    void showLeader();
    void showFloorObject(bool atOnce);
    void addBoss(engine::Node& tray);
    void showPanels();
    void showBuffs();

    // ---- arriving
    /// Draws the record's floor, and goes there.
    void advanceToFloor();
    void climb();
    void arrive();
    void moveBuildings(bool moving);
    void onFloorObject();
    void onMonster();
    void claimPass();

    enum class Climb {
        NOT_SHOWN,
        OPENING,  ///< the steps that set the screen up aren't all done
        ON_THE_WAY,
        ARRIVED,
    };
    bool isDrawn() const { return climb_ >= Climb::ON_THE_WAY; }

    Staging staging_;
    Climb climb_ = Climb::NOT_SHOWN;
    engine::Node* sky_ = nullptr;
    std::shared_ptr<Character> leader_;
    FighterRow ownRow_, enemyRow_;
    std::optional<std::pair<TowerRewardType, int64_t>> trayShows_;  ///< with the boss

    TowerRewardType stageType_ = TowerRewardType::TOWER_REWARD_NULL;
    TowerData::Floor stageInfo_;
    int level_ = 0;
    int floor_ = 1;  ///< a reward belongs to the floor that was just won
    double floorPerDist_ = 0;
    bool fromOuter_ = false;  ///< the next floor is shown as reached
};

}  // namespace game::tower
