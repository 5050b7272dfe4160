#pragma once

#include <memory>
#include <string>

#include "app/extension/ui/RichText.h"

namespace game::common {

/// News of a guild's war. It names players in plain blue and red, which are only read on light.
std::shared_ptr<ex::RichText> newsLine(const std::string& news);

}  // namespace game::common
