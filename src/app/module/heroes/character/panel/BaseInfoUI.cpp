/*
 * Builds the line that names one of the player's heroes, and the strip that centres this line
 * above stars and power. FosterBaseUI looks the hero up, passes the rid on to its BaseInfoUI and
 * then shifts it by the length that results. A rid without a record leaves both as they were.
 */
#include "app/module/heroes/character/panel/BaseInfoUI.h"

#include "app/config/heroes/Character.h"
#include "app/extension/Ex.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/heroes/QualityManager.h"

namespace game::character {

using namespace engine;
using namespace common;

void setQualityColor(Label& label, int quality) {
    label.setTextColor(qua::getColorRGB(quality));
    label.setOutline(BLACK, 1);
}

void showQualityName(Label& label, const CharacterRecord& hero) {
    label.setText(getRoleName(hero.id) + qua::getCQua(hero.evolve));
    setQualityColor(label, hero.evolve);
}

BaseInfoUI::BaseInfoUI() {
    const ex::Op words = op().anchor(LEFT_CENTER).outline({1, BLACK}).to(*this);
    ex::set(*make<JobUI>(Job::GENERAL), op().name("job").scale(0.8).to(*this));
    ex::label(words.with(op().name("level").fontSize(20).x(20)));
    ex::label(words.with(op().name("name").fontSize(18)));
}

void BaseInfoUI::updateUI(int64_t rid) {
    const CharacterRecord* hero = getBaseData(rid);
    if (!hero) return;
    // The row can be missing although the record exists; the badge then falls back to GENERAL.
    const CharacterRow* row = getCharacterRow(rid);
    get<JobUI>("job").updateUI(row ? row->Job_Type : Job::GENERAL);
    // The level is written first because the name begins 8 after its right edge: a level at x 20
    // that is 40 wide puts the name at 68.
    auto& level = ex::set(get<Label>("level"), op().str(getShowLv(*hero, LvStyle::FULL)));
    showQualityName(get<Label>("name"), *hero);
    get("name").setX(level.boundingBox().x + level.width() + 8);
}

// The name is anchored at its left, so its x plus its width is the right end: 68 and a width of
// 100 give 168.
double BaseInfoUI::getLength() const { return get("name").position().x + get("name").width(); }

FosterBaseUI::FosterBaseUI() : View("View/Common/Foster/FosterBaseUI.csb") {
    get("base").add(make<BaseInfoUI>());
    get("n_star").add(make<StarUI>(StarOptions{.margin = 30, .horizontal = true}));
}

void FosterBaseUI::updateUI(int64_t rid) {
    const CharacterRecord* hero = getBaseData(rid);
    if (!hero) return;
    BaseInfoUI& line = *childOf<BaseInfoUI>(get("base"));
    line.updateUI(rid);
    // Has to follow updateUI, which settles the length; a length of 168 moves the line to -84.
    line.setX(-line.getLength() / 2);
    childOf<StarUI>(get("n_star"))->updateUI(hero->star);
    powerIn(get("n_pow"), {.tp = isLeader(rid) ? PowKind::LEADER : PowKind::PET, .rid = rid},
            {PowAlign::CENTERED, 10});
}

}  // namespace game::character
