/*
 * Lays the back picture under the progress, overhanging each side by half the size difference: 110
 * behind 100 leaves 5 left and right.
 */
#include "engine/ui/Bar.h"

namespace engine {

void Bar::draw(Renderer& renderer, const Look& look) {
    if (back_) {
        const Size own = picture() ? picture().size() : back_.size();
        const double right = (back_.size().width - own.width) / 2;
        const double top = (back_.size().height - own.height) / 2;
        drawPicture(back_, {-right, -top, width() + 2 * right, height() + 2 * top}, renderer, look);
    }
    Progress::draw(renderer, look);
}

}  // namespace engine
