/*
 * Plays the vows as a chain of steps: two greetings, the groom's stage, the bride's stage, the
 * celebration. A step that has to wait leaves its successor in next_ and the condition in due_,
 * and a timer tests them once a second. A step whose time is already over calls the next at once,
 * which is how a late visitor catches up. Vows are read from the shared room, which may vanish
 * while the chain is running.
 */
#include "app/module/social/marriage/church/Ceremony.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/extension/ui/Markup.h"
#include "app/manager/GameManager.h"
#include "app/module/social/marriage/MarriageHelpers.h"
#include "engine/text/Label.h"
#include "net/Nets.h"
#include "proto/marriage.pb.h"

namespace game::marriage {

using namespace engine;

namespace {

constexpr WeddingRoom::Side BRIDE = WeddingRoom::BRIDE, GROOM = WeddingRoom::GROOM;
constexpr const char* HEARTS[] = {"hearts_1", "hearts_2"};

LocalTime now() { return ixo.time->nowtime(); }

}  // namespace

void Ceremony::start() {
    for (const char* name : {"bubble_bride", "bubble_groom", "banner", HEARTS[0], HEARTS[1]}) {
        church_.get(name).stopActions();
        church_.get(name).setVisible(false);
    }
    nextFrame("begin", [this] { begin(); });
}

// ---- the steps ---------------------------------------------------------------------------------

void Ceremony::begin() {
    constexpr int64_t LONGEST = 60;
    if (!record().room) return;
    const WeddingRoom& room = *record().room;
    const LocalTime start = room.start_time;
    // With a start at 1000, a visitor from 1060 on sees only the closing banner, as does anyone
    // who comes after both vows.
    if (now() - LONGEST >= start || (hasVowed(BRIDE) && hasVowed(GROOM)))
        return announce(ixo.text("marriage.ceremony_married"));

    // Copied, because the later steps need the names even if the room has been reset.
    bride_ = room.bride.snap.nickname;
    groom_ = room.groom.snap.nickname;
    ticks_ = every(1, [this] { tick(); });
    greet("marriage.ceremony_welcome", start + 5, [this, start] {
        greet("marriage.ceremony_be_seated", start + 10,
              [this, start] { turnTo(GROOM, start + 10); });
    });
}

void Ceremony::greet(TextName text, LocalTime until, Step next) {
    // Someone arriving 7 s after the start skips the welcome and sees the second text for the
    // remaining 3 s.
    if (now() >= until) return next();
    announce(ixo.text(text));
    waitUntil(until, std::move(next));
}

void Ceremony::turnTo(Side side, LocalTime from) {
    // The plan adds up the waits below: 5 + 2 s of banners, up to 10 s for the vow and 3 s of
    // hearts make 20; a vow already given saves the 10. If the groom has vowed and his stage began
    // at 1010, a visitor at 1025 passes on to the bride with her stage planned from 1020.
    const LocalTime plannedEnd = from + (hasVowed(side) ? 10 : 20);
    if (now() >= plannedEnd) return endStage(side, plannedEnd);
    announce(side == GROOM ? groom_ + ixo.text("marriage.ceremony_groom_vow")
                           : bride_ + ixo.text("marriage.ceremony_bride_vow"));
    waitUntil(now() + 5, [this, side] {
        announce(ixo.text(side == GROOM ? "marriage.ceremony_groom_answers"
                                        : "marriage.ceremony_bride_answers"));
        waitUntil(now() + 2, [this, side] { awaitVow(side); });
    });
}

void Ceremony::awaitVow(Side side) {
    if (hasVowed(side)) return seal(side);
    // For guests own_ is empty and equals neither side, so they are never asked.
    if (side == own_) ask();
    waitUntil(
        now() + 10, [this, side] { seal(side); },
        [this, side] { return hasVowed(side) || (side == own_ && vowTaken_); });
}

void Ceremony::seal(Side side) {
    // A question still open after the 10 s is withdrawn.
    closeQuestion();
    bubble(side).setVisible(true);
    playHearts();
    waitUntil(now() + 3, [this, side] { endStage(side, now()); });
}

void Ceremony::endStage(Side side, LocalTime end) {
    // Needed for visitors who skipped seal(), where the bubble is otherwise shown.
    bubble(side).setVisible(true);
    side == GROOM ? turnTo(BRIDE, end) : celebrate();
}

void Ceremony::celebrate() {
    // No step is waiting any more; what follows runs on timers of its own.
    stop(ticks_);
    const std::string wish =
        ixo.text("marriage.ceremony_blessing", ex::literal(groom_), ex::literal(bride_));
    for (const int second : {0, 1, 2})
        after(second, [this, wish, second] {
            ixo.game->showTip(wish);
            // The wish appears three times, the hearts at 0 and 2 s; the second round cuts off the
            // first, which lasts 3.1 s.
            if (second != 1) playHearts();
        });
    announce(ixo.text("marriage.ceremony_married"));
}

void Ceremony::waitUntil(LocalTime time, Step next, std::function<bool()> sooner) {
    // Only one step can wait at a time. An empty `sooner` must not be called, hence the test.
    due_ = [time, sooner = std::move(sooner)] { return now() >= time || (sooner && sooner()); };
    next_ = std::move(next);
}

void Ceremony::tick() {
    // next_ is emptied before the call, since the step usually sets a new next_ that clearing it
    // afterwards would wipe out.
    if (next_ && due_()) std::exchange(next_, {})();
}

// ---- what the player sees ----------------------------------------------------------------------

bool Ceremony::hasVowed(Side side) const { return record().room && record().room->hasVowed(side); }

void Ceremony::ask() {
    asking_ = true;
    ixo.game->showQes(ixo.text("common.quick_word"), ixo.text("marriage.ceremony_say_i_do"),
                      weakly(this,
                             [this](bool yes) {
                                 asking_ = false;
                                 if (!yes) return;
                                 // Guarded a second time, as the ceremony may also be gone by the
                                 // time the reply comes. After a "no" nothing is sent and the wait
                                 // runs out.
                                 const Step taken = weakly(this, [this] { vowTaken_ = true; });
                                 nets.ask(
                                     "marriage.declaration",
                                     [taken](const pb::WeddingVowsResp&) { taken(); }, QUIETLY);
                             }),
                      Asker::NOBODY);
}

void Ceremony::closeQuestion() {
    // After an answer the flag is down, so that this does not hide a question asked by someone
    // else.
    if (std::exchange(asking_, false)) ixo.game->hideQes();
}

void Ceremony::announce(const std::string& text) {
    Node& banner = church_.get("banner");
    banner.get<Label>("words").setText(text);
    banner.stopActions();
    banner.setVisible(true);
    banner.setOpacity(0);
    banner.run(act::fadeIn(0.1));
}

void Ceremony::playHearts() {
    for (const char* name : HEARTS) {
        Node& hearts = church_.get(name);
        hearts.stopActions();
        hearts.setOpacity(0);
        hearts.run(act::sequence(act::show(), act::fadeIn(0.1), act::delay(2), act::fadeOut(1),
                                 act::hide()));
    }
}

Node& Ceremony::bubble(Side side) const {
    return church_.get(side == GROOM ? "bubble_groom" : "bubble_bride");
}

}  // namespace game::marriage
