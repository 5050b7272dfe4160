/*
 * Fills a large card picture from a record: the quality picture follows the grade in the card's
 * table row, the level and count come from the record itself. On a level-up a flash starts first,
 * and shortly after it the card takes the grown record; a large label then pops in place of the
 * level digits.
 */
#include "app/module/common/icons/EquipCard.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/module/common/icons/ItemIcon.h"
#include "engine/anim/FlipBook.h"
#include "engine/base/Errors.h"
#include "engine/text/DigitStrip.h"

namespace game::common {

using namespace engine;

namespace {

constexpr double FLASH_SCALE = 2, GROWS_AFTER = 0.2, POP = 0.1;

}  // namespace

EquipCard::EquipCard(IconOptions options)
    : BaseIcon({"View/Common/EquipCard.csb", "Icon/Card/180010001.png"}, std::move(options)) {}

void EquipCard::sync(const IconData& data) {
    const auto* row = ixo.data->find<CardRow>(data.id);
    auto& quality = get<Sprite>("quality");
    quality.setVisible(!data.empty());
    // The clamp keeps the file number within 1 to 7 whatever the table holds; without a row it is
    // 1.
    quality.setPicture(pictureIn("View/Common/card/equip/common_card_equip_",
                                 row ? std::clamp(row->Grade, 1, 7) : 1));

    const int level = data.level.value_or(0);
    get("lv_flag").setVisible(level > 0);
    get<DigitStrip>("card_lv").setText(":" + std::to_string(level));

    auto& count = get<Label>("lab_card_count");
    // An absent `num` compares as less than 0, so the optional is read below only when it holds a
    // value.
    count.setVisible(data.num > 0);
    if (count.visible()) count.setText(ixo.text("common.times_sign") + std::to_string(*data.num));
}

void EquipCard::playLvUpEffect(IconData grown, std::function<void()> done) {
    stopActions();
    const auto flash = ex::effect(
        op().file("View/Equip/5050041/5050041.gaf").scale(FLASH_SCALE).autoRemoveOnFinish(true));
    // Shifts the flash by half its drawn size to centre it on the card's anchor: 100 wide at scale
    // 2, it moves 100 to the left.
    flash->setPosition(width() * anchor().x - flash->width() * FLASH_SCALE / 2,
                       height() * anchor().y + flash->height() * FLASH_SCALE / 2);
    add(flash);
    after(GROWS_AFTER, [this, grown = std::move(grown), done = std::move(done)] {
        // The record must change first, since `popLevel` reads the new level from it; `done` is
        // called without waiting for the pop to end.
        setData(grown);
        popLevel();
        callBack(done);
    });
}

void EquipCard::popLevel() {
    Node& digits = get("card_lv");
    digits.setVisible(false);
    const auto level = ex::label(op().str("+" + std::to_string(record().level.value_or(0)))
                                     .fontSize(40)
                                     .outline({.size = 3, .color = {255, 255, 0}})
                                     .anchor(CENTER)
                                     .pos(55, 360)
                                     .to(*this));
    // Grows to 1.5 and back in 0.2 s in all; the digits return before `removeSelf`, which takes
    // away the label that runs these steps.
    level->run(act::sequence(act::scaleTo(POP, 1.5), act::scaleTo(POP, 1),
                             act::call([&digits] { digits.setVisible(true); }), act::removeSelf()));
}

void EquipCard::setGray(bool gray) {
    BaseIcon::setGray(gray);
    setGrayed(get("quality"), gray);
}

std::string EquipCard::pictureFile() const {
    return pictureIn(std::string(ICON_PATH) + "Card/", record().id);
}

std::string EquipCard::debugName() const { return itemName(record().id); }

}  // namespace game::common
