/*
 * Fills the panel of one hero and leads from it to the equipment, suit, artifact and attribute
 * screens. viewDidLoad creates the child widgets once, empty; show stores the hero and passes it
 * to each of them, so it may run only after viewDidLoad. The taps read hero_ when they happen and
 * so follow the hero shown last. Derived panels take part through showButtons, canGrow and
 * curindex.
 */
#include "app/module/heroes/character/HeroPanel.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/figures/PetCardCell.h"
#include "app/module/common/figures/RoleAniWithEff.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/panel/AttriCell.h"
#include "app/module/heroes/character/panel/BaseInfoUI.h"
#include "app/module/heroes/character/panel/BondTags.h"
#include "app/module/heroes/character/panel/EquipGridUI.h"
#include "app/services/PointUtils.h"
#include "app/services/heroes/HeroDots.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/heroes/QualityManager.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

/// What guides call the seats, in the seats' order.
constexpr std::array<std::string_view, EquipSlots::COUNT> GUIDE_SEATS{
    "equip_head",   "equip_wing",  "equip_clothes",  "equip_cloak",
    "equip_weapon", "equip_shoes", "equip_neaklace", "equip_ring"};

constexpr double NAME_ROOM = 330, LEVEL_ROOM = 104, LEVEL_BESIDE_JOB = 15, LEVEL_ALONE = -10,
                 JOB_X = -6;
constexpr Vec2 DOT_OFFSET{-10, -10};

}  // namespace

void HeroPanel::viewDidLoad() {
    View& panel = view();
    panel.get("n_card").add(make<PetCardCell>(
        PetCardOptions{.disableClick = true, .callback = [this] { showAttributes(); }}));
    panel.get("n_yf").add(make<YFUI>());
    panel.get("n_att").add(make<AttriCell>());
    panel.get("n_star").add(make<StarUI>(StarOptions{.margin = 30}));
    panel.get("n_ani").add(std::make_shared<RoleAniWithEff>(CharacterLook{}));
    ex::set(*make<JobUI>(Job::GENERAL), op().x(JOB_X).to(panel.get("n_baseinfo")));
    // Seats count from 1, while itemList_ counts from 0. The view tree holds the slots; itemList_
    // keeps bare pointers to them, good as long as they stay in the view.
    for (int pos = 1; pos <= EquipSlots::COUNT; ++pos) {
        const auto slot = make<EquipGridUI>(Seat(pos), [this, pos] { openEquipment(Seat(pos)); });
        panel.get("n_" + std::to_string(pos)).add(slot);
        itemList_[size_t(pos - 1)] = slot.get();
    }
    panel.click("b_guild", [] { ixo.game->openUI(guild::GUILD_ARTIFACT_LIST); });
    panel.click("b_wuqi", [this] { ixo.game->openUI(equip::EQUIP_SUIT, {hero_.record.id}); });
}

void HeroPanel::onEnter() {
    ixo.evt->regist(this, ARTIFACTLISTUI_ONEXIT, [this] { refresh(); });
    // An id of 0 means that no hero has been shown yet, so there is no voice to play.
    if (hero_.record.id) ixo.audio->randomPlayRoleTalk(hero_.record.id);
}

// An own hero is built anew to pick up changes in the model; somebody else's has no such source
// and is drawn again from the copy held.
void HeroPanel::refresh() { show(hero_.ismine() ? ownHero(hero_.ownId()) : hero_); }

// Taken by value, so that refresh can pass hero_ itself: the copy is complete before hero_ is
// replaced.
void HeroPanel::show(HeroView hero) {
    hero_ = std::move(hero);
    View& panel = view();
    showName();
    childOf<PetCardCell>(panel.get("n_card"))
        ->updateUI({.rid = hero_.record.id, .disableClick = true});
    childOf<StarUI>(panel.get("n_star"))->updateUI(hero_.record.star);
    childOf<RoleAniWithEff>(panel.get("n_ani"))->update(hero_.look);
    childOf<YFUI>(panel.get("n_yf"))->updateUI(hero_);
    AttriCell& attributes = *childOf<AttriCell>(panel.get("n_att"));
    attributes.updateUI(hero_);
    // The power comes from the attribute cell, which must have been updated with this hero first.
    powerIn(panel.get("n_pow"), {.pow = attributes.getPow()}, {PowAlign::CENTERED, 10});
    for (EquipGridUI* slot : itemList_) slot->updateUI(hero_);

    const bool mine = hero_.ismine();
    for (const char* button : {"btn_py", "b_wuqi"}) panel.get(button).setVisible(mine);
    // canGrow is asked for own heroes only, and the dot is cleared for others, as the panel may
    // have shown an own hero before.
    PointUtils::update(panel.get("btn_py"), mine && canGrow(), DOT_OFFSET);
    PointUtils::update(panel.get("b_guild"), mine && ixo.user->role.hasUnequipArtifact(),
                       DOT_OFFSET);
    // Last, so that a derived panel can overrule the visibility set above.
    showButtons();
}

void HeroPanel::showName() {
    const CharacterRecord& record = hero_.record;
    Label& name = view().get<Label>("t_name");
    // Without a name the quality suffix is left out too, or it would stand alone.
    name.setText(hero_.name.empty() ? "" : hero_.name + qua::getCQua(record.evolve));
    setQualityColor(name, record.evolve);
    // Fitted only once the text, suffix included, is set; the same goes for the level below.
    shrinkTo(name, NAME_ROOM);
    childOf<JobUI>(view().get("n_baseinfo"))->updateUI(hero_.job());
    Label& level = view().get<Label>("t_level");
    level.setText(getShowLv(record, LvStyle::FULL));
    // A hero of Job::GENERAL has his level at -10; with any other job it moves to 15, clear of the
    // job badge.
    level.setX(hero_.job() == Job::GENERAL ? LEVEL_ALONE : LEVEL_BESIDE_JOB);
    shrinkTo(level, hero_.ismine() ? LEVEL_ROOM : NAME_ROOM);  // beside the button of his sets
}

bool HeroPanel::canGrow() const { return game::canGrow(hero_.record.id); }

void HeroPanel::showAttributes() const {
    // A tap on the card of somebody else's hero does nothing.
    if (hero_.ismine()) ixo.game->openUI(CHARACTER_ATTRI, {.id = hero_.ownId()});
}

void HeroPanel::openEquipment(Seat seat) {
    // All that the equipment screen needs is read before popSelf, so opening it no longer depends
    // on this panel.
    const equip::EquipOptions options{
        .selectChar = hero_.record.id,
        .selectEquip = seat,
        .tp = hero_.leader ? equip::EquipOptions::TO_LEADER : equip::EquipOptions::TO_PET,
        .index = curindex()};
    popSelf(false);
    ixo.game->openUI(equip::EQUIP, options);
}

Controller::GuideButton HeroPanel::getGuideButton(std::string_view name) {
    if (name == "py") return {&view(), &view().get("btn_py")};
    // The place in GUIDE_SEATS is the index in itemList_: "equip_wing" is 1, the slot of seat 2.
    // Reordering either list alone would point guides at the wrong slot. Names not found go to the
    // base class.
    const auto seat = std::ranges::find(GUIDE_SEATS, name);
    if (seat == GUIDE_SEATS.end()) return SubController::getGuideButton(name);
    EquipGridUI* const slot = itemList_[size_t(seat - GUIDE_SEATS.begin())];
    return {slot, &slot->get("p_click")};
}

}  // namespace game::character
