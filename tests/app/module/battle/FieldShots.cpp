#include "app/model/heroes/LeaderData.h"
#include "app/module/battle/fighters/BattleBaseRole.h"
#include "tests/app/module/battle/Fights.h"
#include "tests/shots/Shot.h"

namespace game::battle {
namespace {

/// Its monsters outlast a combo.
constexpr int64_t HARD_STAGE = 50250006;

struct CutScene : Fights<Shot> {
    /// So long into the combo of a leader of this kind, who fights alone.
    void playCombo(int64_t leader, TimeSpan time) {
        tolerate("ground");
        enterWithTeam();
        ixo.user->leader.id = leader;
        ixo.user->leader.skill_list = {{ixo.data->get<CharacterRow>(leader).Combo_Skill.id, 1}};
        fight(BattleType::DREAM, {.stage = HARD_STAGE});
        scene().core_fight().set_sp();
        scene().core_fight().do_combo(*scene().core_fight().master(), true);
        wait(time);
    }
};

SHOT_F(CutScene, Battle, combo) { playCombo(12000000, 0.45s); }
SHOT_F(CutScene, Battle, grab) { playCombo(13000000, 0.45s); }

}  // namespace
}  // namespace game::battle
