/*
 * Changes the role's nickname for diamonds. The field starts with the present name and the dice
 * can suggest another; confirming checks the text, asks the player, checks the price and sends the
 * request in that order. Each step that fails ends the attempt and leaves the dialog open for
 * another try.
 */
#include "app/module/town/main/profile/RenameDialog.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/NameRules.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Refusals.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/services/goods/Purse.h"
#include "engine/ui/TextField.h"
#include "net/Nets.h"
#include "proto/town.pb.h"

namespace game::town {

using namespace engine;

namespace {

// The tip for each error code of the reply: -1 and -2 are told apart, and a code such as -5 gets
// the general text.
const Refusals REFUSALS{{-1, "menu.name_taken"},
                        {-2, "common.name_not_allowed"},
                        {OTHER_CODES, "menu.name_not_changed"}};

}  // namespace

TextField& MainEditController::input() const { return view().get<TextField>("nameLabel"); }

void MainEditController::viewDidLoad() {
    input().suggest(ixo.user->role.nickname);
    view().click("diceButton",
                 [this] { input().suggest(randomName(*ixo.data, sexOf(ixo.user->leader.id))); });
    view().click("okButton", [this] { confirm(); });
}

void MainEditController::confirm() {
    const std::string name = input().text();
    // An empty objection counts as false and means that the name may be used.
    if (const TextName objection = objectionTo(name)) return ixo.game->showTip(ixo.text(objection));
    if (name == ixo.user->role.nickname) return ixo.game->showTip(ixo.text("menu.same_name"));
    // The price is checked after the player has agreed, not before the question. The copied name
    // keeps later typing out of the request.
    const auto agreed = [this, name] {
        if (checkPrice({ITEM_DIAMOND_ID, RENAME_PRICE})) rename(name);
    };
    ixo.game->confirm("common.please_note", ixo.text("menu.ask_change_name"), weakly(this, agreed));
}

void MainEditController::rename(const std::string& name) {
    pb::LeaderNickRenameReq req;
    req.set_new_nick(name);
    nets.ask(
        "main.edit.name", req,
        [self = shared(this), name](const pb::LeaderNickRenameResp& resp) {
            if (resp.has_rsync()) syncGeneral(resp.rsync());
            // The reply's resources are synced first; the nickname itself comes from the captured
            // request, not from the reply.
            ixo.user->role.up({.nickname = name});
            ixo.game->showTip(ixo.text("menu.name_changed"));
            self->close();
        },
        [](const pb::LeaderNickRenameResp& resp) { tellRefusal(resp.error().no(), REFUSALS); });
}

}  // namespace game::town
