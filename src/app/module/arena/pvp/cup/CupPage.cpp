/*
 * Turns the server's reply into plain values, so that the cup's layers never touch the message. A
 * group that the reply leaves out reads as an empty message and gives empty lists.
 */
#include "app/module/arena/pvp/cup/CupPage.h"

#include "app/model/parse/Snapshots.h"
#include "app/model/parse/Take.h"
#include "proto/pvp.pb.h"

namespace game::pvp {

namespace {

using Page = pb::ArenaPageResp;

RoleSnapshot parsePlayer(const Page::Target& player) { return parseSnapData(player.snap()); }

CupFight parseFight(const Page::Record& record) {
    CupFight fight;
    TAKE(fight, record, id, stage, is_win, reward_flag);
    // Without an opponent the target stays empty, and the card of this fight then hides its
    // content.
    if (record.has_target()) fight.target = parsePlayer(record.target());
    return fight;
}

CupMatch parseMatch(const Page::Pair& pair) {
    CupMatch match{parsePlayer(pair.left()), parsePlayer(pair.right())};
    TAKE(match, pair, result, battle_id);
    return match;
}

}  // namespace

CupPage parseCupPage(const Page& message) {
    CupPage page;
    TAKE(page, message, has_registed);
    page.players = parseEach(message.rank().players(), parsePlayer);
    TAKE(page, message.rank(), next_arena_time);
    page.records = parseEach(message.battle().records(), parseFight);
    if (message.battle().has_next_battle_time())
        take(page.next_battle_time.emplace(), message.battle().next_battle_time());

    std::vector<Page::Final> rounds(message.finals().begin(), message.finals().end());
    // The highest rank comes first: ranks 1, 3, 2 end up as 3, 2, 1. The finals' layer picks a
    // round's look by its place in this list, so the order matters.
    std::ranges::stable_sort(rounds, std::greater(), &Page::Final::rank);
    for (const Page::Final& round : rounds)
        page.finals.push_back(parseEach(round.pairs(), parseMatch));
    return page;
}

}  // namespace game::pvp
