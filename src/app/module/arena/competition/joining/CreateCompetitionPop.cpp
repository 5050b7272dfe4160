/*
 * Asks for a name and founds a team for diamonds. create checks the name, then the price, and only
 * then sends the request; the reply updates the player's own team, closes the popup and posts
 * COMPETITION_CREATE. The cost label and the check both use price(), so they can't differ.
 */
#include "app/module/arena/competition/joining/CreateCompetitionPop.h"

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/arena/CompetitionRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/NameRules.h"
#include "app/config/table/Tables.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/goods/Price.h"
#include "engine/ui/TextField.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

ItemCount price() { return {ITEM_DIAMOND_ID, ixo.data->constants().Team_Fight_Create_Cost}; }

}  // namespace

void CreateCompetitionPop::viewDidLoad() {
    view().get<TextField>("input").setMaxLength(LONGEST_TEAM_NAME);
    common::priceIn(view().get("cost"), price());
    view().click("btn_ok", [this] { create(); });
}

void CreateCompetitionPop::init() { view().get<TextField>("input").setText(""); }

void CreateCompetitionPop::create() {
    pb::TeamFightCreateReq req;
    req.set_name(view().get<TextField>("input").text());
    // An empty name ends the attempt without a tip; other bad names get one below.
    if (req.name().empty()) return;
    if (const TextName objection = objectionTo(req.name(), "competition.name_bad_length",
                                               "competition.name_bad_characters"))
        return ixo.game->showTip(ixo.text(objection));
    // Comes after the name checks, so a bad name is reported before a lack of diamonds.
    if (!common::checkPrice(price(), "common.lacks_diamonds")) return;
    // The server judges the name as well: only it can tell that a name is taken, and its code 2
    // shows the same text as the local check of characters.
    sendRequest(
        "competition.create", req,
        {.button = &view().get("btn_ok"),
         .refusals = {{1, "competition.name_taken"}, {2, "competition.name_bad_characters"}}},
        [self = shared(this)](const pb::TeamFightCreateResp& resp) {
            // Stored before the event goes out, so listeners can read the new team.
            competition().parseOwn(resp);
            self->close();
            ixo.evt->post(COMPETITION_CREATE);
        });
}

}  // namespace game::competition
