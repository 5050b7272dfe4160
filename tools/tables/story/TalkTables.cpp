// What pets and fighters say by the way.
#include "app/config/heroes/Character.h"
#include "app/config/story/TalkLines.h"
#include "app/config/table/TableReader.h"
#include "tools/tables/Rows.h"

using namespace game;

namespace {

// Builds one table of lines for pets and one for fighters. Pet rows join the characters with a
// plan of lines, while fighter rows are computed from job and line number alone.
struct PetLinesRow {
    static constexpr const char* TABLE = "PetLines";
    int64_t ID = 0;
    std::vector<TextId> Lines;
    COLUMNS(PetLinesRow, ID, Lines)
};

const Maker petTalk("Bar_Talk", [](const Tables& tables) {
    std::vector<Bar_TalkRow> rows;
    for (const CharacterRow& pet : tables.all<CharacterRow>()) {
        // A hidden pet gets no row at all, since the second loop adds only ids without a
        // character.
        if (!pet.Show) continue;
        const PetLinesRow* plan = tables.find<PetLinesRow>(pet.ID);
        std::vector<TextId> lines = plan ? plan->Lines : std::vector<TextId>();
        // Pads with empty ids or cuts to three, so the indexing below holds even without a plan.
        lines.resize(3);
        rows.push_back({pet.ID, lines[0], lines[1], lines[2]});
    }
    // The plan also lists pets that are still to come, and have nothing to say yet.
    for (const PetLinesRow& plan : tables.all<PetLinesRow>())
        if (!tables.find<CharacterRow>(plan.ID)) rows.push_back({plan.ID, {}, {}, {}});
    return tableOf(rows);
});

const Maker battleTalk("Fighting_Talk", [](const Tables&) {
    constexpr int64_t FIRST_LINE = 100'090'201;
    std::vector<Fighting_TalkRow> rows;
    for (int job = int(Job::GENERAL); job <= int(Job::ARCHER); ++job)
        for (int line = 1; line <= 5; ++line)
            rows.push_back(
                {710'000'000 + 10'000 * job + line, job, FIRST_LINE + int64_t(rows.size())});
    return tableOf(rows);
});

}  // namespace
