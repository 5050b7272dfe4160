#pragma once

#include "app/extension/mvc/View.h"
#include "app/module/arena/pvp/cup/CupPage.h"
#include "engine/ui/PageView.h"

namespace game::pvp {

/// The finals, a page for each round whose hour has come; it opens on the latest.
class PvpCupFinalLayer : public View {
public:
    PvpCupFinalLayer(engine::Size size, const std::vector<CupRound>& finals);

    /// Posts PVP_CUP_TITLE for the page that shows.
    void postTitle() const;

private:
    void turnBy(int pages);
    void showArrows();

    engine::PageView& pages_;
};

}  // namespace game::pvp
