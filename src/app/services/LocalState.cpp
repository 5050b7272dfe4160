/*
 * Keeps one JSON object for all players in a single file, by user name and then by key. It is read
 * at construction and again before each save, while `get` answers from memory.
 */
#include "app/services/LocalState.h"

#include "app/Service.h"
#include "app/model/UserInfoCache.h"
#include "engine/files/Files.h"

namespace game {

namespace {

constexpr const char* STATE_FILE = "local_state.ixo";

}  // namespace

LocalState::LocalState() : players_(engine::Json::object()) { load(); }

void LocalState::load() {
    if (!engine::files::exists(STATE_FILE)) return;
    // Unreadable content, or anything but an object, leaves the values in memory as they are.
    if (auto saved = engine::readJson(STATE_FILE); saved && saved->is_object())
        players_ = *std::move(saved);
}

engine::Json LocalState::get(const std::string& key) const {
    const auto player = players_.find(ixo.user->ID());
    if (player == players_.end() || !player->is_object()) return engine::Json::object();
    return player->value(key, engine::Json::object());
}

void LocalState::save(const std::string& key, engine::Json value) {
    load();  // another client may have saved something meanwhile
    engine::Json& player = players_[ixo.user->ID()];
    // A player who is new to the file gets an empty object first; other players and other keys
    // stay untouched.
    if (!player.is_object()) player = engine::Json::object();
    player[key] = std::move(value);
    engine::files::write(STATE_FILE, engine::toText(players_));
}

const Service localState{&Registry::state};

}  // namespace game
