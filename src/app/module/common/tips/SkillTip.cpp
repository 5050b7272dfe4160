/*
 * Shows a skill as one character has it. sync() looks up the learned skill and its level, builds
 * the description from the values at that level, then adds the line on when the skill opens and
 * the rows of star effects. The star rows come last, because their place depends on the height of
 * the description. An id without a row still gives a tip, with the bare id as its description.
 */
#include "app/module/common/tips/SkillTip.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/battle/Skill.h"
#include "app/config/battle/SkillRules.h"
#include "app/config/table/Tables.h"
#include "app/extension/ui/RichText.h"
#include "app/extension/ui/StringUtils.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/StarRow.h"
#include "app/services/heroes/SkillManager.h"
#include "engine/text/Label.h"

namespace game::common {

using namespace engine;

namespace {

constexpr int STAR_ROWS = 3;
constexpr double STAR_ROW_HEIGHT = 90, STAR_TEXT_WIDTH = 325, STAR_GAP = 10;

/// "14% + 30", or nothing for an effect that is worth nothing.
void addEffect(std::vector<std::string>& texts, double percent, double amount) {
    // An effect worth nothing adds no entry at all, so the next effect moves up to its place among
    // the values.
    if (percent > 0 && amount > 0)
        texts.push_back(ixo.text("goods.skill_percent_and_amount", percent, amount));
    else if (percent > 0)
        texts.push_back(ixo.text("goods.skill_percent", percent));
    else if (amount > 0)
        texts.push_back(ixo.text("goods.skill_amount", amount));
}

}  // namespace

std::string skillDescription(int64_t skill, int64_t character, int level, Color color,
                             double size) {
    const SkillValues v = skill::getSkillAttri(skill, character);
    // Level 1 has the base values, and each further level adds the growth once. At level 3 a base
    // of 10% growing by 2 and an amount of 20 growing by 5 give 14% and 30.
    const int grown = level - 1;
    std::vector<std::string> effects;
    addEffect(effects, v.bp + grown * v.gp, v.ba + grown * v.ga);
    addEffect(effects, v.ebp + grown * v.egp, v.eba + grown * v.ega);
    return str::add({.str = skill::getSkillDes(skill),
                     .value = {effects.begin(), effects.end()},
                     .size = size,
                     .color = color});
}

SkillTip::SkillTip(TipContent content)
    : BaseTip("View/Common/SkillTip.csb", 140, std::move(content)) {}

void SkillTip::sync(const IconData& data) {
    skillIconIn(get("icon"), {data});
    const auto* row = ixo.data->find<SkillRow>(data.id);
    const Learned* learned = row ? skill::getSkill(data.id, data.rid) : nullptr;
    // A skill that is not learned is described as at level 1.
    const int level = learned ? learned->level : 1;
    setName(row ? skill::getSkillCName(data.id) + " " + ixo.text("common.short_level", level) : "");
    setType(row ? skill::getSkillTypeCName(data.id) : "");
    setDescription(row ? skillDescription(data.id, data.rid, level, BROWN)
                       : described(std::to_string(data.id)));
    showUnlock(row ? row->Skill_Star : 0, learned);

    const CharacterRecord* owner = getBaseData(data.rid);
    // Without a record of the character no star counts as reached.
    showStarEffects(row, owner ? owner->star : 0);
}

void SkillTip::showUnlock(int opensAt, bool learned) {
    auto& line = get<Label>("Text_4");
    // Two ranges share opensAt: below SKILL_STAR_LEVELS it is a star, above it a level counted
    // from there, so SKILL_STAR_LEVELS + 5 means level 5. Zero and the border itself show no line,
    // nor does a learned skill.
    line.setVisible(opensAt != 0 && opensAt != SKILL_STAR_LEVELS && !learned);
    line.setText(opensAt > SKILL_STAR_LEVELS
                     ? ixo.text("goods.skill_opens_at_level", opensAt - SKILL_STAR_LEVELS)
                     : ixo.text("goods.skill_opens_at_star", opensAt));
}

void SkillTip::showStarEffects(const SkillRow* skill, int stars) {
    // Capped at the rows of the layout; a null skill gives 0, so the loop hides each row before
    // the skill is used.
    const int effects = skill ? std::min<int>(skill->Extra_Dsr.size(), STAR_ROWS) : 0;
    get("txt_c").setVisible(effects > 0);
    for (int i = 0; i < STAR_ROWS; ++i) {
        Node& row = get("n_star_" + std::to_string(i + 1));
        row.setVisible(i < effects);
        if (!row.visible()) continue;
        const StarText& effect = skill->Extra_Dsr[i];
        const bool reached = effect.star <= stars;
        textIn(row,
               str::replaceColor(skill::starEffect(*skill, effect), 16,
                                 reached ? Color{60, 255, 60} : WHITE),
               STAR_TEXT_WIDTH);
        Node& needed = row.get("needed");
        // The star row is made once and reused when the tip is filled again.
        if (needed.children().empty())
            needed.add(make<StarRow>(StarRowOptions{.scale = 0.5, .step = 20, .align = 0}));
        // Capped at what the effect needs: an owner with 6 stars passes 5 of 5, one with 3 stars
        // passes 3 of 5.
        childOf<StarRow>(needed)->setStars(std::min(stars, effect.star), effect.star);
    }
    // Room for the visible rows alone: two effects add 2 * 90 = 180.
    fit(effects * STAR_ROW_HEIGHT);
    get("n_star").setY(-descriptionHeight() - STAR_GAP);
}

}  // namespace game::common
