#pragma once

#include "Told.h"
#include "app/config/story/NPC.h"
#include "app/module/town/main/InTown.h"

/// Scripts of one's own in the real town.
class Staging : public InTown<Told> {
protected:
    /// Each is the content of a step, or with "CONTENT" in it all its columns; NPC stands for a
    /// figure's id.
    void play(std::vector<std::string> steps, int64_t campsite = CAMP) {
        for (const game::NPCRow& row : ixo.data->all<game::NPCRow>())
            if (row.NPC_Type == game::NpcKind::FIGURE) guest = row.ID;
        for (std::string& step : steps) {
            for (size_t at; (at = step.find("NPC")) != step.npos;)
                step.replace(at, 3, std::to_string(guest));
            if (step.find("CONTENT") == step.npos) step = R"("CONTENT": {)" + step + "}";
        }
        script(steps);
        enter();
        visit(campsite);
    }
    game::story::CharacterNPC* figure() const {
        return dynamic_cast<game::story::CharacterNPC*>(story().getNPC(guest));
    }
    void tapFigure() {
        wait(0.3s);
        tap(figure()->hitButton());
    }
    static bool comes(const std::string& path) {
        return until([&] { return shows(path); });
    }
    static void readTalk() {
        ASSERT_TRUE(comes("ScreenDialog"));
        while (shows("ScreenDialog")) tap("ScreenDialog.hit");
    }

    int64_t guest = 0;
};
