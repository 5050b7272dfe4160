/*
 * Draws the panel that takes a hero one quality up or, where a task stands before the leader's
 * next form, that task and the change of job. On each redraw fill() picks one of three faces from
 * the hero's quality, job and task: the notice at the top, the task, or the next step with its
 * materials. Both buttons check first, then send a request, and the panel is redrawn from the
 * answer. After a change of job that redraw waits further, for a frame of the cloud effect.
 * Quality, step and task are worked out anew from the hero at each call, so nothing here has to be
 * kept in step with the record.
 */
#include "app/module/heroes/character/foster/quality/QualityUIController.h"

#include <algorithm>

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/events/TownEvents.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/town/TaskListData.h"
#include "app/module/common/Options.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/MainData.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/module/heroes/character/panel/BaseInfoUI.h"
#include "app/services/PointUtils.h"
#include "app/services/heroes/QualityManager.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

constexpr int MATERIALS = 4;
constexpr ex::Outline OUTLINE{2, {20, 15, 36}};
constexpr int FIRST_CALLING_QUALITY = 5;
/// At this frame of the effect its cloud hides the leader.
constexpr int CHANGE_FRAME = 39;

/// Coins stand first, then the slots.
ItemCount priceAt(const EvolveRow* step, int place) {
    // A missing step or a place past the end gives an empty ItemCount. With coins and two
    // materials the row has three entries, so slots 3 and 4 come out empty instead of being read
    // out of bounds.
    return step && place < std::ssize(step->Material) ? step->Material[size_t(place)] : ItemCount{};
}

// 0 means that no level is asked for, either because there is no row or because the row has no
// condition.
int levelNeeded(const EvolveRow* step) { return step && step->Con ? step->Con->lvl : 0; }

}  // namespace

QualityUIController::QualityUIController(Controller& host)
    : GrowthPanel("View/Common/Foster/QualityUI.csb", host),
      targets_(&listIn<JobTarget, QualityJobCell>(get("n_tab"), {.gap = 3, .empty = {}})) {
    targets_->fill = [](QualityJobCell& row, const JobTarget& target, int) { row.setData(target); };
    click("b_qua", [this] { raiseQuality(); });
    click("b_job", [this] { changeJob(); });
    onEntered([this] {
        for (const auto& event : {TASK_ADD_NEW, TASK_CHANGED})
            ixo.evt->regist(this, event, [this] {
                // These events redraw the contents of the task's face only while it shows and a
                // task still applies. Switching between the faces is left to fill().
                if (!busy() && get("n_job").shown() && task()) showTask();
            });
    });
    // The effect plays in a node of the header, not of this panel, so a cloud cut short by leaving
    // has to be cleared from there by hand.
    onLeft([this] { headerOf(*this).get("n_effect").removeChildren(); });
}

// A record with evolve 0 counts as quality 1, so the lookups below start from 1.
int QualityUIController::quality() const { return std::max(hero().evolve, 1); }

// Callers have to allow for null: priceAt() and levelNeeded() take it as a step without prices or
// a level.
const EvolveRow* QualityUIController::step() const {
    return evolveStep(*ixo.data, isLeader(rid()) ? Grower::LEADER : Grower::PET,
                      character().Job_Type, character().Qualifications, quality());
}

// Companions get 0 before any lookup, so they go straight to the materials. For the leader the
// task depends on job, quality and present form together.
int64_t QualityUIController::task() const {
    if (!isLeader(rid())) return 0;
    return jobTask(*ixo.data, character().Job_Type, quality(), getChangeJob(hero().id));
}

void QualityUIController::fill() {
    headerOf(*this).updateUI(rid());
    const bool novice = character().Job_Type == Job::GENERAL;
    // A novice, whose job is still GENERAL, ends at qua::LIMIT, any other hero at qua::MAX. The
    // top goes before a task, so exactly one of the three nodes below is visible.
    const bool atTop = quality() >= (novice ? qua::LIMIT : qua::MAX);
    get("n_max").setVisible(atTop);
    get("n_job").setVisible(!atTop && task());
    get("n_qua").setVisible(!atTop && !task());
    if (atTop)
        write(*this, "t_max",
              novice ? ixo.text("foster.novices_stop_here", qua::LIMIT)
                     : ixo.text("foster.top_quality"));
    else if (task())
        showTask();
    else
        showStep();
    PointUtils::update(get("b_qua"), qua::checkHasImprove(rid()));
}

// ---- quality -----------------------------------------------------------------------------------

void QualityUIController::showStep() {
    // This is a copy, so raising its evolve leaves the hero's own record alone; showGrowth() gets
    // both to compare. For a hero at quality 3 the copy stands at 4.
    CharacterRecord next = hero();
    next.evolve = quality() + 1;
    setQualityColor(write<Label>(*this, "t_from", qua::getCDes(quality()), 130), quality());
    setQualityColor(write<Label>(*this, "t_to", qua::getCDes(next.evolve), 130), next.evolve);
    showGrowth(get("n_growth"), hero(), next);
    showHint();
    for (int slot = 1; slot <= MATERIALS; ++slot) showMaterial(slot, priceAt(step(), slot));
    const int level = levelNeeded(step());
    // The level is shown only while it is lacking: where 30 is needed, a hero at 29 sees the line
    // and one at 30 doesn't.
    write(*this, "t_lvl", ixo.text("foster.level_needed", level)).setVisible(level > hero().level);
    // Only the count is taken from place 0; the id is fixed to the coins'.
    priceIn(get("t_cost"), {ITEM_COIN_ID, priceAt(step(), 0).count}, {.compact = true});
}

/// When the leader's next change of job is due.
void QualityUIController::showHint() {
    Node& holder = get("n_pin");
    // Cleared before the early returns, or a companion opened after the leader would keep the
    // leader's hint.
    holder.removeChildren();
    if (!isLeader(rid())) return;
    const int form = getChangeJob(hero().id);
    // The first change of job is tied to a fixed quality; later ones are looked up from the
    // present form. A result of 0 means that none is due, and the place stays empty.
    const int due = form == 0 ? FIRST_CALLING_QUALITY
                              : nextJobTaskStep(*ixo.data, character().Job_Type, quality(), form);
    if (due == 0) return;
    const std::string hint = ixo.text("foster.calling_waits_before_quality") +
                             "[c=" + qua::getColor(due) + "]" + qua::getCDes(due) + "[c=#FFFFFF]" +
                             ixo.text("foster.calling_waits_after_quality");
    shrinkTo(*ex::richLabel(op().str(hint).fontSize(20).outline(OUTLINE).anchor(CENTER).to(holder)),
             330);
}

void QualityUIController::showMaterial(int slot, const ItemCount& need) {
    Node& place = get("material_" + std::to_string(slot));
    const int64_t has = held(need.id);
    ItemIcon& icon =
        itemIconIn(place.get("icon"), {.data = {.id = need.id}, .showBgIfNoData = true});
    // Too few of a material gives the icon its plus and dims the picture to 50 of 255. Holding
    // exactly the count needed is enough: 5 of 5 shows in full.
    icon.setPlusBg(has < need.count);
    icon.picture().setOpacity(has < need.count ? 50 : 255);
    // `need` is captured by value because the reference points to a temporary from showStep(),
    // which is gone by the time of a tap.
    icon.onClick([this, need] {
        // The way back is set before the window opens. For a companion it carries the id, for the
        // leader the kind of return is enough.
        ixo.module->setBattleReturn(isLeader(rid())
                                        ? BattleReturn{BattleReturn::FOSTER}
                                        : BattleReturn{BattleReturn::PET_FOSTER, rid()});
        ixo.game->openUI(DROP_DETAIL, {.item = {.id = need.id}, .num = need.count});
    });
    Node& count = place.get("amount");
    count.removeChildren();
    const ex::Op amount = op().str(hasNeeds(has, need.count)).fontSize(18).outline(OUTLINE);
    shrinkTo(*ex::richLabel(amount.with(op().anchor(CENTER).to(count))), 78);
}

void QualityUIController::raiseQuality() {
    // Materials go first, then the level, then the coins, and the first that falls short ends the
    // tap before the next is looked at.
    for (int slot = 1; slot <= MATERIALS; ++slot)
        if (!checkPrice(priceAt(step(), slot), "common.too_few_materials")) return;
    if (levelNeeded(step()) > hero().level)
        return ixo.game->showTip(ixo.text("foster.level_too_low"));
    if (!checkPrice({ITEM_COIN_ID, priceAt(step(), 0).count})) return;
    // The quality from before the request is kept, so the result window opens only if the record
    // has really risen when the answer comes. fill() goes first, so the panel below is already up
    // to date.
    askQuality(rid(), whenAnswered([this, before = quality()] {
                   host().guide().setGuideStatus(GuideStatus::ROLE_QUALITY_UP);
                   ixo.evt->post(CHANGE_FOSTER_LISTCELL);
                   fill();
                   if (quality() > before) ixo.game->openUI(QUALITY_LVL_UP, {.rid = rid()});
               }));
}

// ---- change of job -----------------------------------------------------------------------------

void QualityUIController::showTask() {
    const TaskRow* row = ixo.data->find<TaskRow>(task());
    write(*this, "t_jobtask_name",
          ixo.text("foster.calling_task", row ? ixo.string(row->NAME_ID, "") : ""), 320);
    // Without a row for the task the list is emptied, so the targets of an earlier task don't
    // linger.
    targets_->update(row ? jobTargets(*row) : std::vector<JobTarget>());
    PointUtils::update(get("b_job"), ixo.user->tasks.isTaskCompleted(task()));
}

void QualityUIController::changeJob() {
    // Without a record, or while busy, a tap does nothing; only an unfinished task gets a message.
    // The request names the task by the record's guid, not by the id from the table.
    const TaskRecord* record = ixo.user->tasks.tasks.get(task());
    if (!record || busy()) return;
    if (!record->is_completed) return ixo.game->showTip(ixo.text("common.not_finished_yet"));
    askJobChange(record->guid, whenAnswered([this] {
                     ixo.game->openUI(QUALITY_LVL_UP, {.style = QualityResultOptions::JOB_CHANGE});
                     playJobChange();
                 }));
}

void QualityUIController::playJobChange() {
    ixo.point->setUpdatePointFlag(true);
    // The redraw is held back until the cloud covers the leader, since fill() updates the header
    // too and would show the new form too early. A shared pointer lets copies of the frame
    // callback refer to one and the same redraw.
    const auto changed = std::make_shared<Answered>(whenAnswered([this] {
        fill();
        ixo.evt->post(QUA_CHANAGE_JOB_SUC);
    }));
    GAFSprite& cloud = playEffects(headerOf(*this).get("n_effect"),
                                   {"Main/200005/200005.gaf", "Main/200005_Add/200005_Add.gaf"});
    cloud.getGAF()->info.frame_callback = [changed](int frame) {
        // The exchange empties the holder before the call, so reaching this frame again neither
        // redraws nor posts the event a second time.
        if (frame == CHANGE_FRAME && *changed) std::exchange(*changed, nullptr)();
    };
}

Controller::GuideButton QualityUIController::getGuideButton(std::string_view name) {
    if (name != "quality_up") return {};
    return {this, &get("b_qua")};
}

}  // namespace game::character
