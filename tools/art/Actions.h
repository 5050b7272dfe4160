#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <vector>

namespace art {

/// To hundredths, which is all that the files of figures and flip-books need.
double rounded(double value);

/// Moments of blows and the end of an action, in seconds.
struct Timeline {
    std::vector<double> blows;
    double end = 0;
};

/// Of the first skill in a list like "[[60, 20, 80]]/[[80, 100]]": blows at the running sums of
/// these hundredths of a second, the last of which is the end.
Timeline timeline(const std::string& times);

/// The ways to fight, as the table of characters counts them: arms and magic, near and far.
enum class Fight { Blow = 1, Shot, Smite, Spell };

/// Where a combo takes place: before its target, or in the middle of the screen, alone or with the
/// one who is grabbed.
enum class Staging { AtTarget, CloseUp, Grab };

/// What a figure does, for the bones of Figure: actions by name, as they stand in a skeleton's
/// file. The skills' times are lists for `timeline`.
nlohmann::ordered_json actions(Fight fight, const std::string& attack, std::string skills,
                               const std::string& comboTimes, Staging staging);

}  // namespace art
