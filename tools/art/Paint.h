#pragma once

#include <cairo.h>

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// How everything is drawn: flat colours in two tones, lit from the top left, with soft dark
/// outlines of the shape's own colour.
namespace art {

/// Parts from 0 to 1.
struct Ink {
    double r = 1, g = 1, b = 1, a = 1;
};

Ink mix(Ink a, Ink b, double part);
Ink lighter(Ink ink, double part = 0.35);
Ink darker(Ink ink, double part = 0.25);
/// The colour of the line around a shape.
Ink edge(Ink ink);
Ink faded(Ink ink, double alpha);
/// "#RRGGBB" or "#RRGGBBAA"; throws on anything else.
Ink hex(std::string_view text);

/// Names for colours: what a motif calls "main" or "cloth" is decided by whoever draws it. A "+"
/// or "-" behind a name makes it lighter or darker.
class Colors {
public:
    Colors() = default;
    Colors(std::map<std::string, Ink> own) : own_(std::move(own)) {}
    void set(const std::string& name, Ink ink) { own_[name] = ink; }
    /// Whether the word names a colour that all may use.
    static bool known(std::string_view word);
    Ink operator[](std::string_view name) const;

private:
    std::map<std::string, Ink> own_;
};

/// A picture in the making; coordinates are pixels from the top left.
class Canvas {
public:
    Canvas(int width, int height);
    ~Canvas();
    Canvas(Canvas&& other) noexcept;
    Canvas& operator=(Canvas&&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    operator cairo_t*() const { return cairo_; }
    /// Rows of premultiplied blue, green, red, alpha.
    const uint8_t* pixels() const;
    int stride() const;
    void draw(const Canvas& other, double x, double y, double scale = 1, double alpha = 1);
    /// The content as a file, PNG or JPEG by its ending.
    std::string encoded(bool jpeg) const;

private:
    int width_, height_;
    cairo_surface_t* surface_;
    cairo_t* cairo_;
};

/// Saves and restores the state of the pen.
struct Keep {
    explicit Keep(cairo_t* c) : cairo(c) { cairo_save(c); }
    ~Keep() { cairo_restore(cairo); }
    cairo_t* cairo;
};

/// A colour in which everything is seen, and whether the lamps burn in it.
struct Light {
    Ink color = {};
    bool lamps = true;
};
/// Of whatever is drawn from now on. It must live as long as the drawing; null is plain daylight.
void useLight(cairo_t* c, const Light* light);
const Light* lightOn(cairo_t* c);

void use(cairo_t* c, Ink ink);
void roundBox(cairo_t* c, double x, double y, double w, double h, double radius);
/// From the top to the bottom.
void useFade(cairo_t* c, double top, double bottom, Ink from, Ink to);
void useGlow(cairo_t* c, double x, double y, double radius, Ink middle, Ink rim);

struct Solid {
    double line = 4;      ///< of the outline; 0 for none
    bool flat = false;    ///< one tone
    double depth = 0.14;  ///< of the shadow, as a part of the shape's smaller side
    bool soft = false;    ///< a lighter outline, for what stands far away
};
/// Fills the present path as a solid thing, and forgets the path.
void solid(cairo_t* c, Ink ink, const Solid& how = {});

enum class Face { Title, Plain, Number };
struct Lettering {
    Face face = Face::Title;
    double size = 30;
    Ink ink = {};
    Ink outline = {0, 0, 0, 0};
    double line = 0;
    Ink bottom = {0, 0, 0, 0};  ///< the letters fade towards it when it is not transparent
};
double textWidth(const std::string& text, const Lettering& how);
/// Centred at a point.
void letter(cairo_t* c, const std::string& text, double x, double y, const Lettering& how);

}  // namespace art
