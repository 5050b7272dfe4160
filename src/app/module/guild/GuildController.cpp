/*
 * Runs the guild's grounds: it ties each building in the layout to a screen, shows its picture,
 * lock and reminder, and keeps them in step with the guild's records. viewDidLoad() draws from
 * what is held and then asks for the war and the welfare; later changes arrive as events, whose
 * listeners onEnter() sets. whyClosed() is the one gate for the locks and for taps. Whoever is no
 * longer a member is led out through onLeave(), whether that shows on loading, by a push or after
 * a new login.
 */
#include "app/module/guild/GuildController.h"

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/config/Folders.h"
#include "app/config/goods/Shop_Currency.h"
#include "app/events/ClockEvents.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/SceneManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/Options.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/guild/donation/Attributes.h"
#include "app/services/ReminderChecker.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/ui/ScrollView.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

namespace {

constexpr Color PRESSED{128, 128, 128};

// Both are named in preloadList() and shown by decorate(), so the two places must use the same
// paths.
const std::string HALL = EFFECT_PATH + std::string("View/Guild/gonghui/gonghui.gaf");
const std::string HALL_LIGHT = EFFECT_PATH + std::string("View/Guild/gonghui_Add/gonghui_Add.gaf");

// A layer drifts left by `width` within `seconds` and then jumps back.
struct Clouds {
    const char* node;
    double width, seconds;
};
constexpr Clouds CLOUDS[] = {{"scroll.clouds.layer_1", 1096, 200},
                             {"scroll.clouds.layer_2", 1228, 160},
                             {"scroll.clouds.layer_3", 2008, 100}};

/// Empty when it is open.
std::string whyClosed(const GuildBuildingInfo& building) {
    // The first reason found is the one the player reads: the guild's level, then the opening
    // time, then the building's own level. A guild at level 3 gets the level text for a building
    // that takes 5, even if its opening time is also still to come.
    if (building.available > summary().level)
        return ixo.text("guild.opens_at_level", building.available);
    if (const LocalTime opens = ixo.time->toLocal({building.open}); opens > ixo.time->nowtime())
        return ixo.text("guild.opens_on", dateAndTimeText(ixo.time->calendar(opens)));
    const GuildAttribute& main = mainAtt(building.building);
    // Only some buildings ask for this; theirs must have been raised above level 0.
    if (building.requireMainActive && stateOf(main).level <= 0)
        return ixo.text("guild.raise_building_first", nameOf(main));
    return {};
}

Controller* openBuilding(GuildBuilding building) {
    switch (building) {
        case GuildBuilding::DONATION:
            return ixo.game->openUI(GUILD_DONATION);
        case GuildBuilding::MANAGEMENT:
            return ixo.game->openUI(GUILD_MANAGE);
        case GuildBuilding::PVE:
            return ixo.game->openUI(GUILD_PVE);
        case GuildBuilding::PVP:
            return ixo.game->openUI(GUILD_PVP);
        case GuildBuilding::SHOP:
            return ixo.game->openUI(common::SHOP, {.type = Shop_CurrencyRow::GUILD});
        case GuildBuilding::WELFARE:
            break;
    }
    // WELFARE leaves the switch to end here, as would a value outside the enum, so each path
    // returns a controller.
    return ixo.game->openUI(GUILD_WELFARE);
}

}  // namespace

GuildController::GuildController()
    : SubController({.title = "View/Common/txt/common_txt_navi_guild.png"}) {}

std::vector<std::string> GuildController::preloadList() { return {HALL, HALL_LIGHT}; }

void GuildController::viewDidLoad() {
    ixo.audio->playSceneMusic();
    view().get<ScrollView>("scroll").scrollToPercent({50, 50});
    for (const GuildBuildingInfo& building : guildBuildings()) bindBuilding(building);
    view().click("btn_notice", [this] { editNotice(); });
    view().click("btn_booty", [] { ixo.game->openUI(GUILD_BOOTY); });
    view().click("btn_artifact", [] { ixo.game->openUI(GUILD_ARTIFACT); });
    // The reminder of MANAGEMENT is set by redraw(); the one of WELFARE waits for its event.
    checkPoint(GuildBuilding::PVP, checker::checkGuildPvpFighting());
    redraw();
    decorate();
    // The player was thrown out during a fight, or while the pictures loaded.
    if (!records().inGuild()) return onLeave();
    // The callbacks are empty because this screen redraws its reminders on the events from
    // onEnter().
    records().fetchFightInfo(false, [](const GuildWar&) {});
    records().fetchWelfare([](const GuildWelfare&) {});
}

void GuildController::onEnter() {
    // Pushes come also while the pictures load, and there is no view yet.
    const auto on = [this](const Event<>& event, std::function<void()> show) {
        // A GUILD_LEAVE skipped here is made up for by viewDidLoad(), which checks the membership
        // itself, and skipped changes of the guild by its redraw(). `show` is captured by value,
        // since the listener outlives this call.
        ixo.evt->regist(this, event, [this, show] {
            if (hasView()) show();
        });
    };
    on(GUILD_CHANGED, [this] { redraw(); });
    on(GUILD_ATTRI_CHANGED, [this] { redraw(); });
    on(GUILD_FIGHT_INFO_CHANGED,
       [this] { checkPoint(GuildBuilding::PVP, checker::checkGuildPvpFighting()); });
    on(GUILD_WELFARE_REWARD_CHANGED,
       [this] { checkPoint(GuildBuilding::WELFARE, checker::checkGuildHasWelfare()); });
    on(GUILD_LEAVE, [this] { onLeave(); });
    on(UPDATE_GAME_DAY, [this] { fetch(); });
}

/// Pushes and replies were lost with the line.
void GuildController::onLoginSuccess() { records().inGuild() ? fetch() : onLeave(); }

/// All that can have changed meanwhile, also for the screens above this one.
void GuildController::fetch() {
    // Turns an event into a callback that ignores the reply and posts the event. Its parameter is
    // generic, so it fits replies of different types.
    const auto tell = [](const Event<>& event) {
        return [event](const auto&) { ixo.evt->post(event); };
    };
    // Campaign, booty and artifacts are asked for again only if they are held already. The guild,
    // its war and its welfare are asked for each time.
    if (records().pve) records().fetchPveData(tell(GUILD_INBATTLE_CHANGED), true);
    if (records().booty) records().fetchBootyData(tell(GUILD_BOOTY_CELL_CHANGED), true);
    if (records().artifact) records().fetchArtifactData([](const GuildArtifacts&) {}, true);
    nets.ask("guild.get", [](const pb::GetGroupResp& resp) {
        records().syncPart(resp.group_info());
        // The member's own part can be absent from the reply, and then the held one stays.
        if (resp.has_role_group_data())
            ixo.user->role.syncGroupData(parseGroupData(resp.role_group_data()));
    });
    records().fetchFightInfo(true, [](const GuildWar&) {});
    records().fetchWelfare([](const GuildWelfare&) {});
}

void GuildController::onBtnCloseClick() { preloadMain(); }

// The way to the main screen is handed to the message as its callback, so it isn't taken at once.
void GuildController::onLeave() {
    ixo.game->showMsg(ixo.text("common.quick_word"), ixo.text("guild.no_longer_member"),
                      preloadMain);
}

// ---- The grounds

Node* GuildController::buttonOf(GuildBuilding building) const {
    return view().find(guildBuilding(building).path + std::string(".btn"));
}

void GuildController::bindBuilding(const GuildBuildingInfo& building) {
    Node* button = buttonOf(building.building);
    if (!button) return;
    // Each phase but Began restores the colour, so a touch that is cancelled doesn't leave the
    // building dark.
    view().clicks().addTouch(*button, [button](TouchPhase phase, const Touch&) {
        button->setColor(phase == TouchPhase::Began ? PRESSED : WHITE);
    });
    // The handler keeps a reference to the row, so what guildBuildings() gives must outlive the
    // view.
    view().clicks().addClick(*button, [this, &building] { onGuildBtnClick(building); });
}

void GuildController::decorate() {
    // Up and down cancel out, so the island doesn't wander off however long it runs.
    view()
        .get("scroll.pve")
        .run(act::forever(act::sequence(act::moveBy(3, {0, 10}).ease("inOut"),
                                        act::moveBy(3, {0, -10}).ease("inOut"))));
    // Each layer moves by its width and is then put back where it started, which stays unseen as
    // long as its picture repeats after that width. The third moves at 2008 / 100, about 20 units
    // a second, the first at 1096 / 200, about 5.5.
    for (const Clouds& clouds : CLOUDS)
        if (Node* layer = view().find(clouds.node))
            layer->run(act::forever(act::sequence(act::moveBy(clouds.seconds, {-clouds.width, 0}),
                                                  act::place(layer->position()))));
    Node& effect = view().get("scroll.effect");
    common::GAFSprite::show(effect, {.url = HALL});
    common::GAFSprite::show(effect, {.url = HALL_LIGHT});
}

void GuildController::redraw() {
    showNotice();
    refresh();
    checkPoint(GuildBuilding::MANAGEMENT, checker::checkGuildHasApplicants());
}

void GuildController::refresh() {
    for (const GuildBuildingInfo& building : guildBuildings()) {
        Node* button = buttonOf(building.building);
        Node& site = view().get(building.path);
        // A building without a button in the layout is hidden as a whole, but its site must exist,
        // as get() gives a reference.
        site.setVisible(button);
        if (!button) continue;
        const int look = records().imgForAttri(building.building);
        ex::set(*button, op().img(imgForCertainLv(look, building.building)));
        // The lock is only as fresh as the last refresh(). A tap asks whyClosed() again, so a
        // building whose time has come opens even under an old lock.
        site.get("lock").setVisible(!whyClosed(building).empty());
    }
}

void GuildController::showNotice() {
    const std::string& notice = summary().announcement;
    write(view(), "btn_notice.txt", notice.empty() ? ixo.text("guild.no_notice") : notice);
    // Only the quill is hidden from those without the right. The button stays, and editNotice()
    // answers them with a tip.
    view().get("quill").setVisible(may(guild_right::WRITE_NOTICE));
    write(view(), "guild_name", ixo.text("guild.name_and_level", summary().name, summary().level));
    showBadge(view().get("badge"), summary().icon, true);
}

void GuildController::checkPoint(GuildBuilding building, BadgeSet badges) {
    if (!buttonOf(building)) return;
    auto& reminder =
        ReminderRender::of(view().get(guildBuilding(building).path + std::string(".plaque")));
    reminder.setPointOffset({14, 14});
    reminder.check(badges);
}

// ---- Taps

void GuildController::editNotice() {
    if (!may(guild_right::WRITE_NOTICE))
        return ixo.game->showTip(ixo.text("guild.officers_write_notices"));
    ixo.game->openUI(GUILD_NOTICE_EDIT, {.notice = summary().announcement});
}

void GuildController::onGuildBtnClick(const GuildBuildingInfo& building) {
    // Checked before whyClosed(), which could otherwise promise an opening at level GUILD_NEVER.
    if (building.available == GUILD_NEVER) return;
    if (const std::string why = whyClosed(building); !why.empty()) return ixo.game->showTip(why);
    openBuilding(building.building);
}

}  // namespace game::guild
