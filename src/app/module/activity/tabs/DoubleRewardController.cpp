#include <map>

#include "app/Registry.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/text/FormatText.h"
#include "app/extension/Ex.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/lists/CellList.h"
#include "proto/activity.pb.h"

namespace game::activity {

using namespace engine;

namespace {

constexpr int64_t ENDS_IN = 400569, CARDS = 400570, FIGHTS = 400571;

struct Wording {
    int64_t heading, name, word;
};
const std::map<int64_t, Wording> DOUBLED{
    {1, {FIGHTS, 400555, 400556}}, {2, {FIGHTS, 400557, 400558}}, {3, {FIGHTS, 400559, 400560}},
    {4, {FIGHTS, 400561, 400562}}, {5, {FIGHTS, 400563, 400564}}, {6, {FIGHTS, 400565, 400566}},
    {7, {CARDS, 400567, 400568}},  {8, {CARDS, 400585, 400586}},
};

void fillRow(View& cell, int64_t kind, int index) {
    const bool right = index % 2 == 1;
    cell.get("left").setVisible(!right);
    cell.get("right").setVisible(right);
    Node& half = cell.get(right ? "right" : "left");
    const Wording& wording = DOUBLED.at(kind);
    half.get<Sprite>("icon").setPicture(formatText("View/ActivityUI/doublereward/{1}.png", kind));
    half.get<Label>("first").setText(ixo.string(wording.heading));
    half.get<Label>("name").setText(ixo.string(wording.name));
    half.get<Label>("word").setText(ixo.string(wording.word));
}

/// A notice of the kinds of play whose rewards are doubled.
class DoubleRewardController : public ActivityTab {
public:
    explicit DoubleRewardController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/DoubleRewardUI.csb", options) {
        auto& list = common::listIn<int64_t>(
            get("list"), {.layout = "View/ActivityUI/doublereward/DoubleRewardCell.csb",
                          .gap = 0,
                          .arrow = "View/ActivityUI/arrow_up.png"});
        list.fill = fillRow;
        std::vector<int64_t> kinds;
        for (const int64_t kind : conf().double_reward_conf().double_types())
            if (DOUBLED.contains(kind)) kinds.push_back(kind);
        list.show(std::move(kinds));
    }

    void onEnter() override { countDownToEnd("txt", ENDS_IN, IS_OVER); }
};

const TabKind doubleReward{Activity_DoubleRow::KIND, tab<DoubleRewardController>};

}  // namespace

}  // namespace game::activity
