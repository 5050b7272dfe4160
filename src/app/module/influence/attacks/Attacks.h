#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/extension/mvc/Controller.h"
#include "app/manager/BattleSwitch.h"
#include "app/model/influence/InfluenceRecords.h"

/// What the screens from which one attacks have in common.
namespace game::influence {

/// No attack is left, but one can be bought.
bool attackIsForSale();
/// "Left today: 3/5", or that there are no more.
std::string attacksText();
/// "Today: …"
std::string ruleOfTheDayText();

/// Opens the formation screen if an attack is left. Else it offers one for sale, after which
/// `bought` redraws the screen, or says that there are no more.
void attackOrBuy(Controller& screen, int64_t stage, MineArgs mine, std::function<void()> bought);
/// The same for a mine; with `warn`, a player who holds one already is asked first.
void attackMine(Controller& screen, int64_t stage, MineArgs mine, bool warn,
                std::function<void()> bought);
/// Opens the formation screen.
void startFight(int64_t stage, MineArgs mine);

/// Before the faction's feature and the world mines' bonus, but with today's rule.
double hourlyOutput(const WarMine& mine, int morePercent = 0);

/// A mine, and the node of the screen that has its "figure", "lab_keeper", "btn_keeper" and
/// "btn_attack".
struct MineSpot {
    engine::Node* node;
    WarMine mine;
};
/// Shows the guards at once, and the holders when the server has told of them.
void showKeepers(Controller& screen, const std::vector<MineSpot>& spots, double holdersScale);

}  // namespace game::influence
