// The influence war's week: who takes part, and what happens as its hours go by.
#include <algorithm>
#include <utility>

#include "app/config/influence/InfluenceRules.h"
#include "app/config/influence/Influence_Mine.h"
#include "app/config/influence/Influence_Reward.h"
#include "server/game/Hooks.h"
#include "server/game/heroes/Formations.h"
#include "server/game/influence/InfluenceWar.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

using game::BASES_AT_WAR;
using game::BASES_OF_A_FACTION;
using game::FACTIONS_AT_WAR;
using game::Influence_MineRow;
using game::MINES_OF_A_KIND;

// The first two are values of the mine table's Type column.
constexpr int WORLD_MINE_ROW = 1, FIELD_MINE_ROW = 2, RULES_OF_DAYS = 4;
// An hour has to be a whole number of steps, otherwise playUntil would miss the full hours and
// days it tests for.
constexpr int64_t STEP = HOUR / game::OUTPUTS_PER_HOUR, BOX_EVERY = 8 * HOUR;
constexpr int64_t FINAL_MAIL = 19;

/// Tuesday's first moment, in the week that has begun with the last sign-up.
int64_t startOfWar(const World& world) {
    // Makes the week change on Monday at 5:00 local time. At 4:00, adding 19 hours and taking off
    // a day gives Sunday 23:00, so last week's Tuesday still counts. At 5:00 the result is Monday
    // 0:00, and this week's Tuesday takes over.
    constexpr int64_t SIGN_UP_BEFORE = 19 * HOUR;
    const int64_t timezone = world.clock.timezone();
    const int64_t soon = world.now() + timezone + SIGN_UP_BEFORE;
    return game::weekStart(soon - DAY) + DAY - timezone;
}

int64_t endOfWar(const World& world, int64_t start) {
    // warPhaseAt reckons in local time, so the timezone is added on the way in and taken off its
    // answer.
    return game::warPhaseAt(start + world.clock.timezone()).end - world.clock.timezone();
}

const saved::InfluenceWar& keptOf(const World& world) { return world.state<saved::InfluenceWar>(); }

// The prizes go out also when nobody looks.
const Hooks influenceHooks{
    Weekly{Weekday::SUNDAY, 19 * HOUR, [](World& world) { InfluenceWar::of(world); }}};

}  // namespace

game::WarPhase influencePhase(const World& world) {
    game::WarPhase phase = game::warPhaseAt(world.now() + world.clock.timezone());
    phase.end -= world.clock.timezone();
    return phase;
}

// ---- Who takes part

bool isEnlisted(const Role& role) {
    const saved::InfluenceWar& kept = keptOf(role.world);
    // The list stays until somebody signs up for a later war, so the start must match or last
    // week's players would still count.
    return kept.start() == startOfWar(role.world) &&
           std::ranges::count(kept.signed_up(), role.username()) > 0;
}

void enlist(Role& role) {
    saved::InfluenceWar& kept = role.world.state<saved::InfluenceWar>();
    // The first sign-up of a new week wipes the old war. A week without any keeps the old start,
    // and InfluenceWar::of then finds no war.
    if (kept.start() != startOfWar(role.world)) kept.Clear();
    require(!isEnlisted(role), "You have already signed up.");
    require(kept.signed_up_size() < BASES_AT_WAR && kept.members().empty(),
            "All places in this war are taken.");
    kept.set_start(startOfWar(role.world));
    kept.add_signed_up(role.username());
    // Fights from his earlier war are dropped from his battle log.
    role.state<saved::InfluenceFights>().Clear();
}

// The war only moves when somebody asks for it: the first call after the start sets it up, and
// each call plays the steps missed since the last.
std::optional<InfluenceWar> InfluenceWar::of(World& world) {
    const int64_t start = keptOf(world).start();
    if (start != startOfWar(world) || world.now() < start) return std::nullopt;
    InfluenceWar war(world);
    if (war.kept.members().empty()) war.begin();
    war.playUntil(std::min(world.now(), endOfWar(world, start)));
    // The replay leaves now_ at its last step; what the caller does next happens at the real time.
    war.now_ = world.now();
    return war;
}

void InfluenceWar::begin() {
    // The war begins at its planned start, however late the first call comes, and the hours since
    // then are played afterwards.
    now_ = kept.start();
    kept.set_played_until(now_);
    seat();
    for (int i = 0; i < FACTIONS_AT_WAR; ++i) kept.add_factions();
    for (const Influence_MineRow& row : world_.tables.all<Influence_MineRow>())
        if (row.Type == WORLD_MINE_ROW) kept.add_world_mines()->set_id(row.Mine_ID);
    for (int pos = 1; pos <= MINES_OF_A_KIND; ++pos) kept.add_field_mines()->set_pos(pos);
    // Needs the factions for their lowest level and the empty field mines, whose end time of 0
    // makes them all due.
    renewMines();
    beginDay();
}

/// The players are dealt out to the factions in turn, beginning with another one each week.
void InfluenceWar::seat() {
    std::vector<std::string> players(kept.signed_up().begin(), kept.signed_up().end());
    // There is a first player, because only a sign-up sets the war's start. Free places go to the
    // roles whose power is closest to his.
    const int64_t power = formationOf(std::as_const(world_.role(players[0]))).power();
    std::vector<Role*> others = world_.population();
    std::ranges::stable_sort(others, {}, [power](const Role* other) {
        return std::abs(formationOf(*other).power() - power);
    });
    for (size_t i = 0; players.size() < BASES_AT_WAR; ++i)
        players.push_back(others.at(i)->username());

    for (int pos = 1; pos <= BASES_AT_WAR; ++pos) {
        Member& member = *kept.add_members();
        const int side = (pos - 1) / BASES_OF_A_FACTION, row = (pos - 1) % BASES_OF_A_FACTION;
        member.set_pos(pos);
        member.set_faction(side + 1);
        // With 3 factions and an id of 4, the first row gives faction 1 player 1, faction 2 player
        // 2 and faction 3 player 0, counted from 0. The next row does the same with players 3 to
        // 5.
        member.set_username(
            players[size_t(row * FACTIONS_AT_WAR + (side + id()) % FACTIONS_AT_WAR)]);
    }
}

// ---- The hours

void InfluenceWar::playUntil(int64_t time) {
    const int64_t end = endOfWar(world_, kept.start());
    // Only whole steps are played and the rest waits: with steps of 10 minutes, a call at 12:25
    // after 12:00 plays 12:10 and 12:20.
    while (kept.played_until() + STEP <= time) {
        now_ = kept.played_until() + STEP;
        kept.set_played_until(now_);
        const int64_t since = now_ - kept.start();
        // Comes before the mines are renewed, so the holder still gets the output of a mine's last
        // step.
        dig();
        // Happens once: played_until has reached the end, and no later call is given a time beyond
        // it. The prizes are thus not sent twice.
        if (now_ == end) return finish();
        if (since % DAY == 0) beginDay();
        if (since % HOUR != 0) continue;
        renewMines();
        for (Member& member : *kept.mutable_members())
            if (roleOf(member).madeUp()) playMadeUp(member, since / HOUR);
    }
}

void InfluenceWar::beginDay() {
    // The four rules take turns, shifted by the war's id: with id 6 the third day has 1 + (6 + 2)
    // % 4 = 1, the fourth day 2.
    const int rule = 1 + int((id() + (now_ - kept.start()) / DAY) % RULES_OF_DAYS);
    kept.set_rule_of_the_day(rule);
    log(rule, {world_.tables.get<game::Influence_WorldRow>(rule).Num});
    for (Member& member : *kept.mutable_members()) {
        member.clear_attacks();
        member.clear_attacks_bought();
        member.clear_points_used();
    }
}

void InfluenceWar::dig() {
    for (Member& member : *kept.mutable_members())
        addOre(member, outputOf(member) / game::OUTPUTS_PER_HOUR);
    // Every eighth hour from the start, each mine that somebody holds yields a box.
    if ((now_ - kept.start()) % BOX_EVERY != 0) return;
    for (const pb::IFMine* mine : mines())
        if (mine->has_username()) addBox(int(mine->index()), mine->id());
}

/// Each place in the field has every third mine of the table, in turn, as far as all may attack it.
void InfluenceWar::renewMines() {
    const int level = std::ranges::min(kept.factions(), {}, &Faction::level).level();
    std::vector<const Influence_MineRow*> rows;
    for (const Influence_MineRow& row : world_.tables.all<Influence_MineRow>())
        if (row.Type == FIELD_MINE_ROW &&
            (rows.size() < MINES_OF_A_KIND || row.Influence_lv <= level))
            rows.push_back(&row);
    for (pb::IFMine& mine : *kept.mutable_field_mines()) {
        if (mine.end_time() > now_) continue;
        const auto last = std::ranges::find(rows, mine.id(), &Influence_MineRow::Mine_ID);
        // With three places and seven rows, place 1 goes through rows 1, 4 and 7 and then starts
        // again at 1. A new place has no mine yet, isn't found and takes its own starting row.
        // Places never share a row.
        const Influence_MineRow& next = rows.end() - last > MINES_OF_A_KIND
                                            ? *last[MINES_OF_A_KIND]
                                            : *rows.at(size_t(mine.pos() - 1));
        mine.set_id(next.Mine_ID);
        mine.set_end_time(now_ + next.Time * HOUR);
        mine.clear_username();
        mine.clear_index();
    }
}

/// He keeps a timetable that his place sets. The last mine of each kind he leaves to its guard.
void InfluenceWar::playMadeUp(Member& member, int64_t hour) {
    constexpr int DONATES_EVERY = 7, DIGS_EVERY = 8, MINES_EVERY = 5, PLUNDERS_EVERY = 12;
    constexpr int SMALL_GIFT = 1, MIDDLE_GIFT = 2, GENEROUS_EVERY = 6 * DONATES_EVERY;
    // Adding the place spreads the made-up members over the hours, so they don't all act at once.
    const int64_t turn = hour + member.pos();
    const std::vector<pb::IFMine*> all = mines();
    const bool holds = std::ranges::count(all, member.username(), &pb::IFMine::username) > 0;
    // Every 42nd turn is also a donating turn, so the larger gift takes the place of a small one.
    const int gift = holds && turn % GENEROUS_EVERY == 0 ? MIDDLE_GIFT : SMALL_GIFT;
    if (turn % DONATES_EVERY == 0 && mayDonate(member, gift)) donate(member, gift);

    const int64_t cleared = member.stages().empty() ? 0 : *member.stages().rbegin();
    const auto* stage =
        world_.tables.find<game::Stage_InfluenceRow>(game::nextTrackStage(world_.tables, cleared));
    // No fight is held here; enough power clears the stage. After the last stage there is no row
    // and nothing happens.
    if (turn % DIGS_EVERY == 0 && stage && stage->Basic_Power <= powerOf(member))
        member.add_stages(stage->Stage_ID);

    if (attacksLeft(member) <= 0) return;
    const size_t choice = size_t(turn / MINES_EVERY + member.pos()) % all.size();
    // Relies on mines() listing each kind in a block of MINES_OF_A_KIND.
    const bool spared =
        choice % MINES_OF_A_KIND == MINES_OF_A_KIND - 1 && !all[choice]->has_username();
    Member& victim =
        *kept.mutable_members(int((turn / PLUNDERS_EVERY * 4 + member.pos()) % BASES_AT_WAR));
    // At most one attack an hour, and plundering goes before mines.
    if (turn % PLUNDERS_EVERY == 0 && mayPlunder(member, victim))
        plunder(member, victim);
    else if (turn % MINES_EVERY == 0 && !holds && !spared && mayAttack(member, *all[choice]))
        attackMine(member, *all[choice]);
}

void InfluenceWar::finish() {
    const std::vector<int> order = standings();
    // Only players who signed up get mail, not the roles that filled the free places.
    for (const std::string& username : kept.signed_up()) {
        const Member& member = *find(username);
        if (member.given() == 0) continue;
        const game::Influence_RewardRow* band = nullptr;
        for (const auto& row : world_.tables.all<game::Influence_RewardRow>())
            if (!band || band->Donate < member.given()) band = &row;
        const int64_t rank = std::ranges::find(order, member.faction()) - order.begin() + 1;
        if (band)
            sendMail(world_.role(username),
                     {.tempid = FINAL_MAIL, .params = {rank}, .reward = band->Reward});
    }
}

}  // namespace server
