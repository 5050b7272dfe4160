/*
 * Draws two gallery pages: one with icons of items, heroes, skills and equipment cards, the other
 * with rewards, prices, materials and attributes. Both call useGame first, because the code below
 * reads tables and the player through ixo. Sections are placed by hand in root's coordinates, and
 * root keeps the nodes. The goods page also changes the shared player, whose coins and items stay
 * changed for pages shown later.
 */
#include "app/Registry.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/ItemListData.h"
#include "app/module/common/goods/AmountStepper.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/goods/MaterialRow.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/icons/StarRow.h"
#include "app/services/heroes/SkillManager.h"
#include "tests/app/gallery/GameServices.h"
#include "tests/gallery/Gallery.h"

using namespace game;
using namespace game::common;

namespace gallery {

namespace {

// Table ids that both pages share. Others are derived from them: the fragment and the skills from
// PET, and a second card as CARD + 8, so a new value needs rows for those too.
constexpr int64_t HAT = 171300003, POTION = 164010024, PET = 10050001, CARD = 180010001;

/// A dark box by its bottom left corner, as a layout would have it.
Node& holder(Node& root, double x, double y, double width, double height) {
    // Hands out a plain reference, which holds only as long as root keeps the sprite.
    return *ex::sprite(op().img("Common/bg/common_bg_well.png")
                           .scale9Enabled(true)
                           .size(width, height)
                           .anchor(LEFT_BOTTOM)
                           .pos(x, y)
                           .to(root));
}

/// Places side by side.
std::function<ex::Op()> placesIn(Node& root, double y) {
    // The lambda carries its own x and moves it before use, so calls give 65, 165, 265 and so on.
    // It holds root by reference and must not outlive it.
    return [&root, y, x = -35.0]() mutable { return op().pos(x += 100, y).to(root); };
}

void items(Node& root) {
    caption(root, "createItemIcon, itemIconIn: grades, fragment, level and stars", 20, 630);
    auto next = placesIn(root, 555);
    for (int grade = 1; grade <= 7; ++grade)
        createItemIcon(
            {.data = {.id = POTION, .num = grade * 9, .quality = grade}, .enableTipOnIcon = true},
            next());
    // The fragment has an id of its own, worked out from the pet's id.
    createItemIcon({.data = {.id = petFragment(PET), .num = 30}, .enableTipOnIcon = true}, next());
    for (const int star : {4, 15, 32})
        createItemIcon(
            {.data = {.id = HAT, .level = 12, .star = star}, .showStars = true, .showLevel = true},
            next());

    caption(root, "selected, grey, got, no frame; empty slots, one with a plus", 20, 500);
    // A new function starts again at 65; going on with the old one would place this row beyond the
    // eleven icons above.
    next = placesIn(root, 425);
    createItemIcon({{.id = ITEM_COIN_ID, .num = 12500000}}, next())->select();
    createItemIcon({{.id = HAT}}, next())->setGray(true);
    createItemIcon({{.id = CARD}}, next())->setGot(true);
    createItemIcon({.data = {.id = ITEM_DIAMOND_ID}, .hideBg = true}, next());
    // Empty slots need showBgIfNoData, as there is no record to draw. Seats 1 to 7 each pass their
    // number as itemType, and only seat 5 gets the plus.
    for (int seat = 1; seat <= 7; ++seat)
        createItemIcon({.showBgIfNoData = true, .itemType = seat}, next())->setPlusBg(seat == 5);
}

void heroes(Node& root) {
    caption(root, "createCharIcon: plain, in the team, chosen, dead, grey", 20, 365);
    auto next = placesIn(root, 290);
    createCharIcon({.data = {.id = PET}, .enableTipOnIcon = true}, next());
    createCharIcon({{.id = PET, .level = 35, .star = 3, .qua = 4, .inTeam = true}}, next());
    createCharIcon({{.id = PET, .level = 135, .star = 7, .qua = 21, .chose = true}}, next());
    createCharIcon({{.id = PET, .level = 60, .star = 5, .qua = 11}}, next())->setIsDead(true);
    createCharIcon({{.id = PET, .star = 2, .qua = 7}}, next())->setGray(true, true);

    caption(root, "createSkillIcon, locked; TalentIcon; StarRow", 20, 225);
    next = placesIn(root, 150);
    // The calls to at() throw if the pet has fewer than two skills, so PET must be one with at
    // least two.
    const std::vector<int64_t> skills = skill::getSkillList(PET);
    createSkillIcon({.data = {.id = skills.at(0), .rid = PET}, .enableTipOnIcon = true}, next());
    createSkillIcon({{.id = skills.at(1)}}, next())->setLock(true);
    // Takes whichever talent comes first in the table, so the page depends on no particular talent
    // id, only on the table having a row.
    createIcon<TalentIcon>({{.id = ixo.data->all<TalentRow>()[0].Talent_ID}}, next());
    put(root, make<StarRow>(), 420, 150)->setStars(3, 5);
}

void cards(Node& root) {
    caption(root, "createEquipCard: a tap makes it grow; checked; empty", 580, 365);
    const auto card = createEquipCard({{.id = CARD, .num = 3, .level = 2}},
                                      op().pos(670, 200).scale(0.62).to(root));
    // The handler lives in the card, so it captures a bare pointer; an owning one would keep the
    // card alive through itself. The level is read at the tap, not when the page is built: a
    // record at level 2 plays the effect for level 3.
    card->onClick([card = card.get()] {
        card->playLvUpEffect({.id = CARD, .level = *card->record().level + 1});
    });
    createEquipCard({{.id = CARD + 8}}, op().pos(850, 200).scale(0.62).to(root))->check();
    createEquipCard({.showBgIfNoData = true}, op().pos(1030, 200).scale(0.62).to(root))
        ->pt()
        .setVisible(true);
}

const Page ICONS("icons", [](Node& root) {
    useGame();
    items(root);
    heroes(root);
    cards(root);
});

void rewards(Node& root) {
    // Three fixed entries and the sixteen ids from 164010009 to 164010024 make 19 rewards. The
    // amount stays between 1 and 9: the first of these ids leaves 3 when divided by 9 and gets 4.
    std::vector<IconData> many{{.id = PET}, {.id = HAT}, {.id = CARD}};
    for (int64_t id = 164010009; id <= 164010024; ++id) many.push_back({id, id % 9 + 1});
    const std::vector few(many.begin(), many.begin() + 3);

    caption(root, "rewardsIn: a row, with empty slots, too long, a grid", 20, 630);
    rewardsIn(holder(root, 20, 500, 520, 100), few);
    // Three rewards with least at 5 leave two slots empty.
    rewardsIn(holder(root, 20, 390, 520, 100), few, {.align = LEFT_CENTER, .least = 5});
    rewardsIn(holder(root, 20, 280, 520, 100), many, {.scale = 0.8});
    // In five columns, 19 rewards fill three rows and put four in the last.
    rewardsIn(holder(root, 20, 40, 520, 230), many, {.columns = 5});
}

void prices(Node& root) {
    // The purse and the bag are filled before anything is drawn, since the widgets compare against
    // them: 52000 coins cover the price of 12000, and 7 potions cover the 5 that materialsIn asks
    // for.
    ixo.user->role.zcoin = 52000;
    ixo.user->items.addItem({POTION, 7});
    caption(root, "priceIn: enough, too dear, what is owned; hasNeeds", 590, 630);
    const auto spot = [&](double x) -> Node& { return *ex::node(op().pos(x, 580).to(root)); };
    priceIn(spot(590), {ITEM_COIN_ID, 12000});
    priceIn(spot(730), {ITEM_DIAMOND_ID, 300});
    priceIn(spot(850), {ITEM_COIN_ID}, {.compact = true, .owned = true});
    ex::richLabel(op().str(hasNeeds(3, 12)).fontSize(22).anchor(CENTER).to(spot(1020)));

    caption(root, "materialsIn", 590, 540);
    materialsIn(holder(root, 590, 390, 520, 120), {{POTION, 5}, {163010007, 20}, {HAT, 1}},
                {.plus = true});

    caption(root, "AmountStepper", 590, 375);
    put(root, make<AmountStepper>(), 850, 315)->setRange(99, 12);

    caption(root, "showAttributes: two columns; now and next", 590, 270);
    const auto now = getEquipAttributes(*ixo.data, HAT),
               next = getEquipAttributes(*ixo.data, HAT, 5);
    // Insets the text within its box, 20 at each side and 8 above and below: a box of 520 by 80
    // leaves 480 by 64.
    const auto sheet = [&](double y, double height) -> Node& {
        return *ex::node(
            op().size(480, height - 16).pos(20, 8).to(holder(root, 590, y, 520, height)));
    };
    showAttributes(sheet(160, 80), attributeLines(now), {.columns = 2});
    showAttributes(sheet(40, 112), attributeLines(now, next));
}

const Page GOODS("goods", [](Node& root) {
    useGame();
    rewards(root);
    prices(root);
});

}  // namespace

}  // namespace gallery
