/*
 * Lists the kinds of play and the cards whose rewards are doubled during the activity. The
 * constructor takes the kinds from the activity's configuration, keeps those the DOUBLED table has
 * words for and gives them to the list, which calls fillRow() for its cells. Nothing here is
 * claimed or sent; on entering, the tab only starts its countdown.
 */
#include <map>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/lists/CellList.h"
#include "proto/activity.pb.h"

namespace game::activity {

using namespace engine;

namespace {

struct Wording {
    TextName heading, name, word;
};
// Keyed by the server's number of the kind, which also names the picture. A new kind needs both an
// entry here and a picture of that number.
const std::map<int64_t, Wording> DOUBLED{
    {1, {"activity.double_fights", "activity.double_coin_cat", "activity.double_coin_cat_note"}},
    {2,
     {"activity.double_fights", "activity.double_scholar_cat", "activity.double_scholar_cat_note"}},
    {3,
     {"activity.double_fights", "activity.double_courier_cat", "activity.double_courier_cat_note"}},
    {4, {"activity.double_fights", "activity.double_campaign", "activity.double_campaign_note"}},
    {5, {"activity.double_fights", "activity.double_ruins", "activity.double_ruins_note"}},
    {6,
     {"activity.double_fights", "activity.double_city_defence",
      "activity.double_city_defence_note"}},
    {7, {"activity.double_cards", "activity.double_month_card", "activity.double_month_card_note"}},
    {8, {"activity.double_cards", "activity.double_year_card", "activity.double_year_card_note"}},
};

void fillRow(View& cell, int64_t kind, int index) {
    // Rows alternate sides: index 0 uses the left half of the cell, index 1 the right, index 2 the
    // left again. Both halves need the same four nodes, as the rest is filled without regard to
    // the side.
    const bool right = index % 2 == 1;
    cell.get("left").setVisible(!right);
    cell.get("right").setVisible(right);
    Node& half = cell.get(right ? "right" : "left");
    // at() throws for an unknown kind, so the list must hold none but those in the table; the
    // constructor sees to that.
    const Wording& wording = DOUBLED.at(kind);
    half.get<Sprite>("icon").setPicture(formatText("View/ActivityUI/doublereward/{1}.png", kind));
    half.get<Label>("first").setText(ixo.text(wording.heading));
    half.get<Label>("name").setText(ixo.text(wording.name));
    half.get<Label>("word").setText(ixo.text(wording.word));
}

/// A notice of the kinds of play whose rewards are doubled.
class DoubleRewardController : public ActivityTab {
public:
    explicit DoubleRewardController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/DoubleRewardUI.csb", options) {
        auto& list = common::listIn<int64_t>(
            get("list"), {.layout = "View/ActivityUI/doublereward/DoubleRewardCell.csb",
                          .gap = 0,
                          .arrow = "View/Common/img/common_img_arrow_4.png"});
        list.fill = fillRow;
        std::vector<int64_t> kinds;
        // Kinds without an entry are skipped and the order of the others is kept: 2, 9, 7 becomes
        // 2, 7. If none is known, the list is shown empty.
        for (const int64_t kind : conf().double_reward_conf().double_types())
            if (DOUBLED.contains(kind)) kinds.push_back(kind);
        list.show(std::move(kinds));
    }

    void onEnter() override { countDownToEnd("txt", "activity.ends_in_time", "activity.is_over"); }
};

const TabKind doubleReward{activity_kind::DOUBLE_REWARD, tab<DoubleRewardController>};

}  // namespace

}  // namespace game::activity
