#pragma once

#include <functional>
#include <map>
#include <vector>

#include "app/model/InheritList.h"

namespace game {

/// The player's heirlooms (`ixo.inherit`): what they ask for before they awaken, and what
/// enchanting them has brought. What they add to the heroes is `RoleData::inherit_list`.
class InheritData {
public:
    /// Forgets the player.
    void clear();
    /// The heirlooms as the server has sent them; an empty list when it sent none.
    void parseInfo(const InheritList& list);

private:
    InheritList list_;
};

}  // namespace game
