/*
 * Shows gift notices in one shared stack on the message layer. show() finds or creates the stack
 * and push() adds a notice, moves the others up and lets the new one remove itself after its
 * animation. The last notice to go takes the stack with it, so the next show() starts a new one.
 */
#include "app/module/social/marriage/church/Tips.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/Controller.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/LayerManager.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "engine/scene/Director.h"

namespace game::marriage {

using namespace engine;

void Tips::show(const std::string& text, int type) {
    Node& layer = *ixo.layers->msgLayer;
    if (!common::childOf<Tips>(layer))
        ex::set(*make<Tips>(), op().name("marriageTips").pos(director().centre()).to(layer));
    common::childOf<Tips>(layer)->push(text, type);
}

void Tips::push(const std::string& text, int type) {
    constexpr double FADE = 0.5, STAY = 1, LINE = 60;
    constexpr Vec2 RISE{0, 30};
    const NodePtr notice = ex::node(op().to(*this));
    const auto plate =
        ex::sprite(op().img(pictureOfKind("notice_{1}.png", type)).opacity(0).to(notice));
    common::shrinkTo(*ex::richLabel(op().str(text)
                                        .fontSize(22)
                                        .icon_width(40)
                                        .anchor(CENTER)
                                        .pos(plate->width() / 2, plate->height() / 2)
                                        .to(plate)),
                     plate->width() - 120);
    // A notice lasts 0.5 + 1 + 0.5 = 2 seconds. These actions run on the plate, not on the notice
    // around it, so the stopActions() below does not cut them short.
    plate->run(act::sequence(
        act::parallel(act::fadeIn(FADE), act::moveBy(FADE, RISE)), act::delay(STAY),
        act::parallel(act::fadeOut(FADE), act::moveBy(FADE, RISE)),
        act::call([this, &gone = *notice] { children().size() == 1 ? remove() : gone.remove(); })));

    // Children go from oldest to newest, so the newest ends at 0: three notices move to 120, 60
    // and 0.
    double height = LINE * double(children().size());
    for (const NodePtr& each : children()) {
        each->stopActions();
        each->run(act::moveTo(FADE, {0, height -= LINE}));
    }
}

}  // namespace game::marriage
