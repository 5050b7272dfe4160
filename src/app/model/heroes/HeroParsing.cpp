/*
 * Turns the server's messages about leaders and pets into records of the model, and attributes
 * back into a message too. Leaders and pets share takeCharacter, which copies the fields and cuts
 * them to what the growth tables cover. On top of it parsePet settles the destiny, parsePetList
 * drops what can't be shown, and parseLeader adds followers and covers. Of these functions
 * syncLeader alone changes the player's own data, so ixo.user and ixo.data must be in place before
 * it runs.
 */
#include "app/model/heroes/HeroParsing.h"

#include <cmath>
#include <functional>

#include "app/config/guild/Gh_Equip.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/CharacterFiles.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/table/Tables.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/parse/Take.h"
#include "proto/heroes.pb.h"
#include "proto/pve.pb.h"

namespace game {

namespace {

// Ties an attribute's id to the getter and setter of its field, so that one table serves reading
// and writing.
struct NamedAttribute {
    int id;
    double (pb::Attributes::*value)() const;
    void (pb::Attributes::*set)(double);
};
using Wire = pb::Attributes;
// An attribute without a row here is lost in both directions without an error, so a new field of
// the message needs a row. An id should stand here once: addAttribute doesn't stop at the first
// match and would add to both fields.
constexpr NamedAttribute ATTRIBUTES[] = {
    {Attrib::STR, &Wire::str, &Wire::set_str},
    {Attrib::AGI, &Wire::agi, &Wire::set_agi},
    {Attrib::VIT, &Wire::vit, &Wire::set_vit},
    {Attrib::INT, &Wire::int_, &Wire::set_int_},
    {Attrib::DEX, &Wire::dex, &Wire::set_dex},
    {Attrib::LUK, &Wire::luk, &Wire::set_luk},
    {Attrib::NATURAL, &Wire::qua, &Wire::set_qua},
    {Attrib::MAXHP, &Wire::hp, &Wire::set_hp},
    {Attrib::PHYATT, &Wire::patk, &Wire::set_patk},
    {Attrib::MAGATT, &Wire::matk, &Wire::set_matk},
    {Attrib::PHYDEF, &Wire::pdef, &Wire::set_pdef},
    {Attrib::MAGDEF, &Wire::mdef, &Wire::set_mdef},
    {Attrib::SP, &Wire::sp, &Wire::set_sp},
    {Attrib::SP_RECOVER, &Wire::spre, &Wire::set_spre},
    {Attrib::BLOCK, &Wire::pthr, &Wire::set_pthr},
    {Attrib::MAGPEN, &Wire::mthr, &Wire::set_mthr},
    {Attrib::PHYMIT, &Wire::pred, &Wire::set_pred},
    {Attrib::MAGMIT, &Wire::mred, &Wire::set_mred},
    {Attrib::PHYCRI, &Wire::pcrit, &Wire::set_pcrit},
    {Attrib::MAGCRI, &Wire::mcrit, &Wire::set_mcrit},
    {Attrib::PHY_ANTICRI, &Wire::pacrit, &Wire::set_pacrit},
    {Attrib::MAG_ANTICRI, &Wire::macrit, &Wire::set_macrit},
    {Attrib::CRIFORCE, &Wire::critp, &Wire::set_critp},
    {Attrib::HIT, &Wire::hit, &Wire::set_hit},
    {Attrib::DODGE, &Wire::dodge, &Wire::set_dodge},
    {Attrib::ATTSPEED, &Wire::atksp, &Wire::set_atksp},
    {Attrib::SINGSPEED, &Wire::singsp, &Wire::set_singsp},
    {Attrib::MOVESPEED, &Wire::movesp, &Wire::set_movesp},
    {Attrib::ANTI_TIAOXIN, &Wire::re_cha, &Wire::set_re_cha},
    {Attrib::ANTI_TIANNU, &Wire::re_arg, &Wire::set_re_arg},
    {Attrib::ANTI_CHUXUE, &Wire::re_blo, &Wire::set_re_blo},
    {Attrib::ANTI_ZHONGDU, &Wire::re_poi, &Wire::set_re_poi},
    {Attrib::ANTI_BINGDING, &Wire::re_fre, &Wire::set_re_fre},
    {Attrib::ANTI_SHIHUA, &Wire::re_sto, &Wire::set_re_sto},
    {Attrib::ANTI_CHENMO, &Wire::re_sli, &Wire::set_re_sli},
    {Attrib::ANTI_XUANYUN, &Wire::re_stu, &Wire::set_re_stu},
    {Attrib::ANTI_SHIMING, &Wire::re_bli, &Wire::set_re_bli},
    {Attrib::ANTI_KONGJU, &Wire::re_fear, &Wire::set_re_fear},
    {Attrib::ANTI_XURUO, &Wire::re_weak, &Wire::set_re_weak},
};

/// Those that aren't 0.
std::vector<AttrAmount> parseAttributes(const pb::Attributes& message) {
    std::vector<AttrAmount> amounts;
    // NaN isn't equal to 0 and would pass the first test, so isfinite is needed to keep it and
    // infinity out of the later sums.
    for (const NamedAttribute& attribute : ATTRIBUTES)
        if (const double value = (message.*attribute.value)(); value != 0 && std::isfinite(value))
            amounts.push_back({attribute.id, value});
    return amounts;
}

std::vector<Learned> parseLearned(const Messages<pb::Learned>& list) {
    return parseEach(list, [](const pb::Learned& message) {
        Learned learned;
        TAKE(learned, message, id, level);
        return learned;
    });
}

/// To what a hero can reach: the tables of growth end there.
void cut(CharacterRecord& hero) {
    // The server's numbers serve as keys and counts later, so they are cut here once: a star above
    // MAX_STAR becomes MAX_STAR, a negative level 0. Experience and power are left as they came.
    hero.level = std::clamp(hero.level, 0, CHARACTER_MAX_LEVEL);
    hero.star = std::clamp(hero.star, 0, MAX_STAR);
    hero.evolve = std::clamp(hero.evolve, 0, MAX_EVOLVE);
    hero.feed.level = std::clamp(hero.feed.level, 0, FEEDING_MAX_LEVEL);
    for (int& level : hero.reincarnat_lev) level = std::clamp(level, 0, CHARACTER_MAX_LEVEL);
}

/// What leaders and pets have in common.
template <class Message>
void takeCharacter(CharacterRecord& character, const Message& message) {
    // The character may already hold values when it comes in; parseLeader relies on that for its
    // bonds.
    TAKE(character, message, id, level, exp, star, evolve, power, reincarnat_lev);
    character.skill_list = parseLearned(message.skill_list());
    character.talent_list = parseLearned(message.talent_list());
    character.equip_list = parseEquipPosList(message.equip_list());
    // A message without bonds leaves the list alone, whereas skills, talents and equipment are
    // replaced even by empty lists.
    if (message.has_fate_list()) character.fate_list = parseFateList(message.fate_list());

    TAKE_SENT(character.awakedata, message.awakedata(), lijx_lv, jingjx_lv, libz_lv, jingbz_lv);
    take(character.awakedata.state, message.awakedata().status());
    TAKE(character.feed, message.feed(), level, exp);
    // Has to come after the feeding level is taken, since that is cut as well.
    cut(character);

    character.equip_artifact_list =
        parseEach(message.artifact_data().equip_artifact_list(), [](const auto& artifact) {
            WornArtifact worn;
            TAKE(worn, artifact, guid, is_show);
            return worn;
        });
}

template <class Message>
CharacterRecord characterOf(const Message& message) {
    CharacterRecord character;
    takeCharacter(character, message);
    return character;
}

// Needs both the row in the tables and the files of the figure; a pet with only one of them is
// left out.
bool canShow(const CharacterRecord& pet) {
    return ixo.data->find<CharacterRow>(pet.id) && isCharacterResExist(pet.id);
}

// Finds the looks that the worn artifacts give. The hero only holds their guids, the guild has the
// data, so an artifact that this guild doesn't know gives no cover. Should two share a seat, the
// later one in the list wins.
HeroRecord::Covers covers(const HeroRecord& hero, const RoleGuild& guild) {
    HeroRecord::Covers covers;
    for (const WornArtifact& worn : hero.equip_artifact_list) {
        const auto artifact = guild.getArtifactData(worn.guid);
        if (!artifact) continue;
        const std::vector<int64_t>& avatars = artifact->config->Avatar;
        const int star = artifact->star;
        // Stars count from 1 and the avatars from 0: star 3 takes avatars[2]. Star 0, or one
        // beyond the list, has no look and is passed over before the index is used.
        if (star < 1 || star > int(avatars.size())) continue;
        const HeroRecord::Cover cover{avatars[star - 1], artifact->artifact.expire, worn.is_show};
        switch (Seat(artifact->config->Seat)) {
            case Seat::WEAPON:
                covers.weapon = cover;
                break;
            case Seat::WING:
                covers.wing = cover;
                break;
            case Seat::HEAD:
                covers.head = cover;
                break;
            // Artifacts of other seats don't change the figure.
            default:
                break;
        }
    }
    return covers;
}

}  // namespace

CharacterRecord parseCharacter(const pb::Leader& message) { return characterOf(message); }

CharacterRecord parseCharacter(const pb::Pet& message) { return characterOf(message); }

// Unlike parseCharacter this settles the destiny, which can be done only once the record is
// filled.
CharacterRecord parsePet(const pb::Pet& message) {
    CharacterRecord pet = parseCharacter(message);
    pet.syncDestiny();
    return pet;
}

std::vector<CharacterRecord> parsePetList(const Messages<pb::Pet>& list) {
    std::vector<CharacterRecord> pets = parseEach(list, parsePet);
    // Filtering comes after parsing, because canShow looks at the finished record's id.
    std::erase_if(pets, std::not_fn(canShow));
    return pets;
}

std::vector<CharacterRecord> parseZhenXingPetBaseInfoList(const Messages<pb::ZhenxingPet>& pets) {
    return parseEach(pets, [](const pb::ZhenxingPet& message) {
        // What isn't told keeps the defaults of a new record, so its skills and equipment mustn't
        // be read as the pet's real ones. The cut applies here too.
        CharacterRecord pet;
        TAKE(pet, message, id, level, star, evolve);
        cut(pet);
        return pet;
    });
}

HeroRecord parseLeader(const pb::Leader& message, const RoleGuild& guild, const HeroRecord& known) {
    HeroRecord hero;
    // The known bonds and followers go in first and the message then overwrites them where it has
    // its own. The other way round, old ones would replace new ones.
    hero.fate_list = known.fate_list;
    hero.followpets = known.followpets;
    takeCharacter(hero, message);
    if (message.has_follow()) take(hero.followpets, message.follow().pet_list());
    // Must follow takeCharacter, which fills the list of worn artifacts that covers goes through.
    hero.override_avatar = covers(hero, guild);
    return hero;
}

void syncLeader(const pb::Leader& message) {
    LeaderData& leader = ixo.user->leader;
    // The present leader serves as the known one. The new record is built completely apart from
    // it, so reading from it meanwhile does no harm.
    HeroRecord hero = parseLeader(message, ixo.user->role.group_data, leader);
    // Every screen counts on the leader's row: an id without one doesn't replace an id that has it.
    if (!ixo.data->find<CharacterRow>(hero.id) && ixo.data->find<CharacterRow>(leader.id))
        hero.id = leader.id;
    // sync settles the destiny and posts the events, which is why parseLeader does neither.
    leader.sync(std::move(hero));
}

FateList parseFateList(const pb::FateList& message) {
    // The braces fill the fields by position: first the bonds, then their bonus.
    return {parseEach(message.fates(),
                      [](const pb::Fate& bond) {
                          Fate fate;
                          TAKE(fate, bond, id, enable, factor_list);
                          return fate;
                      }),
            parseAttrBonus(message.attr_bonus())};
}

AttrBonus parseAttrBonus(const pb::AttrBonus& message) {
    // Both parts use the same message type and table: first the plain amounts, then the
    // percentages.
    return {parseAttributes(message.value()), parseAttributes(message.perct())};
}

// Adds to what the field already holds: 10 in the message and 5 more make 15. Calling it twice
// therefore counts twice.
void addAttribute(pb::Attributes& message, const AttrAmount& more) {
    for (const NamedAttribute& attribute : ATTRIBUTES)
        if (attribute.id == more.id)
            (message.*attribute.set)((message.*attribute.value)() + more.value);
}

TeamAttrBonus parseTeamAttrBonus(const pb::TeamAttrBonus& message) {
    // Filled by position, so the order here has to match the fields of TeamAttrBonus. The total is
    // taken as sent and isn't summed up from the others.
    return {parseAttrBonus(message.achv()), parseAttrBonus(message.collect_pet()),
            parseAttrBonus(message.collect_equip()), parseAttrBonus(message.other()),
            parseAttrBonus(message.total())};
}

}  // namespace game
