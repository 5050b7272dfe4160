/*
 * Small helpers for the guild's screens: a message box, a check of typed ids, and a fetch of the
 * war's schedule before a screen goes on.
 */
#include "app/module/guild/Requests.h"

#include <sstream>

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/guild/GuildHelpers.h"
#include "engine/ui/TextField.h"

namespace game::guild {

void tell(TextName title, TextName text) { ixo.game->showMsg(ixo.text(title), ixo.text(text)); }

std::optional<int64_t> typedGuildId(const View& view) {
    std::istringstream input(view.get<engine::TextField>("input").text());
    int64_t number = 0;
    // The whole input must be one number: "12 " passes, while "12a", "1 2", an empty field or a
    // number too large for int64_t brings the message.
    if (input >> number && (input >> std::ws).eof()) return number;
    tell("common.sorry_title", "common.enter_a_number");
    return {};
}

void withFreshSchedule(engine::Node& screen, std::function<void()> fetched) {
    // While an earlier request is on its way, this call ends without running `fetched`.
    if (nets.socket.waits("guild.pvp.fetch")) return;
    records().fetchFightInfo(true, engine::weakly(&screen, [&screen, fetched](const GuildWar&) {
                                 if (screen.inScene()) fetched();
                             }));
}

}  // namespace game::guild
