/*
 * Turns atlas and skeleton files into data that figures can share: an atlas maps part names to
 * regions of one texture, a skeleton holds bones, slots, pictures and animations.
 * SkeletonAsset::read fetches the atlas of the same name if there is one, then a reader fills the
 * asset in the order bones, slots, animations, because the later parts look up names stored by the
 * earlier ones. On the way, names of bones, slots and pictures become numbers in the asset's
 * lists. When readEntries reports failure, either read gives null and the half-filled object is
 * dropped.
 */
#include "engine/anim/SkeletonAsset.h"

#include "engine/draw/Pictures.h"
#include "engine/files/Entry.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

// Searches from the front, so of two parts with the same name the first one counts.
template <class Parts>
int numberOf(const Parts& parts, std::string_view name) {
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].name == name) return int(i);
    return -1;
}

// The easing is there only if the last element is a string. A single number fills all N
// components: on a scale curve [0.5, 2] gives (2, 2) at 0.5, while [0.5, 2, 3, easing] has four
// elements, less time and easing, and so gives (2, 3).
template <int N>
void readValue(const Entry& key, Curve<N>& curve) {
    typename Curve<N>::Key read{key.at(0).number(0), {}, {}};
    const bool eased = key.size() > 1 && key.at(key.size() - 1).json().is_string();
    // For a key with no elements this wraps to a huge number, which matches neither N nor 1 and so
    // counts as wrong too.
    const size_t values = key.size() - 1 - eased;
    if (values != N && values != 1) key.fail("the number of values is wrong");
    for (size_t i = 0; i < N; ++i) read.value[i] = key.at(values == 1 ? 1 : i + 1).number(0);
    if (eased) read.towards = Ease(key.at(key.size() - 1).text());
    curve.add(std::move(read));
}

/// Keys [time, value.., easing].
template <int N>
Curve<N> readCurve(const Entry& keys) {
    Curve<N> curve;
    keys.each([&](const Entry& key) { readValue(key, curve); });
    return curve;
}

// A colour is one element of its key, not four, so the easing has the fixed third place.
Curve<4> readColors(const Entry& keys) {
    Curve<4> curve;
    keys.each([&](const Entry& key) {
        const Color c = key.at(1).color();
        curve.add({key.at(0).number(0),
                   {double(c.r), double(c.g), double(c.b), double(c.a)},
                   Ease(key.at(2).text())});
    });
    return curve;
}

class SkeletonReader {
public:
    SkeletonReader(SkeletonAsset& asset, const Atlas* atlas) : asset_(asset), atlas_(atlas) {}

    void readFile(const Entry& file) {
        file["bones"].each([this](const Entry& entry) { readBone(entry); });
        // A slot that names no bone hangs on bone 0, so there has to be one even when the file
        // lists none.
        if (asset_.bones.empty()) asset_.bones.push_back({});
        file["slots"].each([this](const Entry& entry) { readSlot(entry); });
        file["animations"].members(
            [this](const std::string& name, const Entry& entry) { readAnimation(name, entry); });
    }

private:
    void readBone(const Entry& entry) {
        const Entry parent = entry["parent"];
        // The parent is looked up before this bone joins the list, so only bones further up in the
        // file are found. This keeps parents ahead of their children; -1 marks a bone without a
        // parent.
        asset_.bones.push_back({entry["name"].text(), parent.given() ? bone(parent) : -1,
                                entry["pos"].pair({}), entry["rotation"].number(0),
                                entry["scale"].pair({1, 1})});
    }

    void readSlot(const Entry& entry) {
        SkeletonAsset::Slot slot;
        slot.name = entry["name"].text();
        slot.bone = entry["bone"].given() ? bone(entry["bone"]) : 0;
        slot.box = entry["fill"].given();
        slot.picture = picture(entry["picture"]);
        if (entry["size"].given()) {
            const Vec2 size = entry["size"].pair({});
            slot.size = Size{size.x, size.y};
        }
        slot.position = entry["pos"].pair({});
        slot.rotation = entry["rotation"].number(0);
        // For a plain box the fill is both the mark and the colour, and "color" is not read.
        slot.color = entry[slot.box ? "fill" : "color"].color();
        slot.blend = entry["blend"].blend(slot.blend);
        asset_.slots.push_back(std::move(slot));
    }

    void readAnimation(const std::string& name, const Entry& entry) {
        SkeletonAsset::Animation animation;
        animation.name = name;
        // Collects the latest end among curves, picture keys and events, which is the length
        // unless the file states one. Curves that end at 1.2 and an event at 1.5 give 1.5; a
        // stated length of 1 still wins, and a negative one becomes 0.
        double end = 0;
        entry["bones"].members([&](const std::string& boneName, const Entry& keys) {
            const int bone = asset_.boneNumber(boneName);
            if (bone < 0) keys.fail("no such bone");
            animation.bones.push_back({bone, readCurve<1>(keys["rotate"]),
                                       readCurve<2>(keys["move"]), readCurve<2>(keys["scale"])});
            const auto& read = animation.bones.back();
            end = std::max({end, read.rotate.end(), read.move.end(), read.scale.end()});
        });
        entry["slots"].members([&](const std::string& slotName, const Entry& keys) {
            const int slot = asset_.slotNumber(slotName);
            if (slot < 0) keys.fail("no such slot");
            animation.slots.push_back({slot, {}, readColors(keys["color"])});
            // The reference holds because the list of slots does not grow again until the next
            // slot is read.
            auto& pictures = animation.slots.back().pictures;
            keys["picture"].each([&](const Entry& key) {
                pictures.emplace_back(key.at(0).number(0), picture(key.at(1)));
            });
            // The last entry is taken as the latest below, so sorting comes first. Keys with equal
            // times keep the order of the file.
            std::stable_sort(pictures.begin(), pictures.end(),
                             [](const auto& a, const auto& b) { return a.first < b.first; });
            end = std::max({end, animation.slots.back().color.end(),
                            pictures.empty() ? 0 : pictures.back().first});
        });
        entry["events"].each([&](const Entry& event) {
            animation.events.emplace_back(event.at(0).number(0), event.at(1).text());
        });
        std::stable_sort(animation.events.begin(), animation.events.end(),
                         [](const auto& a, const auto& b) { return a.first < b.first; });
        if (!animation.events.empty()) end = std::max(end, animation.events.back().first);
        animation.length = std::max(0.0, entry["length"].number(end));
        asset_.animations[name] = std::move(animation);
    }

    int bone(const Entry& entry) const {
        const int number = asset_.boneNumber(entry.text());
        if (number < 0) entry.fail("no bone " + entry.text() + " stands before this");
        return number;
    }

    /// The place of a picture in the asset's list. One that the atlas lacks shows nothing.
    int picture(const Entry& entry) {
        const std::string name = entry.text();
        if (name.empty()) return -1;
        // A name is entered as -1 and gets a real number only when the atlas has the picture. A
        // missing one is thus looked for once and stays -1, and all slots and keys that name the
        // same picture share one number.
        const auto [known, isNew] = numbers_.try_emplace(name, -1);
        const Picture found = isNew && atlas_ ? atlas_->find(name) : Picture{};
        if (found) {
            known->second = int(asset_.pictures.size());
            asset_.pictures.push_back(found);
        }
        return known->second;
    }

    SkeletonAsset& asset_;
    const Atlas* atlas_;
    std::unordered_map<std::string, int> numbers_;
};

}  // namespace

Atlas::Ptr Atlas::read(const std::string& name) {
    // "hero.atlas" has 10 characters, and the first 10 - 6 = 4 leave "hero", from which the
    // default image "hero.png" is also made.
    const std::string base = name.ends_with(".atlas") ? name.substr(0, name.size() - 6) : name;
    const auto atlas = std::make_shared<Atlas>();
    const bool sound = readEntries(base + ".atlas", [&](const Entry& file) {
        const Entry image = file["image"];
        atlas->texture_ =
            pictures::texture(image.given() ? files::beside(base, image.text()) : base + ".png");
        file["regions"].members([&](const std::string& part, const Entry& entry) {
            atlas->regions_[part] = entry.region();
        });
    });
    return sound ? atlas : nullptr;
}

Picture Atlas::find(const std::string& part) const {
    const auto region = regions_.find(part);
    // Without a texture a known region counts as missing too.
    if (region == regions_.end() || !texture_) return {};
    return {texture_, region->second};
}

SkeletonAsset::Ptr SkeletonAsset::read(const std::string& name) {
    const auto asset = std::make_shared<SkeletonAsset>();
    const bool sound = readEntries(name + ".json", [&](const Entry& file) {
        // With no atlas file the reader gets a null pointer, and every picture name becomes -1.
        // This local pointer keeps the atlas alive while the reader works with the bare one.
        const Atlas::Ptr atlas = files::exists(name + ".atlas") ? Atlas::get(name) : nullptr;
        SkeletonReader(*asset, atlas.get()).readFile(file);
    });
    return sound ? asset : nullptr;
}

// The result points into the asset's own map, so whoever keeps it, as a skeleton's runs do, must
// keep the asset as well.
const SkeletonAsset::Animation* SkeletonAsset::animation(const std::string& name) const {
    const auto found = animations.find(name);
    return found == animations.end() ? nullptr : &found->second;
}

int SkeletonAsset::boneNumber(std::string_view name) const { return numberOf(bones, name); }
int SkeletonAsset::slotNumber(std::string_view name) const { return numberOf(slots, name); }

}  // namespace engine
