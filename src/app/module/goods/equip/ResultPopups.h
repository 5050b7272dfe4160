#pragma once

#include "app/extension/mvc/PopupBaseView.h"

/// The pop-ups around a step of a piece or a card.
namespace game {
struct EquipRecord;
}

namespace game::equip {

/// "EquipAlert": diamonds in place of the missing materials of a star.
class EquipAlertPop : public PopupBaseView {
protected:
    void viewDidLoad() override;
    void init() override;

private:
    void confirm();
};

/// A piece before and after a step, side by side.
class PieceResult : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

protected:
    void viewDidLoad() override;
    void compare(const std::string& title, const EquipRecord& before, const EquipRecord& after);
};

/// "EquipUpgradeResult": a new star.
class UpgradeResultUIController : public PieceResult {
    void init() override;
};

/// "EquipDestinyResult": a blessing.
class DestinyResultUIController : public PieceResult {
    void init() override;
};

/// "EquipCardUpgradeResult": what feeding will make of a card, before the player agrees.
class CardUpgradeResultUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void answer(bool confirmed);
};

}  // namespace game::equip
