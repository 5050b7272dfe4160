#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>

#include "engine/scene/Node.h"

namespace game {

/// Named pools of nodes (`ixo.pools`) for screens that build the same again and again. Unused:
/// lists keep their rows (extension/ui/TableNode.h).
class PoolManager {
public:
    /// Ignored when there is a pool of that name. It goes with its owner, if it has one, and begins
    /// with so many nodes.
    void register_pool(const std::string& name, std::function<engine::NodePtr()> instance,
                       engine::Node* owner = nullptr, int prefill = 0);
    bool has_pool(const std::string& name) const { return pools_.contains(name); }
    void clear_pool(const std::string& name);

    /// The node that was given back first, or else a new one. Null without such a pool.
    engine::NodePtr get_instance(const std::string& name);
    /// Takes a node back, off the screen.
    void gc_instance(const std::string& name, const engine::NodePtr& node);
    /// How many nodes lie ready.
    int nums_pool(const std::string& name) const;

private:
    struct Pool {
        std::function<engine::NodePtr()> instance;
        std::deque<engine::NodePtr> free;
    };
    std::map<std::string, Pool> pools_;
};

}  // namespace game
