/*
 * Builds the two carousels, one of eggs and one of chests, and plays the opening of the item in
 * front. The constructors hang the animations on the items that Carousel has made; play starts an
 * opening and resetPlay brings back the idle state. The eggs turn to the middle before calling
 * back, while the chest stays where it is and reports through events of its animations.
 */
#include "app/module/goods/summon/Rounds.h"

#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/manager/GainPetUtil.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Skeleton.h"

namespace game::summon {

using namespace engine;

namespace {

// Both lists follow the order of the items, so entry 0 belongs to item 1.
constexpr const char* EGGS[] = {"huangdan", "zidan"};
constexpr const char* CHESTS[] = {"Bluebaoxiang", "Redbaoxiang"};
constexpr const char* CHEST_SKELETON = "Effect/Summon/baoxiang/baoxiang";
constexpr double EGG_OFFSET = -15, EGG_FADE = 0.5;
constexpr double HIGHLIGHT_FADE = 0.2, CHEST_MIX = 0.2, FLASH_FPS = 45;

}  // namespace

// ---- eggs --------------------------------------------------------------------------------------

Round::Round(CarouselOptions options)
    : Carousel({.radius = 350, .tilt = -100, .depthShift = 100, .offset = EGG_OFFSET, .eye = 280},
               std::move(options)) {
    for (int index = 1; index <= ITEMS; ++index) {
        const std::string stem = std::string("Summon/") + EGGS[index - 1];
        const ex::Op look =
            op().sequence("1").loop(true).pos(item(index).width() / 2, 0).to(item(index));
        books_[size_t(index) - 1] = {ex::effect(look.with(op().file(stem + "_Add.gaf"))).get(),
                                     ex::effect(look.with(op().file(stem + ".gaf"))).get()};
    }
}

void Round::play(std::function<void()> done) {
    // The other item: 2 + 1 - 1 = 2 when the first is in front, and 1 when the second is.
    item(ITEMS + 1 - frontEgg()).run(act::fadeOut(EGG_FADE));
    // Changing the offset alone moves nothing; it only makes turnTo carry the front egg the 15
    // degrees from its resting place to the middle, after which `done` runs.
    setOffset(0);
    turnTo(frontEgg(), std::move(done));
}

void Round::playCenter() {
    for (FlipBook* book : books_[size_t(frontEgg()) - 1]) book->playSequence("2");
}

void Round::resetPlay() {
    setOffset(EGG_OFFSET);
    turnTo(frontEgg());
    for (int index = 1; index <= ITEMS; ++index) {
        // The fade is stopped before the opacity is restored, or it could go on and hide the egg
        // again.
        item(index).stopActions();
        item(index).setOpacity(255);
        for (FlipBook* book : books_[size_t(index) - 1]) book->playSequence("1", true);
    }
}

// ---- chests ------------------------------------------------------------------------------------

RoundEx::RoundEx(CarouselOptions options)
    : Carousel({.radius = 300, .tilt = -110, .depthShift = 0, .offset = -30, .eye = 450},
               std::move(options)) {
    // placed and frontChanged look up "chest" and "highlight" by name, so these nodes must exist
    // before start() makes the first move.
    for (int index = 1; index <= ITEMS; ++index) {
        Node& holder = item(index);
        const std::string name = CHESTS[index - 1];
        const Vec2 middle{holder.width() / 2, holder.height() / 2};
        const auto chest = make<Skeleton>(CHEST_SKELETON);
        for (const char* part : {"open", "box", "lid"})
            chest->setLook(part, CHEST_SKELETON, name + "_" + part);
        chest->setMix("1", "2", CHEST_MIX);
        chest->setAnimation(0, "1", true);
        ex::set(*chest, op().name("chest").pos(middle).to(holder));

        // Starts out transparent; frontChanged fades it in for the chest in front.
        const NodePtr highlight = ex::node(op().name("highlight").opacity(0).to(holder));
        ex::effect(op().file("Summon/baoxiang/" + name + "_lizi_Add.gaf")
                       .loop(true)
                       .pos(middle)
                       .to(highlight));
        ex::sprite(op().img(formatText("View/SummonUI/summon_img_tips_{1}.png", index + 3))
                       .scale(0.75)
                       .pos(middle.x, 10)
                       .to(highlight));
        ex::node(op().name("flash").to(holder));
    }
}

void RoundEx::placed(int index, double depth) {
    // Depth 0 keeps the full colour, and 600, twice the ring's radius, gives 179, 154, 192. The
    // depth must stay in a range that keeps the results within a byte.
    const auto dimmed = [k = depth / 600](double by) { return uint8_t(255 - by * k); };
    item(index).get("chest").setColor({dimmed(76), dimmed(101), dimmed(63)});
}

void RoundEx::frontChanged() {
    for (int index = 1; index <= ITEMS; ++index) {
        Node& highlight = item(index).get("highlight");
        // Drops a fade still running from the last change, which would otherwise pull the opacity
        // the other way.
        highlight.stopActions();
        highlight.run(act::fadeTo(HIGHLIGHT_FADE, index == frontEgg() ? 255 : 0));
    }
}

void RoundEx::play(Opening opening) {
    Node& holder = item(frontEgg());
    auto& chest = holder.get<Skeleton>("chest");
    chest.setAnimation(0, "2", false);
    // Queued behind the opening, so the chest falls back to its idle loop by itself.
    chest.queueAnimation(0, "1", true);
    chest.on(SkeletonEvent::Keyed, [shake = opening.shake](const SkeletonEvent& event) {
        if (event.name == "shake") shake();
    });

    FlipBook& flash = *ex::effect(op().file("Summon/baoxiang/bluebaoxiang_Add.gaf")
                                      .autoRemoveOnFinish(true)
                                      .pos(chest.position())
                                      .to(holder.get("flash")));
    flash.setFps(FLASH_FPS);
    // The mask is asked for at the sequence "baiping", not at the end of the flash. It grows from
    // a 1 x 1 area at the flash's origin, converted to screen coordinates, and `done` goes along
    // as the mask's callback.
    flash.onEvent([&flash, done = opening.done](const std::string& sequence) {
        if (sequence != "baiping") return;
        const Vec2 origin = flash.toScreen({});
        showWhiteMask({.rectArea = Rect{origin.x, origin.y, 1, 1}, .cb = done});
    });
}

void RoundEx::resetPlay() {
    for (int index = 1; index <= ITEMS; ++index) {
        // Removes a flash that has not finished; one that has finished is already gone through
        // autoRemoveOnFinish.
        item(index).get("flash").removeChildren();
        item(index).get<Skeleton>("chest").setAnimation(0, "1", true);
    }
}

}  // namespace game::summon
