/*
 * Shows where a character's chips can be found and takes the player there. The shared base builds
 * the list once on loading; its two pop-ups then pass it a character, whose chip leads to the item
 * row and from there to the sources. The one for a pet adds its progress and skills and fills
 * itself again on two events, while the one for a hero shows the chip alone. Both post an event on
 * leaving.
 */
#include "app/module/heroes/character/foster/chips/ChipGet.h"

#include "app/components/Marks.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/Item.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/CampaignEvents.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/campaign/PveData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/services/heroes/SkillManager.h"
#include "engine/ui/ListView.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

constexpr Color OPEN{252, 167, 13}, CLOSED{255, 110, 96};

/// A stage of the campaign counts once it has been passed.
std::vector<ItemSource> sourcesOf(int64_t chip) {
    // A chip without an item row gives an empty list, which then shows the text for no sources.
    const ItemRow* item = ixo.data->find<ItemRow>(chip);
    const std::vector<ItemSource> found =
        item ? searchSources(item->GET) : std::vector<ItemSource>();
    std::vector<ItemSource> sources;
    // Groups the sources in this order of kinds, keeping the found order within a kind; a kind
    // that isn't named here is left out.
    for (const auto kind :
         {ItemSource::STAGE, ItemSource::STRING, ItemSource::STAGE_YIJI, ItemSource::FUNCTION})
        for (ItemSource source : found) {
            if (source.type != kind) continue;
            if (kind == ItemSource::STAGE) {
                // Replaces what the search said about a stage; the other kinds keep their own
                // availability and description.
                source.available = ixo.user->pve.passedTimes(source.source) > 0;
                source.description = ixo.string(ixo.data->get<StageRow>(source.source).Stage_Name);
            }
            sources.push_back(std::move(source));
        }
    return sources;
}

// A passed stage shows "open" and "go", an unpassed one just "close". Another place that isn't
// available shows "open" with the words for not open yet and no "go". A plain text shows none of
// the three.
void showStatus(View& row, const ItemSource& source) {
    const bool leads = source.type != ItemSource::STRING;
    const bool unpassed = source.type == ItemSource::STAGE && !source.available;
    write<Label>(row, "open", ixo.text(source.available ? "common.is_open" : "common.not_open_yet"))
        .setTextColor(source.available ? OPEN : CLOSED);
    row.get("open").setVisible(leads && !unpassed);
    row.get("close").setVisible(unpassed);
    row.get("go").setVisible(leads && source.available);
}

void fillSource(View& row, const ItemSource& source, int) {
    // A plain text has no status beside it, so it gets the wider space.
    write(row, "name", source.description, source.type == ItemSource::STRING ? 600 : 340);
    showStatus(row, source);
    row.get("t_yiji").setVisible(source.type == ItemSource::STAGE_YIJI);
    row.click("bg", [&row, source] {
        // A stage may have been won since the row was filled.
        ItemSource now = source;
        if (now.type == ItemSource::STAGE)
            now.available = ixo.user->pve.passedTimes(now.source) > 0;
        // Brings the row up to date before leaving, so it is right when the player comes back.
        showStatus(row, now);
        // The check for being open is made just for functions; the other kinds go straight on.
        if (now.type != ItemSource::FUNCTION || ixo.module->checkOpenWithResult(now.source))
            goToSource(now);
    });
}

}  // namespace

// Must run before showCharacter, which uses the list without a check for null.
void ChipSources::viewDidLoad() {
    sources_ = &listIn<ItemSource>(view().get("n_sources"),
                                   {.layout = "View/PetUI/ChipCell.csb",
                                    .gap = 5,
                                    .empty = ixo.text("foster.no_sources"),
                                    .arrow = "View/Common/img/common_img_arrow.png"});
    sources_->fill = fillSource;
}

void ChipSources::showCharacter(const CharacterRow& character) {
    write(view(), "t_name", ixo.string(character.NAME_ID), 250);
    aptitudeIn(view().get("n_aptitude"), {.qua = character.Qualifications});
    sources_->show(sourcesOf(getChipID(character.ID)));
}

// ---- a pet to come -----------------------------------------------------------------------------

void ChipGet::init() { showPet(arguments(pet::CHIP_GET).showbar); }

// After either event the progress bar is shown, even if the pop-up was opened without it.
void ChipGet::onEnter() {
    for (const auto& event : {UPDATE_CHIP_POP, BATTLE_SWEEP_SUCCESS})
        ixo.evt->regist(this, event, [this] { showPet(true); });
}

void ChipGet::onExit() { ixo.evt->post(UPDATE_CHIP_NUM, {arguments(pet::CHIP_GET).rid}); }

void ChipGet::showPet(bool progress) {
    const CharacterRow* pet = getCharacterRow(arguments(pet::CHIP_GET).rid);
    if (!pet) return;
    showCharacter(*pet);
    charIconIn(view().get("n_icon"), {{.id = pet->ID, .star = pet->Star_Level}});
    // The bar and the text both set the chips held against PIECE: 20 of 80 is a quarter.
    const int64_t chips = held(getChipID(pet->ID));
    showShare(view().get("bar"), chips, pet->PIECE);
    write(view(), "t_chips", ixo.text("common.number_of_chips_members_friends", chips, pet->PIECE));
    view().get("bar").setVisible(progress);
    write(view(), "t_des", ixo.string(pet->CN_DES, ""));
    showSkills(pet->ID);
}

void ChipGet::showSkills(int64_t pet) {
    auto& list = view().get<ListView>("skills");
    // The pop-up fills itself again while open, so without this the icons would pile up.
    list.holder().removeChildren();
    for (const int64_t id : skill::getSkillList(pet)) {
        // The list gets a place of fixed width rather than the icon, which is scaled and sits 5
        // above the middle.
        const NodePtr place = ex::node(op().size(82, list.height()));
        SkillIcon& icon = *createSkillIcon(
            {.data = {.id = id, .rid = pet}, .enableTipOnScreen = true},
            op().scale(0.78).pos(place->width() / 2, place->height() / 2 + 5).to(place));
        // A combo skill gets a frame over the middle of its icon and a word just below it. Both
        // are children of the icon and so shrink with it.
        if (skill::checkIsCombo(pet, id)) {
            ex::set(*component::createSkillSide(),
                    op().pos(icon.width() / 2, icon.height() / 2).to(icon));
            ex::set(*component::createSkillWord(),
                    op().anchor(CENTER).pos(icon.width() / 2, -8).to(icon));
        }
        list.append(place);
    }
}

// ---- more chips --------------------------------------------------------------------------------

void ChipLessGet::init() {
    const CharacterRow* character = getCharacterRow(arguments(CHIP_LESS_GET).rid);
    // Without a row the pop-up stays as its layout made it.
    if (!character) return;
    showCharacter(*character);
    itemIconIn(view().get("n_icon"),
               {.data = {.id = getChipID(character->ID)}, .enableTipOnScreen = true});
}

void ChipLessGet::onExit() { ixo.evt->post(AFTER_CLOSE_CHIPLESSGET_POP); }

}  // namespace game::character
