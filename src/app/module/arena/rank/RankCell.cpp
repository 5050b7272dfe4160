/*
 * Draws one leaderboard card for any kind of board and opens the popup that fits it. show hides
 * the optional parts first and part() turns back on those that the kind needs, so one card can be
 * filled again with another entry or kind.
 */
#include "app/module/arena/rank/RankCell.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/model/PlayerRules.h"
#include "app/module/arena/rank/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/Figure.h"
#include "app/module/common/players/GuildBadge.h"
#include "app/module/common/players/Rank.h"

namespace game::rank {

using namespace common;
using namespace engine;
using enum RankingType;

namespace {

// The first three places have a card picture of their own; from the fourth on they share the next
// one.
constexpr int MEDALS = 3;
constexpr double NAME_ROOM = 184;

}  // namespace

// The row is created at the first call and updated afterwards, so a reused holder never gathers a
// second one.
void starsIn(Node& holder, int stars) {
    constexpr StarOptions ROW{.margin = 30, .horizontal = true};
    // Moves the row left by half the distance between its first and last star to centre it: with a
    // total of 5 and a margin of 30 that would be 60.
    if (!childOf<StarUI>(holder))
        ex::set(*make<StarUI>(ROW), op().x(-ROW.margin * (ROW.total - 1) / 2).to(holder));
    childOf<StarUI>(holder)->updateUI(stars);
}

void RankCell::show(RankingType type, const RankList::Entry& entry) {
    for (const NodePtr& part : get("parts").children()) part->setVisible(false);
    // Place 2 gives card_2 and place 57 gives card_4; a place below 1 gives card_1.
    get<Sprite>("card").setPicture(
        formatText("View/Rank/card_{1}.png", std::clamp(entry.rank, 1, MEDALS + 1)));
    rankIn(get("rank"), entry.rank, {.medal = "View/Rank/{1}.png"});
    write(*this, "lab_name", type == GUILDS ? entry.guild.name : entry.snap.nickname, NAME_ROOM);

    // Guilds and pets leave early because their data lies in entry.guild and entry.pet; the kinds
    // below draw the player's snapshot. A kind that isn't named here ends up showing power.
    if (type == GUILDS) return showGuild(entry.guild);
    if (type == PETS) return showPet(entry);
    figureIn(part("figure"), lookOf(entry.snap));
    if (type == ACHIEVEMENTS) return showCount(ixo.text("rank.achievement_points"), entry.num);
    if (type == STARS) return showCount(ixo.text("rank.campaign_stars"), entry.num);
    showPower(entry.snap.power);
}

// The entry is copied into the popup's options, so the popup doesn't depend on the list that it
// came from. Kinds not named here open the player popup.
void RankCell::open(RankingType type, const RankList::Entry& entry) {
    if (type == ACHIEVEMENTS) return;
    ixo.game->openUI(type == GUILDS  ? GROUP_INFO_POP
                     : type == PETS  ? PET_INFO
                     : type == STARS ? PVE_INFO
                                     : ROLE_INFO_POP,
                     {entry});
}

void RankCell::showPet(const RankList::Entry& entry) {
    figureIn(part("figure"), lookOf(entry.pet), CharacterSkeleton::STRANGER);
    ex::set(part("pet_name"), op().str(characterName(entry.pet.id)));
    starsIn(part("pet_stars"), entry.pet.star);
    showPower(entry.pet.power);
}

// Clears the figure that another kind may have left in this card, since a guild is shown by its
// badge.
void RankCell::showGuild(const RankList::Guild& guild) {
    get("figure").removeChildren();
    showBadge(get("badge"), guild.icon, true);
    part("guild").get<DigitStrip>("guild_power").setText(std::to_string(guild.power));
}

void RankCell::showPower(int64_t power) {
    powerIn(part("strength"), {.pow = power}, {PowAlign::CENTERED, 8});
}

void RankCell::showCount(const std::string& caption, int64_t count) {
    part("count").get<Label>("lab_caption").setText(caption);
    get<Label>("lab_count").setText(std::to_string(count));
}

// Needed instead of get() for the nodes under "parts": show has hidden them, and filling one
// through get() would leave it unseen.
Node& RankCell::part(std::string_view name) {
    Node& node = get(name);
    node.setVisible(true);
    return node;
}

}  // namespace game::rank
