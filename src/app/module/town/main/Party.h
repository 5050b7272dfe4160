#pragma once

#include <memory>
#include <span>
#include <vector>

#include "app/module/story/figures/CharacterNPC.h"

namespace game::town {

/// Those who walk the road in a line: the leader, the pets who follow, and whoever a story sends
/// along.
class Party {
public:
    using Figure = std::shared_ptr<story::CharacterNPC>;

    /// The leader stands at that place and the pets to his left, all looking to the right.
    Party(engine::Node& road, engine::Vec2 place, std::span<const int64_t> pets);

    const Figure& master() const { return master_; }
    /// Null when nobody is that character.
    story::CharacterNPC* getTeam(int64_t cid) const;

    /// Other pets take the places of those who follow now. Ids of nobody are passed over.
    void setPets(std::span<const int64_t> pets);
    /// At the end of the line, unless that character is in it.
    void joinTeam(int64_t cid, double x);
    /// Anybody but the leader.
    void kickTeam(int64_t cid);

    /// Each keeps up with the one ahead, and takes a step.
    void update(double seconds);

private:
    Figure addFigure(story::NPCOptions options);
    void lineUp();

    engine::Node& road_;
    Figure master_;
    std::vector<Figure> pets_, guests_;
    std::vector<Figure> players_;  ///< all of them, in their order
};

}  // namespace game::town
