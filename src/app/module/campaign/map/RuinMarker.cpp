/*
 * Draws a ruin's button from the player's record and decides what a tap opens. The constructor
 * sets up the picture and the touch handling once; refresh() brings the stars, signs and reminder
 * up to date and has to be called again when the record changes. A tap reads the record anew.
 */
#include "app/module/campaign/map/RuinMarker.h"

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/config/battle/FightStars.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/Options.h"
#include "app/module/campaign/ruins/RuinRequests.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/services/ReminderChecker.h"
#include "engine/text/Label.h"

namespace game::campaign {

using namespace engine;

RuinMarker::RuinMarker(const Fortress_YijiRow& ruin)
    : View("View/Pve/RuinMarker.csb"), ruin_(ruin) {
    setAnchor(anchor::CENTER);
    Node& look = get("look");
    common::playIn(look, "View/Map/yiji", std::to_string(ruin.Type));
    clicks().addTouch(button(), [&look](TouchPhase phase, const Touch&) {
        // Every phase but a press or a move, a cancel included, brings the picture back to its
        // size.
        if (phase != TouchPhase::Moved) look.setScale(phase == TouchPhase::Began ? 1.1 : 1);
    });
    click("btn", [this] { enter(); });
}

void RuinMarker::refresh() {
    const RuinRecord* record = ixo.user->pve.getRuin(ruin_.ID);
    const int stars = record ? record->stars() : 0;
    // Perfect takes the full stars on every stage of the record; without a record neither sign
    // shows.
    const bool perfect = record && stars >= ALL_STARS * std::ssize(record->stage_list);
    get("perfect").setVisible(perfect);
    get("bubble").setVisible(record && !perfect);
    get<Label>("stars").setText(std::to_string(stars));
    ReminderRender::of(button()).check(checker::checkRuin(ruin_));
}

void RuinMarker::enter() {
    const int64_t id = ruin_.ID;
    const auto open = [id] { ixo.game->openUI(PVE_RUIN_LEVEL, {.id = id}); };
    // No record leads to the glance, one not yet entered sends the entry request before opening,
    // and an entered one opens directly.
    const RuinRecord* record = ixo.user->pve.getRuin(id);
    if (!record)
        ixo.game->openUI(PVE_RUIN_GLANCE, {id});
    else if (record->is_enter < RUIN_ENTERED)
        enterRuin(id, RUIN_ENTERED, weakly(this, open));
    else
        open();
}

}  // namespace game::campaign
