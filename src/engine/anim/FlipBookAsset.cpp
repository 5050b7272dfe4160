/*
 * Builds a shared asset from a .gaf description: cells cut from a sheet, parts moved by keyed
 * curves, sequences and events. FlipBookAsset::read opens the file and hands it to a GafReader,
 * which fills the asset in a fixed order. The sheet's name comes first, then cells and parts, then
 * the number of frames, which can fall back on what those gave, and last the sequences, which are
 * held within that number.
 */
#include "engine/anim/FlipBookAsset.h"

#include <cmath>

#include "engine/draw/Pictures.h"
#include "engine/files/Entry.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

constexpr int MOST_FRAMES = 100'000;

class GafReader {
public:
    GafReader(FlipBookAsset& asset, const std::string& base)
        : asset_(asset), base_(base), sheet_(base + ".png") {}

    void readFile(const Entry& file) {
        // Must come before the first call of sheet(), which keeps the texture it gets and would
        // not notice a later change of name.
        if (file["image"].given()) sheet_ = files::beside(base_, file["image"].text());
        const Vec2 cell = file["cell"].pair({});
        if (file["cell"].given()) cutCells(file["cell"], {cell.x, cell.y});
        file["parts"].each([this](const Entry& entry) { readPart(entry); });
        // When the file gives no number of frames, the count of cells or else the last key stands
        // in, so both must be read by now. Parts with keys at 1, 12 and 30 give 30 frames; with
        // neither cells nor keys there is 1.
        const int own = file["cell"].given() ? int(asset_.cells.size()) : int(lastKey_);
        asset_.frames = file["frames"].whole(std::max(1, own), 1, MOST_FRAMES);
        asset_.fps = file["fps"].number(30);
        if (!(asset_.fps > 0 && asset_.fps <= 1000)) file["fps"].fail("from 1 to 1000 is expected");
        const Vec2 size = file["size"].pair(cell);
        asset_.size = {size.x, size.y};
        file["sequences"].members([this](const std::string& name, const Entry& entry) {
            const int first = entry.at(0).whole(1, 1, MOST_FRAMES);
            const int last = entry.at(1).whole(asset_.frames, first, MOST_FRAMES);
            // With 20 frames, a stretch from 5 to 30 becomes 5 to 20.
            asset_.sequences.push_back(
                {name, std::min(first, asset_.frames), std::min(last, asset_.frames)});
        });
        file["events"].members([this](const std::string& frame, const Entry& entry) {
            // Text that doesn't begin with a number gives 0 and is refused below. A later entry
            // for the same frame replaces the earlier one.
            const int number = std::atoi(frame.c_str());
            if (number < 1) entry.fail("a frame's number is expected");
            asset_.events[number] = entry.text();
        });
    }

private:
    TexturePtr sheet() {
        if (!texture_) texture_ = pictures::texture(sheet_);
        return texture_;
    }

    void cutCells(const Entry& entry, Size cell) {
        if (cell.width < 1 || cell.height < 1) entry.fail("at least one pixel is expected");
        const TexturePtr texture = sheet();
        if (!texture) return;
        // Cells are numbered row by row, and a rest too small for a whole cell is left out: a
        // sheet of 100 by 64 with cells of 32 by 32 gives two rows of three. The check above also
        // keeps these loops from standing still on a size of zero.
        for (double y = 0; y + cell.height <= texture->height(); y += cell.height)
            for (double x = 0; x + cell.width <= texture->width(); x += cell.width)
                asset_.cells.push_back({texture, {x, y, cell.width, cell.height}});
    }

    void readPart(const Entry& entry) {
        FlipBookAsset::Part part;
        part.additive = entry["additive"].truth(false);
        if (entry["image"].given()) {
            part.picture = pictures::find(files::beside(base_, entry["image"].text()));
        } else if (const TexturePtr texture = sheet()) {
            part.picture = entry["region"].given() ? Picture{texture, entry["region"].region()}
                                                   : Picture::whole(texture);
        }
        entry["keys"].each([&](const Entry& key) { readKey(key, part); });
        asset_.parts.push_back(std::move(part));
    }

    /// A property that a key doesn't name keeps its last value: it has no key there.
    void readKey(const Entry& key, FlipBookAsset::Part& part) {
        // A key is a list: the frame, the properties, the easing.
        const double frame = key.at(0).whole(1, 0, MOST_FRAMES);
        const Entry properties = key.at(1);
        const Ease ease(key.at(2).text());
        const auto two = [&](const char* name, Curve<2>& curve) {
            if (!properties[name].given()) return;
            const Vec2 value = properties[name].pair({});
            curve.add({frame, {value.x, value.y}, ease});
        };
        const auto one = [&](const char* name, Curve<1>& curve) {
            if (properties[name].given()) curve.add({frame, {properties[name].number(0)}, ease});
        };
        two("pos", part.place);
        two("scale", part.scale);
        one("rotation", part.rotation);
        one("opacity", part.opacity);
        // Taken over all parts, as the longest one decides the length of the effect.
        lastKey_ = std::max(lastKey_, frame);
    }

    FlipBookAsset& asset_;
    std::string base_, sheet_;
    TexturePtr texture_;
    double lastKey_ = 0;
};

}  // namespace

FlipBookAsset::Ptr FlipBookAsset::read(const std::string& name) {
    const std::string base = name.ends_with(".gaf") ? name.substr(0, name.size() - 4) : name;
    const auto asset = std::make_shared<FlipBookAsset>();
    const bool sound = readEntries(
        base + ".gaf", [&](const Entry& file) { GafReader(*asset, base).readFile(file); });
    // What was read before a fault is dropped with the asset; callers get null, not half an
    // effect.
    return sound ? asset : nullptr;
}

const FlipBookAsset::Sequence* FlipBookAsset::sequence(const std::string& name) const {
    for (const Sequence& sequence : sequences)
        if (sequence.name == name) return &sequence;
    return nullptr;
}

}  // namespace engine
