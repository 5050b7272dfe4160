/*
 * Puts one character under a holder and hands the same one back on later calls, giving it new data
 * only when the look differs.
 */
#include "app/module/common/players/Figure.h"

#include "app/module/common/icons/Icons.h"

namespace game::common {

Character& figureIn(engine::Node& holder, CharacterLook look, int64_t standIn) {
    // Swapped before loading and comparing, so that both use the replacement id.
    if (!isCharacterResExist(look.id)) look.id = standIn;
    Character* figure = childOf<Character>(holder);
    if (!figure) {
        figure = loadRole(look, Facing::RIGHT, holder,
                          {.showBase = true, .autoFit = true, .onlyIdle = true})
                     .get();
        figure->get("hit").setTouch(false);
    }
    if (!figure->data().looksLike(look)) figure->setData(std::move(look));
    return *figure;
}

}  // namespace game::common
