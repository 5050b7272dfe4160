#pragma once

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

private:
    std::string owner_;
    int held_[2] = {};
};

}  // namespace game::triggers
