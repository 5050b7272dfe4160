#pragma once

#include <functional>
#include <string>

#include "app/extension/mvc/Controller.h"
#include "app/model/goods/IconData.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/rulers/Options.h"
#include "app/services/influence/InfluenceData.h"

/// What several of the war's screens read, show and open.
namespace game::influence {

using common::write;

InfluenceData& war();

/// "stone" is "View/Influence/stone.png".
std::string picture(std::string_view name);
/// On an image, which hides for what is no faction.
void showEmblem(engine::Node& image, int faction);
/// On an image; a box that the client doesn't know looks like the first.
void showBox(engine::Node& image, int64_t box);
IconData headWithStars(const WarSnap& player);
/// "120/5000": the player's ore and its limit.
std::string oreText();
/// "66/h", with as many decimals as it has.
std::string perHour(double ore);
/// Plays one of the war's effects around a node's middle.
common::GAFSprite& playEffect(engine::Node& parent, const std::string& name,
                              common::GAFOptions options = {});

using common::InfRules;
void openRules(InfRules page);
/// Asks the server about a player and shows him, if the node is still in the scene by then.
void openRoleDetail(engine::Node& from, const WarSnap& player, bool compact);

/// Keeps the war's status up with the clock while a screen is open, and calls `tick` at each new
/// second. With `toRanks` the ranks open above the screen when the war ends: once, however many
/// screens follow it.
void followWar(Controller& screen, bool toRanks, std::function<void()> tick = {});

/// A pop-up over the map, also when it is opened again after a fight; "btn_close" closes it.
class WarPopup : public Controller {
protected:
    void viewDidLoad() override;
    /// When the game's clock has reached another second.
    virtual void tick() {}

private:
    void adjust(ScreenOptions& options) override;
};

}  // namespace game::influence
