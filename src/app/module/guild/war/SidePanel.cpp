/*
 * Draws one side's people and gates as a list and slides that list in and out at its edge of the
 * screen. The table asks back for count, height and content, and each answer is read from
 * entries_, which show replaces as a whole. A row has two faces, one for a gate and one for a
 * person, and fill switches between them. A fighter who is dead or still on his way gets a
 * countdown in place of his guild's name.
 */
#include "app/module/guild/war/SidePanel.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/battle/Monster.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/TableNode.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/module/guild/GuildHelpers.h"

namespace game::guild {

using namespace engine;

namespace {

constexpr double PANEL_SLIDE = 0.3, OUT_OF_VIEW = 40;
constexpr double ROW_HEIGHT = 77, GATE_HEIGHT = 100, NAME_WIDTH = 150;

bool isGate(const Combatant& entry) {
    const auto* npc = std::get_if<GuildNpc>(&entry);
    return npc && npc->isGate();
}

void showPerson(View& row, const std::string& name, int level, const std::string& guild) {
    write(row, "name", name, NAME_WIDTH);
    write(row, "level", ixo.text("guildwar.short_level", level));
    write(row, "guild", guild);
}

/// With the roofs that the gate has on the grounds.
const char* gatePicture(PvpField field) {
    if (field == PvpField::FRONT) return "View/Guild/pvp/row_front.png";
    return field == PvpField::BACK ? "View/Guild/pvp/row_back.png" : "View/Guild/pvp/row_base.png";
}

void showGate(View& row, const GuildNpc& gate) {
    Node& picture = row.get("picture");
    ex::set(picture, op().img(gatePicture(gate.field())));
    common::setGrayed(picture, gate.destroyed());
    write(row, "gate_name", ixo.text(pvpFieldName(gate.field())));
    ex::set(row.get("gate_hp"), op().percent(hpPercent(gate)));
}

}  // namespace

// The table's callbacks keep this, so the panel must stay at one address while the table can call
// them. home_ takes the position from the layout before the first slide moves the node away; later
// slides are measured from it.
SidePanel::SidePanel(Node& panel, WarSide side, std::function<void(const Combatant&)> tapped)
    : panel_(panel), side_(side), home_(panel.position()) {
    const auto heightOf = [this](int index) {
        return Size{0, isGate(entries_[size_t(index)]) ? GATE_HEIGHT : ROW_HEIGHT};
    };
    list_ =
        ex::table({.count = [this] { return int(entries_.size()); },
                   .size = heightOf,
                   .make = [] { return make<View>("View/Guild/pvp/PvpTerritoryCell.csb"); },
                   .fill =
                       [this](View& row, int index) {
                           row.setName("cell_" + std::to_string(index + 1));
                           fill(row, entries_[size_t(index)]);
                       },
                   .touched = [this, tapped](Node&, int index) { tapped(entries_[size_t(index)]); },
                   .slider = "View/Common/kit/slider.png",
                   .sliderBg = "View/Common/kit/slider_bg.png"},
                  op().to(panel.get("list")));
    // Starts out of view without an animation.
    slide(PvpField::NONE, false);
}

void SidePanel::slide(PvpField field, bool animated) {
    const bool in = field != PvpField::NONE;
    if (in) panel_.get<Label>("field").setText(ixo.text(pvpFieldName(field)));
    // Defenders leave to the left and attackers to the right, by the panel's width and 40 more. A
    // panel 300 wide goes to 340 left or right of home_.
    const double away =
        in ? 0 : (panel_.width() + OUT_OF_VIEW) * (side_ == WarSide::DEFENDERS ? -1 : 1);
    const Vec2 place = home_ + Vec2{away, 0};
    // An earlier slide that is still running would otherwise end with its own setVisible and could
    // hide a panel that has just been called back in.
    panel_.stopActions();
    // On the way in the panel must be visible before it moves. On the way out it stays visible
    // until the sequence ends, unless there is no animation.
    if (in || !animated) panel_.setVisible(in);
    if (!animated) return panel_.setPosition(place);
    panel_.run(act::sequence(act::moveTo(PANEL_SLIDE, place).ease("sineOut"),
                             act::call([this, in] { panel_.setVisible(in); })));
}

void SidePanel::show(std::vector<Combatant> entries) {
    // The new entries must be in place before the reload, since the table's callbacks read them.
    // Pointers that find returned earlier are invalid from here on.
    entries_ = std::move(entries);
    list_->reloadData(true);
}

const Combatant* SidePanel::find(const Combatant& entry) const {
    // Compares with isSame, so an older copy of an entry can lead to the one listed now. The
    // result points into entries_ and holds until the next show.
    const auto found =
        std::ranges::find_if(entries_, [&](const Combatant& each) { return isSame(each, entry); });
    return found == entries_.end() ? nullptr : &*found;
}

void SidePanel::fill(View& row, const Combatant& entry) const {
    // A row can be filled again for somebody else. A countdown left over from before would go on
    // writing over the guild's name.
    common::stopCountdown(row.get("guild"));
    const auto* npc = std::get_if<GuildNpc>(&entry);
    const auto* monster = npc ? ixo.data->find<MonsterRow>(npc->npc_id) : nullptr;
    row.get("gate").setVisible(isGate(entry));
    // An NPC that is no gate and has no MonsterRow shows neither face.
    row.get("person").setVisible(!isGate(entry) && (!npc || monster));
    if (isGate(entry)) return showGate(row, *npc);

    row.get("npc").setVisible(npc);
    // Both marks are cleared here because showFighter, which sets them, doesn't run for NPCs.
    row.get("self").setVisible(false);
    row.get("master").setVisible(false);
    ex::set(row.get("hp"), op().percent(hpPercent(entry)));
    if (monster)
        showPerson(row, ixo.string(monster->NAME_ID), npc->npc_lv,
                   ixo.text("guildwar.is_guardian"));
    if (!npc) showFighter(row, std::get<GuildFighter>(entry));
}

void SidePanel::showFighter(View& row, const GuildFighter& fighter) const {
    const bool self = isPlayer(fighter.username);
    row.get("self").setVisible(self);
    row.get("master").setVisible(side_ == WarSide::DEFENDERS && !self &&
                                 officeOfStatus(fighter.status) == GuildOffice::MASTER);
    // Death goes before travel. At time 100 with revive_time 130 he counts down to 130, whatever
    // his arrival; from 130 on, arrivalOf decides.
    const bool dead = ixo.time->nowtime() < fighter.revive_time;
    const LocalTime until = dead ? fighter.revive_time : arrivalOf(fighter);
    // Writes the guild's name first. It stays if there is nothing to wait for; otherwise the
    // countdown takes over the same label and gets the name back as its closing text.
    showPerson(row, fighter.nickname, fighter.level, fighter.groupname);
    if (ixo.time->nowtime() >= until) return;
    common::countDown(row.get("guild"), {.until = until,
                                         .text = ixo.text(dead ? "guildwar.member_back_in_seconds"
                                                               : "guildwar.arrives_in_seconds"),
                                         .format = wholeSeconds,
                                         .over = fighter.groupname});
}

}  // namespace game::guild
