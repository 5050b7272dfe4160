/*
 * Fills two popups from the config tables, one for a single star of a hero and one for a kind of
 * awakening. Each init reads the options it was opened with, returns early when its hero can't be
 * found, and brings the given star or kind into range before using it as an index. The star popup
 * then writes growth, the star's own words and the skill change in turn, and its last step depends
 * on what the skill step left visible. The awakening popup multiplies the gains in the config by
 * the hero's level.
 */
#include "app/module/heroes/character/foster/star/StarPopups.h"

#include <algorithm>
#include <numeric>

#include "app/config/Folders.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/heroes/growth/Star_Dsr.h"
#include "app/config/heroes/growth/Wakeup.h"
#include "app/config/table/Tables.h"
#include "app/extension/ui/StringUtils.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/services/heroes/SkillManager.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

/// What a level adds to a nature at so many stars; nothing without a star.
double natureGrowth(const CharacterRow& character, size_t nature, int star) {
    // The factor counts in ten-thousandths: a growth of 20 with a factor of 12000 gives 24. Star 0
    // is a valid question, which showNatures asks for the state before star 1.
    return star < 1 ? 0 : character.Nature_Grow[nature] * starFactor(character, star) / 10000;
}

// Measures the box of the earlier node, so that node's text must be written first. A box at x 40
// that is 60 wide puts the node at 110.
void putBehind(Node& node, const Node& before) {
    node.setX(before.boundingBox().x + before.boundingBox().width + 10);
}

}  // namespace

void StarDesPop::init() {
    const StarDesOptions& options = arguments(STAR_DES_POP);
    const CharacterRow* character = getCharacterRow(options.rid);
    if (!character) return;
    // Keeps star - 1 usable both as an index into the texts and as the star before.
    const int star = std::clamp(options.star, 1, MAX_STAR);
    write(view(), "t_title", ixo.text("foster.star_number", star));
    showNatures(*character, star);

    const Star_DsrRow* texts = ixo.data->find<Star_DsrRow>(character->ID);
    const bool told = texts && !texts->Inner_Dsr.empty();
    for (const char* part : {"s_title_2", "t_equ_des"}) view().get(part).setVisible(told);
    // The heading depends on there being any texts, the words on there being one for this star.
    // With three texts and star 5 the heading shows above an empty text.
    const bool known = told && star <= std::ssize(texts->Inner_Dsr);
    writeRich(view().get("t_equ_des"),
              known ? str::replaceColor(ixo.string(texts->Inner_Dsr[size_t(star) - 1]), 18) : "",
              true);
    showSkill(character->ID, star);
    // Reads the visibility that showSkill has just set, so it has to come after that call.
    view().get("t_no_skill").setVisible(!view().get("n_skill_section").visible());
}

void StarDesPop::showNatures(const CharacterRow& character, int star) {
    for (size_t nature = 0; nature < character.Nature_Grow.size(); ++nature) {
        const std::string number = std::to_string(nature + 1);
        const double before = natureGrowth(character, nature, star - 1);
        write(view(), "t_nature_" + number, attributeTitleOf(int(nature) + 1), 130);
        // At star 1 the value before is 0 and its text is left empty, so the new value moves up
        // behind an empty label.
        const Node& old =
            write(view(), "t_before_" + number,
                  before > 0 ? ixo.text("foster.value_before", formatText("%.2f", before)) : "");
        putBehind(write(view(), "t_after_" + number,
                        formatText("%.2f", natureGrowth(character, nature, star))),
                  old);
    }
}

// Hides the section first and shows it again at the first skill that has a text for this star,
// then returns; later skills aren't looked at. Without a match the section stays hidden, which
// init takes as the sign to show t_no_skill.
void StarDesPop::showSkill(int64_t character, int star) {
    Node& section = view().get("n_skill_section");
    section.setVisible(false);
    for (const int64_t id : skill::getSkillList(character)) {
        const SkillRow& skill = getSkillCfg(*ixo.data, id);
        const auto extra = std::ranges::find(skill.Extra_Dsr, star, &StarText::star);
        if (extra == skill.Extra_Dsr.end()) continue;
        section.setVisible(true);
        skillIconIn(view().get("n_skill"), {{.id = id, .rid = character}});
        write(view(), "t_skill_name", skill::getSkillCName(id));
        return writeRich(view().get("t_skill_des"),
                         str::replaceColor(skill::starEffect(skill, *extra), 18));
    }
}

void AwakePop::init() {
    constexpr int LINES = 3;
    const AwakeAttriOptions& options = arguments(AWAKE_ATTRI);
    const CharacterRecord* hero = getBaseData(options.rid);
    const CharacterRow* character = getCharacterRow(options.rid);
    if (!hero || !character) return;
    // Kinds count from 1 while the list of levels counts from 0, hence the - 1 below.
    const int kind = std::clamp(options.index, 1, AWAKENING_KINDS);
    const WakeupRow* found =
        awakening(*ixo.data, character->Job_Type, character->Qualifications, kind);
    // Without a config row an empty one stands in, so the loop below finds no gains and blanks all
    // its lines.
    const WakeupRow row = found ? *found : WakeupRow{};
    // A negative level, for which StarUIController hides the kind's row, counts as 0 here.
    const int level = std::max(hero->awakedata.list()[size_t(kind) - 1], 0);

    write(view(), "t_name", found ? ixo.string(row.Title) : "");
    write(view(), "t_des", found ? ixo.string(row.String) : "");
    write(view(), "t_level", ixo.text("common.level_number", level));
    view().get<Sprite>("i_icon").setPicture(ICON_PATH + ("Awake/" + std::to_string(kind)) + ".png");
    for (int line = 1; line <= LINES; ++line) {
        const bool given = line <= std::ssize(row.Para);
        const AttrAmount gain = given ? row.Para[size_t(line) - 1] : AttrAmount{};
        const Node& name =
            write(view(), "t_c_" + std::to_string(line), given ? attributeTitleOf(gain.id) : "");
        // Shows the total over all levels: a gain of 15 at level 4 is written as 60.
        putBehind(write(view(), "t_" + std::to_string(line),
                        given ? formatText("{1}", gain.value * level) : ""),
                  name);
    }
}

}  // namespace game::character
