// How the leader and pets grow: quality, level, stars and awakening, skills, talents, rebirth.
#include <algorithm>

#include "app/config/battle/SkillRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/heroes/growth/TalentRules.h"
#include "app/config/store/Exp_dui.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/model/heroes/HeroParsing.h"
#include "proto/growth.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Callings.h"
#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/Allowances.h"

namespace server {

namespace {

using game::CharacterRecord;
using game::CharacterRow;

/// The hero whom a request names, as he was when it came, and the trade that pays for his growth.
template <class Response>
class Growing {
public:
    /// Requests name the leader by 0 or by 1.
    Growing(Role& role, int64_t tag)
        : role_(role),
          id(tag == 0 || tag == role.data().leader().id() ? LEADER : tag),
          hero(withHero(role, id, [](const auto& sent) { return game::parseCharacter(sent); })),
          row(rowOf<CharacterRow>(role.tables(), hero.id)),
          trade(role, resp_) {}

    bool isLeader() const { return id == LEADER; }
    // Growth rules ask through this how much of an item there is. It holds on to this object and
    // asks the trade at each call, so it must not outlive the object.
    game::Holdings held() const {
        return [this](int64_t item) { return trade.has(item); };
    }
    // The leader has one kind of fragment whatever his calling; a pet's depends on its id.
    int64_t chip() const { return isLeader() ? game::ITEM_CHIP_LEADER : game::petFragment(id); }
    /// His own first, then universal ones.
    void takeChips(int64_t count) {
        // For a count of 10 with 7 of his own, 7 are taken from those and 3 from the universal
        // ones. Either step is left out when its share is 0.
        const int64_t own = std::min(count, trade.has(chip()));
        if (own > 0) trade.take(chip(), own);
        if (own < count) trade.take(game::ITEM_CHIP_ALL, count - own);
    }
    // Works on the saved hero, whether leader or pet, so the call has to fit both types. The
    // record in this object stays as it was.
    void change(auto call) { withHero(role_, id, call); }
    /// With the hero as he is now.
    Response reply(std::optional<Deed> deed = {}) {
        // Power comes first, so that the copy in the reply carries the new bonds and power.
        updatePower(role_);
        if (deed) report(role_, *deed);
        // Replies differ in which heroes they can hold. The check at compile time lets one
        // template serve those with a leader, a pet, both or neither.
        if constexpr (requires { resp_.mutable_leader(); })
            if (isLeader()) *resp_.mutable_leader() = role_.data().leader();
        if constexpr (requires { resp_.mutable_pet(); })
            if (!isLeader()) *resp_.mutable_pet() = petOf(role_, id);
        return resp_;
    }

private:
    // Members are built in the order they are declared here: the id needs the role, the record
    // needs the id, the row needs the record, and the trade needs the response. Moving one above
    // what it needs would have it read something not yet built.
    Role& role_;
    Response resp_;

public:
    // LEADER for the leader, while the id in the record below is that of his row in the character
    // table, which changes with his form.
    const int64_t id;
    const CharacterRecord hero;
    const CharacterRow& row;
    Trade trade;
};

/// Adds levels to a skill or talent, which is learned if it wasn't.
void learn(Skills& list, int64_t id, int levels) {
    // A new entry starts from level 0, so one addition serves both cases: an unknown skill raised
    // by 1 ends at 1, one at level 3 raised by 2 ends at 5.
    const auto known = std::ranges::find(list, id, &pb::Learned::id);
    pb::Learned& learned = known == list.end() ? *list.Add() : *known;
    learned.set_id(id);
    learned.set_level(learned.level() + levels);
}

// ---- Quality

pb::EvolveLvUpResp raiseQuality(Role& role, const pb::EvolveLvUpReq& req) {
    Growing<pb::EvolveLvUpResp> who(role, req.tag_guid());
    // A hero saved with quality 0 counts as having 1, so his first rise takes him to 2.
    const int quality = std::max(who.hero.evolve, 1);
    // Null when no step can be had with the hero's state and the role's goods.
    const game::EvolveRow* step = game::affordableEvolveStep(
        role.tables(),
        {.who = who.isLeader() ? game::Grower::LEADER : game::Grower::PET,
         .job = who.row.Job_Type,
         .aptitude = who.row.Qualifications,
         .level = who.hero.level,
         .evolve = quality,
         .form = game::getChangeJob(who.hero.id)},
        who.held());
    require(step, "The next quality is out of reach.");
    who.trade.take(step->Material);
    who.change([&](auto& hero) { hero.set_evolve(quality + 1); });
    // The task for the next form depends on quality, so this rise may be what opens it.
    if (who.isLeader()) openJobTask(role);
    return who.reply(
        Deed{who.isLeader() ? Deed::LEADER_EVOLVE : Deed::PET_EVOLVE, who.hero.id, 1, quality + 1});
}

// ---- Levels

pb::PetLevelUpResp raiseLevel(Role& role, const pb::PetLevelUpReq& req) {
    Growing<pb::PetLevelUpResp> who(role, petOf(role, req.tag_guid()).id());
    const game::LevelPlan plan =
        game::planPetLevels(role.tables(), who.hero, game::parseCharacter(role.data().leader()),
                            req.use_exp(), game::CHARACTER_MAX_LEVEL);
    // The plan has to use up exactly what was sent. If 500 are sent and 420 would fit, the request
    // is refused instead of being cut down; a plan that costs nothing is refused too.
    require(plan.cost > 0 && plan.cost == req.use_exp(), "Your companion can't take that in.");
    who.trade.take(game::PET_EXP_ID, plan.cost);
    pb::Pet& pet = petOf(role, who.id);
    // The plan counts in shown levels and the save in total ones, so the difference is added
    // instead of writing the plan's level.
    const int levels = plan.reached.level - who.hero.showLv();
    setTotalLevel(pet, totalLevel(pet) + levels);
    pet.set_exp(plan.reached.exp);
    // The experience may grow without reaching a new level; then there is no deed to report.
    if (levels == 0) return who.reply();
    return who.reply(Deed{Deed::PET_LEVEL, who.id, levels, totalLevel(pet)});
}

pb::PetExpBuyResp buyExp(Role& role, const pb::PetExpBuyReq& req) {
    // The request names only an amount of experience. The price comes from the row that sells just
    // that amount, so no other amount can be bought.
    const auto* offer = role.tables().all<game::Exp_duiRow>().first(
        [&](const game::Exp_duiRow& row) { return row.Exp == req.exp(); });
    require(offer, "That isn't on offer.");
    pb::PetExpBuyResp resp;
    Trade trade(role, resp);
    trade.take(game::ITEM_DIAMOND_ID, offer->Cost);
    trade.give(game::PET_EXP_ID, offer->Exp);
    return resp;
}

// ---- Stars and awakening

template <class Response>
Response raiseStar(Role& role, int64_t tag) {
    Growing<Response> who(role, tag);
    require(who.hero.star < game::MAX_STAR, "All the stars are already lit.");
    // The price is that of the step from the present star, before it is raised.
    const game::StarCost cost =
        game::starCost(role.tables(), who.row.Qualifications, who.hero.star);
    who.takeChips(cost.chips);
    who.trade.take(game::ITEM_COIN_ID, cost.coins);
    const int star = who.hero.star + 1;
    who.change([&](auto& hero) {
        hero.set_star(star);
        // The skills are opened for the new star, not for the one he had when the request came.
        openSkills(*hero.mutable_skill_list(), who.row, star);
    });
    return who.reply(
        Deed{who.isLeader() ? Deed::LEADER_STAR : Deed::PET_STAR, who.hero.id, 1, star});
}

pb::LeaderStarUpResp raiseLeaderStar(Role& role) {
    return raiseStar<pb::LeaderStarUpResp>(role, LEADER);
}

pb::PetStarUpResp raisePetStar(Role& role, const pb::PetStarUpReq& req) {
    return raiseStar<pb::PetStarUpResp>(role, petOf(role, req.tag_guid()).id());
}

/// A kind that isn't sent can't be raised.
void openAwakening(pb::Awakening& levels) {
    levels.set_status(1);
    // Each level is set to the value it has. No number changes, but the field now counts as
    // present, so that a level of 0 is sent as well.
    levels.set_lijx_lv(levels.lijx_lv());
    levels.set_jingjx_lv(levels.jingjx_lv());
    levels.set_libz_lv(levels.libz_lv());
    levels.set_jingbz_lv(levels.jingbz_lv());
}

/// Older saves have only those that were raised.
void openAwakenings(Role& role) {
    // A hero who hasn't awakened is left alone. Doing this again at a later login changes nothing.
    const auto open = [](auto& hero) {
        if (hero.awakedata().status()) openAwakening(*hero.mutable_awakedata());
    };
    open(*role.data().mutable_leader());
    for (pb::Pet& pet : *role.data().mutable_pet_list()) open(pet);
}

pb::AwakeResp awaken(Role& role, const pb::AwakeReq& req) {
    const game::Tables& tables = role.tables();
    Growing<pb::AwakeResp> who(role, req.tag_guid());
    const bool awake = who.hero.awakedata.state;
    // Type 0 is the awakening itself and is done once; any other type raises one kind of level in
    // a hero who is already awake.
    if (req.type() == 0) {
        require(!awake && isPastStars(tables, who.hero) && meetsAwakening(tables, who.hero),
                "It isn't time to awaken.");
        who.change([](auto& hero) { openAwakening(*hero.mutable_awakedata()); });
        return who.reply();
    }

    const int kind = int(req.type());
    // Both sorts of chips count towards the plan, since takeChips spends both.
    const int64_t chips = who.trade.has(who.chip()) + who.trade.has(game::ITEM_CHIP_ALL);
    const int levels = planAwakening(tables, who.hero, kind, chips, int(req.num()));
    // Fewer levels than asked for is a refusal, not a partial rise, and a request for 0 levels is
    // refused as well.
    require(awake && levels > 0 && levels == req.num(), "That awakening is out of reach.");
    who.takeChips(levels * tables.constants().AWAKE_PER_LV_COST_PIECE);
    using pb::Awakening;
    // The setter and the old level are picked by the same index, so this order must match that of
    // the record's list. Kinds count from 1: kind 3 uses index 2, which is set_libz_lv.
    constexpr std::array SETTERS{&Awakening::set_lijx_lv, &Awakening::set_jingjx_lv,
                                 &Awakening::set_libz_lv, &Awakening::set_jingbz_lv};
    const size_t at = size_t(kind) - 1;
    who.change([&](auto& hero) {
        (hero.mutable_awakedata()->*SETTERS[at])(who.hero.awakedata.list()[at] + levels);
    });
    return who.reply();
}

pb::OMNChipExchangeResp exchangeChips(Role& role, const pb::OMNChipExchangeReq& req) {
    const auto& chip = rowOf<game::ItemRow>(role.tables(), req.target_item_id());
    // Only fragments of pets can be had, and not the universal chip for itself. The count must be
    // above 0, because the same number is taken and given, one for one.
    require(chip.KIND == game::ItemKind::PET_FRAGMENT && chip.ID != game::ITEM_CHIP_ALL &&
                req.num() > 0,
            "That can't be exchanged.");
    pb::OMNChipExchangeResp resp;
    Trade trade(role, resp);
    trade.take(game::ITEM_CHIP_ALL, req.num());
    trade.give(chip.ID, req.num());
    return resp;
}

// ---- Skills and talents

pb::SkillLevelUpResp raiseSkill(Role& role, const pb::SkillLevelUpReq& req) {
    Growing<pb::SkillLevelUpResp> who(role, req.tag_guid());
    // The request names a row of the skill table, while heroes keep their skills under the
    // Skill_ID of that row.
    const int64_t skill = rowOf<game::SkillRow>(role.tables(), req.skill_id()).Skill_ID;
    // The leader's level goes into the quote for a pet's skill too.
    const game::SkillQuote quote =
        quoteSkill(role.tables(), who.hero, int(role.data().leader().level()), skill,
                   int(req.level()), who.held());
    const int levels = quote.plan.levels;
    require(levels > 0 && levels == req.level(), "The skill can't rise that far.");
    who.trade.take(game::ITEM_COIN_ID, quote.plan.coins);
    // A rise may cost coins alone, and then there is no material to take.
    if (quote.plan.material > 0) who.trade.take(quote.material, quote.plan.material);
    who.change([&](auto& hero) { learn(*hero.mutable_skill_list(), skill, levels); });
    return who.reply(Deed{Deed::SKILL_LEVEL, who.hero.id, levels, quote.level + levels});
}

pb::TalentLvUpResp raiseTalent(Role& role, const pb::TalentLvUpReq& req) {
    Growing<pb::TalentLvUpResp> who(role, req.tag_guid());
    const auto& talent = rowOf<game::TalentRow>(role.tables(), req.talent_id());
    const game::TalentPupil pupil = talentPupil(who.hero);
    // The position comes as three digits in one number: 213 is split into 2, 1 and 3.
    const int digits = int(req.talent_pos());
    const game::TalentView place =
        getTalentState(role.tables(), pupil, {digits / 100, digits / 10 % 10, digits % 10});
    // The talent at that position must be the one the request names, so the two can't be mixed to
    // reach a talent that is still closed.
    require(place.id == talent.Talent_ID && (place.openTp == game::TalentState::LEARNED ||
                                             place.openTp == game::TalentState::OPEN),
            "That talent can't be learned yet.");

    // A single rise asks for 1 level. With once_lvup the wish is the talent's Max_Level, which is
    // merely a ceiling for the loop below.
    const int before = pupil.levelOf(place.id), wished = req.once_lvup() ? talent.Max_Level : 1;
    int levels = 0;
    // Each level is checked and paid for before the next one is looked at, with the level reached
    // so far. From level 3, with a check that stops at level 7, 4 levels are learned.
    for (; levels < wished &&
           checkTalent(talent, before + levels, who.held()) == game::TalentStop::NONE;
         ++levels)
        who.trade.take({{game::ITEM_COIN_ID, talent.Upgrade_Need.coins},
                        {game::ITEM_TALENT_ID, talent.Upgrade_Need.points}});
    require(levels > 0, "The talent can't rise now.");
    who.change([&](auto& hero) { learn(*hero.mutable_talent_list(), place.id, levels); });
    return who.reply(Deed{who.isLeader() ? Deed::LEADER_TALENT : Deed::PET_TALENT, who.hero.id,
                          levels, before + levels});
}

// ---- Rebirth

template <class Response>
void beginAnew(Role& role, Growing<Response>& who) {
    // A hero is reborn once; a second request fails on the level of rebirth.
    require(who.hero.rebornLv() == 0 &&
                !missingForRebirth(role.tables(), who.hero, who.isLeader(), who.held()),
            "It isn't time for a rebirth.");
    // Needs of a kind below ITEM are conditions that were checked above. Those from ITEM on are
    // goods to be paid, so the order of the kinds matters here.
    for (const game::RebirthNeed& need : rebirthNeeds(role.tables(), who.isLeader()))
        if (need.kind >= game::RebirthNeed::ITEM) who.trade.take(need.value, need.count);
    who.change([&](auto& hero) {
        // Other code asks whether this list is empty to tell if a hero has been reborn.
        hero.add_reincarnat_lev(1);
        hero.set_exp(0);
        for (const int64_t skill : rebirthSkillsOf(who.row))
            learn(*hero.mutable_skill_list(), skill, 1);
    });
}

pb::LeaderReincarnatResp rebirthOfLeader(Role& role, const pb::LeaderReincarnatReq&) {
    Growing<pb::LeaderReincarnatResp> who(role, LEADER);
    // The rebirth has to be entered before become, which gives the new form its rebirth skills
    // only if the leader has been reborn.
    beginAnew(role, who);
    // The next form is the row right after the present one. The record still holds the old id, so
    // the deed below adds 1 as well.
    become(role, rowOf<CharacterRow>(role.tables(), who.hero.id + 1));
    updateAllowances(role);
    return who.reply(Deed{Deed::LEADER_LEVEL, who.hero.id + 1, 1, role.level()});
}

pb::PetReincarnatResp rebirthOfPet(Role& role, const pb::PetReincarnatReq& req) {
    Growing<pb::PetReincarnatResp> who(role, petOf(role, req.id()).id());
    require(role.data().leader().reincarnat_lev_size() > 0, "The leader goes first.");
    require(who.row.Qualifications >= game::REBIRTH_APTITUDE, "This companion can't be reborn.");
    beginAnew(role, who);
    // The total level is read from the saved pet after the rebirth, not from the record taken
    // before it.
    return who.reply(Deed{Deed::PET_LEVEL, who.id, 1, totalLevel(petOf(role, who.id))});
}

const Answers fosterAnswers{
    {"qua.lvlup", raiseQuality},
    {"pet.lvlup", raiseLevel},
    {"pet.buy.exp", buyExp},
    {"role.starup", raiseLeaderStar},
    {"pet.starup", raisePetStar},
    {"awake.lvlup", awaken},
    {"exchange.allchip", exchangeChips},
    {"skill.lvlup", raiseSkill},
    {"talent.lvlup", raiseTalent},
    {"reincarnat.get", rebirthOfLeader},
    {"reincarnat.pet.get", rebirthOfPet},
};

// Awakenings are filled in first, so that the power is worked out from heroes whose saves are
// already complete.
const Hooks fosterHooks{OnLogin{[](Role& role, pb::LoginResp&) {
    openAwakenings(role);
    updatePower(role);  // the tables may have changed since it was saved
}}};

}  // namespace

}  // namespace server
