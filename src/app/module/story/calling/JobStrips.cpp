/*
 * Builds the strips from which the player picks a job, and the timelines that open one wide and
 * close it again. createClipping makes each strip once and notes where it stands at home and when
 * chosen; opening and closing only return steps with their start times and move nothing
 * themselves. They belong in turn: closing takes back the relative moves of opening, so playing
 * either twice running would leave the other strips and the bottom line out of place.
 */
#include "app/module/story/calling/JobStrips.h"

#include "app/extension/Ex.h"
#include "app/module/common/figures/CharacterCard.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Sprite.h"

namespace game::story {

using namespace engine;
using common::CharacterCard;
using common::CharacterCardOptions;

namespace {

constexpr double BEAT = JobStrips::BEAT;
constexpr double DIMMED = 0.75 * 255, WIDENED = 10, TITLE_LEFT = 10, TITLE_BELOW_TOP = 80;
constexpr double CARD_SCALE = 0.66, CARD_HEIGHT = 275;  ///< so that a face fits into a strip
constexpr int ABOVE_THE_MASK = 2;

// The node must already be owned by a shared pointer, or shared_from_this throws.
Action on(Node* node, Action action) {
    return act::on(node->shared_from_this(), std::move(action));
}

std::string pictureOf(const char* kind, int job, const char* ending) {
    return std::string("View/EventUI/job_") + kind + std::to_string(job) + ending;
}

/// The further right a strip stands, the longer it flies.
double flightOf(int job) { return (0.6 + 0.1 * (job - 1)) * BEAT; }

}  // namespace

JobStrips::JobStrips(Node& cards, const std::array<Look, JOBS>& looks)
    : cards_(cards), size_{cards.width() / JOBS, cards.height()} {
    // opening and closing look up strips_[job - 1], so the strips must be added in the order of
    // the jobs.
    for (int job = 1; job <= JOBS; ++job) strips_.push_back(createClipping(job, looks[job - 1]));
}

JobStrips::Strip JobStrips::createClipping(int job, const Look& look) const {
    const auto [w, h] = size_;
    // A strip standing at chosen has its look.left in the middle of the cards: with cards 1200
    // wide and left at 150, chosen is 450, and 450 + 150 = 600. The x of the land below works out
    // to the same 150.
    const double home = (job - 1) * w, chosen = cards_.width() / 2 - look.left;
    const auto strip = make<Clip>(size_);
    strip->setName("strip_" + std::to_string(job));
    strip->setPosition(home, 0);
    // The area scales about its middle, so widening it reaches out equally to both sides.
    strip->area().setAnchor(CENTER);
    strip->area().setPosition(w / 2, h / 2);
    cards_.add(strip);

    // The land lies where it covers the screen once the strip is chosen.
    const auto land = ex::sprite(
        op().img(pictureOf("bg_", job, ".jpg")).pos(cards_.width() / 2 - chosen, h / 2).to(strip));
    // Scales up until both sides are covered, never down: a land of 1000 by 800 in cards of 1200
    // by 720 takes 1.2, the larger of 1.2 and 0.9.
    land->setScale(std::max({1.0, cards_.width() / land->width(), h / land->height()}));
    const auto preview = make<CharacterCard>(CharacterCardOptions{
        .id = look.character, .expand = CharacterCardOptions::WHOLE, .autoStart = false});
    // The negative x scale mirrors the character.
    preview->setScale(-CARD_SCALE, CARD_SCALE);
    preview->setPosition(w / 2, CARD_HEIGHT);
    preview->pauseCard();
    strip->add(preview);
    ex::sprite(op().img(pictureOf("txt_", job, ".png"))
                   .anchor(LEFT_TOP)
                   .pos(TITLE_LEFT, h - TITLE_BELOW_TOP)
                   .to(strip));

    const auto highlight =
        ex::sprite(op().img("View/EventUI/job_highlight.png").anchor(LEFT_BOTTOM).to(strip));
    highlight->setScale(w / highlight->width(), h / highlight->height());
    highlight->setVisible(false);
    const auto edge = [&](double x) {
        const auto line = ex::sprite(
            op().img("View/EventUI/job_line.png").anchor(LEFT_CENTER).x(x).opacity(0).to(strip));
        line->setRotation(-90);
        return line.get();
    };
    // These are plain pointers: the parts hang on the strip and the strip on cards_, so they hold
    // only as long as those keep them.
    return {strip.get(), preview.get(), highlight.get(), edge(0), edge(w), home, chosen};
}

// The strip rises above the mask before that darkens the others, which then fly up; the chosen one
// moves to its place and widens, and its character comes to life. The edges keep to the border of
// the widened area: about its middle w / 2, ten widths reach from -4.5w to 5.5w.
JobStrips::Timeline JobStrips::opening(int job) const {
    const auto [w, h] = size_;
    const Strip& s = strips_[job - 1];
    Node *mask = &cards_.get("mask"), *bottom = &cards_.get("bottomLine");
    Timeline line{
        {0, on(s.clipping, act::setZ(ABOVE_THE_MASK))},
        {0, on(s.highlight, act::sequence(act::blink(0.5 * BEAT, 3), act::hide()))},
        {0.5, on(s.line1, act::fadeIn(0.2 * BEAT))},
        {0.5, on(s.line2, act::fadeIn(0.2 * BEAT))},
        {1.0, on(mask, act::fadeTo(0.3 * BEAT, DIMMED))},
        {2.7, on(s.clipping, act::moveTo(0.5 * BEAT, {s.chosen, 0}).ease("backOut"))},
        {3.2, on(&s.clipping->area(), act::scaleXTo(BEAT, WIDENED).ease("backIn"))},
        {3.2, on(s.line1, act::moveTo(BEAT, {-(WIDENED - 1) / 2 * w, 0}).ease("backIn"))},
        {3.2, on(s.line2, act::moveTo(BEAT, {(WIDENED + 1) / 2 * w, 0}).ease("backIn"))},
        {3.7, on(mask, act::fadeOut(0.5 * BEAT))},
        {3.7, on(bottom, act::moveBy(0.5 * BEAT, {0, h + 10}).ease("backOut"))},
        {4.2, act::call([card = s.preview] { card->resumeCard(); })},
    };
    for (int other = 1; other <= JOBS; ++other) {
        if (other == job) continue;
        // Both hops end where they began, so only the flight by h remains, and closing undoes it
        // with -h.
        const Action leave =
            act::sequence(act::jumpBy(0.2 * BEAT, {}, 10), act::jumpBy(0.2 * BEAT, {}, 20),
                          act::moveBy(flightOf(other), {0, h}).ease("in:5"));
        line.push_back({1.3, on(strips_[other - 1].clipping, leave)});
    }
    return line;
}

// The edges return to 0 and w, where createClipping put them. The strip drops to z 0 last, after
// the mask has faded; any earlier, the mask would darken it.
JobStrips::Timeline JobStrips::closing(int job) const {
    const auto [w, h] = size_;
    const Strip& s = strips_[job - 1];
    Node *mask = &cards_.get("mask"), *bottom = &cards_.get("bottomLine");
    Timeline line{
        {0, act::call([card = s.preview] { card->pauseCard(); })},
        {0, on(mask, act::fadeTo(0.5 * BEAT, DIMMED))},
        {0, on(bottom, act::moveBy(0.5 * BEAT, {0, -h - 10}).ease("backIn"))},
        {0.5, on(&s.clipping->area(), act::scaleXTo(BEAT, 1).ease("backOut"))},
        {0.5, on(s.line1, act::moveTo(BEAT, {0, 0}).ease("backOut"))},
        {0.5, on(s.line2, act::moveTo(BEAT, {w, 0}).ease("backOut"))},
        {1.5, on(s.clipping, act::moveTo(0.5 * BEAT, {s.home, 0}).ease("backIn"))},
        {3.4, on(mask, act::fadeOut(0.2 * BEAT))},
        {3.6, on(s.line1, act::fadeOut(0.2 * BEAT))},
        {3.6, on(s.line2, act::fadeOut(0.2 * BEAT))},
        {3.8, on(s.clipping, act::setZ(0))},
    };
    for (int other = 1; other <= JOBS; ++other)
        if (other != job)
            line.push_back({2.0, on(strips_[other - 1].clipping,
                                    act::moveBy(flightOf(other), {0, -h}).ease("bounceOut"))});
    return line;
}

}  // namespace game::story
