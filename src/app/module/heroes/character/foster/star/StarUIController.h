#pragma once

#include "app/config/heroes/growth/BaoBao_Rising_Star.h"
#include "app/module/heroes/character/foster/GrowthPanel.h"

namespace game {
struct AwakeningGain;
namespace ex {
class TableNode;
}
}  // namespace game

namespace game::character {

/// Stars for chips and coins; after the last star the conditions of the awakening, and then its
/// four kinds.
class StarUIController : public GrowthPanel {
public:
    explicit StarUIController(Controller& host);

    Controller::GuideButton getGuideButton(std::string_view name) override;

private:
    void fill() override;
    /// Leaves the gains that are rising.
    void showHero();
    int64_t chips() const;

    void showStars();
    void fillStar(View& cell, int star);
    StarCost nextStar() const;
    void raiseStar();

    void showConditions();
    void awaken();

    void showKind(View& row, int kind);
    /// Too few chips lead to their exchange.
    bool canPayKind(int kind);
    /// False when a hold should end.
    bool raiseKind(int kind, int step);
    void showGains(const AwakeningGain& gain);

    std::shared_ptr<ex::TableNode> stars_;
    std::vector<View*> conditions_, kinds_;
    int64_t listed_ = 0;  ///< whose stars the list shows
};

}  // namespace game::character
