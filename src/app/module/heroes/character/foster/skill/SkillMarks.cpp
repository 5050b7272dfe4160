/*
 * Shows which marks a skill or a whole character has, as a row of two images and in a popup that
 * describes one skill. The row looks up the marks of one kind and greys the images that none of
 * them uses; in its compact form it adds a sentence with their names. The popup fills in the
 * skill's texts and then places one full row for each of the two kinds.
 */
#include "app/module/heroes/character/foster/skill/SkillMarks.h"

#include <algorithm>

#include "app/config/table/Tables.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/tips/SkillTip.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/Options.h"

namespace game::character {

using namespace engine;
using namespace common;
using skill::MarkKind;

SkillMarkCell::SkillMarkCell(const SkillMarkOptions& options)
    : View("View/Common/Foster/SkillMarkCell.csb") {
    updateUI(options);
}

void SkillMarkCell::updateUI(const SkillMarkOptions& options) {
    constexpr int IMAGES = 2;
    const bool compact = options.compact;
    // A compact update leaves showName_ alone, and a full one without a choice keeps the last, so
    // the setting outlives both.
    if (!compact) showName_ = options.showname.value_or(showName_);
    Label& name =
        write<Label>(*this, "t_name",
                     ixo.text(options.tp == MarkKind::INFLICTS ? "foster.marks_inflicts"
                                                               : "foster.marks_exploits"));
    name.forceSize(compact ? Size{70, 18} : Size{32, 36});
    name.setTextColor(compact ? Color{255, 216, 144} : Color{127, 127, 127});
    name.setVisible(compact || showName_);
    // The images start right after the name, or at 0 when it is hidden, so no gap is left.
    ex::set(get("n_img"), op().x(name.visible() ? name.width() : 0).scale(compact ? 0.7 : 1));

    const std::vector<BuffType> marks = options.id
                                            ? skill::getSkillMark(options.id, options.tp)
                                            : skill::getSkillMarkAll(options.rid, options.tp);
    // Images are numbered from 1, and several marks may share one. If two marks both use image 2,
    // the count is 0 for image 1, which turns grey, and 2 for image 2, which stays lit.
    for (int image = 1; image <= IMAGES; ++image)
        setGrayed(get("mark_" + std::to_string(image)),
                  std::ranges::count(marks, image, skill::getSkillMarkImage) == 0);

    // Only a compact row can hide itself; a full one stays visible with both images grey.
    found_ = compact && !marks.empty();
    setVisible(!compact || found_);
    get("n_sentence").removeChildren();
    if (found_) showSentence(options.tp, marks);
}

void SkillMarkCell::showSentence(MarkKind kind, const std::vector<BuffType>& marks) {
    // Spaces go around each name, so two marks give " A B " and the sentence needs none of its own
    // beside them.
    std::string names = " ";
    for (const BuffType mark : marks) names += skill::getSKillMarkCName(mark) + " ";
    const char* sentence = kind == MarkKind::INFLICTS ? "foster.marks_inflicts_sentence"
                                                      : "foster.marks_exploits_sentence";
    ex::richLabel(
        op().str(ixo.text(sentence, names)).fontSize(16).anchor(CENTER).to(get("n_sentence")));
}

void SkillDesPop::init() {
    const auto [id, rid] = arguments(SKILL_DES_POP);
    // An id without a row in the table leaves the popup unfilled.
    if (!ixo.data->find<SkillRow>(id)) return;
    const Learned* learned = skill::getSkill(id, rid);
    // A skill that the character hasn't learned is described at level 1.
    const int level = learned ? learned->level : 1;
    skillIconIn(view().get("n_head"), {{.id = id, .rid = rid}});
    write(view(), "t_name", skill::getSkillCName(id), 230);
    write(view(), "t_type", ixo.text("foster.skill_kind", skill::getSkillTypeCName(id)));
    write(view(), "t_level", ixo.text("common.level_number", level));
    writeRich(view().get("n_des"), skillDescription(id, rid, level, WHITE));
    for (const MarkKind kind : {MarkKind::INFLICTS, MarkKind::EXPLOITS}) {
        // The holders are found by the numeric value of the kind, so changing the values of
        // MarkKind means renaming the nodes in the layout.
        Node& holder = view().get("n_" + std::to_string(int(kind)));
        holder.removeChildren();
        // With `compact` and `showname` left out, the row stays visible even without marks, and
        // its name stays hidden.
        holder.add(make<SkillMarkCell>(SkillMarkOptions{.id = id, .tp = kind, .rid = rid}));
    }
}

}  // namespace game::character
