/*
 * Lets tests play campsite stories against the local server without the real town. `script` puts a
 * chain of steps into the tables of both client and server, `visitTown` builds a `FakeTown`,
 * fetches the camp's stories and starts them, and `reaches` and `ends` run frames until the chain
 * has got somewhere. `FakeTown` answers the trigger engine's calls with a leader who really walks,
 * a few recorded values and otherwise nothing. The script must be in place before the town is
 * visited, because the stories start there.
 */
#pragma once

#include "app/Play.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Camp.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/TriggerEngine.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/story/EventListData.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "engine/scene/Director.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"

/// A bare road with the leader on it.
class FakeTown : public engine::Node, public game::town::Scene {
public:
    using Figure = game::story::CharacterNPC;

    // The leader is moved by the town's frame callback, so his walks advance only while this
    // node's frames run.
    FakeTown() {
        add(leader);
        perFrame([this](double seconds) { leader->update(seconds); });
    }

    Node& node() override { return *this; }
    game::Controller* menu() override { return ixo.layers->uiLayer->subForPath(MENU.path); }
    void setMenuVisible(bool visible) override { menuVisible = visible; }
    std::shared_ptr<Figure> master() override { return leader; }
    bool camping() const override { return false; }
    engine::Size mapSize() const override { return {2400, 660}; }
    double roadY() const override { return 120; }
    Node& roadLayer() override { return *this; }
    Node& mapLayer(int) override { return *this; }
    void atfocus(double) override {}
    void focus(double, std::optional<double>, std::function<void()>,
               std::optional<double>) override {}
    void joinTeam(int64_t, double) override {}
    void kickTeam(int64_t) override {}
    Figure* getTeam(int64_t) override { return nullptr; }
    void changeAvater(bool) override { ++avatarChanges; }
    // `done` comes 4.5 s later, so a story that waits for the entrance is held for that time, as
    // by a real one.
    void playEntrance(std::function<void()> done) override { once(4.5, std::move(done)); }

    static constexpr game::ScreenRow MENU{.name = "Menu",
                                          .path = "app.module.main.MenuUIController",
                                          .kind = game::ScreenKind::STAYING};
    const std::shared_ptr<Figure> leader =
        engine::make<Figure>(game::story::NPCOptions{.leader = true, .pos = {600, 120}});
    bool menuVisible = true;
    int avatarChanges = 0;
};

/// Stories of a test's own, or the shipped ones, against the local server in a fake town.
class Told : public Play {
protected:
    static constexpr int64_t CAMP = 70010001, FIRST = 110010001, POSTMAN = 60020010;

    static game::triggers::TriggerEngine& story() {
        return game::triggers::TriggerEngine::running();
    }
    static game::EventListData& progress() { return ixo.user->events; }
    static int locks() { return ixo.layers->uiLocks(); }

    static std::vector<game::EventRow> rowsOf(const std::string& json) {
        const auto table = game::tableType<game::EventRow>().read(json);
        // The cast relies on `tableType<EventRow>` reading into a `Table<EventRow>`. The rows are
        // copied out, because the table ends with this function.
        const auto& rows = static_cast<const game::Table<game::EventRow>&>(*table);
        return {rows.begin(), rows.end()};
    }
    /// In the place of the first chapter: one chain of these steps, each the inside of a row.
    void script(const std::vector<std::string>& steps, const std::string& moreRows = "") {
        // Two steps, "" and `"CONTENT": {}`, become a row with ID 110010001 and Follow 110010002,
        // and a row with ID 110010002 and no Follow, which ends the chain. An empty step adds no
        // comma of its own. `moreRows` goes in before the closing bracket and so must begin with a
        // comma.
        std::string json = "[";
        for (size_t i = 0; i < steps.size(); ++i) {
            json += (i ? ",{" : "{") + steps[i] + (steps[i].empty() ? "" : ",");
            if (i + 1 < steps.size()) json += R"("Follow":)" + std::to_string(FIRST + i + 1) + ",";
            json += R"("Type":"campsite","ID":)" + std::to_string(FIRST + i) + "}";
        }
        // Client and server each look steps up in their own tables, so both need the same rows.
        ixo.data->put(rowsOf(json + moreRows + "]"));
        server.tables.put(rowsOf(json + moreRows + "]"));
    }
    /// Enters the game and the town with such a chain.
    void tell(const std::vector<std::string>& steps, const std::string& moreRows = "") {
        script(steps, moreRows);
        enter();
        visitTown();
    }

    /// As the real town does it. `furnish` runs before the stories start.
    void visitTown(const std::function<void()>& furnish = {}) {
        const auto next = std::make_shared<FakeTown>();
        town = next.get();
        engine::director().replaceScene(next);
        bool ready = false;
        // The stories may start only when the camp's reply has been handled, so frames run until
        // the callback has come. The menu and the flypoint follow, since stories hide and show
        // them.
        ixo.trigger->initCampsite(player().campsite, [&] { ready = true; });
        ASSERT_TRUE(until([&] { return ready; }));
        ixo.layers->uiLayer->push(FakeTown::MENU);
        const auto flypoint = std::make_shared<engine::Node>();
        town->add(flypoint);
        // The engine holds the flypoint weakly; being a child of the town keeps it alive.
        story().town.flypoint = flypoint;
        if (furnish) furnish();
        story().town.enterCampsite(*town, ixo.data->get<game::CampRow>(player().campsite));
    }
    FakeTown::Figure& place(int64_t npc, double x, bool fixed = true) {
        const auto figure = engine::make<FakeTown::Figure>(
            game::story::NPCOptions{.nid = npc, .pos = {x, 160}, .isfixed = fixed});
        town->add(figure);
        story().town.addNPC(npc, figure);
        return *figure;
    }

    /// Runs frames until this step is being played.
    static bool reaches(int64_t step) {
        return until([=] {
            // `getEvent` also finds a chain by the ID of another of its steps, so the event's own
            // `eventid` has to be compared as well.
            const auto event = story().getEvent(step);
            return event && event->eventid() == step && event->isstarted();
        });
    }
    /// Runs frames until the chain is over, and its locks have had their time.
    static bool ends(int64_t event = FIRST) {
        const bool over = until([=] { return progress().getEventCompleted(event); });
        wait(0.3s);
        return over;
    }

    // Not owned: the director's scene holds the town, and the next `visitTown` sets this anew.
    FakeTown* town = nullptr;
};
