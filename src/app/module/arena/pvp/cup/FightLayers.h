#pragma once

#include "app/module/arena/pvp/cup/CupPage.h"
#include "app/module/common/lists/CellList.h"

/// What the cup's first tab shows by day, and at night.
namespace game::pvp {

/// One of the player's fights; its button is "btn_record".
class PvpCupRecordElement : public View {
public:
    PvpCupRecordElement() : View("View/PvpUI/PvpCupRecord.csb") {}

    void setData(const CupFight& fight);
};

/// The player's fights of the day, and the time until his next.
class PvpCupFightLayer : public View {
public:
    PvpCupFightLayer(engine::Size size, const CupPage& page);

    /// Whether any reward waits.
    bool checkGetAll() const;
    /// The reward of one fight, or with 0 of all.
    void claim(int64_t battleId);

private:
    void markTaken(int64_t battleId);

    common::CellList<CupFight, PvpCupRecordElement>* records_;
};

/// The best four of the last cup, and the time until the next.
class PvpCupLastLayer : public View {
public:
    PvpCupLastLayer(engine::Size size, const CupPage& page);
};

/// For a fighter of the cup.
std::string stampOf(bool won);

}  // namespace game::pvp
