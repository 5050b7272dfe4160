/*
 * Makes small marks from fixed pictures. The create functions give a loose one, while the add
 * functions also hang it on a node and place it by the node's size, with the anchor choosing which
 * point of the mark lands there.
 */
#include "app/components/Marks.h"

#include "app/config/Folders.h"
#include "engine/anim/FlipBook.h"
#include "engine/text/DigitStrip.h"

namespace game::component {

using namespace engine;

namespace {

ex::Ptr<Sprite> image(const char* picture, Vec2 anchor) {
    return ex::sprite(op().path(UI_PATH).img(picture).anchor(anchor));
}

}  // namespace

ex::Ptr<Sprite> createPoint() {
    const auto point = image("Common/other/reward_p.png", RIGHT_TOP);
    // ReminderRender gives its own point the same name.
    point->setName("point");
    return point;
}
ex::Ptr<FlipBook> createPlus() { return ex::effect(op().file("View/Plus/5050091.gaf").loop(true)); }
ex::Ptr<Sprite> createSkillSide() {
    return image("Common/other/common_skill_icon_bg_combo.png", CENTER);
}
ex::Ptr<Sprite> createSkillWord() { return image("EventUI/job_txt_combo.png", LEFT_BOTTOM); }
ex::Ptr<DigitStrip> createPow(Vec2 align) {
    return ex::cmlabel(op().file("num_power.png").width(14).height(30).str(0).anchor(align));
}
ex::Ptr<Sprite> createLeaderIcon(Vec2 align) { return image("Pvp2UI/icon_leader.png", align); }
ex::Ptr<Sprite> craeteReinIcon(Vec2 align) {
    return image("PetUI/Foster/reincarnat_bg11.png", align);
}

ex::Ptr<Sprite> addPoint(Node& node) {
    const auto point = createPoint();
    // The mark's own top right corner lands on the node's.
    ex::set(*point, op().pos(node.width(), node.height()).to(node));
    return point;
}

// On a node of 100 by 100 a plus of 40 by 40 gets x 30 and y 70, and so covers 30 to 70 both ways.
ex::Ptr<FlipBook> addPlus(Node& node) {
    const auto plus = createPlus();
    // A flip-book hangs down from its top left corner.
    ex::set(*plus,
            op().pos((node.width() - plus->width()) / 2, (node.height() + plus->height()) / 2)
                .to(node));
    return plus;
}

// On 80 by 100 an arrow stands at (80, 100), an exchange at (0, 40) and a card, or any other kind,
// at (80, 40).
ex::Ptr<Sprite> addEquipIcon(Node& node, Badge kind) {
    const double w = node.width(), h = node.height();
    const auto icon = kind == Badge::ARROW ? image("Common/other/module_arrow.png", RIGHT_TOP)
                      : kind == Badge::EXCHANGE
                          ? image("Common/other/module_exchange.png", LEFT_CENTER)
                          : image("Common/other/module_card.png", RIGHT_CENTER);
    ex::set(
        *icon,
        op().pos(kind == Badge::EXCHANGE ? 0 : w, kind == Badge::ARROW ? h : h / 2 - 10).to(node));
    return icon;
}

}  // namespace game::component
