#pragma once

#include <stdexcept>

namespace game::combat {

/// A row that a fight needs is missing, or breaks a rule. The text names the row or the rule.
class CombatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace game::combat
