/*
 * Runs the game's clock from the last time told by the server plus the real time since.
 */
#include "app/model/TimeData.h"

#include <cstdio>
#include <stdexcept>
#include <string>

#include "app/Service.h"
#include "engine/base/Clock.h"

namespace game {

// Set the timezone difference before: `told_` is stored as local time, so a later difference
// wouldn't shift it.
void TimeData::set(ServerTime now) {
    told_ = double(toLocal(now).seconds);
    since_ = engine::realNow();
}

double TimeData::now() const { return told_ == 0 ? 0 : told_ + engine::realNow() - since_; }

LocalTime TimeData::parse(std::string_view text) {
    engine::CalendarTime time;
    const std::string copy(text);
    const int fields = std::sscanf(copy.c_str(), "%d%*1[-/]%d%*1[-/]%d %d:%d:%d", &time.year,
                                   &time.month, &time.day, &time.hour, &time.minute, &time.second);
    if (fields < 3) throw std::invalid_argument(" invalid param [" + copy + "]");
    return at(time);
}

const Service timeData{&Registry::time};

}  // namespace game
