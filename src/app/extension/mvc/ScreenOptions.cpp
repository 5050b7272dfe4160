/*
 * Checks the type behind ScreenArguments: arguments without a type pass as any, while a mismatch
 * throws with both type names.
 */
#include "app/extension/mvc/ScreenOptions.h"

#include <stdexcept>

namespace game {

void ScreenArguments::expect(const std::type_info& options) const {
    if (type_ && *type_ != options)
        throw std::logic_error(std::string("a screen has options of the type ") + type_->name() +
                               " where " + options.name() + " is expected");
}

}  // namespace game
