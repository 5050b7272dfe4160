#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"
#include "app/model/social/MarriageData.h"

namespace game::marriage {

/// The vows, as one visit to the church sees them: it writes the banner, asks the player when it is
/// his turn, and shows speech bubbles and hearts. It goes by the start of the wedding, the vows and
/// the clock alone, so that a late visitor joins at the point reached. It ends when it is removed.
class Ceremony : public engine::Node {
public:
    using Side = WeddingRoom::Side;

    /// In the view of the church. Guests have no side of their own.
    Ceremony(View& church, std::optional<Side> own) : church_(church), own_(own) {}
    void start();

private:
    using Step = std::function<void()>;

    void left() override { closeQuestion(); }

    // ---- the steps, in their order
    void begin();
    /// A text for the guests, unless its time is over.
    void greet(TextName text, LocalTime until, Step next);
    /// The stage of one side, planned from a time.
    void turnTo(Side side, LocalTime from);
    void awaitVow(Side side);
    void seal(Side side);
    void endStage(Side side, LocalTime end);
    void celebrate();

    /// Goes on at the first tick from that time on, or at which `sooner` holds.
    void waitUntil(LocalTime time, Step next, std::function<bool()> sooner = {});
    void tick();

    bool hasVowed(Side side) const;
    void ask();
    void closeQuestion();
    void announce(const std::string& text);
    void playHearts();
    engine::Node& bubble(Side side) const;

    View& church_;
    std::optional<Side> own_;
    std::string bride_, groom_;  ///< nicknames
    std::function<bool()> due_;
    Step next_;
    engine::TimerId ticks_;
    bool asking_ = false, vowTaken_ = false;
};

}  // namespace game::marriage
