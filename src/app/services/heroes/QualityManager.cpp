/*
 * Maps an evolve step to its tier, and the tier to a name, a colour and a "+n" suffix. The text
 * and colour functions need only a step and go through tierOf, while getQua and checkHasImprove
 * start from a character and read its record.
 */
#include "app/services/heroes/QualityManager.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/ItemListData.h"

namespace game::qua {

namespace {

struct Tier {
    int first;
    TextName name;
    const char* color;
};
// Must stay ascending by first step, because tierOf takes the last entry that the step reaches.
constexpr Tier TIERS[] = {
    {1, "common.quality_white", "FFFFFF"},   {2, "common.quality_green", "65C410"},
    {4, "common.quality_blue", "2A76E1"},    {7, "common.quality_purple", "9532E9"},
    {11, "common.quality_orange", "DE5712"}, {16, "common.quality_red", "D62C23"},
    {21, "common.quality_gold", "CEAF4C"},
};

// Step 9 passes 1, 2, 4 and 7 and so ends at purple. A step below 1 keeps the first tier, which is
// why colours exist for steps outside the range.
const Tier& tierOf(int step) {
    const Tier* reached = TIERS;
    for (const Tier& tier : TIERS)
        if (step >= tier.first) reached = &tier;
    return *reached;
}

bool isStep(int step) { return step >= 1 && step <= MAX; }

}  // namespace

int getQua(int64_t character) {
    const CharacterRecord* record = getBaseData(character);
    return record ? record->evolve : 1;
}

bool checkHasImprove(int64_t character) {
    const CharacterRecord* record = getBaseData(character);
    const CharacterRow* row = getCharacterRow(character);
    if (!record || !row) return false;
    const Evolver evolver{.who = isLeader(character) ? Grower::LEADER : Grower::PET,
                          .job = row->Job_Type,
                          .aptitude = row->Qualifications,
                          .level = record->level,
                          .evolve = record->evolve,
                          .form = getChangeJob(record->id)};
    const auto held = [](int64_t item) { return ixo.user->items.getItemNum(item); };
    return affordableEvolveStep(*ixo.data, evolver, held);
}

std::string getColor(int step) { return std::string("#") + tierOf(step).color; }

// The dereference relies on parse accepting each colour in the table.
engine::Color getColorRGB(int step) { return *engine::Color::parse(tierOf(step).color); }

std::string getCQua(int step) {
    if (!isStep(step)) return {};
    // Step 6 lies in the tier that starts at 4, hence "+2"; step 4 itself gives an empty text.
    const int above = step - tierOf(step).first;
    return above > 0 ? "+" + std::to_string(above) : "";
}

std::string getCDes(int step) {
    return isStep(step) ? ixo.text(tierOf(step).name) + getCQua(step) : "";
}

std::string getCDesWithColor(int step) {
    const std::string color = step < TIERS[1].first ? "ffffff" : tierOf(step).color;
    return "{{" + color + "}}" + getCDes(step) + "{{ffffff}}";
}

}  // namespace game::qua
