/*
 * Finds colours by name and draws the basic marks with cairo: solid shapes, fades, boxes and
 * letters. A name runs through Colors to an Ink; the ink is tinted by the Light that hangs on the
 * context and then becomes cairo's source, so callers pass colours as in daylight. Canvas owns the
 * surface and the context on which this works and frees both. Fonts are opened by each thread at
 * first use and kept.
 */
#include "Paint.h"

#include <cairo-ft.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <sstream>
#include <stdexcept>
#include <utility>

#include "Jpeg.h"
#include "Png.h"

namespace art {

namespace {

const Ink DARK = {0.23, 0.13, 0.20, 1};  // towards which all outlines lean

/// Colours that every motif may name.
const std::map<std::string, std::string, std::less<>> COMMON = {
    {"white", "#FFFDF6"},       {"cream", "#FFF0D2"},        {"black", "#3A2A38"},
    {"grey", "#A9A6B4"},        {"steel", "#C4D0DE"},        {"iron", "#7E8AA0"},
    {"gold", "#FFC845"},        {"copper", "#D0703F"},       {"wood", "#A9703F"},
    {"bark", "#7A5238"},        {"leather", "#B5714A"},      {"paper", "#F7E6BE"},
    {"red", "#E8604C"},         {"orange", "#F79A3E"},       {"yellow", "#FFD95A"},
    {"green", "#7CBF5A"},       {"leaf", "#5FA54E"},         {"blue", "#5AA3DE"},
    {"sky", "#A8DCF5"},         {"purple", "#A878D8"},       {"pink", "#F79BB2"},
    {"skin", "#FFDDBF"},        {"glass", "#CDEBF2"},        {"stone", "#B9B0A8"},
    {"amber", "#F0902E"},       {"willow", "#9CC86A"},       {"thistle", "#B78AD6"},
    {"clay", "#AD7662"},        {"tin", "#98A4B0"},          {"bronze", "#9C6B3A"},
    {"silver", "#D3DCE8"},      {"moonsilver", "#AEB9F2"},   {"honey", "#FFCB45"},
    {"moonmilk", "#93DEE0"},    {"clockwork", "#B79B4C"},    {"starlight", "#7FACFF"},
    {"dawn", "#FFB59A"},        {"everlight", "#FFF2A6"},    {"sunamber", "#FFD060"},
    {"shadow", "#6A6490"},      {"raven", "#5D5A78"},        {"midnight", "#545A9A"},
    {"violet", "#A57BE0"},      {"golden", "#FFC845"},       {"winter", "#BFE3F5"},
    {"autumn", "#E8924A"},      {"spring", "#A6D66E"},       {"summer", "#FFD95A"},
    {"storm", "#7E8AC8"},       {"ginger", "#F0A860"},       {"mint", "#9ADBC0"},
    {"moon", "#CFD8FF"},        {"night", "#454A7C"},        {"ink", "#3A2A38"},
    {"aurora", "#6FDDB0"},      {"cogwheel", "#B79B4C"},     {"daybreaker", "#FFB59A"},
    {"horizon", "#F58A5A"},     {"ironfeather", "#7E8AA0"},  {"nocturnes", "#6A64C0"},
    {"pendulum", "#C9A24A"},    {"storykeepers", "#C9606A"}, {"swallow", "#4F6AB0"},
    {"thistledown", "#C9A8E8"}, {"windcatcher", "#8FD0F0"}};

/// "q3" is the colour of the third quality, "n17" one of many for things that only have a number.
const std::map<std::string, std::vector<const char*>, std::less<>> SERIES = {
    {"q", {"#E2CFAE", "#F0E2C4", "#8CCB63", "#62AEEA", "#B586E3", "#F7A144", "#EC6A55", "#FFD04F"}},
    {"n",
     {"#F2A33A", "#6DB6E8", "#8CC663", "#EE7F6A", "#B58BE0", "#F3BE4A", "#5FC4B8", "#F08FB0",
      "#9AA8E8", "#C99A6B", "#E8965A"}}};

}  // namespace

Ink mix(Ink a, Ink b, double part) {
    const auto between = [part](double x, double y) { return x + (y - x) * part; };
    return {between(a.r, b.r), between(a.g, b.g), between(a.b, b.b), between(a.a, b.a)};
}
Ink lighter(Ink ink, double part) { return mix(ink, {1, 0.99, 0.93, ink.a}, part); }
/// Shade is browner for warm colours and bluer for cold ones.
Ink darker(Ink ink, double part) {
    return mix(ink, {ink.r * 0.45 + 0.1, ink.g * 0.36 + 0.05, ink.b * 0.4 + 0.1, ink.a}, part);
}
// DARK is opaque and its alpha is mixed in as well: an ink with alpha 0.5 gets an outline with
// 0.775.
Ink edge(Ink ink) { return mix({ink.r * 0.45, ink.g * 0.4, ink.b * 0.45, ink.a}, DARK, 0.55); }
Ink faded(Ink ink, double alpha) { return {ink.r, ink.g, ink.b, ink.a * alpha}; }

Ink hex(std::string_view text) {
    const bool known = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                       text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
    if (!known) throw std::invalid_argument("not a colour: " + std::string(text));
    // Two digits from a place, as 0 to 1. In "#RRGGBB" place 7 is the end of the text, so alpha
    // becomes 1.
    const auto part = [&](size_t at) {
        return at < text.size() ? std::stoi(std::string(text.substr(at, 2)), nullptr, 16) / 255.0
                                : 1.0;
    };
    return {part(1), part(3), part(5), part(7)};
}

bool Colors::known(std::string_view word) { return COMMON.contains(word); }

// Signs are peeled off from the end, one per call: "red+-" is a lighter red made darker. Own names
// come before the common ones, so a drawing can give "gold" another meaning. What no rule matches
// ends in hex(), which throws for unknown words and for an empty name.
Ink Colors::operator[](std::string_view name) const {
    if (name.ends_with('+')) return lighter((*this)[name.substr(0, name.size() - 1)]);
    if (name.ends_with('-')) return darker((*this)[name.substr(0, name.size() - 1)]);
    if (const auto own = own_.find(std::string(name)); own != own_.end()) return own->second;
    if (const auto known = COMMON.find(name); known != COMMON.end()) return hex(known->second);
    if (name.starts_with('~')) {  // one of many for things that only have a name
        const auto& many = SERIES.find("n")->second;
        size_t sum = 0;
        // The tilde counts too: "~a" gives 126 * 31 + 97 = 4003, and 4003 % 11 = 10 takes the last
        // colour.
        for (const char letter : name) sum = sum * 31 + size_t(letter);
        return hex(many[sum % many.size()]);
    }
    // The number is an index from 0 that wraps round: "q3" takes the fourth entry, "n17" entry 17
    // % 11 = 6. The "0" in front makes a bare "q" count as 0, where std::stoul would throw on an
    // empty text.
    for (const auto& [prefix, colors] : SERIES)
        if (name.starts_with(prefix) && name.find_first_not_of("0123456789", 1) == name.npos)
            return hex(colors[std::stoul("0" + std::string(name.substr(1))) % colors.size()]);
    return hex(name);
}

// ---- the canvas --------------------------------------------------------------------------------

Canvas::Canvas(int width, int height)
    : width_(width),
      height_(height),
      surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)),
      cairo_(cairo_create(surface_)) {
    cairo_set_line_join(cairo_, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cairo_, CAIRO_LINE_CAP_ROUND);
}

// The other canvas is left with null pointers, which its destructor skips; otherwise both would
// free the same surface.
Canvas::Canvas(Canvas&& other) noexcept
    : width_(other.width_),
      height_(other.height_),
      surface_(std::exchange(other.surface_, nullptr)),
      cairo_(std::exchange(other.cairo_, nullptr)) {}

Canvas::~Canvas() {
    if (cairo_) cairo_destroy(cairo_);
    if (surface_) cairo_surface_destroy(surface_);
}

// Flushing first makes cairo finish what it still holds back. The memory belongs to the surface
// and ends with the canvas.
const uint8_t* Canvas::pixels() const {
    cairo_surface_flush(surface_);
    return cairo_image_surface_get_data(surface_);
}
int Canvas::stride() const { return cairo_image_surface_get_stride(surface_); }

void Canvas::draw(const Canvas& other, double x, double y, double scale, double alpha) {
    const Keep keep(cairo_);
    cairo_translate(cairo_, x, y);
    cairo_scale(cairo_, scale, scale);
    cairo_set_source_surface(cairo_, other.surface_, 0, 0);
    cairo_paint_with_alpha(cairo_, alpha);
}

std::string Canvas::encoded(bool jpeg) const {
    if (jpeg) return encodeJpeg(pixels(), width_, height_, stride());
    return encodePng(pixels(), width_, height_, stride());
}

// ---- the pen -----------------------------------------------------------------------------------

namespace {

const cairo_user_data_key_t LIGHT{};

Ink seen(cairo_t* c, Ink ink) {
    const Light* const light = lightOn(c);
    if (!light) return ink;
    return {ink.r * light->color.r, ink.g * light->color.g, ink.b * light->color.b, ink.a};
}

}  // namespace

// Cairo stores the bare pointer and frees nothing. User data is not part of what cairo_save keeps,
// so a light set inside a Keep goes on after it.
void useLight(cairo_t* c, const Light* light) {
    cairo_set_user_data(c, &LIGHT, const_cast<Light*>(light), nullptr);
}
const Light* lightOn(cairo_t* c) { return static_cast<Light*>(cairo_get_user_data(c, &LIGHT)); }

void use(cairo_t* c, Ink ink) {
    ink = seen(c, ink);
    cairo_set_source_rgba(c, ink.r, ink.g, ink.b, ink.a);
}

void roundBox(cairo_t* c, double x, double y, double w, double h, double radius) {
    const double r = std::min({radius, w / 2, h / 2});
    // Without a new sub-path, cairo would draw a line from the current point to the first corner.
    // What is already in the path stays.
    cairo_new_sub_path(c);
    cairo_arc(c, x + w - r, y + r, r, -M_PI / 2, 0);
    cairo_arc(c, x + w - r, y + h - r, r, 0, M_PI / 2);
    cairo_arc(c, x + r, y + h - r, r, M_PI / 2, M_PI);
    cairo_arc(c, x + r, y + r, r, M_PI, M_PI * 1.5);
    cairo_close_path(c);
}

namespace {

void useStops(cairo_t* c, cairo_pattern_t* pattern, Ink from, Ink to) {
    from = seen(c, from), to = seen(c, to);
    cairo_pattern_add_color_stop_rgba(pattern, 0, from.r, from.g, from.b, from.a);
    cairo_pattern_add_color_stop_rgba(pattern, 1, to.r, to.g, to.b, to.a);
    cairo_set_source(c, pattern);
    cairo_pattern_destroy(pattern);
}

}  // namespace

void useFade(cairo_t* c, double top, double bottom, Ink from, Ink to) {
    useStops(c, cairo_pattern_create_linear(0, top, 0, bottom), from, to);
}

void useGlow(cairo_t* c, double x, double y, double radius, Ink middle, Ink rim) {
    useStops(c, cairo_pattern_create_radial(x, y, 0, x, y, radius), middle, rim);
}

// Filling empties the path, so a copy serves the later passes. First comes the shade over the
// whole shape, then the same shape in its own colour, moved up and to the left and clipped to the
// original, which leaves a darker band at the lower right. A box of 100 x 50 with depth 0.14 moves
// by 7 up and 4.2 aside.
void solid(cairo_t* c, Ink ink, const Solid& how) {
    cairo_path_t* path = cairo_copy_path(c);
    double left, top, right, bottom;
    cairo_fill_extents(c, &left, &top, &right, &bottom);
    use(c, how.flat ? ink : darker(ink, 0.2));
    cairo_fill(c);
    if (!how.flat) {
        const Keep keep(c);
        cairo_append_path(c, path);
        cairo_clip(c);
        const double depth = std::min(right - left, bottom - top) * how.depth;
        cairo_matrix_t m;
        cairo_get_matrix(c, &m);  // the light comes from the left also in what is mirrored
        // A mirrored matrix has a negative determinant: after cairo_scale(c, -1, 1), xx * yy is -1
        // and xy * yx is 0, so the shift goes to +x, which is left on the picture.
        cairo_translate(c, m.xx * m.yy < m.xy * m.yx ? depth * 0.6 : -depth * 0.6, -depth);
        cairo_append_path(c, path);
        use(c, ink);
        cairo_fill(c);
    }
    if (how.line > 0) {
        cairo_append_path(c, path);
        cairo_set_line_width(c, how.line);
        use(c, how.soft ? darker(ink, 0.4) : edge(ink));
        cairo_stroke(c);
    }
    cairo_path_destroy(path);
}

// ---- letters -----------------------------------------------------------------------------------

namespace {

// In the order of Face, whose value is the index here and in Library::faces; a new face needs a
// place in both.
const char* const FONT_FILES[] = {"/usr/share/fonts/truetype/leckerli-one/LeckerliOne-Regular.ttf",
                                  "/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf",
                                  "/usr/share/fonts/opentype/dosis/Dosis-ExtraBold.otf"};

/// FreeType faces may not be shared between threads, so each thread opens its own.
void setFace(cairo_t* c, const Lettering& how) {
    struct Library {
        Library() { FT_Init_FreeType(&library); }
        FT_Library library = nullptr;
        cairo_font_face_t* faces[3] = {};
    };
    thread_local Library own;
    // A reference to the slot, so the face opened below stays for later calls. The FT_Face isn't
    // closed, because cairo's face goes on using it. When opening fails, the slot stays null and
    // the next call tries again.
    cairo_font_face_t*& face = own.faces[int(how.face)];
    if (!face) {
        FT_Face opened;
        if (FT_New_Face(own.library, FONT_FILES[int(how.face)], 0, &opened))
            throw std::runtime_error(std::string("no font ") + FONT_FILES[int(how.face)]);
        face = cairo_ft_font_face_create_for_ft_face(opened, 0);
    }
    cairo_set_font_face(c, face);
    cairo_set_font_size(c, how.size);
}

}  // namespace

double textWidth(const std::string& text, const Lettering& how) {
    thread_local const Canvas scratch(1, 1);
    setFace(scratch, how);
    cairo_text_extents_t extents;
    cairo_text_extents(scratch, text.c_str(), &extents);
    return extents.x_advance + how.line;
}

void letter(cairo_t* c, const std::string& text, double x, double y, const Lettering& how) {
    const Keep keep(c);
    setFace(c, how);
    cairo_font_extents_t font;
    cairo_font_extents(c, &font);
    cairo_text_extents_t extents;
    cairo_text_extents(c, text.c_str(), &extents);
    // Centres the font's height and not that of the letters, so texts of one size share a baseline
    // whatever letters they have. With ascent 28 and descent 8 it lies 10 below y.
    const double base = y + (font.ascent - font.descent) / 2;
    cairo_move_to(c, x - extents.x_advance / 2, base);
    cairo_text_path(c, text.c_str());
    if (how.line > 0) {
        // The stroke is centred on the contour and the filling then covers its inner half, so
        // twice the width leaves how.line outside.
        cairo_set_line_width(c, how.line * 2);
        use(c, how.outline);
        cairo_stroke_preserve(c);
    }
    if (how.bottom.a > 0)
        useFade(c, base - font.ascent * 0.75, base, how.ink, how.bottom);
    else
        use(c, how.ink);
    cairo_fill(c);
}

}  // namespace art
