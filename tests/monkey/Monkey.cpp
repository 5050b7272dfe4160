/*
 * Plays the client at random against a server in the same process, until the planned game time is
 * over or something wrong turns up. Each turn of the loop in TestBody() may start or end a trouble
 * on the server, does one deed of the player, then checks that touches still land and that the
 * client's records agree with the server's. Choices are drawn from whim_, so a seed repeats them
 * as long as the game behaves alike. Deeds go into a short trail, which find() prints with a
 * failure.
 */
#include "monkey/Monkey.h"

#include <cstdio>

#include "app/BuildConfig.h"
#include "app/config/Function.h"
#include "app/events/LoginEvents.h"
#include "app/events/ScreenEvents.h"
#include "app/manager/LayerManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/battle/Options.h"
#include "app/module/login/Options.h"
#include "app/module/town/main/Options.h"
#include "app/services/login/CenterServer.h"
#include "app/services/town/MainService.h"
#include "app/start/Services.h"
#include "engine/base/BackgroundWork.h"
#include "engine/base/Log.h"
#include "engine/debug/Fingers.h"
#include "engine/debug/Screenshot.h"
#include "engine/scene/Director.h"
#include "engine/scene/TextInput.h"
#include "engine/scene/Touches.h"
#include "monkey/Holdings.h"
#include "monkey/Lies.h"
#include "monkey/Life.h"
#include "net/Nets.h"
#include "proto/server_activity.pb.h"
#include "server/centre/CentreServer.h"
#include "server/game/GameServer.h"
#include "server/game/roles/RaisedRoles.h"

using namespace engine;

namespace {

// In seconds.
constexpr double LOGIN_AT_MOST = 60;
constexpr double DEAF_AT_MOST = 60;
constexpr double FIGHT_AT_MOST = 600;  ///< also one that is only watched
constexpr double SAME_SCREENS_AT_MOST = 900;
constexpr double HOLDINGS_LAG_AT_MOST = 12;

constexpr size_t TRAIL = 30;

/// Shortly before what happens only at its hour.
const std::string MOMENTS[] = {
    "2026-05-06 18:50",  // group battles, a guild's war, the cup's final
    "2026-05-07 11:50",  // the world boss, the cup's draw, a guild's war
    "2026-05-08 20:45",  // a guild's war, group battles
    "2026-05-10 18:40",  // the influence war's end
    "2026-05-11 08:00",  // its next sign-up
};
constexpr int DAYS_WITH_ACTIVITIES = 60;  ///< of the server's life

const std::string WORDS[] = {"Ann",
                             "Lantern Folk",
                             "hello there",
                             "7",
                             "0",
                             "-1",
                             "99999999999999999999",
                             " ",
                             "灯笼群岛",
                             "Zoë 🏮",
                             "%s%d%n {1} {0}",
                             "<font color=#ff0000>red",
                             "[img=../../x.png]",
                             "\"'\\ ../",
                             std::string(300, 'W')};

// 75.5 becomes "1:15.50" and 63.2 becomes "1:03.20": whole minutes, then the rest padded to five
// characters.
std::string clockOf(double seconds) {
    char text[32];
    std::snprintf(text, sizeof text, "%d:%05.2f", int(seconds) / 60, std::fmod(seconds, 60));
    return text;
}

std::string placeOf(Vec2 point) {
    return std::to_string(int(point.x)) + ", " + std::to_string(int(point.y));
}

}  // namespace

// whim_ takes its seed from plan_, and curiosity_ is built on whim_, so the header must go on
// declaring them in this order.
Monkey::Monkey(Plan plan, std::set<std::string>& reached)
    : plan_(std::move(plan)), reached_(reached), firstFrame_(director().frameCount()) {
    if (!plan_.edition.empty()) {
        services.reset();
        phone_.emplace(plan_.edition);
        game::build.SHOW_DREAM = false;  // a phone would look for the film
        services = std::make_unique<game::Services>();
        ixo.centerServer->SDK_URL = centre.address() + "sdk/";
    }
    // TestBody() makes no trouble for a boasting server, so its tampering has to be put in place
    // here.
    if (plan_.server == Server::BOASTING) calmDown();
    // A client that is lied to may well warn.
    setLogHook([this](engine::LogLevel level, std::string_view tag, std::string_view text) {
        if (level == engine::LogLevel::Error || (level == engine::LogLevel::Warning && honest()))
            find("[" + std::string(tag) + "] " + std::string(text));
    });
    listeners_.emplace(*ixo.evt);
    listeners_->add(game::CONTROLLER_DID_PUSH, [this](const game::ScreenChange& change) {
        const std::string name(change.screen.row().name);
        reached_.insert(name);
        // A loading screen counts as reached but doesn't renew the clocks, so checkTouches() can
        // still find a game that hangs in one.
        if (name.ends_with("Loading")) return;
        did("  opens " + name);
        curiosity_.screenOpened();
        lastTouch_ = lastScreenChange_ = now();
    });
    // A login makes the records comparable again, unless replies are being lost at that very time.
    listeners_->add(game::LOGIN_DATA,
                    [this](const game::LoginData&) { replyLost_ = losingReplies_; });
    listeners_->add(game::LOGIN_CREATE_SUCCESS, [this] { bringUp(); });
}

// The hook and the listeners hold a pointer to this monkey. The hook goes first, so nothing logged
// while the services end becomes a finding.
Monkey::~Monkey() {
    setLogHook({});
    listeners_.reset();
    services.reset();
}

void Monkey::TestBody() {
    // First, since a crash leaves no time for it.
    std::printf("To repeat this run: %s\n", plan_.command.c_str());
    std::fflush(stdout);
    server.tutorial = !plan_.rich;  // who has everything knows the way
    if (plan_.rich) chooseTime();
    if (phone_) {
        ixo.game->openScene(game::login::LOGIN);
    } else {
        enter();
        goToTown();
    }
    // Ignored findings never enter findings_, so they don't end the run either.
    while (now() < 60 * plan_.minutes && (findings_.empty() || plan_.goOn)) {
        // Outside the login the limit is drawn anew on each turn, so the last draw before its
        // screens appear counts: one time in five she may stay for 60 seconds, otherwise comeIn()
        // follows on the next turn. With a phone she has to find her own way in.
        if (!ixo.game->inScene(game::login::LOGIN))
            loginEnds_ = now() + (whim_.oneIn(5) ? LOGIN_AT_MOST : 0);
        else if (now() > loginEnds_ && !phone_)
            comeIn();
        if (plan_.server == Server::ROUGH || plan_.server == Server::LYING) makeTrouble();
        act();
        checkTouches();
        checkHoldings();
    }
    frames();  // for the picture of a last finding
}

double Monkey::now() const { return double(director().frameCount() - firstFrame_) * FRAME; }

void Monkey::did(const std::string& deed) {
    trail_.push_back(clockOf(now()) + " " + deed);
    if (plan_.trace) std::fprintf(stderr, "%s\n", trail_.back().c_str());
    if (trail_.size() > TRAIL) trail_.pop_front();
}

void Monkey::find(const std::string& finding) {
    const auto meant = [&](const std::string& words) {
        return finding.find(words) != finding.npos;
    };
    if (std::ranges::any_of(plan_.ignored, meant) || !findings_.insert(finding).second) return;
    std::string trail;
    for (const std::string& deed : trail_) trail += "\n  " + deed;
    ADD_FAILURE() << finding << "\nafter" << trail << "\nin " << ixo.game->currentSceneName()
                  << " with\n"
                  << ixo.layers->debug();
    // Put off, because the log hook can bring a finding in the middle of a frame's work.
    if (findings_.size() == 1) deliverLater([file = plan_.picture] { debug::screenshot(file); });
}

// ---- the player --------------------------------------------------------------------------------

void Monkey::chooseTime() {
    skipTo(whim_.anyOf(MOMENTS));
    // 0 to 59 days, reckoned back from the moment just skipped to: a draw of 10 gives a server
    // that opened ten days before it.
    const int64_t age = int64_t(whim_.below(DAYS_WITH_ACTIVITIES)) * server::DAY;
    server.state<saved::ActivityCalendar>().set_opened(server.now() - age);
}

/// Past the login's screens, before they take up too much of the run.
void Monkey::comeIn() {
    did("logs in as Ann");
    // A refusal or a lost reply left over from the last trouble could stop the login.
    calmDown();
    nets.socket.clearQueue();
    ixo.game->openScene(game::town::MAIN_EMPTY);
    enterAgain();
    goToTown();
}

void Monkey::goToTown() {
    ixo.center->onLogin([] {
        ixo.ms->setChapter();
        game::preloadMain();
    });
    settle();
}

/// Each new role of hers, before it is chosen.
void Monkey::bringUp() {
    for (server::Role* const role : server.roles()) {
        // Roles that already have the level are passed over, so a later creation doesn't raise or
        // enrich an earlier role again.
        if (role->madeUp() || role->level() >= plan_.level) continue;
        server::raise(*role, plan_.level);
        if (!plan_.rich) continue;
        server::enrich(*role);
        beginLife(*role, whim_);
    }
}

// Branches are tried in turn, and each draws its chance only if those before it were passed by.
// Touches aimed at a chosen target renew lastTouch_; the blind drags and taps at the end don't, so
// a game that offers no target in time is reported by checkTouches().
void Monkey::act() {
    const bool idleInTown = ixo.game->inScene(game::town::MAIN) && ixo.layers->uiLocks() == 0 &&
                            ixo.layers->uiLayer->order().size() == 1 && ixo.center->inGame;
    // Put off for as long as she idles in town, so the 20 to 120 seconds run from when she leaves
    // it.
    if (idleInTown) wandersUntil_ = now() + whim_.between(20, 120);
    const bool leaves = curiosity_.bored() || now() > wandersUntil_;
    if (!plan_.start.empty() && idleInTown && whim_.oneIn(2)) {
        // A first digit marks a function's id; anything else is taken for a screen's name.
        std::isdigit(plan_.start[0]) ? ixo.game->openUIWithId(std::stoll(plan_.start))
                                     : ixo.game->openUI(plan_.start);
    } else if (plan_.rich && idleInTown && whim_.oneIn(3)) {
        followLink();
    } else if (guideAsks() && whim_.oneIn(3)) {
        did("follows the hand");
        lastTouch_ = now();
        fingers::tap(light().rect().centre());
    } else if (leaves ? !whim_.oneIn(3) : whim_.oneIn(25)) {
        did("presses back");
        fingers::key(Key::Back);
    } else if (const NodePtr node = whim_.oneIn(8) ? nullptr : curiosity_.choose()) {
        lastTouch_ = now();
        handle(*node);
    } else if (const Vec2 point = anywhere(); whim_.oneIn(3)) {
        did("drags from " + placeOf(point));
        fingers::drag(point, anywhere(), whim_.between(0.05, 0.6));
    } else {
        did("taps at " + placeOf(point));
        fingers::tap(point);
    }
    // Often too soon for a reply or a transition; now and then long enough for anything to end.
    wait(TimeSpan(whim_.oneIn(4) ? whim_.between(0, 0.2) : whim_.oneIn(12) ? 4 : 0.5));
}

/// To one of the game's functions, as from a thing that can be had there; each has its turn.
void Monkey::followLink() {
    if (links_.empty()) {
        // Each id goes in at a random place, which shuffles the list as it grows. The + 1 allows
        // the end as a place and keeps below() from dividing by zero for the first id.
        for (const game::FunctionRow& function : ixo.data->all<game::FunctionRow>())
            links_.insert(links_.begin() + int64_t(whim_.below(links_.size() + 1)), function.ID);
    }
    const int64_t function = links_.back();
    links_.pop_back();
    did("follows a link to " + std::to_string(function));
    ixo.game->openUIWithId(function);
}

void Monkey::handle(const Node& node) {
    const std::string name = node.path();
    const Vec2 point = fingers::Spot(node).point;
    if (node.scrolls() ? !whim_.oneIn(4) : whim_.oneIn(30)) {
        did("drags " + name);
        return fingers::drag(point, anywhere(), whim_.between(0.05, 0.6));
    }
    if (whim_.oneIn(15)) {
        did("holds " + name);
        return fingers::hold(point, whim_.between(0.3, 2.5));
    }
    did("taps " + name);
    fingers::tap(point);
    if (textInput::active()) return write(node);
    if (!whim_.oneIn(8)) return;
    // 0 to 13 frames, so the second tap can fall into a transition that the first one set off, and
    // hits whatever lies at the point by then.
    frames(int(whim_.below(14)));
    did("taps there again");
    fingers::tap(point);
}

void Monkey::write(const Node& field) {
    const std::string& words = whim_.anyOf(WORDS);
    did("types " + words.substr(0, 30));
    // Three times in four the old text is erased first; otherwise the words are added to it.
    if (!whim_.oneIn(4))
        for (size_t left = fingers::words(field).size(); left > 0; --left) textInput::erased();
    fingers::type(words);
    fingers::key(Key::Enter);
}

Vec2 Monkey::anywhere() {
    const Size screen = director().screen();
    return {whim_.between(0, screen.width), whim_.between(0, screen.height)};
}

// ---- the server --------------------------------------------------------------------------------

server::Role* Monkey::playing() const { return server.findRole(player().username); }

void Monkey::makeTrouble() {
    // A trouble lasts 15 seconds at most and the next is at least 20 away, so each is calmed here
    // before another begins.
    if (troubleEnds_ > 0 && now() > troubleEnds_) calmDown();
    if (now() < nextTrouble_) return;
    // nextTrouble_ is 0 on the first call, which only sets a time, 20 to 70 seconds ahead.
    if (std::exchange(nextTrouble_, now() + whim_.between(20, 70)) == 0) return;

    // A rough server draws 0 to 15: five chances each for refusing and delaying, two each for
    // losing replies and cutting the line, one each for the turn of the day and the kick. A lying
    // one draws up to 39, and 16 to 39, three in five, are lies.
    const size_t choice = whim_.below(plan_.server == Server::LYING ? 40 : 16);
    if (choice < 5) {
        troubleEveryReply("refuses", [&](const auto& keyword) { refuse(keyword); });
    } else if (choice < 10) {
        const TimeSpan time(whim_.between(0.3, 6));
        troubleEveryReply("delays", [&](const auto& keyword) { delay(keyword, time); });
    } else if (choice < 12) {
        // losingReplies_ ends with the trouble, replyLost_ only at a login, since results that
        // never arrived leave the records behind until then.
        losingReplies_ = replyLost_ = true;
        troubleEveryReply("loses replies", [&](const auto& keyword) { neverAnswer(keyword); });
    } else if (choice < 14) {
        did("SERVER cuts the line");
        cutLine();
    } else if (choice == 14) {
        turnTheDay();
    } else if (choice == 15) {
        did("SERVER kicks her out");
        if (server::Role* const role = playing()) server::Session(server).makeWayFor(*role);
    } else {
        troubleEnds_ = now() + 15;
        // Stays in place after this function returns, until calmDown() takes it off.
        server.tamper = [this](const game::Protocol& protocol, std::string& payload) {
            const std::string told = lie(protocol, payload, whim_);
            if (!told.empty())
                did("SERVER answers " + std::string(protocol.keyword) + " with" + told);
        };
    }
}

void Monkey::troubleEveryReply(const std::string& what,
                               const std::function<void(const std::string&)>& trouble) {
    did("SERVER " + what);
    for (const game::Protocol& protocol : game::allProtocols()) trouble(protocol.keyword);
    troubleEnds_ = now() + whim_.between(3, 12);
}

/// As when the phone has lain on the table.
void Monkey::turnTheDay() {
    // From 24 hours on, a midnight is surely passed. The trail shows whole hours only: 1.5 is told
    // as 1 but skips 5400 seconds.
    const double hours = whim_.between(1, 30);
    did("SERVER goes on by " + std::to_string(int(hours)) + " hours");
    director().setActive(false);
    timers::skip(3600 * hours);
    director().setActive(true);
}

void Monkey::calmDown() {
    did("SERVER is well");
    mend();
    // Boasting is no passing trouble: that server gets its tampering back at once, while a lying
    // one tells the truth again.
    server.tamper = nullptr;
    if (plan_.server == Server::BOASTING)
        server.tamper = [this](const game::Protocol& protocol, std::string& payload) {
            boast(protocol, payload, whim_);
        };
    troubleEnds_ = 0;
    losingReplies_ = false;
}

// ---- what must hold ----------------------------------------------------------------------------

void Monkey::checkTouches() {
    const bool fighting = ixo.game->inScene(game::battle::BATTLE);
    const bool deaf = now() - lastTouch_ > (fighting ? FIGHT_AT_MOST : DEAF_AT_MOST);
    if (!deaf && now() - lastScreenChange_ <= SAME_SCREENS_AT_MOST) return;
    const auto takers = touches::reached(director().centre());
    find(!deaf            ? "Nothing leads away from these screens."
         : takers.empty() ? "The game takes no touch."
                          : "The game takes no touch but that of " + takers.back()->path());
    // Both clocks start again and she is logged out, so that a run that goes on gets away from the
    // dead end instead of finding it on each turn.
    lastTouch_ = lastScreenChange_ = now();
    ixo.center->logout(true, false);
    frames(2);
}

/// A fight's price and prize reach the records with its result.
void Monkey::checkHoldings() {
    const server::Role* const role = playing();
    const bool comparable = honest() && !replyLost_ && role && role->online() &&
                            ixo.center->inGame && !nets.socket.busying() &&
                            !ixo.game->inScene(game::battle::BATTLE);
    // Without a new request since the last agreement there is nothing to compare. Meanwhile
    // holdingsAgreed_ follows the clock, so the lag counts from the last turn that gave no ground
    // for comparing.
    if (!comparable || askedAtAgreement_ == server.asked.size()) {
        holdingsAgreed_ = now();
        return;
    }
    // With that last turn at 100 seconds, the first look comes at 102, and a difference that stays
    // is a finding from 112 on.
    if (now() - holdingsAgreed_ < 2) return;
    const std::string difference = differingHoldings(*role);
    if (!difference.empty()) {
        if (now() - holdingsAgreed_ < HOLDINGS_LAG_AT_MOST) return;
        find("The holdings differ:" + difference);
        // The same difference would show on the following turns too; this stops the comparison
        // until the next login.
        replyLost_ = true;
    }
    holdingsAgreed_ = now();
    askedAtAgreement_ = server.asked.size();
}
