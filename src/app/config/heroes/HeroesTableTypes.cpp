/*
 * Gathers the row types of the heroes' tables in one place and creates the table description of
 * each. Two kinds of cell from the talent tables need readers of their own, which are defined
 * first. The instantiations at the end then make tableType available to the rest of the program.
 * The order matters: a specialization of cells::Form must be declared before anything that would
 * instantiate the general template for the same type.
 */
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Intro_Avatar.h"
#include "app/config/heroes/Job_baoxiang.h"
#include "app/config/heroes/Joblevel_task.h"
#include "app/config/heroes/Name.h"
#include "app/config/heroes/Pos.h"
#include "app/config/heroes/Relationship.h"
#include "app/config/heroes/growth/BaoBao_Rising_Star.h"
#include "app/config/heroes/growth/Evolve.h"
#include "app/config/heroes/growth/Exp.h"
#include "app/config/heroes/growth/Feed_Project.h"
#include "app/config/heroes/growth/Inherit.h"
#include "app/config/heroes/growth/Inherit_Upgrade.h"
#include "app/config/heroes/growth/Nature.h"
#include "app/config/heroes/growth/Quality.h"
#include "app/config/heroes/growth/Skill_Upgrade.h"
#include "app/config/heroes/growth/Stamina.h"
#include "app/config/heroes/growth/Star_Dsr.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/heroes/growth/Wakeup.h"
#include "app/config/table/TableReader.h"

namespace game {

/// Talent, level, previous level and quality step; where the lines meet, the levels of the lines
/// above and below stand before the step.
template <>
struct cells::Form<TalentCell> {
    // The step is the last number in both forms, hence back(). The cell 5, 2, 1, 8 has step 8; in
    // 5, 2, 1, 3, 4, 8 the step is 8 as well, with 3 for above and 4 for below. Any other count is
    // reported as wrong.
    static void read(const CellValue& value, TalentCell& result) {
        std::vector<int> numbers;
        cells::read(value, numbers);
        if (numbers.size() != 4 && numbers.size() != 6) wrong(value, "four or six numbers");
        result = {numbers[0], numbers[1], numbers[2], numbers.back()};
        if (numbers.size() == 4) return;
        result.above = numbers[3];
        result.below = numbers[4];
    }
};

/// One more line of a talent tree.
template <>
struct cells::Form<std::vector<TalentLine>> {
    // Appends instead of replacing, so that each further cell read into the same list adds a line.
    // An empty cell adds none, which keeps blank lines out of the tree. The inner call reads a
    // single TalentLine, straight into the new element.
    static void read(const CellValue& value, std::vector<TalentLine>& result) {
        if (!value.isNothing()) cells::read(value, result.emplace_back());
    }
};

// Explicit instantiations: a source file that sees only the declaration of tableType links against
// these. A new row type of the heroes' tables needs its header above and a line here, or the
// linker will not find its description.
template const TableType& tableType<Att_NatureRow>();
template const TableType& tableType<AttributeRow>();
template const TableType& tableType<BaoBao_ExpRow>();
template const TableType& tableType<BaoBao_Rising_StarRow>();
template const TableType& tableType<CharacterRow>();
template const TableType& tableType<EvolveRow>();
template const TableType& tableType<Feed_ProjectRow>();
template const TableType& tableType<Inherit_UpgradeRow>();
template const TableType& tableType<InheritRow>();
template const TableType& tableType<Intro_AvatarRow>();
template const TableType& tableType<Job_baoxiangRow>();
template const TableType& tableType<Joblevel_taskRow>();
template const TableType& tableType<NameRow>();
template const TableType& tableType<NatureRow>();
template const TableType& tableType<Player_ExpRow>();
template const TableType& tableType<PosRow>();
template const TableType& tableType<QualityRow>();
template const TableType& tableType<RelationshipRow>();
template const TableType& tableType<Skill_UpgradeRow>();
template const TableType& tableType<StaminaRow>();
template const TableType& tableType<Star_DsrRow>();
template const TableType& tableType<Talent_ProjectRow>();
template const TableType& tableType<TalentRow>();
template const TableType& tableType<WakeupRow>();
template const TableType& tableType<Zhuan_ExpRow>();
template const TableType& tableType<Zhuan_PetExpRow>();

}  // namespace game
