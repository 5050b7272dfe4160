/*
 * Draws the territory's buildings, a queue of news lines and the revival animation. Each redraw
 * goes from the life of a field's gate to a state, and the animation changes only when that state
 * does. News lines follow one another through the callback at the end of each tip, and the revival
 * clears its own flag in the same way. Both chains live on nodes that are removed when the view is
 * left, so their state is reset there too.
 */
#include "app/module/guild/war/Grounds.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichText.h"
#include "app/module/common/controls/NewsLine.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/guild/war/Combatant.h"
#include "engine/base/Random.h"
#include "engine/scene/Director.h"

namespace game::guild {

using namespace engine;

namespace {

/// The buildings begin at one of so many frames, so that they don't move in step.
constexpr int START_FRAMES = 45;
constexpr double TIP_FONT = 20;

constexpr const char* EFFECTS = "View/Guild/pvp";

}  // namespace

Grounds::Grounds(std::function<void(PvpField)> tapped)
    : View("View/Guild/pvp/PvpGrounds.csb", director().screen()) {
    for (const Place& place : PLACES) {
        Node& site = get(place.name);
        site.get<Label>("name").setText(ixo.text(pvpFieldName(place.field)));
        clicks().setClick(site.get("btn"), [tapped, field = place.field] { tapped(field); });
    }
}

void Grounds::left() {
    View::left();
    get("timer").removeChildren();
    // With the flag left set, playRevival would do nothing from then on. With lines left in the
    // queue, showTip would append to them and never start the chain.
    reviving_ = false;
    get("tips").removeChildren();
    tipsQueue_.clear();
}

// ---- Buildings

void Grounds::show(const GuildTerritory& land) {
    for (const Place& place : PLACES) {
        get(place.name).get("here").setVisible(place.field == land.field);
        // The cemetery is skipped: it gets neither a life bar nor an entry in states_.
        if (place.field != PvpField::REVIVE)
            setBuildingHpPercent(place, hpPercent(land.gates(place.field)));
    }
}

void Grounds::setBuildingHpPercent(const Place& place, double percent) {
    ex::set(get(place.name).get("hp"), op().percent(percent));
    // Anything above zero still counts as whole: 0.5 percent is NORMAL, 0 is DESTROY.
    setBuildingState(place, percent > 0 ? State::NORMAL : State::DESTROY);
}

void Grounds::setBuildingState(const Place& place, State state) {
    // Without this each redraw would restart the animation at a random frame. The contains test
    // must come first, since operator[] would insert NORMAL and a whole building would never get
    // its first animation.
    if (states_.contains(place.field) && states_[place.field] == state) return;
    states_[place.field] = state;
    const bool whole = state == State::NORMAL;
    Node& building = get(place.name).get("building");
    building.setTreeEffect(whole ? std::nullopt : std::optional(Effect::Grey));
    building.removeChildren();
    common::playIn(building, EFFECTS, place.name + std::string(whole ? "" : "_ruin"),
                   {.has_add = true})
        .gotoAndPlay(int(random(1, START_FRAMES)));
}

// ---- News

void Grounds::showTip(std::string text) {
    tipsQueue_.push_back(std::move(text));
    // A size of 1 means that nothing was showing. Otherwise the tip on screen starts the next one
    // when it ends.
    if (tipsQueue_.size() == 1) showTipInQueue();
}

void Grounds::showTipInQueue() {
    if (tipsQueue_.empty()) return;
    const auto line = common::newsLine(tipsQueue_.front());
    // A line of 100 by 20 gets a plate of 140 by 30.
    const Size plate{line->width() + 2 * TIP_FONT, line->height() + TIP_FONT / 2};
    const auto tip = ex::sprite(op().img("View/Guild/pvp/tip.png")
                                    .scale9Enabled(true)
                                    .size(plate)
                                    .opacity(0)
                                    .to(get("tips")));
    ex::set(*line, op().pos(plate.width / 2, plate.height / 2).to(tip));
    // The line leaves the queue after its tip has faded, 3.2 seconds after it appeared, so the
    // front is the one on screen until then. Three lines that come together take 9.6 seconds.
    const auto next = [this] {
        tipsQueue_.pop_front();
        showTipInQueue();
    };
    tip->run(act::sequence(act::parallel(act::fadeIn(0.2), act::moveBy(0.2, {0, 5})),
                           act::moveBy(2, {0, 5}),
                           act::parallel(act::fadeOut(1), act::moveBy(1, {0, 10})), act::call(next),
                           act::removeSelf()));
}

// ---- Revival

void Grounds::playRevival() {
    // Reads the old flag and sets it in one step, so a second call during the animation changes
    // nothing.
    if (std::exchange(reviving_, true)) return;
    const auto over = [this](common::GAFSprite& sprite) {
        reviving_ = false;
        // The sprite is still inside its own callback here, so its removal waits for the next
        // frame.
        sprite.removeNextFrame();
    };
    common::playIn(get("timer"), EFFECTS, "revival",
                   {.loop = false, .has_add = true, .complete_callback = over});
}

}  // namespace game::guild
