#pragma once

#include <functional>

#include "app/extension/mvc/View.h"

namespace game::common {

struct PetCardOptions {
    int64_t rid = 0;                      ///< a character; 0 for an empty frame
    bool disableClick = false;            ///< a tap doesn't open the card's description,
    std::function<void()> callback = {};  ///< but calls this
};

/// A character's card in its frame, 300 x 400 around its position.
class PetCardCell : public View {
public:
    explicit PetCardCell(PetCardOptions options = {});
    /// Without a callback the former one stays.
    void updateUI(PetCardOptions options);

private:
    void tapped();

    PetCardOptions options_;
};

}  // namespace game::common
