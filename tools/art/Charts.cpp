/*
 * Paints the steps of maps and landscapes: a sea cut into four pictures, an isle with its road,
 * and motifs set or strewn on the ground. The painters hand one another nothing but the canvas and
 * read the option "places" anew, so the road of an isle and the grove beside it agree only when
 * both steps name the same places. Layouts count y from the bottom, so placesBelow turns it over
 * before drawing. Seeded dice make a recipe give the same picture again. In a recipe "isle" goes
 * before "grove" and "village", whose motifs its land would cover.
 */
#include "Charts.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <sstream>

namespace art {

std::vector<Point> placesOf(const Step& step) {
    std::vector<Point> places;
    std::istringstream stream(step.option("places"));
    char mark;
    // Separators are read as one character each and not compared: "10,20;30,40" gives two places.
    // An empty option gives none, and a list that breaks off keeps those read before.
    for (Point place; stream >> place.x >> mark >> place.y; stream >> mark) places.push_back(place);
    return places;
}

// Needs place + 1 < places.size() and "apart" above zero. Both ends are among the points, so ways
// laid end to end have each joint twice.
std::vector<Point> wayAfter(const std::vector<Point>& places, size_t place, double apart) {
    const Point from = places[place], to = places[place + 1];
    // At either end of the list the end itself stands in for the neighbour that the curve needs.
    const Point before = places[place ? place - 1 : 0];
    const Point after = places[std::min(place + 2, places.size() - 1)];
    // A distance of 10 with 4 apart gives count 2 and the points at t = 0, 0.5 and 1; places
    // closer together still give both ends.
    const int count = std::max(1, int(std::hypot(to.x - from.x, to.y - from.y) / apart));
    std::vector<Point> way;
    for (int i = 0; i <= count; ++i) {
        const double t = double(i) / count;
        const auto spline = [t](double a, double b, double c, double d) {  // Catmull-Rom
            return b +
                   t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
        };
        way.push_back(
            {spline(before.x, from.x, to.x, after.x), spline(before.y, from.y, to.y, after.y)});
    }
    return way;
}

namespace {

const Colors PLAIN;

/// An isle is drawn in the points of a chapter's layout, however large its picture is.
constexpr Point ISLE{420, 250}, MIDDLE{210, 130}, RADIUS{174, 88};

Ink ink(const Step& step, const std::string& option, const std::string& otherwise) {
    return PLAIN[step.option(option, otherwise)];
}
// Two steps with one name and one "seed" draw the same numbers.
Dice dice(const Step& step) { return Dice(hashOf(step.name() + step.option("seed"))); }

/// The places on a canvas of this height.
std::vector<Point> placesBelow(const Step& step, double height) {
    std::vector<Point> places = placesOf(step);
    for (Point& place : places) place.y = height - place.y;
    return places;
}

std::vector<Point> wholeWay(const std::vector<Point>& places) {
    std::vector<Point> way;
    // Written with i + 1 because size() - 1 would wrap round for an empty list; fewer than two
    // places give no way.
    for (size_t i = 0; i + 1 < places.size(); ++i)
        for (const Point point : wayAfter(places, i, 4)) way.push_back(point);
    return way;
}

// Adds an ellipse to the path and paints nothing, so that several can be filled in one go and a
// transparent colour is not doubled where they overlap.
void oval(cairo_t* c, Point middle, Point radius) {
    const Keep keep(c);
    cairo_translate(c, middle.x, middle.y);
    cairo_scale(c, radius.x, radius.y);
    cairo_new_sub_path(c);
    cairo_arc(c, 0, 0, 1, 0, 2 * M_PI);
}

void strokeWay(cairo_t* c, const std::vector<Point>& places, double width, Ink color) {
    // The first cairo_line_to acts as a move only while the path is empty, so callers fill or
    // stroke what they have begun before they come here.
    for (const Point point : wholeWay(places)) cairo_line_to(c, point.x, point.y);
    cairo_set_line_cap(c, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(c, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_width(c, width);
    use(c, color);
    cairo_stroke(c);
}

/// A quarter of the sea ("piece" 1 to 4, row by row), shallow around the places, with the boats'
/// course from each to the next.
void sea(Stage& s, const Step& step) {
    // Piece 4 becomes 3, thus column 1 and row 1: the lower right quarter of a sea twice as wide
    // and high as the canvas.
    const int piece = int(step.number("piece", 1)) - 1;
    const Point whole{s.w * 2, s.h * 2};
    cairo_translate(s.canvas, -s.w * (piece % 2), -s.h * (piece / 2));
    useFade(s.canvas, 0, whole.y, ink(step, "color", "sky"), ink(step, "deep", "blue"));
    cairo_paint(s.canvas);
    const std::vector<Point> places = placesBelow(step, whole.y);
    // Water near a place gets both layers, the wide and the narrow one: 1 - 0.87 * 0.87, about
    // 0.24 of the light colour.
    for (const double grown : {1.62, 1.36}) {
        for (const Point place : places)
            oval(s.canvas, {place.x, place.y + 16}, {RADIUS.x * grown, RADIUS.y * grown * 1.08});
        use(s.canvas, faded(PLAIN["#D8FFF4"], 0.13));
        cairo_fill(s.canvas);
    }
    // The piece is no part of the seed, and the waves of the whole sea are drawn for each quarter,
    // so a wave on a seam goes on in the next picture.
    Dice random = dice(step);
    cairo_set_line_cap(s.canvas, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_width(s.canvas, 2.2);
    for (int i = 0; i < int(whole.x * whole.y / 7000); ++i) {
        const double x = random.between(0, whole.x), y = random.between(0, whole.y);
        const double r = random.between(5, 9);
        for (int crest = 0; crest < 2 + i % 2; ++crest) {
            cairo_new_sub_path(s.canvas);
            cairo_arc(s.canvas, x + crest * r * 1.7, y, r, M_PI * 0.18, M_PI * 0.82);
        }
        use(s.canvas, faded(PLAIN["white"], random.between(0.15, 0.4)));
        cairo_stroke(s.canvas);
    }
    const double dashes[] = {9, 15};
    cairo_set_dash(s.canvas, dashes, 2, 0);
    strokeWay(s.canvas, places, 5, faded(PLAIN["cream"], 0.85));
}

/// Surf, beach, cliff and the land on it, with a clearing at each place and a road between them.
void isle(Stage& s, const Step& step) {
    cairo_scale(s.canvas, s.w / ISLE.x, s.w / ISLE.x);
    Dice random = dice(step);
    const double a = random.between(0, 7), b = random.between(0, 7), c = random.between(0, 7);
    // The waves go round 3, 5 and 11 times, whole numbers, so the outline meets itself. Their
    // phases are drawn once, outside, so that each call gives the same coast, only larger or
    // lower.
    const auto coast = [&](double grown, double lower) {
        for (double turn = 0; turn < 2 * M_PI; turn += 0.02) {
            const double r = grown + 0.05 * std::sin(3 * turn + a) + 0.04 * std::sin(5 * turn + b) +
                             0.022 * std::sin(11 * turn + c);
            cairo_line_to(s.canvas, MIDDLE.x + RADIUS.x * r * std::cos(turn),
                          MIDDLE.y + lower + RADIUS.y * r * std::sin(turn));
        }
        cairo_close_path(s.canvas);
    };
    const Ink land = ink(step, "color", "green"), ground = ink(step, "ground", "paper");
    coast(1.09, 13);
    use(s.canvas, faded(PLAIN["white"], 0.55));
    cairo_fill(s.canvas);
    coast(1.055, 12);
    solid(s.canvas, ground, {.line = 0, .depth = 0.012});
    // Eleven slices from the lowest up, each a little lighter than the one below (0.22 down to
    // 0.02), make the cliff; the land then covers the topmost.
    for (double lower = 11; lower > 0; --lower) {
        coast(1, lower);
        use(s.canvas, darker(mix(land, PLAIN["bark"], 0.55), 0.02 * lower));
        cairo_fill(s.canvas);
    }
    coast(1, 0);
    solid(s.canvas, land, {.line = 1.2, .depth = 0.016, .soft = true});

    // From here on nothing can run over the edge of the land, neither patches nor road.
    coast(0.96, 0);
    cairo_clip(s.canvas);
    for (int i = 0; i < 46; ++i) {
        const double r = random.between(5, i < 12 ? 44 : 10);
        oval(s.canvas, {random.between(0, ISLE.x), random.between(0, ISLE.y)}, {r, r * 0.42});
        use(s.canvas, faded(i % 3 ? lighter(land, 0.4) : darker(land, 0.3), 0.22));
        cairo_fill(s.canvas);
    }
    const std::vector<Point> places = placesBelow(step, ISLE.y);
    // First everything one point larger on each side in the darker colour, then everything in the
    // ground's own, so road and clearings run together inside one common rim.
    for (const auto& [more, color] : {std::pair{1.0, darker(ground, 0.22)}, {0.0, ground}}) {
        strokeWay(s.canvas, places, 7 + 2 * more, color);
        for (const Point place : places) oval(s.canvas, place, {25 + more, 10 + more});
        cairo_fill(s.canvas);
    }
}

/// The step's motifs, each standing on one of the spots, the nearer before the farther.
void plant(Stage& s, const Step& step, std::vector<Point> spots, double line) {
    const Colors colors(
        {{"main", ink(step, "color", "orange")}, {"second", ink(step, "second", "gold")}});
    Dice random = dice(step);
    std::ranges::sort(spots, {}, &Point::y);
    for (const Point spot : spots) {
        const double big = step.number("size", 30) * random.between(0.8, 1.2);
        oval(s.canvas, spot, {big * 0.34, big * 0.08});
        use(s.canvas, faded(PLAIN["ink"], 0.16));
        cairo_fill(s.canvas);
        // A motif stands at 92 of the 100 parts of its box: at size 30 the box begins 27.6 above
        // the spot. A word given twice is picked twice as often.
        s.motifs.draw(s.canvas, step.word(size_t(random.of(int(step.count())))), colors,
                      spot.x - big / 2, spot.y - big * 0.92, big, line);
    }
}

/// Up to "n" spots that are free, between "top" and "bottom", none close to another.
std::vector<Point> freeSpots(const Step& step, Point room,
                             const std::function<bool(Point)>& isFree) {
    // The first motif is in the seed, so groves of different motifs on one isle spread
    // differently.
    Dice random(hashOf(step.word(0) + step.option("seed")));
    std::vector<Point> spots;
    // Spots are tried at random and kept if they fit. The limit ends the search in a crowded room,
    // which then gets fewer than "n".
    for (int tries = 0; tries < 900 && std::ssize(spots) < int(step.number("n", 8)); ++tries) {
        const Point spot{
            random.between(0, room.x),
            room.y * random.between(step.number("top", 0), step.number("bottom", 100)) / 100};
        const auto isClose = [&](Point other) {
            return std::hypot(other.x - spot.x, other.y - spot.y) < step.number("size", 30) * 0.62;
        };
        if (isFree(spot) && std::ranges::none_of(spots, isClose)) spots.push_back(spot);
    }
    return spots;
}

/// Motifs on an isle, off its road and its clearings.
void grove(Stage& s, const Step& step) {
    cairo_scale(s.canvas, s.w / ISLE.x, s.w / ISLE.x);
    const std::vector<Point> places = placesBelow(step, ISLE.y), way = wholeWay(places);
    const double size = step.number("size", 30);
    const auto isFree = [&](Point spot) {
        const auto within = [&](Point radius) {
            return [=](Point at) {  // what stands before a thing hides it
                // Looks 0.3 of the size above the foot, so the barred strip reaches farther down,
                // to where a motif would cover the road. At size 30 a road point at y = 100 bars
                // the feet straight below and above it from 96 to 122.
                return std::hypot((spot.x - at.x) / radius.x,
                                  (spot.y - size * 0.3 - at.y) / radius.y) < 1;
            };
        };
        return std::hypot((spot.x - MIDDLE.x) / RADIUS.x, (spot.y - MIDDLE.y) / RADIUS.y) < 0.88 &&
               std::ranges::none_of(places, within({38, 24})) &&
               std::ranges::none_of(way, within({11, 13}));
    };
    plant(s, step, freeSpots(step, ISLE, isFree), 0.9);
}

/// A motif in each clearing of an isle.
void village(Stage& s, const Step& step) {
    cairo_scale(s.canvas, s.w / ISLE.x, s.w / ISLE.x);
    plant(s, step, placesBelow(step, ISLE.y), 1.3);
}

/// Motifs on both sides of a landscape; its middle stays "clear" for so many points.
void verges(Stage& s, const Step& step) {
    const auto isFree = [&](Point spot) {
        return std::abs(spot.x - s.w / 2) > step.number("clear", 0) / 2;
    };
    plant(s, step, freeSpots(step, {s.w, s.h}, isFree), 2);
}

/// A trodden way through the places, half transparent, for a ground of any colour.
void track(Stage& s, const Step& step) {
    const std::vector<Point> places = placesBelow(step, s.h);
    // The second stroke is 8 narrower, which leaves 4 of the dark one as a rim on either side.
    strokeWay(s.canvas, places, 46, faded(PLAIN["ink"], 0.1));
    strokeWay(s.canvas, places, 38, faded(PLAIN["cream"], 0.34));
}

}  // namespace

const std::map<std::string, Painter> CHART_STEPS = {{"sea", sea},       {"isle", isle},
                                                    {"grove", grove},   {"village", village},
                                                    {"verges", verges}, {"track", track}};

}  // namespace art
