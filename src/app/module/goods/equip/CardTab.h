#pragma once

#include <optional>

#include "app/model/goods/CardListData.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/goods/equip/EquipTab.h"
#include "app/module/goods/equip/Options.h"

namespace game::common {
class EquipCard;
}

namespace game::equip {

/// The holes of the selected piece: cards are put in, taken out, and fed others of their kind.
class CardTab : public EquipTab {
public:
    explicit CardTab(EquipUIController& screen);

    void redraw() override;
    void selectionChanged() override;
    /// Holes count from 0 here.
    void selectCard(int hole);

private:
    using Pile = CardListData::Pile;

    common::EquipCard& place(int hole) const;
    const CardRecord* cardIn(int hole) const;
    const CardRecord* getSelectedCard() const { return cardIn(hole_); }

    void showHoles();
    void showCard();
    void showMaterials();
    void showFeeding(bool feeding);

    void onCardClick(int hole);
    void change();
    void takeOut();
    /// Tells the player when the bag has nothing for the selected piece.
    bool hasCardsToOffer() const;
    /// The card to replace, or 0 for a free hole, which is selected then. `left` is told when
    /// nothing was chosen.
    void openPicker(int64_t replaced, int hole, std::function<void()> left = {});
    void putIn(int64_t replaced, int hole, const CardChoice& choice,
               std::function<void()> closePicker);
    void share();

    void startFeeding();
    void previewFeeding();
    void upgradeCard(const CardRecord& card, const CardRecord& food);
    void playCardUpgradeEffect(const CardRecord& before, const CardRecord& food,
                               const CardRecord& grown);
    void endCardUpgradeEffect();

    common::CellList<Pile>* materials_ = nullptr;
    int hole_ = 0;
    std::optional<int> foodLevel_;       ///< of the selected pile
    std::optional<CardRecord> growing_;  ///< as it was, while its effect plays
};

}  // namespace game::equip
