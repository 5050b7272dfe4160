/*
 * Draws from the chests of cards and equipment. Once a second, and whenever the pool changes,
 * showNews() compares the discount with the one shown last and redraws the screen if it differs. A
 * draw plays through RoundEx: the lid flying open shakes the view, and when the light covers the
 * screen the carousel is enabled again and the result opens.
 */
#include "app/module/goods/summon/SummonExUIController.h"

#include "app/Registry.h"
#include "app/components/Shaker.h"
#include "app/config/Const.h"
#include "app/config/table/Tables.h"
#include "app/events/GoodsEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/module/common/icons/ItemIcon.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/text/Label.h"

namespace game::summon {

using namespace engine;

namespace {

constexpr double OPENING_SECONDS = 2, OPENING_SOUND_AFTER = 0.2;

// The end is excluded, so at the very second of period.end the badge is gone; both ends are turned
// to local time first.
bool cardsAreRecommended() {
    const Period& period = ixo.data->constants().CardCommand_Tips;
    const LocalTime now = ixo.time->nowtime();
    return ixo.time->toLocal({period.start}) <= now && now < ixo.time->toLocal({period.end});
}

}  // namespace

std::shared_ptr<Carousel> SummonExUIController::makeCarousel(CarouselOptions options) {
    return round_ = make<RoundEx>(std::move(options));
}

void SummonExUIController::viewDidLoad() {
    DrawScreen::viewDidLoad();
    every(1, [this] { showNews(); });
}

void SummonExUIController::init() {
    ixo.game->takeGuideTag();  // the chest tutorial's tag is for no other screen
    if (!chouing()) changeEggIndex(arguments(SUMMON_EX).defaultIndex);
    showNews();
}

void SummonExUIController::guideCall(std::string_view func, std::span<const int64_t> args) {
    if (func == "changeEggIndex" && !args.empty()) changeEggIndex(int(args.front()));
}

std::string SummonExUIController::pictureOf(int64_t currency) const {
    return common::itemPicture(currency);
}

void SummonExUIController::showNews() {
    const bool cards = selected() == SummonKind::Summon_Card;
    view().get("cardTips").setVisible(cards && cardsAreRecommended());

    const auto [one, ten] = ixo.user->summon.getDiscount(selected());
    // The discount on a single draw goes before the one on ten.
    const std::optional<int> discount = one ? one : ten;
    view().get("discount").setVisible(discount.has_value());
    if (discount) {
        const LocalTime end = ixo.user->summon.getDiscountConfigValid()->endtime;
        view()
            .get<Label>("discountTime")
            .setText(ixo.text("summon.discount_ends_in") + " " +
                     toCountTime3(double(end - ixo.time->nowtime())));
        view()
            .get<Sprite>("discountPicture")
            .setPicture(cards ? "View/SummonUI/summon_img_discount_card.png"
                              : "View/SummonUI/summon_img_discount_equip.png");
    }
    // The new discount is stored and the old one compared in one step: ticks with 20, 20 and none
    // redraw on the first and the third. The event lets an open result screen refresh its price as
    // well.
    if (std::exchange(discount_, discount) == discount) return;
    redraw();
    ixo.evt->post(SUMMON_DISCOUNT_CHANGE);
}

double SummonExUIController::playDraw(const ResultOptions& result) {
    after(OPENING_SOUND_AFTER, [] { ixo.audio->playCommon(sound::CHEST); });
    const auto shake = [this] {
        ixo.shaker->shake(view().shared_from_this(),
                          {.time = 0.5, .stepsPerSecond = 30, .amplitude = {5, 5}});
    };
    const auto done = [this, result] {
        round_->enable();
        ixo.game->openUI(SUMMON_RESULT_EX, result);
    };
    // The result opens from this callback and not after OPENING_SECONDS, which are just handed to
    // the caller.
    round_->play({shake, weakly(this, done)});
    return OPENING_SECONDS;
}

}  // namespace game::summon
