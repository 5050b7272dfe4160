// The rankings by combat power and by diamonds recharged.
#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/arena/rank/OwnEntries.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/Rank.h"
#include "app/module/common/rulers/Options.h"
#include "net/Nets.h"
#include "proto/rank.pb.h"

namespace game::activity {

using namespace engine;

namespace {

// What sets the two rankings apart. The tabs hold it by reference and even compare its address, so
// it must not be copied on the way to them.
struct RankedBy {
    const char *layout, *card;
    Screen<common::ActivityRulerOptions> ruler;
    rank::RoleInfo::Value value;
    common::PowIcon icon;
    double iconScale;
};
constexpr RankedBy BY_POWER{"View/ActivityUI/ActivityRankUI.csb",
                            "View/ActivityUI/rank/kapai.png",
                            common::POWER_RANK_RULER,
                            rank::RoleInfo::POWER,
                            common::PowIcon::WORD,
                            1};
constexpr RankedBy BY_RECHARGE{"View/ActivityUI/ActivityRankRechargeUI.csb",
                               "View/ActivityUI/rank/kapai2.png",
                               common::PAY_RANK_RULER,
                               rank::RoleInfo::RECHARGE,
                               common::PowIcon::DIAMOND,
                               0.6};

// Any kind other than the power ranking counts as the recharge one, so a third ranking would need
// a case of its own here.
RankingType rankingOf(int kind) {
    return kind == activity_kind::POWER_RANK ? RankingType::ACTIVITY_POWER
                                             : RankingType::ACTIVITY_RECHARGES;
}

// Also handed to both tab kinds below, hence the bare kind in place of a tab.
void fetchRanking(int kind, std::function<void()> done) {
    constexpr int PLACES = 10;
    pb::RankReq req;
    req.set_type(int(rankingOf(kind)));
    // Places count from 1 and the end is included: 1 to 10 asks for ten.
    req.set_start_idx(1);
    req.set_end_idx(PLACES);
    nets.ask("get.rank.list", req, [kind, done = std::move(done)](const pb::RankResp& resp) {
        // The ranking is stored before done() runs, because done() may read it back from ixo.rank,
        // as initBaseInfo() does.
        ixo.rank->addRank(rankingOf(kind), resp);
        done();
    });
}

/// A player on a card, as he is dressed.
class ActivityRankCell : public View {
public:
    ActivityRankCell() : View("View/ActivityUI/ActivityRankCell.csb") {
        get("figure").add(figure_);
    }

    void setData(const RankList::Entry& entry, const RankedBy& by) {
        get<Sprite>("bg").setPicture(by.card);
        common::rankIn(get("rank"), entry.rank, {.medal = "View/PvpUI/pvp_rank1_rank{1}.png"});
        CharacterLook look = lookOf(entry.snap);
        // Only the id is swapped for the plain leader when the figure's files are lacking; the
        // rest of the look stays as it was.
        if (!isCharacterResExist(look.id)) look.id = PLAIN_LEADER;
        figure_->setData(std::move(look));
        get<Label>("name").setText(entry.snap.nickname);
        common::vipIconIn(get("vip"), entry.snap.vip_level);
        // The number is the snapshot's power in both rankings; the icon and its scale are what
        // differ.
        common::powerIn(get("power"), {.pow = entry.snap.power, .icon = by.icon, .s = by.iconScale},
                        {common::PowAlign::CENTERED, 8});
    }

private:
    // Exists before the constructor's body adds it, and is kept so that setData() can dress it
    // anew for another entry.
    std::shared_ptr<Character> figure_ = make<Character>(
        CharacterLook{}, CharacterOptions{.showBase = true, .autoFit = true, .onlyIdle = true});
};

class RankMainController : public ActivityTab {
public:
    RankMainController(const TabOptions& options, const RankedBy& by)
        : ActivityTab(by.layout, options), by_(by), info_(make<rank::RoleInfo>(by.value)) {
        // The list needs a look adjusted step by step, so it is made here in the body and kept as
        // a pointer, not as a reference set beforehand.
        common::ListLook look = sidewaysToEnd({});
        look.gap = 35;
        look.empty = ixo.text("offers.nobody_ranked");
        list_ = &common::listIn<RankList::Entry, ActivityRankCell>(get("list"), look);
        // The capture by reference holds beyond the constructor, since by refers to one of the
        // constants above.
        list_->fill = [&by](ActivityRankCell& cell, const RankList::Entry& entry, int) {
            cell.setData(entry, by);
        };
        get("info").add(info_);
        click("rule", [this] { ixo.game->openUI(by_.ruler, {activity()}); });
    }

    void onEnter() override {
        countDownToEnd("time", "common.ends_in");
        // Draws what ixo.rank already holds and sends no request of its own.
        initBaseInfo();
        // Compares addresses, not contents, to tell the recharge tab. Only there can a change of
        // money move the ranking, so the power tab doesn't listen.
        if (&by_ == &BY_RECHARGE)
            ixo.evt->regist(this, UPDATE_MONEY,
                            [this] { nextFrame("rank", [this] { updateRank(); }); });
    }

private:
    void initBaseInfo() {
        const RankList& ranking = ixo.rank->getRankList(rankingOf(activity().kind()));
        list_->update(ranking.group);
        info_->updateUI(ranking);
    }

    // Asks for the ranking anew and redraws once it is stored. The callback is wrapped by
    // weakly(), as the tab may be gone when the reply comes.
    void updateRank() {
        fetchRanking(activity().kind(), weakly(this, [this] { initBaseInfo(); }));
    }

    // Refers to BY_POWER or BY_RECHARGE itself; a copy would make the check in onEnter() fail.
    const RankedBy& by_;
    std::shared_ptr<rank::RoleInfo> info_;
    common::CellList<RankList::Entry, ActivityRankCell>* list_;
};

const TabKind powerRanking{activity_kind::POWER_RANK, tab<RankMainController, BY_POWER>,
                           fetchRanking};
const TabKind rechargeRanking{activity_kind::RECHARGE_RANK, tab<RankMainController, BY_RECHARGE>,
                              fetchRanking};

}  // namespace

}  // namespace game::activity
