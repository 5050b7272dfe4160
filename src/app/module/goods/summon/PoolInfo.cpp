/*
 * Fills two popups: the contents of a pool, and the details of one pet. For a pool, init turns the
 * row's id lists into lines_, a flat list of headers and rows of icons, and the table draws from
 * that by index through the callbacks set in viewDidLoad. A tap on a pet's icon or on the preview
 * opens the second popup, which shows the pet's badges, figure and skills.
 */
#include "app/module/goods/summon/PoolInfo.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/Summon.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/goods/summon/PetBadges.h"
#include "app/services/heroes/SkillManager.h"

namespace game::summon {

using namespace engine;
using namespace common;

namespace {

using Pool = std::vector<int64_t> SummonRow::*;
// The order here is the order on screen. The numbers are aptitude values, used both in the header
// text and for the letter badge.
constexpr std::pair<Pool, int> APTITUDES[] = {
    {&SummonRow::SS_Pool, 20}, {&SummonRow::S_Pool, 18}, {&SummonRow::APlus_Pool, 15},
    {&SummonRow::A_Pool, 14},  {&SummonRow::B_Pool, 13}, {&SummonRow::C_Pool, 10}};
constexpr std::pair<Pool, TextName> GOODS[] = {{&SummonRow::Item_Pool, "goods.item_word"},
                                               {&SummonRow::Equip_Pool, "goods.equipment_word"},
                                               {&SummonRow::Card_Pool, "goods.card_word"}};
// The line view must have this many slots, named slot_1 to slot_6; fillLine looks up every one of
// them.
constexpr size_t PER_LINE = 6;
constexpr double HEADER_HEIGHT = 44, LINE_HEIGHT = 86;
constexpr int POOL_STARS = 6;

bool isPet(int64_t id) { return ixo.data->find<CharacterRow>(id); }

void showPet(int64_t id) {
    if (isPet(id)) ixo.game->openUI(SUMMON_PET_INFO, {id});
}

}  // namespace

// ---- a pool ------------------------------------------------------------------------------------

void SaleInfoUIController::viewDidLoad() {
    const auto height = [this](int index) {
        // A line without ids is a header; addBlock never leaves an icon line empty, so the test is
        // enough to tell the two apart.
        return Size{0, lines_[size_t(index)].ids.empty() ? HEADER_HEIGHT : LINE_HEIGHT};
    };
    list_ = ex::table({.count = [this] { return int(lines_.size()); },
                       .size = height,
                       .make = [] { return make<View>("View/SummonUI/SaleInfoLine.csb"); },
                       .fill = [this](View& line, int index) { fillLine(line, index); },
                       .arrow = "View/Common/img/common_img_arrow.png"},
                      op().to(view().get("list")));
}

void SaleInfoUIController::init() {
    const SummonRow* pool = arguments(SUMMON_SALE_INFO).saleInfo;
    if (!pool) throw std::invalid_argument("the saleInfo is nil.");
    view().get<Sprite>("preview").setPicture(
        formatText("View/SummonUI/SaleInfoPreview/{1}.png", pool->Pic));
    // The pointer to the row outlives this call inside the click handler. An id that is no pet
    // opens nothing.
    view().click("btn_preview", [pool] { showPet(pool->Pic_Hero); });
    view().get("recommended").setVisible(pool->Recommand);

    // Starts afresh, so a second init does not append to the old lines. The table reads lines_
    // directly and must be reloaded after the change.
    lines_.clear();
    for (const auto& [pets, aptitude] : APTITUDES)
        addBlock(std::to_string(aptitude) + " " + ixo.text("goods.aptitude_word"), pool->*pets,
                 aptitude);
    for (const auto& [goods, header] : GOODS) addBlock(ixo.text(header), pool->*goods);
    list_->reloadData();
    showEmptyNotice(view().get("list"), lines_.empty());
}

// Ids that are neither a pet nor a known item are skipped and not counted. The header waits for
// the first id that passes, so a block with none adds no line. Eight known ids give a header, a
// line of six and a line of two.
void SaleInfoUIController::addBlock(const std::string& header, const std::vector<int64_t>& ids,
                                    int aptitude) {
    size_t shown = 0;
    for (const int64_t id : ids) {
        if (!isPet(id) && !getItemConfig(*ixo.data, id)) continue;
        if (shown == 0) lines_.push_back({.header = header, .aptitude = aptitude});
        // The count is 0 for the first id, so a fresh line always follows the header, whose own
        // ids stay empty.
        if (shown++ % PER_LINE == 0) lines_.emplace_back();
        lines_.back().ids.push_back(id);
    }
}

void SaleInfoUIController::fillLine(View& view, int index) const {
    const Line& line = lines_[size_t(index)];
    // Visibility is set both ways for each part, so a view that showed a header before can show
    // icons now, and the reverse.
    ex::set(view.get("header"), op().str(line.header).visible(line.ids.empty()));
    view.get("aptitude").setVisible(line.aptitude > 0);
    if (line.aptitude) aptitudeIn(view.get("aptitude"), {.qua = line.aptitude});
    for (size_t i = 0; i < PER_LINE; ++i) {
        Node& slot = view.get("slot_" + std::to_string(i + 1));
        slot.setVisible(i < line.ids.size());
        if (!slot.visible()) continue;
        const int64_t id = line.ids[i];
        BaseIcon& icon =
            rewardIconIn(slot, {.data = iconOf(id), .hideQua = true, .enableTipOnScreen = true});
        if (isPet(id)) icon.onClick([id] { showPet(id); });
    }
}

// ---- a pet -------------------------------------------------------------------------------------

void PetInfoUIController::init() {
    const auto* pet = rowOrClose<CharacterRow>(*this, arguments(SUMMON_PET_INFO).id);
    if (!pet) return;
    showPetBadges(view(), *pet, POOL_STARS);
    view().get<Label>("description").setText(ixo.string(pet->CN_DES));
    // Removes the old figure at once; the new one is loaded in the next frame, after the rest of
    // the popup is filled.
    view().get("figure").removeChildren();
    nextFrame("figure", [this, pet] {
        loadRole({.id = pet->ID}, Facing::RIGHT, view().get("figure"), {.autoFit = true});
    });

    const std::vector<int64_t> skills = skill::getSkillList(pet->ID);
    // The view's slots set the length of the loop, not the skills: with three skills and five
    // slots the last two are hidden, and skills beyond the last slot are not shown.
    for (size_t i = 0; Node* slot = view().find("skill_" + std::to_string(i + 1)); ++i) {
        slot->setVisible(i < skills.size());
        if (!slot->visible()) continue;
        skillIconIn(slot->get("holder"),
                    {.data = {.id = skills[i], .rid = pet->ID}, .enableTipOnScreen = true});
        for (const char* mark : {"comboFrame", "combo"})
            slot->get(mark).setVisible(skills[i] == pet->Combo_Skill.id);
    }
}

}  // namespace game::summon
