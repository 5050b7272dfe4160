/*
 * Lets a white mask come out of a node's place and then opens the screen of a hero or card. Both
 * effects go through `show`, which gives the opening to the mask as its callback.
 */
#include "app/manager/GainPetUtil.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "engine/base/Errors.h"
#include "engine/scene/Director.h"

namespace game {

namespace {

void show(Screen<summon::ShowCardOptions> screen, summon::ShowCardOptions options,
          const engine::Node& node, std::function<void()> closed) {
    // Runs later, so it holds copies and not the node, whose place is read at once.
    const auto reveal = [=] {
        // When nothing opens, no closing can report back, so `closed` is called here.
        if (!ixo.game->openUI(screen, options, {.closeCallBack = closed})) engine::callBack(closed);
    };
    showWhiteMask({.rectArea = node.screenRect(), .cb = reveal});
}

}  // namespace

void showWhiteMask(summon::WhiteMaskOptions mask, const std::string& suffix) {
    if (const ScreenRow* row = Screens::require(summon::SUMMON_MASK))
        ixo.layers->topUILayer->push(
            *row, {.size = engine::director().screen(), .swallow = true, .preload = false},
            std::move(mask), suffix);
}

void showGainPetEffect(int64_t id, const engine::Node& node, std::function<void()> closed,
                       bool exchanged) {
    show(summon::SUMMON_SHOW_CARD, {id, exchanged}, node, std::move(closed));
}

void showGainCardEffect(int64_t id, const engine::Node& node, std::function<void()> closed) {
    show(summon::SUMMON_SHOW_CARD2, {id}, node, std::move(closed));
}

}  // namespace game
