#pragma once

#include <optional>

#include "app/module/challenge/worldboss/BossScreen.h"

namespace pb {
class WeddingBossGetResp;
}

namespace game::marriage {

/// The boss of a wedding, whom everybody in the church may fight once.
class BossController : public challenge::BossScreen {
public:
    BossController() : BossScreen("View/Common/txt/common_txt_marryboss.png") {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { fetch(); }
    void onBtnCloseClick() override;
    void onBtnHelpClick() override;
    TextName obstacle() const;
    void fight() override;

    void fetch();
    void onFetched(const pb::WeddingBossGetResp& resp);
    void onDamage(const BossBlow& blow);

    std::optional<WorldBoss> boss_;  ///< none until it is fetched
    bool atHome_ = false;            ///< when it was fetched
    bool fought_ = false;
};

}  // namespace game::marriage
