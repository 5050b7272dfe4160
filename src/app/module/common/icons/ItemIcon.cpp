/*
 * Shows an item's record as a picture with frame, effect, count, level and stars. `sync` first
 * passes the record through `disguise`, which swaps a job's chest for its content, and then sets
 * each mark and stores the picture's path in `file_` for `pictureFile`. The record itself keeps
 * the chest's id, so the content can be worked out anew when the leader's job changes. For that,
 * `followJob` listens to the event while a chest is shown, and `entered` catches up after an
 * absence.
 */
#include "app/module/common/icons/ItemIcon.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/components/Marks.h"
#include "app/config/Folders.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/text/FormatText.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/module/common/icons/EquipLook.h"
#include "app/module/common/tips/ItemTips.h"
#include "engine/anim/FlipBook.h"
#include "engine/text/DigitStrip.h"
#include "engine/ui/Bar.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double DIGITS_SCALE = 0.8;

bool isFragment(const ItemRow* row) {
    if (!row) return false;
    // `ITEM_CHIP_ALL` is of the fragment kind but has no single whole to show, so it keeps its own
    // picture and gets no fragment mark.
    if (row->KIND == ItemKind::PET_FRAGMENT) return row->ID != ITEM_CHIP_ALL;
    return row->KIND == ItemKind::EQUIP_FRAGMENT || row->KIND == ItemKind::CARD_FRAGMENT;
}

std::string pictureOf(int64_t id, const ItemRow* row) {
    const char* folder = ITEM_PATH;
    if (isFragment(row)) {
        if (row->KIND == ItemKind::PET_FRAGMENT) folder = HEAD_PATH;
        // The leader's chip takes the picture of the current leader, other fragments that of the
        // whole named by `C_ID`. Only pet fragments use the folder of heads.
        id = id == ITEM_CHIP_LEADER ? ixo.user->leader.id : row->C_ID;
    }
    return folder + std::to_string(id) + ".png";
}

}  // namespace

IconData disguise(IconData data) {
    if (!isJobChest(data.id)) return data;
    const auto* leader = ixo.data->find<CharacterRow>(ixo.user->leader.id);
    // An absent count goes in as 0, and a leader without a table row counts as `GENERAL`. Just the
    // id and count are replaced; a quality, level or star in the record stays.
    const ItemCount inside = shownItem(*ixo.data, {data.id, data.num.value_or(0)},
                                       leader ? leader->Job_Type : Job::GENERAL);
    data.id = inside.id;
    data.num = inside.count;
    return data;
}

std::string itemPicture(int64_t id) { return pictureOf(id, ixo.data->find<ItemRow>(id)); }

std::string itemName(int64_t id) {
    const TextId name = getItemConfig(*ixo.data, disguise({.id = id}).id).name();
    return name ? ixo.string(name) : "";
}

ItemIcon::ItemIcon(IconOptions options)
    : BaseIcon({"View/Common/ItemIcon.csb"}, std::move(options)),
      num_(&get<DigitStrip>("num")),
      level_(&get<DigitStrip>("lvl")),
      effect_(&get("effect")),
      fragment_(&get("frag")),
      stars_(&get("panel.stars")) {}

// ---- the marks ---------------------------------------------------------------------------------

void ItemIcon::sync(const IconData& data) {
    const IconData shown = disguise(data);
    const ItemConfig config = getItemConfig(*ixo.data, shown.id);
    // Must be set here, as the picture's file is asked for after `sync`.
    file_ = pictureOf(shown.id, config.item);
    fragment_->setVisible(isFragment(config.item));
    setNum(shown.num);
    showLevel(shown.level);
    showStars(shown.star);
    if (shown.empty()) {
        setFrame(emptySlot(options().itemType));
        showEffect(0);
    } else {
        // A quality given in the record wins over the one in the tables.
        showGrade(shown.quality.value_or(config.quality()));
    }
    // Asks about the record's own id, since `shown` no longer has the chest's. Going from one
    // chest to another keeps the listener as it is.
    if (followsJob_ != isJobChest(data.id)) followJob();
}

void ItemIcon::showGrade(int grade) {
    setFrame(gradeFrame(grade));
    showEffect(showsBg() ? grade : 0);
}

void ItemIcon::showEffect(int grade) {
    const char* const shine = build.LOW_SWITCH ? nullptr : shineOf(grade);
    // Comparing pointers is enough, as `shineOf` returns literals, each from a single place. An
    // unchanged effect plays on instead of starting again.
    if (std::exchange(effectFile_, shine) == shine) return;
    effect_->removeChildren();
    if (shine)
        ex::effect(op().file(formatText("View/Common/{1}/{1}.gaf", shine))
                       .loop(true)
                       .additive(true)
                       .pos(52, 52)
                       .to(*effect_));
}

void ItemIcon::setNum(std::optional<int64_t> num) {
    num_->setVisible(num && (*num > 0 || options().showZero));
    if (!num_->visible()) return;
    // Its x is the room it has: at x 84 a number 120 wide gets scale 0.7, while one 100 wide keeps
    // 0.8.
    num_->setText(std::to_string(*num));
    // From seven digits on it would reach into the icon beside it, and both would read as one.
    num_->setScale(std::min(DIGITS_SCALE, num_->position().x / num_->width()));
}

void ItemIcon::showLevel(std::optional<int> level) {
    level_->setVisible(options().showLevel && level);
    if (level_->visible()) level_->setText(":" + std::to_string(*level));
}

void ItemIcon::showStars(std::optional<int> star) {
    stars_->setVisible(options().showStars && star);
    if (!stars_->visible()) return;
    showEquipStars(stars_->get<Bar>("pcs"), stars_->get<Sprite>("pcs_bg"), *star);
}

void ItemIcon::setPlusBg(bool plus) {
    Node& holder = get("plus");
    // Leaves a plus that already shows alone, so that a repeated call neither adds a second one
    // nor restarts it.
    if (holder.visible() == plus) return;
    holder.setVisible(plus);
    holder.removeChildren();
    if (plus) component::addPlus(holder);
}

void ItemIcon::setGot(bool got) { get("got").setVisible(got); }

void ItemIcon::setGray(bool gray) {
    if (gray == this->gray()) return;
    BaseIcon::setGray(gray);
    // Hides the holder, not the effect in it, so `showEffect` can change the effect of a grey icon
    // without it showing.
    effect_->setVisible(!gray);
}

std::string ItemIcon::debugName() const {
    const std::string name = itemName(record().id);
    return name.empty() ? std::to_string(record().id) : name;
}

// ---- a job's chest -----------------------------------------------------------------------------

void ItemIcon::followJob() {
    followsJob_ = isJobChest(record().id);
    // Outside the scene only the flag is kept; `entered` registers later.
    if (!inScene()) return;
    // Removing the old listener first leaves at most one for this icon.
    ixo.evt->unregist(this, CHANGE_JOB_SUCCESS);
    if (followsJob_) ixo.evt->regist(this, CHANGE_JOB_SUCCESS, [this] { refill(); });
}

void ItemIcon::entered() {
    BaseIcon::entered();
    if (!followsJob_) return;
    refill();  // the calling may have changed while it was away
    // Needed although `refill` ran: `sync` calls this only when the flag changes, and here it is
    // already set.
    followJob();
}

// ---- touches -----------------------------------------------------------------------------------

void ItemIcon::bindTouch() {
    if (options().showDrop)
        setShowDrop();
    else
        BaseIcon::bindTouch();
}

void ItemIcon::setShowDrop(std::optional<int64_t> count) {
    // The record is read at the tap, so the screen opens for what the icon shows by then; an empty
    // icon does nothing.
    onClick([this, count] {
        if (!record().empty()) ixo.game->openUI(DROP_DETAIL, {disguise(record()), count});
    });
}

std::shared_ptr<BaseTip> ItemIcon::tip(std::function<void()> onBuy) const {
    return createItemTip({disguise(record()), std::move(onBuy)});
}

}  // namespace game::common
