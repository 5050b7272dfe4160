#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "app/config/heroes/Units.h"

namespace game {

/// The effects that a body plays with one of its actions, 0 for none.
struct ActionEffect {
    int plain = 0;
    int additive = 0;
    PARTS(ActionEffect, plain, additive)
};

/// One character model: the leader's jobs, every pet, and the bodies of monsters and townsfolk.
struct CharacterRow {
    static constexpr const char* TABLE = "Character";

    int64_t ID = 0;
    TextId NAME_ID;
    TextId CN_DES;  ///< the text after it is the tip of the job screen
    AiType AI_Type = AiType::PLAIN;
    Job Job_Type = Job::GENERAL;
    AttackKind Att_Type = AttackKind::PHYSICAL_LANE;

    double Att_Dis = 0;
    double Att_SP = 0;
    double Move_SP = 0;
    double LIMIT_SP = 0;
    double RECOVER_SP = 0;
    double INITIAL_SP = 0;
    std::array<double, 3> SP{};               ///< added to SP, SP_RECOVER and SP_INIT
    std::array<double, 6> Nature_Base{};      ///< STR AGI VIT INT DEX LUK of level 1, × 10000
    std::array<double, 6> Nature_Grow{};      ///< per level, × 10000
    std::array<double, 6> Additional_Grow{};  ///< per three levels, × 10000
    std::array<double, 5> Second_AD_Base{};   ///< MAXHP PHYATT MAGATT PHYDEF MAGDEF, × 10000
    std::array<double, 5> Second_AD_Grow{};   ///< per level, × 10000
    std::array<double, 6> Star_Rise{};        ///< percent of growth won at stars 2 to 7
    std::vector<std::vector<int64_t>> Star_Talent;  ///< talents won at each star
    int64_t QUALITY_ID = 0;
    int Qualifications = 0;           ///< the aptitude: 10, 13, 14, 15, 16, 18 or 20
    std::array<double, 10> K_Base{};  ///< resistances from ANTI_TIAOXIN to ANTI_MOVE_SP

    SkillEntry Nor_Skill;
    std::vector<SkillEntry> Skill_List;
    SkillEntry Combo_Skill;
    std::vector<SkillEntry> Passive_Skill_1, Passive_Skill_2, Passive_Skill_3, Passive_Skill_4;
    std::vector<SkillEntry> Reincarnat_Skill_1, Reincarnat_Skill_2, Reincarnat_Skill_3,
        Reincarnat_Skill_4;

    int Star_Level = 0;
    double Zoom = 1000;        ///< × 1000
    double Combo_Zoom = 1000;  ///< × 1000, in the combo's own scene
    std::array<double, 2> Bounding_Box{};
    std::array<double, 2> Offset{};  ///< where the card's picture looks at
    int Ti_Type = 2;                 ///< body size, 1 to 4
    std::array<ActionEffect, 10>
        Action_Eff{};  ///< ATTACK DEAD IDLE MOVE RUN SKILL1 SKILL2 SKILL3 INJURED WIN
    std::map<std::string, std::string> Voice;  ///< nor1, nor2, combo1, combo2
    MaybeText Strike_Voice;

    int Feed_Type = 0;
    std::vector<int64_t> Feed_Item;
    int64_t Destiny = 0;  ///< the weapon that only this character can wear
    std::vector<int> Equip_Recommend;
    std::vector<int64_t> Relationship_ID;
    int PIECE = 0;         ///< fragments that make the pet
    int REWARD_PIECE = 0;  ///< fragments given for a second one
    bool Show = false;
    int Sort = 0;
    int background_colour = 0;

    // For the designers and the server.
    std::string CN_NAME;       ///< a working name
    bool Handbook = false;     ///< counts for the collection
    bool robotrandom = false;  ///< made-up players may have it

    COLUMNS(CharacterRow, ID, NAME_ID, CN_DES, AI_Type, Job_Type, Att_Type, Att_Dis, Att_SP,
            Move_SP, LIMIT_SP, RECOVER_SP, INITIAL_SP, SP, Nature_Base, Nature_Grow,
            Additional_Grow, Second_AD_Base, Second_AD_Grow, Star_Rise, Star_Talent, QUALITY_ID,
            Qualifications, K_Base, Nor_Skill, Skill_List, Combo_Skill, Passive_Skill_1,
            Passive_Skill_2, Passive_Skill_3, Passive_Skill_4, Reincarnat_Skill_1,
            Reincarnat_Skill_2, Reincarnat_Skill_3, Reincarnat_Skill_4, Star_Level, Zoom,
            Combo_Zoom, Bounding_Box, Offset, Ti_Type, Action_Eff, Voice, Strike_Voice, Feed_Type,
            Feed_Item, Destiny, Equip_Recommend, Relationship_ID, PIECE, REWARD_PIECE, Show, Sort,
            background_colour, CN_NAME, Handbook, robotrandom)
};

/// Whether a player can have the character as a pet.
inline bool isPet(const CharacterRow& row) { return row.AI_Type == AiType::FIGHTER && row.Show; }
/// Whether so many of a pet's fragments make it. Who has it already needs no second one.
inline bool canBeMade(const CharacterRow& pet, int64_t fragments) { return fragments >= pet.PIECE; }

}  // namespace game
