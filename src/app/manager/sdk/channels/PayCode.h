#pragma once

#include <optional>
#include <string>

#include "app/config/store/ChannelRows.h"

/// The numbers by which some channels know the store's products.
namespace game::paycode {

/// In one column of the table; nothing for a product that the channel doesn't know.
std::optional<int> find(std::optional<int> PayCodeRow::*channel, const std::string& product);
/// That of this edition's store, for the adapters that serve several.
std::optional<int> getCode(const std::string& product);

}  // namespace game::paycode
