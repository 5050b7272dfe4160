/*
 * Keeps the state of the player's heirlooms and sends their awakening and enchanting to the
 * server. Login makes an entry for each table row and then marks as active those that the player's
 * role lists. A new enchantment first waits as a proposal in its entry; saving it, like awakening,
 * writes the record both here and into the role's list, so the two copies stay alike. Limits and
 * materials are checked before a request goes out, and the state is changed before the caller is
 * called back.
 */
#include "app/services/heroes/InheritData.h"

#include <algorithm>

#include "app/Service.h"
#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/AttributeRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/HeirloomRules.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/ShowRewards.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/arena/PvpData.h"
#include "app/model/challenge/HuntingData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/HeirloomParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"
#include "app/services/goods/Purse.h"
#include "net/Nets.h"
#include "proto/inherit.pb.h"

namespace game {

namespace {

HeirloomStanding standing() {
    const UserInfoCache& player = *ixo.user;
    HeirloomStanding now{.rolelevel = player.leader.level,
                         .star = player.leader.star,
                         .pvprank = player.pvp.ladderData.top_rank,
                         .parklv = player.hunt.getCurLevel()};
    // Pets without a row, or whose row isn't of the fighter type, add no aptitude.
    for (const CharacterRecord& pet : player.pets.list)
        if (const CharacterRow* row = ixo.data->find<CharacterRow>(pet.id);
            row && row->AI_Type == AiType::FIGHTER)
            now.aptitudes.push_back(row->Qualifications);
    return now;
}

const InheritRow& rowOf(int64_t id) { return ixo.data->get<InheritRow>(id); }

const Inherit_UpgradeRow& upgradeOf(int64_t id, int materials) {
    // Sets of materials count from 1, the list from 0: set 1 reads index 0.
    return ixo.data->get<Inherit_UpgradeRow>(rowOf(id).Upgrade.at(materials - 1));
}

}  // namespace

InheritData::InheritData() : listeners_(*ixo.evt) {
    listeners_.add(LOGIN_DATA, [this](const LoginData&) { login(); });
}

void InheritData::login() {
    // Nothing else here sets an heirloom back to sleeping, so without this the awakened ones of an
    // earlier login would stay. The rows must be entered before the records are parsed, because a
    // record without an entry is skipped.
    allInherit.clear();
    for (const InheritRow& row : ixo.data->all<InheritRow>()) allInherit[row.ID].id = row.ID;
    parseInfo(ixo.user->role.inherit_list);
}

void InheritData::parseInfo(const InheritList& list) {
    resetTime_ = list.reset_time;
    for (const InheritRecord& record : list.inherit) take(record);
}

void InheritData::take(const InheritRecord& record) {
    const auto found = allInherit.find(record.id);
    if (found == allInherit.end()) return;
    // Assigns just the base part, so conditions and a waiting proposal survive.
    static_cast<InheritRecord&>(found->second) = record;
    found->second.active = true;
}

void InheritData::keep(const InheritRecord& record) {
    if (!allInherit.contains(record.id)) return;
    take(record);
    auto& worn = ixo.user->role.inherit_list.inherit;
    // The old record goes before the new one is added; otherwise the role would list the heirloom
    // twice.
    std::erase_if(worn, [&](const InheritRecord& old) { return old.id == record.id; });
    worn.push_back(record);
}

void InheritData::updateState() {
    const HeirloomStanding now = standing();
    for (auto& [id, heirloom] : allInherit)
        if (!heirloom.active) heirloom.conditions = heirloomConditions(rowOf(id), now);
}

std::array<InheritData::Attribute, 5> InheritData::attributesOf(int64_t id) {
    const InheritRow& row = rowOf(id);
    std::array<Attribute, 5> attributes;
    for (size_t i = 0; i < attributes.size(); ++i)
        attributes[i] = {ixo.string(attributeTitle(*ixo.data, row.Type[i])), row.Quality[i]};
    return attributes;
}

void InheritData::updateInheritList(Done done) {
    const auto finish = [this, done = std::move(done)] {
        updateState();
        done();
    };
    // Up to and including the reset time the counts are still good, so no request is made. The
    // conditions are worked out anew on both ways, since they depend on the player's progress.
    if (ixo.time->nowtime() <= ixo.time->toLocal(resetTime_)) return finish();
    nets.ask("inherit.get", [this, finish](const pb::InheritInfoResp& resp) {
        parseInfo(parseInheritList(resp.inherit_list()));
        finish();
    });
}

// ---- Awakening

void InheritData::activeArtifact(int64_t id, Done done) {
    const int price = rowOf(id).Diamond;
    // An heirloom without a price is awakened at once, with no question.
    if (price == 0) return awaken(id, std::move(done));
    const auto agreed = [=, this] {
        // The diamonds are counted after the player has agreed, as the purse may have changed
        // while the question was open.
        if (checkPrice({ITEM_DIAMOND_ID, price}, "common.lacks_diamonds_arena_heroes"))
            awaken(id, done);
    };
    ixo.game->confirm("common.please_note", ixo.text("inherit.ask_wake", price), agreed);
}

void InheritData::awaken(int64_t id, Done done) {
    pb::InheritAwakeReq req;
    req.set_id(id);
    nets.ask("inherit.awake", req, [this, done](const pb::InheritAwakeResp& resp) {
        keep(parseInherit(resp.inherit()));
        showRewards(syncGeneral(resp.rsync()));
        done();
    });
}

// ---- Enchanting

void InheritData::enChanting(int64_t id, int materials, Enchant how, Done done) {
    // If the materials last 3 times, a batch sends a count of 3, and each cost is tested
    // threefold.
    const int count = how == Enchant::SINGLE ? 1 : leftTimes(id, materials);
    const auto lasts = [count](const ItemCount& cost) {
        return canPay({cost.id, cost.count * count});
    };
    if (!std::ranges::all_of(upgradeOf(id, materials).ITEM, lasts))
        return ixo.game->showTip(ixo.text("inherit.too_few_materials"));
    // A batch for which the materials last only once counts as a single one.
    const Enchant counted = count == 1 ? Enchant::SINGLE : Enchant::BATCH;
    if (leftInheritTimes(id, counted) <= 0)
        return ixo.game->showTip(ixo.text("inherit.enchanted_enough"));

    pb::InheritAddReq req;
    req.set_id(id);
    req.set_type_id(materials);
    req.set_count(count);
    req.set_mult(int(how));
    nets.ask("inherit.add", req, [=, this](const pb::InheritAddResp& resp) {
        Heirloom& heirloom = allInherit[id];
        // The values in this reply are changes, not the heirloom's new values. They stay apart
        // from its record until they are saved or thrown away.
        heirloom.curEffects = parseInherit(resp.inherit()).value;
        // A batch is one use, whatever its size: 3 enchantments in one go raise count_10 by 1.
        ++(counted == Enchant::SINGLE ? heirloom.count_1 : heirloom.count_10);
        syncGeneral(resp.rsync());
        done();
    });
}

void InheritData::saveEffect(int64_t id, bool save, Done done) {
    pb::InheritSaveReq req;
    req.set_id(id);
    req.set_save(save);
    nets.ask("inherit.save", req, [=, this](const pb::InheritSaveResp& resp) {
        // Just a saved change reaches the record and the heroes. The proposal is cleared either
        // way, so that it can't be judged or shown again.
        if (save) keep(parseInherit(resp.inherit()));
        allInherit[id].curEffects.clear();
        done();
    });
}

bool InheritData::atrifactPerfect(int64_t id) const {
    // Zero doesn't count as worse: 3 and 0 pass, 3 and -1 don't. Without a waiting proposal the
    // answer is true.
    return std::ranges::none_of(allInherit.at(id).curEffects,
                                [](int change) { return change < 0; });
}

int InheritData::leftTimes(int64_t id, int materials) const {
    return enchantTimes(upgradeOf(id, materials), held);
}

int InheritData::leftInheritTimes(int64_t id, Enchant how) const {
    const EnchantLimit& limit = ixo.data->constants().INHERIT_LIMIT;
    const Heirloom& heirloom = allInherit.at(id);
    // Each way has its own limit and counter. With a limit of 10 and a count of 4, 6 are left.
    return how == Enchant::SINGLE ? limit.one - heirloom.count_1 : limit.ten - heirloom.count_10;
}

const Service inheritData{&Registry::inherit};

}  // namespace game
