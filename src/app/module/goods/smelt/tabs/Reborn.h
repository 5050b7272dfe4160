#pragma once

#include "app/config/table/Values.h"
#include "app/module/goods/smelt/tabs/SmeltTab.h"

namespace game::smelt {

/// A pet starts afresh, and gives back what its growth has cost.
class Reborn : public SmeltTab {
public:
    Reborn();

    void onActive() override { choose(0); }

private:
    /// 0 for none.
    void choose(int64_t pet);
    void refresh();
    /// Why the pet can't start over; empty when it can.
    TextName obstacle() const;
    void showGain();
    void startAfresh(int64_t pet, int choice);

    int64_t pet_ = 0;
};

}  // namespace game::smelt
