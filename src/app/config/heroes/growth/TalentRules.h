#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/config/heroes/growth/Talent.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/table/Tables.h"

/// The rules of the talent trees. Pages, lines and cells count from 1.
namespace game {

struct TalentPlace {
    int page = 0;  ///< 0: not in the tree
    int line = 0;
    int cell = 0;
    bool operator==(const TalentPlace&) const = default;
};

/// Somebody who learns talents.
struct TalentPupil {
    int64_t character = 0;
    int level = 0;
    int evolve = 0;
    std::map<int64_t, int> learned;  ///< the level of each talent
    int levelOf(int64_t talent) const;
};

/// The lines of a character's tree, three to a page; none without a tree.
const std::vector<TalentLine>& getTalentList(const Tables& tables, int64_t character);
int talentPages(const Tables& tables, int64_t character);
/// Those of the lines that stand on a page.
std::span<const TalentLine> getTalentByPageIndex(int page, std::span<const TalentLine> lines);
/// Whether every talent of the page before is learned; the first page is always open.
bool getPreIndexActive(const Tables& tables, const TalentPupil& pupil, int page);
/// Where a talent stands; the last place when there are several.
TalentPlace getTalentPRC(const Tables& tables, int64_t character, int64_t talent);

/// Why a talent can or cannot be learned, in the order in which reasons count.
enum class TalentState {
    LEARNED = 0,
    PAGE = 3,    ///< the page before is not complete
    LEVEL = 5,   ///< the character's level is too low
    EVOLVE = 2,  ///< the character's quality step is too low
    PREVIOUS = 4,
    OPEN = 1
};
/// A talent that has to be learned first.
struct TalentNeed {
    int64_t id = 0;
    int lvl = 0;   ///< learned so far
    int open = 0;  ///< needed
};
struct TalentView {
    int64_t id = 0;
    TalentState openTp = TalentState::OPEN;
    int openlvl = 0;  ///< the character level needed
    int evolve = 0;   ///< the quality step needed
    std::vector<TalentNeed> list;
};
TalentView getTalentState(const Tables& tables, const TalentPupil& pupil, const TalentPlace& place);
/// Whether the arrow that leads out of a cell is lit.
bool checkJTShow(const Tables& tables, const TalentPupil& pupil, const TalentPlace& place);

/// What a talent gives at level 1 and for each further level, as screens print it.
struct TalentValues {
    double ba = 0, bp = 0;  ///< amount and percent
    double ga = 0, gp = 0;  ///< their growth
    double at(int level) const { return ba > 0 ? ba + ga * (level - 1) : bp + gp * (level - 1); }
};
TalentValues getAttri(const Tables& tables, int64_t talent);

/// The picture of a talent: its own, or the one that it borrows from a skill or another talent.
std::string getImagePath(const Tables& tables, int64_t talent);

}  // namespace game
