/*
 * Draws stars, aptitude and job from numbered pictures. Each badge makes its sprites once and is
 * updated in place: StarUI shows or hides stars, the other two change the picture. An aptitude is
 * either given outright or derived from the leader's stars, which come from the options or from
 * the player's own record.
 */
#include "app/module/common/icons/Badges.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/module/common/icons/Icons.h"

namespace game::common {

using namespace engine;

namespace {

constexpr int LOWEST_APTITUDE = 10, JOBS = 5;

// Stars 2 and 3 share a grade, and so do 6 and an unreborn 7. Being reborn matters only at 7
// stars, where it lifts 18 to 20.
int leaderAptitude(int star, bool reborn) {
    switch (star) {
        case 1:
            return LOWEST_APTITUDE;
        case 2:
        case 3:
            return 13;
        case 4:
            return 14;
        case 5:
            return 15;
        case 7:
            return reborn ? 20 : 18;
        default:
            return 18;
    }
}

/// Of the player's own leader, unless the stars of another are given.
int aptitudeShown(const QualificationsOptions& options) {
    // With `star` left at 0, the player's own record decides and `reborn` is ignored; that record
    // must exist by then.
    if (options.star > 0) return leaderAptitude(options.star, options.reborn);
    const CharacterRecord& own = *getBaseData(LEADER);
    return leaderAptitude(own.star, own.rebornLv() > 0);
}

std::string picture(const std::string& name) {
    return "View/Common/img/common_img_" + name + ".png";
}

}  // namespace

StarUI::StarUI(const StarOptions& options) {
    // y grows upwards, so a column that runs down needs a negative step.
    const Vec2 step = options.horizontal ? Vec2{options.margin, 0} : Vec2{0, -options.margin};
    const auto star = [&](const char* name, int place) {
        return ex::sprite(op().img(picture(name)).pos(step * place).to(*this));
    };
    // Each lit star shares its place with a grey one, which is what remains when updateUI() hides
    // the lit one.
    for (int place = 0; options.backing && place < options.total; ++place) star("star_gray", place);
    for (int place = 0; place < options.total; ++place) lit_.push_back(star("star", place));
    updateUI(options.star);
}

void StarUI::updateUI(int count) {
    // Counts down along the row: 3 lights the first three. Zero or less lights none, and more than
    // there are places lights them all.
    for (const auto& star : lit_) star->setVisible(count-- > 0);
}

void StarUI::setGray(bool gray) {
    for (const auto& star : lit_) setGrayed(*star, gray);
}

QualificationsIcon::QualificationsIcon(const QualificationsOptions& options)
    : picture_(ex::sprite(op().to(*this))) {
    update(options);
}

// `qua` wins over the leader's stars, and without either the lowest grade shows. The fallback is
// worked out even when `qua` is given, so `leader` with no stars reads the player's record in any
// case.
void QualificationsIcon::update(const QualificationsOptions& options) {
    const int grade =
        options.qua.value_or(options.leader ? aptitudeShown(options) : LOWEST_APTITUDE);
    picture_->setPicture(picture("qua_" + std::to_string(grade)));
    if (options.anc) picture_->setAnchor(*options.anc);
}

void aptitudeIn(Node& holder, const QualificationsOptions& aptitude) {
    if (!childOf<QualificationsIcon>(holder)) holder.add(make<QualificationsIcon>());
    childOf<QualificationsIcon>(holder)->update(aptitude);
}

void JobUI::updateUI(Job job) {
    // The sprite is made with the first job from 1 to 5. Any other value only hides it, and it is
    // used again for the next known job.
    const bool known = int(job) >= 1 && int(job) <= JOBS;
    if (known && !badge_) badge_ = ex::sprite(op().to(*this));
    if (known) badge_->setPicture(picture("job_" + std::to_string(int(job))));
    if (badge_) badge_->setVisible(known);
}

}  // namespace game::common
