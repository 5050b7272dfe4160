/*
 * Shows another player's leader and pets from a single server reply. `init` hides the player node
 * and asks for the role by name; the reply then fills the leader's half and the pets' half, and
 * nothing of it is kept in the class. `viewDidLoad` has to run first, because `showLeader` looks
 * up the star row that it adds.
 */
#include "app/module/social/friend/FriendCheckPop.h"

#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/extension/Ex.h"
#include "app/model/heroes/AccountParsing.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/TeamParsing.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/icons/StarRow.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/common/players/TeamIcons.h"
#include "app/module/social/friend/Options.h"
#include "app/services/heroes/LevelTexts.h"
#include "app/services/heroes/QualityManager.h"
#include "app/services/social/RoleLookUp.h"
#include "net/Nets.h"
#include "proto/lookup.pb.h"

namespace game::friends {

using namespace engine;

void FriendCheckPop::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().get("star_row").add(make<common::StarRow>(common::StarRowOptions{0.7, 28}));
}

void FriendCheckPop::init() {
    const std::string& name = arguments(FRIEND_CHECK).name;
    view().get("player").setVisible(false);
    pb::GetRoleBaseReq req;
    req.set_username(name);
    nets.ask("role.get.base", req, [self = shared(this), name](const pb::GetRoleBaseResp& role) {
        // `name` is the player who was asked for, while the arguments hold the one wanted now. A
        // reply for an earlier player, or one without a leader, leaves the node hidden.
        if (!role.has_leader() || name != self->arguments(FRIEND_CHECK).name) return;
        self->view().get("player").setVisible(true);
        self->showLeader(name, role);
        self->showPets(name, role);
    });
}

void FriendCheckPop::showLeader(const std::string& name, const pb::GetRoleBaseResp& role) {
    // An account without a guild counts as one with an empty `RoleGuild`, so the leader can be
    // parsed either way.
    const HeroRecord leader =
        parseLeader(role.leader(), parseAccount(role).group.value_or(RoleGuild{}));
    Node& stand = view().get("stand");
    // The window can be filled more than once, and without this a new figure would join the former
    // one on the stand.
    stand.removeChildren();
    loadRole(lookOf(leader), Facing::RIGHT, stand, {.showBase = true})
        ->onClick([whom = RoleLookUp{name, role.nickname()}](Character&) { showRoleAttri(whom); });

    ex::set(view().get("nickname"),
            op().str(role.nickname()).strColor(qua::getColorRGB(leader.evolve)));
    common::shrinkTo(view().get("nickname"), 260);
    view().get<Label>("leader_level").setText(getShowLv(leader.totalLv(), LvStyle::PLAIN));
    common::vipIconIn(view().get("vip_mark"), int(role.vip_level()));
    common::childOf<common::StarRow>(view().get("star_row"))->setStars(leader.star);
    common::powerIn(view().get("strength"), {.pow = role.zhenxing().power()},
                    {common::PowAlign::LEFT, 8});
}

// The formation and the separate list of pet details come in the same reply and are joined here
// into icons.
void FriendCheckPop::showPets(const std::string& name, const pb::GetRoleBaseResp& role) {
    std::vector<IconData> pets = iconsOf(
        companionsIn(parseFormation(role.zhenxing()), parseZhenXingPetBaseInfoList(role.pets())));
    // Empties the optional star value, so these icons carry no stars.
    for (IconData& pet : pets) pet.star.reset();
    // The handler copies the names because the reply is gone by the time of a tap. The pet's id
    // goes along as a third value, which the leader's handler leaves out.
    common::showCompanions(view(), pets, [whom = RoleLookUp{name, role.nickname()}](int64_t pet) {
        showRoleAttri({whom.username, whom.nickname, pet});
    });
    common::showEmptyNotice(view().get("pets"), pets.empty(), ixo.text("friend.no_pets"));
}

}  // namespace game::friends
