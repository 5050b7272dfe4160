/*
 * Times a frame of the open chat while messages come in. The notifications are built here and
 * handed straight to the chat service, so no server or socket takes part, but building them is
 * timed too. With 0 messages an empty notification is still received, which gives the cost to
 * compare with.
 */
#include <benchmark/benchmark.h>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/social/chat/Options.h"
#include "app/services/social/ChatManager.h"
#include "proto/social.pb.h"

namespace {

using namespace game;

/// A frame of the open chat in which so many messages arrive; two are 120 a second.
void ChatFrame(benchmark::State& state) {
    LocalGame game;
    game.enterAt(30);
    ixo.game->openUI(chat::CHAT);
    Sandbox::frames(60);
    // Counts on through all frames, so that no message repeats the guid of an earlier one.
    int64_t guid = 0;
    for (auto _ : state) {
        pb::ChatNotify notify;
        for (int i = 0; i < state.range(0); ++i) {
            pb::Chat& chat = *notify.add_chats();
            chat.set_guid(++guid);
            chat.set_msg("Anyone up for the boss later? #2 Bring soup, number " +
                         std::to_string(guid));
            chat.mutable_speeker()->set_username("bob");
            chat.mutable_speeker()->set_nickname("Bob");
            chat.mutable_speeker()->set_image(ixo.user->leader.id);
        }
        ixo.chat->receive(notify);
        Sandbox::frames(1);
    }
}
BENCHMARK(ChatFrame)->ArgName("messages")->Arg(0)->Arg(2)->Unit(benchmark::kMillisecond);

}  // namespace
