#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "app/config/Facing.h"
#include "engine/scene/Node.h"

namespace game {
class Controller;
struct CampRow;
namespace common {
class GAFSprite;
}
namespace story {
class CharacterNPC;
}
}  // namespace game

/// What the town and the story know of each other.
namespace game::town {

/// The town, as stories direct it.
class Scene {
public:
    virtual ~Scene() = default;

    /// Is shaken, and takes the GO arrow and effects over the whole screen.
    virtual engine::Node& node() = 0;
    /// Null while there is none.
    virtual Controller* menu() = 0;
    virtual void setMenuVisible(bool visible) = 0;
    virtual std::shared_ptr<story::CharacterNPC> master() = 0;
    /// The leader has taken the way out.
    virtual bool camping() const = 0;

    virtual engine::Size mapSize() const = 0;
    /// Stands a sprite on a place that is measured from the map's top left corner.
    void placeOnMap(engine::Node& sprite, engine::Vec2 place) const {
        sprite.setPosition(place.x + sprite.width() / 2,
                           mapSize().height - place.y + sprite.height() / 2);
    }
    /// Where the party walks.
    virtual double roadY() const = 0;
    double npcY() const { return roadY() + 40; }
    /// Carries the figures.
    virtual engine::Node& roadLayer() = 0;
    /// A layer of the map, from 1; for 0, or one that the map lacks, the road's (`elementLayer`).
    virtual engine::Node& mapLayer(int number) = 0;

    /// Centres the camera on a place of the road, at once or in a glide.
    virtual void atfocus(double x) = 0;
    virtual void focus(double x, std::optional<double> speed, std::function<void()> arrived,
                       std::optional<double> duration) = 0;

    virtual void joinTeam(int64_t cid, double x) = 0;
    virtual void kickTeam(int64_t cid) = 0;
    virtual story::CharacterNPC* getTeam(int64_t cid) = 0;  ///< unused
    virtual void changeAvater(bool withEffect) = 0;
    virtual void playEntrance(std::function<void()> done) = 0;
};

/// A piece of the map that is registered as an NPC may be this too, so that stories can play it.
class Element {
public:
    virtual ~Element() = default;
    /// Null unless it is a flip-book.
    virtual common::GAFSprite* animation() = 0;
    /// For the end of a flip-book that doesn't loop; other kinds never call it.
    virtual void setGAFCallback(std::function<void()> completed) = 0;  ///< unused
};

/// The town as a story's step has left it.
struct Snapshot {
    struct Figure {
        int64_t npcid = 0;
        double x = 0, y = 0;
        Facing direction = Facing::LEFT;
        bool visible = true, isfixed = false;
    };
    int64_t campsite = 0;
    double masterx = 0;
    bool lockmove = false, isclosefly = false, movie = false;
    std::vector<Figure> npcs;
};

/// The story, as the town calls it: `ixo.trigger->townStory()`.
class Story {
public:
    virtual ~Story() = default;

    /// Binds the town and starts its stories, until `exitCampsite` or until its node leaves the
    /// scene. Figures and sprites may be registered before.
    virtual void enterCampsite(Scene& scene, const CampRow& camp, bool lockmove = false,
                               bool closefly = false) = 0;
    virtual void exitCampsite() = 0;
    /// How the step before this one has left the town.
    virtual std::optional<Snapshot> restoreEventCache(int64_t event) const = 0;

    /// A figure, which the story then updates in every frame, or a piece of the map. The first
    /// under an id stays.
    virtual void addNPC(int64_t id, const engine::NodePtr& actor) = 0;
    /// Null when there is none.
    virtual engine::Node* getNPC(int64_t id) const = 0;
    /// An animation that rests while a screen covers the town.
    virtual void addGaf(const std::shared_ptr<common::GAFSprite>& sprite) = 0;

    /// The GO arrow, towards an NPC or else a place of the road.
    virtual void showGO(double target) = 0;
    /// What a guide points at as "go_btn"; its clicks are with the menu's view. Null out of town.
    virtual engine::Node* goButton() const = 0;
    /// Sets `movie`, and moves the black bars in or out.
    virtual void setMovie(bool on) = 0;

    bool incampsite = false;      ///< a town is bound
    bool lockMasterMove = false;  ///< a touch doesn't walk the leader
    bool isclosefly = false;      ///< the end of the road leads nowhere
    bool movie = false;
    bool finishToPve = false;     ///< set by the town: the campaign opens when the story ends
    bool givenUp = false;         ///< the story rests until the next visit, and ends nothing here
    bool followFocus = true;      ///< the camera follows somebody
    bool lockOnceFollow = false;  ///< but only when the leader next moves; cleared by the town
    std::weak_ptr<story::CharacterNPC> followNPC;  ///< in place of the leader
    std::weak_ptr<engine::Node> flypoint;          ///< set by the map
};

}  // namespace game::town
