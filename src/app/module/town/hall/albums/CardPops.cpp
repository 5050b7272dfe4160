/*
 * Runs two popups of the albums: one describes a pet and leads to feeding it, the other compares
 * what both albums give now and at their next level. The pet popup works from the rid in its
 * arguments and the config tables. The attribute popup fetches both albums first and fills its two
 * cells when the reply is in, because their counts and levels come from the player's records.
 */
#include "app/module/town/hall/albums/CardPops.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Handbook.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/figures/PetCardCell.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/town/hall/Options.h"
#include "app/module/town/hall/albums/Albums.h"
#include "app/services/town/AchievementManager.h"

namespace game::hall {

using namespace engine;
using namespace common;

namespace {

// The caption's number is the position in this list, so Patk takes hall.album_attribute_1 and Crit
// the eighth; the order must stay in step with the texts. Fractions are cut off: 12.9 shows as 12.
std::vector<AttributeLine> linesOf(const HandbookRow& row) {
    std::vector<AttributeLine> lines;
    for (const double value :
         {row.Patk, row.Matk, row.Pdef, row.Mdef, row.Hit, row.Dodge, row.An_Crit, row.Crit})
        lines.push_back({ixo.text("hall.album_attribute_" + std::to_string(lines.size() + 1)),
                         std::to_string(int64_t(value))});
    return lines;
}

/// What one album gives.
class CardAttriCell : public View {
public:
    CardAttriCell() : View("View/Hall/Card/CardAttriCell.csb") {}

    void updateUI(AlbumKind kind) {
        const bool pets = kind == AlbumKind::PETS;
        const std::string name = pets ? "pet.png" : "equip.png";
        get<Sprite>("i_bg").setPicture("View/Hall/Card/card_attri_bg_" + name);
        get<Sprite>("i_icon").setPicture("View/Hall/Card/icon_" + name);
        get<Sprite>("i_word").setPicture("View/Hall/Card/word_" + name);

        // Either row can be null. Without a current level the cell lists a default row, and
        // without a next one it shows i_max and stops before the next level's lines.
        const HandbookRow *now = albumLevel(kind), *next = nextAlbumLevel(kind);
        write(*this, "t_count",
              ixo.text(pets ? "hall.companions_found" : "hall.equipment_found",
                       achi::getCardTotalByType(kind)));
        showAttributes(get("n_now"), linesOf(now ? *now : HandbookRow()), LOOK);
        get("i_max").setVisible(!next);
        get("next").setVisible(next);
        if (!next) return;
        write(*this, "t_next",
              ixo.text(pets ? "hall.companions_next_level" : "hall.equipment_next_level",
                       next->Next_Num));
        showNext(*next);
    }

private:
    static constexpr AttributeLook LOOK{.columns = 2, .lineHeight = 36, .fontSize = 17};

    void showNext(const HandbookRow& next) {
        constexpr size_t MOST_LINES = 4;
        std::vector<AttributeLine> lines = linesOf(next);
        // Zeros go before the list is cut, so they don't take up places: of eight values with two
        // zeros, the first four of the remaining six are shown. The test is on the text, so 0.4,
        // shown as 0, is dropped too.
        std::erase_if(lines, [](const AttributeLine& line) { return line.now == "0"; });
        if (lines.size() > MOST_LINES) lines.resize(MOST_LINES);
        AttributeLook look = LOOK;
        look.valueColor = look.nextColor;
        showAttributes(get("n_next"), lines, look);
    }
};

}  // namespace

// The card is added here once, and init() then finds it in n_card and fills it with the pet.
void CardPetDesPop::viewDidLoad() {
    view().get("n_card").add(make<PetCardCell>(PetCardOptions{.disableClick = true}));
    view().click("b_feed", [this] { feed(); });
}

void CardPetDesPop::init() {
    constexpr double NAME_ROOM = 340;
    const int64_t rid = arguments(CARD_PET_DES).rid;
    const CharacterRow* row = ixo.data->find<CharacterRow>(rid);
    // A rid without a row clears both texts, so nothing remains of a pet shown before.
    write(view(), "t_name", row ? ixo.string(row->NAME_ID, "") : "", NAME_ROOM);
    write(view(), "t_des", row ? ixo.string(row->CN_DES, "") : "");
    childOf<PetCardCell>(view().get("n_card"))->updateUI({.rid = rid, .disableClick = true});
}

void CardPetDesPop::feed() {
    const int64_t rid = arguments(CARD_PET_DES).rid;
    // The album also describes pets the player doesn't have; those get a tip and can't be fed.
    if (!ixo.user->pets.checkInPetList(rid)) return ixo.game->showTip(ixo.text("hall.not_met_yet"));
    ixo.game->openUI(character::CHARACTER_FEED, {.rid = rid});
}

void CardAttriPop::init() {
    // The empty kind asks for both albums in one request.
    fetchAlbums({}, weakly(this, [this] {
                    for (const AlbumKind kind : {AlbumKind::PETS, AlbumKind::EQUIPMENT}) {
                        // The kind's number is part of the node's name, so the layout's holders
                        // must be numbered like the enum.
                        Node& holder = view().get("n_cell_" + std::to_string(int(kind)));
                        // The cell is made once and refilled if init() runs again; otherwise cells
                        // would pile up in the holder.
                        if (holder.children().empty()) holder.add(make<CardAttriCell>());
                        childOf<CardAttriCell>(holder)->updateUI(kind);
                    }
                }));
}

}  // namespace game::hall
