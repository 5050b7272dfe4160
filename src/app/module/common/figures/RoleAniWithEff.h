#pragma once

#include <optional>

#include "app/components/figures/Character.h"

namespace game::common {

/// A hero or pet on its ring of stars, who answers a tap with a word and a little show.
///
///     get("n_ani").add(make<RoleAniWithEff>(ownLook(rid)));
class RoleAniWithEff : public Character {
public:
    enum class Act { RUN, ATTACK, WIN, MOVE, SKILL, IDLE };

    /// Begins with `actTp`.
    explicit RoleAniWithEff(CharacterLook look, Act actTp = Act::IDLE);
    /// Shows somebody else, or the same in other clothes.
    void update(CharacterLook look, Act actTp = Act::IDLE);

    /// Plays an action once and then idles; without one, any but idling.
    void start(std::optional<Act> type);
    /// Idles now.
    void complete();

private:
    bool playing_ = false;
};

}  // namespace game::common
