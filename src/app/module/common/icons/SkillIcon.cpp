/*
 * Gives BaseIcon what differs between skills and talents: the layout, the picture's file, the name
 * and, for skills, a tip. Each answer is worked out from the id of the current record when it is
 * asked for, so nothing is kept here that could go stale.
 */
#include "app/module/common/icons/SkillIcon.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/config/table/Tables.h"
#include "app/module/common/tips/SkillTip.h"

namespace game::common {

SkillIcon::SkillIcon(IconOptions options)
    : BaseIcon({"View/Common/SkillIcon.csb", "Icon/Skill/skill_non.png"}, std::move(options)) {}

std::string SkillIcon::pictureFile() const {
    const auto* row = ixo.data->find<SkillRow>(record().id);
    // A skill without a row, or with a zero ICON, uses its own id for the picture; a row with ICON
    // 12 uses 12, whatever its id.
    return pictureIn(std::string(ICON_PATH) + "Skill/", row && row->ICON ? row->ICON : record().id);
}

std::string SkillIcon::debugName() const {
    const auto* row = ixo.data->find<SkillRow>(record().id);
    return row ? ixo.string(row->Skill_Name) : "";
}

std::shared_ptr<BaseTip> SkillIcon::tip(std::function<void()> onBuy) const {
    return engine::make<SkillTip>(TipContent{record(), std::move(onBuy)});
}

TalentIcon::TalentIcon(IconOptions options)
    : BaseIcon({"View/Common/TalentIcon.csb"}, std::move(options)) {}

std::string TalentIcon::pictureFile() const { return pictureIn(TALENT_PATH, record().id); }

std::string TalentIcon::debugName() const {
    const auto* row = ixo.data->find<TalentRow>(record().id);
    return row ? ixo.string(row->Talent_Name) : "";
}

}  // namespace game::common
