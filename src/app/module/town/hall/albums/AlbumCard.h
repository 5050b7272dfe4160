#pragma once

#include "app/extension/mvc/View.h"

namespace game::hall {

/// A card on an album's page: in colour once its pet or piece is collected, grey before.
class AlbumCard : public View {
public:
    using View::View;

    virtual void updateUI(int64_t id) = 0;
    /// Lets go of what it has loaded, until it is filled again.
    virtual void unload() {}
};

}  // namespace game::hall
