#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "app/manager/triggers/core/CallbackGuard.h"
#include "app/module/town/main/Scene.h"

namespace game::story {
class BlackBanner;
class GOGuideButton;
}  // namespace game::story

namespace game::triggers {

class TriggerEngine;

/// The town while stories play in it: its scene, and the figures, boxes and sprites that behaviours
/// act on. The scene owns them all; one that is gone is no longer found.
class TownStage : public town::Story {
public:
    explicit TownStage(TriggerEngine& manager) : manager_(manager) {}

    void enterCampsite(town::Scene& scene, const CampRow& camp, bool lockmove = false,
                       bool closefly = false) override;
    void exitCampsite() override;
    std::optional<town::Snapshot> restoreEventCache(int64_t event) const override;
    /// Both null out of town.
    town::Scene* scene() const { return scene_; }
    story::CharacterNPC* master() const;

    /// A step of every registered figure.
    void update(double seconds);
    /// Rests the sprites that run, and lets those go on.
    void pauseCampsite();
    void resumeCampsite();
    /// Ends a walk that the player's finger leads.
    void stopMaster() const;
    /// Ends the remarks that `closemessage` has given the leader.
    void silenceMaster() const;
    /// Gives the player the town back in the middle of a story: walking, the way out, the camera,
    /// the menu and the light.
    void release();
    /// The same for a story that can't go on. The way out leads on at once, and the campaign calls
    /// the player back to it.
    void giveUp();

    // ---- who and what is there -----------------------------------------------------------------

    void addNPC(int64_t id, const engine::NodePtr& actor) override;
    /// The same for scenery that a story brings, and that goes when the story is skipped.
    void addProp(int64_t id, const engine::NodePtr& prop);
    engine::Node* getNPC(int64_t id) const override;
    /// Also the leader and the fly point. One that is missing is logged.
    engine::Node* getActor(int64_t id) const;
    /// Whoever comes to an NPC stops this far from him, on the leader's side.
    static constexpr double BESIDE = 100;
    double besideNPC(const engine::Node& npc) const;
    /// All registered figures, by their ids.
    std::vector<std::pair<int64_t, std::shared_ptr<story::CharacterNPC>>> figures() const;
    /// It loses its behaviours, and stays in the scene.
    void removeNPC(int64_t id);
    void removeAllNPCs(std::string_view reason);
    /// After a skipped story: fixed figures take up their life again, and what it brought goes.
    void resumeNPCs();

    void addBox(int64_t id, const engine::NodePtr& box);
    engine::Node* getBox(int64_t id) const;
    void removeAllBoxes() { boxes_.clear(); }
    void addGaf(const std::shared_ptr<common::GAFSprite>& sprite) override;
    void removeAllGafs() { gafs_.clear(); }

    // ---- what stories show over it -------------------------------------------------------------

    void showGO(double target) override { showGO(target, {}); }
    /// With `doGO` a tap calls that instead of walking.
    void showGO(double target, std::function<void()> doGO);
    void hideGO();
    engine::Node* goButton() const override;
    void setMovie(bool on) override;

    /// The town is built anew when the running chain is over.
    bool finishToNewCamp = false;
    /// Where the last box fell, on the road.
    std::optional<engine::Vec2> dropbox_pos;

private:
    struct Actor {
        std::weak_ptr<engine::Node> node;
        bool prop = false;
    };
    struct Sprite {
        std::weak_ptr<common::GAFSprite> node;
        bool paused = false;
    };

    TriggerEngine& manager_;
    town::Scene* scene_ = nullptr;
    int64_t campsite_ = 0;
    CallbackGuard binding_;
    bool camp_paused_ = false;
    std::map<int64_t, Actor> npcs_;
    std::map<int64_t, std::weak_ptr<engine::Node>> boxes_;
    std::vector<Sprite> gafs_;
    std::weak_ptr<story::GOGuideButton> go_;
    std::weak_ptr<story::BlackBanner> banner_;
};

}  // namespace game::triggers
