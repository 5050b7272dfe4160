#pragma once

#include <functional>
#include <vector>

#include "app/config/campaign/Stage.h"
#include "app/config/guild/Fortress_gh.h"
#include "app/extension/mvc/View.h"

namespace game::guild {

/// The stages of one chapter along their path. It follows their fights by itself.
class ChapterMap : public View {
public:
    ChapterMap(const Fortress_ghRow& chapter, std::function<void(int64_t stage)> tapped);

private:
    struct Slot {
        const Stage_ghRow* stage;
        engine::Node* node;
        bool showsFighter = false;
    };

    void entered() override;
    void drawStages();
    void drawSlot(Slot& slot, bool open);
    void showState(Slot& slot);
    void dropExpiredFighters();

    const Fortress_ghRow& chapter_;
    std::vector<Slot> slots_;  ///< up to the first stage without a row or a node
};

}  // namespace game::guild
