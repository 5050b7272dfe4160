#include "app/module/guild/Requests.h"

#include <sstream>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/guild/Pieces.h"
#include "engine/ui/TextField.h"

namespace game::guild {

void tell(int64_t title, int64_t text) { ixo.game->showMsg(ixo.string(title), ixo.string(text)); }

void confirm(engine::Node& screen, int64_t title, const std::string& text,
             std::function<void()> confirmed) {
    ixo.game->showQes(ixo.string(title), text, engine::weakly(&screen, [confirmed](bool yes) {
                          if (yes) confirmed();
                      }));
}

std::optional<int64_t> typedGuildId(const View& view) {
    constexpr int64_t NOT_A_NUMBER = 400387;
    std::istringstream input(view.get<engine::TextField>("input").text());
    int64_t number = 0;
    if (input >> number && (input >> std::ws).eof()) return number;
    tell(REFUSAL_TITLE, NOT_A_NUMBER);
    return {};
}

void withFreshSchedule(engine::Node& screen, std::function<void()> fetched) {
    if (nets.socket.waits("guild.pvp.fetch")) return;
    records().fetchFightInfo(true, engine::weakly(&screen, [&screen, fetched](const GuildWar&) {
                                 if (screen.inScene()) fetched();
                             }));
}

}  // namespace game::guild
