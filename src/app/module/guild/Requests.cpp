#include "app/module/guild/Requests.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/guild/Pieces.h"

namespace game::guild {

void tell(int64_t title, int64_t text) { ixo.game->showMsg(ixo.string(title), ixo.string(text)); }

void confirm(engine::Node& screen, int64_t title, const std::string& text,
             std::function<void()> confirmed) {
    ixo.game->showQes(ixo.string(title), text, engine::weakly(&screen, [confirmed](bool yes) {
                          if (yes) confirmed();
                      }));
}

void withFreshSchedule(engine::Node& screen, std::function<void()> fetched) {
    if (nets.socket.waits("guild.pvp.fetch")) return;
    records().fetchFightInfo(true, engine::weakly(&screen, [&screen, fetched](const GuildWar&) {
                                 if (screen.inScene()) fetched();
                             }));
}

}  // namespace game::guild
