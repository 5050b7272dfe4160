#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "Paint.h"

namespace art {

/// Words in small letters, without what is no letter; "of" and a colon begin a new group, for what
/// stands before them says what a thing is.
std::vector<std::vector<std::string>> wordGroups(const std::string& text);

/// Things drawn as lists of shapes in the files of `res/art/motifs`, each in a box of 100 x 100.
/// The words behind a motif's name are others that it stands for; "=red" is its natural colour.
class Motifs {
public:
    /// Reads all files of the folder; throws when one can't be understood.
    void load(const std::string& folder);
    bool has(const std::string& name) const;
    /// The motif that a name in words speaks of ("Refining Scroll: Tin" is a scroll), or "".
    std::string find(const std::string& text) const;
    std::string naturalColor(const std::string& name, const std::string& otherwise) const;
    /// Draws one into a box of so many pixels, its top left at (x, y), with outlines of some width.
    void draw(cairo_t* c, const std::string& name, const Colors& colors, double x, double y,
              double size, double line = 0) const;

    /// The names and texts that this thread has looked up since the last call.
    static std::set<std::string> takeLookUps();
    /// A hash of what looking up this name or text leads to.
    uint64_t stampOf(const std::string& lookUp) const;

private:
    struct Shape {
        std::string color;
        std::vector<std::pair<char, std::vector<double>>> path;
        double line = -1, outline = -1, alpha = 1;
        bool flat = false, inside = false, twin = false, glow = false;
        std::string motif;  // another one, drawn into the box of `path`
    };
    std::string spokenOf(const std::string& text) const;
    /// A line begins a motif, or adds a shape to the one that began last.
    void readLine(const std::string& line, std::string& motif);
    std::string addMotif(const std::string& line);
    Shape parse(const std::string& text) const;
    void drawShape(cairo_t* c, const Shape& shape, const Colors& colors, double line,
                   const Shape*& ground) const;
    static void trace(cairo_t* c, const Shape& shape);

    std::map<std::string, std::vector<Shape>> motifs_;
    std::map<std::string, std::string> words_, naturalColors_;
    std::map<std::string, std::string> sources_;  ///< each motif's lines
};

}  // namespace art
