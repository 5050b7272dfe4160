#include "app/module/arena/competition/joining/CreateCompetitionPop.h"

#include "app/Registry.h"
#include "app/components/Request.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/NameRules.h"
#include "app/config/table/Tables.h"
#include "app/events/CompetitionEvents.h"
#include "app/manager/GameManager.h"
#include "app/module/arena/competition/Pieces.h"
#include "app/module/common/goods/Price.h"
#include "engine/ui/TextField.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr int64_t BAD_CHARACTER = 300290, NAME_TAKEN = 300291, BAD_LENGTH = 300292;
constexpr int64_t TOO_FEW_DIAMONDS = 501;

ItemCount price() { return {ITEM_DIAMOND_ID, ixo.data->constants().Team_Fight_Create_Cost}; }

}  // namespace

void CreateCompetitionPop::viewDidLoad() {
    common::priceIn(view().get("cost"), price());
    view().click("btn_ok", [this] { create(); });
}

void CreateCompetitionPop::init() { view().get<TextField>("input").setText(""); }

void CreateCompetitionPop::create() {
    pb::TeamFightCreateReq req;
    req.set_name(view().get<TextField>("input").text());
    if (req.name().empty()) return;
    if (const NameCheck check = validateNameString(req.name()); check != NameCheck::VALID)
        return ixo.game->showTip(check == NameCheck::BAD_LENGTH ? BAD_LENGTH : BAD_CHARACTER);
    if (!common::canPay(price())) return ixo.game->showTip(TOO_FEW_DIAMONDS);
    sendRequest(
        "competition.create", req,
        {.button = &view().get("btn_ok"), .refusals = {{1, NAME_TAKEN}, {2, BAD_CHARACTER}}},
        [self = shared(this)](const pb::TeamFightCreateResp& resp) {
            competition().parseOwn(resp);
            self->close();
            ixo.evt->post(COMPETITION_CREATE);
        });
}

}  // namespace game::competition
