/*
 * Works out the path of an effect file from its folder and name, and loops such effects in the
 * middle of a node.
 */
#include "app/module/campaign/map/Effects.h"

#include "app/config/Folders.h"
#include "app/module/common/figures/GAFSprite.h"

namespace game::campaign {

engine::Node& loopEffect(engine::Node& parent, const std::string& folder, const std::string& name) {
    return *common::GAFSprite::show(parent,
                                    {.url = effectFile(folder, name),
                                     .blend = name.ends_with("_Add") || name.ends_with("_add"),
                                     .origin = common::GAFOrigin::CENTER},
                                    parent.contentRect().centre());
}

// The name serves as folder and file: "View/Pve" and "UI_huo_b" give
// "View/Pve/UI_huo_b/UI_huo_b.gaf" under EFFECT_PATH.
std::string effectFile(const std::string& folder, const std::string& name) {
    return EFFECT_PATH + folder + "/" + name + "/" + name + ".gaf";
}

}  // namespace game::campaign
