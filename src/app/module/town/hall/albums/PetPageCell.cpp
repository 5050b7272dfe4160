/*
 * Shows one pet on an album card, keeping the same star row and figure while the card is given
 * other pets. updateUI fills stars, name and light at once, but the figure appears only when
 * cacheFigure calls back. Both the tap handler and that callback go by rid_.
 */
#include "app/module/town/hall/albums/PetPageCell.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/components/figures/FigureCache.h"
#include "app/config/table/Tables.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/town/hall/Options.h"

namespace game::hall {

using namespace engine;
using namespace common;

PetPageCell::PetPageCell()
    : AlbumCard("View/Hall/Card/PetPageCell.csb"),
      stars_(make<StarUI>(StarOptions{.margin = 30})),
      figure_(
          make<Character>(CharacterLook(), CharacterOptions{.autoFit = true, .onlyIdle = true})) {
    get("n_star").add(stars_);
    get("n_char").add(figure_);
    figure_->get("hit").setTouch(false);
    click("i_card", [this] { ixo.game->openUI(CARD_PET_DES, {.rid = rid_}); });
}

void PetPageCell::updateUI(int64_t rid) {
    constexpr double NAME_ROOM = 180;
    unload();
    rid_ = rid;
    const CharacterRecord* own = getBaseData(rid);
    // A pet that the player doesn't own shows the star level of its table row.
    stars_->updateUI(own ? own->star : ixo.data->get<CharacterRow>(rid).Star_Level);
    write(*this, "t_name", getRoleName(rid), NAME_ROOM);
    get("light").setVisible(own);
    // By the time of the callback the card may hold another pet or be unloaded, with rid_ at 0, so
    // a late one draws nothing.
    cacheFigure(rid, weakly(this, [this, rid] {
                    if (rid == rid_) showFigure();
                }));
}

void PetPageCell::unload() {
    rid_ = 0;
    figure_->setData({});
}

void PetPageCell::showFigure() {
    constexpr double ROOM = 136;
    const CharacterRow& row = ixo.data->get<CharacterRow>(rid_);
    figure_->setData({.id = rid_});
    // Shrinks a tall pet to 136 units and enlarges a small one by 1.2 at most. At Zoom 1000 a box
    // of 200 gives 0.68, while a box of 100 would give 1.36 and is held at 1.2.
    figure_->setScale(std::min(1.2, ROOM / (row.Bounding_Box[1] * row.Zoom / 1000)));
    figure_->setGray(!ixo.user->pets.checkInPetList(rid_));
}

}  // namespace game::hall
