/*
 * Remembers the keyword of the request under way, so that an answer counts as awaited only when
 * finish gets the same keyword; refused turns that into either showTip or showMsg.
 */
#include "app/components/ViewRequests.h"

#include <utility>

#include "app/Registry.h"
#include "app/manager/GameManager.h"

namespace game {

bool ViewRequests::begin(std::string_view keyword) {
    const bool free = current_.empty();
    current_ = free ? keyword : "";
    return free;
}

bool ViewRequests::finish(const std::string& keyword) {
    const bool waiting = current_ == keyword;
    if (waiting) clear();
    return waiting;
}

void ViewRequests::refused(bool waited, const std::string& keyword, const std::string& result) {
    waited ? ixo.game->showTip("error resp-->" + keyword) : ixo.game->showMsg("错误", result);
}

}  // namespace game
