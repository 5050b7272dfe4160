// The daily cup. Its day begins at 8:00, and the draw is at noon. A cup without a real player is
// fought only when somebody looks.
#include <random>

#include "app/combat/record/Wire.h"
#include "app/config/arena/CupRules.h"
#include "app/config/arena/War.h"
#include "app/config/goods/ItemIds.h"
#include "proto/cup.pb.h"
#include "proto/server_arena.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/battle/Fights.h"
#include "server/game/heroes/Formations.h"
#include "server/game/roles/Snapshots.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

using saved::Cup;
using Page = pb::ArenaPageResp;

// One round of the cup: how many players enter it, and at what time of day it is fought.
struct Round {
    int players;
    int64_t at;  ///< after midnight
};
// The order carries meaning: cupSoFar stops at the first round that isn't due, collectRounds takes
// the position as the worth of a victory, and the first entry sets the time of the draw and the
// size of the field. Each round has half the players of the one before.
constexpr Round ROUNDS[] = {{32, game::CUP_DRAWS* HOUR},
                            {16, 13 * HOUR},
                            {8, game::CUP_FINALS_FROM[0] * HOUR},
                            {4, game::CUP_FINALS_FROM[1] * HOUR},
                            {2, game::CUP_FINALS_FROM[2] * HOUR}};
constexpr int64_t OPENS = game::CUP_OPENS * HOUR, DRAW = ROUNDS[0].at;
constexpr int FIELD = ROUNDS[0].players, FINALISTS = 8;
constexpr int64_t PRIZE_LETTER = 3;

// ---- The calendar

/// The last day on which that time of day has come.
int64_t lastDay(const World& world, int64_t sinceMidnight) {
    // The comparison counts as 1 while the time is still to come. With 8:00 asked for on day 100,
    // the result is 99 at 7:00 and 100 from 8:00 on.
    return world.clock.dayId() - (world.now() < world.clock.today(sinceMidnight));
}
int64_t cupDay(const World& world) { return lastDay(world, OPENS); }
// At 11:00 on day 100 the last draw was on day 99, so the next is on day 100. From noon on it is
// on day 101.
int64_t nextDrawDay(const World& world) { return lastDay(world, DRAW) + 1; }

int64_t timeOn(const World& world, int64_t day, int64_t sinceMidnight) {
    return world.clock.today(sinceMidnight) + (day - world.clock.dayId()) * DAY;
}

/// Null when there is no round of so many.
const Round* roundOf(int players) {
    const Round* round = std::ranges::find(ROUNDS, players, &Round::players);
    // No round has 0 players or 1, so both a cup that isn't drawn and one that is finished give
    // null.
    return round == std::end(ROUNDS) ? nullptr : round;
}

// ---- The tournament

const Cup& todaysCup(const World& world) {
    // An older cup may still be stored. It is treated as empty here but not erased, so its purses
    // can still be collected and its fights watched until the next draw.
    const Cup& cup = world.state<Cup>();
    return cup.day() == cupDay(world) ? cup : Cup::default_instance();
}

std::vector<const Role*> signedUp(World& world, int64_t day) {
    std::vector<const Role*> players;
    for (const auto& [username, wanted] : std::as_const(world).state<saved::CupEntries>().days())
        if (wanted == day) players.push_back(&world.role(username));
    // The entries come from a map whose order isn't defined. Sorting by name makes it certain
    // which player is the first, whose strength sets the measure for the draw.
    std::ranges::sort(players, {}, &Role::username);
    return players;
}

int64_t powerOf(const Role* role) { return formationOf(*role, game::BattleType::PVP).power(); }

/// Made-up players of about the first real one's strength fill the field, or else the strongest.
/// Those of a kind meet first.
void draw(World& world) {
    // Eight more than needed, so that chance has a say in who of the nearest gets in.
    constexpr size_t CANDIDATES = FIELD + 8;
    std::vector<const Role*> field = signedUp(world, cupDay(world));
    std::vector<Role*> others = world.population();
    if (!field.empty())
        std::ranges::stable_sort(others, {}, [wanted = powerOf(field[0])](const Role* other) {
            // Sorts by distance in strength, in either direction: with 1000 wanted, 950 comes
            // before 1100.
            return std::abs(powerOf(other) - wanted);
        });
    others.resize(std::min(others.size(), CANDIDATES));
    // The day is the seed, so the same candidates on the same day are shuffled alike.
    std::ranges::shuffle(others, std::mt19937(uint32_t(cupDay(world))));
    // Those who signed up stand in front, so cutting down to the field hits the others: 3 entries
    // and 40 candidates make 43, and 29 of the candidates stay.
    field.insert(field.end(), others.begin(), others.end());
    require(field.size() >= FIELD, "Too few have come to the cup.");
    field.resize(FIELD);
    // playRound pairs neighbours, so this order makes the strongest meet the second strongest in
    // the first round.
    std::ranges::stable_sort(field, std::greater(), powerOf);

    // Replaces the whole previous cup, with its fights and whatever was still unpaid in them.
    Cup& cup = world.state<Cup>() = {};
    cup.set_day(cupDay(world));
    for (const Role* player : field) cup.add_still_in(player->username());
}

void sendPrize(Role& role, int amongLast) {
    // The number is how many players were in the round that was lost: 32 for those who go out
    // first, 2 for the loser of the final, and 1 for the winner of the cup. Without a matching row
    // no letter is sent.
    for (const game::WarRow& row : role.tables().all<game::WarRow>())
        if (row.Player_Am == amongLast)
            sendMail(role, {.tempid = PRIZE_LETTER, .params = {amongLast}, .reward = row.Reward});
}

/// Fights that nobody can watch go to the stronger.
void decide(Cup::Match& match, const Role& left, const Role& right) {
    // Covers the rounds of 32 and 16 when both players are made up. Equal strength goes to the
    // left one. No record is stored, so watch refuses these fights. From the last eight on, every
    // fight is really fought.
    if (match.players() > FINALISTS && left.madeUp() && right.madeUp())
        return match.set_left_won(powerOf(&left) >= powerOf(&right));
    const game::combat::BattleRecord fought = fightOut(left, right);
    match.set_left_won(fought.result.winner == game::combat::Winner::SIDE_1);
    match.set_rcd(game::combat::toMessage(fought).SerializeAsString());
}

const std::string& winnerOf(const Cup::Match& match) {
    return match.left_won() ? match.left() : match.right();
}
const std::string& loserOf(const Cup::Match& match) {
    return match.left_won() ? match.right() : match.left();
}

void playRound(World& world) {
    Cup& cup = world.state<Cup>();
    // Takes the names out and leaves the list empty, ready to collect the winners in the order of
    // their pairs. They are the pairs of the next round.
    const auto players = std::exchange(*cup.mutable_still_in(), {});
    // Needs an even number of players, which holds because cupSoFar calls this only for the sizes
    // in ROUNDS.
    for (int i = 0; i < players.size(); i += 2) {
        Cup::Match& match = *cup.add_matches();
        match.set_id(world.nextGuid());
        match.set_players(players.size());
        match.set_left(players[i]);
        match.set_right(players[i + 1]);
        decide(match, world.role(match.left()), world.role(match.right()));
        cup.add_still_in(winnerOf(match));
        sendPrize(world.role(loserOf(match)), players.size());
    }
    // Happens only after the final, since every other round leaves more than one player.
    if (cup.still_in_size() == 1) sendPrize(world.role(cup.still_in(0)), 1);
}

/// Makes the draw and plays the rounds whose time has come.
const Cup& cupSoFar(World& world) {
    // Catches up on several rounds in one call. If nobody has looked before 13:05, the draw, the
    // round of 32 and the round of 16 all happen at once.
    for (const Round& round : ROUNDS) {
        if (timeOn(world, cupDay(world), round.at) > world.now()) break;
        if (todaysCup(world).still_in().empty()) draw(world);
        // Rounds already played are passed over by this test: with 16 left, the entry for 32
        // doesn't match and the one for 16 does.
        if (todaysCup(world).still_in_size() == round.players) playRound(world);
    }
    return todaysCup(world);
}

void playForRealPlayers(World& world) {
    const auto& stillIn = todaysCup(world).still_in();
    const auto isReal = [&](const std::string& name) { return !world.role(name).madeUp(); };
    // Before the draw the entries decide, afterwards the players still in. Once the last real
    // player is out, the remaining rounds wait for somebody to open the finals or the page of the
    // last cup.
    if (stillIn.empty() ? !signedUp(world, cupDay(world)).empty()
                        : std::ranges::any_of(stillIn, isReal))
        cupSoFar(world);
}

// ---- The purses

/// Counts the rounds of each fight that the player has won and not been paid for, or of one fight.
int64_t collectRounds(Role& role, int64_t match = 0) {
    int64_t rounds = 0;
    // Goes to the stored cup directly and not through todaysCup, so victories can be paid after
    // the cup's day has ended.
    for (Cup::Match& each : *role.world.state<Cup>().mutable_matches()) {
        const bool wanted = match == 0 || match == each.id();
        if (!wanted || each.paid() || winnerOf(each) != role.username()) continue;
        // Marks and counts in one go, so a fight is paid once. The caller has to hand over the
        // purse for the number it gets back, because a second call won't find these rounds again.
        each.set_paid(true);
        // The position in ROUNDS plus one: a victory among 32 is worth 1 and the final 5. Winning
        // the cup makes 1 + 2 + 3 + 4 + 5 = 15, which purseFor turns into 150,000 coins and 300
        // badges.
        rounds += roundOf(each.players()) - ROUNDS + 1;
    }
    return rounds;
}

std::vector<game::ItemCount> purseFor(int64_t rounds) {
    return {{game::ITEM_COIN_ID, 10'000 * rounds}, {game::ITEM_PVPBADGE_ID, 20 * rounds}};
}

/// From midnight on the cup shows its winners, and nobody can claim anything there.
void mailPurses(World& world) {
    for (Role* role : world.roles())
        if (const int64_t rounds = role->madeUp() ? 0 : collectRounds(*role))
            sendMail(*role, {.title = "Your purse from the cup",
                             .content = "You left before you were paid for all that you have won. "
                                        "Here it is, to the last coin.",
                             .sender = "The Arena",
                             .reward = purseFor(rounds)});
}

// ---- The pages

void describe(Page::Target& target, World& world, const std::string& username) {
    *target.mutable_snap() = snapshotOf(world.role(username));
}

bool isSignedUp(const Role& role) {
    const auto& days = std::as_const(role.world).state<saved::CupEntries>().days();
    const auto entry = days.find(role.username());
    // An entry isn't removed after its draw. It simply stops matching once the next draw is that
    // of another day.
    return entry != days.end() && entry->second == nextDrawDay(role.world);
}

void listBestFour(Page::Rank& page, World& world) {
    constexpr int LAST_MATCHES = 3;
    page.set_next_arena_time(timeOn(world, cupDay(world) + 1, OPENS));
    const Cup& cup = cupSoFar(world);
    // One player left means that the final has been fought. Before that the page shows just the
    // next opening time.
    if (cup.still_in_size() != 1) return;
    describe(*page.add_players(), world, cup.still_in(0));
    // Counted from the end, the fights are the final and the two before it, so the losers follow
    // as the second and then both beaten in the round of four.
    for (int back = 0; back < LAST_MATCHES; ++back)
        describe(*page.add_players(), world, loserOf(cup.matches().rbegin()[back]));
}

void listOwnFights(Page::Battle& page, const Role& role) {
    World& world = role.world;
    // Comes before the cup is fetched, since it may draw a new one and play rounds that belong on
    // this page.
    playForRealPlayers(world);
    const Cup& cup = todaysCup(world);
    for (const Cup::Match& match : cup.matches()) {
        const bool left = match.left() == role.username();
        if (!left && match.right() != role.username()) continue;
        Page::Record& record = *page.add_records();
        record.set_id(match.id());
        record.set_stage(match.players());
        // Won if the player was on the left and the left won, or neither is true.
        record.set_is_win(left == match.left_won());
        record.set_reward_flag(record.is_win() && match.paid());
        describe(*record.mutable_target(), world, left ? match.right() : match.left());
    }
    // Null when the cup is finished or not drawn yet. A player still in sees the time of that
    // round; anybody else sees the next draw, if signed up for it.
    const Round* next = roundOf(cup.still_in_size());
    if (next && std::ranges::count(cup.still_in(), role.username()))
        page.set_next_battle_time(timeOn(world, cup.day(), next->at));
    else if (isSignedUp(role))
        page.set_next_battle_time(timeOn(world, nextDrawDay(world), DRAW));
}

void listFinals(Page& page, World& world) {
    for (const Cup::Match& match : cupSoFar(world).matches()) {
        if (match.players() > FINALISTS) continue;
        // The fights are stored round by round, so a change in the number of players starts a new
        // group. The finished page has groups of 4, 2 and 1 pairs.
        if (page.finals().empty() || page.finals().rbegin()->rank() != match.players())
            page.add_finals()->set_rank(match.players());
        Page::Pair& pair = *page.mutable_finals()->rbegin()->add_pairs();
        describe(*pair.mutable_left(), world, match.left());
        describe(*pair.mutable_right(), world, match.right());
        pair.set_result(match.left_won() ? 1 : 2);
        pair.set_battle_id(match.id());
    }
}

Page getPage(const Role& role, const pb::ArenaPageReq& req) {
    const auto part = game::CupPart(req.page());
    Page page;
    page.set_has_registed(isSignedUp(role));
    if (part == game::CupPart::LAST_CUP) listBestFour(*page.mutable_rank(), role.world);
    if (part == game::CupPart::OWN_FIGHTS) listOwnFights(*page.mutable_battle(), role);
    if (part == game::CupPart::FINALS) listFinals(page, role.world);
    return page;
}

// ---- What the player does

pb::ArenaRegistResp signUp(Role& role, const pb::ArenaRegistReq&) {
    World& world = role.world;
    playForRealPlayers(world);  // the new entry takes the place of one for today's draw
    // Signing up twice passes even when the field is full, because it merely writes the same day
    // again.
    require(isSignedUp(role) || signedUp(world, nextDrawDay(world)).size() < FIELD,
            "The next cup is full.");
    (*world.state<saved::CupEntries>().mutable_days())[role.username()] = nextDrawDay(world);
    return {};
}

pb::ArenaRewardResp claim(Role& role, const pb::ArenaRewardReq& req) {
    // A battle_id of 0 collects every unpaid victory at once, as collectRounds takes it for all
    // fights.
    const int64_t rounds = collectRounds(role, req.battle_id());
    require(rounds > 0, "There is nothing to claim.");
    pb::ArenaRewardResp resp;
    Trade(role, resp).give(purseFor(rounds));
    return resp;
}

pb::ArenaViewResp watch(const Role& role, const pb::ArenaViewReq& req) {
    // Also looks at the stored cup directly, so yesterday's fights can be watched until a new draw
    // replaces them.
    const auto& matches = std::as_const(role.world).state<Cup>().matches();
    const auto match = std::ranges::find(matches, req.battle_id(), &Cup::Match::id);
    require(match != matches.end() && match->has_rcd(), "That fight is forgotten.");
    pb::ArenaViewResp resp;
    resp.mutable_rcd()->ParseFromString(match->rcd());
    return resp;
}

const Answers cupAnswers{
    {"pvp.getCupData", getPage},
    {"pvp.registCup", signUp},
    {"pvp.getCupReward", claim},
    {"pvp.getCupRcd", watch},
};

// One call at the time of each round keeps a cup with real players going even when nobody looks.
// The purses go out at midnight, after the last round and before the next draw wipes the fights.
const Hooks cupHooks{
    Daily{ROUNDS[0].at, playForRealPlayers}, Daily{ROUNDS[1].at, playForRealPlayers},
    Daily{ROUNDS[2].at, playForRealPlayers}, Daily{ROUNDS[3].at, playForRealPlayers},
    Daily{ROUNDS[4].at, playForRealPlayers}, Daily{MIDNIGHT, mailPurses},
};

}  // namespace

}  // namespace server
