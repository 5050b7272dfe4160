/*
 * Runs the screen of a war: the two sides, the buildings, the player's marches and deaths, and the
 * end. Pushed events mostly just mark the data as stale; the next frame redraws from the shared
 * territory and then decides whether the player is dead, on his way or standing in a field. One
 * countdown at a time covers a march or a death, and its end shows the field again. The war is
 * live from begin until onLeave, and callbacks that come later test this before they act.
 */
#include "app/module/guild/war/PvpTerritoryUIController.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/battle/Options.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/social/chat/Options.h"
#include "app/services/guild/TerritoryWar.h"
#include "app/services/social/ChatManager.h"
#include "proto/guild_war.pb.h"

namespace game::guild {

using namespace engine;

PvpTerritoryUIController::PvpTerritoryUIController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild_pvp.png",
                     .show_bg = false,
                     .show_money = false,
                     .show_help = true,
                     .clean = true,
                     .exit = true}) {}

void PvpTerritoryUIController::viewDidLoad() {
    view().get("grounds").add(grounds_ = make<Grounds>([this](PvpField to) { moveField(to); }));
    view().add(role_ = make<RolePanel>());
    const auto listSide = [this](std::optional<SidePanel>& panel, const char* name, WarSide side) {
        // The handler reads data_ at the moment of the tap, so it keeps working after begin has
        // put another territory there.
        panel.emplace(view().get(name), side, [this, side](const Combatant& entry) {
            role_->showRole(data_, entry, side);
        });
    };
    listSide(defenders_, "defenders", WarSide::DEFENDERS);
    listSide(attackers_, "attackers", WarSide::ATTACKERS);
    loadRole(ownLook(LEADER), Facing::RIGHT, view().get("runner"))
        ->play(action::RUN, {.loop = true});
    bindButtons();
    perFrame([this] { update(); });
}

void PvpTerritoryUIController::bindButtons() {
    view().click("btn_rank", [this] {
        ixo.game->openUI(GUILD_PVP_RANK, {data_->guild, data_->side});
    });
    view().click("btn_record", [] { ixo.game->openUI(GUILD_PVP_RECORD); });
    view().click("btn_chat", [this] { ixo.game->openUI(chat::CHAT_UF, {.gid = data_->guild}); });
    view().click("btn_call", [this] {
        // Here lvl carries the end of the war in seconds of the server's clock, not a level.
        ixo.chat->share({.tp = ChatLink::WAR_CALL,
                         .guid = data_->guild,
                         .name = data_->groupname,
                         .lvl = ixo.time->toServer(endOfWar()).seconds});
    });
    view().click("btn_revive", [this] { war::revive(weakly(this, [this] { onRevive(); })); });
}

void PvpTerritoryUIController::init() {
    if (const auto& land = arguments(GUILD_PVP_TERRITORY).data) return begin(land);
    // Opened without a territory, the screen gets an empty one, so that data_ isn't null while it
    // waits a frame to close.
    data_ = std::make_shared<GuildTerritory>();
    nextFrame("close", [this] { close(); });
}

void PvpTerritoryUIController::begin(std::shared_ptr<GuildTerritory> land) {
    data_ = std::move(land);
    live_ = true;
    // begin also runs after a new login. With the field forgotten, showField sees a change even if
    // the player stands where he stood, and draws the new data.
    showingField_.reset();
    role_->hideRole();
    endCountdown();
    showClock();
    showField(data_->field, false);
    const GuildNpc lastGate = data_->gates(PvpField::BASE);
    // The last gate is gone, or there is none, so the war is already decided for the attackers.
    // endWithResult would return at once if live_ weren't set above.
    if (!lastGate.npc_id || lastGate.destroyed())
        return endWithResult(data_->side == WarSide::ATTACKERS);
    check();
    // Comes last because showField hides the hint. It stays until the player has chosen his first
    // field.
    view().get("hint").setVisible(data_->field == PvpField::NONE);
}

void PvpTerritoryUIController::onEnter() {
    // Several pushes within one frame lead to a single redraw in update.
    const auto changed = [this] { stale_ = true; };
    ixo.evt->regist(this, GUILD_FIGHT_FIELD_CHANGED, changed);
    ixo.evt->regist(this, GUILD_FIGHT_FORCE_FIELD_CHANGED, changed);
    ixo.evt->regist(this, GUILD_FIGHT_ROLE_CHANGED, changed);
    ixo.evt->regist(this, GUILD_FIGHT_NOTIFY, [this](const std::vector<std::string>& notices) {
        for (const std::string& notice : notices) grounds_->showTip(notice);
    });
    // This event is taken as a victory of the attackers. A successful defence is found by update
    // when the time has run out.
    ixo.evt->regist(this, GUILD_FIGHT_END,
                    [this] { endWithResult(data_->side == WarSide::ATTACKERS); });
    // In the guild's own scene it is the home that tells the player.
    ixo.evt->regist(this, GUILD_LEAVE, [this] { onLeave(); });
    ixo.evt->regist(this, GUILD_FIGHT_INTERRUPT, [this] { interrupt(); });
}

/// Pushes were lost with the line.
void PvpTerritoryUIController::onLoginSuccess() {
    if (!live_) return;
    if (!records().inGuild()) return ixo.game->inScene(GUILD) ? onLeave() : interrupt();
    // The player may leave the screen while he is entering again. The reply then undoes the entry,
    // where begin would bring a closed war back to life.
    const auto back = [this](const std::shared_ptr<GuildTerritory>& land) {
        live_ ? begin(land) : war::exit();
    };
    war::enter(data_->guild, weakly(this, back), true);
}

void PvpTerritoryUIController::onBtnHelpClick() {
    ixo.game->openUI(common::GUILD_PVP_REWARD_RULER, {.level = data_->grouplevel});
}

void PvpTerritoryUIController::update() {
    // Nothing is judged while the entry is still under way, since a war that isn't running at that
    // moment would look like one that was lost or over.
    if (!live_ || nets.socket.waits("guild.pvp.enter")) return;
    if (stale_) {
        refresh();
        check();
    }
    if (records().isFighting()) return;
    // Entering it again has failed: the player is out, but nobody has won.
    if (ixo.time->nowtime() < endOfWar()) return onBtnCloseClick();
    // The last gate may have fallen a moment ago, with the news of the end still on its way.
    const WarSide winners =
        data_->gates(PvpField::BASE).destroyed() ? WarSide::ATTACKERS : WarSide::DEFENDERS;
    // With the gate destroyed an attacker has won and a defender has lost; with the gate standing
    // at the end it is the other way round.
    endWithResult(data_->side == winners);
}

LocalTime PvpTerritoryUIController::endOfWar() const {
    return data_->begin_time + ixo.data->constants().GH_PVP_TIME;
}

void PvpTerritoryUIController::showClock() {
    write(view(), "lab_guild", data_->groupname);
    const bool early = ixo.time->nowtime() < data_->begin_time;
    common::CountdownOptions clock{
        .until = early ? data_->begin_time : endOfWar(),
        .text = ixo.text(early ? "guildwar.begins_in" : "guildwar.ends_in"),
        .format = toCountTime1};
    // At the start of the war the clock calls this again and then counts to the end. The second
    // countdown needs no callback, because update watches the end.
    if (early) clock.ended = [this] { showClock(); };
    common::countDown(view().get("lab_clock"), std::move(clock));
}

// ---- The player's field

void PvpTerritoryUIController::refresh() {
    stale_ = false;
    // Before the first showField no field is set, and NONE takes its place.
    defenders_->show(defendersIn(*data_, showingField_.value_or(PvpField::NONE)));
    attackers_->show(attackersIn(*data_));
    grounds_->show(*data_);
    if (!role_->role()) return;
    // The open panel follows its entry through the lists just shown. Whoever is no longer in them,
    // such as a fallen guardian, has his panel closed.
    const Combatant* entry =
        (role_->side() == WarSide::DEFENDERS ? defenders_ : attackers_)->find(*role_->role());
    entry ? role_->showRole(data_, *entry, role_->side()) : role_->hideRole();
}

// Death is tested before the march, since a beaten player may also have an arrival still ahead.
// Calling this repeatedly does no harm: a running countdown isn't started again, and an unchanged
// field isn't redrawn.
void PvpTerritoryUIController::check() {
    if (data_->field == PvpField::NONE) return;
    const LocalTime now = ixo.time->nowtime();
    if (const GuildFighter* own = data_->findRole(ixo.user->role.username)) {
        // The price belongs to the next revival: after 2 bought ones it is that of the 3rd.
        if (now < own->revive_time) return showDeadUI(own->revive_time, own->buy_revive_times + 1);
        if (now < arrivalOf(*own)) return showMovingUI(arrivalOf(*own));
    }
    endCountdown();
    showField(data_->field, true);
}

void PvpTerritoryUIController::showField(PvpField field, bool animated) {
    view().get("hint").setVisible(false);
    // Stores the new field and compares the old one in one step. An empty value differs from NONE
    // too, so the first call after begin goes through.
    if (std::exchange(showingField_, field) == field) return;
    defenders_->slide(field, animated);
    attackers_->slide(field, animated);
    refresh();
}

void PvpTerritoryUIController::moveField(PvpField field) {
    if (grounds_->reviving()) return ixo.game->showTip(ixo.text("guildwar.getting_up"));
    if (field == showingField_) return ixo.game->showTip(ixo.text("guildwar.standing_there"));
    // A second tap is ignored while the first move is waiting for its answer.
    if (nets.socket.waits("guild.pvp.move")) return;
    war::move(field, weakly(this, [this](const std::shared_ptr<GuildTerritory>&) {
                  grounds_->show(*data_);
                  check();
              }));
}

// ---- On the way, and dead

bool PvpTerritoryUIController::beginCountdown(const char* panel, LocalTime until, TextName text) {
    // With less than a second left, a countdown isn't worth starting: at 100.5 a time of 101 is
    // refused and 102 accepted. The callers fill in their panel only on true.
    if (countdown_ || ixo.time->now() + 1 >= double(until.seconds)) return false;
    role_->hideRole();
    // On the way or dead, the player stands in no field, so both side lists slide to NONE.
    showField(PvpField::NONE, true);
    countdown_ = &view().get(panel);
    countdown_->setVisible(true);
    const auto ended = [this] {
        // The panel tells which countdown has ended. After a death the player gets up with the
        // revival animation; after a march the field simply appears.
        if (countdown_ == &view().get("dead")) return onRevive();
        // Must come before check, because no new countdown starts while countdown_ is set.
        endCountdown();
        // He may have been beaten in the very second of his arrival.
        const GuildFighter* own = data_->findRole(ixo.user->role.username);
        if (own && ixo.time->nowtime() < own->revive_time) return check();
        showField(data_->field, true);
    };
    common::countDown(
        countdown_->get("time"),
        {.until = until, .text = ixo.text(text), .format = wholeSeconds, .ended = ended});
    return true;
}

// Can be called whether or not a countdown runs. The pointer is cleared along with hiding the
// panel, which allows the next one to start.
void PvpTerritoryUIController::endCountdown() {
    if (!countdown_) return;
    common::stopCountdown(countdown_->get("time"));
    std::exchange(countdown_, nullptr)->setVisible(false);
}

void PvpTerritoryUIController::showMovingUI(LocalTime until) {
    if (!beginCountdown("moving", until, "guildwar.there_in_seconds")) return;
    write(view(), "destination",
          ixo.text("guildwar.on_way_to_field", ixo.text(pvpFieldName(data_->field))));
}

void PvpTerritoryUIController::showDeadUI(LocalTime until, int revival) {
    if (!beginCountdown("dead", until, "guildwar.on_feet_in_seconds")) return;
    common::priceIn(view().get("price"), {ITEM_DIAMOND_ID, revivalPrice(*ixo.data, revival)});
}

// Reached both when the time of death has run out and when a paid revival succeeds. The answer to
// the latter may come after the war was left, hence the test. The countdown is stopped first, so
// that it can't end later and revive him twice.
void PvpTerritoryUIController::onRevive() {
    if (!live_) return;
    endCountdown();
    showField(data_->field, true);
    grounds_->playRevival();
}

// ---- The end

void PvpTerritoryUIController::endWithResult(bool won) {
    using Response = pb::GroupFightMyFightInfoResp;
    // The end can be noticed by the event, by update and by begin. The first one wins, since
    // onLeave clears live_ and the others stop here.
    if (!live_) return;
    // Draws the last state, with the fallen gate, before the war is left.
    refresh();
    onLeave();
    pb::GroupFightMyFightInfoReq req;
    req.set_groupid(data_->guild);
    nets.ask("guild.pvp.my.info", req, [self = shared(this), won](const Response& resp) {
        // When the figures are refused or absent, the result still appears, but without them.
        const bool known = resp.has_myfightinfo() && !resp.has_errcode();
        self->showResult(won, known ? &resp.myfightinfo() : nullptr);
    });
}

void PvpTerritoryUIController::showResult(bool won, const pb::GroupFightScore* own) {
    // The player may have closed the screen before the reply came.
    if (!inScene()) return;
    battle::GuildPvpResultOptions summary{.result = won};
    if (own)
        summary.info = {int(own->kill_num()), int(own->killed_num()), own->total_damage(),
                        int(own->rank()), data_->grouplevel};
    // Closing the result also closes the territory behind it, which stays open until then.
    summary.onComplete = [](Controller& result) {
        result.close();
        ixo.game->closeUI(GUILD_PVP_TERRITORY);
    };
    ixo.game->loadUI(battle::BATTLE_GUILD_PVP_RESULT, std::move(summary));
}

void PvpTerritoryUIController::interrupt() {
    // The war is left before the message appears, so update does nothing while the player reads
    // it.
    onLeave();
    ixo.game->showMsg(ixo.text("common.quick_word"), ixo.text("guildwar.thrown_out_of_guild"),
                      weakly(this, [this] { close(); }));
}

void PvpTerritoryUIController::onLeave() {
    // Cleared first, so that update and late replies find the war over.
    live_ = false;
    role_->hideRole();
    endCountdown();
    // The war clock isn't the one that countdown_ points to, so it has to be stopped separately.
    // Otherwise its end could call showClock after leaving.
    common::stopCountdown(view().get("lab_clock"));
    war::exit();
}

// The war is left before the screen closes. update also comes this way when entering again has
// failed.
void PvpTerritoryUIController::onBtnCloseClick() {
    onLeave();
    SubController::onBtnCloseClick();
}

}  // namespace game::guild
