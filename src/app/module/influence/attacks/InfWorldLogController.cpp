/*
 * Lists the war's log in a table, where a line is either a day heading or a timed event. showLog
 * copies the log from the war's state into lines_ and reloads the table, whose callbacks read from
 * that copy. It runs on init and again whenever INFLUENCE_LOG is posted.
 */
#include "app/module/influence/attacks/InfWorldLogController.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/events/InfluenceEvents.h"
#include "app/extension/Ex.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::influence {

using namespace engine;

namespace {

void fillRow(const View& row, const WarLogLine& line) {
    const CalendarTime& time = line.time;
    // Both parts are switched on every fill, so a row filled again for another kind of line shows
    // nothing of the former one.
    row.get("day").setVisible(line.isDay());
    row.get("event").setVisible(!line.isDay());
    if (line.isDay()) {
        write(row, "lab_day", dateText(time));
        return;
    }
    write(row, "lab_event", line.str, 680);
    // Padded to two digits: 9, 5 and 3 give "09:05:03".
    write(row, "lab_time", formatText("%02d:%02d:%02d", time.hour, time.minute, time.second));
}

}  // namespace

InfWorldLogController::InfWorldLogController()
    : InfSubController({.title = picture("log"), .rules = InfRules::WORLD_LOG}) {}

void InfWorldLogController::viewDidLoad() {
    table_ = ex::table({.count = [this] { return int(lines_.size()); },
                        .size = {860, 45},
                        .make = [] { return make<View>("View/Influence/InfWorldLogCell.csb"); },
                        .fill = [this](View& row, int i) { fillRow(row, lines_[size_t(i)]); },
                        .slider = "View/PetUI/slider_font.png",
                        .sliderBg = "View/PetUI/slider_bg.png"},
                       op().to(view().get("list")))
                 .get();
}

void InfWorldLogController::init() {
    InfSubController::init();
    showLog();
}

void InfWorldLogController::onEnter() {
    InfSubController::onEnter();
    ixo.evt->regist(this, INFLUENCE_LOG, [this] { showLog(); });
}

void InfWorldLogController::showLog() {
    // The table must be reloaded right after this assignment, or its row count and contents would
    // still be those of the former list.
    lines_ = war().logData;
    table_->reloadData();
    common::showEmptyNotice(view().get("list"), lines_.empty(), ixo.text("influence.no_events"));
}

}  // namespace game::influence
