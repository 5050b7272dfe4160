// What fingers do on the campaign map.
#include <cmath>

#include "app/Registry.h"
#include "app/manager/IxoAudio.h"
#include "app/module/campaign/map/PveController.h"

namespace game::campaign {

using namespace engine;

namespace {

// A tap may wander less than 25 in all, counted along the finger's path; a swipe needs 100 net
// sideways, so moves of 60, -30 and 70 make one only with the last.
constexpr double CANCEL_DISTANCE = 25, SWIPE = 100;

}  // namespace

void PveController::listenToTouches() {
    view().setTouchListener({.began = [this](const Touch& touch) { return pressed(touch); },
                             .moved = [this](const Touch& touch) { dragged(touch); },
                             .ended =
                                 [this](const Touch& touch) {
                                     // The finger must also lift over some chapter. What then
                                     // opens is the spot picked at the press, not the one under
                                     // the release.
                                     released(moveDistance_ < CANCEL_DISTANCE &&
                                              world_->chapterAt(touch.position));
                                 },
                             .cancelled = [this](const Touch&) { released(false); },
                             .swallow = false});
    world_->areaTouched = [this](const Spot& area, TouchPhase phase) {
        if (mapLevel_ == CHAPTER) buttonTouched(area, phase);
    };
    menu_->touched = [this](int chapter, TouchPhase phase) {
        if (mapLevel_ != MAP) return false;
        buttonTouched(*world_->chapter(chapter), phase);
        return true;
    };
}

bool PveController::pressed(const Touch& touch) {
    if (moving_) return false;
    moveDistance_ = 0;
    // A value here marks a possible swipe; on the other levels it stays empty and dragged() skips
    // that branch.
    if (mapLevel_ == AREA) dragDistance_ = 0;
    if (mapLevel_ != MAP) return true;
    const Spot* chapter = world_->chapterAt(touch.position);
    if (chapter && chapter->idx <= progress_.chapter) select(*chapter);
    return true;
}

void PveController::dragged(const Touch& touch) {
    if (dragDistance_) {
        *dragDistance_ += touch.delta().x;
        // Emptied before the step, so one touch turns at most one area. A net -100, to the left,
        // leads to the next.
        if (std::abs(*dragDistance_) >= SWIPE)
            step(*std::exchange(dragDistance_, std::nullopt) < 0 ? +1 : -1);
    }
    if (mapLevel_ == AREA || moving_) return;
    // A drag drops the focus, so the next tap on that chapter scrolls to it again before zooming.
    focus_ = {.chapter = mapLevel_ == MAP ? 0 : focus_.chapter};
    moveDistance_ += touch.delta().length();
    if (moveDistance_ < CANCEL_DISTANCE) return;
    cancelSelected();
    if (mapLevel_ == MAP) menu_->hideChapterMenu(true);
}

void PveController::released(bool tapped) {
    dragDistance_.reset();
    if (mapLevel_ == MAP && tapped) confirmSelected();
    cancelSelected();
    // If the tap has begun a zoom, toChapter() has already changed the level and the menu stays
    // hidden.
    if (mapLevel_ == MAP) menu_->showChapterMenu(true);
}

/// Of an area, or of a chapter in the menu.
void PveController::buttonTouched(const Spot& spot, TouchPhase phase) {
    if (phase == TouchPhase::Began && !moving_) select(spot);
    if (phase == TouchPhase::Cancelled) cancelSelected();
    // A drag that cancelled the selection leaves nothing to confirm here.
    if (phase != TouchPhase::Ended || !selected_) return;
    confirmSelected();
    guide().callGuideCallback();
}

void PveController::select(const Spot& spot) {
    cancelSelected();
    selected_ = &spot;
    spot.select();
}

void PveController::cancelSelected() {
    if (selected_) std::exchange(selected_, nullptr)->rest();
}

void PveController::confirmSelected() {
    // Kept aside because cancelSelected() empties selected_.
    const Spot* const spot = selected_;
    cancelSelected();
    if (!spot || moving_) return;
    ixo.audio->playCommon(sound::CLICK);
    if (mapLevel_ == CHAPTER) {
        focus_.area = spot->idx;
        toArea(true);
    } else if (spot->idx == focus_.chapter) {
        toChapter(true);
    } else {
        focusTo(*spot);
    }
}

}  // namespace game::campaign
