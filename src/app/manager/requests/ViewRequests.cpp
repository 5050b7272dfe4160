/*
 * Keeps the one keyword that guards a pending request: begin takes it, finish gives it up when the
 * reply still matches, and refused words the failure accordingly.
 */
#include "app/manager/requests/ViewRequests.h"

#include <utility>

#include "app/Service.h"
#include "app/manager/GameManager.h"

namespace game {

bool ViewRequests::begin(std::string_view keyword) {
    const bool free = current_.empty();
    // With "a" waiting, a call for "b" empties the guard and gets false, so the next call goes
    // through.
    current_ = free ? keyword : "";
    return free;
}

bool ViewRequests::finish(const std::string& keyword) {
    const bool waiting = current_ == keyword;
    if (waiting) clear();
    return waiting;
}

void ViewRequests::refused(bool waited, const std::string& keyword, const std::string& result) {
    waited ? ixo.game->showTip(ixo.text("common.refused", keyword))
           : ixo.game->showMsg(ixo.text("common.error"), result);
}

const Service viewRequests{&Registry::requests};

}  // namespace game
