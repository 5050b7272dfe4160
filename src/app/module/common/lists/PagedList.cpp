#include "app/module/common/lists/PagedList.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/model/TimeData.h"
#include "net/Nets.h"

namespace game::common {

namespace {

/// Scrolling doesn't ask for a page that has failed more often than this, in seconds.
constexpr double RETRY_AFTER = 2;

}  // namespace

Pager::Pager(View& view, engine::Node& bar, std::function<void(int)> turned, bool dimmed)
    : bar_(bar), dimmed_(dimmed) {
    view.clicks().setClick(bar.get("previous"), [turned] { turned(-1); });
    view.clicks().setClick(bar.get("next"), [turned] { turned(1); });
    show(1, 1);
}

void Pager::show(int page, int pages, TextName number) const {
    ex::set(bar_.get("page"), op().str(ixo.text(number, page, pages)));
    if (!dimmed_) return;
    ex::gray(bar_.get("previous"), page <= 1);
    ex::gray(bar_.get("next"), page >= pages);
}

bool PageRequest::recent(int page) const {
    // A request that the player has given up still holds its ticket.
    const bool onItsWay = !ticket_.expired() && nets.socket.busying();
    return page == page_ && (onItsWay || ixo.time->now() - askedAt_ < RETRY_AFTER);
}

std::shared_ptr<void> PageRequest::begin(int page) {
    const auto ticket = std::make_shared<int>();
    ticket_ = ticket;
    page_ = page;
    askedAt_ = ixo.time->now();
    return ticket;
}

bool PageRequest::end(const std::shared_ptr<void>& ticket) {
    if (ticket != ticket_.lock()) return false;
    cancel();
    return true;
}

}  // namespace game::common
