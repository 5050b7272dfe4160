#include "app/module/common/DataLoading.h"

namespace game::common {

using namespace engine;

void DataLoading::init() {
    Node& wheel = view().get("loadingNode");
    wheel.stopActions();
    wheel.setRotation(0);
    wheel.run(act::forever(act::rotateBy(2, 360)));
    // Most answers come at once: then there is nothing to be seen.
    view().setOpacity(0);
    view().run(act::sequence(act::delay(0.3), act::fadeIn(0.2)));
}

}  // namespace game::common
