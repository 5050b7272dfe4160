#pragma once

#include <map>
#include <string>
#include <vector>

#include "Motifs.h"

namespace art {

/// One step of a recipe: its name, then words, then options like "size=60".
class Step {
public:
    explicit Step(const std::string& text);
    const std::string& name() const { return name_; }
    /// What follows the name, as a step of its own with the same options.
    Step inner() const;
    size_t count() const { return words_.size(); }
    std::string word(size_t at, const std::string& otherwise = "") const;
    std::string option(const std::string& name, const std::string& otherwise = "") const;
    const std::map<std::string, std::string>& options() const { return options_; }
    double number(const std::string& name, double otherwise) const;

private:
    Step() = default;

    std::string name_;
    std::vector<std::string> words_;
    std::map<std::string, std::string> options_;
};

/// "170x64 button orange | icon star": an optional size, and steps one over the other.
struct Recipe {
    explicit Recipe(const std::string& text);
    int width = 96, height = 96;
    std::vector<Step> steps;
};

/// Where a step draws. A picture may show a piece of something wider, which begins at `x`.
struct Stage {
    Canvas& canvas;
    const Motifs& motifs;
    double w, h, x = 0;
    Light light = {};  ///< on what the steps after "light" draw
};

/// The motif of which the word at a place in a step speaks, if it is "among=a,b,c"; or one of
/// "else=a,b,c": by the number that stands there or in "pick", or any.
std::string motifOf(const Motifs& motifs, const Step& step, size_t at = 0);
/// The colours of a thing with a name: of what it is made, or its quality.
Colors colorsOf(const std::string& name, const std::string& quality);

/// Draws all steps of a recipe that makes a picture.
Canvas drawPicture(const Recipe& recipe, const Motifs& motifs);

/// The parts of a text between these signs.
std::vector<std::string> split(const std::string& text, char by);

/// The same number for the same text on every machine.
uint64_t hashOf(std::string_view text, uint64_t seed = 14695981039346656037ull);

/// Numbers that look random and are the same for the same seed.
class Dice {
public:
    explicit Dice(uint64_t seed) : state_(seed * 6364136223846793005ull + 1442695040888963407ull) {}
    double between(double least, double most);
    /// A whole number from 0 to one less than the count.
    int of(int count) { return int(between(0, count - 1e-9)); }

private:
    uint64_t state_;
};

using Painter = void (*)(Stage&, const Step&);
/// Steps that other files add to those of interfaces.
extern const std::map<std::string, Painter> SCENERY_STEPS, CHART_STEPS, FIGURE_STEPS;

}  // namespace art
