/*
 * Builds a toast for each text and stacks the toasts so that the newest is in the centre. Two
 * nodes share the work: the inner view fades and rises by itself, while the outer node moves from
 * slot to slot, so neither movement disturbs the other. The layer owns the toasts; toasts_ just
 * watches them.
 */
#include "app/manager/TipMessageController.h"

#include "app/Service.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/LayerManager.h"
#include "engine/scene/Director.h"

namespace game {

namespace {

using namespace engine;

constexpr int TOAST_Z = 10000, SLOT_MOVE = 1;
/// The last one is above the screen: whoever has come there stays, however many follow.
constexpr size_t SLOTS = 8;
constexpr double STRIP_MARGIN = 40, STRIP_HEIGHT = 60;
constexpr double COME = 0.5, STAY = 1, GO = 0.5;

NodePtr makeToast(const std::string& text) {
    const auto view = std::make_shared<View>("View/EventUI/TipMessageUI.csb");
    const auto words = ex::richLabel(op().name("tipText")
                                         .str(text)
                                         .fontSize(22)
                                         .icon_width(40)
                                         .anchor(CENTER)
                                         .pos(view->width() / 2, view->height() / 2 - 2)
                                         .to(view->content()));
    double height = STRIP_HEIGHT;
    // In a view 600 wide, words of 570 need 610 with the margin, so they are wrapped at 520 and
    // the strip grows with their height. Words of 500 keep one line and the height of 60.
    if (words->width() + STRIP_MARGIN > view->width()) {
        words->setWrap(view->width() - 2 * STRIP_MARGIN);
        words->setTextAlign(CENTER);
        height = words->height() + STRIP_MARGIN;
    }
    view->get("bgImage").forceSize({words->width() + STRIP_MARGIN, height});
    view->setOpacity(0);
    view->setY(-30);
    view->run(act::sequence(act::parallel(act::fadeIn(COME), act::moveBy(COME, {0, 30})),
                            act::delay(STAY),
                            act::parallel(act::fadeOut(GO), act::moveBy(GO, {0, 30}))));
    return view;
}

}  // namespace

TipMessageController::TipMessageController() : notices_(*ixo.evt) {
    notices_.add(PLAYER_NOTICE, [this](const Notice& notice) {
        show(notice.text);
        if (notice.sound) ixo.audio->playCommon(notice.sound);
    });
}

void TipMessageController::show(const std::string& text) {
    const auto toast = std::make_shared<Node>();
    toast->setName("toast");
    toast->add(makeToast(text));
    // The closure holds a plain pointer, since a shared one would let the toast keep itself alive.
    toast->after(COME + STAY + GO, [toast = toast.get()] { toast->remove(); });
    ixo.layers->msgLayer->view().add(toast, TOAST_Z);

    // Toasts that have gone are dropped first, so that lock() below finds a node for each entry
    // left.
    std::erase_if(toasts_, [](const auto& old) { return old.expired(); });
    toasts_.insert(toasts_.begin(), toast);
    // This ends the watching only: the oldest toast keeps its last slot until its own timer
    // removes it.
    if (toasts_.size() > SLOTS) toasts_.pop_back();
    const auto half = [](const NodePtr& node) { return node->get("bgImage").height() / 2; };
    // Starting half a strip below zero puts the newest at 0. With heights 60, 60 and 100 the
    // toasts go to 0, 60 and 140, each strip touching the next.
    double edge = -half(toast);
    for (const auto& each : toasts_) {
        const NodePtr node = each.lock();
        // A toast may still be moving to its former slot when the next one comes.
        node->stopTag(SLOT_MOVE);
        node->run(act::moveTo(0.5, {0, edge + half(node)}), SLOT_MOVE);
        edge += 2 * half(node);
    }
}

const Service tipMessageController{&Registry::tips};

}  // namespace game
