/*
 * Turns a recipe, such as "300x200 fill cream | icon sword steel", into a canvas. Recipe cuts the
 * text at the bars and makes a Step of each piece; drawPicture looks up each step's name in tables
 * and calls its painter, in the order of the text. The painters share a Stage, so a step draws
 * over what came before it, and a window or a light changes those that follow. Words become
 * colours through PLAIN and motifs through motifOf.
 */
#include "Pictures.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <sstream>
#include <stdexcept>

namespace art {

// ---- recipes as text ---------------------------------------------------------------------------

Step::Step(const std::string& text) {
    // While fresh is set, the next letter begins a new word. Quote marks are dropped and hold
    // spaces together, also in the middle of a word, as in edge="a b". The first word is the name;
    // positions in words_ count from the one behind it.
    std::vector<std::string> words;
    bool quoted = false, fresh = true;
    for (const char letter : text) {
        if (letter == '"') {
            quoted = !quoted;
            if (quoted && fresh) words.emplace_back(), fresh = false;
        } else if (letter == ' ' && !quoted) {
            fresh = true;
        } else {
            if (fresh) words.emplace_back(), fresh = false;
            words.back() += letter;
        }
    }
    if (words.empty()) throw std::invalid_argument("a step without a name");
    name_ = words[0];
    for (size_t i = 1; i < words.size(); ++i) {
        const size_t equals = words[i].find('=');
        // An equals sign behind a space belongs to a text: a quoted "Tea Time=now" stays a word.
        // So does one that begins with the sign. When an option is given twice, the last one
        // counts.
        if (equals == std::string::npos || equals == 0 || words[i].find(' ') < equals)
            words_.push_back(words[i]);
        else
            options_[words[i].substr(0, equals)] = words[i].substr(equals + 1);
    }
}

Step Step::inner() const {
    Step step;
    // The first word moves up to be the name: "outer icon sword x=20 size=60" becomes "icon sword
    // size=60". Place and turn are dropped, while the other options go along.
    step.name_ = word(0);
    if (!words_.empty()) step.words_.assign(words_.begin() + 1, words_.end());
    step.options_ = options_;
    for (const char* own : {"x", "y", "turn"}) step.options_.erase(own);
    return step;
}

std::string Step::word(size_t at, const std::string& otherwise) const {
    return at < words_.size() && !words_[at].empty() ? words_[at] : otherwise;
}
std::string Step::option(const std::string& name, const std::string& otherwise) const {
    const auto known = options_.find(name);
    return known == options_.end() ? otherwise : known->second;
}
double Step::number(const std::string& name, double otherwise) const {
    const std::string text = option(name);
    // An option given as "size=" counts as missing. std::stod reads the number in front and
    // ignores what follows, but throws when the text doesn't begin with one.
    return text.empty() ? otherwise : std::stod(text);
}

Recipe::Recipe(const std::string& text) {
    size_t at = 0;
    // A size needs a digit at the start and an x before the first space. In "300x200 fill red"
    // std::stoi stops at the x, and the steps begin at the space. "300x200" alone has no space, so
    // at becomes npos and there are no steps.
    if (const size_t by = text.find('x');
        std::isdigit(static_cast<unsigned char>(text[0])) && by < text.find(' ')) {
        width = std::stoi(text);
        height = std::stoi(text.substr(by + 1));
        at = text.find(' ');
    }
    if (at == text.npos) return;
    // The text is cut before quotes are looked at, so a bar always ends a step. An empty piece
    // between two bars makes Step throw.
    for (const std::string& step : split(text.substr(at), '|')) steps.emplace_back(step);
}

std::vector<std::string> split(const std::string& text, char by) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    // Empty parts in the middle are kept, but not one behind the last separator: "a,,b," gives
    // "a", "" and "b". An empty text gives no parts.
    for (std::string part; std::getline(stream, part, by);) parts.push_back(part);
    return parts;
}

uint64_t hashOf(std::string_view text, uint64_t seed) {
    for (const char letter : text) seed = (seed ^ uint8_t(letter)) * 1099511628211ull;
    // Folds the high bits into the low ones, which decide when the result is taken modulo a small
    // number.
    return seed ^ (seed >> 29);
}

double Dice::between(double least, double most) {
    // The upper 31 bits are used, for the low bits of such a sequence repeat soon; divided by 2^31
    // they lie from 0 to just below 1. Every call moves the state, so an added call changes the
    // numbers after it.
    state_ = state_ * 6364136223846793005ull + 1442695040888963407ull;
    return least + (most - least) * double(state_ >> 33) / double(1ull << 31);
}

namespace {

const Colors PLAIN;

}  // namespace

// Tries the exact name, then what Motifs::find makes of the text, then the list in "else". Without
// "among", whatever was found is accepted, because the list then consists of it alone.
std::string motifOf(const Motifs& motifs, const Step& step, size_t at) {
    const std::string text = step.word(at, "?");
    if (motifs.has(text)) return text;
    const std::string found = motifs.find(text), among = "," + step.option("among", found) + ",";
    // The commas on both sides keep "axe" from matching within "pickaxe".
    if (!found.empty() && among.find("," + found + ",") != among.npos) return found;
    const std::vector<std::string> others = split(step.option("else", "star"), ',');
    // A number, from "pick" or from the text itself, counts from 1 and wraps round: pick=3 with
    // else=star,moon gives (3 - 1) % 2 = 0, the star. Otherwise the hash of the text decides, so
    // the same name leads to the same motif.
    const std::string number = step.option("pick", text);
    const bool counted = number.find_first_not_of("0123456789") == number.npos;
    return others[(counted ? std::stoull(number) - 1 : hashOf(text)) % others.size()];
}

// With a colour word in the name, that is the main colour and the quality the second: "Copper
// Glass" of q3 is copper with blue. Without one the quality is the main colour beside gold. A
// quality that PLAIN doesn't know throws.
Colors colorsOf(const std::string& name, const std::string& quality) {
    // The best things are too many to look alike: each has a colour of its own.
    Ink main = PLAIN[quality == "q7" ? "~" + name : quality], second = PLAIN["gold"];
    // The first word that is a colour says it: "Copper Glass" is copper.
    std::string made;
    for (const auto& group : wordGroups(name))
        for (const std::string& word : group)
            if (made.empty() && Colors::known(word)) made = word;
    if (!made.empty()) main = PLAIN[made], second = PLAIN[quality];
    return Colors({{"main", main}, {"second", second}, {"none", {0, 0, 0, 0}}});
}

namespace {

Ink ink(const Step& step, size_t at, const std::string& otherwise) {
    return PLAIN[step.word(at, otherwise)];
}
Ink ink(const Step& step, const std::string& option, const std::string& otherwise) {
    return PLAIN[step.option(option, otherwise)];
}

void strokeBox(cairo_t* c, double x, double y, double w, double h, double r, double line,
               Ink color) {
    roundBox(c, x, y, w, h, r);
    cairo_set_line_width(c, line);
    use(c, color);
    cairo_stroke(c);
}

void fillBox(cairo_t* c, double x, double y, double w, double h, double r, Ink color) {
    roundBox(c, x, y, w, h, r);
    use(c, color);
    cairo_fill(c);
}

// ---- grounds -----------------------------------------------------------------------------------

/// Makes the picture the first, second or later piece of something wider, "window 4000 piece=2", or
/// the one that begins at a place, "window 4000 from=674".
void window(Stage& s, const Step& step) {
    // Must come before s.w changes, for pieces are counted in widths of the picture: at 1024 wide,
    // "window 4000 piece=2" starts at 1024 and the stage becomes 4000 wide. drawPicture then moves
    // the following steps left by s.x, so they can draw in coordinates of the whole.
    s.x = step.number("from", s.w * (step.number("piece", 1) - 1));
    s.w = std::stod(step.word(0));
}

/// What the next steps draw is seen in this light, and its lamps are out: "light #8093D6" is the
/// moon's. With "lamps" behind the colour they burn.
void light(Stage& s, const Step& step) {
    // Kept in the stage because useLight stores a pointer, which has to stay valid for the later
    // steps. A second light replaces the first.
    s.light = {ink(step, 0, "white"), step.word(1) == "lamps"};
    useLight(s.canvas, &s.light);
}

/// The whole picture in one colour, or from one at the top to another.
void fill(Stage& s, const Step& step) {
    const Ink from = ink(step, 0, "cream");
    useFade(s.canvas, 0, s.h, from, step.count() > 1 ? ink(step, 1, "cream") : from);
    cairo_paint(s.canvas);
}

/// A plain rounded area, mostly half transparent, behind text.
void box(Stage& s, const Step& step) {
    const double inset = step.number("inset", 0), r = step.number("r", 14);
    const Ink color = faded(ink(step, 0, "black"), step.number("alpha", 1));
    const double wide = (s.w - 2 * inset) * step.number("wide", 100) / 100;
    fillBox(s.canvas, inset, inset, wide, s.h - 2 * inset, r, color);
    if (const double line = step.number("line", 0); line > 0)
        strokeBox(s.canvas, inset + line / 2, inset + line / 2, s.w - 2 * inset - line,
                  s.h - 2 * inset - line, r - line / 2, line, ink(step, "edge", "wood"));
}

/// Something to press: a bright face on a darker rim that shows below it.
void button(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "orange"), rim = edge(color);
    const double lip = std::min(s.h * 0.1, 8.0), r = std::min(s.h * 0.3, 22.0), line = 3;
    fillBox(s.canvas, 0, 0, s.w, s.h, r + 2, rim);
    fillBox(s.canvas, line, line, s.w - 2 * line, s.h - 2 * line, r, darker(color, 0.3));
    fillBox(s.canvas, line, line, s.w - 2 * line, s.h - 2 * line - lip, r, color);
    const Keep keep(s.canvas);
    roundBox(s.canvas, line, line, s.w - 2 * line, s.h - 2 * line - lip, r);
    cairo_clip(s.canvas);
    // As high as the picture, this box ends below the clipped face, so its highlight shows at the
    // top and the sides but not at the bottom.
    strokeBox(s.canvas, line + 1, line + 1.5, s.w - 2 * line - 2, s.h, r, 3, lighter(color, 0.45));
}

/// A sheet of paper in a wooden frame with golden corners, which holds a dialog or a page.
void panel(Stage& s, const Step& step) {
    const Ink paper = ink(step, 0, "paper"), frame = ink(step, 1, "wood");
    const double r = step.number("r", 22), rim = step.number("rim", 8);
    // Each box covers the middle of what is below it, so the order makes the rings. With a rim of
    // 8 there are 2.5 pixels of dark edge, wood up to 8, 2 more of dark edge, and paper from 10
    // on.
    fillBox(s.canvas, 0, 0, s.w, s.h, r, edge(frame));
    fillBox(s.canvas, 2.5, 2.5, s.w - 5, s.h - 5, r - 2, frame);
    strokeBox(s.canvas, 4, 4, s.w - 8, s.h - 8, r - 3, 2, lighter(frame, 0.4));
    fillBox(s.canvas, rim, rim, s.w - 2 * rim, s.h - 2 * rim, r - rim + 2, edge(frame));
    fillBox(s.canvas, rim + 2, rim + 2, s.w - 2 * rim - 4, s.h - 2 * rim - 4, r - rim, paper);
    strokeBox(s.canvas, rim + 4, rim + 4, s.w - 2 * rim - 8, s.h - 2 * rim - 8, r - rim - 1, 2.5,
              lighter(paper, 0.6));
}

/// A row or a field on a panel: paper of another shade with a soft edge.
void card(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "cream");
    const double r = step.number("r", 14);
    fillBox(s.canvas, 0, 2, s.w, s.h - 2, r, faded(edge(color), 0.35));
    fillBox(s.canvas, 0, 0, s.w, s.h - 3, r, darker(color, 0.22));
    fillBox(s.canvas, 2.5, 2.5, s.w - 5, s.h - 8, r - 2, color);
}

/// Somebody on the left says what stands in it; the tail lies in the lower left third.
void bubble(Stage& s, const Step& step) {
    const double tail = s.h * 0.18, r = s.h * 0.24;
    cairo_push_group(s.canvas);
    // The larger pass in the edge colour comes first and the smaller one covers it, so box and
    // tail share one outline without a line between them. The tail starts at least 4 pixels inside
    // the box, which leaves no gap.
    for (const double grown : {3.0, 0.0}) {
        use(s.canvas, grown > 0 ? edge(ink(step, 0, "white")) : ink(step, 0, "white"));
        roundBox(s.canvas, 4 - grown, 4 - grown, s.w - 8 + 2 * grown, s.h - 8 - tail + 2 * grown,
                 r);
        cairo_fill(s.canvas);
        cairo_move_to(s.canvas, s.w * 0.1 - grown, s.h - tail - 8);
        cairo_line_to(s.canvas, s.w * 0.08 - grown, s.h - 4 + grown);
        cairo_line_to(s.canvas, s.w * 0.28 + grown, s.h - tail - 8);
        cairo_fill(s.canvas);
    }
    cairo_pop_group_to_source(s.canvas);
    cairo_paint(s.canvas);
}

/// A hollow: icons lie in it.
void slot(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "paper");
    const double r = step.number("r", s.w * 0.17);
    fillBox(s.canvas, 1, 1, s.w - 2, s.h - 2, r, darker(color, 0.35));
    roundBox(s.canvas, 3, 6, s.w - 6, s.h - 9, r - 2);
    useFade(s.canvas, 0, s.h, darker(color, 0.08), lighter(color, 0.3));
    cairo_fill(s.canvas);
}

/// The rim around an icon, in the colour of its quality.
void frame(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "gold");
    const double r = step.number("r", s.w * 0.17), rim = step.number("rim", 5);
    strokeBox(s.canvas, rim / 2 + 1, rim / 2 + 1, s.w - rim - 2, s.h - rim - 2, r, rim + 2,
              edge(color));
    strokeBox(s.canvas, rim / 2 + 1, rim / 2 + 1, s.w - rim - 2, s.h - rim - 2, r, rim - 1, color);
    roundBox(s.canvas, rim / 2 + 1, rim / 2 + 1, s.w - rim - 2, s.h - rim - 2, r);
    cairo_set_line_width(s.canvas, rim * 0.35);
    useFade(s.canvas, 0, s.h * 0.5, lighter(color, 0.7), faded(lighter(color), 0));
    cairo_stroke(s.canvas);
}

/// A banner with folded ends, for titles.
void ribbon(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "red");
    const double fold = std::min(s.w * 0.12, s.h * 0.8), drop = s.h * 0.16;
    for (const double side : {0.0, 1.0}) {
        const Keep keep(s.canvas);
        if (side > 0) cairo_translate(s.canvas, s.w, 0), cairo_scale(s.canvas, -1, 1);
        cairo_move_to(s.canvas, 2, drop + 2);
        for (const auto& [x, y] :
             {std::pair{fold * 1.5, drop + 2}, std::pair{fold * 1.5, s.h - 2},
              std::pair{2.0, s.h - 2}, std::pair{fold * 0.45, s.h / 2 + drop / 2}})
            cairo_line_to(s.canvas, x, y);
        cairo_close_path(s.canvas);
        solid(s.canvas, darker(color, 0.25), {.line = 3, .depth = 0.06});
    }
    roundBox(s.canvas, fold, 2, s.w - 2 * fold, s.h - drop - 2, 5);
    solid(s.canvas, color, {.line = 3, .depth = 0.08});
}

/// A round badge.
void disc(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "gold");
    const double r = std::min(s.w, s.h) / 2 * step.number("size", 100) / 100 - 2;
    const double x = s.w * step.number("x", 50) / 100, y = s.h * step.number("y", 50) / 100;
    cairo_arc(s.canvas, x, y, r, 0, 2 * M_PI);
    solid(s.canvas, color, {.line = step.number("line", 3.5), .depth = 0.07});
    if (step.option("inner") == "") return;
    cairo_arc(s.canvas, x, y, r * 0.78, 0, 2 * M_PI);
    solid(s.canvas, ink(step, "inner", "cream"), {.line = 2, .depth = 0.05});
}

/// A flat plate to stand on.
void plate(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "cream");
    for (const auto& [lower, ink] :
         {std::pair{0.0, edge(color)}, {0.0, darker(color, 0.3)}, {0.12, color}}) {
        const double rim = ink.r == edge(color).r ? 0 : 3;
        const Keep keep(s.canvas);
        // At a height of 100 the face, with 0.12, is centred at 44 and reaches from 3 to 85, while
        // the darker layer goes down to 97: the 12 between them are the plate's thickness.
        cairo_translate(s.canvas, s.w / 2, s.h * (0.5 - lower / 2));
        cairo_scale(s.canvas, s.w / 2 - rim, s.h * (0.5 - lower / 2) - rim);
        cairo_arc(s.canvas, 0, 0, 1, 0, 2 * M_PI);
        use(s.canvas, ink);
        cairo_fill(s.canvas);
    }
}

/// The filling of a progress bar, or with "hollow" the groove in which it lies.
void bar(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "green");
    const double r = std::min(s.w, s.h) / 2;
    if (step.word(1) == "hollow") {
        fillBox(s.canvas, 0, 0, s.w, s.h, r, edge(color));
        fillBox(s.canvas, 2.5, 2.5, s.w - 5, s.h - 5, r - 2, darker(color, 0.45));
        return;
    }
    fillBox(s.canvas, 0, 0, s.w, s.h, r, darker(color, 0.2));
    if (s.w >= s.h) {
        fillBox(s.canvas, 0, 0, s.w, s.h * 0.78, r, color);
        fillBox(s.canvas, r * 0.6, s.h * 0.18, s.w - r * 1.2, s.h * 0.2, s.h * 0.1,
                lighter(color, 0.55));
    } else {
        fillBox(s.canvas, 0, 0, s.w * 0.78, s.h, r, color);
    }
}

// ---- light -------------------------------------------------------------------------------------

void glow(Stage& s, const Step& step) {
    const Ink color = faded(ink(step, 0, "yellow"), step.number("alpha", 0.9));
    const Keep keep(s.canvas);
    cairo_translate(s.canvas, s.w * step.number("x", 50) / 100, s.h * step.number("y", 50) / 100);
    cairo_scale(s.canvas, s.w / 2, s.h / 2);
    useGlow(s.canvas, 0, 0, 1, color, faded(color, 0));
    cairo_paint(s.canvas);
}

/// Rays around the middle that fade outwards.
void rays(Stage& s, const Step& step) {
    const Ink color = faded(ink(step, 0, "yellow"), step.number("alpha", 0.7));
    const int count = int(step.number("n", 12));
    const double reach = std::max(s.w, s.h) / 2;
    cairo_new_path(s.canvas);
    for (int i = 0; i < count; ++i) {
        // Half of every step is ray and half is gap: 12 rays have steps of 30 degrees and are 15
        // wide. The arcs lie at 1.5 times the reach, where the glow has already faded out, so
        // their ends can't be seen.
        const double angle = 2 * M_PI * i / count, half = M_PI / count * 0.5;
        cairo_move_to(s.canvas, s.w / 2, s.h / 2);
        cairo_arc(s.canvas, s.w / 2, s.h / 2, reach * 1.5, angle - half, angle + half);
        cairo_close_path(s.canvas);
    }
    useGlow(s.canvas, s.w / 2, s.h / 2, reach, color, faded(color, 0));
    cairo_fill(s.canvas);
}

/// A soft circle of light, white along its middle.
void hoop(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "yellow");
    const Ink middle = lighter(color, step.number("white", 0.6));
    const double r = std::min(s.w, s.h) * 0.42;
    for (const auto& [width, alpha] : {std::pair{0.14, 0.25}, {0.08, 0.45}, {0.035, 1.0}}) {
        cairo_arc(s.canvas, s.w / 2, s.h / 2, r, 0, 2 * M_PI);
        cairo_set_line_width(s.canvas, s.h * width);
        use(s.canvas, faded(width < 0.05 ? middle : color, alpha));
        cairo_stroke(s.canvas);
    }
}

/// Light that falls from above.
void beam(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "yellow");
    // One gradient gives the colour and its fading to the sides, the other is a mask of which only
    // the alpha counts; in the middle they give 0.95 * 0.9 = 0.855. The stops are set directly, so
    // the stage's light doesn't tint them.
    cairo_pattern_t* const across = cairo_pattern_create_linear(0, 0, s.w, 0);
    for (const auto& [at, alpha] :
         {std::pair{0.0, 0.0}, {0.35, 0.6}, {0.5, 0.95}, {0.65, 0.6}, {1.0, 0.0}})
        cairo_pattern_add_color_stop_rgba(across, at, color.r, color.g, color.b, alpha);
    cairo_pattern_t* const along = cairo_pattern_create_linear(0, 0, 0, s.h);
    for (const auto& [at, alpha] : {std::pair{0.0, 0.0}, {0.5, 0.9}, {1.0, 0.3}})
        cairo_pattern_add_color_stop_rgba(along, at, 0, 0, 0, alpha);
    cairo_set_source(s.canvas, across);
    cairo_mask(s.canvas, along);
    cairo_pattern_destroy(across);
    cairo_pattern_destroy(along);
}

/// What a blade leaves in the air.
void crescent(Stage& s, const Step& step) {
    const Ink color = ink(step, 0, "white");
    const double r = s.h * 0.46;
    for (const auto& [thick, ink] :
         {std::pair{0.2, faded(color, 0.5)}, {0.1, lighter(color, 0.8)}}) {
        // The second arc is the first one moved down and right and run backwards, which closes a
        // sickle at the upper left. Moving by 0.7 along both axes makes about 0.99 along the
        // diagonal, so the width comes close to thick times the height.
        const double aside = s.h * thick * 0.7;
        cairo_new_path(s.canvas);
        cairo_arc(s.canvas, s.w / 2, s.h / 2, r, M_PI * 0.75, M_PI * 1.5);
        cairo_arc_negative(s.canvas, s.w / 2 + aside, s.h / 2 + aside, r, M_PI * 1.5, M_PI * 0.75);
        cairo_close_path(s.canvas);
        use(s.canvas, ink);
        cairo_fill(s.canvas);
    }
}

// ---- things ------------------------------------------------------------------------------------

void place(Stage& s, const Step& step, const Colors& colors, double size) {
    const double side = std::min(s.w, s.h) * step.number("size", size) / 100;
    const Keep keep(s.canvas);
    // The origin moves to the motif's centre first, so it turns and flips around itself; the flip
    // comes last and thus acts before the turn. x and y are percentages of the sides, size one of
    // the smaller side.
    cairo_translate(s.canvas, s.w * step.number("x", 50) / 100, s.h * step.number("y", 50) / 100);
    cairo_rotate(s.canvas, step.number("turn", 0) * M_PI / 180);
    if (step.option("flip") == "x") cairo_scale(s.canvas, -1, 1);
    s.motifs.draw(s.canvas, motifOf(s.motifs, step), colors, -side / 2, -side / 2, side,
                  std::min(side * 0.036, 5.0));
}

/// A motif: "icon sword steel size=60". With "natural", a flame stays orange whatever the colour.
void icon(Stage& s, const Step& step) {
    std::string color = step.word(1, "orange");
    if (step.word(2) == "natural") color = s.motifs.naturalColor(motifOf(s.motifs, step), color);
    place(s, step,
          Colors({{"main", PLAIN[color]},
                  {"second", ink(step, "second", "gold")},
                  {"none", ink(step, "none", "cream")}}),
          84);
}

/// Ten small motifs side by side, to be shown in part.
void gauge(Stage& s, const Step& step) {
    const Colors colors({{"main", ink(step, 1, "gold")}});
    // Each stands in the middle of a tenth: at 500 x 40 the fourth begins at 150 + (50 - 40) / 2 =
    // 155. The word goes to draw() without motifOf, so no other motif is looked for.
    for (int i = 0; i < 10; ++i)
        s.motifs.draw(s.canvas, step.word(0), colors, s.w * i / 10 + (s.w / 10 - s.h) / 2, 0, s.h);
}

/// A thing with a name: the name decides what it is and of what it is made, its quality the rest.
void item(Stage& s, const Step& step) {
    if (step.word(1) == "q7") {
        const Ink color = PLAIN["q7"];
        useGlow(s.canvas, s.w / 2, s.h / 2, s.w / 2, faded(color, 0.8), faded(color, 0));
        cairo_paint(s.canvas);
    }
    place(s, step, colorsOf(step.word(0), step.word(1, "q1")), 92);
}

/// Names as they stand in file names become words: "guild_pve" is "Guild Pve". What is written in
/// words stays.
std::string readable(std::string text) {
    if (text.find(' ') != std::string::npos) return text;
    bool first = true;
    for (char& letter : text) {
        if (letter == '_') letter = ' ';
        if (first) letter = char(std::toupper(static_cast<unsigned char>(letter)));
        first = letter == ' ';
    }
    return text;
}

void write(Stage& s, const Step& step) {
    const std::string text = readable(step.word(0));
    Lettering how{
        .face = step.option("face") == "plain"    ? Face::Plain
                : step.option("face") == "number" ? Face::Number
                                                  : Face::Title,
        .size = step.number("size", s.h * 0.62),
        .ink = ink(step, 1, "white"),
        .outline = step.option("edge") == "none" ? Ink{0, 0, 0, 0} : ink(step, "edge", "#6B3A2A"),
        .line = step.number("line", std::max(2.0, s.h * 0.05)),
        .bottom = step.option("bottom") == "" ? Ink{0, 0, 0, 0} : ink(step, "bottom", "gold")};
    const double room = s.w * step.number("width", 96) / 100;
    // Shrinks a text that is too wide and never enlarges one: 360 wide in a room of 288 gets 0.8
    // of its size. The line keeps its width, so the result only comes near the room.
    if (const double width = textWidth(text, how) + how.line * 2; width > room)
        how.size *= room / width;
    letter(s.canvas, text, s.w * step.number("x", 50) / 100, s.h * step.number("y", 50) / 100, how);
}

/// Cells of the given size for the characters from "0" on; "glyphs" names what stands in them.
void digits(Stage& s, const Step& step) {
    const std::string glyphs = step.option("glyphs", "0123456789+");
    const double cell = s.w / double(glyphs.size());
    Lettering how{.face = Face::Number,
                  .size = s.h * 1.06,
                  .ink = ink(step, 0, "white"),
                  .outline = ink(step, "edge", "#6B3A2A"),
                  .line = std::max(1.2, s.h * 0.055),
                  .bottom = step.count() > 1 ? ink(step, 1, "gold") : Ink{0, 0, 0, 0}};
    // By how much a glyph could be widened to fill its cell; below 1 it is too wide. It sees how
    // by reference, so calls after the size has changed measure the new size.
    const auto room = [&](const std::string& glyph) {
        return (cell + how.line * 0.6) / (textWidth(glyph, how) + how.line);
    };
    // Shrinks the font when the zero doesn't fit. With a cell of 40, a line of 2 and a zero of 30,
    // room gives 41.2 / 32 = 1.29: the size stays, and the stretch below becomes 1.29.
    how.size *= std::min(1.0, room("0"));
    // Wide cells have wide digits, or a number would fall apart.
    const double stretch = std::clamp(room("0"), 1.0, 1.35);
    for (size_t i = 0; i < glyphs.size(); ++i) {
        // The font's own zero has a dot, which makes it an 8 where it is small.
        const std::string glyph = glyphs[i] == '0' ? "O" : glyphs.substr(i, 1);
        const Keep keep(s.canvas);
        cairo_rectangle(s.canvas, cell * double(i), 0, cell, s.h);
        cairo_clip(s.canvas);
        cairo_translate(s.canvas, cell * (double(i) + 0.5), 0);
        cairo_scale(s.canvas, std::min(stretch, room(glyph)), 1);
        letter(s.canvas, glyph, 0, s.h / 2, how);
    }
}

// ---- finishing touches -------------------------------------------------------------------------

/// Changes every pixel of what is drawn so far.
void eachPixel(Stage& s, const std::function<void(uint8_t*, int, int)>& change) {
    // pixels() flushes what cairo holds back, and marking the surface dirty afterwards tells cairo
    // that its memory has changed. Clip, shift and light of the context don't apply here: x and y
    // count the canvas's own pixels.
    auto* pixels = const_cast<uint8_t*>(s.canvas.pixels());
    for (int y = 0; y < s.canvas.height(); ++y)
        for (int x = 0; x < s.canvas.width(); ++x)
            change(pixels + y * s.canvas.stride() + x * 4, x, y);
    cairo_surface_mark_dirty(cairo_get_target(s.canvas));
}

void grey(Stage& s, const Step&) {
    eachPixel(s, [](uint8_t* pixel, int, int) {
        // The weights for blue, green and red add up to 256, which the shift takes out again. Pure
        // red gives 255 * 77 >> 8 = 76, and the 7 to 1 mix leaves 98 of red and 66 of the others.
        // No part rises above the strongest one, so premultiplied values stay within alpha.
        const int light = (pixel[0] * 29 + pixel[1] * 150 + pixel[2] * 77) >> 8;
        for (int part = 0; part < 3; ++part) pixel[part] = uint8_t((light * 7 + pixel[part]) / 8);
    });
}

/// Fades out towards one side.
void fade(Stage& s, const Step& step) {
    const std::string side = step.word(0, "right");
    eachPixel(s, [&](uint8_t* pixel, int x, int y) {
        const double across = x / s.w, down = y / s.h;
        const double part = side == "right"   ? 1 - across
                            : side == "left"  ? across
                            : side == "sides" ? 1 - std::abs(across * 2 - 1)
                            : side == "top"   ? down
                                              : 1 - down;
        // At the default speed, a fade to one side leaves the first 37.5 percent whole, since 1.6
        // * 0.625 = 1, and falls to 0 at the far edge. Colours shrink together with alpha because
        // they are premultiplied.
        const double keep = std::clamp(part * step.number("speed", 1.6), 0.0, 1.0);
        for (int i = 0; i < 4; ++i) pixel[i] = uint8_t(pixel[i] * keep);
    });
}

/// Rounds off the corners of what is drawn so far.
void rounded(Stage& s, const Step& step) {
    // Keeps what is drawn only where the box covers it and clears the rest. The operator belongs
    // to the saved state, so drawPicture's Keep resets it for the next step.
    cairo_set_operator(s.canvas, CAIRO_OPERATOR_DEST_IN);
    fillBox(s.canvas, 0, 0, s.w, s.h, step.number("r", 14), {1, 1, 1, 1});
}

// The names that recipes use, which differ from some functions: "text" is write and "round" is
// rounded. A painter of this file must be entered here to be found.
const std::map<std::string, Painter> STEPS = {
    {"window", window}, {"fill", fill},     {"box", box},       {"button", button},
    {"panel", panel},   {"card", card},     {"slot", slot},     {"bubble", bubble},
    {"frame", frame},   {"ribbon", ribbon}, {"disc", disc},     {"bar", bar},
    {"glow", glow},     {"hoop", hoop},     {"beam", beam},     {"crescent", crescent},
    {"rays", rays},     {"icon", icon},     {"item", item},     {"gauge", gauge},
    {"plate", plate},   {"text", write},    {"digits", digits}, {"grey", grey},
    {"fade", fade},     {"round", rounded}, {"light", light}};

}  // namespace

Canvas drawPicture(const Recipe& recipe, const Motifs& motifs) {
    Canvas canvas(recipe.width, recipe.height);
    Stage stage{canvas, motifs, double(recipe.width), double(recipe.height)};
    for (const Step& step : recipe.steps) {
        Painter painter = nullptr;
        // The search goes on after a hit, so when several tables hold a name the last one wins.
        for (const auto* steps : {&STEPS, &SCENERY_STEPS, &CHART_STEPS, &FIGURE_STEPS})
            if (const auto known = steps->find(step.name()); known != steps->end())
                painter = known->second;
        if (!painter) throw std::invalid_argument("unknown step " + step.name());
        // Ends clips, shifts and operators with the step. What a step changes in the stage, and
        // the light, lasts for the following ones.
        const Keep keep(canvas);
        cairo_translate(canvas, -stage.x, 0);
        painter(stage, step);
    }
    return canvas;
}

}  // namespace art
