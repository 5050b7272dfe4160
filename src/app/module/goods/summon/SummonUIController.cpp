/*
 * Draws pets from the eggs and stages the hatching. playDraw() slides the controls away and has
 * the carousel bring the front egg to the middle; its callback starts hatch(), which sets off the
 * zoom, the sound and the flash. The flash in turn shakes the carousel at one frame and, at its
 * sequence 3, raises a white mask under which the result screen opens. resetDraw() must undo these
 * changes, since the next draw starts from the same view.
 */
#include "app/module/goods/summon/SummonUIController.h"

#include "app/Registry.h"
#include "app/components/Shaker.h"
#include "app/config/FunctionIds.h"
#include "app/events/HeroesEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GainPetUtil.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/ModuleUtils.h"
#include "app/module/goods/summon/Draws.h"
#include "engine/anim/FlipBook.h"

namespace game::summon {

using namespace engine;

namespace {

constexpr double HATCH_SECONDS = 5, SLIDE = 0.5, ZOOM_AFTER = 0.5, ZOOM = 0.6,
                 HATCH_SOUND_AFTER = 2;
constexpr Vec2 SIDE_AWAY{-265, 0}, BUTTONS_AWAY{0, -280};
constexpr int SHAKE_FRAME = 55;

}  // namespace

std::shared_ptr<Carousel> SummonUIController::makeCarousel(CarouselOptions options) {
    return round_ = make<Round>(std::move(options));
}

void SummonUIController::init() {
    if (chouing()) return;
    const std::string tag = ixo.game->takeGuideTag();
    const int guided = tag == "summon_egg_1" ? 1 : tag == "summon_egg_2" ? 2 : 0;
    // A guided egg must stay in front, so the carousel is disabled until allowsDraw() enables it.
    guided ? round_->disable() : round_->enable();
    // Zero means no egg and is skipped. A page comes last and so has the final word: tag
    // summon_egg_1 with page 2 turns to 1 and then to 2.
    for (const int egg : {guided, int(arguments(SUMMON).page.value_or(SummonKind()))})
        if (egg) round_->moveEggsByIndex(egg);
}

void SummonUIController::onExit() {
    DrawScreen::onExit();
    ixo.evt->post(UPDATE_CHIP_POP);
}

std::string SummonUIController::pictureOf(int64_t currency) const {
    return currencyPicture(currency);
}

void SummonUIController::poolChanged() {
    view()
        .get<Sprite>("poolName")
        .setPicture(formatText("View/SummonUI/summon_img_tips_{1}.png", int(selected())));
}

bool SummonUIController::allowsDraw() {
    round_->enable();
    return selected() != SummonKind::Summon_Diamond ||
           ixo.module->checkOpenWithResult(MODULE_ID::summon_2);
}

// ---- hatching ----------------------------------------------------------------------------------

double SummonUIController::playDraw(const ResultOptions& result) {
    hideNavi(SLIDE);
    view().get("side").run(act::moveTo(SLIDE, SIDE_AWAY));
    view().get("buttons").run(act::moveTo(SLIDE, BUTTONS_AWAY));
    view().get("poolName").run(act::fadeOut(SLIDE));
    round_->play([this, result] { hatch(result); });
    return HATCH_SECONDS;
}

void SummonUIController::hatch(const ResultOptions& result) {
    round_->playCenter();
    after(ZOOM_AFTER, [this] { zoomIn(); });
    after(HATCH_SOUND_AFTER, [] { ixo.audio->playCommon(sound::CHEST); });

    const auto flash = ex::effect(
        op().file("Summon/guangxiao_Add.gaf").autoRemoveOnFinish(true).to(view().get("flash")));
    flash->onFrame([this](int frame) {
        if (frame == SHAKE_FRAME) ixo.shaker->shake(round_, {.time = 1, .stepsPerSecond = 30});
    });
    // The result is captured by value, since the reference may be gone by the time the flash gets
    // this far.
    flash->onEvent([this, result](const std::string& sequence) {
        if (sequence != "3") return;
        showWhiteMask({.rectArea = Rect{view().width() / 2, view().height() / 2, 1, 1},
                       .cb = weakly(this, [result] { ixo.game->openUI(SUMMON_RESULT, result); })});
    });
}

void SummonUIController::zoomIn() {
    const auto grow = [](double scale) { return act::scaleTo(ZOOM, scale).ease("sineOut"); };
    // The sky changes when the background has finished growing, 0.5 + 0.6 = 1.1 seconds after
    // hatch() began.
    view().get("background").run(act::sequence(grow(2), act::call([this] {
                                                   view().get<FlipBook>("sky").playSequence("2",
                                                                                            true);
                                               })));
    view().get("stage").run(grow(1.2));
    view().get("foreground").run(act::parallel(grow(2), act::fadeOut(ZOOM).ease("sineOut")));
}

void SummonUIController::resetDraw() {
    showNavi(0);
    // Running actions are stopped too, or a slide or fade cut short would go on changing the
    // values just set.
    for (const char* name : {"side", "buttons", "poolName", "background", "stage", "foreground"})
        ex::set(view().get(name), op().scale(1).opacity(255)).stopActions();
    // Both rest at the origin, which is why SIDE_AWAY and BUTTONS_AWAY can serve as targets for
    // moveTo.
    for (const char* name : {"side", "buttons"}) view().get(name).setPosition({});
    view().get<FlipBook>("sky").playSequence("1", true);
    view().get("flash").removeChildren();
    round_->resetPlay();
}

}  // namespace game::summon
