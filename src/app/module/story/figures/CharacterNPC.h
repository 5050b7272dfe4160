#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "app/components/figures/CharacterLook.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/components/figures/GameObject.h"
#include "app/config/Facing.h"
#include "app/extension/mvc/View.h"

namespace game {
struct CharacterRow;
struct NPCRow;
}  // namespace game

namespace game::story {

struct NPCOptions {
    // Who it is: the first of these four that is given.
    bool leader = false;                     ///< the player's leader, dressed as the record says
    std::optional<CharacterLook> look = {};  ///< `lookOf` a snapshot or of some equipment
    int64_t nid = 0;                         ///< a row of NPC
    int64_t cid = 0;                         ///< a row of Character

    engine::Vec2 pos = {};
    Facing flip = Facing::LEFT;
    bool isfixed = false;  ///< belongs to the campsite, and has a life of its own there
    bool isadd = false;    ///< comes with a flash
    bool hitdisable = false;
    bool shadow = true;
    bool showcircle = false;  ///< a turning circle below the feet
};

struct NPCAction {
    static constexpr int ENDLESS = 0;

    int loop = 1;  ///< how often it plays
    /// Comes once in any case: after the last play, when something else takes the action's place,
    /// or at once when there is no end to wait for.
    std::function<void()> callback = {};
    double timeScale = 1;
};

/// Somebody on the town's road: the leader, a pet who follows, or an NPC. It stands on its
/// position, walks along x, acts, and does what its behaviours say, as long as somebody calls
/// `update`.
class CharacterNPC : public View, public GameObject {
public:
    static constexpr double SPEED = 300;  ///< points a second

    /// Throws for an NPC without a row.
    explicit CharacterNPC(NPCOptions options);
    ~CharacterNPC() override;

    /// In every frame: a step of its way, then its behaviours.
    void update(double seconds);

    // ---- who it is -----------------------------------------------------------------------------

    int64_t cid() const { return cid_; }
    /// 0 and null for whoever isn't an NPC.
    int64_t nid() const;
    const NPCRow* ninfo() const { return ninfo_; }
    bool isfixed() const { return isfixed_; }
    /// Where it was put first.
    double homeX() const { return homeX_; }
    /// Whether it turns to a leader who speaks to it.
    bool flipDirection() const;
    /// The size of its body.
    engine::Size weight() const { return weight_; }
    /// The figure of the player's leader on the same road, perhaps this one; null without one.
    const CharacterNPC* master() const;

    /// Becomes somebody else where it is, and keeps its way.
    void changeCharacter(int64_t cid);
    /// Puts on what its look says now: for the leader, what the record does.
    void updateEquips();
    void hideShadow() { get("shadow").setVisible(false); }

    // ---- its parts -----------------------------------------------------------------------------

    CharacterSkeleton& spine() const { return *spine_; }
    /// Above the head, for bubbles and smiles.
    engine::Node& topNode() const { return get("top"); }
    /// At the feet, for effects in front of the body.
    engine::Node& bodyTop() const { return get("bodytop"); }
    /// Takes the taps on the body: `clicks().addClick(hitButton(), …)`.
    engine::Node& hitButton() const { return get("hit"); }
    /// Marks above the head, hidden at first: there is something to hear, tap here, a task to hand
    /// in, and one to take on.
    engine::Node& dialogIcon() const { return get("dialog"); }
    engine::Node& dialogHand() const { return get("dialog2"); }
    engine::Node& quesIcon() const { return get("ques"); }
    engine::Node& ques1Icon() const { return get("ques_1"); }

    // ---- actions -------------------------------------------------------------------------------

    const std::string& state() const { return spine_->action(); }
    /// Afterwards it idles, unless it is dead. The action that plays already just goes on.
    void playAction(const std::string& action, NPCAction how = {});
    /// Begins anew in any case.
    void setAnimation(const std::string& action, NPCAction how = {});
    void idle();
    /// Vanishes with a flash, and leaves its parent then.
    void hideNPC();

    // ---- movement ------------------------------------------------------------------------------

    double x() const { return position().x; }
    double y() const { return position().y; }
    Facing direction() const { return direction_; }
    void setDirection(Facing direction);

    double speed = SPEED;    ///< of the next move; SPEED again after each arrival
    bool touchmove = false;  ///< the player's finger leads it; cleared on arrival

    /// Runs, or walks. A callback replaces that of a move under way; without one that one stays.
    void move(double x, std::function<void()> arrived = {});
    void walk(double x, std::function<void()> arrived = {});
    /// It arrives with the next step, where it stands.
    void stopmove();
    /// Stands there at once, idle; a move under way arrives there.
    void pos(double x, std::optional<double> y = {});
    bool moving() const { return way_.has_value(); }
    enum class Gait { RUN, WALK };
    /// How it moved last.
    Gait moveAction() const { return gait_; }

    // ---- a fixed NPC's own life; other figures ignore these ------------------------------------

    /// Drops all behaviours and task marks, as while a talk runs.
    void puaseBehaviors();
    /// Offers its tasks, or else strolls and chatters as its row says.
    void resumeBehaviors();
    bool behaviorState() const { return behaviorState_; }

    const char* kind() const override { return "npc"; }
    std::string describe() const override { return std::to_string(cid_); }

private:
    struct Way {
        double end;
        double speed;  ///< signed; 0 once it is to stop
    };

    void showName();
    void createSpine();
    void setBodyPos();
    void flash(bool appear);
    void playedOnce();
    void setOut(double to, Gait gait, std::function<void()> arrived);
    void playGait();
    void step(double seconds);

    const bool leader_, isfixed_;
    const double homeX_;
    const std::optional<CharacterLook> look_;
    const NPCRow* ninfo_ = nullptr;
    int64_t cid_ = 0;
    engine::Size weight_;
    Facing direction_ = Facing::LEFT;
    std::shared_ptr<CharacterSkeleton> spine_;

    int playsLeft_ = NPCAction::ENDLESS;
    std::function<void()> played_;

    std::optional<Way> way_;
    Gait gait_ = Gait::RUN;
    std::function<void()> arrived_;

    bool behaviorState_ = false;
};

}  // namespace game::story
