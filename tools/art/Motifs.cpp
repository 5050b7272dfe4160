/*
 * Reads motifs, small drawings written as lines of text, finds them by the words of a name and
 * draws them with Cairo. Load sends each line through readLine, which starts a motif with addMotif
 * or adds a shape from parse; parse checks the numbers so that drawing can read them unchecked.
 * Draw maps the motif's box of 100 units to the wanted place and paints its shapes in order,
 * remembering the last solid one as ground for patterns. Has and find also note what was asked,
 * for takeLookUps and stampOf.
 */
#include "Motifs.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "Pictures.h"

namespace art {

// "Sword of the Moon: Relic" gives the groups "sword", "the moon" and "relic". An apostrophe is
// dropped without ending the word, so "giant's" becomes "giants"; digits and other signs end it.
// The space added to the text ends the last word. Groups can be empty.
std::vector<std::vector<std::string>> wordGroups(const std::string& text) {
    std::vector<std::vector<std::string>> groups(1);
    std::string word;
    for (const char letter : text + " ") {
        if (std::isalpha(static_cast<unsigned char>(letter))) {
            word += char(std::tolower(static_cast<unsigned char>(letter)));
        } else if (letter != '\'') {
            if (word == "of")
                groups.emplace_back();
            else if (!word.empty())
                groups.back().push_back(word);
            word.clear();
            if (letter == ':') groups.emplace_back();
        }
    }
    return groups;
}

namespace {

constexpr double BOX = 100;
constexpr double LINE = 3.6;
// From this width on, a line is drawn with an outline of its own.
constexpr double THICK = 6;

using Points = std::vector<double>;

/// A smooth curve through the points.
void spline(cairo_t* c, const Points& p, bool closed) {
    const int n = int(p.size() / 2);
    const auto at = [&](int i) {
        // A closed curve wraps round to find its neighbours, while an open one repeats its end
        // points.
        i = closed ? (i + n) % n : std::clamp(i, 0, n - 1);
        return std::pair{p[size_t(i) * 2], p[size_t(i) * 2 + 1]};
    };
    cairo_move_to(c, p[0], p[1]);
    for (int i = 0; i < (closed ? n : n - 1); ++i) {
        const auto [x0, y0] = at(i - 1);
        const auto [x1, y1] = at(i);
        const auto [x2, y2] = at(i + 1);
        const auto [x3, y3] = at(i + 2);
        // The control points lie a sixth of the distance between a point's neighbours away from
        // it, so the curve passes through each point without a corner. For an open curve with x at
        // 0, 30 and 60, the first piece has its controls at 5 and 20.
        cairo_curve_to(c, x1 + (x2 - x0) / 6, y1 + (y2 - y0) / 6, x2 - (x3 - x1) / 6,
                       y2 - (y3 - y1) / 6, x2, y2);
    }
    if (closed) cairo_close_path(c);
}

// The values are centre, radii and an optional turn in degrees. A unit circle is stretched into
// place; the path keeps its shape when the matrix is restored. A hole runs the other way round, so
// that under Cairo's default winding rule it cancels what surrounds it.
void ellipse(cairo_t* c, const Points& p, bool hole = false) {
    const Keep keep(c);
    cairo_new_sub_path(c);
    cairo_translate(c, p[0], p[1]);
    if (p.size() > 4) cairo_rotate(c, p[4] * M_PI / 180);
    cairo_scale(c, p[2], p[3]);
    (hole ? cairo_arc_negative : cairo_arc)(c, 0, 0, 1, 0, hole ? -2 * M_PI : 2 * M_PI);
    cairo_close_path(c);
}

/// Centre, outer and inner radius, number of points, turn.
void star(cairo_t* c, const Points& p) {
    const int points = int(p[4]);
    // Outer and inner corners alternate, beginning with an outer one straight up: five points make
    // ten corners 36 degrees apart.
    for (int i = 0; i < points * 2; ++i) {
        const double radius = i % 2 ? p[3] : p[2];
        const double angle = (p.size() > 5 ? p[5] : 0) * M_PI / 180 + i * M_PI / points;
        cairo_line_to(c, p[0] + radius * std::sin(angle), p[1] - radius * std::cos(angle));
    }
    cairo_close_path(c);
}

void traceOne(cairo_t* c, char kind, const Points& p) {
    switch (kind) {
        case 'M':
            cairo_move_to(c, p[0], p[1]);
            for (size_t i = 2; i + 1 < p.size(); i += 2) cairo_line_to(c, p[i], p[i + 1]);
            break;
        case 'L':
            for (size_t i = 0; i + 1 < p.size(); i += 2) cairo_line_to(c, p[i], p[i + 1]);
            break;
        case 'C':
            for (size_t i = 0; i + 5 < p.size(); i += 6)
                cairo_curve_to(c, p[i], p[i + 1], p[i + 2], p[i + 3], p[i + 4], p[i + 5]);
            break;
        case 'Z':
            cairo_close_path(c);
            break;
        case 'E':
        case 'O':  // a hole in what was drawn before
            ellipse(c, p, kind == 'O');
            break;
        case 'B':
            roundBox(c, p[0], p[1], p[2], p[3], p.size() > 4 ? p[4] : 0);
            break;
        case 'S':
            // Without a new sub-path the star's first corner would be joined by a line to what was
            // drawn before.
            cairo_new_sub_path(c);
            star(c, p);
            break;
        case 'K':
        case 'V':
            spline(c, p, kind == 'K');
            break;
    }
}

/// The least number of values of each operation.
size_t leastValues(char kind) {
    // The tracing code reads this many values by index without a check, so parse refuses a shape
    // with fewer. A new operation must be added both here and in traceOne.
    switch (kind) {
        case 'M':
        case 'L':
            return 2;
        case 'C':
            return 6;
        case 'Z':
            return 0;
        case 'E':
        case 'O':
        case 'B':
        case 'V':
            return 4;
        case 'S':
            return 5;
        case 'K':
            return 6;
        default:
            throw std::invalid_argument(std::string("unknown operation ") + kind);
    }
}

// Each thread gathers its own questions, so threads that draw at the same time don't mix them up.
thread_local std::set<std::string> lookUps;

}  // namespace

void Motifs::load(const std::string& folder) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        files.push_back(entry.path());
    // The folder is listed in no certain order, but it matters when two motifs claim the same
    // word, as the first one keeps it.
    std::sort(files.begin(), files.end());
    for (const auto& file : files) {
        std::ifstream stream(file);
        std::string motif;
        int number = 0;
        for (std::string line; std::getline(stream, line);) {
            ++number;
            try {
                // The motif's name is carried from line to line within a file and starts empty in
                // the next, so shapes before the first motif of a file are passed over.
                readLine(line, motif);
            } catch (const std::exception& fault) {
                throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": " +
                                         fault.what());
            }
        }
    }
}

void Motifs::readLine(const std::string& line, std::string& motif) {
    if (line.empty() || line[0] == '#') return;
    if (line[0] != ' ') {
        motif = addMotif(line);
    } else if (!motif.empty()) {
        motifs_[motif].push_back(parse(line));
        sources_[motif] += line + "\n";
    }
}

std::string Motifs::addMotif(const std::string& line) {
    std::istringstream words(line);
    std::string name;
    words >> name;
    // A motif named a second time keeps its shapes and gets the new ones added.
    motifs_.try_emplace(name);
    sources_.try_emplace(name, name);
    // A motif's own name overrides an earlier claim to that word, while the further words below
    // yield to one. "gem stone =red" makes both "gem" and "stone" find gem, with red as its
    // natural colour.
    words_[name] = name;
    for (std::string word; words >> word;) {
        if (word[0] == '=') {
            naturalColors_[name] = word.substr(1);
            sources_[name] += word;
        } else {
            words_.emplace(word, name);
        }
    }
    return name;
}

/// "  COLOUR OPTION… : OPERATIONS" or "  use MOTIF : x y size [turn]".
Motifs::Shape Motifs::parse(const std::string& text) const {
    const size_t colon = text.find(':');
    if (colon == text.npos) throw std::invalid_argument("a shape needs a colon");
    Shape shape;
    std::istringstream words(text.substr(0, colon)), path(text.substr(colon + 1));
    words >> shape.color;
    if (shape.color == "use") words >> shape.motif;
    for (std::string word; words >> word;) {
        const size_t equals = word.find('=');
        const std::string name = word.substr(0, equals);
        const double value = equals == word.npos ? 0 : std::stod(word.substr(equals + 1));
        if (name == "line")
            shape.line = value;
        else if (name == "edge")
            shape.outline = value;
        else if (name == "alpha")
            shape.alpha = value;
        else if (name == "flat")
            shape.flat = true;
        else if (name == "in")
            shape.inside = true;
        else if (name == "twin")
            shape.twin = true;
        else if (name == "glow")
            shape.glow = true;
        else
            throw std::invalid_argument("unknown option " + word);
    }
    // The numbers of a "use" have no letter before them, so they are gathered under U, which is
    // not traced but read in drawShape.
    if (!shape.motif.empty()) shape.path.emplace_back('U', Points());
    for (std::string word; path >> word;) {
        // A letter may stand alone or touch its first number: "M10 20" and "M 10 20" are the same.
        if (std::isalpha(static_cast<unsigned char>(word[0]))) {
            shape.path.emplace_back(word[0], Points());
            word.erase(0, 1);
        }
        if (!word.empty()) shape.path.back().second.push_back(std::stod(word));
    }
    for (const auto& [kind, values] : shape.path)
        if (values.size() < (kind == 'U' ? 3 : leastValues(kind)))
            throw std::invalid_argument(std::string("too few numbers for ") + kind);
    return shape;
}

// Returns what this thread asked since the last call and leaves the set empty for the next piece
// of work.
std::set<std::string> Motifs::takeLookUps() { return std::exchange(lookUps, {}); }

uint64_t Motifs::stampOf(const std::string& lookUp) const {
    const auto source = sources_.find(lookUp);
    // The stamp changes when the text leads to another motif, and, if the text is itself a motif's
    // name, also when that motif's lines or colour change.
    const uint64_t stamp = hashOf(spokenOf(lookUp));
    return source == sources_.end() ? stamp : hashOf(source->second, stamp);
}

bool Motifs::has(const std::string& name) const {
    // Questions without an answer are noted too, since a motif added later can change the result.
    lookUps.insert(name);
    return motifs_.contains(name);
}

std::string Motifs::find(const std::string& text) const {
    lookUps.insert(text);
    return spokenOf(text);
}

std::string Motifs::spokenOf(const std::string& text) const {
    // The last word of a group is tried first, as it usually names the thing: "iron sword of fire"
    // tries sword, iron, then fire. A plural is tried as it stands and then without its s. If
    // nothing is known the result is empty.
    for (const auto& group : wordGroups(text))
        for (auto word = group.rbegin(); word != group.rend(); ++word) {
            if (const auto known = words_.find(*word); known != words_.end()) return known->second;
            if (!word->ends_with('s')) continue;
            const auto one = words_.find(word->substr(0, word->size() - 1));
            if (one != words_.end()) return one->second;
        }
    return "";
}

std::string Motifs::naturalColor(const std::string& name, const std::string& otherwise) const {
    const auto known = naturalColors_.find(name);
    return known == naturalColors_.end() ? otherwise : known->second;
}

void Motifs::trace(cairo_t* c, const Shape& shape) {
    for (const auto& [kind, values] : shape.path) traceOne(c, kind, values);
}

void Motifs::draw(cairo_t* c, const std::string& name, const Colors& colors, double x, double y,
                  double size, double line) const {
    // Asking through has also notes the motif, including those that other motifs use.
    if (!has(name)) throw std::runtime_error("no motif " + name);
    const Keep keep(c);
    cairo_translate(c, x, y);
    cairo_scale(c, size / BOX, size / BOX);
    // A given line is a width after scaling: with size 50 a line of 2 becomes 4 units, which the
    // scale halves again. Without one the outline grows and shrinks with the motif.
    const double outline = line > 0 ? line * BOX / size : LINE;
    const Shape* ground = nullptr;
    for (const Shape& shape : motifs_.at(name)) {
        drawShape(c, shape, colors, outline, ground);
        if (!shape.twin) continue;
        const Keep mirrored(c);
        // Mirrors the box about its middle, so x = 20 lands on 80. The ground is traced under the
        // same matrix, so a mirrored pattern stays within the mirrored ground.
        cairo_translate(c, BOX, 0);
        cairo_scale(c, -1, 1);
        drawShape(c, shape, colors, outline, ground);
    }
}

void Motifs::drawShape(cairo_t* c, const Shape& shape, const Colors& colors, double line,
                       const Shape*& ground) const {
    const Keep keep(c);
    if (!shape.motif.empty()) {
        const Points& p = shape.path[0].second;
        // The used motif turns about its own centre: "10 20 40" puts that at 30, 40 and draws from
        // -20. The inner draw has its own ground, so the one here stays as it was.
        cairo_translate(c, p[0] + p[2] / 2, p[1] + p[2] / 2);
        if (p.size() > 3) cairo_rotate(c, p[3] * M_PI / 180);
        return draw(c, shape.motif, colors, -p[2] / 2, -p[2] / 2, p[2]);
    }
    const Ink ink = faded(colors[shape.color], shape.alpha);
    if (shape.inside && ground) {  // patterns lie within the last thing drawn
        // Clipping uses up the path, so the shape's own path starts afresh below.
        trace(c, *ground);
        cairo_clip(c);
    } else if (shape.inside) {  // or, as marks in a face do, within all that is there
        cairo_set_operator(c, CAIRO_OPERATOR_ATOP);
    }
    trace(c, shape);
    if (shape.line >= 0) {
        if (shape.line >= THICK && !shape.inside) {  // thick lines are things with an outline
            // The wider stroke goes underneath: a line of 6 with an outline of 3.6 is first drawn
            // 13.2 wide in the edge colour. The path is kept for the second stroke.
            cairo_set_line_width(c, shape.line + 2 * line);
            use(c, edge(ink));
            cairo_stroke_preserve(c);
        }
        cairo_set_line_width(c, shape.line);
        use(c, ink);
        return cairo_stroke(c);
    }
    if (shape.glow) {
        double left, top, right, bottom;
        cairo_fill_extents(c, &left, &top, &right, &bottom);
        useGlow(c, (left + right) / 2, (top + bottom) / 2, (right - left) / 2, ink, faded(ink, 0));
        return cairo_fill(c);
    }
    // Lines and glows have returned by now, so just filled shapes become the ground for later
    // patterns. The pointer leads into the stored motif and holds while it is drawn.
    if (!shape.inside) ground = &shape;
    // A shape's own "edge" comes first, even at 0; otherwise patterns have no outline and other
    // shapes take the motif's.
    const double outline = shape.outline >= 0 ? shape.outline : shape.inside ? 0 : line;
    solid(c, ink, {.line = outline, .flat = shape.flat || shape.inside});
}

}  // namespace art
