/*
 * Fills the header that several growth panels share, from the hero's record and his table row.
 * headerOf() makes it once, the constructor puts the badges in, and updateUI() then changes those
 * in place, which keeps it fit for the repeated steps of a held button. The experience bar can
 * also be set apart from the record; showExp() brings it back.
 */
#include "app/module/heroes/character/foster/MainData.h"

#include <cmath>

#include "app/config/heroes/Character.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/figures/RoleAniWithEff.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/module/heroes/character/panel/BaseInfoUI.h"
#include "app/services/heroes/LevelTexts.h"
#include "engine/ui/Bar.h"

namespace game::character {

using namespace engine;
using namespace common;

// updateUI() uses the job mark and the stars without a check, so both have to be added here.
MainData::MainData() : View("View/PetUI/Foster/MainData.csb") {
    get("n_job_mark").add(make<JobUI>(Job::GENERAL));
    get("n_stars").add(make<StarUI>(StarOptions{.margin = 32}));
    click("b_rule", [] { ixo.game->openUI(SKILL_MARK_RULE); });
}

void MainData::updateUI(int64_t rid) {
    const CharacterRecord* hero = getBaseData(rid);
    const CharacterRow* row = getCharacterRow(rid);
    // Without a record or a row the header keeps what it showed before.
    if (!hero || !row) return;

    // The text is written first, because "n_exp" is placed by the label's new width: a label at x
    // 40 that is 70 wide puts it at 125.
    const Node& level = write(*this, "t_level", getShowLv(*hero, LvStyle::FULL), 85);
    get("n_exp").setX(level.position().x + level.width() + 15);
    showExp(rid);

    auto& name = get<Label>("t_hero");
    showQualityName(name, *hero);
    // Comes before the job mark is placed, as that stands 15 left of the name's final box.
    shrinkTo(name, 240);
    childOf<JobUI>(get("n_job_mark"))->updateUI(row->Job_Type);
    get("n_job_mark").setX(name.boundingBox().x - 15);

    powerIn(get("n_pow"), {.tp = isLeader(rid) ? PowKind::LEADER : PowKind::PET, .rid = rid},
            {PowAlign::LEFT, 10});
    showFigure(rid);
    childOf<StarUI>(get("n_stars"))->updateUI(hero->star);
    showAptitude(get("n_aptitude"), rid);

    std::vector<AttributeLine> lines;
    for (const AttrAmount& amount : mainAttributes(*hero)) {
        const std::string title = attributeName(amount.id);
        // An attribute without a name gets the word for life. Values are rounded to the nearest
        // whole number, 1234.5 to 1235.
        lines.push_back({title.empty() ? ixo.text("foster.life_word") : title,
                         std::to_string(std::llround(amount.value))});
    }
    showAttributes(get("n_attributes"), lines, {.columns = 2, .lineHeight = 27, .fontSize = 18});
}

void MainData::showExp(int64_t rid) {
    const CharacterRecord& hero = *getBaseData(rid);
    const int64_t needed = getExpCfg(hero).NEXT_LEVEL;
    // Negative experience means no progress to show: a need of 0 makes the bar full, and the label
    // is hidden.
    showShare(get("loadingbar"), hero.exp, hero.exp < 0 ? 0 : needed);
    write(
        *this, "t_exp",
        ixo.text("common.exp_word") + " " + std::to_string(hero.exp) + "/" + std::to_string(needed))
        .setVisible(hero.exp >= 0);
}

void MainData::showFigure(int64_t rid) {
    Node& stand = get("n_maindata_role");
    // LEADER only stands for him, so his look is found by the character id in his record; a pet's
    // `rid` serves as it is.
    const CharacterLook look = isLeader(rid) ? ownLook(getBaseData(rid)->id) : ownLook(rid);
    auto* figure = childOf<RoleAniWithEff>(stand);
    if (!figure) return stand.add(make<RoleAniWithEff>(look));
    // A held button fills the panel twice a second; the figure shouldn't start over each time.
    if (!figure->data().looksLike(look)) figure->update(look);
}

void MainData::setBarPercent(double percent) { get<Bar>("loadingbar").setPercent(percent); }

double MainData::getBarPercent() const { return get<Bar>("loadingbar").percent(); }

MainData& headerOf(View& panel) {
    Node& holder = panel.get("n_maindata");
    if (!childOf<MainData>(holder)) holder.add(make<MainData>());
    return *childOf<MainData>(holder);
}

}  // namespace game::character
