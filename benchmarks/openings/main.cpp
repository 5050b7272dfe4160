#include "app/config/goods/Item.h"
#include "app/manager/LayerManager.h"
#include "app/module/town/main/Options.h"
#include "benchmarks/FrameTimes.h"
#include "benchmarks/openings/Leftovers.h"
#include "engine/base/Log.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Window.h"
#include "net/Nets.h"
#include "server/game/Hooks.h"
#include "server/game/Role.h"
#include "server/game/roles/RaisedRoles.h"
#include "shots/Shot.h"

namespace {

using game::Controller;

constexpr int OPENINGS = 5;

/// The player has everything, whatever the shot has given.
void makeRich(server::Role& role, pb::LoginResp& /*reply*/) {
    if (role.data().leader().level() < server::ALL_OPEN_LEVEL)
        server::raise(role, server::ALL_OPEN_LEVEL);
    server::enrich(role);
    // Over the first screen they would ask to be sold.
    auto& bag = *role.data().mutable_item_list();
    const auto valuable = [&](const pb::Item& item) {
        const auto* row = role.tables().find<game::ItemRow>(item.id());
        return row && row->KIND == game::ItemKind::VALUABLE;
    };
    bag.erase(std::remove_if(bag.begin(), bag.end(), valuable), bag.end());
}

/// How a screen was opened, to open it again.
class Way {
public:
    explicit Way(const Controller& screen)
        : row_(screen.row()),
          options_(screen.options()),
          arguments_(screen.arguments()),
          key_(screen.key()),
          layer_(screen.above()->weak_from_this()) {
        options_.closeCallBack = nullptr;
    }

    /// Until it stands and has the server's answers.
    void open() const {
        if (isScene()) {
            ixo.game->openScene(row_.name, arguments_, options_);
        } else {
            const size_t path = std::string_view(row_.path).size();
            layer().push(row_, options_, arguments_,
                         key_.size() > path ? key_.substr(path + 1) : "");
        }
        const auto stands = [this] {
            const Controller* const screen = shown();
            return screen && screen->opened() && !screen->animating() && !nets.socket.busying();
        };
        if (!Sandbox::until(stands)) throw std::runtime_error("it doesn't open again");
    }

    void close() const {
        if (!shown()) throw std::runtime_error("it has closed by itself");
        isScene() ? ixo.game->openScene(game::town::MAIN_EMPTY) : void(shown()->popSelf());
        if (!Sandbox::until([this] { return !shown(); }))
            throw std::runtime_error("it doesn't close");
        Sandbox::wait(1s);
    }

private:
    bool isScene() const { return row_.kind == game::ScreenKind::SCENE; }
    Controller& layer() const {
        const auto layer = isScene() ? ixo.layers->sceneLayer : layer_.lock();
        if (!layer) throw std::runtime_error("what it lay on has closed with it");
        return static_cast<Controller&>(*layer);
    }
    Controller* shown() const { return layer().subForPath(key_); }

    const game::ScreenRow& row_;
    game::ScreenOptions options_;
    game::ScreenArguments arguments_;
    std::string key_;
    std::weak_ptr<engine::Node> layer_;
};

/// Otherwise a change of scene forgets them.
std::vector<engine::TexturePtr> allPictures() {
    std::vector<engine::TexturePtr> all;
    engine::Texture::each(
        [&](const auto& picture) { all.push_back(picture.weak_from_this().lock()); });
    return all;
}

/// A screen opens again, its pictures loaded, and closes. "Time" is the processor's for the
/// quickest opening: all frames until it stands, what lies behind it and the local server's answers
/// included. The counters say what is there more after five openings than after the first.
void measure(benchmark::State& state, const Shot::State& posed) try {
    const Shot::Order order{posed.screen};
    Shot::next = &order;
    const std::unique_ptr<Shot> shot(posed.make());
    Controller* const screen = shot->show();
    if (!screen) throw std::runtime_error("it isn't open");
    const Way way(*screen);
    const auto pictures = allPictures();
    way.close();
    double least = 1e9;
    for (auto _ : state) {
        for (int i = 0; i < OPENINGS; ++i) {
            const double start = processorTime();
            way.open();
            least = std::min(least, processorTime() - start);
            way.close();
        }
        state.SetIterationTime(least);
    }

    const Undrawn undrawn;
    way.open();
    way.close();
    const Leftovers leftovers;
    for (int i = 0; i < OPENINGS; ++i) {
        way.open();
        way.close();
    }
    leftovers.report(state);
} catch (const std::exception& error) {
    state.SkipWithError(error.what());
}

}  // namespace

int main(int count, char** arguments) {
    engine::setConsoleLevel(engine::LogLevel::Warning);
    const server::Hooks riches{server::OnLogin{makeRich}};
    benchmark::Initialize(&count, arguments);
    // So small that the pixels cost next to nothing.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    engine::window::open({.width = 71, .height = 40});
    for (const Shot::State& state : Shot::all())
        benchmark::RegisterBenchmark(("Opening/" + state.title()).c_str(), measure, state)
            ->Unit(benchmark::kMillisecond)
            ->UseManualTime()
            ->Iterations(1);
    benchmark::RunSpecifiedBenchmarks();
}
