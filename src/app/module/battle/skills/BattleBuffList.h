#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace game {
enum class BuffType;
}

namespace game::battle {

class BattleBaseRole;
class BattleBuff;

/// The buffs that show on one unit, in the order in which they came. The last one that has a colour
/// tints the body.
class BattleBuffList {
public:
    explicit BattleBuffList(BattleBaseRole& owner) : owner_(owner) {}

    /// An unknown id is logged and shows nothing.
    void add(int64_t buff_id, bool visible);
    /// The first one of that id.
    void removeByTarget(int64_t buff_id);
    void removeAll();
    void switchVisible(bool visible);
    void checkColor() const;

    bool has(BuffType type) const;
    size_t getLen() const { return list_.size(); }  ///< unused

private:
    BattleBaseRole& owner_;
    std::vector<std::shared_ptr<BattleBuff>> list_;
};

}  // namespace game::battle
