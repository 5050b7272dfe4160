// What a long session leaves behind, in one game from its login on.
#include "app/events/EventManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/SceneManager.h"
#include "app/module/battle/Fights.h"
#include "app/module/common/Options.h"
#include "app/module/heroes/team/Options.h"
#include "benchmarks/openings/Leftovers.h"
#include "shots/Shot.h"

namespace {

using namespace game;

/// A player who has everything, at home in the town.
class Session : public battle::WithTeam<Play> {
public:
    Session() {
        allowLogged("");  // screens that miss what they are usually told say so
        enterWithTeam(server::ALL_OPEN_LEVEL);
        goToTown();
    }

    void goToTown() {
        preloadMain();
        expect([] { return ixo.game->inScene(town::MAIN) && !shows(common::SCENE_LOADING); });
    }
    /// Leaves the town and all that is kept for it.
    void leave() {
        ixo.game->openScene(town::MAIN_EMPTY);
        wait(1s);
        server.asked.clear();
    }

    /// Opens a screen and closes it; false when its name alone doesn't open it.
    bool visit(const ScreenRow& row) try {
        open(row.name);
        wait(0.5s);
        row.kind == ScreenKind::SCENE ? goToTown() : ixo.game->closeUI(row.name);
        wait(0.5s);
        return true;
    } catch (const std::exception&) {
        leave();
        goToTown();
        return false;
    }

    /// From the town into a fight, which ends on the map, and back.
    void fight() {
        open(team::TEAM, {.type = BattleType::PVE, .args = {.stage = battle::EASY_STAGE}});
        tap("btn_start_battle");
        expect([] { return shows("btn_complete"); });
        wait(3s);
        tap("btn_complete");
        expect([] { return shows(campaign::PVE) && !shows(common::LOADING); });
        goToTown();
    }

    void relogin() {
        leave();
        enterAgain();
        goToTown();
    }

private:
    void TestBody() override {}

    static void expect(const std::function<bool()>& condition) {
        if (!until(condition, 20'000)) throw std::runtime_error("the session doesn't go on");
    }
};

/// Those that can be opened without telling them what about.
std::vector<const ScreenRow*> plainScreens() {
    std::vector<const ScreenRow*> plain;
    for (const ScreenRow* row : Screens::all()) {
        const auto asItOpens = [&](const Shot::State& state) {
            return state.name.empty() && state.screen == row->name;
        };
        if (*row->name.options == typeid(NoOptions) || std::ranges::any_of(Shot::all(), asItOpens))
            plain.push_back(row);
    }
    return plain;
}

void AllScreens(benchmark::State& state) {
    const Undrawn undrawn;
    Session session;
    std::vector<const ScreenRow*> screens;
    for (const ScreenRow* row : plainScreens())
        if (session.visit(*row)) screens.push_back(row);
    session.leave();
    const Leftovers leftovers;
    for (auto _ : state) {
        session.goToTown();
        for (const ScreenRow* row : screens) session.visit(*row);
        session.leave();
    }
    leftovers.report(state);
    state.counters["screens"] = double(screens.size());
}
BENCHMARK(AllScreens)->Name("Session/screens")->Iterations(4)->Unit(benchmark::kSecond);

/// What stays in the end is loot, and what each login gives a rich player: some 10 KB a fight.
void FightsAndLogins(benchmark::State& state) {
    const Undrawn undrawn;
    Session session;
    const auto play = [&] {
        for (int i = 0; i < 10; ++i) session.fight();
        session.relogin();
        session.leave();
    };
    play();
    const Leftovers leftovers;
    for (auto _ : state) {
        session.goToTown();
        play();
    }
    leftovers.report(state);
}
BENCHMARK(FightsAndLogins)->Name("Session/fights")->Iterations(2)->Unit(benchmark::kSecond);

}  // namespace
