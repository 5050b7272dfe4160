/*
 * Turns the messages of the influence war into the plain records of InfluenceRecords.h. Each
 * function builds a new record and returns it; the war's state isn't touched here. Larger messages
 * are put together from smaller parsers, including those for heroes and formations.
 */
#include "app/model/influence/InfluenceParsing.h"

#include "app/config/influence/InfluenceRules.h"
#include "app/model/RoleData.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/TeamParsing.h"
#include "app/model/parse/Take.h"
#include "engine/base/Log.h"

namespace game {

WarRole parseWarRole(const pb::IFRole& message) {
    WarRole role;
    // Set only when sent, so that an empty id stays distinct from an id of 0.
    if (message.has_id()) role.id = message.id();
    TAKE(role, message, index, pos, left_contribute_cnt, total_contribute, total_mine_num, box_cnt,
         rob_cnt, rob_buy_cnt);
    for (const pb::IFRole::Protection& sent : message.protect())
        TAKE(role.protect.emplace_back(), sent, pos, protect_end);
    return role;
}

WarFaction parseWarFaction(const pb::IFFaction& message) {
    // Designated initializers must follow the order of the fields in WarFaction. Index and level,
    // which start at 1 there, are taken separately below.
    WarFaction faction{.exp = message.exp(), .item_list = parseWarBoxes(message.item_list())};
    TAKE_SENT(faction, message, index, level);
    return faction;
}

std::vector<ItemCount> parseWarBoxes(const Messages<pb::IFBox>& boxes) {
    return parseEach(boxes, [](const pb::IFBox& box) { return ItemCount{box.id(), box.num()}; });
}

std::vector<WarMine> parseWarMines(const Messages<pb::IFMine>& mines) {
    std::vector<WarMine> known;
    for (const pb::IFMine& sent : mines) {
        // A mine counts as known when the tables give it a guard stage. Others are dropped, and
        // logged if they carry an id. `up` and `down` aren't read here:
        // InfluenceState::updateMyMineData works them out for world mines.
        if (guardStageOf(*ixo.data, sent.id()))
            TAKE(known.emplace_back(), sent, id, username, index, pos, end_time);
        else if (sent.has_id())
            engine::logInfo("influence", "unknown mine " + std::to_string(sent.id()));
    }
    return known;
}

WarSnap parseWarSnap(const pb::IFSnap& message) {
    WarSnap snap;
    TAKE(snap, message, pos, username, nickname, image, evolve, star, index, total_mine, pve_power,
         reincarnat_lev);
    return snap;
}

WarTarget parseWarTarget(const pb::IFGetTargetDetailResp::Detail& message) {
    WarTarget target{.leader = parseLeader(message.leader(), parseGroupData(message.group_data())),
                     .power = message.pve().power()};
    TAKE(target, message, username, nickname, total_mine, world_level);
    take(target.vip_level, message.vip_info().vip_level());
    // The formation and the list of pets arrive separately; they are combined here into the pets
    // of the formation.
    target.pets = companionsIn(parseFormation(message.pve()),
                               parseZhenXingPetBaseInfoList(message.pet_list()));
    return target;
}

WarRank parseWarRank(const pb::IFRankListResp::Entry& message) {
    WarRank rank;
    TAKE(rank, message, username, index, level, total_contribute);
    return rank;
}

WarFight parseWarFight(const pb::IFFightRecord& message) {
    // Each side's snap lies one level deeper in the message, so both are parsed first and the
    // plain fields are taken after them.
    WarFight fight{.lp = parseWarSnap(message.lp().snap()),
                   .rp = parseWarSnap(message.rp().snap())};
    TAKE(fight, message, rcd_guid, type, win, l_num, r_num);
    return fight;
}

WarEvent parseWarEvent(const pb::IFLogLine& message) {
    WarEvent event;
    TAKE(event, message, id, time, value);
    return event;
}

}  // namespace game
