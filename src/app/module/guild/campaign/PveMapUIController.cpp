/*
 * Shows one chapter's map and slides to its neighbours. chapter_ and map_ stand for the chapter in
 * view or sliding in, and sliding_ holds off stage taps and further slides until the new map has
 * arrived. Guild events redraw only the labels here, since the map follows its fights by itself;
 * closing a stage's screen rebuilds both.
 */
#include "app/module/guild/campaign/PveMapUIController.h"

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/campaign/Campaign.h"

namespace game::guild {

using namespace engine;

namespace {

constexpr double SLIDE = 0.5;

}  // namespace

PveMapUIController::PveMapUIController() : SubController({.show_bg = false, .show_money = false}) {}

void PveMapUIController::viewDidLoad() {
    view().click("btn_last", [this] { slideTo(chapter_->FRONT_FORTRESS_ID, -1); });
    view().click("btn_next", [this] {
        // During a slide chapter_ is already the new chapter, so the message would be about the
        // wrong one; slideTo() ignores the tap then.
        if (!sliding_ && !isAreaHeld(campaign(), *chapter_))
            return ixo.game->showTip(ixo.text("guild.campaign_area_locked"));
        slideTo(chapter_->FOLLOW_FORTRESS_ID, 1);
    });
    view().click("btn_notice", [this] { ixo.game->openUI(GUILD_PVE_NOTICE, {chapter_->ID}); });
}

void PveMapUIController::init() {
    chapter_ = ixo.data->find<Fortress_ghRow>(arguments(GUILD_PVE_MAP).fortress);
    refresh();
}

void PveMapUIController::onEnter() {
    for (const Event<>& event : {GUILD_INBATTLE_CHANGED, GUILD_DATA_CHANGED})
        ixo.evt->regist(this, event, [this] { showLabels(); });
}

void PveMapUIController::refresh() {
    view().get("maps").removeChildren();
    // Removing the maps also drops the action that would end a slide, so the flag is cleared by
    // hand.
    sliding_ = false;
    if (chapter_) loadMap();
    showLabels();
}

void PveMapUIController::loadMap() {
    setTitle(formatText("View/Common/txt/common_txt_navi_{1}.png", chapter_->ID));
    map_ = make<ChapterMap>(*chapter_, [this](int64_t stage) { openStage(stage); });
    view().get("maps").add(map_);
}

void PveMapUIController::showLabels() {
    // Hidden without a chapter, since the buttons' handlers read chapter_ without a check.
    view().get("controls").setVisible(chapter_);
    if (!chapter_) return;
    write(view(), "lab_process", chapterProgress(*chapter_));
    write(view(), "lab_times", fightsLeft());
    view().get("btn_last").setVisible(chapter_->FRONT_FORTRESS_ID > 0);
    view().get("btn_next").setVisible(chapter_->FOLLOW_FORTRESS_ID > 0);
}

void PveMapUIController::openStage(int64_t stage) {
    if (sliding_) return;
    ixo.game->openUI(GUILD_PVE_LEVEL, {.stage = stage, .fortress = chapter_->ID},
                     {.closeCallBack = weakly(this, [this] { refresh(); })});
}

void PveMapUIController::slideTo(int64_t fortress, int direction) {
    const auto* other = ixo.data->find<Fortress_ghRow>(fortress);
    if (sliding_ || !other) return;
    sliding_ = true;
    // For the next chapter on a view 960 wide, way.x is -960: the old map moves from 0 to -960,
    // while the new one starts at 960 and ends at 0.
    const Vec2 way{-direction * view().width(), 0};
    // Has to start before loadMap() points map_ at the new map. The old one then removes itself at
    // the end of its way.
    map_->run(act::sequence(act::moveBy(SLIDE, way).ease("sineInOut"), act::removeSelf()));
    chapter_ = other;
    loadMap();
    map_->setX(-way.x);
    map_->run(act::sequence(act::moveBy(SLIDE, way).ease("sineInOut"),
                            act::call([this] { sliding_ = false; })));
    showLabels();
    if (const auto told = arguments(GUILD_PVE_MAP).onSelect) told(fortress);
}

}  // namespace game::guild
