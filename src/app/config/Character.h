#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "app/config/Units.h"

namespace game {

/// The effects that a body plays with one of its actions, 0 for none.
struct ActionEffect {
    int plain = 0;
    int additive = 0;
    template <class Parts>
    static void parts(Parts& p) {
        p (&ActionEffect::plain)(&ActionEffect::additive);
    }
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
    std::string Strike_Voice;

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

    template <class Columns>
    static void columns(Columns& c) {
        using R = CharacterRow;
        c("ID", &R::ID);
        c("NAME_ID", &R::NAME_ID);
        c("CN_DES", &R::CN_DES);
        c("AI_Type", &R::AI_Type);
        c("Job_Type", &R::Job_Type);
        c("Att_Type", &R::Att_Type);
        c("Att_Dis", &R::Att_Dis);
        c("Att_SP", &R::Att_SP);
        c("Move_SP", &R::Move_SP);
        c("LIMIT_SP", &R::LIMIT_SP);
        c("RECOVER_SP", &R::RECOVER_SP);
        c("INITIAL_SP", &R::INITIAL_SP);
        c("SP", &R::SP);
        c("Nature_Base", &R::Nature_Base);
        c("Nature_Grow", &R::Nature_Grow);
        c("Additional_Grow", &R::Additional_Grow);
        c("Second_AD_Base", &R::Second_AD_Base);
        c("Second_AD_Grow", &R::Second_AD_Grow);
        c("Star_Rise", &R::Star_Rise);
        c("Star_Talent", &R::Star_Talent);
        c("QUALITY_ID", &R::QUALITY_ID);
        c("Qualifications", &R::Qualifications);
        c("K_Base", &R::K_Base);
        c("Nor_Skill", &R::Nor_Skill);
        c("Skill_List", &R::Skill_List);
        c("Combo_Skill", &R::Combo_Skill);
        c("Passive_Skill_1", &R::Passive_Skill_1);
        c("Passive_Skill_2", &R::Passive_Skill_2);
        c("Passive_Skill_3", &R::Passive_Skill_3);
        c("Passive_Skill_4", &R::Passive_Skill_4);
        c("Reincarnat_Skill_1", &R::Reincarnat_Skill_1);
        c("Reincarnat_Skill_2", &R::Reincarnat_Skill_2);
        c("Reincarnat_Skill_3", &R::Reincarnat_Skill_3);
        c("Reincarnat_Skill_4", &R::Reincarnat_Skill_4);
        c("Star_Level", &R::Star_Level);
        c("Zoom", &R::Zoom);
        c("Combo_Zoom", &R::Combo_Zoom);
        c("Bounding_Box", &R::Bounding_Box);
        c("Offset", &R::Offset);
        c("Ti_Type", &R::Ti_Type);
        c("Action_Eff", &R::Action_Eff);
        c("Voice", &R::Voice);
        c("Strike_Voice", &R::Strike_Voice);
        c("Feed_Type", &R::Feed_Type);
        c("Feed_Item", &R::Feed_Item);
        c("Destiny", &R::Destiny);
        c("Equip_Recommend", &R::Equip_Recommend);
        c("Relationship_ID", &R::Relationship_ID);
        c("PIECE", &R::PIECE);
        c("REWARD_PIECE", &R::REWARD_PIECE);
        c("Show", &R::Show);
        c("Sort", &R::Sort);
        c("background_colour", &R::background_colour);
    }
};

}  // namespace game
