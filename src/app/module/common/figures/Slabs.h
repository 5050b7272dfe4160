#pragma once

#include <functional>
#include <vector>

#include "app/config/Sounds.h"
#include "app/extension/mvc/View.h"
#include "app/model/goods/Drawn.h"

namespace game::common {

struct SlabsOptions {
    int gainSound = sound::NEW_FIGURE;  ///< of a pet, and of a card that is shown
    bool showCards = false;             ///< a card gets its large picture, as a pet does
};

/// The results of a summon as stone slabs that turn over one by one; 780 x 360 around its position.
/// A pet stops the turning until its large picture is closed.
///
///     view().get("slabs").add(slabs_ = make<Slabs>());
///     slabs_->reveal(parseDrawn(resp.reslist()), [this] { showControls(); });
class Slabs : public View {
public:
    explicit Slabs(SlabsOptions options = {});

    /// In place of earlier ones. Results beyond the tenth aren't shown.
    void reveal(const std::vector<Drawn>& results, std::function<void()> done);
    void clear();

    const char* kind() const override { return "slabs"; }

private:
    void playNextItem();
    void turned(View& slab, const Drawn& result);

    SlabsOptions options_;
    std::vector<std::pair<std::shared_ptr<View>, Drawn>> slabs_;
    size_t next_ = 0;
    std::function<void()> done_;
};

}  // namespace game::common
