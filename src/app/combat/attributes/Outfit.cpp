/*
 * Works out what a hero gains from the things he wears: equipment, cards, blessings, suits and
 * guild artifacts. `dress` goes through the slots once, collects each source in its own pool of
 * the Outfit, and writes the looks, suits and changed skills into the result. `addStarTalents`
 * needs that finished Outfit, because it takes shares of the equipment and blessing pools.
 * `artifactPool` stands apart and takes its shares of the base.
 */
#include <algorithm>

#include "app/combat/Rows.h"
#include "app/combat/attributes/Sources.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/goods/equip/EquipSets.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/config/heroes/growth/Talent.h"

namespace game::combat {

namespace {

// The pointer leads into the given list and is good only while that list stays unchanged.
const CardRecord* get_card_from(std::span<const CardRecord> cards, int64_t guid) {
    const auto found = std::ranges::find(cards, guid, &CardRecord::guid);
    return found == cards.end() ? nullptr : &*found;
}

void addGrowth(AttrList& pool, const Tables& tables, const EquipRecord& equip) {
    // The row isn't used; the look-up is there to report a missing one.
    rowOf<Equip_GrowRow>(tables, Equip_GrowRow::keyOf(equip.id, equip.star), "EquipGrow");
    // Level growth comes before the ratio: base 100 with growth 10 at level 5 and ratio 120 gives
    // 150 * 120 / 100 = 180.
    for (const EquipAttribute& grown : getEquipAttributes(tables, equip.id, 0, equip.star))
        pool.add_attrib(grown.id, (grown.base + equip.level * grown.lvGrow) * grown.ratio / 100);
}

/// Gives the card as the rules of suits take it.
WornCard addCard(AttrList& pool, const Subject& who, int64_t guid) {
    const CardRecord* card = get_card_from(who.account.card_list, guid);
    if (!card)
        throw CombatError("role " + std::to_string(who.role.id) + " card " + std::to_string(guid) +
                          " not find");
    const auto* row = who.tables.find<CardRow>(card->id);
    if (!row) throw CombatError("card " + std::to_string(card->id) + " config not find");
    pool.add(cardAttributes(who.tables, *row, card->level));
    return {card->level, row->Grade};
}

void lendSkill(Outfit& outfit, std::vector<Learned>& skills, const CharacterRow& conf,
               const DestinySkill& skill, int bless) {
    // A combo takes the place of the hero's own and keeps the level he has learned; if he hasn't
    // learned it, nothing happens. Once the id is replaced, a combo from a later piece no longer
    // finds it, so the first one stays.
    if (skill.isCombo() && conf.Combo_Skill.id) {
        const auto combo = std::ranges::find(skills, conf.Combo_Skill.id, &Learned::id);
        // A skill that isn't added, or whose level comes out as 0, is not lent.
        if (combo != skills.end()) combo->id = skill.id;
    } else if (const int level = skill.added ? destinySkillLevel(skill, bless) : 0) {
        skills.push_back({skill.id, level});
        // Noted apart from the skill list, so that `addPassiveSkills` can accept a skill that is
        // in none of the hero's own columns.
        outfit.lentSkills.push_back(skill.id);
    }
}

std::span<const int> starTalentTargets(const Subject& who, const TalentRow& talent) {
    // Static, because the returned span refers to these arrays after the call.
    static constexpr int LIFE[] = {Attrib::MAXHP};
    static constexpr int ATTACKS[] = {Attrib::PHYATT, Attrib::MAGATT};
    static constexpr int DEFENCES[] = {Attrib::PHYDEF, Attrib::MAGDEF};
    switch (talent.Base_Effect.target) {
        case Attrib::ATTRIB_EQUIP_HP:
            return LIFE;
        case Attrib::ATTRIB_EQUIP_ATK:
            return ATTACKS;
        case Attrib::ATTRIB_EQUIP_DEF:
            return DEFENCES;
    }
    throw CombatError(std::to_string(who.role.id) + " start_talent error " +
                      std::to_string(talent.Talent_ID) + " " +
                      std::to_string(talent.Base_Effect.target) + " 105");
}

void showArtifact(RoleAttrib& result, const Gh_EquipRow& row, int level) {
    const size_t place = EquipSlots::COUNT + (row.Seat == int(Seat::HEAD)   ? 0
                                              : row.Seat == int(Seat::WING) ? 1
                                                                            : 2);
    // At least 1, so that the index below can't fall under zero. Star 3 shows the third avatar.
    const int star = std::max(artifactStar(row, level).star, 1);
    result.equips[place] = row.Avatar.at(size_t(star - 1));
}

}  // namespace

Outfit dress(const Subject& who, RoleAttrib& result) {
    Outfit outfit;
    std::vector<WornEquip> worn;
    worn.reserve(EquipSlots::COUNT);
    size_t place = 0;
    for (const auto& equip : who.role.equip_list) {
        // An empty slot writes 0 and still moves on, so that each id stays at the index of its
        // slot.
        result.equips[place++] = equip ? equip->id : 0;
        if (!equip) continue;
        const auto& row = rowOf<EquipRow>(who.tables, equip->id);
        addGrowth(outfit.equipment, who.tables, *equip);
        WornEquip& piece = worn.emplace_back(WornEquip{equip->id, equip->star});
        for (const int64_t guid : equip->cards)
            piece.cards.push_back(addCard(outfit.cards, who, guid));
        // A piece without destiny skills gets no blessing attributes either.
        if (row.Destiny_Skill.empty()) continue;
        for (const DestinySkill& skill : row.Destiny_Skill)
            lendSkill(outfit, result.cur_skill_list, who.conf, skill, equip->bless_level);
        outfit.blessing.add(blessAttributes(who.tables, equip->id, equip->bless_level));
    }
    // Derived once, after the last piece, since each call adds to the pool. Cards and mastery are
    // left as they are.
    calc_derived(outfit.equipment, who.conf.Job_Type);
    calc_derived(outfit.blessing, who.conf.Job_Type);

    // Needs the complete list of worn pieces with their cards. A zero among the suits stands for
    // none and is skipped.
    result.equip_suit = activeSuits(who.tables, worn);
    for (const int64_t suit : result.equip_suit)
        if (suit) outfit.mastery.add(rowOf<Equip_MasterRow>(who.tables, suit).Add_Attri);
    return outfit;
}

void addStarTalents(AttrList& sum, const Subject& who, const Outfit& outfit) {
    // A hero may have more stars than the row has groups of talents; the surplus opens no group
    // but still raises the shares below.
    const int stars = std::min(who.role.star, int(who.conf.Star_Talent.size()));
    for (int i = 0; i < stars; ++i)
        for (const int64_t id : who.conf.Star_Talent[size_t(i)]) {
            const auto& talent = rowOf<TalentRow>(who.tables, id);
            // A group opened earlier has grown more often. At star 3 with value 50 and growth 10,
            // the first group gives 80 thousandths and the third 60; 80 of 1000 MAXHP from
            // equipment adds 80.
            const double share =
                talent.Base_Effect.value + (who.role.star - i) * talent.Grow_Effect;
            for (const int target : starTalentTargets(who, talent)) {
                sum.add_attrib(target, outfit.equipment[target] * share / 1000);
                sum.add_attrib(target, outfit.blessing[target] * share / 1000);
            }
        }
}

AttrList artifactPool(const Subject& who, const AttrList& base, RoleAttrib& result) {
    AttrList pool, shares;
    if (who.role.equip_artifact_list.empty()) return pool;
    // Artifacts belong to the guild, so wearing one without a guild throws. One that the guild
    // doesn't have is passed over below.
    if (!who.account.group) throw CombatError("not find group artifact_list");
    for (const WornArtifact& worn : who.role.equip_artifact_list) {
        const GuildArtifact* artifact = who.account.group->getArtifact(worn.guid);
        if (!artifact) continue;
        const auto& row = rowOf<Gh_EquipRow>(who.tables, artifact->id);
        for (const auto& [id, value] : artifactAttributes(row, artifact->level)) {
            // 5000 becomes 0.05, a plain factor for the last loop.
            shares.add_attrib(id, value.percent / 100'000);
            pool.add_attrib(id, value.flat);
        }
        if (worn.is_show) showArtifact(result, row, artifact->level);
    }
    // Shares are summed over the artifacts first and then taken of the base alone: 0.05 and 0.03
    // of 1000 add 80, and the flat gains don't raise that.
    for (int id = 1; id <= Attrib::ATTRIB_MAX; ++id) pool.add_attrib(id, base[id] * shares[id]);
    return pool;
}

}  // namespace game::combat
