/*
 * Lays out and animates a row of menu items whose nodes it borrows, so they must outlive it. Items
 * are added first, each stretching the line; unfold and fold then clear running actions and return
 * how long the caller should wait. reveal belongs to an unfolded row and reports through a
 * callback instead. playMenuEffect stands apart and fills a holder with a named animation.
 */
#include "app/module/town/main/menu/MenuRow.h"

#include "app/module/common/figures/GAFSprite.h"
#include "app/module/town/main/MainDefine.h"
#include "engine/scene/Director.h"

namespace game::town {

using namespace engine;

namespace {

constexpr double SPACING = 85;
/// Seconds in which a button grows or shrinks, and from one button to the next.
constexpr double POP = 0.1, STAGGER = 0.05;

void showItem(Node& item, bool shown) {
    for (const char* part : {"bg", "button", "point"}) item.get(part).setVisible(shown);
}

}  // namespace

MenuRow::MenuRow(Node& line, Way way)
    : line_(line),
      image_(line.get(line.name() + "_Image")),
      head_(line.get(line.name() + "_Head")),
      way_(way) {}

// At a spacing of 85, item 2 lies at {-170, 0} leftwards or {0, 170} upwards, and item 0 at the
// origin.
Vec2 MenuRow::place(size_t k, double spacing) const {
    const double distance = spacing * double(k);
    return way_ == LEFTWARDS ? Vec2{-distance, 0} : Vec2{0, distance};
}

void MenuRow::add(Node& item) {
    items_.push_back(&item);
    // Three items make the image 400 wide leftwards or 340 high upwards. The head is placed after
    // the resize because it reads the new size.
    const auto count = double(items_.size());
    if (way_ == LEFTWARDS) {
        image_.forceSize({100 + 100 * count, image_.height()});
        head_.setX(-image_.width());
    } else {
        image_.forceSize({image_.width(), 70 + 90 * count});
        head_.setY(image_.height());
    }
}

void MenuRow::rest() {
    line_.stopActions();
    for (Node* item : items_) item->get("button").stopActions();
}

double MenuRow::unfold(bool animated) {
    // Comes first, or a late hide from an interrupted fold could blank buttons that have just been
    // shown.
    rest();
    line_.setVisible(true);
    line_.setOpacity(255);
    line_.run(act::forever(act::sequence(act::fadeTo(1, 0.3 * 255), act::fadeIn(1))));
    double start = 0;
    for (size_t i = 0; i < items_.size(); ++i) {
        Node* const item = items_[i];
        item->setPosition(place(i, SPACING));
        Node& button = item->get("button");
        button.setScale(animated ? 0 : 1);
        showItem(*item, !animated);
        if (!animated) continue;
        button.run(act::sequence(act::delay(start), act::call([item] { showItem(*item, true); }),
                                 act::scaleTo(POP, 1).ease("backOut")));
        start += STAGGER;
    }
    // Four items start at 0, 0.05, 0.1 and 0.15 seconds, so the last is full size at 0.25, within
    // the 0.4 returned. An empty row returns 0.
    return POP * double(items_.size());
}

double MenuRow::fold(bool animated) {
    rest();
    if (!animated) {
        for (Node* item : items_) showItem(*item, false);
        line_.setVisible(false);
        return 0;
    }
    const double seconds = STAGGER * double(items_.size());
    double start = seconds;
    for (Node* item : items_) {
        // Counts down so that the far item goes first: with four items the starts are 0.15, 0.1,
        // 0.05 and 0.
        start -= STAGGER;
        const auto hide = [item](const char* part) {
            return act::call([item, part] { item->get(part).setVisible(false); });
        };
        item->get("button").run(act::at({{start, hide("point")},
                                         {start, act::scaleTo(POP, 0.001).ease("backIn")},
                                         {start + STAGGER, hide("bg")},
                                         {start + POP, hide("button")}}));
    }
    line_.run(act::sequence(act::delay(seconds), act::hide()));
    return seconds;
}

void MenuRow::reveal(Node& item, std::function<void()> done) {
    constexpr double OWN_FLIGHT = 0.5, OTHERS = 0.8;
    showItem(item, false);
    item.setPosition(item.parent()->fromScreen(director().centre()));
    // Runs when the flash has ended. The spacing grows from 85 to 100 leftwards or 90 upwards, and
    // done follows after 0.8 seconds, when the slower neighbours have arrived too.
    const auto flyHome = [this, &item, done = std::move(done)](Node& light) {
        light.removeNextFrame();
        showItem(item, true);
        for (size_t i = 0; i < items_.size(); ++i)
            items_[i]->run(act::moveTo(items_[i] == &item ? OWN_FLIGHT : OTHERS,
                                       place(i, way_ == LEFTWARDS ? 100 : 90)));
        item.after(OTHERS, done);
    };
    common::GAFSprite::show(item,
                            {.url = MainDefine::gafPath("show_item_light/show_item_light.gaf"),
                             .loop = false,
                             .origin = common::GAFOrigin::CENTER,
                             .complete_callback = flyHome});
}

void playMenuEffect(Node& holder, const std::string& name, bool twin) {
    // Asking again for the current name leaves the running animation alone, even if twin differs.
    if (holder.data() == name) return;
    holder.setData(name);
    holder.removeChildren();
    common::playIn(holder, "View/Main", name, {.has_add = twin});
}

}  // namespace game::town
