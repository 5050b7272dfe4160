#pragma once

#include <algorithm>
#include <functional>
#include <span>
#include <vector>

#include "app/config/arena/RankingType.h"
#include "proto/rank.pb.h"
#include "server/game/Role.h"

namespace server {

/// One `type` of "get.rank.list". A feature announces it beside its `Answers`:
///
///     void rankGardeners(const Role& asker, const pb::RankReq& req, pb::RankResp& resp) {
///         const auto all = standingsBy(asker.world, applesOf);
///         resp.mutable_garden()->set_rank(placeOf(all, asker));
///         for (const Standing& each : pageOf(all, req, resp)) …
///     }
///     const Ranking gardeners{game::RankingType::GARDENERS, rankGardeners};
class Ranking {
public:
    using Fill = void (*)(const Role& asker, const pb::RankReq&, pb::RankResp&);
    Ranking(game::RankingType type, Fill fill);

    /// Refuses a type that no feature has announced.
    static pb::RankResp answer(const Role& asker, const pb::RankReq& req);
};

struct Standing {
    const Role* role = nullptr;
    int64_t value = 0;
};

/// All players, the made-up ones too, whose value is above 0; the highest first.
std::vector<Standing> standingsBy(World& world, const std::function<int64_t(const Role&)>& value);
/// From 1; 0 for somebody who isn't among them.
int placeOf(const std::vector<Standing>& standings, const Role& role);

/// The places that a request wants, the first fifty when it names none, and never more than these.
/// Tells the reply how many there are in all.
template <class Entry>
std::span<const Entry> pageOf(const std::vector<Entry>& all, const pb::RankReq& req,
                              pb::RankResp& resp) {
    constexpr int64_t MOST = 50;
    const int64_t total = std::ssize(all);
    const int64_t before = std::clamp<int64_t>(req.start_idx(), 1, total + 1) - 1;
    const int64_t last = std::clamp(req.has_end_idx() ? req.end_idx() : total, before,
                                    std::min(total, before + MOST));
    resp.set_total_count(total);
    return std::span(all).subspan(size_t(before), size_t(last - before));
}

}  // namespace server
