#pragma once

#include <functional>

namespace engine {

/// Keys are letters and digits by their character; `Back` is the phone's back key and Escape.
enum class Key : int { Back = 27, Enter = 13, Backspace = 8, Left = 0x100, Right, Up, Down };

struct KeyListenerId {
    int value = 0;
};

/// Listeners for key releases: lower priority first, the first that answers true ends the search.
/// While somebody types, nobody else hears a key.
namespace keys {

KeyListenerId listen(std::function<bool(Key)> released, int priority = 0);
void ignore(KeyListenerId id);
bool released(Key key);

}  // namespace keys

}  // namespace engine
