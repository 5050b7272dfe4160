/*
 * Plays the ribbon's animation in the middle of a holder, its first sequence once and its second
 * in a loop, and adds flip-books or a label of words to it. The sprite's name lets the next call
 * find and replace it.
 */
#include "app/module/common/controls/TitleLight.h"

#include "app/config/Folders.h"
#include "app/extension/Ex.h"
#include "app/module/common/figures/GAFSprite.h"

namespace game::common {

using namespace engine;

void showTitleLight(Node& holder, const TitleLightOptions& options) {
    if (Node* before = holder.find("titleLight")) before->remove();
    const std::string folder = EFFECT_PATH;
    const auto title = GAFSprite::show(holder,
                                       {.url = folder + "View/Common/title_light/title_light.gaf",
                                        .sequence = {{"1"}, {"2", true}},
                                        .has_add = true,
                                        .origin = GAFOrigin::CENTER},
                                       {holder.width() / 2, holder.height() / 2});
    title->setName("titleLight");
    // `remove` must stay off: an animation that ends with it on takes all the others of its sprite
    // along, here the ribbon too.
    for (const std::string& effect : options.effects)
        title->createGAF(
            {.url = folder + effect, .loop = false, .remove = false, .origin = GAFOrigin::CENTER});
    if (options.text.empty()) return;
    const auto words = ex::label(op().str(options.text)
                                     .fontSize(38)
                                     .strColor({255, 244, 220})
                                     .outline({.size = 3, .color = {122, 47, 60}})
                                     .anchor(CENTER)
                                     .y(9)
                                     .scale(0)
                                     .to(title));
    // Grows from the scale 0 set above; without this the words stay invisible.
    words->run(act::scaleTo(0.4, 1).ease("backOut"));
}

}  // namespace game::common
