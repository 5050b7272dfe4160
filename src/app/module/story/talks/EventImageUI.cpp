/*
 * Loads the picture for an id as .jpg if that file exists and as .png otherwise, and tells the
 * first tap from the second by whether the hint is visible.
 */
#include "app/module/story/talks/EventImageUI.h"

#include "app/config/Folders.h"
#include "engine/base/Errors.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Files.h"

namespace game::story {

using namespace engine;

EventImageUI::EventImageUI(int64_t id, std::function<void()> callback)
    : View("View/EventUI/EventImageUI.csb") {
    setName("EventImageUI");
    const std::string stem = IMG_PATH + ("Main/" + std::to_string(id));
    get<Sprite>("picture").setPicture(stem + (files::exists(stem + ".jpg") ? ".jpg" : ".png"));
    play("appear");
    click("hit", [this, callback = std::move(callback)] {
        if (!get("hint").visible()) return get("hint").setVisible(true);
        // Holds the view through the callback, which may release it, so that remove() still has an
        // object.
        const NodePtr self = shared_from_this();
        callBack(callback);
        remove();
    });
}

}  // namespace game::story
