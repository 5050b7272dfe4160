#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace game::triggers {

/// The touch locks that one event or scene has taken, so that it can give them back when it ends.
class HeldLocks {
public:
    enum Kind { UI, SCREEN };

    explicit HeldLocks(std::string owner) : owner_(std::move(owner)) {}

    void lock(Kind kind, std::string_view tag);
    /// One lock, whoever took it; `fully`, all.
    void unlock(Kind kind, std::string_view tag, bool fully = false);
    /// Locks the UI; a lock that is there already becomes this owner's instead.
    void holdUI();
    /// As far as somebody else hasn't released them meanwhile.
    void giveBack(Kind kind);
    void giveBack();

    /// How deep the UI was locked; shared by all who wait for the player at the same time.
    using Suspension = std::shared_ptr<const int>;
    /// Opens the UI fully.
    Suspension suspendUI(std::string_view tag);
    /// The last one to hand it back locks the UI as deep as it was, and those locks are then this
    /// owner's. One that is only dropped leaves the UI open.
    void resumeUI(Suspension suspension, std::string_view tag);

private:
    std::string owner_;
    int held_[2] = {};
    std::weak_ptr<const int> suspended_;
};

}  // namespace game::triggers
