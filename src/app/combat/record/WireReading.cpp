/*
 * Turns battle messages into the plain structs of the record, from the whole record down to the
 * single parts of an action. For each frame, readParts writes through an Actions into the frame's
 * own list, one action for each part that it finds. Numbers that the record keeps as int go
 * through narrow, and enums are cast from whatever number came in. The results may therefore hold
 * unknown units, ids and enum values until they have been checked.
 */
#include <algorithm>
#include <limits>

#include "app/combat/record/Wire.h"
#include "proto/battle.pb.h"

namespace game::combat {

namespace {

using Wire = pb::BattleAction;

/// A number that is too large stays too large, so that the check finds it.
int narrow(int64_t number) {
    // A bare cast could wrap a wrong number into a plausible one: 4294967297 would become 1, while
    // here it becomes 2147483647.
    constexpr int64_t LIMIT = std::numeric_limits<int>::max();
    return int(std::clamp(number, -LIMIT, LIMIT));
}

act::Skill read(const Wire::Skill& wire) {
    // The motion is cast from any number; nameOf answers an unknown one with an empty name.
    act::Skill skill{wire.skill_id(), narrow(wire.skill_idx()), Motion(narrow(wire.action()))};
    for (const int64_t tag : wire.tags()) skill.tags.push_back(narrow(tag));
    if (wire.has_point()) skill.point = {wire.point().x(), wire.point().y()};
    return skill;
}

// Leaves shield and relive at their defaults. For a combo's hit the writer puts the life after a
// revival into cur_hp, so the unit's life still comes out right.
act::Hit readComboHit(const Wire::Hit& wire) {
    return {wire.value(), narrow(wire.hit_type()), wire.skill_id(), narrow(wire.hitter_guid()),
            wire.cur_hp()};
}

act::Hit read(const Wire::Hit& wire) {
    act::Hit hit = readComboHit(wire);
    hit.shield = narrow(wire.shield());
    if (wire.has_relive()) hit.relive = wire.relive().cur_hp();
    return hit;
}

act::AddBuff read(const Wire::AddBuff& wire) {
    // norender is a number in the message, and only 1 counts as true.
    return {narrow(wire.guid()), wire.buff_id(), wire.norender() == 1};
}

/// An entry that says nothing about its unit has nothing to show.
act::Combo read(const Wire::Combo& wire) {
    act::Combo combo{wire.combo_skill_id(), narrow(wire.combo_num())};
    for (const auto& entry : wire.hit_list())
        if (entry.has_hit())
            combo.hit_list.push_back({narrow(entry.guid()), readComboHit(entry.hit())});
    for (const auto& entry : wire.buff_list())
        if (entry.has_add_buff())
            combo.buff_list.push_back({narrow(entry.guid()), read(entry.add_buff())});
    for (const auto& entry : wire.remove_buff())
        if (entry.has_remove_buff())
            combo.remove_buff.push_back(
                {narrow(entry.guid()), {narrow(entry.remove_buff().guid())}});
    return combo;
}

// The sequence of these tests decides the sequence of the actions, so a new part has to go in at
// the place where it should be played. All parts share the message's one guid.
void readParts(const Wire& wire, Actions actions) {
    const auto add = [&](const auto& kind) { actions.add(narrow(wire.guid()), kind); };
    // The getter of an absent part gives a default message, so the reference may be taken before
    // has_move is asked.
    if (const auto& move = wire.move(); wire.has_move())
        add(act::Move{move.oldx(), move.newx(), move.newy(), move.tarx(), move.tary()});
    if (wire.has_skill()) add(read(wire.skill()));
    if (wire.has_hit()) add(read(wire.hit()));
    if (const auto& fly = wire.fly(); wire.has_fly())
        add(act::Fly{narrow(fly.fly_guid()), narrow(fly.tag()), fly.skill_id()});
    if (wire.has_remove_fly()) add(act::RemoveFly{narrow(wire.remove_fly().guid())});
    if (wire.has_add_buff()) add(read(wire.add_buff()));
    if (wire.has_remove_buff()) add(act::RemoveBuff{narrow(wire.remove_buff().guid())});
    if (wire.has_flip()) add(act::Flip{Facing(narrow(wire.flip().flip()))});
    if (wire.has_combo()) add(read(wire.combo()));
    if (wire.has_sing()) add(act::Sing{wire.sing().time()});
    if (wire.has_qte_end()) add(act::QteEnd{});
    if (const auto& zone = wire.zone(); wire.has_zone())
        add(act::Zone{narrow(zone.zone_guid()), zone.skill_id(), zone.x(), zone.y()});
    if (wire.has_remove_zone()) add(act::RemoveZone{narrow(wire.remove_zone().guid())});
    if (wire.has_idle()) add(act::Idle{});
    if (wire.has_sp_update()) add(act::SpUpdate{wire.sp_update().cur()});
    if (wire.has_target()) add(act::Target{narrow(wire.target().target())});
    if (wire.has_sync()) add(act::Sync{wire.sync().x()});
    if (wire.has_in_cd()) add(act::Busy{wire.in_cd().in_cd() == 1});
    if (const auto& flash = wire.flash(); wire.has_flash()) {
        // 0 means that no facing was given, as the writer puts it. Any other number is kept, for
        // the check to judge.
        const int way = narrow(flash.flip());
        add(act::Flash{way ? std::optional(Facing(way)) : std::nullopt, flash.x(), flash.y()});
    }
}

}  // namespace

// The message's ext_log isn't taken over, so the record's stays empty.
BattleRecord parsePvpRCD(const pb::BattleRecord& rcd) {
    BattleRecord record;
    for (const auto& unit : rcd.preview()) record.preview.push_back(parsePvpRole(unit));
    record.result = parsePvpResult(rcd.result());
    for (const auto& round : rcd.rcd()) record.rcd.push_back(parsePvpRound(round));
    return record;
}

Preview parsePvpRole(const pb::BattleRecord::Unit& unit) {
    Preview preview{.guid = narrow(unit.guid()),
                    .id = unit.id(),
                    .type = UnitType(narrow(unit.type())),
                    .max_hp = unit.max_hp(),
                    .comming_hp = unit.comming_hp(),
                    .left_hp = unit.left_hp(),
                    .hit_value = unit.hit_value(),
                    .att_sp = unit.att_sp(),
                    .mv_sp = unit.mv_sp(),
                    .init_sp = unit.init_sp(),
                    .att_range = unit.att_range(),
                    .combo = unit.combo(),
                    .skill_list = {unit.skill_list().begin(), unit.skill_list().end()},
                    .equip_list = {unit.equip_list().begin(), unit.equip_list().end()},
                    .isSelf = unit.isself() != 0};
    for (const auto& skill : unit.skill_list_new())
        preview.skill_list_new.push_back(
            {narrow(skill.skill_type()), skill.skill_id(), skill.cd_init(), skill.cd_total()});
    return preview;
}

Result parsePvpResult(const pb::BattleRecord::Result& wire) {
    Result result{.winner = Winner(narrow(wire.winner())),
                  .guid = {wire.guid().begin(), wire.guid().end()},
                  .nickname = {wire.nickname().begin(), wire.nickname().end()}};
    // The message may list fewer or more than two values: with one, the second stays 0; with
    // three, the last is dropped.
    std::copy_n(wire.hit().begin(), std::min(wire.hit_size(), 2), result.hit.begin());
    // Without this test, a message that has no pool would yield one made of default numbers.
    if (wire.has_sp()) result.SP = {wire.sp().cur(), wire.sp().max(), wire.sp().recover()};
    return result;
}

Round parsePvpRound(const pb::BattleRecord::Round& wire) {
    Round round;
    for (const auto& frame : wire.frame_list()) round.frame_list.push_back(parsePvpFrame(frame));
    return round;
}

Frame parsePvpFrame(const pb::BattleFrame& wire) {
    Frame frame;
    const Actions actions(frame.action_list);
    for (const Wire& action : wire.action_list()) {
        const size_t before = frame.action_list.size();
        readParts(action, actions);
        // If the list hasn't grown, no part was found and the guid is all there is. A guid of -30,
        // for 30 seconds left, is kept this way as a Marker.
        if (frame.action_list.size() == before) actions.add(narrow(action.guid()), act::Marker{});
    }
    return frame;
}

}  // namespace game::combat
