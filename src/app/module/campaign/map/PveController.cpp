/*
 * Runs the campaign screen, from the world map down to a single area. The view is built from a
 * snapshot of the player's progress; then init() jumps to the place asked for, or looks for a new
 * stage or ruin to present. The chapter and area in focus decide which area view the events, side
 * buttons and tutorial work on. Area views are made on first use and kept by their ids, and a
 * change in the records reaches them through a redraw.
 */
#include "app/module/campaign/map/PveController.h"

#include <charconv>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/CampaignEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoryEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/SceneManager.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/GuideListData.h"
#include "app/module/campaign/Options.h"
#include "app/module/campaign/map/StarBar.h"
#include "app/module/campaign/ruins/RuinRequests.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/module/social/chat/Options.h"
#include "app/services/town/MainService.h"

namespace game::campaign {

using namespace engine;

namespace {

/// The number that follows a part of a name: 3 after "level_" in "level_3_btn"; else 0.
int numberAfter(std::string_view part, std::string_view name) {
    // Stays 0 when the part is missing or no digit follows it, since from_chars leaves the number
    // alone on failure.
    int number = 0;
    if (const size_t at = name.find(part); at != name.npos)
        std::from_chars(name.data() + at + part.size(), name.data() + name.size(), number);
    return number;
}

}  // namespace

PveController::PveController()
    : SubController({.title = "View/Common/txt/common_txt_navi_pve.png"}) {}

// ---- coming and going --------------------------------------------------------------------------

std::vector<std::string> PveController::preloadList() { return WorldMap::effectFiles(); }

void PveController::viewDidLoad() {
    ixo.audio->playSceneMusic();
    hideNavi(0);
    // The map and the menu are both built from this progress, so it is read first. The menu keeps
    // a reference to the map, which must therefore be there before it.
    progress_ = ixo.user->pve.getCurrentProcess();
    camera_.emplace(view().get<ScrollView>("container"));
    world_.emplace(view().get("container").get("map"), progress_.chapter);
    menu_.emplace(view().get("mask"), *world_);
    menu_->reload(progress_.chapter);
    if (const Spot* current = world_->chapter(progress_.chapter)) {
        focus_.chapter = progress_.chapter;
        camera_->scrollTo(*current->node);
        menu_->scrollTo(progress_.chapter);
    }
    bindButtons();
    listenToTouches();
}

void PveController::init() {
    const PveOptions& opening = arguments(PVE);
    if (opening.chapter) {
        ixo.tracking->tell_enter_pve(opening.chapter, opening.area);
        // A story that starts after the jump takes the player away, so the rest is skipped and
        // onViewLoaded isn't called. When the jump fails, checkEvents() isn't asked and the
        // opening goes on as usual.
        if (jumpTo({opening.area, opening.chapter}) && checkEvents()) return;
    }
    checkPassNew();
    checkRuinNew();
    if (opening.onViewLoaded) opening.onViewLoaded();
}

/// Events may come while the pictures still load; the view will be built from the records then.
void PveController::onEnter() {
    // Before an area view is built, redrawArea() finds none and does nothing.
    const auto redraw = [this] { redrawArea(); };
    ixo.evt->regist(this, PVE_STAGE_SYNCED, redraw);
    ixo.evt->regist(this, PVE_FORTRESS_CHEST_SYNCED, redraw);
    ixo.evt->regist(this, PVE_RUIN_REWARD, redraw);
    ixo.evt->regist(this, PVE_RUINS_SYNCED, [this] {
        if (const AreaView* area = areaView(); area && area->ruin()) area->ruin()->refresh();
    });
    ixo.evt->regist(this, PVE_STAGE_CHEST_SYNCED, [this] {
        redrawArea();
        // The menu doesn't exist until viewDidLoad(), and this event may come sooner.
        if (menu_) menu_->reload(progress_.chapter);
    });
    ixo.evt->regist(this, LEADER_LEVEL_NOTIFY, [this] { catchUp(); });
    ixo.evt->regist(this, ON_GUIDE_FINISHED, [this] { checkEvents(); });
}

void PveController::bindButtons() {
    view().click("ui_map.top_pannel.btn_close", [this] { leave({}); });
    view().click("ui_chapter.top_pannel.btn_close", [this] { toMap(true); });
    for (const char* camp :
         {"ui_chapter.bottom_pannel.btn_camp", "ui_area.bottom_pannel.btn_camp"}) {
        view().click(camp, [this] { leave(focus_); });
        for (const char* name : {"yingdi", "yingdi_Add"})
            common::playIn(view().get(camp), "View/Map", name).setZ(-1);
    }
    view().click("ui_area.left_pannel.btn_talk", [] { ixo.game->openUI(chat::CHAT); });
    view().click("ui_area.left_pannel.last", [this] { step(-1); });
    view().click("ui_area.right_pannel.next", [this] { step(+1); });
}

/// With a chapter, to the camp there.
void PveController::leave(AreaPlace place) {
    // Held as a copy, which stays whole even if the call does away with the screen and its
    // arguments.
    if (const auto onClose = arguments(PVE).onClose) return onClose(place.chapter, place.area);
    // The world map's close button passes an empty place, whose chapter is 0, so the town's
    // chapter is left as it is.
    if (place.chapter) ixo.ms->setChapter(place.chapter);
    preloadMain();
}

// ---- what may wait for the player --------------------------------------------------------------

bool PveController::checkEvents() {
    // True means that a talk has begun and will end in town. Guides for a chest or a newly opened
    // ruin go first and hold the story back.
    const GuideListData& guides = ixo.user->guide;
    if (!build.GUIDE_SWITCH || guides.hasBoxRewardGuide() || guides.hasRuinOpenGuide())
        return false;
    const auto* story = ixo.ms->getActiveEvent();
    if (!story) return false;
    ixo.trigger->showScreenDialog(story->BeginTalk, [] {
        ixo.ms->setChapter();
        preloadMain();
    });
    return true;
}

void PveController::checkPassNew() {
    // Clears the flag even when no area is built, so the effect plays at most once for each new
    // stage.
    if (!std::exchange(ixo.user->pve.passNew, false)) return;
    if (AreaView* area = areaView())
        area->playNewLevelEffect([this] { guide().setGuideStatus(GuideStatus::PVE_POINT_READY); });
}

void PveController::checkRuinNew() {
    // Stale ruin records are fetched first, since the new ruin is picked from them.
    if (ixo.user->pve.ruinDirty)
        fetchRuins(weakly(this, [this] { announceRuin(); }));
    else
        announceRuin();
}

void PveController::announceRuin() {
    const RuinRecord* record = ixo.user->pve.newRuin();
    const auto* row = record ? ixo.data->find<Fortress_YijiRow>(record->id) : nullptr;
    if (!row || !row->Open_Talk) return;
    const auto goThere = weakly(this, [this, row] {
        // Nothing opens when the ruin lies in the area in focus. A ruin without a place gives
        // chapter 0, which opens the world map.
        const std::optional<AreaPlace> place = placeOfRuin(*ixo.data, row->ID);
        if (place == focus_) return;
        const AreaPlace to = place.value_or(AreaPlace());
        ixo.game->openScene(PVE, {.chapter = to.chapter, .area = to.area});
    });
    // The talk comes first, then the request to enter, which is handed goThere for afterwards.
    ixo.trigger->showScreenDialog(row->Open_Talk,
                                  [row, goThere] { enterRuin(row->ID, RUIN_ANNOUNCED, goThere); });
}

// ---- the area in focus -------------------------------------------------------------------------

AreaView& PveController::loadArea() {
    // The focus must be on an area that the map has, for focusedArea() gives null otherwise.
    const MapArea& area = *focusedArea()->data;
    // A first visit adds an empty entry here and fills it below; later visits find the same view
    // and only redraw it.
    std::shared_ptr<AreaView>& shown = areaViews_[focus_.area];
    if (!shown) view().get("area").add(shown = make<AreaView>(area));
    shown->redraw(progress_.stage);
    showStarBar(view().get("ui_area.bottom_pannel"), *area.row);
    const FortressRow* next = areaBeside(+1);
    // The way back closes at the first area, the way on at the last one or at the furthest
    // fortress reached: with progress at 12, a next area of 13 is grayed.
    common::setGrayed(view().get("ui_area.left_pannel.last"), !areaBeside(-1));
    common::setGrayed(view().get("ui_area.right_pannel.next"),
                      !next || next->ID > progress_.fortress);
    return *shown;
}

void PveController::redrawArea() {
    if (areaView()) loadArea();
}

void PveController::catchUp() {
    // Must come before the redraw, which takes the current stage from progress_.
    progress_ = ixo.user->pve.getCurrentProcess();
    redrawArea();
}

AreaView* PveController::areaView() const {
    // Looks the area up with find(), since [] would leave an empty entry for each area asked
    // about.
    const auto found = areaViews_.find(focus_.area);
    return found == areaViews_.end() ? nullptr : found->second.get();
}

WorldMap::Area* PveController::focusedArea() {
    WorldMap::Chapter* chapter = world_->chapter(focus_.chapter);
    return chapter && chapter->areas.contains(focus_.area) ? &chapter->areas.at(focus_.area)
                                                           : nullptr;
}

const FortressRow* PveController::areaBeside(int by) const {
    const auto& areas = ixo.data->all<FortressRow>();
    const auto index = std::ranges::find(areas, focus_.area, &FortressRow::ID) - areas.begin() + by;
    // The index is signed, so a step back from the first area gives -1 and ends in null instead of
    // wrapping round.
    return index >= 0 && index < std::ssize(areas) ? &areas[size_t(index)] : nullptr;
}

// ---- the tutorial ------------------------------------------------------------------------------

bool PveController::guideReady() const {
    return barUsed_ ? SubController::guideReady() : Controller::guideReady();
}

Controller::GuideButton PveController::getGuideButton(std::string_view name) {
    if (name.starts_with("chapter_")) {
        // Asking for the cell also scrolls it into view, so the tutorial can point at it. A name
        // without a number gives chapter 0, and so no button.
        View* const cell = menu_->cellOf(numberAfter("chapter_", name));
        return cell ? GuideButton{cell, &cell->get("btn")} : GuideButton();
    }
    // Without its first five letters, "area_2_1_btn" is "2_1_btn", and the number after "_" is 1.
    // That is matched with the last digit of an area's id; the 2 plays no part.
    if (name.starts_with("area_")) {  // "area_2_1_btn" is the first of whichever chapter is built
        if (const WorldMap::Chapter* chapter = world_->chapter(focus_.chapter))
            for (const auto& [id, area] : chapter->areas)
                if (id % 10 == numberAfter("_", name.substr(5)))
                    return {chapter->detail.get(), &area.button()};
        return {};
    }
    if (name.starts_with("box")) {
        View* const chest =
            starChestView(view().get("ui_area.bottom_pannel"), numberAfter("box", name));
        return chest ? GuideButton{chest, &chest->get("chest")} : GuideButton();
    }
    AreaView* const area = areaView();
    if (area && area->ruin() && name == "ruins1") return {area->ruin(), &area->ruin()->button()};
    // "level_3_btn" gives the button of slot 3. Other names give 0, for which stageButton()
    // returns null, and so they go on to the base class.
    if (Node* stage = area ? area->stageButton(numberAfter("level_", name)) : nullptr)
        return {area, stage};
    return SubController::getGuideButton(name);
}

}  // namespace game::campaign
