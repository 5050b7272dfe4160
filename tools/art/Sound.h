#pragma once

#include <string>
#include <vector>

#include "Pictures.h"

namespace art {

/// Sounds and music after recipes: notes of a few soft instruments, noise, voices without words,
/// and whole songs with chords below a tune.
class Sound {
public:
    explicit Sound(const Recipe& recipe);
    /// The samples as an Ogg Vorbis file.
    std::string encoded() const;

private:
    struct Note {
        double at, length, pitch, volume;  // seconds, seconds, Hz, 0 to 1
        double glide = 0;                  // the pitch at the end, if it changes
    };
    using Wave = double (*)(double phase, double time, double length);

    void play(Wave wave, const Note& note);
    void noise(double at, double length, double pitch, double glide, double volume);
    void tone(const Step& step);
    void rush(const Step& step);
    void tune(const Step& step);
    void talk(const Step& step);
    void song(const Step& step);
    double& sample(size_t at);
    void finish();

    std::vector<double> samples_;
    bool loops_ = false;  ///< what rings on after the end is heard at the beginning
};

}  // namespace art
