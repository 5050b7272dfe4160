#pragma once

#include "app/module/town/hall/albums/AlbumCard.h"

namespace game {
class Character;
}
namespace game::common {
class StarUI;
}

namespace game::hall {

/// A pet's figure, stars and name; a tap opens its description.
class PetPageCell : public AlbumCard {
public:
    PetPageCell();

    void updateUI(int64_t rid) override;
    void unload() override;

private:
    void showFigure();

    int64_t rid_ = 0;  ///< 0 while unloaded
    std::shared_ptr<common::StarUI> stars_;
    std::shared_ptr<Character> figure_;
};

}  // namespace game::hall
