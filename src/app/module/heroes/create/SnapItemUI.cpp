/*
 * Shows one slot as either a role or an invitation to make one, which the constructor decides for
 * good. The role is read only while the slot is built, and the pointer is not kept. A figure
 * exists only in a filled slot, and setSelected relies on that.
 */
#include "app/module/heroes/create/SnapItemUI.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/model/RoleSnapshot.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/heroes/create/Pedestal.h"
#include "app/services/heroes/LevelTexts.h"
#include "engine/text/Label.h"

namespace game::create {

using namespace engine;

SnapItemUI::SnapItemUI(const RoleSnapshot* role, std::function<void()> tapped)
    : View("View/CreateUI/SnapItem.csb") {
    turnCircle(get("bottomCircle"));
    play("bob", true);
    get("roleNode").setVisible(role);
    get("addNode").setVisible(!role);
    // Only the button that belongs to the visible half gets the callback.
    click(role ? "selectButton" : "addButton", std::move(tapped));
    if (role) showRole(*role);
}

void SnapItemUI::showRole(const RoleSnapshot& role) {
    showName(role);
    get<Label>("lvText").setText(getShowLv(role, LvStyle::FULL));
    get("vipNode").add(make<common::VipIcon>(
        common::VipOptions{.level = role.vip_level, .anchor = anchor::RIGHT_CENTER}));
    figure_ = addFigure(get("natureNode"), {.look = lookOf(role), .hitdisable = true});
}

/// The job's badge and the name are centred as one line.
void SnapItemUI::showName(const RoleSnapshot& role) {
    const auto* character = ixo.data->find<CharacterRow>(role.image);
    const auto job = make<common::JobUI>(character ? character->Job_Type : Job::GENERAL);
    job->setY(2);
    Node& jobNode = get("jobNode");
    jobNode.add(job);
    // The width is that of the badge's first child; a badge without children counts as 0, and the
    // name is then centred alone.
    const double badge = job->children().empty() ? 0 : job->children()[0]->width();

    Label& name = get<Label>("nameTxt");
    name.setText(role.nickname);
    // Measured after the text is set. A name of 100 and a badge of 40 give left -70: the badge is
    // centred at -50, and the name runs from -30 to 70.
    const double left = -(name.width() + badge) / 2;
    jobNode.setX(left + badge / 2);
    name.setX(left + badge);
}

void SnapItemUI::setSelected(bool selected) {
    // An empty slot has no figure to animate, so it is never marked as selected.
    if (!figure_) return;
    get("selectPoint").setVisible(selected);
    get("selectLight").setVisible(selected);
    showChosen(*figure_, selected);
}

}  // namespace game::create
