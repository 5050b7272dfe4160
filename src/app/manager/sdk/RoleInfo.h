#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

/// What publishers, their payment services and their statistics are told about the player.
namespace game {

/// The player's role: its names, levels, guild and diamonds. Some take every value as a text.
nlohmann::ordered_json get_role_info(bool asText = false);
/// Whether a role has been chosen.
bool has_roledata();
/// Whether the player who has placed an order is still there. A payment for anybody else would be
/// credited to the wrong role.
bool isBuyerHere(const nlohmann::ordered_json& order);

/// What travels with a payment, so that the game's own service can tell whom it was for.
struct ExtInfoParts {
    bool platform = false;
    bool order = true;
    bool time = true;
    bool sign = false;
};
nlohmann::ordered_json get_ext_info(const nlohmann::ordered_json& order, ExtInfoParts parts = {});
/// The same as one text, for publishers that take no more.
std::string get_ext_string(const nlohmann::ordered_json& order, bool withOrder = true);

}  // namespace game
