/*
 * Keeps named queues of nodes and hands them out in the order they came in, building a new one
 * when a queue is empty. `register_pool` has to come first: without a pool, `get_instance` returns
 * null and `gc_instance` leaves the node as it is. Nodes that are handed out aren't tracked, so
 * they return only through `gc_instance`.
 */
#include "app/manager/PoolManager.h"

#include "app/Service.h"
#include "engine/base/Log.h"

namespace game {

void PoolManager::register_pool(const std::string& name, std::function<engine::NodePtr()> instance,
                                engine::Node* owner, int prefill) {
    if (has_pool(name)) return;
    Pool& pool = pools_[name];
    pool.instance = std::move(instance);
    for (int i = 0; i < prefill; ++i) pool.free.push_back(pool.instance());
    // The name is captured as a copy, since the owner may be freed long after the caller's string.
    if (owner) owner->onFreed([this, name] { clear_pool(name); });
}

void PoolManager::clear_pool(const std::string& name) {
    engine::logInfo("pools", "PoolManager:clear_pool===>" + name);
    pools_.erase(name);
}

engine::NodePtr PoolManager::get_instance(const std::string& name) {
    const auto pool = pools_.find(name);
    if (pool == pools_.end()) return nullptr;
    auto& free = pool->second.free;
    if (free.empty()) return pool->second.instance();
    // Moved out first, because `pop_front` destroys the slot.
    const engine::NodePtr node = std::move(free.front());
    free.pop_front();
    return node;
}

void PoolManager::gc_instance(const std::string& name, const engine::NodePtr& node) {
    const auto pool = pools_.find(name);
    if (pool == pools_.end()) return;
    // Detached before it is queued, so that it has left its old parent when it is handed out
    // again.
    node->detach();
    pool->second.free.push_back(node);
}

int PoolManager::nums_pool(const std::string& name) const {
    const auto pool = pools_.find(name);
    return pool == pools_.end() ? 0 : int(pool->second.free.size());
}

const Service poolManager{&Registry::pools};

}  // namespace game
