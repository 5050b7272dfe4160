/*
 * Draws a character's head from a record, with frame, job, level, stars and marks. `sync` sets the
 * marks and turns the quality step into a frame through `gradeOfQua`, while the job comes from the
 * character table. The level and star widgets are made once in the constructor and later only get
 * new values.
 */
#include "app/module/common/icons/CharIcon.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/module/common/icons/CharLv.h"
#include "app/module/common/icons/StarRow.h"
#include "app/module/common/tips/CharTip.h"
#include "app/services/heroes/QualityManager.h"

namespace game::common {

using namespace engine;

int gradeOfQua(int qua) {
    // The index of the first threshold above `qua`, plus one: 1 gives grade 1, 2 and 3 give 2, 5
    // gives 3, and 21 or more gives 7.
    constexpr int FIRST_STEPS[] = {2, 4, 7, 11, 16, 21};  // from green on
    return 1 + int(std::ranges::upper_bound(FIRST_STEPS, qua) - FIRST_STEPS);
}

CharIcon::CharIcon(IconOptions options)
    : BaseIcon({"View/Common/CharIcon.csb"}, std::move(options)),
      job_(&get<Sprite>("panel.type")),
      inTeam_(&get("panel.inteam")),
      chosen_(&get("panel.chose")),
      level_(make<CharLv>()),
      stars_(make<StarRow>(StarRowOptions{.scale = 0.75, .step = 20, .span = 60})) {
    get("panel.level").add(level_);
    get("panel.stars").add(stars_);
}

void CharIcon::sync(const IconData& data) {
    showJob(data.id);
    level_->parent()->setVisible(data.level.has_value());
    if (data.level) level_->update(*data.level);
    stars_->setStars(data.star.value_or(0));
    chosen_->setVisible(data.chose);
    // An empty record gets the white frame and stops here, so no quality is looked up for it.
    if (data.empty()) return setFrame(gradeFrame(1));

    inTeam_->setVisible(data.inTeam);
    // `hideQua` wins over the record's own step, and the lookup by id is the last resort.
    const int step = options().hideQua ? 1 : data.qua ? *data.qua : qua::getQua(data.id);
    setFrame(gradeFrame(gradeOfQua(step)));
}

void CharIcon::showJob(int64_t character) {
    const auto* row = ixo.data->find<CharacterRow>(character);
    // `row` is null for an id that is not in the table, so it is tested before its job is read.
    job_->setVisible(options().showJob && row && row->Job_Type != Job::GENERAL);
    if (job_->visible())
        job_->setPicture(pictureIn("View/Common/img/common_img_job_", int(row->Job_Type)));
}

void CharIcon::setInTeam(bool inTeam) { inTeam_->setVisible(inTeam); }
void CharIcon::setIsDead(bool dead) { get("panel.isdead").setVisible(dead); }
void CharIcon::setChose(bool chosen) { chosen_->setVisible(chosen); }

void CharIcon::setGray(bool gray, bool keepStars) {
    stars_->parent()->setVisible(keepStars || !gray);
    stars_->setTreeEffect(gray ? std::optional(Effect::Grey) : std::nullopt);
    BaseIcon::setGray(gray);
}

std::string CharIcon::pictureFile() const { return pictureIn(HEAD_PATH, record().id); }

std::string CharIcon::debugName() const {
    const auto* row = ixo.data->find<CharacterRow>(record().id);
    return row && record().name.empty() ? ixo.string(row->NAME_ID) : record().name;
}

std::shared_ptr<BaseTip> CharIcon::tip(std::function<void()> onBuy) const {
    return make<CharTip>(TipContent{record(), std::move(onBuy)});
}

}  // namespace game::common
