/*
 * Gives stories their shared screen services: the full-screen dialog, NPC names in texts, the way
 * to the campaign map and the black cover. The first three keep no state. The cover's methods
 * share blackview_, a weak pointer, so they do nothing once the cover has left its layer.
 */
#include "app/manager/triggers/core/TriggerHelper.h"

#include <charconv>

#include "app/Registry.h"
#include "app/config/story/NPC.h"
#include "app/config/story/Talk.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/SceneManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/campaign/Options.h"
#include "app/module/story/StoryDepth.h"
#include "app/module/story/talks/ScreenDialog.h"
#include "app/services/town/MainService.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Director.h"

namespace game::triggers {

using namespace engine;

namespace {

constexpr double DARKEN = 0.5, LIGHTEN = 1;

}  // namespace

NodePtr TriggerHelper::showScreenDialog(int64_t talk, std::function<void()> callback) {
    return story::ScreenDialog::show(talk ? talk : DEFAULT_TALK, std::move(callback));
}

std::string TriggerHelper::replaceStringNPC(const std::string& text) {
    constexpr std::string_view MARKER = "[NPC=";
    std::string result;
    size_t from = 0;
    // For "Hi [NPC=12]!" the marker is at 3 and the number ends at 10, on the bracket. "Hi " and
    // the name are appended, from becomes 11, and the "!" follows after the loop. A marker without
    // a valid number leaves from alone, so it is copied as it stands.
    for (size_t at = text.find(MARKER); at != text.npos; at = text.find(MARKER, at + 1)) {
        uint64_t id = 0;
        const auto [end, error] =
            std::from_chars(text.data() + at + MARKER.size(), text.data() + text.size(), id);
        if (error != std::errc() || *end != ']') continue;
        result.append(text, from, at - from);
        if (const auto* npc = ixo.data->find<NPCRow>(int64_t(id)))
            result += ixo.string(npc->Name_ID);
        from = size_t(end + 1 - text.data());
    }
    return result.append(text, from);
}

void TriggerHelper::openPVE() {
    const PveData::Process progress = ixo.user->pve.getCurrentProcess();
    campaign::PveOptions map;
    map.chapter = progress.chapter;
    map.area = progress.fortress;
    map.onClose = [](int chapter, int64_t /*area*/) {
        if (chapter) ixo.ms->setChapter(chapter);
        preloadMain();
    };
    ixo.game->openScene(campaign::PVE, std::move(map));
}

// ---- the black cover ---------------------------------------------------------------------------

void TriggerHelper::addBlack(BlackOptions options) {
    // Removes an older cover at once, even one that is still fading out, so that two never lie on
    // each other.
    removeBlack();
    const auto cover = std::make_shared<ColorLayer>(BLACK, director().screen());
    cover->setName("blackview");
    cover->setOpacity(0);
    cover->setSwallow(Swallow::Yes);
    ixo.layers->topUILayer->view().add(cover, story::DEPTH::BLACK);
    blackview_ = cover;
    if (options.visible) showBlack(options);
}

void TriggerHelper::showBlack(BlackOptions options) {
    const NodePtr cover = blackview_.lock();
    if (!cover) return;
    cover->stopActions();
    cover->setTouch(true);
    options.fade ? void(cover->run(act::fadeTo(DARKEN, 255))) : cover->setOpacity(255);
}

void TriggerHelper::removeBlack(BlackOptions options) {
    const NodePtr cover = blackview_.lock();
    if (!cover) return;
    cover->stopActions();
    // blackview_ is kept during the fade, so that a showBlack in that time still finds the cover,
    // stops the removal and darkens it again.
    if (options.fade)
        return void(cover->run(act::sequence(act::fadeTo(LIGHTEN, 0), act::removeSelf())));
    cover->remove();
    blackview_.reset();
}

}  // namespace game::triggers
