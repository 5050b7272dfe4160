#include "app/module/heroes/heirlooms/HeirloomArt.h"

#include <array>

#include "app/config/Folders.h"
#include "app/module/common/figures/GAFSprite.h"

namespace game::heirlooms {

using namespace common;

namespace {

struct Art {
    std::array<const char*, 3> layers;  ///< from the back
    double rise = 0;
};
constexpr Art ARTS[] = {
    {{"shengqi1", "shengqi1_Add"}},        {{"shengqi2", "shengqi2_Add"}},
    {{"shengqi3", "shengqi3_Add"}, 20},    {{"yifubeijing_Add", "yifu", "yifu_Add"}, 30},
    {{"xianglian", "xianglian_Add"}, -50}, {{"chuizibeijing_Add", "chuizi", "chuizi_Add"}, -50},
    {{"shengqi4", "shengqi4_Add"}},        {{"shengqi5", "shengqi5_Add"}},
};

GAFOptions effect(const std::string& name, bool loop) {
    return {.url = EFFECT_PATH + ("View/Inherit/" + name) + "/" + name + ".gaf",
            .loop = loop,
            .origin = GAFOrigin::CENTER};
}

}  // namespace

void showHeirloom(engine::Node& holder, int64_t slot) {
    if (slot < 1 || slot > std::ssize(ARTS)) return;
    const Art& art = ARTS[slot - 1];
    for (const char* layer : art.layers)
        if (layer) GAFSprite::show(holder, effect(layer, true), {0, art.rise});
}

void flash(engine::Node& holder, const std::string& name, double seconds) {
    namespace act = engine::act;
    holder.removeChildren();
    GAFSprite::show(holder, effect(name, false))
        ->run(act::sequence(act::delay(seconds), act::removeSelf()));
}

}  // namespace game::heirlooms
