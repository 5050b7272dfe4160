/*
 * Shows the one weapon that the tables tie to the selected hero, and lets the player forge it,
 * wear it, take it off and bless it. Drawing and clicks read the state anew through destiny(),
 * which looks for the weapon in the bag and on the hero; what is shown and allowed follows from
 * that. Forging and blessing check the materials, send a request and, on its answer, play a light
 * that holds back the screen's redraw until its height. Meanwhile playing_ keeps the buttons from
 * acting.
 */
#include "app/module/goods/equip/DestinyTab.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/text/FormatText.h"
#include "app/extension/AssetCache.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichText.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ShowRewards.h"
#include "app/model/PlayerRules.h"
#include "app/model/ResourceSync.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/goods/MaterialRow.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/module/goods/equip/EquipHelpers.h"
#include "app/module/goods/equip/EquipRequests.h"
#include "app/module/goods/equip/EquipUIController.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

namespace game::equip {

using namespace engine;
using namespace common;

namespace {

constexpr double WEAPON_NAME_ROOM = 240, WEAPON_LINE_ROOM = 190, SKILL_FONT = 16,
                 MATERIAL_WIDTH = 100;
// The new state appears 0.75 after the light starts, and the buttons answer again 0.5 later, at
// 1.25.
constexpr double SHOWS_AFTER = 0.75, RESTS = 0.5;
constexpr int WEAPON_MATERIALS = 5, ABOVE_ALL_SCREENS = 10'000;
constexpr Color WORDS{144, 129, 106}, VALUES{255, 90, 0};

/// What a growing skill does at a bless level; the values stand out.
std::string growingSkillText(const SkillRow& skill, const std::string& description, int bless) {
    using ex::RichText;
    // One text for each value that the description has a place for. The empty run behind a value
    // sets the plain colour and size again, as the words that follow it would otherwise take on
    // those of the value.
    std::vector<std::string> runs = blessedGains(*ixo.data, skill, bless);
    for (std::string& run : runs)
        run = RichText::TXT(run, VALUES, SKILL_FONT) + RichText::TXT("", WORDS, SKILL_FONT);
    const std::vector<TextValue> values(runs.begin(), runs.end());
    return RichText::TXT("", WORDS, SKILL_FONT) + formatText(description, std::span(values));
}

}  // namespace

// The buttons share one guard: a click does nothing while the effect plays or when the hero has no
// weapon in the tables. So forge() and bless() may rely on a row.
DestinyTab::DestinyTab(EquipUIController& screen)
    : EquipTab(screen, "View/EquipUI/DestinyTabContent.csb") {
    const auto button = [this](const char* name, std::function<void()> action) {
        click(name, [this, action = std::move(action)] {
            if (!playing_ && destiny().row) action();
        });
    };
    button("btn_build", [this] { forge(); });
    button("btn_bless", [this] { bless(false); });
    button("btn_bless_all", [this] { bless(true); });
    button("btn_equip", [this] {
        // The state is read again at the click, and only a weapon lying in the bag can be put on.
        if (const Destiny now = destiny(); now.weapon && !now.worn) screen_.wear(*now.weapon);
    });
    button("btn_unequip", [this] {
        // A worn weapon implies a record, so the pointer needs no check of its own.
        if (const Destiny now = destiny(); now.worn) screen_.takeOff({now.weapon->guid});
    });
    playIn(get("glow"), "View/Equip", "destiny_glow", {.blend = true});
}

// ---- the weapon --------------------------------------------------------------------------------

DestinyTab::Destiny DestinyTab::destiny() const {
    // The bag is asked first, so a weapon there wins over a worn one and `worn` keeps its default
    // of false. Without a hero, or without a table row for him, everything stays null. The result
    // points at records, so callers fetch it anew instead of keeping it.
    const CharacterRecord* hero = screen_.getSelectedChar();
    const CharacterRow* character = hero ? getCharacterRow(hero->id) : nullptr;
    if (!character) return {};
    const auto* row = ixo.data->find<EquipRow>(character->Destiny);
    if (const EquipRecord* inBag = ixo.user->equips.getDestinyEquipForCharacter(hero->id))
        return {row, inBag};
    const EquipRecord* worn = hero->equip_list.findById(character->Destiny);
    return {row, worn, worn != nullptr};
}

std::vector<ItemCount> DestinyTab::Destiny::materials() const {
    // Needs a row: without a weapon the list comes from it, and with one its ID goes into the
    // lookup for the present bless level.
    return weapon ? getDestinyBlessMaterial(*ixo.data, row->ID, weapon->bless_level) : row->Need;
}

int64_t DestinyTab::atHand(int64_t material) const {
    // For a material that is a piece of equipment the answer is 1 or 0, whatever the bag holds.
    // Anything else is counted by held().
    if (!ixo.data->find<EquipRow>(material)) return held(material);
    const CharacterRecord* hero = screen_.getSelectedChar();
    return hero && hero->equip_list.findById(material) ? 1 : 0;
}

bool DestinyTab::hasItems(const Destiny& destiny) const {
    // Materials that aren't items pass here and are left to wearsEquipment(), so forge() can give
    // each lack its own tip. An empty list passes both checks.
    return std::ranges::all_of(destiny.materials(), [this](const ItemCount& need) {
        return !getItemConfig(*ixo.data, need.id).item || atHand(need.id) >= need.count;
    });
}

bool DestinyTab::wearsEquipment(const Destiny& destiny) const {
    // Asks only whether the piece is worn and not for its count, as atHand() never gives more than
    // 1 for equipment.
    return std::ranges::all_of(destiny.materials(), [this](const ItemCount& need) {
        return !getItemConfig(*ixo.data, need.id).equip || atHand(need.id) > 0;
    });
}

// ---- drawing -----------------------------------------------------------------------------------

void DestinyTab::redraw() {
    const Destiny now = destiny();
    get("ui.destiny").setVisible(now.row);
    // The notice has two reasons to tell apart: no hero is selected, or the selected one has no
    // such weapon.
    showEmptyNotice(get("ui.empty"), !now.row,
                    screen_.getSelectedChar() ? ixo.text("equip.no_destiny")
                                              : ixo.text("equip.choose_hero_first"));
    if (!now.row) return;

    const bool owned = now.weapon;
    // Before the forging a record with nothing but the id takes the weapon's place, so name,
    // attributes and bless level are written the same way in both states.
    const EquipRecord weapon = owned ? *now.weapon : EquipRecord{.id = now.row->ID};
    writeName(*this, ixo.string(now.row->NAME_ID), now.row->Quality, WEAPON_NAME_ROOM);
    itemIconIn(get("nod_icon"), {.data = owned ? iconOf(weapon) : iconOf(weapon.id),
                                 .showStars = true,
                                 .showLevel = true,
                                 .enableTipOnScreen = true});
    get<Label>("lab_bless").setText(ixo.text("equip.blessing_level", weapon.bless_level));
    get<Label>("lab_func").setText(ixo.text(owned ? "equip.bless_it" : "equip.forge_it"));
    writeLines(*this, attributeTexts(weapon), WEAPON_LINE_ROOM);
    showSkill(now);
    showMaterials(now.materials());

    // At the highest bless level the table takes the place of the materials, and both bless
    // buttons go.
    const bool complete = weapon.bless_level >= DESTINY_MAX_BLESS;
    // Every entry is set on each drawing, so nothing stays visible from the hero shown before.
    // `worn` is true only with a weapon, hence btn_equip and btn_unequip never show together.
    const std::pair<const char*, bool> shown[] = {
        {"img_destiny", !owned},
        {"lab_tip", !owned},
        {"btn_build", !owned},
        {"img_destiny_2", owned},
        {"lab_bless", owned},
        {"btn_equip", owned && !now.worn},
        {"btn_unequip", now.worn},
        {"table", complete},
        {"bg_material", !complete},
        {"btn_bless", owned && !complete},
        {"btn_bless_all", owned && !complete},
    };
    for (const auto& [name, visible] : shown) get(name).setVisible(visible);
}

/// Before the forging the skill that the weapon lends, after it the one that grows.
void DestinyTab::showSkill(const Destiny& destiny) {
    // The list is read by position: entry 0 is the skill before the forging, entry 1 the one after
    // it. A shorter list gives no skill and hides the block.
    const std::vector<DestinySkill>& skills = destiny.row->Destiny_Skill;
    const size_t place = destiny.weapon ? 1 : 0;
    const auto* skill =
        place < skills.size() ? ixo.data->find<SkillRow>(skills[place].id) : nullptr;
    // With a weapon, a skill whose Buff_ID2 is empty is left out as well.
    if (skill && destiny.weapon && skill->Buff_ID2.empty()) skill = nullptr;
    get("skill").setVisible(skill);
    get("nod_icon_skill").setVisible(skill && !destiny.weapon);
    if (!skill) return;

    if (!destiny.weapon)
        skillIconIn(get("nod_icon_skill"),
                    {.data = {.id = skill->Skill_ID, .rid = screen_.getSelectedChar()->id},
                     .enableTipOnScreen = true});
    get<Label>("lab_skill_name").setText(ixo.string(skill->Skill_Name));
    const std::string description = ixo.string(skill->Destiny_Dsr, "");
    const std::string text =
        destiny.weapon ? growingSkillText(*skill, description, destiny.weapon->bless_level)
                       : ex::RichText::TXT(description, WORDS, SKILL_FONT);
    // The text is built anew at each drawing, so the former one has to go first. Anchored by its
    // top left corner at the holder's full height, it runs downwards from the top edge.
    Node& holder = get("lab_skill_des");
    holder.removeChildren();
    ex::text(op().str(text).size(holder.width(), 0).anchor(LEFT_TOP).y(holder.height()).to(holder));
}

void DestinyTab::showMaterials(std::vector<ItemCount> materials) {
    if (materials.size() > WEAPON_MATERIALS) materials.resize(WEAPON_MATERIALS);
    Node& holder = get("materials");
    // The counts come from atHand() instead of the bag, so the row agrees with the checks made
    // before forging and blessing.
    MaterialRow& row = materialsIn(
        holder, materials,
        {.follows = false, .exact = true, .held = [this](int64_t id) { return atHand(id); }});
    // Shrinks the row to fit but never enlarges it. A holder 400 wide gives 400 / 100 / 5 = 0.8
    // for five materials, while three would give 1.33 and stay at 1. The lower bound of 1 keeps an
    // empty list from dividing by zero.
    row.setScale(
        std::min(1.0, holder.width() / MATERIAL_WIDTH / std::max(1, int(materials.size()))));
    // The bag's count says nothing of a piece that has to be worn.
    for (size_t i = 0; i < materials.size(); ++i)
        if (ixo.data->find<EquipRow>(materials[i].id))
            childOf<ItemIcon>(row.children()[i]->get("icon"))->setShowDrop();
}

// ---- forging and blessing ----------------------------------------------------------------------

void DestinyTab::forge() {
    const Destiny now = destiny();
    if (!hasItems(now)) return ixo.game->showTip(ixo.text("common.cannot_afford"));
    if (!wearsEquipment(now)) return ixo.game->showTip(ixo.text("equip.wear_pieces_first"));
    // The answer may come after the tab is gone; weakly() then drops the call. The gains are
    // copied, as they are shown only at the height of the light.
    const auto forged = weakly(this, [this](const ResourceSummary& gains) {
        playDestinyEquipBuildEffect([this, gains] {
            screen_.onEquip();
            showRewards(gains);
        });
    });
    // The dialog gets plain ids and not `now`, whose pointers may be outdated by the time the
    // player agrees.
    ixo.game->confirm("common.please_note", ixo.text("equip.ask_forge_from_worn"),
                      [hero = screen_.ownerId(), weapon = now.row->ID, forged] {
                          ask::forgeDestiny(hero, weapon, forged);
                      });
}

void DestinyTab::bless(bool all) {
    const Destiny now = destiny();
    if (!now.weapon) return;
    if (!hasItems(now) || !wearsEquipment(now))
        return ixo.game->showTip(ixo.text("common.cannot_afford"));
    // A copy, because the answer overwrites the stored record before the result screen compares
    // the old state with the level reached.
    const EquipRecord before = *now.weapon;
    std::optional<int> level;
    // The target is at least one level up. From level 3, a computed maximum of 3 still asks for 4,
    // and one of 7 asks for 7. For a single blessing the level stays empty.
    if (all) level = std::max(getMaxDestinyBlessLevel(before), before.bless_level + 1);
    const auto blessed = [this, before](const EquipRecord& weapon, const ResourceSummary& gains) {
        playDestinyEquipBuildEffect([before, reached = weapon.bless_level, gains] {
            ixo.game->openUI(EQUIP_DESTINY_RESULT, {before, reached});
            showRewards(gains);
        });
    };
    // The hero is named only for a worn weapon; one in the bag goes without a wearer.
    ask::bless(now.worn ? std::optional(screen_.ownerId()) : std::nullopt, before.guid, level,
               weakly(this, blessed));
}

void DestinyTab::playDestinyEquipBuildEffect(std::function<void()> callback) {
    // Outside the scene neither the light nor the callback runs, and no redraw is held.
    if (!inScene()) return;
    playing_ = true;
    screen_.holdRedraw(true);
    // The light belongs to the UI layer and not to this tab, so it covers the whole screen. It is
    // removed a frame after its end, since its own callback is still running at that moment.
    const auto light =
        GAFSprite::show(ixo.layers->uiLayer->view(),
                        {.url = ex::flipBookFile("View/Equip", "destiny"),
                         .loop = false,
                         .blend = true,
                         .origin = GAFOrigin::CENTER,
                         .complete_callback = [](GAFSprite& sprite) { sprite.removeNextFrame(); }},
                        director().centre());
    light->setZ(ABOVE_ALL_SCREENS);
    after(SHOWS_AFTER, [this, callback = std::move(callback)] {
        // The hold has to end before the callback, which may redraw the screen itself, as forge()
        // does through onEquip().
        screen_.holdRedraw(false);
        callback();
    });
    after(SHOWS_AFTER + RESTS, [this] { playing_ = false; });
}

// A kept screen would otherwise go on with the effect at its next opening.
void DestinyTab::left() {
    EquipTab::left();
    stopActions();
    // Has to be reset by hand: with the actions stopped, the timer that clears it can't be counted
    // on, and the buttons would stay without effect.
    playing_ = false;
}

}  // namespace game::equip
