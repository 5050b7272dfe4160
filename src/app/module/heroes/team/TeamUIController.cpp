/*
 * Runs the formation screen: the roster list, the slots and the buttons all change one `LineUp`,
 * and `updateTeam` then brings the figures, the count, the button text and the power up to date.
 * `viewDidLoad` wires the view, and `init` makes a fresh line-up and slots from the options, so it
 * needs the list and the power display already there. The player leaves by fighting, through the
 * caller's `onBattle` hook if there is one, by saving, or through the competition's save and
 * season start. Callbacks of server requests hold the screen until they have run.
 */
#include "app/module/heroes/team/TeamUIController.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/heroes/Pos.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/TeamParsing.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/heroes/team/Roster.h"
#include "app/services/arena/CompetitionManager.h"
#include "proto/competition.pb.h"
#include "proto/fights.pb.h"

namespace game::team {

namespace {

using namespace engine;
using Arrival = TeamSlots::Arrival;

struct Tab {
    std::string name;
    std::optional<Job> job;
};
// Each name is part of both the button's node name and its picture's file name. The first tab has
// no job and shows everybody; `init` opens it by its index 0.
const Tab TABS[] = {{"all", {}},         {"warrior", Job::WARRIOR},   {"thief", Job::THIEF},
                    {"mage", Job::MAGE}, {"minister", Job::MINISTER}, {"archer", Job::ARCHER}};
constexpr int ICONS_IN_A_ROW = 5;

/// From which level on more may fight; nothing once all places are open.
std::optional<std::string> unlockTip(const LineUp& lineUp) {
    const OpenPlaces places = ixo.user->leader.getActiveCount();
    if (lineUp.actives() >= std::ssize(ixo.data->all<PosRow>()) || !places.nextLevel) return {};
    return ixo.text("team.next_place_opens", places.nextLevel, places.nextOpen);
}

void tellMinLv(int minLv) { ixo.game->showTip(ixo.text("team.level_too_low", minLv)); }

}  // namespace

TeamUIController::TeamUIController()
    : Scene({.title = "View/Common/txt/common_txt_navi_team.png", .clean = true, .exit = true}) {}

// ---- Opening

void TeamUIController::viewDidLoad() {
    view().get("nod_power").add(power_ = make<common::PowerIndicator>());
    list_ =
        &common::listIn<const Entry*>(view().get("table"), {.layout = "View/TeamUI/TeamCell.csb",
                                                            .columns = ICONS_IN_A_ROW,
                                                            .gap = 0,
                                                            .empty = ixo.text("team.nobody")});
    list_->fill = [this](View& cell, const Entry* entry, int) { fillIcon(cell, *entry); };
    list_->tapped = [this](const Entry* entry, int) { onIconClick(*entry); };
    for (size_t tab = 0; tab < std::size(TABS); ++tab)
        view().click("tab_" + TABS[tab].name, [this, tab] { selectTab(tab); });
    view().click("btn_auto_select", [this] { onBtnAutoClick(); });
    view().click("btn_start_battle", [this] { onBtnBattleClick(); });
    if (!build.LOW_SWITCH) loadEffects();
}

void TeamUIController::loadEffects() {
    for (const std::string name : {"huoxin", "yun", "huo_Add", "huoxin_Add"})
        ex::effect(op().file("View/Team/" + name + "/" + name + ".gaf")
                       .loop(true)
                       .to(view().get("effect")));
}

void TeamUIController::init() {
    // The old slots refer to the line-up that the next line destroys, so they leave the view
    // first.
    if (slots_) slots_->remove();
    lineUp_ = lineUpFor(wanted());
    slots_ = make<TeamSlots>(view().get("left_panel"), *lineUp_, wanted().hpMap.has_value());
    // A drag only rearranges the members, so the marks in the roster still hold. A removal changes
    // them, and the icons need a redraw too.
    slots_->moved = [this] { updateTeam(Arrival::PLAIN); };
    slots_->removed = [this] {
        reloadRoster();
        updateTeam(Arrival::PLAIN);
    };
    view().add(slots_);
    updateTeam(Arrival::ONE_BY_ONE);
    selectTab(0);
    showHints();
}

void TeamUIController::showHints() {
    const TeamOptions& options = wanted();
    view().get<Label>("lab_tip").setText(unlockTip(*lineUp_).value_or(""));
    Label& info = view().get<Label>("lab_info");
    info.setText(options.info.empty() ? ixo.text("team.hint") : options.info);
    info.parent()->setVisible(!options.isteamfight);
    Label& title = view().get("btn_start_battle").get<Label>("txt");
    title.setText(options.battleTitle.empty()
                      ? ixo.text(options.isteamfight ? "team.ready_button" : "team.to_battle")
                      : options.battleTitle);
    common::shrinkTo(title, title.parent()->width() - 24);
}

Controller::GuideButton TeamUIController::getGuideButton(std::string_view name) {
    if (name == "auto_btn") return {&view(), &view().get("btn_auto_select")};
    if (name == "start_btn") return {&view(), &view().get("btn_start_battle")};
    return Scene::getGuideButton(name);
}

// ---- The roster and the line-up

void TeamUIController::selectTab(size_t tab) {
    for (const Tab& each : TABS) {
        const bool chosen = &each == &TABS[tab];
        Button& button = view().get<Button>("tab_" + each.name);
        button.setPicture("View/Common/btn/common_btn_" + each.name +
                          (chosen ? "_selected.png" : ".png"));
        button.setEnabled(!chosen);
    }
    // `reloadRoster` reads the job later to know whether a filtered list is showing. Without a job
    // the filter below drops nobody.
    job_ = TABS[tab].job;
    std::vector<const Entry*> shown = lineUp_->roster();
    std::erase_if(shown, [this](const Entry* entry) { return job_ && entry->type != job_; });
    list_->show(std::move(shown));
}

/// Under a job's tab the icons keep their places until a tab is chosen.
void TeamUIController::reloadRoster() { job_ ? list_->redraw() : list_->update(lineUp_->roster()); }

void TeamUIController::fillIcon(View& cell, const Entry& entry) {
    const IconData data{.id = entry.id,
                        .level = entry.lv,
                        .star = entry.star,
                        .qua = entry.qua,
                        .inTeam = lineUp_->alreadyInTeam(entry).has_value()};
    common::charIconIn(cell.get("icon"), {.data = data}).setIsDead(!entry.alive());
}

void TeamUIController::onIconClick(const Entry& entry) {
    if (slots_->dragging()) return;
    const std::optional<int> slot = lineUp_->alreadyInTeam(entry);
    // A tap on a member takes him out, a tap on anybody else tries to put him in. If either is
    // refused, it ends here without a sort or a redraw.
    if (!(slot ? lineUp_->removeFromTeam(*slot) : addToTeam(entry))) return;
    lineUp_->sort();
    reloadRoster();
    updateTeam(Arrival::IN_A_PUFF);
}

bool TeamUIController::addToTeam(const Entry& entry) {
    using enum LineUp::Added;
    if (!entry.alive()) return false;
    const LineUp::Added added = lineUp_->addToTeam(entry);
    if (added == TOO_LOW) tellMinLv(wanted().minLv);
    if (added == FULL) ixo.game->showTip(unlockTip(*lineUp_).value_or(ixo.text("team.is_full")));
    if (added == PLACED) ixo.audio->randomPlayRoleTalk(entry.id);
    return added == PLACED;
}

void TeamUIController::onBtnAutoClick() {
    if (slots_->dragging()) return;
    // One button does both: it empties a complete line-up and fills up any other. The view is
    // redrawn even after a refusal.
    const bool allowed = lineUp_->isComplete() ? lineUp_->clear() : lineUp_->fill();
    if (!allowed) tellMinLv(wanted().minLv);
    reloadRoster();
    updateTeam(Arrival::ALL_IN_A_PUFF);
}

void TeamUIController::updateTeam(Arrival arrival) {
    // Refusals count against one line-up only. After a change the player has the full number of
    // tries again.
    refusals_ = 0;
    slots_->updateTeam(arrival);
    // With 3 members and 5 open places the strip reads "3:5".
    view()
        .get<DigitStrip>("lab_count")
        .setText(std::to_string(lineUp_->teamMemberCount()) + ":" +
                 std::to_string(lineUp_->actives()));
    view()
        .get("btn_auto_select")
        .get<Label>("txt")
        .setText(ixo.text(lineUp_->isComplete() ? "team.clear_button" : "team.fill_button"));
    power_->setPower(lineUp_->getTotalPower());
}

// ---- Into the battle

void TeamUIController::onBtnBattleClick() {
    if (slots_->dragging()) return;
    const auto ask = [this](TextName title, TextName question, std::function<void()> yes) {
        ixo.game->confirm(title, ixo.text(question), weakly(this, std::move(yes)));
    };
    // The order matters: a competition team goes out with its own request even where the options
    // also disable the battle, and the check for an empty line-up comes after both, so saving is
    // offered for an empty one too.
    if (wanted().type == BattleType::COMPETITION)
        return ask("team.save_button", "team.ask_save_for_competition", [this] { saveTeamList(); });
    if (wanted().disableBattle)
        return ask("team.save_button", "team.ask_save", [this] { save(wanted().onSaved); });
    // The dead are never placed, so only an empty line-up can't fight.
    if (lineUp_->teamMemberCount() == 0)
        return ixo.game->showMsg(ixo.text("common.sorry_title"),
                                 ixo.text("team.somebody_cannot_fight"));
    // The question is put only while places are free and there are heroes left for them. A yes
    // sets `ignoreNotify` in the user's formation data, not in this screen, so it still holds when
    // the screen is opened again.
    if (ixo.user->formation.ignoreNotify || lineUp_->isFull() || lineUp_->holdsEverybody())
        return fight();
    ask("common.quick_word", "team.ask_go_with_few", [this] {
        ixo.user->formation.ignoreNotify = true;
        fight();
    });
}

void TeamUIController::fight() {
    // The hook takes over: the battle then starts only if it calls `startBattle`, and the shared
    // pointer lets it do so later.
    if (const auto hook = wanted().onBattle) return hook(shared(this));
    startBattle();
}

void TeamUIController::startBattle() {
    if (!inScene()) return;
    // A member still being dragged has to be set down before `teamInfo` is read.
    slots_->finishDrag();
    // A copy, since a PVE battle adds its return data and the arguments are then moved away, while
    // the screen's own options have to stay whole.
    BattleArgs args = wanted().args;
    if (wanted().type == BattleType::PVE)
        args.of<CampaignArgs>().brd = ixo.module->getBattleReturn();
    ixo.battle->enter(lineUp_->teamInfo(), wanted().type, std::move(args));
}

// ---- Saving and closing

void TeamUIController::onBtnCloseClick() {
    // A line-up that the server won't have would keep the player here for good.
    constexpr int TRIES = 2;
    slots_->finishDrag();
    if (wanted().type == BattleType::COMPETITION) return backToCompetition();
    // A changed line-up is saved before leaving, an unchanged one just closes. Failures with code
    // 0 keep the screen open and are counted: after two of them for the same line-up, the third
    // tap on close leaves without saving.
    if (!wanted().disableBattle) return lineUp_->dirty() && refusals_ < TRIES ? save() : close();
    ixo.game->showQes(ixo.text("team.save_button"), ixo.text("team.ask_save"),
                      weakly(this, [this](Answer agreed) {
                          // Dismissing the question without an answer keeps the screen open. A yes
                          // here saves without passing `onSaved`, unlike the save button.
                          if (agreed.given) agreed ? save() : close();
                      }));
}

void TeamUIController::save(std::function<void()> saved) {
    constexpr int64_t GO_ON_UNSAVED = 1, IN_ANOTHER_WAR = 2;
    const BattleType type = wanted().type;
    pb::FightReadyReq req;
    // A formation named in the arguments wins. Without one, a friend fight is saved under the id
    // of PVE and any other type under its own.
    req.set_zhenxing_id(int(wanted().args.formation.value_or(
        type == BattleType::FRIEND_FIGHT ? BattleType::PVE : type)));
    for (const int64_t member : lineUp_->teamInfo()) req.add_zhenxing_roleid(member);

    // With code 1 the caller's `onSaved` runs as after a success, even when the save came from the
    // close button. Any code but 0 then closes the screen; 0 leaves it open for another try.
    const auto failed = [self = shared(this)](int64_t errcode) {
        ++self->refusals_;
        if (errcode == GO_ON_UNSAVED && self->wanted().onSaved) self->wanted().onSaved();
        if (errcode != 0) self->close();
    };
    sendRequest("pve.prepare", req,
                {.refusals = {{GO_ON_UNSAVED, {}}, {IN_ANOTHER_WAR, "guildwar.in_another_war"}},
                 .failed = failed},
                [self = shared(this), saved](const pb::FightReadyResp& resp) {
                    // The local formation takes what the server answered, not what was sent, and
                    // does so before `saved` runs, so the caller already finds it in place.
                    // Closing comes last.
                    if (resp.has_zhenxing())
                        ixo.user->formation.syncFormation(BattleType(resp.zhenxing_id()),
                                                          parseFormation(resp.zhenxing()));
                    if (saved) saved();
                    self->close();
                });
}

// ---- The team competition

void TeamUIController::saveTeamList() {
    pb::TeamFightSetZhenXingReq req;
    // The server gets guids, while the local formation keeps the default values of `teamInfo`.
    // Those are captured when the request goes out, so a change made during the wait doesn't slip
    // into the stored formation.
    for (const int64_t guid : lineUp_->teamInfo(&Entry::guid)) req.add_zhenxing_role_list(guid);
    sendRequest("competition.set", req, {.refusals = {{1, "team.not_saved"}, {OTHER_CODES, {}}}},
                [self = shared(this),
                 images = lineUp_->teamInfo()](const pb::TeamFightSetZhenXingResp& resp) {
                    ixo.user->formation.syncFormation(BattleType::COMPETITION, {images});
                    if (resp.has_teamfight_info())
                        ixo.competition->parseTeamInfo(resp.teamfight_info(), true);
                    self->enterSeason();
                });
}

// Reached only from the answer to a successful `saveTeamList`. Season and team data are each taken
// over only if the answer holds them, and the applicant mark is cleared before the competition is
// entered again.
void TeamUIController::enterSeason() {
    sendRequest("competition.start", {},
                {.refusals = {{1, "competition.needs_three_members"},
                              {-1, "common.did_not_work"},
                              {OTHER_CODES, {}}}},
                [self = shared(this)](const pb::TeamFightEnterSeasonResp& resp) {
                    CompetitionManager& competition = *ixo.competition;
                    if (resp.has_teamfight_seaon())
                        competition.parseSeasonInfo(resp.teamfight_seaon());
                    if (resp.has_teamfight_info())
                        competition.parseTeamInfo(resp.teamfight_info(), true);
                    competition.redpoint.is_new_applicant = 0;
                    self->backToCompetition();
                });
}

// Serves the close button as well, where a line-up that was changed but not saved is dropped
// without a question.
void TeamUIController::backToCompetition() {
    ixo.competition->enter();
    close();
}

}  // namespace game::team
