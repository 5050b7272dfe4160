/*
 * Paints the layers of a landscape, one function for a step name, found through the map at the
 * end. A layer reads its measures and colours from the options of its step and draws over what is
 * already there, so far layers have to come before near ones. Small helpers draw single things
 * such as a tree or a cottage, and the layers strew them about with dice seeded by the step. Lamps
 * and windows take the light off the canvas while they shine and put it back afterwards, so that
 * the night does not dim them.
 */
#include <algorithm>
#include <cmath>

#include "Pictures.h"

// Landscapes, put together from layers. What is far is pale and has soft outlines.
namespace art {

namespace {

// Has no colours of its own set. The helpers below look up fixed names and hex values in it alike.
const Colors PLAIN;

// The option and its fallback go through the same lookup, so both may be a name like "wood" or a
// value like "#A8DCF0".
Ink ink(const Step& step, const std::string& option, const std::string& otherwise) {
    return PLAIN[step.option(option, otherwise)];
}
// Both the option "y" and the fallback are percentages of the height, counted from the top: 62 in
// a picture 400 high gives 248.
double down(const Stage& s, const Step& step, double otherwise) {
    return s.h * step.number("y", otherwise) / 100;
}
// Steps without a seed share seed 1 and so begin with the same numbers. Give two layers of one
// kind different seeds, or their things stand in the same places.
Dice dice(const Step& step) { return Dice(uint64_t(step.number("seed", 1))); }

// The path must be empty before the call: the first cairo_line_to then acts as a move. With a
// point left over, a stray line would join the two shapes.
void shape(cairo_t* c, std::initializer_list<std::pair<double, double>> points) {
    for (const auto& [x, y] : points) cairo_line_to(c, x, y);
    cairo_close_path(c);
}

void circle(cairo_t* c, double x, double y, double r) {
    // Without a new sub-path, cairo would draw a line from the present point to the start of the
    // arc. This lets several circles be gathered in one path and filled together.
    cairo_new_sub_path(c);
    cairo_arc(c, x, y, r, 0, 2 * M_PI);
}

/// While it lives, what is drawn shines by itself, if lamps burn at all.
class Shine {
public:
    // Remembers the light of the canvas before taking it off. When the lamps are out the light
    // stays on, so what follows is dimmed like everything else.
    explicit Shine(cairo_t* c) : cairo_(c), light_(lightOn(c)) {
        if (burns()) useLight(c, nullptr);
    }
    // Puts the same pointer back, so the light must outlive this object.
    ~Shine() { useLight(cairo_, light_); }
    // No light at all counts as burning too, so glows and lit panes also appear in a picture
    // without a "light" step.
    bool burns() const { return !light_ || light_->lamps; }

private:
    cairo_t* cairo_;
    const Light* light_;
};

/// The glow around something that shines.
void light(cairo_t* c, double x, double y, double r, Ink color) {
    // Has to stand before the first colour is set, since the glow should be chosen with the light
    // already off. Call this function before a path is begun: its fill would take in and use up
    // whatever the path holds.
    const Shine shine(c);
    if (!shine.burns()) return;
    useGlow(c, x, y, r, color, faded(color, 0));
    circle(c, x, y, r);
    cairo_fill(c);
}

/// Fills the present path as the glass of a lamp, a window or a lighthouse.
void pane(cairo_t* c, const char* lit, Solid how) {
    const Shine shine(c);
    // `how` is a copy, so the caller's style keeps its own setting. The colour depends on the
    // lamps: the given one when they burn, else a dull blue grey.
    how.flat = true;
    solid(c, PLAIN[shine.burns() ? lit : "#6F7FA8"], how);
}

// ---- air ---------------------------------------------------------------------------------------

void puff(cairo_t* c, double x, double y, double size, Ink color, double alpha) {
    const Keep keep(c);
    // The cloud is drawn opaquely into a group and then laid on as a whole, so `alpha` applies
    // once to the finished shape.
    cairo_push_group(c);
    for (const auto& [dx, dy, r] : {std::tuple{-0.55, 0.0, 0.3}, std::tuple{-0.15, -0.2, 0.42},
                                    std::tuple{0.3, -0.08, 0.34}, std::tuple{0.66, 0.04, 0.24}})
        circle(c, x + dx * size, y + dy * size, r * size);
    roundBox(c, x - size * 0.85, y, size * 1.75, size * 0.28, size * 0.14);
    use(c, color);
    cairo_fill(c);
    cairo_pop_group_to_source(c);
    cairo_paint_with_alpha(c, alpha);
}

/// From the top to the horizon, with a soft sun or moon.
void sky(Stage& s, const Step& step) {
    const Ink top = ink(step, "sky", "#A8DCF0"), low = ink(step, "haze", "#FFF3D6");
    useFade(s.canvas, 0, s.h * 0.8, top, low);
    cairo_paint(s.canvas);
    const double x = s.w * step.number("sun", 72) / 100, y = down(s, step, 24), r = s.h * 0.075;
    light(s.canvas, x, y, r * 5, faded(ink(step, "sun_color", "#FFF6D0"), 0.8));
    use(s.canvas, ink(step, "sun_color", "#FFF6D0"));
    circle(s.canvas, x, y, r);
    cairo_fill(s.canvas);
}

void clouds(Stage& s, const Step& step) {
    Dice random = dice(step);
    // One cloud for 260 pixels of width unless "n" says otherwise: 3 at a width of 960. A count of
    // 0 skips the loop and with it the division by the count.
    const int count = int(step.number("n", s.w / 260));
    for (int i = 0; i < count; ++i) {
        const double size = random.between(0.5, 1) * step.number("size", 90);
        // The width is cut into as many slots as there are clouds, and a cloud lies between 20%
        // and 80% of its own slot. That keeps them irregular without leaving half the sky bare.
        // "spread" is a percentage of the height, half of it above and half below the line.
        puff(s.canvas, s.w * (i + random.between(0.2, 0.8)) / count,
             down(s, step, 22) + random.between(-0.5, 0.5) * s.h * step.number("spread", 20) / 100,
             size, ink(step, "cloud", "white"), step.number("alpha", 0.75));
    }
}

/// One cloud as large as the picture, to drift over others.
void cloud(Stage& s, const Step& step) {
    // With half the width as its size, the cloud spans from 0.075 to 0.95 of the picture, so its
    // sides are not cut off.
    puff(s.canvas, s.w * 0.5, s.h * 0.6, s.w * 0.5, PLAIN[step.word(0, "white")],
         step.number("alpha", 0.85));
}

// Here "y" is the lower limit of the stars and not a line on which they stand. There is one star
// for 14 pixels of width.
void stars(Stage& s, const Step& step) {
    Dice random = dice(step);
    for (int i = 0; i < int(s.w / 14); ++i) {
        const double x = random.between(0, s.w), y = random.between(0, down(s, step, 60));
        use(s.canvas, faded(ink(step, "star", "#FFF6D0"), random.between(0.3, 0.9)));
        circle(s.canvas, x, y, random.between(0.7, 2.1));
        cairo_fill(s.canvas);
    }
}

/// Rain, snow, sparks or bubbles all over the picture: dots, or streaks that are `long`.
void weather(Stage& s, const Step& step) {
    Dice random = dice(step);
    const double length = step.number("long", 0), size = step.number("size", 5);
    // Dots depend on round caps: a line of length 0 is painted as a disc with them and would
    // vanish with cairo's default caps.
    cairo_set_line_cap(s.canvas, CAIRO_LINE_CAP_ROUND);
    // One mark for 5000 square pixels, so 76 in a picture of 960 by 400. Streaks fall to the left
    // by a quarter of their length.
    for (int i = 0; i < int(s.w * s.h / 5000); ++i) {
        const double x = random.between(0, s.w), y = random.between(0, s.h);
        cairo_move_to(s.canvas, x, y);
        cairo_rel_line_to(s.canvas, -length / 4, length);
        cairo_set_line_width(s.canvas, size * random.between(0.5, 1));
        use(s.canvas, faded(ink(step, "color", "white"), random.between(0.25, 0.7)));
        cairo_stroke(s.canvas);
    }
}

// ---- what stands on the ground -----------------------------------------------------------------

void roundTree(cairo_t* c, double x, double y, double size, Ink leaf) {
    roundBox(c, x - size * 0.05, y - size * 0.5, size * 0.1, size * 0.52, 2);
    solid(c, darker(mix(leaf, PLAIN["bark"], 0.75), 0.1), {.line = 0});
    for (const auto& [dx, dy, r] :
         {std::tuple{-0.2, -0.5, 0.2}, std::tuple{0.2, -0.52, 0.21}, std::tuple{0.0, -0.72, 0.27}})
        circle(c, x + dx * size, y + dy * size, r * size);
    solid(c, leaf, {.line = 0, .depth = 0.1});
    // Three short light strokes on the crown suggest clumps of leaves.
    for (const auto& [dx, dy] :
         {std::pair{-0.1, -0.8}, std::pair{0.06, -0.66}, std::pair{-0.22, -0.55}}) {
        use(c, lighter(leaf, 0.3));
        roundBox(c, x + dx * size, y + dy * size, size * 0.1, size * 0.045, size * 0.02);
        cairo_fill(c);
    }
}

void pine(cairo_t* c, double x, double y, double size, Ink leaf) {
    roundBox(c, x - size * 0.04, y - size * 0.2, size * 0.08, size * 0.2, 1);
    solid(c, mix(leaf, PLAIN["bark"], 0.75), {.line = 0});
    for (int i = 0; i < 3; ++i) {
        // Tiers are drawn from the bottom up, narrower and lighter each time. The first ends 0.54
        // sizes above the foot while the second begins at 0.36, so they overlap without gaps. The
        // tip of the last is 1.02 sizes up.
        const double low = y - size * (0.12 + i * 0.24), half = size * (0.27 - i * 0.06);
        shape(c, {{x - half, low}, {x, low - size * 0.42}, {x + half, low}});
        solid(c, lighter(leaf, i * 0.08), {.line = 0, .depth = 0.12});
    }
}

/// Scales over a roof that has just been drawn as a path.
void tiles(cairo_t* c, double top, double bottom, double size, Ink roof) {
    double left, right, unused;
    cairo_fill_extents(c, &left, &unused, &right, &unused);
    const Keep keep(c);
    cairo_clip(c);
    cairo_set_line_width(c, size * 0.14);
    use(c, faded(darker(roof, 0.35), 0.5));
    int row = 0;
    // Rows lie 0.8 sizes apart, closer than a tile is wide, and odd rows begin half a tile further
    // left, as on a real roof. The arcs run through the lower half of the circle because y grows
    // downwards in cairo.
    for (double y = top + size * 0.7; y < bottom; y += size * 0.8, ++row)
        for (double x = left - (row % 2) * size / 2; x < right; x += size) {
            cairo_new_sub_path(c);
            cairo_arc(c, x + size / 2, y - size * 0.2, size / 2, 0.2, M_PI - 0.2);
        }
    // One stroke for all the arcs, so that the half transparent ink does not get darker where they
    // touch.
    cairo_stroke(c);
}

/// A lit window with a cross and, when there is room, flowers below it.
void window(cairo_t* c, double x, double y, double size, double line, bool soft, Dice& random) {
    const Light* const outside = lightOn(c);
    // Taking the light off makes the window shine even when the lamps are out. The choice comes
    // from the position and not from the dice: x = 120.7 gets a candle, x = 121.3 does not.
    if (int(x) % 4 == 0) useLight(c, nullptr);  // here and there somebody has a candle
    light(c, x, y + size * 0.6, size * 2.4, faded(PLAIN["#FFDF85"], 0.45));
    roundBox(c, x - size / 2, y, size, size * 1.25, size * 0.3);
    pane(c, "#FFE48F", {.line = line, .soft = soft});
    // Put back before the cross and the flowers, which do not shine by themselves.
    useLight(c, outside);
    // A soft window stops here and rolls no dice, so the same seed builds other cottages when
    // `soft` changes.
    if (soft) return;
    cairo_move_to(c, x, y);
    cairo_line_to(c, x, y + size * 1.25);
    cairo_move_to(c, x - size / 2, y + size * 0.6);
    cairo_line_to(c, x + size / 2, y + size * 0.6);
    cairo_set_line_width(c, line * 0.8);
    use(c, edge(PLAIN["#FFE48F"]));
    cairo_stroke(c);
    const char* const blossoms[] = {"#F08FB0", "#F7C04A", "#E8705C", "#FFF6E2"};
    const Ink blossom = PLAIN[blossoms[random.of(4)]];
    // Even places carry a blossom and odd ones a leaf a little higher, so three blossoms and two
    // leaves. The box drawn last covers their lower ends.
    for (int i = 0; i < 5; ++i) {
        circle(c, x + size * (i - 2) * 0.28, y + size * (1.22 - 0.12 * (i % 2)), size * 0.16);
        use(c, i % 2 ? PLAIN["leaf"] : blossom);
        cairo_fill(c);
    }
    roundBox(c, x - size * 0.72, y + size * 1.28, size * 1.44, size * 0.3, 2);
    solid(c, PLAIN["wood"], {.line = line * 0.8});
}

void door(cairo_t* c, double x, double y, double width, double height, Ink color, double line,
          bool soft) {
    // `x` is the middle and `y` the ground. The door reaches 3 pixels below it; in the detailed
    // form the stone step, from 5 above to 4 below, hides that edge.
    roundBox(c, x - width / 2, y - height, width, height + 3, width * 0.5);
    solid(c, color, {.line = line, .soft = soft});
    if (soft) return;
    circle(c, x + width * 0.26, y - height * 0.42, width * 0.07);
    use(c, PLAIN["gold"]);
    cairo_fill(c);
    roundBox(c, x - width * 0.7, y - 5, width * 1.4, 9, 3);
    solid(c, PLAIN["stone"], {.line = line * 0.8});
}

/// A cottage whose windows are lit; the numbers decide its build. Thin lines mean that it is far.
void cottage(cairo_t* c, double x, double y, double w, double h, Ink wall, Ink roof, Dice& random,
             double line) {
    // Lines under 2.5 leave out tiles, the gable window, flowers, knob and doorstep, which would
    // only blur at a small size.
    const bool soft = line < 2.5;
    const double eaves = y - h * random.between(0.5, 0.62), over = w * 0.09, ridge = y - h;
    const Solid how{.line = line, .depth = 0.07, .soft = soft};
    // Anything but 0 counts, so two of three cottages have a chimney. It is drawn before wall and
    // roof, which then cover its foot. The rolls here depend on one another: an added or removed
    // one changes whatever the same dice build afterwards.
    if (random.of(3)) {
        roundBox(c, x + w * random.between(0.62, 0.75), y - h * 0.98, w * 0.11, h * 0.4, 2);
        solid(c, mix(wall, PLAIN["stone"], 0.6), how);
    }
    // The wall starts 4 pixels above the eaves, under the roof, so that no gap shows between them.
    roundBox(c, x, eaves - 4, w, y - eaves + 4, 3);
    solid(c, wall, how);
    if (random.of(2)) {  // timber frame
        use(c, mix(wall, PLAIN["wood"], 0.55));
        cairo_set_line_width(c, w * 0.03);
        for (const double at : {0.04, 0.5, 0.96}) {
            cairo_move_to(c, x + w * at, eaves);
            cairo_line_to(c, x + w * at, y);
        }
        cairo_stroke(c);
    }
    const bool gable = random.of(3);
    // Kept as a function because the outline is needed twice: filling uses up the path, and the
    // tiles need it again as their clip. Two of three roofs are pointed, the others have a flat
    // top.
    const auto traceRoof = [&] {
        if (gable)
            shape(c, {{x - over, eaves}, {x + w * 0.5, ridge}, {x + w + over, eaves}});
        else
            shape(c, {{x - over, eaves},
                      {x + w * 0.16, ridge + h * 0.08},
                      {x + w * 0.84, ridge + h * 0.08},
                      {x + w + over, eaves}});
    };
    traceRoof();
    solid(c, roof, how);
    if (!soft) {
        traceRoof();
        tiles(c, ridge, eaves - 4, w * 0.1, roof);
    }
    const double pane = w * 0.17, height = y - eaves;
    // Door and window take opposite sides, at 0.28 and 0.72 of the width, so they do not collide.
    const bool doorRight = random.of(2);
    if (gable && !soft) window(c, x + w / 2, ridge + h * 0.2, pane * 0.6, line * 0.7, true, random);
    door(c, x + w * (doorRight ? 0.72 : 0.28), y, pane * 1.24, height * 0.66,
         mix(roof, PLAIN["wood"], 0.6), line * 0.7, soft);
    window(c, x + w * (doorRight ? 0.28 : 0.72), y - height * 0.78, pane, line * 0.8, soft, random);
}

void lampPost(cairo_t* c, double x, double y, double size, Ink metal) {
    // The glow is laid down first, behind the post. After it come post and base, the glass over
    // the upper end of the post, and last the cap over the glass.
    light(c, x, y - size * 0.86, size * 0.75, faded(PLAIN["#FFE08A"], 0.55));
    roundBox(c, x - size * 0.025, y - size * 0.78, size * 0.05, size * 0.78, 1);
    roundBox(c, x - size * 0.07, y - size * 0.06, size * 0.14, size * 0.06, 2);
    solid(c, metal, {.line = 1.5});
    roundBox(c, x - size * 0.085, y - size * 0.95, size * 0.17, size * 0.2, 4);
    pane(c, "#FFE9A0", {.line = 2});
    shape(c, {{x - size * 0.12, y - size * 0.93},
              {x, y - size * 1.04},
              {x + size * 0.12, y - size * 0.93}});
    solid(c, metal, {.line = 1.5});
}

// ---- layers ------------------------------------------------------------------------------------

/// The line of a ridge: slow waves with smaller ones on them.
class Ridge {
public:
    // Both phases are rolled once, here. Calling the ridge later rolls nothing and gives the same
    // height for the same x, so things planted on it fit the ground drawn afterwards.
    Ridge(double base, double height, double length, Dice random)
        : base_(base),
          height_(height),
          length_(length),
          first_(random.between(0, 6)),
          second_(random.between(0, 6)) {}
    double operator()(double x) const {
        // The shares 0.6 and 0.4 add up to 1, so the line stays within `height_` of the base: 240
        // and 28 give 212 to 268. With a length of 240 the slow wave repeats after about 718
        // pixels and the small one after about 285.
        const double at = x / length_;
        return base_ -
               height_ * (0.6 * std::sin(at * 2.1 + first_) + 0.4 * std::sin(at * 5.3 + second_));
    }

private:
    double base_, height_, length_, first_, second_;
};

/// A range of hills down to the lower edge; with trees, pines and cottages on it.
void hills(Stage& s, const Step& step) {
    const Ink color = ink(step, "color", "#9CCB86"),
              foot = ink(step, "foot", step.option("color", "#9CCB86"));
    const Ridge ridge(down(s, step, 60), s.h * step.number("high", 7) / 100,
                      step.number("long", 240), dice(step));
    const double size = step.number("size", 46);
    // Separate dice from those of the ridge, so adding or removing trees leaves the shape of the
    // hills as it is.
    Dice random(uint64_t(step.number("seed", 1)) + 77);
    const auto along = [&](const char* what, double share, auto plant) {
        // Without the option nothing is planted and nothing rolled. Otherwise its value is the
        // colour handed to `plant`. The steps run from half a size to `share` sizes: for houses
        // with size 46, from 23 to 230 pixels.
        if (const std::string named = step.option(what); !named.empty())
            for (double x = random.between(0, size * 2); x < s.w;
                 x += size * random.between(0.5, share))
                plant(x, PLAIN[named]);
    };
    // Houses, trees and pines are drawn before the ground and set a little below the ridge, so the
    // hill covers their feet. Drawn after it, they would seem to stand in front of the slope.
    along("houses", 5, [&](double x, Ink roof) {
        const double w = size * random.between(0.8, 1.1);
        cottage(s.canvas, x, ridge(x + w / 2) + size * 0.2, w, size * random.between(1, 1.4),
                PLAIN["#FFF0D6"], roof, random, 1.6);
    });
    along("trees", step.number("gap", 2.2), [&](double x, Ink leaf) {
        roundTree(s.canvas, x, ridge(x) + size * 0.1, size * random.between(0.7, 1.25), leaf);
    });
    along("pines", step.number("gap", 1.8), [&](double x, Ink leaf) {
        pine(s.canvas, x, ridge(x) + size * 0.1, size * random.between(0.8, 1.5), leaf);
    });
    const auto trace = [&](double lower) {
        cairo_move_to(s.canvas, -10, s.h + 10);
        // A point every 6 pixels is enough for waves this slow. The path runs 10 pixels beyond the
        // picture so that its sides stay out of sight.
        for (double x = -10; x <= s.w + 10; x += 6) cairo_line_to(s.canvas, x, ridge(x) + lower);
        cairo_line_to(s.canvas, s.w + 10, s.h + 10);
        cairo_close_path(s.canvas);
    };
    trace(0);
    use(s.canvas, lighter(color, 0.25));
    cairo_fill(s.canvas);
    // The second fill lies slightly lower and leaves a light rim along the ridge: 6.8 pixels at a
    // height of 400.
    trace(s.h * 0.012 + 2);
    useFade(s.canvas, down(s, step, 60), s.h, color, foot);
    cairo_fill(s.canvas);
}

/// A row of cottages side by side with trees between them and lanterns before them.
void street(Stage& s, const Step& step) {
    const double base = down(s, step, 62), size = step.number("size", 190);
    const Ink leaf = ink(step, "leaf", "#79B567"), metal = ink(step, "metal", "#5A4A5E");
    Dice random = dice(step);
    const char* const walls[] = {"#FFF0D6", "#FBE0C0", "#F3E7E0", "#FFE9B8", "#E7EEDD"};
    const std::string roofs[] = {step.option("roof", "#E0795A"), step.option("roof2", "#6FA6C8"),
                                 step.option("roof3", "#C98F5A")};
    const double gap = size * step.number("gap", 1);  // wide ones let the land behind be seen
    // Trees first, then houses, then lamps, each standing a little lower than the one before: 4, 6
    // and 12 pixels under the base. A "road" step with the same "y" that follows covers these feet
    // with its grass or beam.
    for (double x = -size * 0.3; x < s.w + size; x += gap * random.between(0.62, 1.2))
        roundTree(s.canvas, x, base + 4, size * random.between(0.9, 1.5), leaf);
    // The step in the loop is the free space between houses; the width of the house itself is
    // added at the end of the body. Lamps keep their own distance, which "gap" does not change.
    for (double x = size * 0.2; x < s.w; x += gap * random.between(0.25, 0.7)) {
        const double w = size * random.between(0.75, 1.1), h = size * random.between(0.95, 1.35);
        cottage(s.canvas, x, base + 6, w, h, PLAIN[walls[random.of(5)]], PLAIN[roofs[random.of(3)]],
                random, 3);
        x += w;
    }
    for (double x = size * 0.1; x < s.w; x += size * random.between(1.4, 2))
        lampPost(s.canvas, x, base + 12, size * 0.62, metal);
}

/// Lanterns on posts along a line.
void lamps(Stage& s, const Step& step) {
    const double span = step.number("span", 400);
    // Starts at half a span, so a picture whose width is a multiple of the span has half a span
    // free at both ends: 800 wide with span 400 puts lamps at 200 and 600.
    for (double x = span / 2; x < s.w; x += span)
        lampPost(s.canvas, x, down(s, step, 62), step.number("size", 120),
                 ink(step, "metal", "#5A4A5E"));
}

/// Stretches of rails on posts.
void fence(Stage& s, const Step& step) {
    Dice random = dice(step);
    const double base = down(s, step, 62), high = step.number("size", 40), span = high * 1.1;
    const Ink color = ink(step, "color", "wood+");
    const Solid how{.line = 1.6, .soft = true};
    // The loop over the posts moves `x` along the stretch; this step then adds the open space
    // before the next one.
    for (double x = random.between(0, 100); x < s.w; x += random.between(90, 260)) {
        const int fields = 3 + random.of(4);
        for (const double up : {0.42, 0.78}) {
            // Rails come before the posts and jut out on both sides. At size 40 a stretch of 3
            // fields has 4 posts, the last ending 139 pixels from the start, and rails from -6 to
            // 144.
            roundBox(s.canvas, x - 6, base - high * up, span * fields + 18, high * 0.15, 2);
            solid(s.canvas, darker(color, 0.08), how);
        }
        for (int post = 0; post <= fields; ++post, x += span) {
            roundBox(s.canvas, x, base - high, high * 0.18, high, 3);
            solid(s.canvas, color, how);
        }
    }
}

/// Tufts strewn over a band of the ground, some of them in `bloom`.
void tufts(Stage& s, const Step& step) {
    Dice random = dice(step);
    const double top = down(s, step, 62), size = step.number("size", 14);
    const Ink color = ink(step, "color", "#6FAE5A"), bloom = ink(step, "bloom", "white");
    cairo_set_line_cap(s.canvas, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_width(s.canvas, size * 0.17);
    for (int i = 0; i < int(step.number("n", s.w / 22)); ++i) {
        const double x = random.between(0, s.w), high = size * random.between(0.7, 1.3);
        // "spread" is in pixels here, not a percentage as for clouds.
        const double y = top + random.between(0, step.number("spread", 20));
        // The middle blade has the full height, the outer ones lean and reach 0.7 of it.
        for (const double lean : {-0.5, 0.0, 0.5}) {
            cairo_move_to(s.canvas, x + lean * high * 0.3, y);
            cairo_rel_line_to(s.canvas, lean * high * 0.6, -high * (1 - std::abs(lean) * 0.6));
        }
        use(s.canvas, color);
        cairo_stroke(s.canvas);
        // About half of the tufts stay without a flower. The others get five petals, 72 degrees
        // apart, around the tip of the middle blade.
        if (random.of(2)) continue;
        for (int petal = 0; petal < 5; ++petal)
            circle(s.canvas, x + high * 0.2 * std::sin(petal * 0.4 * M_PI),
                   y - high + high * 0.2 * std::cos(petal * 0.4 * M_PI), high * 0.16);
        use(s.canvas, random.of(3) ? bloom : lighter(bloom, 0.6));
        cairo_fill(s.canvas);
        circle(s.canvas, x, y - high, high * 0.11);
        use(s.canvas, PLAIN["#FFD45E"]);
        cairo_fill(s.canvas);
    }
}

/// Stones here and there in the ground.
void pave(Stage& s, double top, Ink ground, Dice& random) {
    for (int i = 0; i < int(s.w / 26); ++i) {
        // Stones begin 40 pixels down, clear of the grass, which hangs no lower than 26.
        const double x = random.between(0, s.w), y = random.between(top + 40, s.h - 14);
        // Stones grow from 14 at the top edge to 48 at the lower one, which makes the ground seem
        // to come nearer. With top 248 and height 400, a stone at 324 measures 31 before its
        // random stretch.
        const double size = 14 + 34 * (y - top) / (s.h - top);
        roundBox(s.canvas, x, y, size * random.between(0.8, 1.3), size * 0.3, size * 0.15);
        use(s.canvas,
            random.of(2) ? faded(darker(ground, 0.16), 0.5) : faded(lighter(ground, 0.5), 0.5));
        cairo_fill(s.canvas);
    }
}

/// Planks side by side between two heights, each as wide as the one before or wider by a part.
void planks(Stage& s, double top, double bottom, double size, double grow, Ink wood, Dice& random) {
    // `y` moves on by the row just drawn and only then does `size` grow: 24 and 1.14 give rows of
    // 24, 27.4 and 31.2. A `grow` of 1 keeps them equal, as in a wall seen from the front.
    for (double y = top; y < bottom; y += size, size *= grow)
        for (double x = -random.between(0, 700); x < s.w;) {
            const double length = random.between(450, 900);
            // The last row is cut at `bottom` so that it does not run over what lies below. The
            // fill keeps the path for the outline.
            cairo_rectangle(s.canvas, x, y, length, std::min(size, bottom - y));
            use(s.canvas, darker(wood, 0.05 * random.of(4)));
            cairo_fill_preserve(s.canvas);
            cairo_set_line_width(s.canvas, 2);
            use(s.canvas, faded(darker(wood, 0.5), 0.4));
            cairo_stroke(s.canvas);
            x += length;
        }
}

/// A wall of planks from the top down, with a post here and there: a cellar, or a ship from inside.
void wall(Stage& s, const Step& step) {
    const double foot = down(s, step, 42), span = step.number("span", 380);
    const Ink wood = ink(step, "color", "#8A6448"), post = darker(wood, 0.3);
    Dice random = dice(step);
    planks(s, 0, foot, s.h * 0.055, 1, wood, random);
    // Posts over the planks, then one beam over the posts. They begin outside the picture so that
    // their outlines do not show along its edge.
    for (double x = span / 2; x < s.w; x += span) {
        cairo_rectangle(s.canvas, x - 17, -10, 34, foot + 10);
        solid(s.canvas, post, {.line = 3, .depth = 0.2});
    }
    cairo_rectangle(s.canvas, -10, s.h * 0.04, s.w + 20, s.h * 0.06);
    solid(s.canvas, post, {.line = 3, .depth = 0.2});
}

/// The way on which figures walk: a grassy edge, then paving or planks that stay calm.
void road(Stage& s, const Step& step) {
    const double top = down(s, step, 62);
    const Ink grass = ink(step, "grass", "#8FC56F"), ground = ink(step, "ground", "#E5C793");
    Dice random = dice(step);
    cairo_rectangle(s.canvas, -10, top, s.w + 20, s.h - top + 10);
    useFade(s.canvas, top, s.h, lighter(ground, 0.15), darker(ground, 0.12));
    cairo_fill(s.canvas);
    if (step.option("floor") == "planks")
        planks(s, top, s.h, 24, 1.14, ground, random);
    else
        pave(s, top, ground, random);
    // Any value is taken as the colour of the beam. Returning here also leaves out the grass and
    // the "front" bushes.
    if (step.option("kerb") != "") {  // a quay ends in a beam instead of grass
        cairo_rectangle(s.canvas, -10, top - 6, s.w + 20, 22);
        solid(s.canvas, ink(step, "kerb", "wood"), {.line = 3, .depth = 0.3});
        return;
    }
    cairo_move_to(s.canvas, -10, top - 8);
    // The edge hangs in tufts 14 pixels wide. Their ends sway by 5 pixels with a slow sine, so the
    // row does not look ruled, and the grass hides the hard upper edge of the ground.
    for (double x = -10; x <= s.w + 30; x += 14)
        cairo_curve_to(s.canvas, x + 3, top + 26, x + 11, top + 26, x + 14,
                       top + 16 + 5 * std::sin(x / 53));
    cairo_line_to(s.canvas, s.w + 40, top - 8);
    cairo_close_path(s.canvas);
    solid(s.canvas, grass, {.line = 0, .depth = 0.1});
    if (step.option("front") == "") return;
    for (double x = -20; x < s.w + 40; x += random.between(26, 54)) {
        // The centres lie 14 pixels below the picture, so 8 to 26 pixels of each bush show.
        circle(s.canvas, x, s.h + 14, random.between(22, 40));
        solid(s.canvas, ink(step, "front", "#5FA05A"), {.line = 0});
    }
}

/// A lighthouse whose great lantern keeps the fog away.
void lighthouse(cairo_t* c, double x, double y, double size, Ink stripe, double line) {
    const bool soft = line < 2.5;
    // `up` is a part of the tower's height, which is 0.8 sizes. Tower and stripes both use this
    // taper, so the stripes end exactly at the walls: at size 150 half the width shrinks from 19.5
    // to 12.
    const auto at = [&](double up) { return size * (0.13 - 0.05 * up); };  // half its width
    light(c, x, y - size * 0.9, size * 0.75, faded(PLAIN["#FFE9A0"], 0.75));
    shape(
        c,
        {{x - at(0), y}, {x - at(1), y - size * 0.8}, {x + at(1), y - size * 0.8}, {x + at(0), y}});
    solid(c, PLAIN["#FFF6E6"], {.line = line, .soft = soft});
    for (const double up : {0.14, 0.46}) {
        shape(c, {{x - at(up), y - size * 0.8 * up},
                  {x - at(up + 0.18), y - size * 0.8 * (up + 0.18)},
                  {x + at(up + 0.18), y - size * 0.8 * (up + 0.18)},
                  {x + at(up), y - size * 0.8 * up}});
        use(c, stripe);
        cairo_fill(c);
    }
    roundBox(c, x - size * 0.11, y - size * 0.83, size * 0.22, size * 0.045, 2);
    solid(c, stripe, {.line = line, .soft = soft});
    roundBox(c, x - size * 0.07, y - size * 0.96, size * 0.14, size * 0.14, 3);
    pane(c, "#FFEFA8", {.line = line, .soft = soft});
    shape(c, {{x - size * 0.11, y - size * 0.95},
              {x, y - size * 1.08},
              {x + size * 0.11, y - size * 0.95}});
    solid(c, stripe, {.line = line, .soft = soft});
}

/// Islands in the water, each with its lantern, some houses and trees.
void isles(Stage& s, const Step& step) {
    Dice random = dice(step);
    const int count = int(step.number("n", 3));
    const double size = step.number("size", 150), shore = down(s, step, 55);
    const double line = step.number("line", 1.6);
    const Ink grass = ink(step, "color", "#9CCB86");
    for (int i = 0; i < count; ++i) {
        const double x = s.w * (i + random.between(0.25, 0.75)) / count;
        const double wide = size * random.between(0.8, 1.3),
                     high = size * random.between(0.22, 0.34);
        const auto top = [&](double part) {  // the ground at a part of the width
            // Half an ellipse: 0 at both shores and `high` in the middle. At part 0.2 the ground
            // has 0.8 of its height, since the root of 1 - 0.36 is 0.8. The maximum keeps the root
            // real for parts beyond the shores.
            return shore - high * std::sqrt(std::max(0.0, 1 - std::pow(part * 2 - 1, 2)));
        };
        const auto stand = [&](double part) { return x + wide * (part - 0.5); };
        // Trees, lighthouse and cottage come before the ground, which then hides their feet.
        for (const double part : {0.2, 0.36, 0.86})
            roundTree(s.canvas, stand(part), top(part) + size * 0.03,
                      size * random.between(0.24, 0.36), darker(grass, 0.12));
        lighthouse(s.canvas, stand(0.66), top(0.66) + size * 0.05, size * random.between(0.75, 1),
                   ink(step, "roof", "#E0795A"), line);
        // The cap at 2 keeps the cottage in its simple form whatever "line" says, while the
        // lighthouse takes the full line.
        cottage(s.canvas, stand(0.4), top(0.45) + size * 0.06, size * 0.26, size * 0.3,
                PLAIN["#FFF0D6"], ink(step, "roof2", "#6FA6C8"), random, std::min(line, 2.0));
        cairo_move_to(s.canvas, stand(0), shore);
        for (double part = 0; part <= 1; part += 0.04)
            cairo_line_to(s.canvas, stand(part), top(part));
        // Adding 0.04 again and again may miss 1 by rounding, so the far shore gets its own exact
        // point.
        cairo_line_to(s.canvas, stand(1), shore);
        cairo_close_path(s.canvas);
        solid(s.canvas, grass, {.line = 0, .depth = 0.2});
        roundBox(s.canvas, stand(-0.04), shore - size * 0.03, wide * 1.08, size * 0.06,
                 size * 0.03);
        use(s.canvas, ink(step, "sand", "#F5DFB0"));
        cairo_fill(s.canvas);
        roundBox(s.canvas, stand(-0.02), shore + size * 0.05, wide * 1.04, size * 0.025,
                 size * 0.012);
        use(s.canvas, faded({1, 1, 1, 1}, 0.5));
        cairo_fill(s.canvas);
    }
}

void water(Stage& s, const Step& step) {
    const double top = down(s, step, 60);
    const Ink color = ink(step, "color", "#7CC4DC");
    Dice random = dice(step);
    cairo_rectangle(s.canvas, -10, top, s.w + 20, s.h - top + 10);
    useFade(s.canvas, top, s.h, lighter(color, 0.45), color);
    cairo_fill(s.canvas);
    for (int i = 0; i < int(s.w / 20); ++i) {
        // The power crowds the ripples towards the horizon: a roll of 0.5 lands at 0.33 of the way
        // down. They also get longer as they come nearer.
        const double y = top + (s.h - top) * std::pow(random.between(0, 1), 1.6);
        // The maximum avoids a division by zero when the water begins at the lower edge.
        const double length = 14 + 70 * (y - top) / std::max(1.0, s.h - top);
        roundBox(s.canvas, random.between(0, s.w), y, length * random.between(0.5, 1), 3, 1.5);
        use(s.canvas, faded({1, 1, 1, 1}, 0.4));
        cairo_fill(s.canvas);
    }
}

/// Rock from above or below: "spikes top color=…".
void spikes(Stage& s, const Step& step) {
    const bool above = step.word(0) == "top";
    const double base = above ? -4 : s.h + 4, reach = s.h * step.number("high", 24) / 100;
    const Ink color = ink(step, "color", "#6E7FA8");
    Dice random = dice(step);
    cairo_move_to(s.canvas, -20, base);
    for (double x = -20; x < s.w + 60;) {
        const double width = random.between(26, 90), length = reach * random.between(0.3, 1);
        // The root lies at 0.22 of the reach and the shortest spike has 0.3, so tips stick out
        // beyond the rock between them. At a height of 400 with "high" 24, roots are at 21 pixels
        // and tips between 29 and 96.
        const double tip = above ? length : s.h - length,
                     root = above ? reach * 0.22 : s.h - reach * 0.22;
        cairo_line_to(s.canvas, x, root);
        cairo_curve_to(s.canvas, x + width * 0.35, root, x + width * 0.42, tip, x + width * 0.5,
                       tip);
        cairo_curve_to(s.canvas, x + width * 0.58, tip, x + width * 0.65, root, x + width, root);
        x += width;
    }
    // The last spike starts before 60 and is at most 90 wide, so it ends within 150 pixels beyond
    // the right side. 160 closes the rock past it.
    cairo_line_to(s.canvas, s.w + 160, base);
    cairo_close_path(s.canvas);
    solid(s.canvas, color, {.line = 0, .depth = 0.05});
}

/// One of the motifs again and again along a line: "row mushroom color=… n=5".
void row(Stage& s, const Step& step) {
    Dice random = dice(step);
    // At least one, which also keeps the division below from meeting zero.
    const int count = std::max(1, int(step.number("n", 6)));
    const double base = down(s, step, 62), size = step.number("size", 80);
    Colors colors;
    colors.set("main", ink(step, "color", "orange"));
    colors.set("second", ink(step, "second", "gold"));
    // Drawn as a group so that "alpha" fades the row as a whole and overlapping motifs do not show
    // through one another.
    cairo_push_group(s.canvas);
    for (int i = 0; i < count; ++i) {
        const double big = size * random.between(0.75, 1.25);
        // The words of the step are the motifs to choose from, picked anew for each place.
        // "spread" is in pixels and moves them down only.
        s.motifs.draw(s.canvas, step.word(random.of(int(step.count()))), colors,
                      s.w * (i + random.between(0.2, 0.8)) / count - big / 2,
                      base - big * 0.94 + random.between(0, 1) * step.number("spread", 0), big,
                      step.number("line", 0));
    }
    cairo_pop_group_to_source(s.canvas);
    cairo_paint_with_alpha(s.canvas, step.number("alpha", 1));
}

/// A line with paper lanterns on it, slung from side to side.
void lanterns(Stage& s, const Step& step) {
    const double top = down(s, step, 8), span = step.number("span", 420);
    const double sag = step.number("sag", span * 0.13), size = step.number("size", 13);
    const char* const colors[] = {"#F28A5B", "#F7C04A", "#E86F6F", "#F2A9A0"};
    Dice random = dice(step);
    for (double x = step.number("start", -span * 0.3); x < s.w; x += span) {
        cairo_move_to(s.canvas, x, top);
        // A curve with both handles at 1.33 sags hangs one sag deep in the middle, as 0.75 * 1.33
        // is about 1.
        cairo_curve_to(s.canvas, x + span * 0.3, top + sag * 1.33, x + span * 0.7, top + sag * 1.33,
                       x + span, top);
        cairo_set_line_width(s.canvas, 2.5);
        use(s.canvas, PLAIN["#7A5238"]);
        cairo_stroke(s.canvas);
        for (const double at : {0.14, 0.32, 0.5, 0.68, 0.86}) {
            // This parabola follows the string closely: a whole sag at 0.5, about 0.48 of it at
            // 0.14. One radius and a pixel more hang the lantern below it.
            const double lx = x + span * at, ly = top + sag * 4 * at * (1 - at) + size + 1;
            light(s.canvas, lx, ly, size * 3.5, faded(PLAIN["#FFD98A"], 0.55));
            cairo_save(s.canvas);
            cairo_translate(s.canvas, lx, ly);
            cairo_scale(s.canvas, 1, 0.85);
            circle(s.canvas, 0, 0, size);
            // Undone before the outline is drawn: cairo keeps the path, already flattened, while
            // the line gets the same width all round.
            cairo_restore(s.canvas);
            solid(s.canvas, PLAIN[colors[random.of(4)]], {.line = size / 5});
        }
    }
}

/// Bushes at the lower edge, close to the eye.
void bushes(Stage& s, const Step& step) {
    Dice random = dice(step);
    const Ink color = ink(step, "color", "#4E8F58");
    const double size = s.h * step.number("size", 16) / 100;
    for (double x = 0; x < s.w + size; x += size * random.between(0.5, 1)) {
        // 0 in the middle and 1 at the sides. "low" lets the bushes sink towards the middle,
        // "high" raises them there to 1.4 and lowers them to -0.2 at the sides; otherwise they are
        // level.
        const double aside = std::abs(x / s.w * 2 - 1);
        const double rise = step.option("middle") == "low"    ? aside
                            : step.option("middle") == "high" ? 1.4 - aside * 1.6
                                                              : 1;
        // With a rise of 1 the centre lies 0.3 sizes above the lower edge. With 0 it lies 0.7
        // below, so even the largest bush shows only a quarter of a size.
        circle(s.canvas, x, s.h + size * (0.7 - rise), size * random.between(0.6, 0.95));
        solid(s.canvas, random.of(2) ? color : lighter(color, 0.12), {.line = 0});
    }
}

/// Pale wheels of a large clockwork.
void wheels(Stage& s, const Step& step) {
    Dice random = dice(step);
    const int count = int(step.number("n", s.w / 300));
    for (int i = 0; i < count; ++i) {
        const double size = random.between(0.5, 1) * step.number("size", 300);
        // The colour itself is faded here, so wheels that overlap do show through one another,
        // unlike the motifs of a row.
        Colors colors({{"main", faded(ink(step, "color", "gold"), step.number("alpha", 0.35))}});
        s.motifs.draw(s.canvas, "wheel", colors,
                      s.w * (i + random.between(0, 1)) / count - size / 2,
                      random.between(0, 0.7) * s.h - size / 2, size);
    }
}

}  // namespace

// The painters are local to this file, so a new layer needs an entry here to be reachable. The
// `extern` declaration in Pictures.h gives this constant external linkage, which a const at
// namespace scope lacks by default.
const std::map<std::string, Painter> SCENERY_STEPS = {
    {"sky", sky},       {"clouds", clouds}, {"cloud", cloud},     {"stars", stars},
    {"hills", hills},   {"street", street}, {"isles", isles},     {"road", road},
    {"water", water},   {"spikes", spikes}, {"row", row},         {"lanterns", lanterns},
    {"bushes", bushes}, {"wheels", wheels}, {"weather", weather}, {"lamps", lamps},
    {"fence", fence},   {"tufts", tufts},   {"wall", wall}};

}  // namespace art
