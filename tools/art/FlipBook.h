#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <vector>

#include "Pictures.h"

namespace art {

/// A flip-book after a recipe. Its steps say how pictures move, and their words which picture:
/// "burst icon star gold big=40 n=9" throws nine stars from the middle. Every step may begin and
/// end at a frame ("from=31 to=60"); a step "reel frames=60 seq=1:1-30,2:31-60" names sequences.
/// After "reel feet blows times=…" (see `timeline`) every step comes with each blow: its frames
/// count from that moment, and the reel's from the last blow.
class FlipBook {
public:
    FlipBook(const Recipe& recipe, const Motifs& motifs);

    std::string file() const;
    /// The sheet with all pictures side by side.
    Canvas picture() const;

private:
    /// What a part is like from a frame on; what isn't given stays as it was.
    struct Key {
        double frame;
        std::optional<std::pair<double, double>> place = {}, scale = {};
        std::optional<double> turn = {}, opacity = {};
        const char* easing = "linear";
        bool waits = false;  ///< unseen until the next key
    };
    static Key waiting(double x, double y) {
        return {.frame = 1, .place = {{x, y}}, .opacity = 0, .waits = true};
    }
    struct Run {  // the frames of a step
        double first, last;
        double length() const { return last - first; }
        double at(double part) const { return first + length() * part; }
    };

    void readReel(const Step& step);
    /// The number of the picture that the step's words speak of.
    size_t pictureOf(const Step& step);
    void add(size_t picture, std::vector<Key> keys);

    void show(const Step& step, size_t picture, Run run);
    void burst(const Step& step, size_t picture, Run run);
    void rise(const Step& step, size_t picture, Run run);
    void drift(const Step& step, size_t picture, Run run);
    void wave(const Step& step, size_t picture, Run run);
    void shower(const Step& step, size_t picture, Run run);
    void sweep(const Step& step, size_t picture, Run run);
    void trail(const Step& step, size_t picture, Run run);

    const Motifs& motifs_;
    double width_, height_, frames_ = 30;
    std::vector<double> zeros_ = {0};  ///< the frames from which those of the steps count
    std::pair<double, double> shift_ = {0, 0};
    nlohmann::ordered_json json_;
    std::vector<std::string> named_;
    std::vector<Canvas> pictures_;
};

}  // namespace art
