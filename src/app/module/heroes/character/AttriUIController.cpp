/*
 * Shows a hero's attributes, bonds and figure, and in a second screen explains what the attributes
 * mean. viewDidLoad builds the lasting nodes, init fills them for the hero named in the arguments
 * and puts the animated parts in their starting state, and didTransitedIn plays the entrance from
 * there. The sections are stacked last, because the height of the bonds depends on their texts.
 * Both screens write coloured words through writeLine.
 */
#include "app/module/heroes/character/AttriUIController.h"

#include <algorithm>
#include <cmath>

#include "app/Registry.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/BondRules.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/panel/BondTags.h"
#include "app/module/heroes/character/panel/HeroView.h"
#include "app/services/heroes/LevelTexts.h"
#include "engine/scene/Tilt.h"
#include "engine/text/RichText.h"
#include "engine/ui/ScrollView.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

constexpr Color ACTIVE{245, 198, 70}, INACTIVE{123, 123, 123};
constexpr double TURNED = -15, SPIN = 1080, PANEL_SCALE = 0.9;
constexpr Vec2 CARD_HOME{0, 320};

/// The attribute of each slot behind level and aptitude; 0 leaves a gap.
constexpr int FIRST_ATTRIBUTE_SLOT = 3;
constexpr int ATTRIBUTE_SLOTS[] = {1,  2,  3,  4,  5,  6,  11, 12, 13, 14, 15, 0,  0,  0,
                                   21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 34, 0};
constexpr double SLOT_ROOM = 226;

constexpr size_t FATE_LINES = 10;
constexpr double FATE_GAP = 10, FATES_HEAD = 55;

/// Adds words in a colour to a rich text.
void writeLine(RichText& text, std::string words, Color color = WHITE) {
    TextStyle style = text.style();
    style.color = color;
    text.append({std::move(words), style});
}

void describeFate(RichText& text, const PetListData::BondState& fate) {
    const RelationshipRow& bond = *fate.bond;
    const bool companions = bondKind(bond.ID) == BondKind::COMPANIONS;
    // The bond's name lights up when no partner is missing; an empty state counts as complete too.
    // state runs parallel to ID_List and must be at least as long, since the loop below indexes
    // both with i.
    const bool complete = std::count(fate.state.begin(), fate.state.end(), false) == 0;
    text.clear();
    writeLine(text, ixo.string(bond.Name_ID), complete ? ACTIVE : INACTIVE);
    writeLine(text, ixo.text(companions ? "character.with_companions" : "character.with_leader"));
    for (size_t i = 0; i < bond.ID_List.size(); ++i) {
        const int64_t partner = bond.ID_List[i];
        std::string name = companions ? characterName(partner) : itemName(partner);
        // A partner without a name is left out of the text, though his state still counts towards
        // completeness above.
        if (name.empty()) continue;
        writeLine(text, std::move(name), fate.state[i] ? ACTIVE : INACTIVE);
        // Each name gets its comma, the last one too, because the raises follow: "A,B," and then
        // their description with a full stop.
        writeLine(text, ",");
    }
    writeLine(text, describeRaises(bond) + ".");
}

}  // namespace

void AttriUIController::viewDidLoad() {
    Node& panel = view().get("panel");
    // Puts a Tilt between the panel and centerPanel, so that turning and scaling act on the whole
    // panel. The Tilt takes over the panel's position, which must be read before the panel itself
    // is set to 0, 0 inside it.
    const auto spin = make<Tilt>();
    spin_ = &ex::set(*spin, op().pos(panel.position()).to(view().get("centerPanel")));
    panel.reparent(*spin);
    panel.setPosition(0, 0);
    view().get("bp").add(make<PowerIndicator>());
    view().get("grade").add(make<QualificationsIcon>(QualificationsOptions{.anc = LEFT_CENTER}));
    view().click("btn_return", [this] { popSelf(false); });
    view().click("btn_detail", [] { ixo.game->openUI(CHARACTER_ATTRI_DETAIL); });
}

void AttriUIController::init() {
    const HeroView hero = ownHero(arguments(CHARACTER_ATTRI).id);
    const RoleAttrib attributes = hero.attributes();
    ready_ = false;

    // The figure waits hidden to the left of its home: with a width of 960 it starts at x = -280
    // and later moves to 0.
    Node& holder =
        ex::set(view().get("char"), op().pos(-width() * 7 / 24, CARD_HOME.y).visible(false));
    // Clears what an earlier init left behind, so that a second run doesn't add another card or go
    // on with an old move.
    holder.stopActions();
    holder.removeChildren();
    const auto card = make<CharacterCard>(CharacterCardOptions{
        .id = hero.record.id, .expand = CharacterCardOptions::WHOLE, .dir = Facing::RIGHT});
    ex::set(*card, op().x(-card->width() / 2).to(holder));
    spin_->stopActions();
    // Scale 0 keeps the panel out of sight until didTransitedIn lets it grow.
    spin_->setScale(0);
    spin_->setVertical(TURNED);

    showHead(hero, attributes.power);
    showSlots(hero, attributes.attrib_list_show);
    showFates(hero.ownId());
    // Must come after showFates, which sets the height of "com".
    stackSections();
}

void AttriUIController::showHead(const HeroView& hero, int64_t power) {
    const CharacterRow* row = getCharacterRow(hero.record.id);
    view().get<Label>("name").setText(hero.name);
    view().get<Label>("lab_des").setText(row ? ixo.string(row->CN_DES) : "");
    Sprite& job = view().get<Sprite>("job");
    job.setVisible(hero.job() != Job::GENERAL);
    job.setPicture("View/Common/img/common_img_job_" + std::to_string(int(hero.job())) + ".png");
    childOf<PowerIndicator>(view().get("bp"))->setPower(power);
}

void AttriUIController::showSlots(const HeroView& hero, const AttrList& values) {
    const auto fill = [this](int slot, const std::string& key, const std::string& value) {
        const std::string number = std::to_string(slot);
        const ex::Op shown = op().visible(!key.empty());
        // The value is written first because its width decides the key's room: a value 60 wide
        // leaves 226 - 60 = 166, and a longer key is shrunk to fit. An empty key hides both
        // labels.
        Label& amount = ex::set(view().get<Label>("val_" + number), shown.with(op().str(value)));
        shrinkTo(ex::set(view().get<Label>("key_" + number), shown.with(op().str(key))),
                 SLOT_ROOM - amount.width());
    };
    fill(1, ixo.text("common.level_word"), getShowLv(hero.record, LvStyle::PLAIN));
    fill(2, ixo.text("goods.aptitude_word"), "");
    QualificationsOptions grade{.leader = hero.leader};
    // A leader never gets a natural aptitude here, and a value of 0 or less leaves qua at its
    // default.
    if (const int natural = int(values[Attrib::NATURAL]); !hero.leader && natural > 0)
        grade.qua = natural;
    childOf<QualificationsIcon>(view().get("grade"))->update(grade);

    int slot = FIRST_ATTRIBUTE_SLOT;
    // Slots count on from 3, gaps included: attribute 6 lands in slot 8, 11 in slot 9 and 21 in
    // slot 17. The layout therefore needs labels up to slot 30. A number without an AttributeRow
    // gives an empty key, which hides its slot.
    for (const int attribute : ATTRIBUTE_SLOTS) {
        const AttributeRow* row = ixo.data->find<AttributeRow>(attribute);
        fill(slot++, row ? ixo.string(row->Name_cn) : "",
             row ? std::to_string(std::llround(values[attribute])) : "");
    }
}

void AttriUIController::showFates(int64_t character) {
    const auto fates = ixo.user->pets.getRelationshipState(character);
    double top = 0;
    for (size_t number = 1; number <= FATE_LINES; ++number) {
        Node& line = view().get("line_" + std::to_string(number));
        const size_t position = FATE_LINES - number;
        line.setVisible(position < fates.size());
        if (!line.visible()) continue;
        RichText& text = line.get<RichText>("txt");
        describeFate(text, fates[position]);
        // The text must be written before its height is read. Heights of 20 and 30 give y = 10 and
        // y = 40, and top ends at 70, so the section becomes 125 high with its head at 97.5.
        line.setY(top + FATE_GAP);
        top += text.height() + FATE_GAP;
    }
    Node& section = view().get("com");
    section.setSize({section.width(), top + FATES_HEAD});
    ex::set(section.get("head"), op().y(top + FATES_HEAD / 2).visible(!fates.empty()));
}

void AttriUIController::stackSections() {
    ScrollView& scroll = view().get<ScrollView>("attri");
    double top = 0;
    // Stacks from y = 0 in this order, each section starting where the one before it ends. The sum
    // becomes the scrollable height, so it has to be known before scrolling to either end.
    for (const char* name : {"com", "attris", "main"})
        top += ex::set(view().get(name), op().y(top)).height();
    scroll.setInnerSize({scroll.width(), top});
    arguments(CHARACTER_ATTRI).toBottom ? scroll.scrollToEnd() : scroll.scrollToStart();
}

void AttriUIController::didTransitedIn() {
    const auto turn = [this](Node&, double progress) {
        // 1080 degrees are three full turns. Halfway, 540 leaves 180 and the tilt is 165; at
        // progress 1 the remainder is 0, so the panel comes to rest at the -15 it started from.
        spin_->setVertical(TURNED + std::fmod(SPIN * progress, 360));
    };
    spin_->run(act::parallel(act::tween(0.5, turn), act::scaleTo(0.5, PANEL_SCALE).ease("in:3"))
                   .ease("backOut"));
    // One second covers both the half second of spinning and the 0.6 seconds in which the figure
    // moves in.
    spin_->after(1, [this] { ready_ = true; });
    view().get("char").run(act::sequence(act::show(), act::moveTo(0.6, CARD_HOME).ease("backOut")));
}

Controller::GuideButton AttriUIController::getGuideButton(std::string_view name) {
    // A name other than "close" gets an empty GuideButton.
    if (name != "close") return {};
    return {&view(), &view().get("btn_return")};
}

void AttriDetailUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    std::vector<AttributeRow> named;
    for (const AttributeRow& row : ixo.data->all<AttributeRow>())
        if (row.Name_cn) named.push_back(row);
    auto& list = listIn<AttributeRow>(
        view().get("table"), {.layout = "View/Character/AttriEntry.csb", .columns = 2, .gap = 0});
    list.fill = [](View& entry, const AttributeRow& row, int) {
        RichText& text = entry.get<RichText>("txt");
        // An entry can be filled more than once, and writeLine only appends.
        text.clear();
        writeLine(text, ixo.string(row.Name_cn) + ":", ACTIVE);
        writeLine(text, ixo.string(row.Des));
    };
    list.show(std::move(named));
}

}  // namespace game::character
