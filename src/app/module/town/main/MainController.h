#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "app/extension/mvc/Controller.h"
#include "app/module/town/main/Party.h"
#include "app/module/town/main/Scene.h"
#include "app/module/town/main/TapToWalk.h"

namespace game::town {

class MainEntranceController;
class MainStoryController;
class MenuUIController;
class PowerGiftUI;
class TownMap;

/// The town: the map of the player's campsite, the party on its road, and the menu above them.
/// Only `preloadMain` opens it, and every visit is a new one.
class MainController : public Controller, public Scene {
public:
    engine::Node& node() override { return *this; }
    Controller* menu() override;
    void setMenuVisible(bool visible) override;
    std::shared_ptr<story::CharacterNPC> master() override;
    bool camping() const override { return camping_; }

    engine::Size mapSize() const override;
    double roadY() const override;
    engine::Node& roadLayer() override;
    engine::Node& mapLayer(int number) override;

    void atfocus(double x) override;
    void focus(double x, std::optional<double> speed, std::function<void()> arrived,
               std::optional<double> duration) override;

    void joinTeam(int64_t cid, double x) override { party_.value().joinTeam(cid, x); }
    void kickTeam(int64_t cid) override { party_.value().kickTeam(cid); }
    story::CharacterNPC* getTeam(int64_t cid) override { return party_.value().getTeam(cid); }
    void changeAvater(bool withEffect) override;
    void playEntrance(std::function<void()> done) override;

private:
    void viewDidLoad() override;
    void onExit() override;

    // The way in, in this order.
    void load();
    void init_ctor();
    void init_enter();
    void checkEventCache();
    void listen();
    void playStory();
    void endStory();
    void finishStory();
    void initPlayers();
    void enterCampsite();
    void closeLoading();

    // In every frame.
    void update(double seconds);
    void checkEntrance();
    void checkExit();
    void followLeader();

    const CampRow* camp_ = nullptr;
    engine::NodePtr sceneNode_;  ///< holds the map; an entrance zooms it
    std::shared_ptr<TownMap> map_;
    std::optional<Party> party_;
    std::shared_ptr<PowerGiftUI> gift_;
    std::weak_ptr<MenuUIController> menu_;
    std::weak_ptr<MainStoryController> storyMovie_;
    std::weak_ptr<MainEntranceController> entranceMovie_;

    std::vector<Snapshot> cacheEvents_;
    double startX_ = 0;
    double focus_x_ = 0;  ///< where the leader stood when the camera last went to him
    TapToWalk tapToWalk_;
    bool entrance_ = false;
    bool camping_ = false;
    bool turnedBack_ = false;   ///< the campaign didn't open, and the leader still stands there
    bool avatarState_ = false;  ///< the leader has changed his job during this visit
};

}  // namespace game::town
