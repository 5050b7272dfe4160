#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Pictures.h"

namespace art {

/// A body put together from motifs after the words of a step: "figure ears=cat skin=#F5EDE0 …".
/// Everybody has the same bones, so that all can do the same things.
class Figure {
public:
    /// Larger pictures need finer parts: so many times as fine.
    Figure(const Step& look, const Motifs& motifs, double fine = 1);

    /// Everything at rest, the head alone if wished, as large as fits an area. It stands on the
    /// area's floor, or floats where that brings its eyes to a given height.
    void draw(cairo_t* c, double width, double height, bool headOnly,
              std::optional<double> eyeHeight = {}) const;

    /// The three files of a skeleton: bones, parts and actions; the regions of the picture; and
    /// the picture.
    std::string skeleton() const;
    std::string atlas() const;
    Canvas picture() const;

private:
    /// A piece of the figure, cut to what is drawn; its place is that of its middle.
    struct Part {
        std::string slot, name, bone;
        Canvas canvas;
        double x, y;
        bool shown;
        int left = 0, top = 0;  // in the picture of all
    };
    struct Bone {
        std::string name, parent;
        double x, y, rotation = 0;
    };

    std::string option(const std::string& name, const std::string& otherwise) const;
    void addBones();
    void addBehind();
    void addBody();
    void addHead();
    void addHeld();
    using Look = std::vector<std::string>;  ///< motifs over one another
    void add(const std::string& slot, const std::string& bone, const std::vector<Look>& looks,
             double size, double x, double y);
    cairo_matrix_t place(const std::string& bone) const;
    void pack();

    const Step& look_;
    const Motifs& motifs_;
    double fine_;
    Colors colors_;
    std::vector<Bone> bones_;
    std::vector<Part> parts_;
    int height_ = 1;
};

/// A thing that a figure may wear in a slot: "weapon", "weapon_sub", "wing" or "hat". All things of
/// a slot are drawn so that the same place fits them. As a step: "worn hat "Candle Crown" q4".
Canvas drawWorn(const Step& step, const Motifs& motifs);
Canvas drawWorn(const std::string& slot, const std::string& motif, const Colors& colors,
                const Motifs& motifs, double fine = 1);

}  // namespace art
