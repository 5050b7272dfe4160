#pragma once

#include "app/extension/mvc/Preloader.h"
#include "app/module/battle/fighters/BattleRoleList.h"
#include "engine/scene/Parallax.h"

namespace game {
class SceneLoading;
struct StageRow;
namespace combat {
class Fight;
}
}  // namespace game

namespace game::battle {

/// Puts the battlefield together behind the loading screen: first the files, then one layer of the
/// background or one unit in each frame. It holds the files for as long as it lives.
class BattleLoadingHandler {
public:
    struct Parts {
        const StageRow& stage;
        combat::Fight& fight;
        Battlefield& field;
        engine::Parallax& parallax;
        BattleRoleList& roleList;  ///< takes the player's side
        MonCache& monCache;        ///< and this all waves
    };
    /// It and `update` throw at a missing row or map.
    explicit BattleLoadingHandler(Parts parts);
    ~BattleLoadingHandler() { closeScreen(); }

    /// True once all is in its place; the loading screen is closed then.
    bool update();
    void closeScreen();

private:
    void loadingBg(int layer);
    void loadingElement(const combat::Preview& unit);
    UnitRow dataOf(const combat::Preview& unit) const;

    Parts parts_;
    std::vector<std::string> files_;
    Preloader held_;
    std::weak_ptr<SceneLoading> screen_;
    std::shared_ptr<bool> filesLoaded_ = std::make_shared<bool>(false);
    size_t step_ = 0;
};

}  // namespace game::battle
