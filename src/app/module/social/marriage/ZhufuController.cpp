/*
 * Shows what a couple's blessings have added so far and what the next one adds, and sends a new
 * one. The figures come from the shared marriage record, so redraw() keeps no state of its own and
 * may be repeated freely. A loaded record leads straight to it, a given blessing by way of
 * celebrate(), whether learned from an event or from the reply to bless().
 */
#include "app/module/social/marriage/ZhufuController.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/social/MarriageRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/SocialEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/parse/Take.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/Price.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "engine/anim/FlipBook.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;
using common::write;

namespace {

/// In the order of the layout's lines.
constexpr int Marriage_ZhufuRow::*GAINS[] = {&Marriage_ZhufuRow::HP, &Marriage_ZhufuRow::Patk,
                                             &Marriage_ZhufuRow::Pdef, &Marriage_ZhufuRow::Matk,
                                             &Marriage_ZhufuRow::Mdef};

int leftToday() {
    const Marriage_JiezhiRow* ring = ringOfMarriage(*ixo.data, record().data.marry_type);
    return ring ? blessingsLeft(*ring, record().data.today_pray_time) : 0;
}

// Null when no further blessing is on offer; redraw() and bless() both test for that before
// reading the row.
const Marriage_ZhufuRow* next() { return nextBlessing(*ixo.data, record().data.today_pray_time); }

void flash(Label& label) {
    constexpr double HALF = 0.1;
    constexpr Color GREEN{0, 255, 0, 255};
    // A hidden label is already flashing through its copy, so a second celebration on its heels
    // adds no second copy.
    if (!label.visible()) return;
    const NodePtr copy = label.clone();
    // Without a name the copy cannot be found in place of the label when redraw() looks up
    // "total_1".
    copy->setName({});
    label.parent()->add(copy);
    label.setVisible(false);
    // Swells for 0.1 s and shrinks for 0.1 s; the label is shown again before the copy goes, so
    // the number never blinks out.
    copy->run(act::sequence(
        act::parallel(act::scaleTo(HALF, 1.5), act::tintTo(HALF, GREEN)),
        act::parallel(act::scaleTo(HALF, 1), act::tintTo(HALF, WHITE)).ease("sineInOut"),
        act::on(shared(&label), act::show()), act::removeSelf()));
}

}  // namespace

void ZhufuController::viewDidLoad() {
    view().click("btn_bless", [this] { bless(); });
}

void ZhufuController::init() {
    showCouple(view());
    for (const char* name : {"hearts_1", "hearts_2"}) view().get(name).setVisible(false);
    redraw();
}

void ZhufuController::onEnter() {
    ixo.evt->regist(this, MARRIAGE_STATUS, [this](const MarriageChange& change) {
        if (change.status == MarriageChange::DIVORCED) close();
        if (change.status == MarriageChange::PRAYED) celebrate();
        if (change.status == MarriageChange::LOADED) redraw();
    });
}

void ZhufuController::redraw() {
    const MarriageRecord& data = record().data;
    // Totals are the gains of row 1 times all blessings: a gain of 20 after 7 blessings shows 140.
    // The product is taken in 64 bits.
    const Marriage_ZhufuRow &each = ixo.data->get<Marriage_ZhufuRow>(1), *coming = next();
    int line = 0;
    for (const auto gain : GAINS) {
        ++line;
        write(view(), formatText("total_{1}", line),
              std::to_string(int64_t(each.*gain) * data.total_pray_time));
        write(view(), formatText("next_{1}", line),
              coming ? formatText("+{1}", coming->*gain) : "");
    }
    view().get("price").setVisible(coming);
    if (coming)
        richIn(view().get("cost"),
               "[c=#000000]" + (coming->Expend > 0 ? diamonds(coming->Expend)
                                                   : ixo.text("marriage.blessing_free")));
    write(view(), "left", ixo.text("marriage.blessings_left", leftToday()));
    write(view(), "own_count", std::to_string(data.self_pray_time));
    // The partner's count is not read but derived: 12 in all with 5 of one's own leaves 7.
    write(view(), "partner_count",
          std::to_string(int64_t(data.total_pray_time) - data.self_pray_time));
}

void ZhufuController::celebrate() {
    constexpr int IN_FULL_FLIGHT = 12;
    redraw();
    for (int line = 1; line <= std::ssize(GAINS); ++line)
        flash(view().get<Label>(formatText("total_{1}", line)));
    for (const char* name : {"hearts_1", "hearts_2"}) {
        FlipBook& hearts = view().get<FlipBook>(name);
        hearts.gotoAndPlay(IN_FULL_FLIGHT);
        // The fade of an earlier celebration would otherwise go on and hide the hearts in the
        // middle of this one; it may also have left them transparent.
        hearts.stopActions();
        hearts.setOpacity(255);
        hearts.run(act::sequence(act::show(), act::fadeOut(3), act::hide()));
    }
}

void ZhufuController::bless() {
    // Testing next() first is what allows its price to be read below.
    if (!next() || leftToday() <= 0)
        return ixo.game->showTip(ixo.text("marriage.no_blessings_left"));
    if (!common::checkPrice({ITEM_DIAMOND_ID, next()->Expend})) return;
    sendRequest("marriage.zhufu", {}, {.button = &view().get("btn_bless"), .rewards = true},
                [self = shared(this)](const pb::WeddingPrayResp& resp) {
                    // The record must be updated before celebrate(), which redraws from it.
                    TAKE_SENT(record().data, resp, total_pray_time, today_pray_time,
                              self_pray_time);
                    self->celebrate();
                });
}

}  // namespace game::marriage
