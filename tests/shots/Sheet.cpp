/*
 * Builds sheets by drawing the saved pictures again. saveSheets cuts the list into runs of twelve,
 * and makeSheet has drawSmall show each picture in the window, then copies that corner of the
 * capture into its cell. The cells are measured from the current screen, so it must have the size
 * at which the pictures were taken.
 */
#include "shots/Sheet.h"

#include <cstdio>
#include <cstring>
#include <filesystem>
#include <span>

#include "engine/draw/Pictures.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Window.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

using namespace engine;

namespace {

constexpr size_t COLUMNS = 3, ON_A_SHEET = 12;
constexpr int CAPTION = 28, GAP = 6;

/// The window, with the small picture and its name in the top left corner.
Image drawSmall(const std::string& file) {
    const Size screen = director().screen();
    const auto scene = std::make_shared<Node>();
    const auto name =
        std::make_shared<Label>(std::filesystem::path(file).stem().string(), TextStyle{.size = 20});
    name->setAnchor(anchor::LEFT_TOP);
    name->setPosition(4, screen.height);
    scene->add(name);
    // A file that can't be opened leaves its cell with the name alone.
    if (auto image = pictures::open(file)) {
        const auto picture = std::make_shared<Sprite>();
        picture->setPicture(Picture::whole(std::make_shared<Texture>(std::move(*image))));
        picture->setAnchor(anchor::LEFT_TOP);
        // Heights count from the bottom, so this puts the picture just below the caption.
        picture->setPosition(0, screen.height - CAPTION);
        picture->setScale(0.5);
        scene->add(picture);
    }
    director().replaceScene(scene);
    return window::capture();
}

Image makeSheet(std::span<const std::string> files) {
    // A screen of 1136 by 640 gives cells of 574 by 348.
    const size_t width = size_t(director().screen().width) / 2 + GAP;
    const size_t height = size_t(director().screen().height) / 2 + CAPTION;
    // Fewer than three files make a narrower sheet. There must be at least one, because this is
    // also a divisor.
    const size_t columns = std::min(COLUMNS, files.size());
    // The rows are rounded up: 7 files in 3 columns give (7 + 2) / 3 = 3.
    Image sheet{int(width * columns), int(height * ((files.size() + columns - 1) / columns)), {}};
    sheet.pixels.resize(size_t(sheet.width) * size_t(sheet.height) * 4);
    for (size_t i = 0; i < files.size(); ++i) {
        const Image small = drawSmall(files[i]);
        for (size_t y = 0; y < height; ++y) {
            // With those cells in three columns, picture 4 starts in row 1, column 1: 348 * 1722 +
            // 574 = pixel 599,830.
            const size_t place = (i / columns * height + y) * width * columns + i % columns * width;
            // The two images have different row lengths, so each row is copied separately, and
            // only its left part.
            std::memcpy(&sheet.pixels[place * 4], &small.pixels[y * size_t(small.width) * 4],
                        width * 4);
        }
    }
    director().reset();
    return sheet;
}

}  // namespace

void saveSheets(const std::vector<std::string>& files, const std::string& base) {
    for (size_t first = 0; first < files.size(); first += ON_A_SHEET) {
        // The first sheet has no number; the one that starts at file 12 gets 12 / 12 + 1 = 2.
        const std::string path =
            base + (first ? std::to_string(first / ON_A_SHEET + 1) : "") + ".png";
        const size_t count = std::min(ON_A_SHEET, files.size() - first);
        if (pictures::save(makeSheet(std::span(files).subspan(first, count)), path))
            std::printf("%s\n", path.c_str());
    }
}
