/*
 * Plays battle records that arrive as messages. An input that decodes is checked by
 * `receiveRecord`, and what passes is played twice: by `replay` as a finished record and by
 * `stream` frame by frame. In both, a `Figure` stands in for each unit and aborts on an unknown id
 * or a position that isn't finite. Started with `--samples`, the program writes simulated duels as
 * first inputs instead.
 */
#include <deque>
#include <fstream>

#include "app/combat/record/RecordCheck.h"
#include "app/combat/record/Wire.h"
#include "app/combat/replay/Replay.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "proto/battle.pb.h"
#include "tests/app/combat/RandomTeam.h"

using namespace game;
using namespace game::combat;

namespace {

// Loaded on first use and kept, as every input needs the same tables.
const Tables& tables() {
    static const Tables shipped(tableFiles(resourceFolders()));
    return shipped;
}

/// Relies on all that the check promises, as the scene's figures do.
struct Figure : UnitView {
    void needUnit(int guid) const {
        if (!fight->get_role_by_guid(guid)) std::abort();
    }
    void doMove(double x, std::optional<double> y, bool) override {
        // One sum tests both: an infinite or NaN part never gives a finite result.
        if (!std::isfinite(x + y.value_or(0))) std::abort();
    }
    void doSkill(const act::Skill& skill) override {
        if (!tables().find<SkillRow>(skill.skill_id)) std::abort();
        for (const int tag : skill.tags) needUnit(tag);
    }
    void doFly(const act::Fly& fly, std::optional<Point>) override { needUnit(fly.tag); }
    void doInjured(const act::Hit& hit) override { needUnit(hit.hitter_guid); }
    void addBuff(int64_t buff, bool) override {
        if (!tables().find<BuffRow>(buff)) std::abort();
    }
    const Fight* fight = nullptr;
};

// The fight is bound to each figure by reference, so figures must not move as more are added. A
// deque keeps them in place, where a growing vector wouldn't. The caller has to hold the result
// while the fight plays.
std::deque<Figure> showUnits(Fight& fight) {
    std::deque<Figure> figures;
    for (const Preview& unit : fight.preview()) {
        figures.emplace_back().fight = &fight;
        fight.binding(unit.guid, figures.back());
    }
    return figures;
}

void replay(const BattleRecord& record) {
    const auto fight = create_role_list_rcd({.tables = tables(), .dt = 0.3}, record);
    const auto figures = showUnits(*fight);
    playToEnd(*fight);
}

void stream(const BattleRecord& record) {
    BattleScreen screen;
    const auto fight = create_role_list_zdz({.tables = tables(), .ctrl = &screen}, record.preview);
    const auto figures = showUnits(*fight);
    for (const Round& round : record.rcd) {
        fight->next_round();
        for (const Frame& frame : round.frame_list) {
            // Each frame is handed over and then played before the next one arrives.
            fight->do_zdz(frame);
            fight->do_frame();
        }
    }
}

/// A real duel cut down to some of its busy frames: no fuzzer guesses the ids of the tables.
std::string sample(uint64_t seed) {
    // The same seed gives the same teams, fight and cut, hence the same file.
    Dice dice(seed);
    const Team left = randomTeam(tables(), dice, 50, 2), right = randomTeam(tables(), dice, 50, 2);
    const auto fight = create_role_list_pvp({.tables = tables(), .dice = dice}, left, right);
    playToEnd(*fight);
    BattleRecord record = fight->get_rcd();
    // Frames without actions all go, and about nine in ten of the others.
    std::erase_if(record.rcd[0].frame_list, [&](const Frame& frame) {
        return frame.action_list.empty() || dice.percent(90);
    });
    for (Preview& unit : record.preview) unit.isSelf = unit.type == UnitType::LEADER;
    return toMessage(record).SerializeAsString();
}

}  // namespace

/// With `--samples FOLDER` it only writes records to start from.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    // Exactly the program's name, the flag and the folder; anything else starts normal fuzzing.
    if (*count != 3 || std::string_view((*arguments)[1]) != "--samples") return 0;
    for (uint64_t seed = 1; seed <= 30; ++seed)
        std::ofstream((*arguments)[2] + ("/duel" + std::to_string(seed))) << sample(seed);
    // Leaves before the fuzzer begins its own run.
    std::exit(0);
}

/// Whatever a server sends as the record of a fight is refused, or can be played to its end.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    pb::BattleRecord message;
    if (!message.ParseFromArray(data, int(size))) return 0;
    BattleRecord record;
    try {
        record = receiveRecord(tables(), message);
    } catch (const BadRecord&) {
        return 0;
    }
    replay(record);
    stream(record);
    return 0;
}
