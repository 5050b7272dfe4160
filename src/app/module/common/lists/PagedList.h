#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "app/config/table/Values.h"
#include "app/module/common/lists/CellList.h"

namespace game::common {

/// "2/5" between two buttons. One is grey at the first and at the last page, unless `dimmed` is
/// false.
class Pager {
public:
    /// Of a node with the children "previous", "page" and "next": the style "pager" has them.
    Pager(View& view, engine::Node& bar, std::function<void(int step)> turned, bool dimmed = true);
    void show(int page, int pages, TextName number = "common.number_of") const;

private:
    engine::Node& bar_;
    bool dimmed_;
};

/// The page that a list has asked for last.
class PageRequest {
public:
    /// The page was asked for just now, or is still on its way.
    bool recent(int page) const;
    /// What the request has to hold as long as it waits.
    std::shared_ptr<void> begin(int page);
    /// False for one that was cancelled or replaced meanwhile.
    bool end(const std::shared_ptr<void>& ticket);
    void cancel() { *this = {}; }

private:
    std::weak_ptr<void> ticket_;
    int page_ = 0;
    double askedAt_ = 0;
};

/// A list that the server sends page by page, from 1. It grows whenever its end comes into sight;
/// or, after `turnWith`, it shows one page at a time.
///
///     guilds_ = &pagedListIn<Guild>(view().get("list"),
///                                   {.layout = "View/Guild/joining/ListCell.csb"});
///     guilds_->fetch = [](int page, auto deliver) {
///         …
///         nets.ask("guild.search", req, [deliver](const pb::GroupSearchResp& resp) {
///             deliver(parseGuilds(resp), resp.total_page());
///         });
///     };
///     guilds_->restart();
///
/// A page that never comes leaves the list as it is, and can be asked for again.
template <class Item, class Cell = View>
class PagedList : public CellList<Item, Cell> {
public:
    using CellList<Item, Cell>::CellList;

    /// Takes a page's items and how many pages there are. It may outlive the list.
    using Deliver = std::function<void(std::vector<Item> items, int pages)>;
    std::function<void(int page, Deliver deliver)> fetch;
    /// What comes and goes is fetched anew whenever its page is turned to, other pages only once.
    bool keepsPages = true;
    /// Without any items it still stands on a page, "1/0"; or else on none, "0/0".
    bool emptyHasPage = true;
    /// What shows of a page, where that isn't just its items.
    std::function<std::vector<Item>(int page, const std::vector<Item>& items)> arrange;

    /// See Pager.
    void turnWith(View& view, engine::Node& bar, bool dimmed = true) {
        pager_.emplace(
            view, bar, [this](int step) { turnTo(page_ + step); }, dimmed);
    }
    /// Forgets all pages and asks for the first.
    void restart() {
        forget();
        if (pager_) pager_->show(1, 1);
        ask(1);
    }
    /// For a screen that opens anew: nothing shows until a page has come, not even the words of an
    /// empty list.
    void clear() {
        forget();
        if (pager_) pager_->show(1, 1);
        this->show({});
        this->setVisible(false);
    }
    /// After a change of what `arrange` goes by.
    void rearrange() {
        if (page_ > 0) showPage(page_, true);
    }
    /// Asks anew for the page that shows.
    void refresh() { ask(std::max(page_, 1)); }
    /// These as the only page: what a search has found.
    void showOnly(std::vector<Item> items) {
        forget();
        take(1, std::move(items), 1);
    }
    void turnTo(int page) {
        if (pageCount_ == 0) return;
        page = std::clamp(page, 1, pageCount_);
        if (!keepsPages || !pages_.contains(page)) return ask(page);
        request_.cancel();
        showPage(page, false);
    }

    /// That shows, or up to which the list has grown; 0 before the first has come.
    int page() const { return page_; }
    int pageCount() const { return pageCount_; }

private:
    void forget() {
        pages_.clear();
        request_.cancel();
        page_ = 0;
        pageCount_ = 1;
    }
    void ask(int page) {
        fetch(page, engine::weakly(this, [this, page, ticket = request_.begin(page)](
                                             std::vector<Item> items, int pages) {
                  if (request_.end(ticket)) take(page, std::move(items), pages);
              }));
    }
    void take(int page, std::vector<Item> items, int pages) {
        if (pager_ && items.empty() && pages < page && (page > 1 || !emptyHasPage))
            return stepBack(page, pages);
        pageCount_ = !items.empty() ? std::max(pages, page) : pager_ ? pages : page;
        pages_[page] = std::move(items);
        showPage(page, pager_ ? page == page_ : page > 1);
    }
    /// The last items of a page have gone meanwhile: the last page that is left shows.
    void stepBack(int page, int pages) {
        pages_.erase(pages_.lower_bound(page), pages_.end());
        pageCount_ = std::max(pages, emptyHasPage ? 1 : 0);
        pageCount_ ? turnTo(pageCount_) : showPage(0, false);
    }
    void showPage(int page, bool keepPlace) {
        page_ = page;
        std::vector<Item> shown;
        const auto add = [&shown](const std::vector<Item>& items) {
            shown.insert(shown.end(), items.begin(), items.end());
        };
        for (const auto& [number, items] : pages_) {
            if (pager_ && number != page) continue;
            arrange ? add(arrange(number, items)) : add(items);
        }
        this->setVisible(true);
        if (pager_) pager_->show(page_, pageCount_);
        keepPlace ? this->update(std::move(shown)) : this->show(std::move(shown));
    }
    void scrolled() override {
        if (pager_ || page_ == 0 || page_ >= pageCount_) return;
        this->nextFrame("more", [this] {
            const bool more = page_ > 0 && page_ < pageCount_;
            if (more && this->nearEnd() && !request_.recent(page_ + 1)) ask(page_ + 1);
        });
    }

    std::map<int, std::vector<Item>> pages_;
    std::optional<Pager> pager_;
    PageRequest request_;
    int page_ = 0, pageCount_ = 1;
};

/// A new list that fills a holder.
template <class Item, class Cell = View>
PagedList<Item, Cell>& pagedListIn(engine::Node& holder, ListLook look = {}) {
    const auto list = engine::make<PagedList<Item, Cell>>(std::move(look));
    list->standIn(holder);
    return *list;
}

}  // namespace game::common
