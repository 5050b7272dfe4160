/*
 * Sells bundles of mystery boxes and plays an opening animation when one has been paid for. The
 * constructor draws the poster, the pet's skills and the packs from the configuration; entering
 * the tab starts the countdown and listens for recharge results. A result for a box is kept in
 * `opening_` while the animation runs and the loading screen locks the game. Either the end of the
 * animation or leaving the tab empties `opening_` and releases the lock, so each path that sets it
 * must lead to one of them.
 */
#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/config/store/RechargeRules.h"
#include "app/events/EventManager.h"
#include "app/events/StoreEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/PlayerRules.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/packs/MoneyPacks.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/goods/MoneyText.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/story/Options.h"

namespace game::activity {

using namespace engine;

namespace {

constexpr int BOX_PRODUCT = 3;  // Type of Recharge

// Leaves out packs whose product is unknown or isn't sold in the store this game runs on.
bool soldHere(const MoneyPack& pack) {
    const auto* product = ixo.data->find<RechargeRow>(pack.recharge_id());
    return product && isSoldOn(*product, PayService::store());
}

std::vector<int64_t> getSkillList(const CharacterRow& character) {
    const CharacterRecord* own = getBaseData(character.ID);
    // The player's own pet may have a destiny skill, which then takes the place of the combo
    // skill: with combo 30, a destiny of 41 gives 41, while 0 or a pet not owned gives 30.
    std::vector<int64_t> skills{own && own->destiny ? own->destiny : character.Combo_Skill.id};
    for (const SkillEntry& skill : character.Passive_Skill_3) skills.push_back(skill.id);
    for (const SkillEntry& skill : character.Skill_List) skills.push_back(skill.id);
    // An id of 0 stands for no skill; removing these keeps gaps out of the grid.
    std::erase(skills, 0);
    return skills;
}

void fillPack(View& cell, const MoneyPack& pack) {
    common::itemIconIn(cell.get("img_iconDi"),
                       {.data = iconOf(ITEM_VIP_SCORE_ID), .enableTipOnScreen = true});
    cell.get<Label>("txt_intro").setText(ixo.text("activity.box_vip_points", pack.vip_exp()));
    cell.get<Label>("txt_num").setText(std::to_string(pack.num()));
    cell.get<Label>("txt_top").setText(nameOf(pack));
    // The price is configured in hundredths here, so 499 is shown as 4.99.
    common::write(cell, "btn_buy", common::moneyText(double(pack.price()) / 100));
}

/// Bundles of mystery boxes for money, below the pet that they may hold.
class ActMysteryBoxController : public ActivityTab {
public:
    explicit ActMysteryBoxController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/mysterybox/MysteryBox.csb", options) {
        const pb::ActivityConf::CashShop& sale = conf().mystboxshop_conf();
        showPoster(numberIn(sale.picture()));
        if (const auto* character = ixo.data->find<CharacterRow>(sale.cid()))
            showSkills(*character);
        click("btn_reward", [kind = int(sale.summontype())] { showSummonPool(kind); });

        auto& packs = common::listIn<MoneyPack>(get("listNode"),
                                                sideways("View/ActivityUI/mysterybox/BoxCell.csb"));
        packs.fill = [this](View& cell, const MoneyPack& pack, int) {
            fillPack(cell, pack);
            // Once the event is over, the money buys no box.
            cell.click("btn_buy", [this, product = pack.recharge_id()] {
                if (!refusedAsOver()) ixo.center->payments.pay(product);
            });
        };
        packs.show(listPacks(sale, soldHere));
    }

    void onEnter() override {
        countDownToEnd("txt_time", "activity.ends_in_time", "activity.is_over");
        ixo.evt->regist(this, RECHARGE_NOTIFY, [this](const RechargeResult& bought) {
            // Any product of the box type counts, not just one tapped in this tab. Results without
            // contents or without a product are passed over.
            if (bought.result && bought.recharge && bought.recharge->Type == BOX_PRODUCT)
                playAnim(*bought.result);
        });
    }
    // True from the start of `playAnim` until `showGains` or `left` takes the contents out.
    bool playing() const override { return opening_.has_value(); }

private:
    void showPoster(int64_t picture) {
        if (picture > 0)
            get<Sprite>("img_di").setPicture(
                formatText("View/ActivityUI/mysterybox/{1}.jpg", picture));
        // Picture 1 changes the poster alone and 0 changes neither, so the layout's own images
        // stay. Picture 2 uses "2.jpg" and "name-bg2.png".
        if (picture > 1)
            get<Sprite>("Image_2").setPicture(
                formatText("View/ActivityUI/mysterybox/name-bg{1}.png", picture));
    }

    void showSkills(const CharacterRow& character) {
        constexpr size_t MOST = 9, IN_A_ROW = 3;
        constexpr Vec2 STEP{95, 55};
        std::vector<int64_t> skills = getSkillList(character);
        skills.resize(std::min(skills.size(), MOST));
        // Rounds up to whole rows, so 7 skills take (7 + 2) / 3 = 3 rows.
        const size_t rows = (skills.size() + IN_A_ROW - 1) / IN_A_ROW;
        Node& area = get("skillNode");
        // Centres the block of cells in the area. In an area 300 wide, three columns of 95 leave
        // 7.5 on the left, and adding half a cell puts the icons at 55, 150 and 245. The height
        // works the same way with the rows in use.
        const double left = (area.width() - IN_A_ROW * STEP.x) / 2,
                     bottom = (area.height() - double(rows) * STEP.y) / 2;
        for (size_t i = 0; i < skills.size(); ++i) {
            const auto icon = common::createSkillIcon(
                {.data = {.id = skills[i], .rid = character.ID}, .enableTipOnScreen = true},
                op().scale(0.58)
                    .pos(left + (double(i % IN_A_ROW) + 0.5) * STEP.x,
                         bottom + (double(i / IN_A_ROW) + 0.5) * STEP.y)
                    .to(area));
            // Compared by id and not by place, because the first skill may be a destiny skill, or
            // may have been removed as 0.
            if (skills[i] != character.Combo_Skill.id) continue;
            icon->add(ex::sprite(op().img("View/SummonUI/summon_frame_combo.png").pos(45, 45)), -1);
            icon->add(ex::sprite(op().name("combo")
                                     .img("View/SummonUI/summon_txt_combo.png")
                                     .scale(1.3)
                                     .pos(30, 80)));
        }
    }

    /// Nothing can be touched until the box is open.
    void playAnim(const ResourceSummary& summary) {
        // Must be set before the animation starts, since `showGains` may be called at once below
        // and does nothing without it.
        opening_ = summary;
        ixo.center->showLoading();
        Node& stage = get("animNode");
        // Ended animations stay on the stage because of `.remove = false`, so those of an earlier
        // box are cleared first.
        stage.removeChildren();
        const auto play = [&](const char* file, std::function<void(common::GAFSprite&)> ended) {
            return common::GAFSprite::show(stage, {.url = std::string(EFFECT_PATH) + file,
                                                   .loop = false,
                                                   .remove = false,
                                                   .origin = common::GAFOrigin::CENTER,
                                                   .complete_callback = std::move(ended)});
        };
        play("View/Achi/box.gaf", {});
        // Both animations start together, and the second one's end leads on to the gains. If it
        // isn't running, no end can be expected, so the gains are shown directly; otherwise the
        // loading screen would stay.
        if (!play("View/Achi/box_Add.gaf", [this](auto&) { showGains(); })->isGafRunning())
            showGains();
    }

    void showGains() {
        // Taking the contents out makes further calls do nothing, such as an animation ending
        // after the tab was left or after the direct call. The reward and the release of the lock
        // thus happen once per box.
        const auto summary = std::exchange(opening_, {});
        if (!summary) return;
        // Without a login the reward window is left out, but the loading screen still has to be
        // hidden below.
        if (ixo.center->loggedIn())
            ixo.game->openUI(story::SHOW_REWARD,
                             {*summary, weakly(this,
                                               [this] {
                                                   // Another box may be opening by the time this runs,
                                                   // and its animation uses the same node, so the stage
                                                   // is cleared only if none is.
                                                   if (!opening_) get("animNode").removeChildren();
                                               })},
                             {.bgFilter = BgFilter::BLACK});
        ixo.center->hideLoading();
    }

    /// The box won't open any more, and nothing may stay locked for it. Screens can't be closed
    /// while the frame is leaving the scene, so that waits for a frame.
    void left() override {
        ActivityTab::left();
        // With no box opening there is no lock to release. Emptying `opening_` now, not a frame
        // later, stops an animation that ends in between from showing its gains.
        if (!std::exchange(opening_, {})) return;
        // Scheduled on the UI layer, as this tab is itself leaving the scene. The captured `self`
        // keeps the tab alive until the callback has used its node.
        ixo.layers->uiLayer->once(0, [self = shared(this)] {
            self->get("animNode").removeChildren();
            ixo.center->hideLoading();
        });
    }

    std::optional<ResourceSummary> opening_;  ///< what the box on the stage holds
};

const TabKind mysteryBox{activity_kind::MYSTERY_BOXES, tab<ActMysteryBoxController>};

}  // namespace

}  // namespace game::activity
