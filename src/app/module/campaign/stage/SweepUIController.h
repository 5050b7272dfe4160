#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/extension/ui/TableNode.h"
#include "app/module/campaign/Options.h"

namespace game::campaign {

/// What a sweep has brought, run by run; the list scrolls through once by itself.
class SweepUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    /// After the runs come the extra drop and, if there is one, what the player sweeps for.
    enum class Row { RUN, EXTRA, TASK };
    Row rowAt(int index) const;
    double heightAt(int index) const;
    void fill(View& row, int index) const;
    void showAim(engine::Node& task, const SweepAim& aim) const;
    void setFinished(bool finished);

    const PveSweepOptions& swept() const { return arguments(PVE_SWEEP); }
    int runs() const { return int(swept().data.size()); }

    std::shared_ptr<ex::TableNode> list_;
};

}  // namespace game::campaign
