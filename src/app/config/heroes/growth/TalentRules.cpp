/*
 * Answers where a talent stands in a character's tree, whether it can be learned, what it gives
 * and which picture shows it. The tree is a flat list of lines that getTalentByPageIndex cuts into
 * pages; places count from 1 and are turned into indexes in cellAt. getTalentState gathers the
 * needs of a cell and picks the first reason against it, and checkJTShow builds on that view to
 * light arrows. The values come from a separate path, from getAttri through signedValues to the
 * buff, skill and raise tables.
 */
#include "app/config/heroes/growth/TalentRules.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "app/config/Folders.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Raise_Eff.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/text/FormatText.h"
#include "engine/files/Files.h"

namespace game {

namespace {

constexpr int LINES = 3;
constexpr int CELLS = 3;
/// Where the three lines of a page come together.
constexpr int JOINT_LINE = 2;

const TalentCell* cellAt(const std::vector<TalentLine>& lines, const TalentPlace& place) {
    const std::span<const TalentLine> page = getTalentByPageIndex(place.page, lines);
    // A line or cell of 0 wraps to a huge index, so the one upper bound check below rejects it
    // too.
    const size_t line = size_t(place.line - 1), cell = size_t(place.cell - 1);
    return line < page.size() && cell < CELLS ? &page[line][cell] : nullptr;
}

bool isJoint(const TalentPlace& place) { return place.line == JOINT_LINE && place.cell == CELLS; }

double raiseOf(const Tables& tables, int id) {
    const Raise_EffRow* row = id > 0 ? tables.find<Raise_EffRow>(id) : nullptr;
    return row ? row->Raise : 0;
}

TalentValues ofBuff(const BuffRow& buff) {
    // Only the first effect of a buff is told. Shares are kept in tenths of a percent, so 150
    // becomes 15; flat amounts are divided by ten for HIT alone.
    if (buff.Value_Eff.empty()) return {};
    const BuffEffect& effect = buff.Value_Eff.front();
    const double unit = effect.kind == Attrib::HIT ? 10 : 1;
    return {effect.amount.flat / unit, effect.amount.share / 10, buff.Grow_Para.flat / unit,
            buff.Grow_Para.share / 10};
}

TalentValues ofChance(const Tables& tables, const TalentRow& talent, const BuffRow& buff) {
    const SkillRow* skill = tables.find<SkillRow>(talent.Skill_Effect);
    // The chance belongs to the skill that adds the buff, so it can't be told without that skill.
    // A skill that doesn't list the buff leaves the chance at 0.
    if (!skill)
        throw std::runtime_error("Skill_Effect is not a table , talent_id--->" +
                                 std::to_string(talent.Talent_ID));
    TalentValues values{.ga = raiseOf(tables, buff.Probably_Eff)};
    for (const BuffEntry& added : skill->Addition_Buff)
        if (added.id == buff.Buff_ID) {
            values.ba = added.chance;
            break;
        }
    return values;
}

TalentValues signedValues(const Tables& tables, const TalentRow& talent) {
    const auto [target, value] = talent.Base_Effect;
    if (!talent.Base_Effect.onBuff()) {
        const bool healing = target == Attrib::HEALTH || target == Attrib::HEALTH2;
        // Attributes 101 to 999 and the two health ones are stored tenfold: a value of 50 is told
        // as 5. The growth is divided by the same unit, so both stay on one scale.
        const bool perMille = (target > 100 && target < 1000) || healing;
        const double unit = perMille ? 10 : 1;
        return {.ba = value / unit, .ga = talent.Grow_Effect / unit};
    }
    const BuffRow* buff = tables.find<BuffRow>(target);
    if (!buff) return {};
    // For a buff the value column is no amount but picks what is raised: the effect, the duration
    // or the chance.
    switch (int(value)) {
        case TalentEffect::VALUE:
            return ofBuff(*buff);
        case TalentEffect::DURATION:
            return {.ba = buff->Time_Eff.amount, .ga = raiseOf(tables, buff->Time_Eff.raise)};
        case TalentEffect::CHANCE:
            return ofChance(tables, talent, *buff);
        default:
            return {};
    }
}

}  // namespace

int TalentPupil::levelOf(int64_t talent) const {
    const auto found = learned.find(talent);
    return found == learned.end() ? 0 : found->second;
}

const std::vector<TalentLine>& getTalentList(const Tables& tables, int64_t character) {
    // Static, because the function returns a reference that must outlive the call.
    static const std::vector<TalentLine> none;
    const Talent_ProjectRow* tree = tables.find<Talent_ProjectRow>(character);
    return tree ? tree->Lines : none;
}

int talentPages(const Tables& tables, int64_t character) {
    // Rounds up, so 7 lines make 3 pages and an empty tree makes none.
    return (int(getTalentList(tables, character).size()) + LINES - 1) / LINES;
}

std::span<const TalentLine> getTalentByPageIndex(int page, std::span<const TalentLine> lines) {
    if (page < 1) return {};
    // Both limits keep the span inside the list: of 7 lines, page 3 gets the last one alone, and
    // page 4 starts at the end and is empty.
    const size_t first = std::min(size_t(page - 1) * LINES, lines.size());
    return lines.subspan(first, std::min<size_t>(LINES, lines.size() - first));
}

bool getPreIndexActive(const Tables& tables, const TalentPupil& pupil, int page) {
    const std::vector<TalentLine>& lines = getTalentList(tables, pupil.character);
    // Level 1 in each talent is enough. For page 1 this asks for page 0, which is empty, so the
    // loop finds nothing to object to.
    for (const TalentLine& line : getTalentByPageIndex(page - 1, lines))
        for (const TalentCell& cell : line)
            if (!pupil.levelOf(cell.talent)) return false;
    return true;
}

TalentPlace getTalentPRC(const Tables& tables, int64_t character, int64_t talent) {
    const std::vector<TalentLine>& lines = getTalentList(tables, character);
    for (int line = int(lines.size()) - 1; line >= 0; --line)
        for (int cell = CELLS - 1; cell >= 0; --cell)
            if (lines[line][cell].talent == talent)
                return {line / LINES + 1, line % LINES + 1, cell + 1};
    return {};
}

TalentView getTalentState(const Tables& tables, const TalentPupil& pupil,
                          const TalentPlace& place) {
    const std::vector<TalentLine>& lines = getTalentList(tables, pupil.character);
    const TalentCell* cell = cellAt(lines, place);
    if (!cell) return {};
    TalentView view{.id = cell->talent, .openlvl = cell->level, .evolve = cell->evolve};
    // A learned talent returns before its needs are gathered, so its list stays empty; checkJTShow
    // has to cope with that.
    if (pupil.levelOf(cell->talent)) {
        view.openTp = TalentState::LEARNED;
        return view;
    }

    const auto needs = [&](int line, int at, int level) {
        if (const TalentCell* needed = cellAt(lines, {place.page, line, at}))
            view.list.push_back({needed->talent, pupil.levelOf(needed->talent), level});
    };
    if (place.cell > 1) needs(place.line, place.cell - 1, cell->previous);
    // The last cell of the middle line also depends on the last cells of the lines above and
    // below, so it can have three needs.
    if (isJoint(place)) {
        needs(JOINT_LINE - 1, CELLS, cell->above);
        needs(JOINT_LINE + 1, CELLS, cell->below);
    }

    // The order of these checks decides which reason is told when several hold. The list of needs
    // is filled in any case.
    if (!getPreIndexActive(tables, pupil, place.page))
        view.openTp = TalentState::PAGE;
    else if (pupil.level < cell->level)
        view.openTp = TalentState::LEVEL;
    else if (pupil.evolve < cell->evolve)
        view.openTp = TalentState::EVOLVE;
    else
        for (const TalentNeed& need : view.list)
            if (need.lvl == 0 || need.lvl < need.open) view.openTp = TalentState::PREVIOUS;
    return view;
}

bool checkJTShow(const Tables& tables, const TalentPupil& pupil, const TalentPlace& place) {
    const auto reachable = [](const TalentView& view) {
        return view.openTp == TalentState::LEARNED || view.openTp == TalentState::OPEN;
    };
    const TalentPlace joint{place.page, JOINT_LINE, CELLS};
    const bool leadsToJoint =
        place.cell == CELLS || (place.line == JOINT_LINE && place.cell == CELLS - 1);
    if (!leadsToJoint)
        return reachable(getTalentState(tables, pupil, {place.page, place.line, place.cell + 1}));

    const TalentView view = getTalentState(tables, pupil, joint);
    const TalentCell* cell = cellAt(getTalentList(tables, pupil.character), place);
    // While the joint is not learned, an arrow into it shows just its own cell's share: with level
    // 3 reached where 3 is needed it is lit, even if another line is behind. A learned joint has
    // no needs listed, so the state decides below.
    for (const TalentNeed& need : view.list)
        if (cell && need.id == cell->talent) return need.lvl >= need.open;
    return reachable(view);
}

TalentValues getAttri(const Tables& tables, int64_t talent) {
    const TalentRow* row = tables.find<TalentRow>(talent);
    if (!row)
        throw std::runtime_error("not found in talent_cfg , talent_id --->" +
                                 std::to_string(talent));
    const TalentValues values = signedValues(tables, *row);
    // Signs are dropped so that reductions print as plain numbers. TalentValues::at also relies on
    // it, since it takes the percent branch when ba is not above 0.
    return {std::abs(values.ba), std::abs(values.bp), std::abs(values.ga), std::abs(values.gp)};
}

std::string getImagePath(const Tables& tables, int64_t talent) {
    const auto picture = [](const std::string& folder, int64_t id) {
        return folder + std::to_string(id) + ".png";
    };
    const std::string none = formatText("{1}talent_non.png", TALENT_PATH);
    const TalentRow* row = tables.find<TalentRow>(talent);
    if (!row) return none;
    // ICON may name a skill or another talent. If it is no skill, the picture comes from the
    // talent folder, under the talent's own id when ICON is 0.
    const SkillRow* skill = tables.find<SkillRow>(row->ICON);
    if (!skill) return picture(TALENT_PATH, row->ICON ? row->ICON : talent);
    const std::string skills = std::string(ICON_PATH) + "Skill/";
    // A skill without a picture file of its own falls back to that of its Eff_Skill_ID.
    if (engine::files::exists(picture(skills, row->ICON))) return picture(skills, row->ICON);
    return skill->Eff_Skill_ID ? picture(skills, skill->Eff_Skill_ID) : none;
}

}  // namespace game
