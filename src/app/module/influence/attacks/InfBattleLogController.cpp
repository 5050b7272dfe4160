/*
 * Shows the player's fights as a list and replays one on request. viewDidLoad() sets up the list
 * once, and init() asks for the log at each opening, so the rows appear only when the reply is in.
 * For each row fill() works out which side the player was on, as the records tell of attacker and
 * defender and not of "me" and "the other".
 */
#include "app/module/influence/attacks/InfBattleLogController.h"

#include "app/Registry.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "engine/draw/Sprite.h"

namespace game::influence {

using namespace engine;

namespace {

std::string gainText(const WarFight& fight, bool attacked) {
    // `win` is the attacker's result, so `win == attacked` means that the player won. A defender
    // who held out has false == false and sees `l_num`; one who was beaten has true == false and
    // sees `r_num`.
    if (fight.type == MineType::PLAYER)
        return ixo.text(attacked ? "influence.log_attack_ore" : "influence.log_defence_ore") +
               std::to_string(fight.win == attacked ? fight.l_num : fight.r_num);
    if (attacked)
        return ixo.text(fight.win ? "influence.log_attack_won" : "influence.log_attack_lost");
    return ixo.text(fight.win ? "influence.log_defence_lost" : "influence.log_defence_held");
}

}  // namespace

InfBattleLogController::InfBattleLogController()
    : InfSubController({.title = "View/Common/txt/common_txt_pvp_record.png", .levelSize = 20}) {}

void InfBattleLogController::viewDidLoad() {
    list_ = &common::listIn<WarFight>(view().get("list"),
                                      {.layout = "View/Influence/InfBattleLogCell.csb",
                                       .empty = ixo.text("influence.no_fights")});
    list_->fill = [this](View& row, const WarFight& fight, int) { fill(row, fight); };
}

void InfBattleLogController::init() {
    InfSubController::init();
    war().getBattleLog(weakly(this, [this] {
        // The reverse iterators turn a log of 1, 2, 3 into rows 3, 2, 1 and leave the stored log
        // as it is.
        list_->show({war().battleLog.rbegin(), war().battleLog.rend()});
    }));
}

void InfBattleLogController::fill(View& row, const WarFight& fight) {
    const std::string& own = ixo.user->role.nickname;
    // The sides are told apart by nickname. If neither is the player's, the row keeps an empty
    // opponent, no gain and no outcome.
    const bool attacked = fight.lp.nickname == own, tookPart = attacked || fight.rp.nickname == own;
    const WarSnap other = !tookPart ? WarSnap() : attacked ? fight.rp : fight.lp;
    common::charIconIn(row.get("head"), {.data = headOf(other)});
    write(row, "lab_name", other.nickname, 400);
    write(row, "lab_gain", tookPart ? gainText(fight, attacked) : "");
    row.get("outcome").setVisible(tookPart);
    row.get<Sprite>("outcome").setPicture(fight.win == attacked
                                              ? "View/Guild/guild_pvp_record_txt_win.png"
                                              : "View/Guild/guild_pvp_record_txt_lose.png");
    // The id and the name are captured by value, because `fight` is only a reference and the tap
    // comes later.
    row.click("btn_replay", [this, guid = fight.rcd_guid, enemy = other.nickname] {
        war().getBattleRecord(guid, weakly(this, [this, enemy](const pb::BattleRecord& rcd) {
                                  // The record may arrive when the player has moved on; no replay
                                  // starts then.
                                  if (inScene())
                                      pvp::replay(rcd,
                                                  {.nickname = enemy, .pvpType = pvp::INFLUENCE});
                              }));
    });
}

}  // namespace game::influence
