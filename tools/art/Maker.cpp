/*
 * Turns an order into the names and contents of its files, and draws a sheet of many orders at a
 * glance. The ending of the order's name picks a maker from KINDS; the maker reads the recipe, has
 * the picture, figure, book or sound made, and returns everything in memory without writing to
 * disk. The sheet goes its own way through preview, which draws just a picture and lets a failing
 * order drop out.
 */
#include "Maker.h"

#include <algorithm>
#include <iostream>
#include <nlohmann/json.hpp>
#include <optional>

#include "Figure.h"
#include "FlipBook.h"
#include "Sound.h"

namespace art {

namespace {

using Json = nlohmann::ordered_json;

Files makePicture(const Order& order, const Motifs& motifs) {
    const Canvas canvas = drawPicture(Recipe(order.recipe), motifs);
    return {{order.name, canvas.encoded(order.name.ends_with(".jpg"))}};
}

/// A picture of letters side by side, and where each stands in it.
Files makeFont(const Order& order, const Motifs& motifs) {
    const Recipe recipe(order.recipe);
    // The glyphs share the width evenly, in whole pixels: the ten digits in a picture 320 wide get
    // 32 each. Each byte counts as one glyph, so they must be single-byte characters.
    const std::string glyphs = recipe.steps.at(0).option("glyphs", "0123456789");
    const std::string picture = order.name.substr(0, order.name.rfind('.')) + "_fnt.png";
    const int width = recipe.width / int(glyphs.size()), height = recipe.height;
    // The image is named without its folder. If there is no slash, npos + 1 is 0 and the whole
    // name stays.
    Json font = {{"image", picture.substr(picture.rfind('/') + 1)}, {"lineHeight", height}};
    for (size_t i = 0; i < glyphs.size(); ++i)
        font["glyphs"][glyphs.substr(i, 1)] = {int(i) * width, 0, width, height, 0, 0, width};
    return {{picture, drawPicture(recipe, motifs).encoded(false)},
            {order.name + ".json", font.dump()}};
}

/// "particles life=1.2~0.3 gravity=0,-90 startColor=#FFFFFF": a value and how far it varies, two
/// numbers, or a word.
Files makeParticles(const Order& order, const Motifs&) {
    // Tries the text as JSON, then as a list, and keeps it as a word if both fail: "1.2" becomes a
    // number, "0,-90" the list [0,-90], "#FFFFFF" a string. The false makes parse return a
    // discarded value instead of throwing.
    const auto value = [](const std::string& text) -> Json {
        const Json number = Json::parse(text, nullptr, false);
        if (!number.is_discarded()) return number;
        const Json pair = Json::parse("[" + text + "]", nullptr, false);
        return pair.is_discarded() ? Json(text) : pair;
    };
    const Recipe recipe(order.recipe);
    Json style = Json::object();
    for (const auto& [name, text] : recipe.steps.at(0).options()) {
        const size_t wave = text.find('~');
        // Without a wave substr takes the whole text. "1.2~0.3" first stores 1.2 and then wraps it
        // as value 1.2 with variance 0.3.
        style[name] = value(text.substr(0, wave));
        if (wave != text.npos)
            style[name] = {{"value", style[name]}, {"variance", value(text.substr(wave + 1))}};
    }
    return {{order.name + ".json", style.dump()}};
}

/// "sheet 1 2 3_1.jpg": names for pictures that lie beside the sheet.
Files makeSheet(const Order& order, const Motifs& motifs) {
    const Recipe recipe(order.recipe);
    // Both kinds of order end in ".plist", so the first step's name tells them apart.
    if (recipe.steps.at(0).name() == "particles") return makeParticles(order, motifs);
    Json frames = Json::object();
    for (size_t i = 0; i < recipe.steps.at(0).count(); ++i) {
        std::string name = recipe.steps[0].word(i);
        // A word with a dot keeps its own ending: "1" becomes "1.png", "3_1.jpg" stays. Each name
        // stands for itself, as the pictures are files of their own.
        if (name.find('.') == name.npos) name += ".png";
        frames[name] = name;
    }
    return {{order.name + ".json", Json{{"frames", frames}}.dump()}};
}

std::string folderFor(const std::string& name) {  // "Spine/7.figure" fills "Spine/7/7.…"
    const std::string base = name.substr(0, name.rfind('.'));
    // The slash comes along with the last part: "Spine/7" and "/7" make "Spine/7/7". The name must
    // have a folder, since substr throws when there is no slash.
    return base + base.substr(base.rfind('/'));
}

Files makeFigure(const Order& order, const Motifs& motifs) {
    const Recipe recipe(order.recipe);
    const Figure figure(recipe.steps.at(0), motifs);
    const std::string base = folderFor(order.name);
    return {{base + ".json", figure.skeleton()},
            {base + ".atlas", figure.atlas()},
            {base + ".png", figure.picture().encoded(false)}};
}

Files makeFlipBook(const Order& order, const Motifs& motifs) {
    const FlipBook book(Recipe(order.recipe), motifs);
    // The JSON keeps the full name and the sheet changes its ending: "fire.gaf" gives
    // "fire.gaf.json" and "fire.png".
    return {{order.name + ".json", book.file()},
            {order.name.substr(0, order.name.rfind('.')) + ".png", book.picture().encoded(false)}};
}

Files makeSound(const Order& order, const Motifs&) {
    const std::string base = order.name.substr(0, order.name.rfind('.'));
    return {{base + ".ogg", Sound(Recipe(order.recipe)).encoded()}};
}

/// One picture under two names: that of the thing and that of the slot in which it is worn.
Files makeWorn(const Order& order, const Motifs& motifs) {
    const Recipe recipe(order.recipe);
    const std::string slot = recipe.steps.at(0).word(0), base = folderFor(order.name);
    const Canvas picture = drawWorn(recipe.steps[0], motifs);
    // Both names get this same region, the whole picture, so the picture is stored once.
    const Json region = {0, 0, picture.width(), picture.height()};
    const Json atlas = {{"regions", {{base.substr(base.rfind('/') + 1), region}, {slot, region}}}};
    return {{base + ".atlas", atlas.dump()}, {base + ".png", picture.encoded(false)}};
}

/// How the files of each kind are made, by their ending.
const std::pair<const char*, Files (*)(const Order&, const Motifs&)> KINDS[] = {
    {".png", makePicture},  {".jpg", makePicture}, {".fnt", makeFont},      {".plist", makeSheet},
    {".gaf", makeFlipBook}, {".mp3", makeSound},   {".figure", makeFigure}, {".worn", makeWorn}};

}  // namespace

Files make(const Order& order, const Motifs& motifs) {
    // No ending in KINDS is the end of another, so their order doesn't matter. A new kind of file
    // needs an entry there, and a look at preview if drawPicture can't show it.
    for (const auto& [ending, maker] : KINDS)
        if (order.name.ends_with(ending)) return maker(order, motifs);
    throw std::invalid_argument("no way to make such a file");
}

namespace {

/// What a sheet shows of an order: a flip-book's pictures, a figure at rest, nothing for sounds.
std::optional<Canvas> preview(const Order& order, const Motifs& motifs) try {
    const Recipe recipe(order.recipe);
    if (order.name.ends_with(".mp3") || order.name.ends_with(".plist")) return {};
    if (order.name.ends_with(".gaf")) return FlipBook(recipe, motifs).picture();
    if (order.name.ends_with(".worn")) return drawWorn(recipe.steps.at(0), motifs);
    return drawPicture(recipe, motifs);
} catch (const std::exception& fault) {
    // The fault is reported and the order is left out, so one bad recipe doesn't cost the whole
    // sheet.
    std::cerr << order.name + ": " + fault.what() + "\n";
    return {};
}

}  // namespace

std::string sheet(const std::vector<Order>& orders, const std::string& word, int cell,
                  const Motifs& motifs) {
    struct Piece {
        Canvas canvas;
        std::string name;
        double x, y, scale;
    };
    constexpr double WIDTH = 1820, GAP = 8, NAME = 13;
    const Lettering small{.face = Face::Plain, .size = 10, .ink = hex("#3A2A38")};
    std::vector<Piece> pieces;
    double x = GAP, y = GAP, height = 0;
    for (const Order& order : orders) {
        // An empty word is found in every name, so it shows all orders.
        if (order.name.find(word) == std::string::npos) continue;
        std::optional<Canvas> canvas = preview(order, motifs);
        if (!canvas) continue;
        const std::string name = order.name.substr(order.name.rfind('/') + 1);
        // Pictures shrink to fit the cell but are not enlarged: with a cell of 200, one of 400 by
        // 100 is halved to 200 by 50, and one of 50 by 50 stays.
        const double scale =
            std::min({1.0, double(cell) / canvas->width(), double(cell) / canvas->height()});
        const double width = std::max(canvas->width() * scale, textWidth(name, small));
        // A full row ends here. The next begins below its tallest picture and the names, and the
        // height is measured anew.
        if (x + width + GAP > WIDTH) x = GAP, y += height + NAME + GAP, height = 0;
        height = std::max(height, canvas->height() * scale);
        pieces.push_back({std::move(*canvas), name, x, y, scale});
        x += width + GAP;
    }
    // The height is known only after all rows are laid out, which is why the pieces are gathered
    // first and drawn afterwards.
    Canvas sheet(int(WIDTH), int(y + height + NAME + GAP));
    use(sheet, hex("#B9CFC0"));
    cairo_paint(sheet);
    for (const Piece& piece : pieces) {
        sheet.draw(piece.canvas, piece.x, piece.y, piece.scale);
        letter(sheet, piece.name, piece.x + textWidth(piece.name, small) / 2,
               piece.y + piece.canvas.height() * piece.scale + NAME / 2, small);
    }
    return sheet.encoded(false);
}

}  // namespace art
