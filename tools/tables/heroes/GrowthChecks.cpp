// What the leader, the pets and the heirlooms need in order to grow.
#include "app/config/challenge/HuntingRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/heroes/growth/Inherit.h"
#include "app/config/heroes/growth/Inherit_Upgrade.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/heroes/growth/Star_Dsr.h"
#include "tools/tables/Check.h"
#include "tools/tables/heroes/Growth.h"

using namespace game;

namespace {

/// Every level from 1 to 100, each adding what it needs to the total.
template <class Row>
void checkCurve(Check& check, int64_t firstKey) {
    int64_t total = 0;
    for (int level = 1; level <= CHARACTER_MAX_LEVEL; ++level) {
        // With a first key of 0 the key is the level itself; for pets the first key already
        // contains the aptitude.
        const Row* row = check.rows<Row>().find(firstKey + level);
        // One gap ends the walk, because without its need each later total would be reported as
        // wrong too.
        if (!row)
            return check.fault(Row::TABLE, std::to_string(firstKey + level), "LEVEL", "missing");
        // Added before the comparison, since TOTAL counts the need of its own level: needs of 6
        // and 6 give totals of 6 and 12.
        total += row->NEXT_LEVEL;
        check.at(*row).holds(row->LEVEL == level, "LEVEL", "not the level of its key");
        check.at(*row).holds(row->TOTAL == total, "TOTAL", "not the sum of NEXT_LEVEL");
    }
}

const CheckGroup growthChecks([](Check& check) {
    checkCurve<Player_ExpRow>(check, 0);
    checkCurve<Zhuan_ExpRow>(check, 0);
    // Walks the same list of aptitudes that petCurves() writes from, so an aptitude added there is
    // looked for here too, along with its row for each star.
    for (const int aptitude : APTITUDES) {
        checkCurve<BaoBao_ExpRow>(check, BaoBao_ExpRow::FIRST_KEY + aptitude * 10000);
        checkCurve<Zhuan_PetExpRow>(check, Zhuan_PetExpRow::FIRST_KEY + aptitude * 10000);
        for (int star = 1; star <= MAX_STAR; ++star)
            if (const int64_t key = BaoBao_Rising_StarRow::keyOf(aptitude, star);
                !check.rows<BaoBao_Rising_StarRow>().find(key))
                check.fault("BaoBao_Rising_Star", std::to_string(key), "ID", "missing");
    }
    for (const EvolveRow& row : check.rows<EvolveRow>()) {
        const auto at = check.at(row);
        at.refers<ItemRow>("Material", row.Material);
        // The test for emptiness comes first so that an empty list is reported here instead of
        // being read at place 0.
        at.holds(!row.Material.empty() && row.Material[0].id == ITEM_COIN_ID, "Material",
                 "coins come first");
        // Five entries are the coins and the four materials that QualitySteps.cpp writes.
        at.holds(row.Material.size() <= 5, "Material", "more than four things are shown");
    }
});

/// What the leader and each pet need in order to grow.
const CheckGroup companionChecks([](Check& check) {
    for (const CharacterRow& row : check.rows<CharacterRow>()) {
        const bool leader = row.AI_Type == AiType::LEADER;
        // Monsters and townspeople come from the same table but don't grow, so only leaders and
        // rows with Show go on.
        if (!leader && !row.Show) continue;
        const auto at = check.at(row);
        const Grower who = leader ? Grower::LEADER : Grower::PET;
        // A leader without a job has steps 1 and 2 only, as Evolve is written for job 0. The
        // others need each step from 1 to MAX_EVOLVE - 1, because the loop stops before this
        // number.
        const int steps = row.Job_Type == Job::GENERAL ? 3 : MAX_EVOLVE;
        for (int step = 1; step < steps; ++step)
            at.holds(evolveStep(check.tables, who, row.Job_Type, row.Qualifications, step),
                     "Qualifications", "no step from quality " + std::to_string(step));
        // Level 0 stands for the whole curve here, and an ID of 0 in the answer counts as no
        // curve.
        at.holds(getFeedData(check.tables, row.Feed_Type, 0).ID, "Feed_Type", "no such curve");
        at.refers<ItemRow>("Feed_Item", row.Feed_Item);
        at.refers<EquipRow>("Destiny", row.Destiny);
        at.refers<Star_DsrRow>("ID", row.ID);
        // What follows concerns the pieces a pet is made of, which leaders don't have.
        if (leader) continue;
        at.refers<ItemRow>("PIECE", petFragment(row.ID));
        at.holds(row.PIECE > 0, "PIECE", "made of nothing");
    }
    for (const Star_DsrRow& row : check.rows<Star_DsrRow>())
        for (const auto* texts : {&row.Star_Dsr, &row.Inner_Dsr})
            check.at(row).holds(texts->empty() || texts->size() == MAX_STAR, "Star_Dsr",
                                "not a text for each star");
});

// An heirloom's upgrades must exist, and the hunting level named in its fifth target must be one
// that huntingLevel() finds.
const CheckGroup inheritanceChecks([](Check& check) {
    for (const InheritRow& row : check.rows<InheritRow>()) {
        const auto at = check.at(row);
        at.refers<Inherit_UpgradeRow>("Upgrade", row.Upgrade);
        at.holds(huntingLevel(check.tables, row.Target_5.parklv), "Target_5",
                 "no hunt goes that far");
    }
    for (const Inherit_UpgradeRow& row : check.rows<Inherit_UpgradeRow>())
        check.at(row).refers<ItemRow>("ITEM", row.ITEM);
});

}  // namespace
