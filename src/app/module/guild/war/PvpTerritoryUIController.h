#pragma once

#include <memory>
#include <optional>

#include "app/config/table/Values.h"
#include "app/manager/SubController.h"
#include "app/module/guild/war/Grounds.h"
#include "app/module/guild/war/RolePanel.h"
#include "app/module/guild/war/SidePanel.h"

namespace pb {
class GroupFightScore;
}

namespace game::guild {

/// A guild's territory during its war, as the player sees it from his field. However many pushes
/// come, it redraws once a frame.
class PvpTerritoryUIController : public SubController {
public:
    PvpTerritoryUIController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override;
    void onBtnHelpClick() override;
    void onBtnCloseClick() override;

    void bindButtons();
    void begin(std::shared_ptr<GuildTerritory> land);
    void update();
    void showClock();
    LocalTime endOfWar() const;

    void refresh();
    /// Decides whether the player is dead, on his way, or in his field.
    void check();
    void showField(PvpField field, bool animated);
    void moveField(PvpField field);

    /// False, and nothing changes, while a countdown runs or when this one would be over at once.
    bool beginCountdown(const char* panel, LocalTime until, TextName text);
    void endCountdown();
    void showMovingUI(LocalTime until);
    void showDeadUI(LocalTime until, int revival);
    void onRevive();

    void endWithResult(bool won);
    void showResult(bool won, const pb::GroupFightScore* own);
    void interrupt();
    void onLeave();

    std::shared_ptr<GuildTerritory> data_;  ///< the very one that pushes change
    bool live_ = false;                     ///< until the war ends, or the player leaves it
    bool stale_ = false;                    ///< pushes have come since the last frame
    std::optional<PvpField> showingField_;
    engine::Node* countdown_ = nullptr;  ///< the panel that counts down now
    std::shared_ptr<Grounds> grounds_;
    std::shared_ptr<RolePanel> role_;
    std::optional<SidePanel> defenders_, attackers_;
};

}  // namespace game::guild
