/*
 * Lets the player type or roll a new nickname and pay to take it. The OK button runs the local
 * checks, then the question, then the price check, and only then the request. The local nickname
 * changes once the server has accepted, and the dialog closes with it.
 */
#include "app/module/town/main/profile/MainEditController.h"

#include "app/Registry.h"
#include "app/components/Refusals.h"
#include "app/config/heroes/NameRules.h"
#include "app/manager/GameManager.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/services/town/MainService.h"
#include "engine/ui/TextField.h"
#include "net/Nets.h"
#include "proto/town.pb.h"

namespace game::town {

using namespace engine;

namespace {

constexpr int64_t BAD_LENGTH = 200005, BAD_CHARACTER = 200007, ASK = 200010, SAME_NAME = 200011,
                  RENAMED = 200013;
// Codes -1 and -2 have texts of their own; another refusal, say -3, gets 200014.
const Refusals REFUSALS{{-1, 200104}, {-2, 200105}, {OTHER_CODES, 200014}};

}  // namespace

TextField& MainEditController::input() const { return view().get<TextField>("nameLabel"); }

void MainEditController::viewDidLoad() {
    input().setText(ixo.user->role.nickname);
    // The dice only fills the field; nothing is sent before the OK button.
    view().click("diceButton", [this] {
        input().setText(isFemale(ixo.user->leader.id) ? randomFemale(*ixo.data)
                                                      : randomMale(*ixo.data));
    });
    view().click("okButton", [this] { confirm(); });
}

void MainEditController::confirm() {
    const std::string name = input().text();
    const NameCheck check = validateNameString(name);
    if (check != NameCheck::VALID)
        return ixo.game->showTip(check == NameCheck::BAD_LENGTH ? BAD_LENGTH : BAD_CHARACTER);
    if (name == ixo.user->role.nickname) return ixo.game->showTip(SAME_NAME);
    // The name is captured by value, so the one that was checked is the one sent, whatever the
    // field holds by then.
    ixo.game->showQes({}, ixo.string(ASK), weakly(this, [this, name](bool confirmed) {
                          if (confirmed && ixo.ms->checkPay(RENAME_PRICE)) rename(name);
                      }));
}

void MainEditController::rename(const std::string& name) {
    pb::LeaderNickRenameReq req;
    req.set_new_nick(name);
    // The reply handler holds the dialog, since it has to close it.
    nets.ask(
        "main.edit.name", req,
        [self = shared(this), name](const pb::LeaderNickRenameResp& resp) {
            if (resp.has_rsync()) syncGeneral(resp.rsync());
            ixo.user->role.up({.nickname = name});
            ixo.game->showTip(RENAMED);
            self->close();
        },
        [](const pb::LeaderNickRenameResp& resp) { tellRefusal(resp.error().no(), REFUSALS); });
}

}  // namespace game::town
