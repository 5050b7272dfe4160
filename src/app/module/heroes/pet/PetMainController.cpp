/*
 * Shows the pets in rows of two, either to look at or to pick one. rebuild sorts the pets of the
 * chosen tab into list_ and puts markers between the owned and the missing; the table's callbacks
 * turn places in that list into rows and cells. A tap picks a pet, opens its panel, merges its
 * chips or shows how to get it, depending on the cell's state. Places shift with each rebuild, so
 * locate has to come after it.
 */
#include "app/module/heroes/pet/PetMainController.h"

#include <algorithm>
#include <charconv>

#include "app/Registry.h"
#include "app/events/HeroesEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TableNode.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/heroes/pet/PetCell.h"
#include "app/module/heroes/pet/UITab.h"
#include "engine/base/Errors.h"
#include "proto/bag.pb.h"

namespace game::pet {

using namespace engine;

namespace {

// Stands in list_ for a place without a pet, so no pet may have this id.
constexpr int64_t SEPARATOR = 999;
constexpr int PER_ROW = 2;
constexpr double ROW_HEIGHT = 135, SEPARATOR_HEIGHT = 36, COLUMN = 400;

// Relies on makeRow adding the cells first, in the order of their columns.
PetCell& cellOf(const Node& row, int column) {
    return static_cast<PetCell&>(*row.children()[size_t(column)]);
}

}  // namespace

PetMainController::PetMainController()
    : SubController({.title = "View/Common/txt/common_txt_navi_pet.png", .clean = true}) {}

void PetMainController::viewDidLoad() {
    const auto filter = [this](int tab) {
        // Tabs count one above the value of Job, so tab 3 gives Job(2); init adds the 1 again.
        index_ = Job(tab - 1);
        rebuild(false);
    };
    const auto tabs = make<UITab>(UITabOptions{.title = {UITabOptions::ALL_JOBS, 1, 2, 3, 4, 5},
                                               .gap = 0,
                                               .cb = filter,
                                               .scale = 0.9,
                                               .style = UITabOptions::JOB_STYLE,
                                               .horizontal = false});
    tabs_ = &ex::set(*tabs, op().to(view().get("n_tab")));
    const auto sizeOf = [this](int row) {
        return Size{0, isSeparator(row) ? SEPARATOR_HEIGHT : ROW_HEIGHT};
    };
    // Rounds up, so five places make three rows and an empty list makes none.
    table_ = ex::table({.count = [this] { return (int(list_.size()) + PER_ROW - 1) / PER_ROW; },
                        .size = sizeOf,
                        .make = [this] { return makeRow(); },
                        .fill = [this](Node& row, int number) { fillRow(row, number); },
                        .slider = "View/PetUI/slider_font.png",
                        .sliderBg = "View/PetUI/slider_bg.png"},
                       op().to(view().get("n_view")))
                 .get();
}

void PetMainController::init() {
    const PetListOptions& options = arguments(PET);
    picking_ = options.tp == PetListOptions::PICK;
    index_ = options.index;
    tabs_->updateView(int(index_) + 1);
    rebuild(true);
    if (!options.location) return;
    // On the way back from a panel the exact scroll offset is restored, but only if the same pet
    // still has the same place. After a change in the order the old offset would show other pets,
    // so the pet is looked up instead.
    const PetListPlace& left = ixo.module->getCacheData();
    if (left.id == options.rid && placeOf(left.id) == left.index)
        table_->table().scrollTo(left.location);
    else
        locate(options.rid);
}

void PetMainController::onEnter() {
    ixo.evt->regist(this, MERGE_PET_RESP, [this](const MergedPet& pet) {
        // The new pet moves to another place in the list, so it can be located only once the list
        // is rebuilt.
        rebuild(true);
        locate(pet.rid);
    });
    ixo.evt->regist(this, UPDATE_CHIP_NUM, [this](const ChipChange& change) {
        picking_ = false;
        rebuild(true);
        if (ixo.user->pets.checkInPetList(change.rid)) locate(change.rid);
    });
}

// ---- the list ----------------------------------------------------------------------------------

void PetMainController::rebuild(bool keepPlace) {
    using Order = PetListData::Order;
    const PetListData& pets = ixo.user->pets;
    auto [sorted, have] =
        pets.sort(pets.getPetListByType(index_), picking_ ? Order::FORMATION : Order::COLLECTION);
    // With 3 owned pets three markers go in at places 3 to 5: the first fills the second row, the
    // other two make the dividing row, and the missing pets begin at place 6. With 4 owned it
    // takes only two. The remainder equals the number of gaps only because a row holds two.
    list_ = std::move(sorted);
    // Markers fill the row that is begun, and make one more of their own.
    if (!picking_ && have < std::ssize(list_))
        list_.insert(list_.begin() + have, size_t(PER_ROW + have % PER_ROW), SEPARATOR);
    // The old target was a place in the previous list.
    guideTarget_ = 0;
    table_->reloadData(keepPlace);
    common::showEmptyNotice(view().get("n_view"), list_.empty(), ixo.text("pet.none"));
}

// Counts markers as places too, as the table does; -1 if the current tab doesn't show the pet.
int PetMainController::placeOf(int64_t rid) const {
    const auto found = std::ranges::find(list_, rid);
    return found == list_.end() ? -1 : int(found - list_.begin());
}

// Also remembers the place for the guide's "pet_pos_0". Place 7, for example, lies in row 3.
void PetMainController::locate(int64_t rid) {
    if (placeOf(rid) < 0) return;
    guideTarget_ = placeOf(rid);
    table_->table().focus(guideTarget_ / PER_ROW);
}

// The first place decides: a marker that merely fills up a row of pets stands in the second. The
// rows that the table counts have a first place within the list.
bool PetMainController::isSeparator(int row) const {
    return list_[size_t(row * PER_ROW)] == SEPARATOR;
}

// Builds a row that can serve for pets or as the divider, with the cells 200 to either side of the
// middle. The separator must stay the last child, since fillRow takes it from the back and cellOf
// finds the cells by their column.
NodePtr PetMainController::makeRow() {
    const auto row = ex::node(op().size(view().get("n_view").width(), ROW_HEIGHT));
    const double middle = row->width() / 2;
    for (const double side : {-0.5, 0.5}) {
        const auto cell = make<PetCell>();
        ex::set(*cell, op().anchor(CENTER).pos(middle + side * COLUMN, ROW_HEIGHT / 2).to(row));
        cell->click("p_click", [this, &cell = *cell] { tapped(cell); });
    }
    ex::sprite(op().img("View/PetUI/bg_new_2.png")
                   .name("separator")
                   .pos(middle, SEPARATOR_HEIGHT / 2)
                   .to(row));
    return row;
}

// Sets size, separator and visibility in both directions, so a row keeps nothing of what it showed
// before. A place past the end, as in the last row of an odd list, is treated like a marker and
// its cell hidden.
void PetMainController::fillRow(Node& row, int number) const {
    row.setSize({row.width(), isSeparator(number) ? SEPARATOR_HEIGHT : ROW_HEIGHT});
    row.children().back()->setVisible(isSeparator(number));
    for (int column = 0; column < PER_ROW; ++column) {
        const size_t place = size_t(number * PER_ROW + column);
        const int64_t rid = place < list_.size() ? list_[place] : SEPARATOR;
        PetCell& cell = cellOf(row, column);
        cell.setName("cell_" + std::to_string(place + 1));
        cell.setVisible(rid != SEPARATOR);
        if (rid != SEPARATOR) cell.setData(rid);
    }
}

// ---- a tap on a pet ----------------------------------------------------------------------------

void PetMainController::tapped(const PetCell& cell) {
    // Picking changes only what a tap on an owned pet does; the others can still be merged or
    // looked up.
    switch (cell.state()) {
        case PetCell::State::OWNED:
            return picking_ ? pick(cell.rid()) : openPanel(cell.rid());
        case PetCell::State::COMPOSABLE:
            return merge(cell.rid());
        case PetCell::State::MISSING:
            ixo.game->openUI(CHIP_GET, {.rid = cell.rid(), .showbar = true});
    }
}

void PetMainController::pick(int64_t rid) {
    // Keeps this screen alive to the end of the method, whatever the callback or popSelf lets go.
    const auto self = shared(this);
    callBack(arguments(PET).cb, rid);
    ixo.module->clearCache();
    popSelf();
}

// The place is stored before the screen closes, while the table can still tell its offset; init
// reads it when the list is opened again. index_ is used after popSelf, which is why self is held.
void PetMainController::openPanel(int64_t rid) {
    const auto self = shared(this);
    ixo.module->setCacheData({rid, table_->table().offset(), placeOf(rid)});
    popSelf();
    ixo.game->openUI(PET_PRO, {.id = rid, .closeTp = PetPanelOptions::TO_LIST, .index = index_});
}

void PetMainController::merge(int64_t rid) {
    pb::ComposeReq req;
    req.set_itemid(getChipID(rid));
    // The reply needs only the id, so it does not depend on this list being open. The event makes
    // an open list rebuild itself and go to the new pet.
    sendRequest("item.merge", req, {}, [rid](const pb::ComposeResp&) {
        ixo.game->openUI(PET_GET, {rid});
        ixo.evt->post(MERGE_PET_RESP, {rid});
    });
}

// Finds the cell for names that begin with "pet_pos_". The number 0 means the place last located,
// good for one use; 1 means the first place of the second row; another number is a pet's id and
// gives its place, or the first of the list if it isn't owned or not shown. Text without digits
// counts as 0.
Controller::GuideButton PetMainController::getGuideButton(std::string_view name) {
    constexpr std::string_view PREFIX = "pet_pos_";
    if (!name.starts_with(PREFIX)) return SubController::getGuideButton(name);
    int64_t number = 0;
    std::from_chars(name.data() + PREFIX.size(), name.data() + name.size(), number);
    int place = number == 0                             ? std::exchange(guideTarget_, 0)
                : number == 1                           ? PER_ROW
                : ixo.user->pets.checkInPetList(number) ? std::max(placeOf(number), 0)
                                                        : 0;
    while (place < std::ssize(list_) && list_[size_t(place)] == SEPARATOR) ++place;
    if (place >= std::ssize(list_)) return {};

    TableView& table = table_->table();
    const int row = place / PER_ROW;
    // The cell is dereferenced below, so its row has to be present in the table. If it or a
    // neighbour is not, the table moves to the row first; the first row needs no neighbour above.
    const auto shows = [&](int near) { return near < 0 || table.cell(near); };
    if (!shows(row - 1) || !shows(row) || !shows(row + 1)) table.focus(row);
    PetCell& cell = cellOf(*table.cell(row), place % PER_ROW);
    cell.get("p_click").setSwallow(Swallow::Yes);
    return {&cell, &cell.get("p_click")};
}

}  // namespace game::pet
