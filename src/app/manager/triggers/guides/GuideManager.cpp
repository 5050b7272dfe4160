/*
 * Shares a single guide light layer between screens, creating it with the first step and reusing
 * it afterwards. Each step moves the layer to its screen and hands it the new content, while
 * posted events show, hide or remove it. Until a first step has come, clearing and hiding do
 * nothing.
 */
#include "app/manager/triggers/guides/GuideManager.h"

#include "app/Service.h"
#include "app/events/StoryEvents.h"
#include "app/events/TownEvents.h"
#include "app/extension/mvc/Controller.h"
#include "app/manager/triggers/core/TriggerEngine.h"

namespace game {

using triggers::TriggerEngine;

namespace {

constexpr int LAYER_DEPTH = 1000;

}  // namespace

GuideManager::GuideManager() : listeners_(*ixo.evt) {
    listeners_.add(GUIDE_DISMISSED, [this] { clearGuideLayer(); });
    listeners_.add(WEAK_GUIDE_ENABLE,
                   [this](const WeakGuide& menu) { setWeakEnable(menu.enable); });
}

GuideManager::~GuideManager() {
    if (current_) current_->remove();
}

story::GuideLightLayer& GuideManager::nextGuideLayer(story::LightOptions step, Controller& screen) {
    if (!current_) current_ = engine::make<story::GuideLightLayer>();
    current_->detach();
    screen.add(current_, LAYER_DEPTH);
    // A new step shows even if setWeakEnable(false) has hidden the layer before.
    current_->setVisible(true);
    current_->next(std::move(step));
    TriggerEngine::running().setGuided(&screen);
    return *current_;
}

void GuideManager::clearGuide() {
    if (current_) current_->clear();
}

void GuideManager::clearGuideLayer() {
    clearGuide();
    if (current_) current_->detach();
}

void GuideManager::setWeakEnable(bool shown) {
    if (current_) current_->setVisible(shown);
}

const Service guideManager{&Registry::guide};

}  // namespace game
