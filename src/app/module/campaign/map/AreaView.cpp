/*
 * Builds one area of the campaign from its template and fills its numbered slots from the player's
 * records. The constructor sets up what stays: the scenery, the path and the list of slots. Each
 * redraw then counts the reached stages anew, and that count chooses the slots that show, the
 * frame of the path and the button that a stage's click goes to. The effect for a new stage builds
 * on the count and the current marker that the last redraw left, so a redraw has to come first.
 */
#include "app/module/campaign/map/AreaView.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/Folders.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/SceneManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/stage/Stages.h"
#include "app/module/common/Options.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "app/services/town/MainService.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"
#include "engine/scene/Director.h"

namespace game::campaign {

using namespace engine;

namespace {

constexpr int VARY = 1;  // the tag of a slot's own animation

/// The stage's pop-up, after the talk before its first fight. A stage that waits for a story sends
/// the player to town.
void enterStage(const StageRow& stage) {
    // A story that blocks the stage comes before everything else, but only while GUIDE_SWITCH is
    // on. The callbacks hold the id by value, since they run after this function has returned.
    const int64_t id = stage.Stage_ID;
    const MainService::StageOpen story = ixo.ms->checkStageOpen(id);
    if (!story.open && build.GUIDE_SWITCH)
        return ixo.trigger->showScreenDialog(story.blockingTalk, [id] {
            ixo.ms->setChapterByStage(id);
            preloadMain();
        });
    const auto open = [id, boss = stage.Boss_Image.boss] {
        ixo.game->openUI(boss ? PVE_BOSS_LEVEL : PVE_LEVEL, {.stage = id});
    };
    // The opening talk plays only as long as the stage has not been passed; after that the screen
    // opens at once.
    if (story.Begin_Talk > 0 && ixo.user->pve.passedTimes(id) == 0)
        ixo.trigger->showScreenDialog(story.Begin_Talk, open);
    else
        open();
}

void showBoss(Node& marker, const StageFace& face) {
    const auto figure = loadRole(lookOf(face.character, {}), Facing::LEFT, marker.get("node"),
                                 {.autoFit = true, .onlyIdle = true, .autoClean = true});
    // The table gives the scale in percent, so 80 becomes 0.8.
    figure->setScale(face.scale / 100.0);
}

void showIcon(Node& marker, const StageFace& face, bool current) {
    if (current) {
        common::playIn(marker.get("bg"), "View/Pve", "UI_huo_b");
        for (const char* name : {"UI_huo_f", "UI_huo_Add"})
            common::playIn(marker.get("fg"), "View/Pve", name);
    }
    common::createCharIcon({.data = iconOf(face.character), .hideBg = true, .showJob = false},
                           op().scale(1.25).pos(2, 0).to(marker.get("node")));
}

}  // namespace

std::string landmarkOf(int64_t area) {
    return "View/Pve/Map/landmarks/" + std::to_string(area) + ".png";
}

AreaView::AreaView(const MapArea& area)
    : View("View/Pve/Map/templates/" + std::to_string(area.row->Map) + ".csb"), area_(area) {
    const Size screen = director().screen();
    setAnchor(CENTER);
    setPosition(director().centre());
    // The smaller ratio keeps the whole template on the screen: 1000 x 600 on a screen of 1200 x
    // 600 gives min(1.2, 1) = 1.
    setScale(std::min(screen.width / width(), screen.height / height()));
    // Slots are found by the names "1", "2" and so on up to the first gap, so a template has to
    // number them without one.
    addScenery();
    while (Node* slot = find(std::to_string(slots_.size() + 1))) slots_.push_back(slot);
}

void AreaView::addScenery() {
    const FortressRow& row = *area_.row;
    const double screenWidth = director().screen().width;
    std::string picture = "View/Pve/Map/bg/" + std::to_string(row.ChooseBg_Type) + ".jpg";
    if (!files::exists(picture)) picture = "View/Pve/Map/bg/0.png";
    // No wider than the screen, so that two areas can slide side by side.
    const auto window = ex::layout(op().size(screenWidth, height())
                                       .clipping(true)
                                       .anchor(CENTER)
                                       .pos(contentRect().centre())
                                       .z(-1)
                                       .to(*this));
    const auto ground =
        ex::sprite(op().img(picture).pos(window->contentRect().centre()).to(window));
    // The larger ratio covers the whole window, and the clipping cuts off the rest: a picture of
    // 1000 x 600 in a window of 1200 x 600 is scaled by max(1.2, 1) = 1.2.
    ground->setScale(std::max(screenWidth / ground->width(), height() / ground->height()));
    ground->setOpacity(0);
    ground->run(act::fadeIn(0.1));
    get<Sprite>("landmark").setPicture(landmarkOf(row.ID));

    std::string path = "Map/templates/" + std::to_string(row.Map) + ".gaf";
    if (!files::exists(EFFECT_PATH + path + ".json")) path = "Map/templates/1.gaf";
    path_ = ex::effect(op().file(path).y(height()).to(get("path")));

    Node& sign = get("sign");
    sign.get<Label>("lab_area").setText(ixo.string(row.NAME_ID));
    sign.setSize({sign.get("lab_area").width() + 30, sign.height()});
    // Sets the sign 10 from the left edge of the screen, which lies outside a centred template
    // that is narrower: with widths of 1000 and 1200, x is 10 - 100 = -90.
    sign.setX(10 + (width() - screenWidth) / 2);
}

void AreaView::redraw(int64_t currentStage) {
    // Sorts a copy, which leaves the area's own list as it was. Ids in rising order go to slots 1,
    // 2, 3, so the order of the ids is the order along the path.
    std::vector<const StageRow*> stages = area_.stages;
    std::ranges::sort(stages, {}, &StageRow::Stage_ID);
    reached_ = 0;
    // Stays null when the current stage belongs to another area, and playNewLevelEffect() then
    // does nothing.
    cur_ = nullptr;
    for (const StageRow* stage : stages) {
        if (stage->Stage_ID > currentStage) break;
        if (reached_ < std::ssize(slots_))
            showStage(*slots_[size_t(reached_++)], *stage, stage->Stage_ID == currentStage);
        else
            logInfo("pve", "ignore level:" + std::to_string(stage->Stage_ID));
    }
    for (int i = 0; i < std::ssize(slots_); ++i) slots_[size_t(i)]->setVisible(i < reached_);
    // The path's sequences are named by numbers. With three stages reached it rests on the first
    // frame of "3"; the effect for a new stage goes back to "2" and plays that.
    path_->gotoAndStop(path_->firstFrame(std::to_string(reached_)));
    showRuin();
}

void AreaView::showStage(Node& slot, const StageRow& stage, bool current) {
    const StageFace& face = stage.Boss_Image;
    Node& marker = slot.get(face.boss ? "content.boss" : "content.icon");
    slot.get(face.boss ? "content.icon" : "content.boss").setVisible(false);
    marker.setVisible(true);
    // The figure goes first and comes last, since its own nodes have such names too.
    for (const char* holder : {"node", "arrow", "bg", "fg"})
        if (Node* filled = marker.find(holder)) filled->removeChildren();
    showStars(marker, ixo.user->pve.getStarCount(stage.Stage_ID), "star_");
    marker.get<Label>("title").setText(ixo.string(stage.Stage_Name));
    if (current) {
        for (const char* name : {"huojian_add", "huojian"})
            common::playIn(marker.get("arrow"), "View/Pve", name);
        cur_ = &slot.get("content");
    }
    face.boss ? showBoss(marker, face) : showIcon(marker, face, current);

    // redraw() has already raised reached_ for this slot, so it is the slot's own number here. The
    // click keeps a reference to the row, which must outlive it.
    clicks().setClick(*stageButton(reached_), [&stage] { enterStage(stage); });
    // Slots are drawn again with each redraw; the tag keeps a second endless animation from
    // starting on top of the first.
    if (!slot.runningTag(VARY))
        slot.run(act::forever(layouts::timeline("View/Pve/LevelItem.csb", "vary")), VARY);
}

void AreaView::showRuin() {
    Node& slot = get("ruins.ruins_1");
    slot.setVisible(ixo.user->role.ruinsOpen);
    if (!slot.visible() || area_.ruins.empty()) return;
    // The marker is made once, for the first ruin of the area, and later redraws only refresh it.
    if (!ruin_) slot.add(ruin_ = make<RuinMarker>(*area_.ruins.front()));
    ruin_->refresh();
}

void AreaView::playNewLevelEffect(std::function<void()> done) {
    // On this early return done is dropped without being called, so nothing that has to happen may
    // hang on it.
    if (!cur_ || reached_ <= 1) return;
    cur_->setScale(0);
    path_->gotoAndStop(path_->firstFrame(std::to_string(reached_ - 1)));
    growPath(*cur_, std::to_string(reached_ - 1), std::move(done));
}

void AreaView::growPath(Node& marker, const std::string& stretch, std::function<void()> done) {
    constexpr double PAUSE = 0.5, POP = 0.15;
    // The loading screen stays for its sounds after the map is built, and would hide it all.
    if (ixo.game->checkUIExist(common::LOADING))
        return nextFrame("grow", [=, this, &marker] { growPath(marker, stretch, done); });
    // The marker was scaled to 0 before, and this brings it back to 1. The path starts after 0.5
    // seconds, the marker pops in at 1.0 and done runs at 1.15.
    marker.run(act::sequence(
        act::delay(PAUSE), act::call([this, stretch] { path_->playSequence(stretch); }),
        act::delay(PAUSE), act::scaleTo(POP, 1).ease("backOut"), act::call(std::move(done))));
}

Node* AreaView::stageButton(int number) const {
    if (number < 1 || number > std::ssize(slots_)) return nullptr;
    return &get(std::to_string(number) + ".btn");
}

// A hidden slot keeps its marker, so the slot's visibility has to be asked as well.
RuinMarker* AreaView::ruin() const {
    return ruin_ && ruin_->parent()->visible() ? ruin_.get() : nullptr;
}

}  // namespace game::campaign
