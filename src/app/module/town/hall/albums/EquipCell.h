#pragma once

#include "app/module/town/hall/albums/AlbumCard.h"

namespace game::hall {

/// A piece of equipment with its name; a tap shows it at the best that the player has made of it.
class EquipCell : public AlbumCard {
public:
    EquipCell();

    void updateUI(int64_t id) override;

private:
    void tapped();

    int64_t id_ = 0;
};

}  // namespace game::hall
