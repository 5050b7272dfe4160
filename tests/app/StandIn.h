#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/extension/mvc/Controller.h"

/// An empty screen in the place of another feature's, built or not, for as long as it lives. It
/// notes the options of each opening:
///
///     const StandIn sweep(campaign::PVE_SWEEP);
///     tap("sweepButton");
///     EXPECT_EQ(sweep.openings.at(0).data.size(), 10u);
template <class Options>
class StandIn {
public:
    explicit StandIn(game::Screen<Options> screen, game::ScreenKind kind = game::ScreenKind::NORMAL)
        : screen_(screen),
          row_({.name = screen, .path = screen.name, .kind = kind, .make = game::screen<Empty>}) {
        all().push_back(this);
    }
    ~StandIn() { std::erase(all(), this); }

    mutable std::vector<Options> openings;

private:
    class Empty : public game::Controller {
        void init() override {
            for (const StandIn* each : all())
                if (row().name == each->screen_.name)
                    each->openings.push_back(arguments(each->screen_));
        }
    };
    static std::vector<const StandIn*>& all() {
        static std::vector<const StandIn*> living;
        return living;
    }

    game::Screen<Options> screen_;
    game::Screens::Substitute row_;
};
