/*
 * Spins the loading wheel without end, one full turn every two seconds.
 */
#include "app/module/common/DataLoading.h"

namespace game::common {

using namespace engine;

void DataLoading::init() {
    Node& wheel = view().get("loadingNode");
    // Keeps a repeated init from adding a second spin to the first.
    wheel.stopActions();
    wheel.setRotation(0);
    wheel.run(act::forever(act::rotateBy(2, 360)));
}

}  // namespace game::common
