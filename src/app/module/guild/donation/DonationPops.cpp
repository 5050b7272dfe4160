/*
 * Holds three popups around an attribute: activating it, donating to it and announcing its new
 * level. The first two pay through contribute(), which puts the reply into the records before it
 * calls back, so the callbacks can read the new state from there. After a donation the bar runs
 * from the old level to the new one and opens the announcement on the way. The attribute comes
 * from the arguments of the screen, where null means the guild's own level.
 */
#include "app/module/guild/donation/DonationPops.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/guild/donation/Attributes.h"
#include "engine/ui/Bar.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

namespace {

// Shares the request's type field with the donation kinds, which start at 1.
constexpr int ACTIVATION = 0;

void openExchange() { ixo.game->openUI(GUILD_DONATION_EXCHANGE); }

GuildLevel levelIn(const pb::GroupUpgrade& message) {
    return {int(message.level()), message.exp()};
}

/// Calls back once the records have the reply.
void contribute(const GuildAttribute& attribute, int kind,
                std::function<void(const pb::ContributeResp&)> done) {
    pb::ContributeReq req;
    req.set_type(kind);
    req.set_target_type(attribute.id);
    const bool donation = kind != ACTIVATION;
    // The handler keeps a reference to the attribute, which therefore has to outlive the request.
    sendRequest("guild.contribute", req, {.rewards = donation},
                [&attribute, donation, done](const pb::ContributeResp& resp) {
                    RoleGuild known = membership();
                    // The known membership goes to the parser together with the reply. After a
                    // donation it goes with 0 donations left instead of the old number; an
                    // activation keeps the number.
                    if (donation) known.contribute_times = 0;
                    ixo.user->role.syncGroupData(parseGroupData(resp.role_group_data(), known));
                    // Must come before done(), as the donation screen reads the new level from the
                    // records to animate towards it.
                    if (resp.has_cur_data())
                        records().syncAttri(attribute.name, levelIn(resp.cur_data()));
                    done(resp);
                });
}

}  // namespace

// ---- Activating

void DonationActiveUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_exchange", openExchange);
    view().click("btn_active", [this] { activate(); });
}

// Also runs when the guild's data changes, so contribution bought on the exchange screen shows up
// here.
void DonationActiveUIController::init() {
    write(view(), "lab_name", nameOf(attribute()));
    write(view(), "lab_effect", effectOf(attribute(), 1));
    write(view(), "lab_cost", cost());
    write(view(), "lab_has", membership().contribution);
}

void DonationActiveUIController::onEnter() {
    ixo.evt->regist(this, GUILD_DATA_CHANGED, [this] { init(); });
}

const GuildAttribute& DonationActiveUIController::attribute() const {
    return orGuildLevel(arguments(GUILD_DONATION_ACTIVE).data);
}

// An inactive attribute is at level 0, so activating costs the experience from level 0 to 1. If
// there is no such step, the cost is 0.
int DonationActiveUIController::cost() const { return neededAfter(attribute(), 0).value_or(0); }

void DonationActiveUIController::activate() {
    if (animating()) return;
    // Too little contribution leads to the exchange screen, and no request is sent.
    if (membership().contribution < cost()) return openExchange();
    contribute(attribute(), ACTIVATION,
               weakly(this, [this](const pb::ContributeResp&) { close(); }));
}

// ---- Donating

void DonationDonateUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_exchange", openExchange);
    // The kind is the suffix of the label and the button, and goes into the request unchanged as
    // its type.
    for (int kind = 1; kind <= DONATION_KINDS; ++kind) {
        write(view(), formatText("lab_cost_{1}", kind), donationCost(*ixo.data, kind));
        view().click(formatText("btn_donate_{1}", kind), [this, kind] { donate(kind); });
    }
}

void DonationDonateUIController::init() {
    // A bar still running from before would keep redraw() from setting its percentage.
    view().get("bar").stopActions();
    redraw();
}

void DonationDonateUIController::onEnter() {
    for (const Event<>& event : {GUILD_DATA_CHANGED, GUILD_ATTRI_CHANGED})
        ixo.evt->regist(this, event, [this] { redraw(); });
}

const GuildAttribute& DonationDonateUIController::attribute() const {
    return orGuildLevel(arguments(GUILD_DONATION_DONATE).data);
}

// 30 experience of 120 needed give 25. More than is needed stays at 100, and so does the last
// level, which has no next one to divide by.
double DonationDonateUIController::percentOf(GuildLevel state) const {
    const auto needed = neededAfter(attribute(), state.level);
    return needed ? std::clamp(100.0 * double(state.exp) / *needed, 0.0, 100.0) : 100;
}

void DonationDonateUIController::redraw() {
    const GuildLevel state = stateOf(attribute());
    const auto needed = neededAfter(attribute(), state.level);
    write(
        view(), "lab_name",
        formatText("{1}.{2} {3}", ixo.text("common.level_word"), state.level, nameOf(attribute())));
    write(view(), "lab_now", ixo.text("guild.effect_now", effectOf(attribute(), state.level)));
    write(view(), "lab_nxt",
          needed ? ixo.text("guild.effect_next", effectOf(attribute(), state.level + 1)) : "");
    write(view(), "lab_exp",
          needed ? ixo.text("guild.number_of", state.exp, *needed) : std::to_string(state.exp));
    // A running bar is left alone, since an event during the animation would otherwise make it
    // jump to its end.
    if (Bar& bar = view().get<Bar>("bar"); !bar.runningActions()) bar.setPercent(percentOf(state));
    write(view(), "lab_has", membership().contribution);
    write(view(), "lab_times",
          ixo.text("guild.attribute_donations_left", membership().contribute_times,
                   membership().contribute_times_max));
}

void DonationDonateUIController::donate(int kind) {
    // Taken before the request, as the start of the animation in case the reply doesn't tell the
    // old level.
    const GuildLevel state = stateOf(attribute());
    const int cost = donationCost(*ixo.data, kind);
    // The checks go from the highest level over the contribution and the donations left to the
    // guild's level, and the first that fails decides what the player sees. Someone short of both
    // contribution and donations is sent to the exchange.
    if (!neededAfter(attribute(), state.level))
        return ixo.game->showTip(ixo.text("guild.building_at_highest_level"));
    if (membership().contribution < cost) return openExchange();
    if (membership().contribute_times <= 0)
        return ixo.game->showTip(ixo.text("guild.no_donations_left"));
    if (!isContributeable(*ixo.data, attribute(), state.level, state.exp, cost, summary().level))
        return ixo.game->showTip(ixo.text("guild.raise_guild_first"));
    contribute(attribute(), kind, weakly(this, [this, state](const pb::ContributeResp& resp) {
                   animate(resp.has_old_data() ? levelIn(resp.old_data()) : state,
                           stateOf(attribute()));
               }));
}

// From level 3 at 40 percent to level 5 at 25, the bar fills up in 0.6 seconds, runs once from 0
// to 100 in half a second, then from 0 to 25 in one second. The window pulses at both level
// changes, and the last pulse opens the announcement.
void DonationDonateUIController::animate(GuildLevel old, GuildLevel cur) {
    constexpr double SECONDS_A_PERCENT = 0.01;
    // However many levels a reply may claim.
    constexpr int MOST_ROUNDS = 10;
    Bar& bar = view().get<Bar>("bar");
    bar.stopActions();
    // A pulse that is cut off would leave the window enlarged, so its scale is set back as well.
    view().get("window").stopActions();
    view().get("window").setScale(1);
    const double from = percentOf(old), to = percentOf(cur);
    bar.setPercent(from);
    if (cur.level <= old.level) {
        // Without a new level the time depends on the target, not on the distance: reaching 50
        // takes half a second from wherever the bar starts.
        bar.run(act::progressTo(to * SECONDS_A_PERCENT, to).ease("sineOut"));
        return;
    }

    const auto announce = [this, old, cur] {
        ixo.game->openUI(GUILD_DONATION_LEVEL_UP, {&attribute(), old.level, cur.level});
    };
    // Puts the full bar back to 0, so that the next stretch fills it from the left again.
    const Action restart = act::call([&bar] { bar.setPercent(0); });
    std::vector<Action> steps{act::progressTo((100 - from) * SECONDS_A_PERCENT, 100).ease("in:2")};
    // Adds the levels that are passed through completely; the last stretch follows below. A gain
    // of 2 adds one round here, a gain of 50 adds 9.
    for (int round = std::min(cur.level - old.level, MOST_ROUNDS); round > 1; --round)
        steps.push_back(
            act::sequence(act::call([this] { pulse([] {}); }), restart, act::progressTo(0.5, 100)));
    steps.push_back(act::sequence(act::call([this, announce] { pulse(announce); }), restart,
                                  act::progressTo(1, to).ease("out:2")));
    bar.run(act::sequence(std::move(steps)));
}

// Runs on the window and not within the bar's sequence, so the bar goes on without waiting for it.
// The callback comes between growing and shrinking.
void DonationDonateUIController::pulse(std::function<void()> atPeak) {
    view().get("window").run(
        act::sequence(act::scaleTo(0.1, 1.01), act::call(std::move(atPeak)), act::scaleTo(0.1, 1)));
}

// ---- A new level

void DonationLevelUpUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
}

// Several levels gained at once are told as one step, from the old level straight to the current
// one, with the effects of these two.
void DonationLevelUpUIController::init() {
    const LevelUpOptions& news = arguments(GUILD_DONATION_LEVEL_UP);
    const GuildAttribute& attribute = orGuildLevel(news.data);
    common::showTitleLight(view().get("light"), {.text = ixo.text("guild.level_up")});
    write(view(), "lab_title", ixo.text("guild.building_has_grown", nameOf(attribute)));
    write(view(), "lab_lv_old", news.old);
    write(view(), "lab_lv_cur", news.cur);
    write(view(), "lab_des_old", effectOf(attribute, news.old));
    write(view(), "lab_des_cur", effectOf(attribute, news.cur));
}

}  // namespace game::guild
