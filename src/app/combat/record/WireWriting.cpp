/*
 * Turns a battle record into its message, the opposite way to the reader. A fill function or an
 * overload of ActionWriter copies one struct into one message, and the toMessage functions put
 * these together for units, frames and whole records. Optional parts are created only when the
 * record has them, because the reader goes by their presence. The full record and the client's
 * report both start from withoutRounds; the one then adds the rounds, the other clears two lists
 * of each unit.
 */
#include "app/combat/record/Wire.h"
#include "proto/battle.pb.h"

namespace game::combat {

namespace {

using Wire = pb::BattleAction;

void fill(Wire::Hit& wire, const act::Hit& hit) {
    wire.set_value(hit.value);
    wire.set_hit_type(hit.hit_type);
    wire.set_skill_id(hit.skill_id);
    wire.set_hitter_guid(hit.hitter_guid);
    wire.set_cur_hp(hit.cur_hp);
    if (hit.shield) wire.set_shield(hit.shield);
    // Calling mutable_relive creates the part, so without the test the reader would see a revival
    // in every hit.
    if (hit.relive) wire.mutable_relive()->set_cur_hp(*hit.relive);
}

void fill(Wire::AddBuff& wire, const act::AddBuff& buff) {
    wire.set_guid(buff.guid);
    wire.set_buff_id(buff.buff_id);
    // Becomes 1 or 0; the reader takes 1 as true.
    wire.set_norender(buff.norender);
}

/// Writes each kind of action into its part of the message.
struct ActionWriter {
    Wire& wire;

    // Writes nothing: an entry with only a guid is what the reader turns back into a Marker.
    void operator()(const act::Marker&) {}
    void operator()(const act::Hit& hit) { fill(*wire.mutable_hit(), hit); }
    void operator()(const act::AddBuff& buff) { fill(*wire.mutable_add_buff(), buff); }
    void operator()(const act::RemoveBuff& end) { wire.mutable_remove_buff()->set_guid(end.guid); }
    void operator()(const act::RemoveFly& end) { wire.mutable_remove_fly()->set_guid(end.guid); }
    void operator()(const act::RemoveZone& end) { wire.mutable_remove_zone()->set_guid(end.guid); }
    void operator()(const act::Flip& flip) { wire.mutable_flip()->set_flip(signOf(flip.flip)); }
    void operator()(const act::Sing& sing) { wire.mutable_sing()->set_time(sing.time); }
    // The reader asks only whether the part is there, so the value of dummy means nothing to it.
    void operator()(const act::QteEnd&) { wire.mutable_qte_end()->set_dummy(1); }
    void operator()(const act::Idle&) { wire.mutable_idle()->set_dummy(1); }
    void operator()(const act::SpUpdate& sp) { wire.mutable_sp_update()->set_cur(sp.cur); }
    void operator()(const act::Target& aim) { wire.mutable_target()->set_target(aim.target); }
    void operator()(const act::Sync& sync) { wire.mutable_sync()->set_x(sync.x); }
    void operator()(const act::Busy& busy) { wire.mutable_in_cd()->set_in_cd(busy.in_cd); }

    void operator()(const act::Move& move) {
        Wire::Move& part = *wire.mutable_move();
        part.set_oldx(move.oldx);
        part.set_newx(move.newx);
        part.set_newy(move.newy);
        part.set_tarx(move.tarx);
        part.set_tary(move.tary);
    }
    void operator()(const act::Skill& skill) {
        Wire::Skill& part = *wire.mutable_skill();
        part.set_skill_id(skill.skill_id);
        part.set_skill_idx(skill.skill_idx);
        // Sent as the enum's number and not as its name, so the order of Motion is part of the
        // message format.
        part.set_action(int(skill.action));
        part.mutable_tags()->Add(skill.tags.begin(), skill.tags.end());
        // Has to stay behind the other fields: without a point the function ends here, and no
        // point is created in the message.
        if (!skill.point) return;
        part.mutable_point()->set_x(skill.point->x);
        part.mutable_point()->set_y(skill.point->y);
    }
    void operator()(const act::Fly& fly) {
        Wire::Fly& part = *wire.mutable_fly();
        part.set_fly_guid(fly.fly_guid);
        part.set_tag(fly.tag);
        part.set_skill_id(fly.skill_id);
    }
    void operator()(const act::Zone& zone) {
        Wire::Zone& part = *wire.mutable_zone();
        part.set_zone_guid(zone.zone_guid);
        part.set_skill_id(zone.skill_id);
        part.set_x(zone.x);
        part.set_y(zone.y);
    }
    void operator()(const act::Flash& flash) {
        Wire::Flash& part = *wire.mutable_flash();
        // 0 stands for a unit that hadn't turned yet; the reader makes an empty facing of it.
        part.set_flip(flash.flip ? signOf(*flash.flip) : 0);
        part.set_x(flash.x);
        part.set_y(flash.y);
    }
    void operator()(const act::Combo& combo) {
        Wire::Combo& part = *wire.mutable_combo();
        part.set_combo_skill_id(combo.combo_skill_id);
        part.set_combo_num(combo.combo_num);
        for (const auto& [guid, hit] : combo.hit_list) {
            auto& entry = *part.add_hit_list();
            entry.set_guid(guid);
            // With a cur_hp of 0 and a relive of 500 this writes both as they stand, and the step
            // after it then turns cur_hp into 500. The other way round, the 0 would win.
            fill(*entry.mutable_hit(), hit);
            // Readers take no revival from a combo's hit, and would keep the unit dead.
            if (hit.relive) entry.mutable_hit()->set_cur_hp(*hit.relive);
        }
        for (const auto& [guid, buff] : combo.buff_list) {
            auto& entry = *part.add_buff_list();
            entry.set_guid(guid);
            fill(*entry.mutable_add_buff(), buff);
        }
        for (const auto& [guid, mark] : combo.remove_buff) {
            auto& entry = *part.add_remove_buff();
            entry.set_guid(guid);
            entry.mutable_remove_buff()->set_guid(mark.guid);
        }
    }
};

void fill(pb::BattleRecord::Result& wire, const Result& result) {
    wire.set_winner(int(result.winner));
    // Always two values, side 1 first, since the reader goes by position.
    for (const double hit : result.hit) wire.add_hit(hit);
    for (const std::string& name : result.guid) wire.add_guid(name);
    for (const std::string& name : result.nickname) wire.add_nickname(name);
    // Ends here without a pool, as any call of mutable_sp would create one for the reader.
    if (!result.SP) return;
    wire.mutable_sp()->set_cur(result.SP->cur);
    wire.mutable_sp()->set_max(result.SP->max);
    wire.mutable_sp()->set_recover(result.SP->recover);
}

void fill(pb::BattleRecord::SkillLog& wire, const SkillUses& uses) {
    wire.set_stage_id(uses.stage_id);
    for (const SkillUses::Role& role : uses.role_list) {
        auto& entry = *wire.add_role_list();
        entry.set_guid(role.guid);
        entry.set_id(role.id);
        entry.set_cur_hp(role.cur_hp);
        for (const SkillUses::Count& count : role.skill_list) {
            auto& skill = *entry.add_skill_list();
            skill.set_id(count.id);
            skill.set_num(count.num);
        }
    }
}

pb::BattleRecord withoutRounds(const BattleRecord& record) {
    pb::BattleRecord wire;
    for (const Preview& unit : record.preview) *wire.add_preview() = toMessage(unit);
    fill(*wire.mutable_result(), record.result);
    // Filled before the two kinds of message part ways, so the report carries the skill counts as
    // well as the full record does.
    if (record.ext_log) fill(*wire.mutable_ext_log(), *record.ext_log);
    return wire;
}

}  // namespace

pb::BattleRecord toMessage(const BattleRecord& record) {
    pb::BattleRecord wire = withoutRounds(record);
    for (const Round& round : record.rcd) {
        // Added even when the round has no frames. A round is known by its position alone: if an
        // empty round 1 were left out, checkRecord would take round 2 for round 1 and look for the
        // wrong group of enemies.
        auto& frames = *wire.add_rcd();
        for (const Frame& frame : round.frame_list) *frames.add_frame_list() = toMessage(frame);
    }
    return wire;
}

pb::BattleRecord::Unit toMessage(const Preview& unit) {
    pb::BattleRecord::Unit wire;
    wire.set_guid(unit.guid);
    wire.set_id(unit.id);
    wire.set_type(int(unit.type));
    wire.set_max_hp(unit.max_hp);
    wire.set_comming_hp(unit.comming_hp);
    wire.set_left_hp(unit.left_hp);
    wire.set_hit_value(unit.hit_value);
    wire.set_att_sp(unit.att_sp);
    wire.set_mv_sp(unit.mv_sp);
    wire.set_init_sp(unit.init_sp);
    // Goes out, as power does, though parsePvpRole takes neither back: both are 0 in a record that
    // has been written and read again.
    wire.set_left_sp(unit.left_sp);
    wire.set_att_range(unit.att_range);
    wire.set_power(unit.power);
    if (unit.combo) wire.set_combo(unit.combo);
    if (unit.isSelf) wire.set_isself(1);
    wire.mutable_skill_list()->Add(unit.skill_list.begin(), unit.skill_list.end());
    wire.mutable_equip_list()->Add(unit.equip_list.begin(), unit.equip_list.end());
    for (const Preview::Skill& skill : unit.skill_list_new) {
        auto& entry = *wire.add_skill_list_new();
        entry.set_skill_type(skill.skill_type);
        entry.set_skill_id(skill.skill_id);
        entry.set_cd_init(skill.cd_init);
        entry.set_cd_total(skill.cd_total);
    }
    return wire;
}

pb::BattleFrame toMessage(const Frame& frame) {
    pb::BattleFrame wire;
    for (const Action& action : frame.action_list) {
        Wire& entry = *wire.add_action_list();
        entry.set_guid(action.guid);
        // std::visit demands an overload for each kind, so a new kind of action won't compile
        // until ActionWriter can write it.
        std::visit(ActionWriter{entry}, action.kind);
    }
    return wire;
}

pb::BattleRecord toReport(const BattleRecord& record) {
    pb::BattleRecord wire = withoutRounds(record);
    // skill_list_new stays, so the report still tells which skills a unit had and their cooldowns.
    for (auto& unit : *wire.mutable_preview()) {
        unit.clear_equip_list();
        unit.clear_skill_list();
    }
    return wire;
}

}  // namespace game::combat
