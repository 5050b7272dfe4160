/*
 * Turns a recipe's steps into a keyframe animation: a JSON text with a part for each moving thing,
 * and a sheet of the pictures they show. The constructor does all the work, in the order of the
 * steps, so a reel step must come before the steps it is to affect. Other steps get a picture by
 * number from pictureOf and then call one motion for each moment in zeros_; the motions lay out
 * keys in stage coordinates and add writes them to json_. The order of pictures_ fixes both the
 * regions in the JSON and the places on the sheet.
 */
#include "FlipBook.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Actions.h"
#include "Charts.h"

namespace art {

namespace {

constexpr double FPS = 30;

}  // namespace

FlipBook::FlipBook(const Recipe& recipe, const Motifs& motifs)
    : motifs_(motifs), width_(recipe.width), height_(recipe.height) {
    json_["size"] = {recipe.width, recipe.height};
    using Motion = void (FlipBook::*)(const Step&, size_t, Run);
    static const std::map<std::string, Motion> MOTIONS = {
        {"show", &FlipBook::show},     {"burst", &FlipBook::burst}, {"rise", &FlipBook::rise},
        {"drift", &FlipBook::drift},   {"wave", &FlipBook::wave},   {"sweep", &FlipBook::sweep},
        {"shower", &FlipBook::shower}, {"trail", &FlipBook::trail}};
    for (const Step& step : recipe.steps) {
        if (step.name() == "reel") {
            readReel(step);
            continue;
        }
        const auto motion = MOTIONS.find(step.name());
        if (motion == MOTIONS.end()) throw std::invalid_argument("unknown motion " + step.name());
        const size_t picture = pictureOf(step);
        // With from=5 and zeros of 16 and 31 the step runs from frame 21 and again from 36. A
        // negative from may reach back before a blow, but not before frame 1.
        for (const double zero : zeros_)
            (this->*motion->second)(
                step, picture,
                {std::max(1.0, zero + step.number("from", 1)), zero + step.number("to", frames_)});
    }
    // Written last, because a reel or a trail changes frames_ on the way.
    json_["frames"] = frames_;
}

/// "feet" puts what stands in the middle below the stage's centre at the place of the node, as
/// fighters need it.
void FlipBook::readReel(const Step& step) {
    frames_ = step.number("frames", frames_);
    if (step.word(1) == "blows") {
        const Timeline time = timeline(step.option("times"));
        zeros_.clear();
        // Frames count from 1, so a blow at 0.5 seconds gives 1 + 15 = 16; a reel of 20 frames
        // after it is then 36 long.
        for (const double blow : time.blows) zeros_.push_back(1 + std::round(blow * FPS));
        frames_ += zeros_.back();
    }
    if (step.word(0) == "feet") shift_ = {-width_ / 2, height_ - step.number("floor", 40)};
    for (const std::string& one : split(step.option("seq"), ',')) {
        // For "2:31-60" the first stoi reads 31 and stops at the dash, the second reads 60. The
        // first dash counts, so a sequence's name can't hold one.
        const size_t colon = one.find(':'), dash = one.find('-');
        json_["sequences"][one.substr(0, colon)] = {std::stoi(one.substr(colon + 1)),
                                                    std::stoi(one.substr(dash + 1))};
    }
    // Without a colon find gives npos, and npos + 1 is 0, so the whole text becomes both name and
    // value.
    if (const std::string event = step.option("event"); !event.empty())
        json_["events"][event.substr(0, event.find(':'))] = event.substr(event.find(':') + 1);
}

// Draws a picture when its key is new and otherwise finds the earlier one, so steps can share a
// region of the sheet. The key stands in named_ at the picture's own index, where the motions take
// it as the seed of their dice.
size_t FlipBook::pictureOf(const Step& step) {
    const int big = int(step.number("big", 60));
    const Step inner = step.inner();
    const std::string name =
        inner.name() + inner.word(0) + inner.word(1) + step.option("pick") + std::to_string(big);
    const auto known = std::find(named_.begin(), named_.end(), name);
    if (known != named_.end()) return size_t(known - named_.begin());
    Recipe recipe(std::to_string(int(big * step.number("wide", 1))) + "x" + std::to_string(big));
    recipe.steps.push_back(inner);
    pictures_.push_back(drawPicture(recipe, motifs_));
    named_.push_back(name);
    return pictures_.size() - 1;
}

// Writes the keys in the order given, moved by shift_, with the values that are set. A waiting key
// needs another after it. If that one comes at frame 20, a key with opacity 0 goes in at frame 19;
// without it the picture would fade in all the way from frame 1.
void FlipBook::add(size_t picture, std::vector<Key> keys) {
    // What comes late stays unseen until then.
    if (keys[0].waits && keys[1].frame > 2)
        keys.insert(keys.begin() + 1, {.frame = keys[1].frame - 1, .opacity = 0});
    // The gap of 2 must be the same as in picture(): after two pictures 60 wide the third starts
    // at 124. New pictures join at the end, so regions already written stay right.
    int left = 0;
    for (size_t i = 0; i < picture; ++i) left += pictures_[i].width() + 2;
    nlohmann::ordered_json part = {
        {"region", {left, 0, pictures_[picture].width(), pictures_[picture].height()}}};
    for (const Key& key : keys) {
        nlohmann::ordered_json now = nlohmann::ordered_json::object();
        if (key.place)
            now["pos"] = {rounded(key.place->first + shift_.first),
                          rounded(key.place->second + shift_.second)};
        if (key.scale) now["scale"] = {rounded(key.scale->first), rounded(key.scale->second)};
        if (key.turn) now["rotation"] = rounded(*key.turn);
        if (key.opacity) now["opacity"] = rounded(*key.opacity);
        part["keys"].push_back({std::round(key.frame), now, key.easing});
    }
    json_["parts"].push_back(part);
}

/// Stands there: comes and goes in some way, and sways, beats or turns meanwhile.
void FlipBook::show(const Step& step, size_t picture, Run run) {
    const double x = width_ * step.number("x", 50) / 100, y = height_ * step.number("y", 50) / 100;
    const double dx = width_ * step.number("dx", 0) / 100,
                 dy = height_ * step.number("dy", 0) / 100;
    const double bob = step.number("bob", 0), beat = 1 + step.number("beat", 0) / 100;
    const double swing = step.number("swing", 0), turn = step.number("turn", 0);
    const double angle = step.number("angle", 0);
    const double dim = step.number("dim", 255), flat = step.number("flat", 100) / 100;
    const double grow =
        step.number("grow", 1);  // so that what covers the stage needs no large picture
    const auto scaled = [&](double size) {
        return std::optional(std::pair(size * grow, size * grow * flat));
    };
    const std::string in = step.option("in"), out = step.option("out");
    // Coming and going take at most a quarter of the run each, so they don't overlap: a run of 20
    // frames gives 5 instead of 8. Each of the "times" is two steps, out and back.
    const double rest = std::min(step.number("rest", 8), run.length() / 4),
                 steps = step.number("times", 1) * 2;
    std::vector<Key> keys;
    if (run.first > 1) keys.push_back(waiting(x, y));
    const double small = in == "pop" ? 0.1 : 1;
    // A way of coming starts unseen: "pop" at a tenth of the size, "drop" 30% of the stage's
    // height away. With "turn" the rotation goes from 0 to that value, and angle and swing play no
    // part.
    keys.push_back({run.first,
                    {{x, y + (in == "drop" ? height_ * 0.3 : 0)}},
                    scaled(small),
                    turn ? 0 : angle - swing,
                    in.empty() ? dim : 0});
    if (!in.empty())
        keys.push_back(
            {run.first + rest, {{x, y}}, scaled(1), {}, dim, in == "fade" ? "linear" : "backOut"});
    // The sway waits for the entrance. In a run from 1 to 41 with a rest of 8 begin is 0.2, so the
    // two steps of times=1 fall on frames 25 and 41.
    const double begin = in.empty() ? 0 : rest / run.length();
    for (int i = 1; i <= int(steps); ++i) {
        const double part = begin + (1 - begin) * i / steps, odd = i % 2;
        keys.push_back({run.at(part),
                        {{x + dx * part, y + dy * part + bob * odd}},
                        scaled(odd ? beat : 1),
                        turn ? turn * part : angle + (odd ? swing : -swing),
                        {},
                        "sineInOut"});
    }
    if (!out.empty()) {
        // Holds the opacity until the fade begins. This key can lie before sway keys already in
        // the list, hence the sort; the key that ends at 0 must follow them all.
        keys.push_back({run.last - rest, {}, {}, {}, dim});
        std::stable_sort(keys.begin(), keys.end(),
                         [](const Key& a, const Key& b) { return a.frame < b.frame; });
        keys.push_back({run.last, {}, {}, {}, 0});
    }
    // A picture whose run ends before the reel must vanish. The key at run.last holds its opacity
    // until then, or it would sink slowly from an earlier key.
    if (run.last < frames_) {
        if (out.empty()) keys.push_back({run.last, {}, {}, {}, dim});
        keys.push_back({run.last + 1, {}, {}, {}, 0});
    }
    add(picture, keys);
}

/// Flies from the middle to all sides.
void FlipBook::burst(const Step& step, size_t picture, Run run) {
    // The seed comes from the picture, so a burst repeated for several blows throws its pieces
    // alike. Rise, drift and shower add 1, 2 and 3 to get other throws for the same picture.
    Dice dice(hashOf(named_[picture]));
    const int count = int(step.number("n", 8));
    const double reach = std::min(width_, height_) * step.number("reach", 42) / 100;
    const double x = width_ * step.number("x", 50) / 100, y = height_ * step.number("y", 50) / 100;
    for (int i = 0; i < count; ++i) {
        // The jitter stays below half a sector, so the pieces keep their order round the circle:
        // with n=8 they are 45 degrees apart, give or take 13.5 each, and neighbours at least 18.
        const double angle = 2 * M_PI * (i + dice.between(-0.3, 0.3)) / count;
        // The latest start, at 0.15 of the run, still comes before the key at 0.55, by which 85%
        // of the way is done.
        const double far = reach * dice.between(0.65, 1), late = run.at(dice.between(0, 0.15));
        const double dx = far * std::cos(angle), dy = far * std::sin(angle);
        const double drop = height_ * step.number("drop", 0) / 100;
        add(picture, {waiting(x, y),
                      {late, {{x, y}}, {{0.3, 0.3}}, 0, 255},
                      {run.at(0.55),
                       {{x + dx * 0.85, y + dy * 0.85}},
                       {{1, 1}},
                       dice.between(-120, 120),
                       255,
                       "out:2"},
                      {run.last,
                       {{x + dx, y + dy - drop}},
                       {{0.3, 0.3}},
                       dice.between(-200, 200),
                       0,
                       "sineIn"}});
    }
}

/// Comes up from below, again and again; with "fall" down from above.
void FlipBook::rise(const Step& step, size_t picture, Run run) {
    Dice dice(hashOf(named_[picture]) + 1);
    const int count = int(step.number("n", 7));
    const double wide = width_ * step.number("spread", 70) / 100;
    const double way =
        height_ * step.number("way", 60) / 100 * (step.option("fall").empty() ? 1 : -1);
    const double foot = height_ * step.number("y", way > 0 ? 20 : 90) / 100;
    for (int i = 0; i < count; ++i) {
        const double life = run.length() * dice.between(0.45, 0.6);
        // The first piece begins with the run and the last ends with it: in 100 frames, five
        // pieces with lives of 50 start 12.5 apart. The max keeps a single piece from dividing by
        // zero.
        const double start = run.first + (run.length() - life) * i / std::max(1, count - 1);
        const double x = width_ / 2 + wide * (dice.between(0, 1) - 0.5),
                     size = dice.between(0.6, 1);
        const double aside = dice.between(-0.06, 0.06) * width_, turn = dice.between(-40, 40);
        // This needs no waiting key, as opacity is 0 both at frame 1 and at the start.
        add(picture,
            {{1, {{x, foot}}, {{size, size}}, 0, 0},
             {start, {{x, foot}}, {{size * 0.5, size * 0.5}}, 0, 0},
             {start + life * 0.3, {{x + aside, foot + way * 0.3}}, {{size, size}}, turn, 255},
             {start + life * 0.7, {{x, foot + way * 0.7}}, {{size, size}}, -turn, 220},
             {start + life, {{x + aside, foot + way}}, {{size * 0.8, size * 0.8}}, 0, 0}});
    }
}

/// Crosses the stage from side to side, out of sight when it begins anew.
void FlipBook::drift(const Step& step, size_t picture, Run run) {
    Dice dice(hashOf(named_[picture]) + 2);
    const int count = int(step.number("n", 1));
    // The way has a margin of one picture's width at either side: on a stage 400 wide a picture of
    // 60 goes from -60 to 460.
    const double out = pictures_[picture].width(), bob = step.number("bob", 0);
    const bool left = !step.option("left").empty();
    for (int i = 0; i < count; ++i) {
        const double y =
            height_ * (step.number("y", 70) + dice.between(-1, 1) * step.number("spread", 8)) / 100;
        const double start = double(i) / count, size = dice.between(0.75, 1.1);
        const auto place = [&](double part) {
            const double x = -out + (width_ + 2 * out) * (left ? 1 - part : part);
            return std::optional(std::pair(x, y + bob * std::sin(part * 12)));
        };
        std::vector<Key> keys;
        // Keys a twelfth of the run apart follow the bobbing, nearly two waves of a sine, in
        // straight lines.
        for (int k = 0; k <= 12; ++k) {
            const double now = k / 12.0, part = std::fmod(start + now, 1.0);
            const bool jumps = k && part < std::fmod(start + (k - 1) / 12.0, 1.0);
            if (jumps) {  // between these keys it begins anew, unseen
                // A piece that starts at 0.25 of the way reaches its end after 0.75 of the run.
                // Two keys a frame apart take it back, or it would glide across the stage in
                // reverse.
                const double seam = run.at((1 - start));
                keys.push_back({seam - 1, place(1)});
                keys.push_back({seam, place(0)});
            }
            if (!(start == 0 && k == 12)) keys.push_back({run.at(now), place(part)});
        }
        if (start == 0) keys.push_back({run.last, place(1)});
        keys.front().scale = {{size, size}};
        add(picture, keys);
    }
}

/// Grows from the middle and fades, like a ring on water; several one after another.
void FlipBook::wave(const Step& step, size_t picture, Run run) {
    const int count = int(step.number("n", 1));
    const double x = width_ * step.number("x", 50) / 100, y = height_ * step.number("y", 50) / 100;
    const double flat = step.number("flat", 100) / 100;
    for (int i = 0; i < count; ++i) {
        // The rings overlap: with n=2 the first lasts from 0 to 0.75 of the run and the second
        // from 0.25 to 1.
        const double first = run.at(0.5 * i / count), last = run.at(0.5 + 0.5 * (i + 1) / count);
        add(picture, {waiting(x, y),
                      {first, {}, {{0.15, 0.15 * flat}}, {}, 255},
                      {(first + last) / 2, {}, {{0.8, 0.8 * flat}}, {}, 230, "out:2"},
                      {last, {}, {{1.1, 1.1 * flat}}, {}, 0}});
    }
}

/// One after the other, each flies straight by "dx" and "dy" in "life" frames, to a place within
/// "spread" and "high" around "x" and "y": rain, arrows, sparks behind a missile.
void FlipBook::shower(const Step& step, size_t picture, Run run) {
    Dice dice(hashOf(named_[picture]) + 3);
    const int count = int(step.number("n", 8));
    const double life = step.number("life", 6), angle = step.number("angle", 0);
    const double dx = width_ * step.number("dx", 0) / 100,
                 dy = height_ * step.number("dy", 0) / 100;
    const double dim = step.number("dim", 255);
    for (int i = 0; i < count; ++i) {
        // Flight and fading take life + 2 frames, so the last of several is gone just as the run
        // ends: with life=6 in a run from 1 to 41 they start between 1 and 33.
        const double start = run.first + (run.length() - life - 2) * i / std::max(1, count - 1);
        // By the golden ratio, so that even a few cover the whole width.
        const double across = std::fmod(0.5 + i * 0.618, 1.0) - 0.5;
        // The first values of across are 0, -0.382 and 0.236, so x=50 and spread=80 give 50, 19.4
        // and 68.9 percent of the width.
        const double x = width_ * (step.number("x", 50) + step.number("spread", 0) * across) / 100;
        const double y = height_ *
                         (step.number("y", 50) + step.number("high", 0) * dice.between(-0.5, 0.5)) /
                         100;
        const double size = count > 1 ? dice.between(0.75, 1) : 1;
        add(picture, {waiting(x - dx, y - dy),
                      {start, {{x - dx, y - dy}}, {{size, size}}, angle, dim / 3},
                      {start + 1, {}, {}, {}, dim},
                      {start + life, {{x, y}}, {}, {}, dim},
                      {start + life + 2, {}, {}, {}, 0}});
    }
}

/// Swings round in an instant, like the light on a blade: upwards, unless "down".
void FlipBook::sweep(const Step& step, size_t picture, Run run) {
    const double x = width_ * step.number("x", 50) / 100, y = height_ * step.number("y", 50) / 100;
    const double turn = step.number("turn", 0);
    // One sign mirrors both the height and the turn. With turn=0 the stroke goes from -110 degrees
    // to 30 in 45% of the run and then on to 50; with "down" from 110 to -30 and -50.
    const double down = step.option("down").empty() ? 1 : -1;
    const auto scaled = [&](double size) { return std::optional(std::pair(size, size * down)); };
    add(picture, {waiting(x, y),
                  {run.first, {}, scaled(0.6), (turn - 110) * down, 255},
                  {run.at(0.45), {}, scaled(1.1), (turn + 30) * down, 255, "out:3"},
                  {run.last, {}, scaled(1.2), (turn + 50) * down, 0}});
}

/// Stepping stones through the "places". The reel gets a sequence for each place, named by its
/// number, in which the stones towards the next one appear.
void FlipBook::trail(const Step& step, size_t picture, Run) {
    constexpr int LENGTH = 15;
    const std::vector<Point> places = placesOf(step);
    // The number of places alone sets the time: this replaces the reel's length, and the step's
    // run is ignored.
    frames_ = double(places.size()) * LENGTH;
    for (size_t place = 0; place < places.size(); ++place) {
        const int first = int(place) * LENGTH + 1;
        // Place 1 gets frames 1 to 15, place 2 gets 16 to 30. The last one has a sequence too, but
        // no stones, as no way leads on from it.
        json_["sequences"][std::to_string(place + 1)] = {first, first + LENGTH - 1};
        if (place + 1 == places.size()) break;
        const std::vector<Point> way = wayAfter(places, place, step.number("apart", 24));
        for (size_t i = 1; i + 1 < way.size(); ++i) {
            // The ends of the way get no stone. With six points the others start 2 frames apart,
            // from first + 3 to first + 9; each is full-grown before first + 14, the end of the
            // sequence.
            const double frame = first + 1 + (LENGTH - 5) * double(i) / double(way.size() - 1);
            add(picture, {waiting(way[i].x, way[i].y),
                          {frame, {}, {{0.4, 0.4}}, {}, 255},
                          {frame + 3, {}, {{1, 1}}, {}, 255, "backOut"}});
        }
    }
}

std::string FlipBook::file() const { return json_.dump(); }

// Must lay the pictures out as add reckoned them. Both sizes start at 1, so a book without
// pictures still gives a valid sheet.
Canvas FlipBook::picture() const {
    int width = 1, height = 1;
    for (const Canvas& picture : pictures_) {
        width += picture.width() + 2;
        height = std::max(height, picture.height());
    }
    Canvas sheet(width, height);
    int left = 0;
    for (const Canvas& picture : pictures_) {
        sheet.draw(picture, left, 0);
        left += picture.width() + 2;
    }
    return sheet;
}

}  // namespace art
