#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "app/events/EventManager.h"
#include "app/model/heroes/InheritList.h"

namespace game {

struct Inherit_UpgradeRow;
struct InheritRow;

/// The player's heirlooms (`ixo.inherit`): what they ask for before they awaken, and what
/// enchanting them has brought. What they add to the heroes is `RoleData::inherit_list`.
class InheritData {
public:
    /// From then on it takes over the heirlooms at each login.
    InheritData();

    struct Heirloom : InheritRecord {
        bool active = false;               ///< awakened
        std::array<bool, 5> conditions{};  ///< which are met, while it sleeps
        std::vector<int> curEffects;       ///< changes of its values that wait for `saveEffect`
    };
    std::map<int64_t, Heirloom> allInherit;  ///< one for each row of Inherit

    struct Attribute {
        std::string name;
        int max_attri = 0;
    };
    static std::array<Attribute, 5> attributesOf(int64_t id);

    /// Looks anew which conditions are met.
    void updateState();

    using Done = std::function<void()>;
    /// Brings conditions and counts up to date. It calls back at once unless the counts are too
    /// old.
    void updateInheritList(Done done);
    /// Awakens an heirloom, for diamonds only after a question. The conditions aren't looked at.
    void activeArtifact(int64_t id, Done done);

    enum class Enchant {
        SINGLE = 1,
        BATCH,  ///< as often as the materials last, see `leftTimes`
    };
    /// With one of the three sets of materials, from 1. What comes of it is in `curEffects`.
    void enChanting(int64_t id, int materials, Enchant how, Done done);
    /// Keeps the changes or throws them away.
    void saveEffect(int64_t id, bool save, Done done);

    /// Nothing would get worse.
    bool atrifactPerfect(int64_t id) const;
    int leftTimes(int64_t id, int materials) const;
    int leftInheritTimes(int64_t id, Enchant how) const;

private:
    void login();
    void parseInfo(const InheritList& list);
    void take(const InheritRecord& record);
    /// Takes it, and lets the heroes have its values.
    void keep(const InheritRecord& record);
    void awaken(int64_t id, Done done);

    ServerTime resetTime_;  ///< from then on the counts have to be asked for again
    ListenerSet listeners_;
};

}  // namespace game
