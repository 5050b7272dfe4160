/*
 * Fills in and animates the campsite title that the story card and the entrance card share:
 * fillTitle writes the layout, and playTitle then moves it.
 */
#include "app/module/town/main/CampsiteTitle.h"

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Camp.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace game::town {

using namespace engine;

const CampRow& fillTitle(View& card) {
    const CampRow& camp = ixo.data->get<CampRow>(ixo.user->role.campsite);
    const std::string picture = formatText("View/Main/camp/camp_title_{1}.png", camp.Camp_ID);
    for (const std::string title : {"title", "title1", "title2"}) {
        card.get<Label>(title + "Text").setText(ixo.string(camp.Title));
        card.get<Sprite>(title + "Sprite").setPicture(picture);
    }
    return camp;
}

// Coming in takes three steps of 0.5 seconds, so the whole lasts 1.5 + stay + fade: with 2 and 1,
// 4.5 seconds.
void playTitle(View& card, double stay, double fade) {
    card.get("chapter1Node")
        .run(act::sequence(act::fadeIn(0.5), act::scaleTo(0.5, 1.2), act::scaleTo(0.5, 1),
                           act::delay(stay), act::fadeOut(fade)));
    // The echo starts at 0.3 seconds and is gone at 1.1, whatever stay and fade are.
    card.get("chapter2Node")
        .run(act::sequence(act::delay(0.3),
                           act::parallel(act::fadeTo(0.4, 0.8 * 255), act::scaleTo(0.4, 1.4)),
                           act::parallel(act::fadeOut(0.4), act::scaleTo(0.4, 1.8))));
}

}  // namespace game::town
