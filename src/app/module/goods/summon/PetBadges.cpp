/*
 * Fills the name, job, aptitude and star nodes of a view from one pet's row.
 */
#include "app/module/goods/summon/PetBadges.h"

#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/StarRow.h"
#include "engine/text/Label.h"

namespace game::summon {

using namespace engine;
using namespace common;

void showPetBadges(const View& view, const CharacterRow& pet, int places) {
    const auto put = [&](const char* holder, const NodePtr& badge) {
        // Emptied first, so that filling the same view for another pet replaces the badge instead
        // of stacking a second one on it.
        view.get(holder).removeChildren();
        view.get(holder).add(badge);
    };
    view.get<Label>("name").setText(ixo.string(pet.NAME_ID));
    put("job", make<JobUI>(pet.Job_Type));
    aptitudeIn(view.get("aptitude"), {.qua = pet.Qualifications});
    const auto stars = make<StarRow>();
    stars->setStars(pet.Star_Level, places);
    put("stars", stars);
}

}  // namespace game::summon
