/*
 * Fills the popups for one leaderboard entry, which comes in as the popup's argument and is read
 * again through entry() wherever it is needed. Each init writes the shared head and then adds its
 * own figures and labels. The player popup alone needs more than the entry holds: guild and team
 * come from local data for the player himself and from the server for others, so it is drawn once
 * without them and completed when the reply arrives.
 */
#include "app/module/arena/rank/EntryPops.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/model/PlayerRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/arena/rank/Options.h"
#include "app/module/arena/rank/RankCell.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/Figure.h"
#include "app/module/common/players/GuildBadge.h"
#include "app/module/common/players/Rank.h"
#include "app/module/common/players/TeamIcons.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/social/RoleLookUp.h"
#include "net/Nets.h"
#include "proto/lookup.pb.h"

namespace game::rank {

using namespace common;

namespace {

// Stands in for the limit when people_max is 0, so a guild of 12 is written with 12 and 20 instead
// of 12 and 0.
constexpr int USUAL_GUILD_SIZE = 20;
constexpr double ROOM = 220;

// The companions are looked up by the campaign formation among the player's own pets, so no
// request is needed for them.
std::vector<CharacterRecord> ownCompanions() {
    const auto& own = ixo.user->pets.list;
    return companionsIn(ixo.user->formation.pve, {own.begin(), own.end()});
}

}  // namespace

// One screen constant serves all four popups because each is declared with the same EntryOptions.
// A popup with another option type couldn't read its entry this way.
const RankList::Entry& EntryPop::entry() const { return arguments(ROLE_INFO_POP).data; }

void EntryPop::showHead(const std::string& name, int64_t power) {
    rankIn(view().get("rank"), entry().rank, {.medal = "View/Rank/{1}.png"});
    write(view(), "lab_name", name, ROOM);
    powerIn(view().get("strength"), {.pow = power}, {PowAlign::LEFT, 10});
}

// ---- A player

void RoleInfoPop::init() {
    const RoleSnapshot& player = entry().snap;
    showHead(player.nickname, player.power);
    figureIn(view().get("figure"), lookOf(player));
    vipIconIn(view().get("vip"), player.vip_level);
    write(view(), "lab_level", std::to_string(player.level), ROOM);
    if (isPlayer(entry().username))
        return showTeam(ixo.user->role.group_data.name, ownCompanions());

    // Blanks the guild and the team first, so that nothing from the layout or an earlier entry
    // passes for this player's while the reply is awaited.
    showTeam({}, {});
    pb::GetRoleBaseReq req;
    req.set_username(entry().username);
    // The shared pointer keeps the popup alive until the reply. The name is copied to be compared
    // then, and a reply for a player who is no longer the entry is dropped.
    nets.ask("role.get.base", req,
             [self = shared(this), whom = entry().username](const pb::GetRoleBaseResp& resp) {
                 if (whom == self->entry().username)
                     self->showTeam(resp.groupname(), parseZhenXingPetBaseInfoList(resp.pets()));
             });
}

// Runs twice for another player, first with nothing and then with the reply, so it has to
// overwrite what it wrote before.
void RoleInfoPop::showTeam(const std::string& guild, const std::vector<CharacterRecord>& pets) {
    write(view(), "lab_guild", guild, ROOM);
    showCompanions(view(), iconsOf(pets));
}

// ---- The others

void GroupInfoPop::init() {
    const RankList::Guild& guild = entry().guild;
    showHead(guild.name, guild.power);
    showBadge(view().get("badge"), guild.icon, true);
    write(view(), "lab_master", guild.master, ROOM);
    write(view(), "lab_members",
          ixo.text("common.number_of_chips_members_friends", guild.member,
                   guild.people_max ? guild.people_max : USUAL_GUILD_SIZE),
          ROOM);
    write(view(), "lab_level", std::to_string(guild.level), ROOM);
}

void PetInfoPop::viewDidLoad() {
    // Registered once; entry() is read at the tap and not here, so the button follows the entry
    // then shown.
    view().click("btn_details", [this] {
        showRoleAttri({entry().username, entry().snap.nickname, entry().pet.id});
    });
}

void PetInfoPop::init() {
    const CharacterRecord& pet = entry().pet;
    const std::string name = characterName(pet.id);
    showHead(name, pet.power);
    figureIn(view().get("figure"), lookOf(pet), CharacterSkeleton::STRANGER);
    starsIn(view().get("pet_stars"), pet.star);
    write(view(), "lab_level", getShowLv(pet, LvStyle::PLAIN), ROOM);
    write(view(), "lab_owner", entry().snap.nickname, ROOM);
    // The button is offered only for a pet whose id yields a name.
    view().get("btn_details").setVisible(!name.empty());
}

void PveInfoPop::init() {
    const RoleSnapshot& player = entry().snap;
    showHead(player.nickname, player.power);
    figureIn(view().get("figure"), lookOf(player));
    write(view(), "lab_level", getShowLv(player, LvStyle::PLAIN), ROOM);
    // The same num that the card shows as campaign stars; it belongs to the entry and not to the
    // player's snapshot.
    write(view(), "lab_stars", std::to_string(entry().num), ROOM);
}

}  // namespace game::rank
