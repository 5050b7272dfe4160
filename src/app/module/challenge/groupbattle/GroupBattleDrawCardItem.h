#pragma once

#include "app/extension/mvc/View.h"
#include "app/model/challenge/GroupBattleData.h"

namespace game::groupbattle {

/// One of the six cards after a fight. Its button is "btn_card".
class GroupBattleDrawCardItem : public View {
public:
    GroupBattleDrawCardItem();

    bool isFaceDown() const { return faceDown_; }
    bool isPaid() const { return get("paid").visible(); }
    /// The mark that turning it costs diamonds.
    void setPaid(bool paid) { get("paid").setVisible(paid && faceDown_); }
    /// Shows what its taker has got; once.
    void turn(const GroupBattleRoom::Card& card, bool isOwn);

private:
    bool faceDown_ = true;
};

}  // namespace game::groupbattle
