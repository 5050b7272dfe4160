#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <vector>

namespace art {

/// Moments of blows and the end of an action, in seconds.
struct Timeline {
    std::vector<double> blows;
    double end = 0;
};

/// The ways to fight, as the table of characters counts them.
enum class Fight { Blow = 1, Shot, Spell, Throw };

/// What a figure does, for the bones of Figure: actions by name, as they stand in a skeleton's
/// file. The skills' times are lists like "[[60, 20, 80]]/[[80, 100]]" in hundredths of a second.
nlohmann::ordered_json actions(Fight fight, const std::string& attack, const std::string& skills,
                               const std::string& combo);

}  // namespace art
