/*
 * Books the result of a won stage and leads through it in steps, first the pets and then the
 * leader. viewDidLoad syncs everything before it fills the view, since the bars are worked out
 * backwards from the new records. The pets' step is skipped when there are none. After the
 * leader's bar come the pop-ups for a new level and for the first reward, and then the end: either
 * aniComplete is told, or a timer calls finish, which tells onComplete. A pop-up stops that timer,
 * and complete starts it anew.
 */
#include "app/module/battle/results/ExpResultUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/draw/Progress.h"
#include "proto/fights.pb.h"

namespace game::battle {

namespace {

using namespace engine;

constexpr int PET_SLOTS = 6;
constexpr double PETS_WAIT = 0.5, FADE = 0.5, FINISH_AFTER = 3;
constexpr CharacterOptions STANDING{.showBase = true, .autoFit = true, .onlyIdle = true};

ExpBar barOf(const View& pet) { return {pet.get<Progress>("exp"), pet.get<Label>("lv")}; }

}  // namespace

// ---- Loading

void ExpResultUIController::viewDidLoad() {
    // The response is read without further checks from here on, so a screen without one must not
    // open.
    require(wanted().data != nullptr);
    initEffect({});
    // In spite of its name this button ends the screen, while "btn_complete" leads from the pets
    // to the leader.
    view().exit("btn_to_step_2", [this] { finish(); });
    view().exit("btn_complete", [this] {
        if (!lock) showLeaderStep();
    });

    const pb::PVEResp& resp = *wanted().data;
    const ResourceSummary synced = syncGeneral(resp.rsync());
    if (resp.has_first_5star_rd()) syncGeneral(resp.first_5star_rd());
    // The leader's record has to be new before fillLeader, because leaderExpGain subtracts the
    // gain from it.
    if (resp.has_leader()) syncLeader(resp.leader());
    fillLeader(synced);
    fillPets(synced);
    pets_.empty() ? showLeaderStep() : showPetStep();
}

void ExpResultUIController::fillLeader(const ResourceSummary& synced) {
    // Entry 0 of the experience belongs to the leader; the pets follow at their places in the
    // formation.
    leader_.emplace(view(), synced.exp[0]);
    leader_->showBefore(view().get("battle_reward_txt_lv"));
    view().get<Label>("lab_coin").setText(std::to_string(synced.gets.zcoin));
    view().get<Label>("lab_exp").setText(std::to_string(synced.exp[0]));
    view()
        .get("img_double")
        .setVisible(ixo.user->activity.isDoubleReward(
            wanted().isRuin ? Activity_DoubleRow::RUINS : Activity_DoubleRow::STAGES));
    common::rewardsIn(view().get("items"), iconsOf(synced.gets.items),
                      {.scale = 0.85, .align = LEFT_CENTER});
    loadRole(ownLook(LEADER), Facing::RIGHT, view().get("nod_char"), STANDING);
}

void ExpResultUIController::fillPets(const ResourceSummary& synced) {
    for (const CharacterRecord& pet : parsePetList(wanted().data->pet_list())) {
        // The view has six places, so further pets are left out.
        if (pets_.size() == PET_SLOTS) break;
        const int place = ixo.user->formation.pveTeamPosForMember(pet.id);
        // Place 0 is the leader's, and a place beyond the list has no entry. A pet at neither kind
        // of valid place is shown with a gain of 0.
        const bool placed = place > 0 && place < std::ssize(synced.exp);
        const ExpGain gain = petExpGain(pet, placed ? synced.exp[size_t(place)] : 0);
        const auto slot = make<View>("View/Battle/MonGrowInfo.csb");
        common::write(*slot, "lab_mon_name",
                      ixo.string(ixo.data->get<CharacterRow>(pet.id).NAME_ID), slot->width() - 16);
        barOf(*slot).show(gain.from);
        if (pet.rebornLv() > 0) {  // whose level says "Lv." itself
            slot->get("caption").setVisible(false);
            ex::set(slot->get("lv"), op().anchor(CENTER).x(slot->width() / 2));
        }
        loadRole(lookOf(pet), Facing::RIGHT, slot->get("nod_mon"), STANDING);
        slot->play("vary", true);
        // The slot is stored as a bare pointer; the view that it is added to next keeps it alive.
        // As it is stored first, the size already gives its place, from "mon_1" on.
        pets_.push_back({slot.get(), gain});
        view().get("mon_" + std::to_string(pets_.size())).add(slot);
    }
    // At the leader's level they learn nothing more.
    if (std::ranges::all_of(pets_, [](const PetSlot& pet) { return pet.gain.from == pet.gain.to; }))
        view().get<Label>("pets_title").setText(ixo.text("battle.pets_caught_up"));
    Node& row = view().get("step_2.content");
    // The row moves by half of the empty places to stay centred: with 4 pets in a row 600 wide,
    // 100 a place, it moves by 100.
    row.setX(row.position().x + row.width() / PET_SLOTS * double(PET_SLOTS - pets_.size()) / 2);
}

// ---- The pets

void ExpResultUIController::showPetStep() {
    view().get("step_2").setVisible(true);
    stopEffect();
    effect().setVisible(false);
    // The pets stand still for half a second, so that the old levels can be read before the bars
    // run.
    after(PETS_WAIT, [this] {
        for (const PetSlot& pet : pets_) growPet(pet);
    });
}

/// The stage's own number rises, whatever the pet has learned of it; likewise from the leader.
void ExpResultUIController::growPet(const PetSlot& pet) {
    Node& figure = pet.view->get("nod_mon");
    floatExp(figure, getStageExp(*ixo.data, wanted().data->stage().id()).pet, 1.3);
    // Runs once for each level that the pet passes. The picture pops up over the figure, drifts on
    // while it fades, and removes itself, so several can be in the air at once.
    barOf(*pet.view).playGetExpEffect(pet.gain, [&figure](int) {
        ex::sprite(op().img("View/Battle/battle_reward_img_lvup.png")
                       .pos(figure.position())
                       .scale(0)
                       .to(*figure.parent()))
            ->run(act::sequence(
                act::parallel(act::moveBy(0.25, {0, 50}), act::scaleTo(0.25, 1)).ease("backOut"),
                act::parallel(act::moveBy(0.75, {0, 150}), act::fadeOut(0.75)).ease("in:3"),
                act::removeSelf()));
        ixo.audio->playCommon(sound::LEVEL_UP);
    });
}

// ---- The leader

void ExpResultUIController::showLeaderStep() {
    // Drops the pets' start if it is still waiting, as the player may leave that step early.
    stopActions();
    view().get("step_2").setVisible(false);
    view().get("step_2").pauseTree();
    view().get("step_1").setVisible(true);
    effect().setVisible(true);
    playEffect(int(wanted().data->star()), [this] { reveal(); });
}

void ExpResultUIController::reveal() {
    view().get("step_1.ui").run(act::fadeIn(FADE));
    after(FADE, [this] {
        view().get("gains").setVisible(true);
        playGetStarEffect(int(wanted().data->star()), [this] { growLeader(); });
    });
}

void ExpResultUIController::growLeader() {
    // The timer starts along with the bar, so a screen without pop-ups closes after three seconds.
    // With aniComplete it has no effect, as finish returns at once.
    scheduleFinish();
    view().get("btn_to_step_2").setVisible(!wanted().aniComplete);
    floatExp(view().get("nod_char"), getStageExp(*ixo.data, wanted().data->stage().id()).leader,
             1.2);
    // One of the two callbacks leads on: a bar that passes levels reports the last one, and a bar
    // that passes none reports its end.
    leader_->play(
        [this](bool last) {
            if (last) leaderReachedLast();
        },
        [this] { showWhatIsLeft(); });
}

void ExpResultUIController::leaderReachedLast() {
    // The pop-up stops the timer, or the screen could end beneath it; closing it goes on to the
    // first reward. With no pop-up to open, aniComplete is told right away, and otherwise the
    // timer from growLeader runs on.
    if (leader_->openLevelUp(weakly(this, [this] { showFirstReward(); })))
        stopActions();
    else if (wanted().aniComplete)
        complete();
}

// ---- The end

/// Without anything left the screen ends by itself.
void ExpResultUIController::showWhatIsLeft() {
    if (wanted().data->has_first_5star_rd() || wanted().aniComplete) showFirstReward();
}

void ExpResultUIController::showFirstReward() {
    const auto& resp = wanted().data;
    if (!resp->has_first_5star_rd()) return complete();
    // Holds the timer while the reward is open. Closing the pop-up calls complete, which sets it
    // again.
    stopActions();
    ixo.game->openUI(BATTLE_FIRST_REWARD, {.data = {resp, &resp->first_5star_rd()},
                                           .mvp = !wanted().isRuin,
                                           .onClose = weakly(this, [this] { complete(); })});
}

void ExpResultUIController::complete() {
    // Several ways lead here, and the flag lets the first one through, so aniComplete is not told
    // twice.
    if (std::exchange(completed_, true)) return;
    if (const auto told = wanted().aniComplete) return told();
    scheduleFinish();
}

void ExpResultUIController::scheduleFinish() {
    after(FINISH_AFTER, [this] { finish(); });
}

void ExpResultUIController::finish() {
    // With aniComplete the caller decides when the screen goes, so neither the button nor the
    // timer ends it.
    if (wanted().aniComplete || lock) return;
    stopActions();
    // The player may leave while the bar is still running, so it jumps to its final state. A
    // level-up that has not been shown is dropped with the next line.
    leader_->showAfter();
    ixo.user->leader.clearLevelUpData();
    if (const auto told = wanted().onComplete) told();
}

}  // namespace game::battle
