/*
 * Fills the popup that compares the team's power before and after an awakening. Both numbers come
 * ready in the screen's arguments, so nothing is computed here.
 */
#include "app/module/heroes/heirlooms/InheritSuccess.h"

#include "app/Registry.h"
#include "app/manager/IxoAudio.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/heroes/heirlooms/Options.h"

namespace game::heirlooms {

using namespace common;

void InheritSuccess::init() {
    // Each holder is emptied first, so a repeated init replaces the number instead of laying
    // another over it.
    const auto show = [this](const char* holder, int64_t power) {
        view().get(holder).removeChildren();
        view().get(holder).add(engine::make<ImageNumber>(
            NumberOptions{.font = "power", .num = std::to_string(power)}));
    };
    show("n_before", arguments(INHERIT_SUCCESS_POP).pre_power);
    show("n_after", arguments(INHERIT_SUCCESS_POP).cur_power);
    showTitleLight(view().get("n_eff"),
                   {.effects = {"View/Inherit/chuancheng/chuancheng.gaf",
                                "View/Inherit/chuancheng_Add/chuancheng_Add.gaf"}});
    ixo.audio->playCommon(sound::GROWN);
}

// Only "close" is known to guides here; other names give an empty result.
Controller::GuideButton InheritSuccess::getGuideButton(std::string_view name) {
    if (name != "close") return {};
    return {&view(), &view().get("closeButton")};
}

}  // namespace game::heirlooms
