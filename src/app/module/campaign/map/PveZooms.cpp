// How the campaign map goes from the world to a chapter to an area, back, and from area to area.
#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/campaign/map/PveController.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"

namespace game::campaign {

using namespace engine;

namespace {

constexpr double TILT = -15, BAR_SLIDE = 0.25;
/// Where the tutorial shows the first ruin.
constexpr AreaPlace FIRST_RUIN{.area = 80020002, .chapter = 2};

}  // namespace

/// Scrolls to a chapter, then zooms into it.
void PveController::focusTo(const Spot& chapter) {
    constexpr double SCROLL = 0.3;
    focus_ = {.chapter = int(chapter.idx)};
    moving_ = true;
    camera_->setScrolling(false);
    camera_->scrollTo(*chapter.node, SCROLL);
    after(SCROLL, [this, &chapter] {
        // Sets the exact end position once the timed scroll is over.
        camera_->scrollTo(*chapter.node);
        // Cleared first, since toChapter() refuses to start while something moves.
        moving_ = false;
        toChapter(true);
    });
}

// Passes through each level without animation, because toArea() starts only from a chapter. An
// unknown chapter changes nothing; an unknown area leaves the chapter showing and gives false.
bool PveController::jumpTo(AreaPlace place) {
    const Spot* chapter = world_->chapter(place.chapter);
    if (!chapter) return false;
    // toMap() acts only from a chapter, so a caller that shows an area of another chapter goes up
    // with toChapter() first.
    if (place.chapter != focus_.chapter) toMap(false);
    if (mapLevel_ == MAP) camera_->scrollTo(*chapter->node);
    focus_.chapter = place.chapter;
    toChapter(false);
    // Set only after toChapter(), which hides the view of the area still in focus.
    focus_.area = place.area;
    if (!focusedArea()) focus_.area = 0;
    toArea(false);
    return mapLevel_ == AREA;
}

// Callers change mapLevel_ only after this call, so the panels made visible are those of the level
// being left, where the timeline starts.
void PveController::movePanels(const char* timeline, bool animated) {
    Node& root = view().content();
    root.stop(panels_);
    // Whatever an unfinished timeline has left.
    for (const auto& [level, name] :
         {std::pair{MAP, "ui_map"}, {CHAPTER, "ui_chapter"}, {AREA, "ui_area"}})
        view().get(name).setVisible(level == mapLevel_);
    if (animated)
        panels_ = root.run(layouts::timeline(view().layout(), timeline).ease("sineInOut"));
    else
        layouts::showEnd(root, view().layout(), timeline);
}

// ---- to the world ------------------------------------------------------------------------------

void PveController::toMap(bool animated) {
    if (moving_ || mapLevel_ != CHAPTER) return;
    // The detail goes only on arrival, as the animated way still has to fade it out.
    const auto arrived = [this] {
        camera_->setScrolling(true);
        cleanDetail();
        moving_ = false;
    };
    movePanels("chapter_to_map", animated);
    camera_->tiltTo(0, animated ? 0.5 : 0);
    if (animated) {
        moving_ = true;
        camera_->run(act::sequence(
            act::on(world_->chapter(focus_.chapter)->detail, act::fadeOut(0.1)),
            MapCamera::glideTo(0.4, MapCamera::whole()).ease("out:5"), act::call(arrived)));
    } else {
        camera_->jumpTo(MapCamera::whole());
        arrived();
    }
    // Changed at once even when animated; until arrival moving_ keeps touches and other zooms out.
    mapLevel_ = MAP;
    world_->showProgress(progress_.chapter);
    menu_->reload(progress_.chapter);
    menu_->showChapterMenu(animated, 0.5);
    world_->showSigns(true);
}

void PveController::cleanDetail() {
    // Comes first, because selected_ may point to an area that world_->cleanDetail() destroys.
    cancelSelected();
    focus_.area = 0;
    for (const auto& [id, area] : std::exchange(areaViews_, {})) area->remove();
    world_->cleanDetail();
    ixo.game->cleanup(true);
}

// ---- to a chapter ------------------------------------------------------------------------------

void PveController::toChapter(bool animated) {
    WorldMap::Chapter* const chapter = world_->chapter(focus_.chapter);
    if (moving_ || mapLevel_ == CHAPTER || !chapter) return;
    const bool fromArea = mapLevel_ == AREA;
    moving_ = animated;
    camera_->setScrolling(false);
    // An area hides the world once it covers it, so it has to return before the camera pulls back.
    world_->setVisible(true);
    view()
        .get<Label>("ui_chapter.top_pannel.chapter.lab")
        .setText(ixo.string(chapter->data.Chapter_Name));
    movePanels(fromArea ? "area_to_chapter" : "map_to_chapter", animated);
    if (fromArea) hideNavi(animated ? BAR_SLIDE : 0);
    // On the animated way in from the world, zoomIntoChapter() loads the detail halfway instead.
    if (fromArea || !animated) world_->loadChapter(*chapter, progress_.fortress);

    if (!animated) {
        camera_->jumpTo(camera_->calTransform(*chapter->node));
        // Only hidden: the view stays in areaViews_ for the next visit, until cleanDetail().
        if (fromArea) areaView()->setVisible(false);
    } else if (fromArea) {
        zoomOutOfArea(*chapter);
    } else {
        zoomIntoChapter(*chapter);
    }
    mapLevel_ = CHAPTER;
    menu_->hideChapterMenu(animated);
    world_->showSigns(false);
}

// The detail is built after 0.5 + 0.2 = 0.7 seconds and fades in during the last glide of 0.5.
// Both halfway framings are worked out before the camera sets off.
void PveController::zoomIntoChapter(WorldMap::Chapter& chapter) {
    const MapCamera::Framing target = camera_->calTransform(*chapter.node);
    const auto unveil = [this, &chapter] {
        world_->loadChapter(chapter, progress_.fortress);
        chapter.detail->setOpacity(0);
        chapter.detail->run(act::fadeIn(0.5));
    };
    camera_->tiltTo(TILT, 0.5);
    camera_->run(act::sequence(MapCamera::glideTo(0.5, camera_->towards(target, 0.3)),
                               MapCamera::glideTo(0.2, camera_->towards(target, 0.5)),
                               act::call(unveil), MapCamera::glideTo(0.5, target),
                               act::call([this] {
                                   moving_ = false;
                                   guide().setGuideStatus(GuideStatus::PVE_AREA_READY);
                               })));
}

void PveController::zoomOutOfArea(const WorldMap::Chapter& chapter) {
    // The area view fades for 0.1 seconds, then the camera glides for 0.4. The focus must still
    // name an area with a view, or at() throws.
    camera_->run(act::sequence(
        act::on(areaViews_.at(focus_.area), act::sequence(act::fadeOut(0.1), act::hide())),
        MapCamera::glideTo(0.4, camera_->calTransform(*chapter.node)).ease("out:5"),
        act::call([this] { moving_ = false; })));
}

// ---- to an area --------------------------------------------------------------------------------

void PveController::toArea(bool animated) {
    const Spot* const area = focusedArea();
    if (moving_ || mapLevel_ != CHAPTER || !area) return;
    movePanels("chapter_to_area", animated);
    // Set after movePanels(), which needs the old level, and before areaShown() reports to the
    // guide.
    mapLevel_ = AREA;
    const MapCamera::Framing target = camera_->calTransform(*area->node);
    if (animated) return zoomIntoArea(target);
    world_->setVisible(false);
    camera_->jumpTo(target);
    AreaView& shown = loadArea();
    // A kept view may have been faded out and hidden by zoomOutOfArea().
    shown.setOpacity(255);
    shown.setVisible(true);
    showBar(0);
    areaShown();
}

// After an approach of 0.3 seconds the view is built and fades in over the moving world. The world
// is hidden only at the end, when the view is opaque.
void PveController::zoomIntoArea(MapCamera::Framing target) {
    constexpr double APPROACH = 0.3, ARRIVAL = 1.3;
    const auto unveil = [this] {
        AreaView& shown = loadArea();
        shown.setOpacity(0);
        shown.setVisible(true);
        shown.run(act::fadeIn(ARRIVAL).ease("out:5"));
    };
    // Runs beside the arrival glide, and the ease set on the pair covers this delay too.
    const Action bar = act::sequence(act::delay(1), act::call([this] { showBar(BAR_SLIDE); }));
    moving_ = true;
    camera_->run(act::sequence(
        MapCamera::glideTo(APPROACH, camera_->towards(target, 0.8)).ease("in:3"), act::call(unveil),
        act::parallel(MapCamera::glideTo(ARRIVAL, target), bar).ease("out:5"), act::call([this] {
            world_->setVisible(false);
            moving_ = false;
            areaShown();
        })));
}

void PveController::showBar(double seconds) {
    barUsed_ = true;
    showNavi(seconds);
}

void PveController::areaShown() {
    guide().setGuideStatus(GuideStatus::PVE_LEVEL_READY);
    if (!ixo.user->pve.passNew) guide().setGuideStatus(GuideStatus::PVE_POINT_READY);
    if (focus_ == FIRST_RUIN && areaView()->ruin())
        guide().setGuideStatus(GuideStatus::PVE_RUINS_OPEN);
}

// ---- from area to area -------------------------------------------------------------------------

void PveController::step(int by) {
    if (moving_ || mapLevel_ != AREA) return;
    // Read afresh, so an area opened since the last look can be entered at once.
    progress_ = ixo.user->pve.getCurrentProcess();
    const FortressRow* area = areaBeside(by);
    if (!area) return;
    // Going back is free; going on stops at the progress. With fortress at 80020002, a step to
    // 80020003 only shows a tip.
    if (by < 0 || area->ID <= progress_.fortress) return switchToArea(*area, by);
    ixo.game->showTip(progress_.enterLevel
                          ? ixo.text("campaign.road_goes_on_at_level", *progress_.enterLevel)
                          : ixo.text("common.not_open_yet"));
}

void PveController::switchToArea(const FortressRow& area, int by) {
    if (!world_->chapter(area.Chapter)) return;
    // Shares ownership, so the old view lives through the slide even after its entry is erased.
    const auto old = areaViews_.at(focus_.area);
    const bool sameChapter = area.Chapter == focus_.chapter;
    // Leaves the area level first, since neither toMap() nor toArea() starts from there.
    toChapter(false);
    // Without this, cleanDetail() inside jumpTo() would take the old view off the screen before it
    // could slide away.
    if (!sameChapter) areaViews_.erase(focus_.area);  // it has to outlive its chapter's views
    jumpTo({area.ID, area.Chapter});

    Node& holder = view().get("area");
    const Vec2 home = old->position(), aside{width() * by, 0};
    // Only now, because jumpTo() gets nowhere while moving_ is set.
    moving_ = true;
    old->setVisible(true);
    // Offsets the holder's shift, so the old view seems to stay put at first. With a width of 1000
    // and by = +1 the holder starts at 1000 and the old view at home - 1000; the holder's way to 0
    // carries the old one out to the left.
    old->setPosition(home - aside);
    old->clicks().disable();
    holder.setPosition(aside);
    holder.run(act::sequence(act::moveTo(0.5, {}).ease("sineInOut"), act::call([=, this] {
                                 // A view of the same chapter is shown again later, so its place
                                 // and clicks are restored; one of another chapter is removed for
                                 // good.
                                 old->setPosition(home);
                                 old->setVisible(false);
                                 old->clicks().enable();
                                 if (!sameChapter) old->remove();
                                 moving_ = false;
                             })));
}

}  // namespace game::campaign
