/*
 * Builds a figure from motifs by the words of a step, and gives it out as a still picture or as
 * the bones, regions and picture of a skeleton. The constructor does the work: it picks colours,
 * sets bones, draws each part on a canvas of its own and packs them all; the methods called later
 * only read the result. The order of parts_ is that of drawing, from back to front, so the add
 * calls cannot change places freely. Places are kept with y upwards and turned over for cairo.
 * Step and motifs are held by reference and must outlive the figure.
 */
#include <algorithm>
#include <cmath>
#include <cstring>

#include "Actions.h"
#include "Figure.h"

namespace art {

namespace {

const Colors PLAIN;

/// Parts are drawn twice as large as they are shown, so that they stay sharp when a fight comes
/// close.
constexpr double FINE = 2;
constexpr double LINE = 5;

/// Where things that are held have their handle, in their boxes; all others are held by the middle.
const std::pair<const char*, std::pair<double, double>> HANDLES[] = {
    {"sword", {26, 80}},   {"dagger", {30, 70}},  {"knives", {30, 70}},    {"staff", {34, 72}},
    {"wand", {30, 76}},    {"mace", {24, 82}},    {"hammer", {84, 80}},    {"spoon", {26, 80}},
    {"needle", {26, 78}},  {"paddle", {34, 70}},  {"pole", {38, 66}},      {"greatsword", {50, 78}},
    {"bow", {72, 50}},     {"bell", {50, 16}},    {"lantern", {50, 6}},    {"pendulum", {26, 82}},
    {"flute", {40, 58}},   {"feather", {22, 86}}, {"slingshot", {50, 84}}, {"flower", {50, 84}},
    {"scissors", {50, 78}}};

/// The number that decides what somebody is born with. A leader has one for each calling and rank,
/// 1 CALLING SEX 0000 RANK, and stays whom she was as a novice.
std::string bornAs(const Step& look) {
    std::string id = look.option("id", "000");
    // "12100003" becomes "10100000", so leaders of one sex share all that is decided by this
    // number.
    if (id.size() == 8 && id[0] == '1' && id.substr(3, 4) == "0000") id[1] = id[7] = '0';
    return id;
}

/// People whose hair is not described have one by their number, whose third digit is 1 for men.
std::string hairOf(const Step& look) {
    static const char* const CUTS[2][4] = {{"long", "tail", "bun", "braids"},
                                           {"short", "swept", "spiky", "curls"}};
    const std::string id = bornAs(look);
    // A person is known by sleeves and by having no "ears" option; everybody else goes without
    // hair.
    if (look.option("arm") != "sleeve" || look.option("ears") != "") return "none";
    // The comparison is the row, 0 or 1. Dividing by 7 first keeps the cut from following the
    // skin, which is the same hash modulo 4.
    return CUTS[id.size() > 2 && id[2] == '1'][hashOf(id) / 7 % 4];
}

/// How the outline of a thing is cut to what is drawn.
struct Cut {
    int left, top, right, bottom;
};
Cut drawnArea(const Canvas& canvas) {
    // Starts inside out, so that the first row with something in it sets all four sides. Right and
    // bottom lie one past the last drawn pixel.
    Cut cut{canvas.width(), canvas.height(), 0, 0};
    const uint8_t* row = canvas.pixels();
    const std::vector<uint8_t> blank(size_t(canvas.width()) * 4);
    for (int y = 0; y < canvas.height(); ++y, row += canvas.stride()) {
        if (std::memcmp(row, blank.data(), blank.size()) == 0) continue;
        // The fourth byte of a pixel is its alpha. In a row of five with pixels 1 and 2 drawn,
        // left stops at 1 and right at 3.
        int left = 0, right = canvas.width();
        while (left < right && !row[left * 4 + 3]) ++left;
        while (right > left && !row[right * 4 - 1]) --right;
        if (left < right)
            cut = {std::min(cut.left, left), std::min(cut.top, y), std::max(cut.right, right),
                   y + 1};
    }
    // An empty canvas gives one pixel, not an area of zero, so that a canvas can be made of the
    // result.
    return cut.right ? cut : Cut{0, 0, 1, 1};
}

}  // namespace

Canvas drawWorn(const std::string& slot, const std::string& motif, const Colors& colors,
                const Motifs& motifs, double fine) {
    // The sides of the motif's box and of the canvas. The canvas depends on slot and fineness
    // alone, so things of one slot can be exchanged without moving anything.
    const double size = slot == "wing" ? 250 : slot == "hat" ? 142 : 112;
    const double room = slot == "wing" ? 260 : slot == "hat" ? 232 : 200;
    Canvas canvas(int(room * fine), int(room * fine));
    double x = 50, y = slot == "hat" ? 78 : 50;
    if (slot == "weapon" || slot == "weapon_sub")
        for (const auto& [name, handle] : HANDLES)
            if (motif == name) std::tie(x, y) = handle;
    cairo_scale(canvas, fine, fine);
    // The origin goes to the middle, and the handle is laid on it: a sword held at (26, 80) with
    // size 112 is drawn from (-29.12, -89.6). Mirroring and turning therefore leave the handle
    // where it is.
    cairo_translate(canvas, room / 2, room / 2);
    if (slot != "wing") cairo_scale(canvas, -1, 1);  // figures look to the left
    if (motif == "greatsword") cairo_rotate(canvas, 0.7);
    motifs.draw(canvas, motif, colors, -x * size / 100, -y * size / 100, size, LINE);
    return canvas;
}

Canvas drawWorn(const Step& step, const Motifs& motifs) {
    return drawWorn(step.word(0), motifOf(motifs, step, 1),
                    colorsOf(step.word(1), step.word(2, "q1")), motifs);
}

Figure::Figure(const Step& look, const Motifs& motifs, double fine)
    : look_(look), motifs_(motifs), fine_(fine) {
    // One number gives three choices, each from what the one before has left over: 137 gives skin
    // 137 % 4 = 1, hair 34 % 5 = 4 and cloth 6 % 11 = 6, thus "n6". They count only where the step
    // is silent.
    const uint64_t number = hashOf(bornAs(look));
    static const char* const SKINS[] = {"#FFDDBF", "#F6CBA4", "#E3AE84", "#C98F68"};
    static const char* const HAIRS[] = {"#7A4A32", "#E0A94E", "#4A3F55", "#C9603E", "#A98468"};
    colors_.set("skin", PLAIN[option("skin", SKINS[number % 4])]);
    colors_.set("belly", PLAIN[option("belly", "cream")]);
    colors_.set("hair", PLAIN[option("hair", HAIRS[number / 4 % 5])]);
    colors_.set("cloth", PLAIN[option("cloth", "n" + std::to_string(number / 20 % 11))]);
    colors_.set("trim", PLAIN[option("trim", "red")]);
    // Colours must be complete before the first part is added, since parts are drawn with them at
    // once.
    colors_.set("main", colors_["skin"]);
    colors_.set("second", colors_["belly"]);
    addBones();
    addBehind();
    addBody();
    addHead();
    addHeld();
    // Needs the final list of parts; picture() and atlas() rely on the places it gives.
    pack();
}

std::string Figure::option(const std::string& name, const std::string& otherwise) const {
    // A stranger of whom nothing is known but a number is some animal.
    static const std::map<std::string, std::vector<const char*>> ANIMALS = {
        {"ears", {"cat", "bear", "fox", "mouse", "rabbit", "squirrel"}},
        {"muzzle", {"cat", "snout"}},
        {"tail", {"cat", "stub", "fox", "puff"}},
        {"skin", {"#C98F5A", "#E9B86A", "#9AA3B8", "#D98A6A", "#B9A0C8", "#EAD9C0", "#8FB0A0"}}};
    // Skin or cloth alone is enough to be no stranger. For a stranger the four names above are
    // settled here, before look_ is asked for them. Each name is hashed together with the id, so
    // ears and tail vary apart from one another but stay the same for one id.
    const bool stranger = look_.option("skin").empty() && look_.option("cloth").empty();
    if (const auto known = ANIMALS.find(name); stranger && known != ANIMALS.end())
        return known->second[hashOf(name + look_.option("id")) % known->second.size()];
    return look_.option(name, otherwise);
}

void Figure::addBones() {
    const std::string body = option("body", "fur");
    // Heights count from the parent: with 66 the head's bone is 46 + 66 = 112 above the ground,
    // without a body 46 - 18 = 28.
    const double neck = body == "none" ? -18 : body == "small" ? 2 : 66;
    // On a small body the arms sit farther out and move with "size", as the head in addHead grows
    // with it.
    const double side = body == "small" ? 62 * look_.number("size", 100) / 100 : 31;
    // Rotations are degrees against the clock. Camera and enemy hang on the root and not on the
    // rig, because skeleton() shrinks the rig with all that hangs on it.
    bones_ = {{"root", "", 0, 0},
              {"camera", "root", 0, 60},
              {"enemy", "root", -90, 55},
              {"rig", "root", 0, 0},
              {"body", "rig", 0, 46},
              {"wing", "body", 4, 40},
              {"tail", "body", 24, 6},
              {"armB", "body", side - 1, 56, 8},
              {"handB", "armB", 0, -40},
              {"legB", "rig", 15, 46},
              {"legA", "rig", -15, 46},
              {"head", "body", -2, neck},
              {"armA", "body", -side, 56, -10},
              {"handA", "armA", 0, -40}};
}

/// Draws motifs over one another in a box, and keeps what they cover. Looks that take turns in one
/// place are cut alike, so that eyes stay where they are when they close.
void Figure::add(const std::string& slot, const std::string& bone, const std::vector<Look>& looks,
                 double size, double x, double y) {
    // Leaves 0.15 of the size free on each side for motifs that reach beyond their box.
    const double room = size * 1.3;
    std::vector<Canvas> drawn;
    Cut cut{int(room * fine_), int(room * fine_), 0, 0};
    for (const Look& look : looks) {
        Canvas& whole = drawn.emplace_back(int(room * fine_), int(room * fine_));
        cairo_scale(whole, fine_, fine_);
        for (const std::string& motif : look)
            if (motifs_.has(motif))
                motifs_.draw(whole, motif, colors_, (room - size) / 2, (room - size) / 2, size,
                             LINE);
        const Cut own = drawnArea(whole);
        cut = {std::min(cut.left, own.left), std::min(cut.top, own.top),
               std::max(cut.right, own.right), std::max(cut.bottom, own.bottom)};
    }
    // How far cutting has moved the middle: size 100 with fine_ 1 gives a room of 130, and a cut
    // from 40 to 110 has its middle at 75, so dx is 10. dy counts downwards and is therefore taken
    // from y.
    const double dx = (cut.left + cut.right) / 2.0 / fine_ - room / 2;
    const double dy = (cut.top + cut.bottom) / 2.0 / fine_ - room / 2;
    for (size_t i = 0; i < looks.size(); ++i) {
        Canvas canvas(cut.right - cut.left, cut.bottom - cut.top);
        canvas.draw(drawn[i], -cut.left, -cut.top, 1);
        // The first look is the one at rest: it bears the slot's name and is shown. The others are
        // called by their first motif, such as "eyes_shut", and stay hidden.
        parts_.push_back(
            {slot, i ? looks[i].front() : slot, bone, std::move(canvas), x + dx, y - dy, i == 0});
    }
}

void Figure::addBehind() {
    add("back", "wing", {{"back_" + option("back", "none")}}, 190, 0, 0);
    // One hidden pixel holds the slot's rank, behind the tail and the body.
    parts_.push_back({"wing", "wing", "wing", Canvas(1, 1), 0, 10, false});
    add("tail", "tail", {{"tail_" + option("tail", "none")}}, 96, 40, 18);
}

void Figure::addBody() {
    const std::string arm = "arm_" + option("arm", "fur"), leg = "leg_" + option("leg", "fur");
    // Comes before armB, so that the arm covers what its hand holds.
    parts_.push_back({"weapon_sub", "weapon_sub", "handB", Canvas(1, 1), 0, 0, false});
    add("armB", "armB", {{arm}}, 56, 0, -24);
    add("legB", "legB", {{leg}}, 50, 0, -23);
    add("legA", "legA", {{leg}}, 50, 0, -23);
    // The scarf is a layer of the body and not a part, so it follows the body and has no slot.
    Look layers = {"body_" + option("body", "fur")};
    if (look_.option("scarf") != "") layers.push_back("scarf_red");
    add("body", "body", {layers}, 100, 0, 32);
}

void Figure::addHead() {
    const double size = 200 * look_.number("size", 100) / 100;
    const std::string head = option("head", "round"), hair = option("hair_cut", hairOf(look_));
    // The chin stands on the neck: it lies at 86 of the box.
    const double y = size * 0.36 - 8;
    // At size 200 y is 64, and the chin, 72 below the middle, reaches 8 below the neck's joint.
    // Layers go from the hair behind to the hair in front. A head with no "head_" motif is looked
    // for by its plain name.
    add("head", "head",
        {{"hairback_" + hair, "ears_" + option("ears", "none"),
          motifs_.has("head_" + head) ? "head_" + head : head, "marks_" + option("marks", "none"),
          "muzzle_" + option("muzzle", "none"), "hair_" + hair}},
        size, 0, y);
    // Size and place must be those of the head, so that the eyes fall on the right spot of its
    // box.
    add("eyes", "head",
        {{"eyes_" + option("eyes", "open")}, {"eyes_shut"}, {"eyes_happy"}, {"eyes_hurt"}}, size, 0,
        y);
}

void Figure::addHeld() {
    // "hold=fire/orange": a motif and its colour.
    const auto worn = [&](const char* slot, const std::string& what, const char* bone, double x,
                          double y) {
        // Without a slash the whole word is the motif and its colour is steel.
        const size_t slash = what.find('/');
        const std::string motif = what.substr(0, slash);
        const Ink color = PLAIN[slash == what.npos ? "steel" : what.substr(slash + 1)];
        const Colors colors({{"main", color}, {"second", PLAIN["gold"]}});
        // An unknown motif still makes a part, hidden and one pixel large, so that the skeleton
        // keeps the slot.
        Canvas canvas =
            motifs_.has(motif) ? drawWorn(slot, motif, colors, motifs_, fine_) : Canvas(1, 1);
        parts_.push_back({slot, slot, bone, std::move(canvas), x, y, motifs_.has(motif)});
    };
    worn("hat", option("hat", "none"), "head", 2, 92 + look_.number("hat_y", 0));
    // drawWorn has put the handle in the middle, so (0, 0) lays it in the hand; armA follows and
    // covers it.
    worn("weapon", option("hold", "none"), "handA", 0, 0);
    add("armA", "armA", {{"arm_" + option("arm", "fur")}}, 56, 0, -24);
}

cairo_matrix_t Figure::place(const std::string& name) const {
    cairo_matrix_t at;
    cairo_matrix_init_identity(&at);
    for (const Bone& bone : bones_)
        if (bone.name == name) {
            // Parent first, then the bone's own shift and turn, so a hand follows its arm. The
            // head comes to (-2, -112), y downwards, when the neck is at 66. An unknown name gives
            // the identity.
            if (!bone.parent.empty()) at = place(bone.parent);
            cairo_matrix_translate(&at, bone.x, -bone.y);
            cairo_matrix_rotate(&at, -bone.rotation * M_PI / 180);
        }
    return at;
}

void Figure::draw(cairo_t* c, double width, double height, bool headOnly,
                  std::optional<double> eyeHeight) const {
    const auto wanted = [&](const Part& part) {
        return part.shown && (!headOnly || part.bone == "head");
    };
    double left = 1e6, top = 1e6, right = -1e6, bottom = -1e6, eyes = 0;
    for (const Part& part : parts_) {
        if (!wanted(part)) continue;
        const cairo_matrix_t at = place(part.bone);
        // Worn things keep the empty rim that add cuts away, so only what is drawn may count for
        // the size.
        const Cut cut = drawnArea(part.canvas);
        for (const double corner : {0.0, 1.0}) {
            double x =
                part.x + ((corner ? cut.right : cut.left) - part.canvas.width() / 2.0) / fine_;
            double y =
                -part.y + ((corner ? cut.bottom : cut.top) - part.canvas.height() / 2.0) / fine_;
            cairo_matrix_transform_point(&at, &x, &y);
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = std::max(bottom, y);
            // The halves of both corners add up to the middle of the eyes.
            if (part.slot == "eyes") eyes += y / 2;
        }
    }
    double scale = std::min(width / (right - left), height / (bottom - top)), lift = 0;
    // Eyes on the edge would mean dividing by zero. Height 300, figure from -200 to 0, eyes at
    // -140 and wanted at 250: 250 / 140 and 50 / 60 allow a scale of 0.83, and the feet rise by
    // 250 - 116.7 = 133.3.
    if (eyeHeight && eyes > top && eyes < bottom) {
        scale =
            std::min({scale, *eyeHeight / (bottom - eyes), (height - *eyeHeight) / (eyes - top)});
        lift = *eyeHeight - (bottom - eyes) * scale;
    }
    const Keep keep(c);
    cairo_translate(c, (width - (right + left) * scale) / 2, height - lift - bottom * scale);
    cairo_scale(c, scale, scale);
    for (const Part& part : parts_) {
        if (!wanted(part)) continue;
        const Keep inner(c);
        const cairo_matrix_t at = place(part.bone);
        cairo_transform(c, &at);
        cairo_translate(c, part.x, -part.y);
        // Takes back the finer drawing, so that fine_ changes the sharpness and not the size.
        cairo_scale(c, 1 / fine_, 1 / fine_);
        cairo_set_source_surface(c, cairo_get_target(part.canvas), -part.canvas.width() / 2.0,
                                 -part.canvas.height() / 2.0);
        cairo_paint(c);
    }
}

/// Parts in rows, one below the other.
void Figure::pack() {
    // WIDTH must be that of picture(), and no part may be wider. Of parts 260, 250 and 100 wide
    // the second ends at exactly 512 and still fits; the third begins a row.
    constexpr int WIDTH = 512, GAP = 2;
    int x = 0, row = 0;
    height_ = 0;
    for (Part& part : parts_) {
        if (x + part.canvas.width() > WIDTH) x = 0, height_ += row + GAP, row = 0;
        part.left = x;
        part.top = height_;
        x += part.canvas.width() + GAP;
        row = std::max(row, part.canvas.height());
    }
    height_ += row;
}

Canvas Figure::picture() const {
    Canvas canvas(512, height_);
    for (const Part& part : parts_) canvas.draw(part.canvas, part.left, part.top);
    return canvas;
}

std::string Figure::atlas() const {
    // Names are the keys, so two parts with one name would leave a single region.
    nlohmann::ordered_json regions;
    for (const Part& part : parts_)
        regions[part.name] = {part.left, part.top, part.canvas.width(), part.canvas.height()};
    return nlohmann::ordered_json{{"regions", regions}}.dump();
}

std::string Figure::skeleton() const {
    nlohmann::ordered_json json;
    for (const Bone& bone : bones_) {
        json["bones"].push_back(
            {{"name", bone.name}, {"pos", {bone.x, bone.y}}, {"rotation", bone.rotation}});
        if (!bone.parent.empty()) json["bones"].back()["parent"] = bone.parent;
        // Written on the rig alone; the bones below it inherit the scale.
        if (bone.name == "rig") json["bones"].back()["scale"] = {1 / FINE, 1 / FINE};
    }
    // Looks that take turns have no slot of their own and are found by name in the atlas. Slots
    // keep the order of drawing.
    for (const Part& part : parts_)
        if (part.name == part.slot)
            json["slots"].push_back({{"name", part.slot},
                                     {"bone", part.bone},
                                     {"pos", {part.x, part.y}},
                                     {"picture", part.shown ? part.name : ""}});
    const Staging staging = option("script", "") == "6/"     ? Staging::Grab
                            : option("approach", "") == "0/" ? Staging::CloseUp
                                                             : Staging::AtTarget;
    json["animations"] = actions(Fight(int(look_.number("fight", 1))), option("attack", ""),
                                 option("skills", ""), option("combo", ""), staging);
    return json.dump();
}

namespace {

/// A whole figure that fills the picture; with focus="[x, y]" its eyes are y above the middle.
void figure(Stage& s, const Step& step) {
    const double rim = s.h * 0.03;
    cairo_translate(s.canvas, rim, rim);
    std::optional<double> eyes;
    // Text that is no JSON gives a discarded value and no exception, and the figure stands on the
    // floor. An array needs a number in second place. The area's floor lies a rim above the
    // picture's: height 400 and y = 60 give 200 - 12 + 60 = 248.
    if (const auto focus = nlohmann::json::parse(step.option("focus"), nullptr, false);
        focus.is_array())
        eyes = s.h / 2 - rim + focus.at(1).get<double>();
    Figure(step, s.motifs, s.h / 280).draw(s.canvas, s.w - 2 * rim, s.h - 2 * rim, false, eyes);
}

/// Somebody in a landscape: "stand x=30 y=80 big=190 …".
void stand(Stage& s, const Step& step) {
    const double big = step.number("big", 180), x = s.w * step.number("x", 50) / 100;
    const double y = s.h * step.number("y", 80) / 100;
    const Keep keep(s.canvas);
    cairo_translate(s.canvas, x, y);
    if (step.option("flip") == "x") cairo_scale(s.canvas, -1, 1);
    {
        // The flattening must end with this block, or the figure would be flat too. At big = 190
        // the shadow reaches 79.8 sideways and about 16 up and down.
        const Keep shadow(s.canvas);
        cairo_scale(s.canvas, 1, 0.2);
        useGlow(s.canvas, 0, 0, big * 0.42, {0.2, 0.1, 0.2, 0.4}, {0.2, 0.1, 0.2, 0});
        cairo_paint(s.canvas);
    }
    cairo_translate(s.canvas, -big / 2, -big * 0.97);
    Figure(step, s.motifs, big / 260).draw(s.canvas, big, big, false);
}

/// The head alone, or as many percent of the whole as "bust" says; nothing when nobody is
/// described.
void face(Stage& s, const Step& step) {
    if (step.options().empty()) return;
    const double rim = s.h * 0.04, bust = step.number("bust", 0);
    cairo_translate(s.canvas, rim, rim);
    const Figure somebody(step, s.motifs);
    if (bust == 0) return somebody.draw(s.canvas, s.w - 2 * rim, s.h - 2 * rim, true);
    // With height 100 and bust 40 the figure is 96 * 100 / 40 = 240 high, of which the upper 96
    // are seen. Its area is twice as wide as high, so that the height usually sets the scale.
    const double high = (s.h - rim) * 100 / bust;
    cairo_translate(s.canvas, s.w / 2 - rim - high, 0);
    somebody.draw(s.canvas, high * 2, high, false);
}

}  // namespace

// Each painter hands its whole step to Figure, so an option for placing must not be called like
// one of the look: "size" is the head's, hence "big" in "stand".
const std::map<std::string, Painter> FIGURE_STEPS = {
    {"figure", figure}, {"face", face}, {"stand", stand}};

}  // namespace art
