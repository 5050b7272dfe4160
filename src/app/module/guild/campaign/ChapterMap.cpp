/*
 * Draws a chapter's stages on the template numbered after it and keeps their state current. The
 * constructor pairs stages with nodes; drawStages() then draws the slots from the campaign's
 * records. It runs again when GUILD_INBATTLE_CHANGED fires and when a timer finds that a drawn
 * fight has run out. Taps go to the callback with the stage's id.
 */
#include "app/module/guild/campaign/ChapterMap.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/Folders.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/module/guild/campaign/Campaign.h"
#include "engine/scene/Director.h"

namespace game::guild {

using namespace engine;

namespace {

constexpr double FIGHTER_SCALE = 0.7;
constexpr Size NAME_MARGIN{10, 5};

/// A looping effect and its light, and where they stand on a slot.
struct Mark {
    const char *book, *light;
    Vec2 at;
};
constexpr Mark FOUGHT{
    "View/Pve/huojian/huojian.gaf", "View/Pve/huojian_add/huojian_add.gaf", {-62, 74}};
constexpr Mark BURNING{"View/Guild/qishao/qishao.gaf", "View/Guild/qishao_Add/qishao_Add.gaf", {}};
constexpr Mark HELD{"View/Guild/qiliang/qiliang.gaf", "View/Guild/qiliang_Add/qiliang_Add.gaf", {}};

/// Null for a stage that is still being worn down.
const Mark* markOf(const GuildCampaign::Stage* record) {
    // A stage without a record has no mark, nor has a smouldering one without monsters.
    if (record && record->status == STAGE_HELD) return &HELD;
    return record && record->status == STAGE_SMOULDERING && !record->monsters.empty() ? &BURNING
                                                                                      : nullptr;
}

void showMark(Node& holder, const Mark& mark) {
    for (const char* file : {mark.book, mark.light})
        common::GAFSprite::show(
            holder, {.url = EFFECT_PATH + std::string(file), .origin = common::GAFOrigin::CENTER},
            mark.at);
}

}  // namespace

ChapterMap::ChapterMap(const Fortress_ghRow& chapter, std::function<void(int64_t)> tapped)
    : View(formatText("View/Guild/pve/template/{1}.csb", chapter.ID), director().screen()),
      chapter_(chapter) {
    for (const int64_t id : chapter.STAGE_LIST) {
        const auto* stage = ixo.data->find<Stage_ghRow>(id);
        // Nodes are numbered from 1 without gaps, so the first stage looks for centerPanel.1.
        // Stopping at the first miss keeps slots_ in step with STAGE_LIST, which the count in
        // drawStages() relies on.
        Node* node = find(formatText("centerPanel.{1}", slots_.size() + 1));
        if (!stage || !node) break;
        slots_.push_back({stage, node});
        if (stage->jianzhu > 0)
            ex::set(node->get("btn"),
                    op().img(formatText("View/Guild/pve/icon/{1}.png", stage->jianzhu)));
        clicks().setClick(node->get("btn"), [tapped, id] { tapped(id); });
    }
    drawStages();
    every(1, [this] { dropExpiredFighters(); });
}

void ChapterMap::entered() {
    View::entered();
    ixo.evt->regist(this, GUILD_INBATTLE_CHANGED, [this] { drawStages(); });
}

void ChapterMap::drawStages() {
    // The open stages are the first ones: with 2 of them, the slots see 2, 1, 0, -1 and only the
    // first two are open.
    int open = enabledStages(campaign(), chapter_);
    for (Slot& slot : slots_) drawSlot(slot, open-- > 0);
}

void ChapterMap::drawSlot(Slot& slot, bool open) {
    Node& node = *slot.node;
    node.get("btn").setEnabled(open);
    common::setGrayed(node.get("btn"), !open);
    node.get("panel").setVisible(open);
    node.get("pcs").setVisible(open);
    // Cleared for a closed slot too, and before showState() adds to them; otherwise figures and
    // effects would pile up with each redraw.
    node.get("char").removeChildren();
    node.get("effect").removeChildren();
    slot.showsFighter = false;
    if (!open) return;

    Label& name = node.get<Label>("panel.name");
    name.setText(ixo.string(slot.stage->Stage_Name));
    // The plate follows the name: a label of 80 by 20 gets a plate of 90 by 25 and is placed at
    // 45, 12.5 on it.
    const Size plate{name.width() + NAME_MARGIN.width, name.height() + NAME_MARGIN.height};
    ex::set(node.get("panel"), op().size(plate));
    name.setPosition(plate.width / 2, plate.height / 2);

    const double percent = getStageProcess(campaign(), slot.stage->Stage_ID);
    ex::set(node.get("pcs.pcs"), op().percent(percent));
    node.get<Label>("pcs.txt").setText(exactPercent(percent));
    showState(slot);
}

void ChapterMap::showState(Slot& slot) {
    const int64_t id = slot.stage->Stage_ID;
    const GuildCampaign::Challenge* fight = fighterIn(id);
    // Records what is drawn, for dropExpiredFighters() to compare with the clock. While a fight
    // lasts, its mark takes the place of the stage's own.
    slot.showsFighter = fight;
    if (const Mark* mark = fight ? &FOUGHT : markOf(findGuildStage(campaign(), id)))
        showMark(slot.node->get("effect"), *mark);
    // An image without a CharacterRow gets the effect but no figure.
    if (fight && ixo.data->find<CharacterRow>(fight->role.snap.image))
        loadRole(lookOf(fight->role.snap), Facing::RIGHT, slot.node->get("char"))
            ->setScale(FIGHTER_SCALE);
}

// A fight can run out by the clock alone, so the view has to look for itself. The redraw clears
// showsFighter for such slots, so an expiry causes one redraw and not one each second.
void ChapterMap::dropExpiredFighters() {
    const auto expired = [](const Slot& slot) {
        return slot.showsFighter && !fighterIn(slot.stage->Stage_ID);
    };
    if (std::ranges::any_of(slots_, expired)) drawStages();
}

}  // namespace game::guild
