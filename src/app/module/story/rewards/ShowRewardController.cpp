/*
 * Shows gained rewards in a pop-up, one set after the other. Each init appends its arguments to
 * waiting_; present draws the front entry as a line of amounts and a grid of cells, and sizes the
 * panel to fit. confirm calls the front entry's callback, drops it, and presents the next or
 * closes. ShowRewardItem is a cell of that grid and can also reveal itself with a light effect.
 */
#include "app/module/story/rewards/ShowRewardController.h"

#include <algorithm>

#include "app/config/Folders.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/GainPetUtil.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/goods/AmountLine.h"
#include "app/module/common/icons/Icons.h"
#include "engine/base/Errors.h"
#include "engine/layout/LayoutRules.h"
#include "engine/ui/ScrollView.h"

namespace game::story {

using namespace engine;
using common::GAFOrigin;
using common::GAFSprite;

namespace {

constexpr int COLUMNS = 8;
constexpr double CELL = 100;
constexpr double MOST_ROWS = 2.5;  // half a row shows that there is more to scroll to
constexpr double FRAME_HEIGHT = 170, AMOUNTS_HEIGHT = 56;
constexpr int TITLE_FIRST_FRAME = 15;

std::string effectFile(const char* file) { return std::string(EFFECT_PATH) + file; }

}  // namespace

// ---- a cell ------------------------------------------------------------------------------------

ShowRewardItem::ShowRewardItem(const RewardEntry& entry)
    : entry_(entry),
      icon_(&common::rewardIconIn(*this, {.data = iconOf(entry), .enableTipOnIcon = true})) {
    // The icon exists from the start but stays hidden until show(), at once or at the effect's
    // "start" event.
    icon_->setVisible(false);
}

void ShowRewardItem::show(std::function<void()> done, bool motion) {
    // Without motion a pet doesn't present itself either; `done` is called straight away.
    if (!motion) {
        icon_->setVisible(true);
        return callBack(done);
    }
    const auto lit = [this, done](const std::string& event) {
        // The visible icon also serves as a flag: a second "start" event neither shows the pet
        // again nor calls `done` twice.
        if (event != "start" || icon_->visible()) return;
        icon_->setVisible(true);
        if (entry_.type == ShowItemType::PET)
            showGainPetEffect(entry_.id, *icon_, done);
        else
            callBack(done);
    };
    GAFSprite::show(*this, {.url = effectFile("Main/show_item_light/show_item_light.gaf"),
                            .loop = false,
                            .origin = GAFOrigin::CENTER,
                            .event_callback = lit});
}

// ---- the pop-up --------------------------------------------------------------------------------

void ShowRewardController::viewDidLoad() {
    view().exit("okButton", [this] { confirm(); });
    const auto title = make<GAFSprite>();
    title->createGAF({.url = effectFile("View/Common/title_light/title_light.gaf"),
                      .name = "title_bg",
                      .loop = false,
                      .remove = false,
                      .sequence = {{"2", true}},
                      .has_add = true,
                      .origin = GAFOrigin::CENTER});
    const auto words = make<GAFSprite>(common::GAFOptions{
        .url = effectFile("View/Common/congratulation_get/congratulation_get.gaf"),
        .name = "title_text",
        .loop = false,
        .remove = false,
        .has_add = true,
        .origin = GAFOrigin::CENTER,
        .scale = 0.8});
    words->gotoAndPlay(TITLE_FIRST_FRAME);
    view().get("title").add(title);
    view().get("title").add(words);
}

void ShowRewardController::init() {
    waiting_.push_back(arguments(SHOW_REWARD));
    // Only the first entry is drawn here. A later one waits until confirm gets to it.
    if (waiting_.size() == 1) present(waiting_.front().reward);
}

void ShowRewardController::present(const ResourceSummary& reward) {
    // Height is reserved for the amounts only if there is a line of them. With amounts and ten
    // items in two rows the panel is 170 + 56 + 200 = 426 high.
    const double amounts = showAmounts(reward.gets) ? AMOUNTS_HEIGHT : 0;
    const double grid = showItems(reward.lists);
    Node& panel = view().get("contentPanel");
    panel.setSize({panel.width(), FRAME_HEIGHT + amounts + grid});
    // Has to follow the new panel size, so that the view is laid out with it.
    layOut(view().content());
    view().get<ScrollView>("listPanel").scrollToStart();
    if (!reward.lists.empty()) guide().setGuideStatus(GuideStatus::SHOW_REWARD);
}

bool ShowRewardController::showAmounts(const ResourceChange& gets) {
    Node* const line = common::showGains(
        view().get("pointvalue"),
        {{ITEM_COIN_ID, gets.zcoin}, {ITEM_EXP_ID, gets.roleexp}, {PET_EXP_ID, gets.petexp}});
    // A null line means there is no amount to show, and hides the whole node.
    view().get("pointNode").setVisible(line);
    if (line) line->setY(-2);
    return line;
}

double ShowRewardController::showItems(const std::vector<RewardEntry>& entries) {
    // Rounds up: 8 entries make one row, 9 make two, and none make zero, which leaves the list
    // without height.
    const int count = int(entries.size()), rows = (count + COLUMNS - 1) / COLUMNS;
    auto& list = view().get<ScrollView>("listPanel");
    // The visible height stops at 2.5 rows while the inner size holds them all. Three rows give a
    // window of 250 over 300 and can be scrolled; two give 200 and need neither touch nor
    // clipping.
    list.setSize({list.width(), CELL * std::min<double>(rows, MOST_ROWS)});
    list.setInnerSize({list.width(), CELL * rows});
    list.setTouch(rows > MOST_ROWS);
    list.setClip(rows > MOST_ROWS);

    Node& table = view().get("tableNode");
    table.removeChildren();
    // Centres a row that isn't full: three cells start at (width - 300) / 2. From eight on, the
    // full row is centred.
    table.setPosition((list.width() - CELL * std::min(count, COLUMNS)) / 2, 0);
    for (int i = 0; i < count; ++i) {
        const int column = i % COLUMNS, row = i / COLUMNS;
        const auto cell = make<ShowRewardItem>(entries[i]);
        // Cells are placed by their middle, and y grows upwards, so the first row gets the largest
        // y. With two rows the first lies at 150 and the second at 50.
        cell->setPosition((column + 0.5) * CELL, (rows - row - 0.5) * CELL);
        table.add(cell);
        cell->show({}, false);
    }
    return list.height();
}

void ShowRewardController::confirm() {
    if (waiting_.empty()) return close();
    const auto self = shared(this);  // the callback may close every screen
    // The entry stays in the queue while its callback runs. A reward that arrives during the call
    // is thus second in line; init doesn't draw it, and it is presented below after the pop.
    callBack(std::exchange(waiting_.front().callback, nullptr));
    waiting_.pop_front();
    if (waiting_.empty())
        close();
    else
        present(waiting_.front().reward);
}

Controller::GuideButton ShowRewardController::getGuideButton(std::string_view name) {
    if (name == "ok") return {&view(), &view().get("okButton")};
    return {};
}

}  // namespace game::story
