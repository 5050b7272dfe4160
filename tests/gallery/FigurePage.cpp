/*
 * Lays out the game's own skeletons, flip-books, backgrounds and icons on five pages, so that
 * whole scenes can be judged by eye. Each page walks a table or a range of ids, puts a node for
 * each entry into the root and starts its animation in a loop. Where things overlap, depth comes
 * from the order of adding or from an explicit Z, which for the figures is derived from their
 * height on the screen.
 */
#include "engine/anim/FlipBook.h"
#include "engine/anim/Skeleton.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

/// Three very different figures, each doing all that figures can do.
const Page FIGURES("figures", [](Node& root) {
    put(root, make<Sprite>("View/Common/bg/common_bg_2.jpg"), 568, 320);
    // One column for each action and one row for each figure, so reading along a row compares the
    // actions of one figure.
    const char* const actions[] = {"idle",   "move",  "run",         "attack", "skill1", "skill2",
                                   "skill3", "combo", "underattack", "dead",   "win",    "sing"};
    double x = 70;
    for (const char* action : actions) {
        caption(root, action, x - 30, 24);
        double y = 50;
        for (const char* id : {"11100001", "10050007", "10090004"}) {
            const auto figure =
                put(root, make<Skeleton>(std::string("Spine/") + id + "/" + id), x, y);
            figure->setAnimation(0, action, true);
            // Lower figures stand nearer and must cover those behind: the rows at 50, 220 and 390
            // get 950, 780 and 610.
            figure->setZ(1000 - int(y));
            y += 170;
        }
        x += 92;
    }
});

/// A street of the first town: layers that move at their own speed, and people on the road.
const Page TOWN("town", [](Node& root) {
    const std::string folder = "Backgrounds/Main/70010001/";
    struct Layer {
        const char* file;
        double down;  // from the map's top to the picture's lower edge
    };
    // Listed from back to front, as they are added in this order and get no Z of their own.
    for (const Layer& layer :
         {Layer{"6", 255}, {"6_1", 205}, {"4", 308}, {"3", 380}, {"2", 660}, {"1_1", 660}}) {
        const auto sprite =
            put(root, make<Sprite>(folder + layer.file + ".png"), 0, 650 - layer.down);
        // The height computed above is that of the lower edge, so the anchor has to be the lower
        // left corner. The map's top lies at 650: a picture 660 down starts at -10 and so reaches
        // past a screen of 640 at both ends.
        sprite->setAnchor({0, 0});
    }
    double x = 420;
    for (const char* id :
         {"11000002", "10010046", "19010003", "19010010", "10090006", "10040022"}) {
        const auto figure =
            put(root, make<Skeleton>(std::string("Spine/") + id + "/" + id), x, 110);
        // Figures at 420, 535 and 650 walk; those at 765, 880 and 995 stand.
        figure->setAnimation(0, x < 700 ? "move" : "idle", true);
        x += 115;
    }
});

/// A fight on the first battlefield.
const Page FIGHT("fight", [](Node& root) {
    const struct {
        const char* file;
        double x, down;
    } pieces[] = {{"5_1", 0, 276},   {"5_2", 1000, 276}, {"4_1", 0, 160}, {"4_2", 674, 160},
                  {"3_1", 0, 272},   {"3_2", 1000, 272}, {"2_1", 0, 660}, {"2_2", 1000, 660},
                  {"1_1", -90, 660}, {"1_3", 878, 660}};
    for (const auto& piece : pieces) {
        const auto sprite =
            make<Sprite>(std::string("Backgrounds/Battle/1/") + piece.file + ".png");
        sprite->setAnchor({0, 0});
        // Pieces whose name starts with 1 are the foreground and go in front of the fighters,
        // whose Z stays below 1000, and of the hit at 1500. The rest stay at 0, beneath the
        // shadows.
        put(root, sprite, piece.x, 650 - piece.down)->setZ(piece.file[0] == '1' ? 2000 : 0);
    }
    const struct {
        const char *id, *action;
        double x, y;
        bool right;
    } fighters[] = {
        {"11100001", "attack", 430, 200, true},       {"10010046", "idle", 330, 280, true},
        {"10050007", "skill1", 250, 150, true},       {"10040028", "idle", 170, 240, true},
        {"19010101", "underattack", 640, 200, false}, {"19010113", "move", 760, 270, false},
        {"19010105", "idle", 850, 170, false},        {"19010201", "attack", 960, 230, false}};
    for (const auto& fighter : fighters) {
        const std::string id = fighter.id;
        // The shadow shares the fighter's position; a Z of 1 keeps it above the ground and below
        // all the figures, not just its own.
        put(root, make<Sprite>("View/Common/other/shadow.png"), fighter.x, fighter.y)->setZ(1);
        const auto figure =
            put(root, make<Skeleton>("Spine/" + id + "/" + id), fighter.x, fighter.y);
        figure->setZ(1000 - int(fighter.y));
        // The figures are drawn facing left, so those on the left side are mirrored to face their
        // opponents.
        if (fighter.right) figure->setScale(-1, 1);
        figure->setAnimation(0, fighter.action, true);
    }
    const auto hit =
        put(root, make<FlipBook>("Effect/effect_injure/effect_injure_2_Add.gaf"), 640, 200);
    // Above the fighter it strikes, who stands at the same point with a Z of 800, but still behind
    // the foreground.
    hit->setZ(1500);
    hit->setAdditive(true);
    hit->play(true);
});

/// Flip-books side by side; those of fighters hang on a point between their feet.
const Page FLIP_BOOKS("flipbooks", [](Node& root) {
    put(root, make<Sprite>("View/Common/bg/common_bg_2.jpg"), 568, 320);
    const char* const names[] = {"effect_injure/effect_injure_2_Add",
                                 "effect_revive/effect_revive",
                                 "Skill/22020011/220200111_Add",
                                 "Skill/22020011/220200113_Add",
                                 "effect_charge/effect_charge_Add",
                                 "effect_sing/effect_sing_2_Add",
                                 "View/Equip/5050041/5050041",
                                 "View/LvlUp/5050051",
                                 "Main/gift_power/gift_power",
                                 "Main/hand_ani/hand_ani",
                                 "Main/effect_tele/effect_tele",
                                 "View/Common/character_base/5/5",
                                 "Smiles/1/1",
                                 "Smiles/5/5",
                                 "Smiles/7/7",
                                 "Smiles/8/8",
                                 "Smiles/13/13",
                                 "View/Main/mail/mail",
                                 "Task/5050101",
                                 "Tower/12464001",
                                 "View/Guild/qishao/qishao",
                                 "Main/show_item_light/show_item_light",
                                 "View/Battle/battle_reward/win/win",
                                 "View/Common/congratulation_get/congratulation_get"};
    int number = 0;
    for (const char* name : names) {
        // Whole-number division gives the row and the remainder the column, eight to a row: number
        // 10 is in row 1, column 2, at (370, 330). The 24 names fill three rows.
        const double x = 100 + number % 8 * 135, y = 540 - number / 8 * 210;
        const auto book = put(root, make<FlipBook>(std::string("Effect/") + name + ".gaf"), x, y);
        const Size size = book->size();
        // Shrinks tall books to a height of 170 and never enlarges: 340 gives 0.5, 100 stays at 1.
        // A height of zero divides to infinity, which the minimum turns into 1.
        const double scale = std::min(1.0, 170 / size.height);
        book->setScale(scale);
        // The name has to start with the prefix; Main/effect_tele merely contains it and is
        // therefore centred like the others.
        const bool hangs =
            std::string(name).find("effect_") == 0 || std::string(name).find("Skill") == 0;
        // These books extend right and down from their position, so it moves to the top left
        // corner of a centred box: for 200 x 340 at scale 0.5 that is 50 left and 85 up.
        if (!hangs) book->setPosition(x - size.width * scale / 2, y + size.height * scale / 2);
        book->play(true);
        caption(root, name, x - 60, y - 90);
        ++number;
    }
});

/// Many small things together: they must look like one hand drew them.
const Page COLLECTION("collection", [](Node& root) {
    put(root, make<ColorLayer>(Color{246, 228, 196, 255}, Size{1400, 640}), 0, 0);
    int number = 0;
    // Ids have gaps, and after 164010111 the search jumps to a second range. Just the icons found
    // are counted, and the count alone ends the loop, so the two ranges together must hold at
    // least 96.
    for (int id = 164010009; number < 96; id = id == 164010111 ? 175610001 : id + 1) {
        const std::string icon = "Icon/Item/" + std::to_string(id) + ".png";
        if (!files::exists(icon)) continue;
        // Sixteen to a row, 66 apart: number 20 lands at (304, 534).
        const double x = 40 + number % 16 * 66, y = 600 - number / 16 * 66;
        // Background, icon and frame are added in this order so that the frame lies on top. Both
        // numbered pictures use the same index, which cycles from 1 to 7, so their styles match.
        put(root,
            make<Sprite>("View/Common/other/common_item_icon_bg_" + std::to_string(number % 7 + 1) +
                         ".png"),
            x, y)
            ->setScale(0.6);
        put(root, make<Sprite>(icon), x, y)->setScale(0.55);
        put(root,
            make<Sprite>("View/Common/frame/common_frame_" + std::to_string(number % 7 + 1) +
                         ".png"),
            x, y)
            ->setScale(0.6);
        ++number;
    }
    number = 0;
    // Again the count of figures found ends the loop, not the id. They stand in two rows of 14, at
    // heights 130 and 15.
    for (int id = 19010101; number < 28; ++id) {
        const std::string name = std::to_string(id);
        if (!files::exists("Spine/" + name + "/" + name + ".json")) continue;
        const auto figure = put(root, make<Skeleton>("Spine/" + name + "/" + name),
                                50 + number % 14 * 78, 130 - number / 14 * 115);
        figure->setScale(0.75);
        figure->setAnimation(0, "idle", true);
        ++number;
    }
});

}  // namespace

}  // namespace gallery
