/*
 * Builds a battle in small steps so that the loading screen can keep drawing. The constructor
 * collects the files and starts the screen's queue; update waits for the flag which that queue
 * sets, then does one step at each call. Background layers come first, then the units, which go to
 * the role list or the monster cache and are bound to the fight. The last step takes hold of the
 * files and closes the screen.
 */
#include "app/module/battle/field/BattleLoadingHandler.h"

#include "app/Registry.h"
#include "app/combat/Fight.h"
#include "app/config/campaign/Stage.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/SceneManager.h"
#include "app/module/battle/field/BattleAssets.h"
#include "app/module/battle/field/BattleMapEffects.h"
#include "app/module/battle/fighters/BattleElementsFactory.h"
#include "app/module/common/Options.h"
#include "engine/draw/Pictures.h"

namespace game::battle {

namespace {

/// The entry of a column that has one for each wave, or less.
template <class Entry>
Entry ofWave(const std::vector<Entry>& column, int wave) {
    // The first wave has the group after the player's and takes entry 0. A smaller group wraps to
    // a huge index and gets an empty entry as well.
    const size_t index = size_t(wave - combat::PLAYERS_GROUP - 1);
    return index < column.size() ? column[index] : Entry();
}

}  // namespace

BattleLoadingHandler::BattleLoadingHandler(Parts parts)
    : parts_(parts), files_(collectAssets(parts.stage.Map, parts.fight.preview())) {
    auto* screen = dynamic_cast<SceneLoading*>(
        ixo.game->loadUI(common::SCENE_LOADING, {.images = files_,
                                                 .otherCount = int(parts.fight.preview().size()),
                                                 .audiopreload = common::SoundPlan::BATTLE}));
    if (!screen) throw std::runtime_error("the loading screen doesn't open");
    screen_ = engine::shared(screen);
    // The callback holds the shared flag and not this handler, so it may still come after the
    // handler is gone.
    screen->startQueue([loaded = filesLoaded_] { *loaded = true; });
}

bool BattleLoadingHandler::update() {
    if (!*filesLoaded_) return false;
    const std::vector<combat::Preview>& units = parts_.fight.preview();
    const size_t step = step_++;
    // With five layers and 8 units, steps 0 to 4 fill the layers, 5 to 12 the units, and step 13
    // returns true.
    if (step < PARALLAX_NUM) {
        loadingBg(int(step) + 1);
    } else if (step - PARALLAX_NUM < units.size()) {
        loadingElement(units[step - PARALLAX_NUM]);
        // Reported for units that are skipped too, since otherCount was taken from the whole
        // preview.
        if (const auto screen = screen_.lock()) screen->onOtherComplete();
    } else {
        for (const std::string& file : files_) held_.add(file);
        held_.start([] {});
        closeScreen();
        return true;
    }
    return false;
}

void BattleLoadingHandler::closeScreen() {
    // The exchange makes a second call, as from the destructor, do nothing.
    if (const auto screen = std::exchange(screen_, {}).lock()) screen->close();
}

void BattleLoadingHandler::loadingBg(int layer) {
    const int map = parts_.stage.Map;
    const engine::NodePtr& node = parts_.field.layerManager.layer(layer);
    // All maps name their pictures alike, so none may stay known.
    const std::vector<std::string> sheets = BattleMapEffects::sheetsOf(map);
    // The sheets stay known from the first layer to the last, so the layers must be filled in
    // order.
    if (layer == 1)
        for (const std::string& sheet : sheets) engine::pictures::addSheet(sheet + ".plist");
    BattleMapEffects::fillLayer(*node, map, layer);
    if (layer == PARALLAX_NUM)
        for (const std::string& sheet : sheets) engine::pictures::dropSheet(sheet + ".plist");
    // The nearest layer gets the highest depth, the farthest gets 1.
    parts_.parallax.addLayer(node, PARALLAX_NUM + 1 - layer,
                             {BattleMapEffects::speedOf(map, layer), 1});
}

UnitRow BattleLoadingHandler::dataOf(const combat::Preview& unit) const {
    using enum WaveEntrance;
    const StageRow& stage = parts_.stage;
    const WaveEntrance how = stage.Monster_POType;
    UnitRow data = unitRowOf(unit);
    if (parts_.field.type == BattleType::FORM_TEAM) data.isSelf = unit.isSelf;
    if (data.round == combat::PLAYERS_GROUP) {
        // The player's side takes the stage's entrance unless only the monsters walk in; otherwise
        // the value from the unit's row stays.
        if (how != MONSTERS_WALK_IN) data.entrance = int(how);
        return data;
    }
    if (how == MONSTERS_WALK_IN || how == BOTH_WALK_IN) data.entrance = int(how);
    const std::vector<int> bosses = ofWave(stage.Boss, data.round);
    // Only the first slot in the wave's list makes a boss; with an empty list there is none.
    data.isBoss = !bosses.empty() && bosses.front() == combat::slotOf(unit.guid);
    if (data.isBoss) data.showBossHpBar = ofWave(stage.Blood, data.round);
    return data;
}

void BattleLoadingHandler::loadingElement(const combat::Preview& unit) {
    // A unit that comes without health gets no role and no binding.
    if (unit.comming_hp <= 0) return;
    const int group = combat::groupOf(unit.guid), slot = combat::slotOf(unit.guid);
    const RolePtr role = BattleElementsFactory::createElement(parts_.field, dataOf(unit));
    if (role->data().isBoss) ixo.audio->addPreLoadTalk(role->data().look());
    role->setShow(group == combat::PLAYERS_GROUP);
    role->setLayer(parts_.field.layerManager.roleLayer(POS_LAYER(slot)));
    if (group == combat::PLAYERS_GROUP)
        parts_.roleList.add(role, slot);
    else
        parts_.monCache[(group - 2) * POSITION_NUM + slot] = role;
    parts_.fight.binding(unit.guid, *role);
}

}  // namespace game::battle
