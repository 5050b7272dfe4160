/*
 * Plays one achievement banner at a time on a node that is hidden between runs. start fills in the
 * name and icon, plays the opening and both effects and clears the end flag; the finish of the
 * "effect" flip book calls end, which hides the node and sets the flag again. The owner polls
 * getIsEnd before it starts the same banner anew.
 */
#include "app/services/town/AchiShow.h"

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/town/AchievementRules.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/View.h"
#include "app/manager/IxoAudio.h"
#include "engine/anim/FlipBook.h"

namespace game {

using namespace engine;

AchiShow::AchiShow() : view_(ex::view(op().file("View/Achi/AchiShow.csb").anchor(CENTER))) {
    add(view_);
    setVisible(false);
    view_->get<FlipBook>("effect").onFinished([this] { end(); });
}

void AchiShow::start(int64_t achievement) {
    const AchievementRow* row = ixo.data->find<AchievementRow>(achievement);
    if (!row) return end();

    Label& name = view_->get<Label>("name");
    name.setText(ixo.string(row->Ach_Name));
    // Shrinks a long name to its parent's width but never enlarges a short one: 250 in a parent of
    // 200 gives 0.8, 100 gives 1.
    name.setScale(std::min(1.0, name.parent()->width() / name.width()));
    if (const std::string icon = achievementIcon(*row); !icon.empty())
        ex::set(view_->get("icon"), op().img(ICON_PATH + icon));
    view_->play("open");
    for (const char* effect : {"effect", "effect_add"}) view_->get<FlipBook>(effect).play();
    ended_ = false;
    setVisible(true);
    ixo.audio->playCommon(sound::ACHIEVEMENT);
}

void AchiShow::end() {
    ended_ = true;
    setVisible(false);
}

}  // namespace game
