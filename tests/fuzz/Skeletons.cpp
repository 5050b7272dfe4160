/*
 * Feeds arbitrary bytes to the skeleton loader as if they were a file, then steps each animation
 * that comes out of them through three time steps, measuring the pose each time.
 */
#include "Fuzz.h"
#include "engine/anim/Skeleton.h"

using namespace engine;

/// Whatever a skeleton's file holds, its animations can be played.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    putFile("fuzz.json", data, size);
    const auto skeleton = make<Skeleton>("fuzz");
    if (!skeleton->asset()) return 0;
    for (const auto& [name, animation] : skeleton->asset()->animations) {
        skeleton->setAnimation(0, name, true);
        for (const double seconds : {0.0, 0.3, 5.0}) {
            skeleton->advance(seconds);
            skeleton->poseBox();
        }
    }
    return 0;
}
