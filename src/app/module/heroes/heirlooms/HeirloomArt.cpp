/*
 * Plays the animations of the heirlooms' screen on a holder node. showHeirloom adds loops to what
 * is there, while flash clears the holder first.
 */
#include "app/module/heroes/heirlooms/HeirloomArt.h"

#include <array>

#include "app/module/common/figures/GAFSprite.h"

namespace game::heirlooms {

using namespace common;

namespace {

constexpr const char* FOLDER = "View/Inherit";

struct Art {
    // Entries with fewer than three names leave the rest null, and showHeirloom skips these.
    std::array<const char*, 3> layers;  ///< from the back
    double rise = 0;
};
constexpr Art ARTS[] = {
    {{"shengqi1", "shengqi1_Add"}},        {{"shengqi2", "shengqi2_Add"}},
    {{"shengqi3", "shengqi3_Add"}, 20},    {{"yifubeijing_Add", "yifu", "yifu_Add"}, 30},
    {{"xianglian", "xianglian_Add"}, -50}, {{"chuizibeijing_Add", "chuizi", "chuizi_Add"}, -50},
    {{"shengqi4", "shengqi4_Add"}},        {{"shengqi5", "shengqi5_Add"}},
};

}  // namespace

void showHeirloom(engine::Node& holder, int64_t slot) {
    // Slots count from 1: slot 3 takes ARTS[2], raised by 20. Slots 0 and 9 show nothing.
    if (slot < 1 || slot > std::ssize(ARTS)) return;
    const Art& art = ARTS[slot - 1];
    for (const char* layer : art.layers)
        if (layer) playIn(holder, FOLDER, layer).setY(art.rise);
}

void flash(engine::Node& holder, const std::string& name, double seconds) {
    namespace act = engine::act;
    // An effect still playing goes at once, so quick repeats don't overlap.
    holder.removeChildren();
    playIn(holder, FOLDER, name, {.loop = false})
        .run(act::sequence(act::delay(seconds), act::removeSelf()));
}

}  // namespace game::heirlooms
