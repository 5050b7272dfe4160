/*
 * Opens the scene that follows a battle and the screens that belong on it. Most ways only make a
 * list of WaitOpen entries and hand it to toTown, toHub, toMap or toInfluence; the guild ways open
 * their scene and screens themselves. A list is opened in order, so its last entry comes last.
 * Hub, map and guild screens wait for the scene's view, while the town's are left with the main
 * service before it is preloaded. Where a defeat can lead to a help screen, helpOr picks it.
 */
#include "app/module/battle/flow/WaysBack.h"

#include "app/Registry.h"
#include "app/config/FunctionIds.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/SceneManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/campaign/PveData.h"
#include "app/model/challenge/DeviltrialsData.h"
#include "app/model/guild/GuildData.h"
#include "app/model/social/MarriageData.h"
#include "app/module/activity/Options.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/campaign/Options.h"
#include "app/module/challenge/eden/Options.h"
#include "app/module/challenge/hub/Options.h"
#include "app/module/challenge/hunting/Options.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/challenge/trials/Options.h"
#include "app/module/challenge/worldboss/Options.h"
#include "app/module/goods/equip/Options.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Scene.h"
#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/pet/Options.h"
#include "app/module/influence/Options.h"
#include "app/module/social/friend/Options.h"
#include "app/module/social/marriage/Options.h"
#include "app/module/town/task/Options.h"
#include "app/services/guild/TerritoryWar.h"
#include "app/services/influence/InfluenceData.h"
#include "app/services/town/MainService.h"

namespace game::battle::back {

namespace {

using Screens = std::vector<WaitOpen>;
// For WaitOpen::openUI: with it openAll calls openUI, without it loadUI.
constexpr bool POP_UP = true;

void openAll(const Screens& screens) {
    for (const WaitOpen& screen : screens)
        screen.openUI ? ixo.game->openUI(screen.name, screen.option)
                      : ixo.game->loadUI(screen.name, screen.option);
}

void toTown(Screens screens = {}) {
    // The list is handed over before the preload starts. Without screens an empty list is set.
    ixo.ms->setWaitOpens(std::move(screens));
    preloadMain();
}

void toHub(Screens screens) {
    // The callback holds its own copy of the list, because it runs when the view has loaded and
    // not within this call.
    ixo.game->openScene(challenge::PVE_MENU, {},
                        {.onViewDidLoad = [screens](Controller&) { openAll(screens); }});
}

/// The screen that the player has chosen after a defeat, or else the usual ones.
Screens helpOr(LoseChoice choice, Screens usual, Growth petTab = Growth::LEVEL) {
    // A help choice replaces the usual screens altogether; only CLOSE keeps them. petTab matters
    // for IMPROVE_PET alone.
    switch (choice) {
        case LoseChoice::NEW_PET:
            return {{summon::SUMMON}};
        case LoseChoice::IMPROVE_PET:
            return {{pet::PET_FOSTER, {.tab = petTab}}};
        case LoseChoice::IMPROVE_EQUIPMENT:
            return {{equip::EQUIP}};
        case LoseChoice::CLOSE:
            break;
    }
    return usual;
}

void toMap(const BattleArgs& args, AreaPlace place, LoseChoice choice) {
    Screens screens;
    // The ruin's level goes in first, so a help screen is opened after it. A ruin with NEW_PET
    // gives PVE_RUIN_LEVEL, then SUMMON.
    if (const auto& ruin = args.of<CampaignArgs>().ruin)
        screens.push_back({campaign::PVE_RUIN_LEVEL, {.id = ruin->id, .stage = ruin->stage}});
    for (WaitOpen& help : helpOr(choice, {})) screens.push_back(std::move(help));
    // Both the ruin and the help screens are opened with openUI here, whatever their entries said
    // before.
    for (WaitOpen& screen : screens) screen.openUI = POP_UP;
    ixo.game->openScene(campaign::PVE, {.chapter = place.chapter,
                                        .area = place.area,
                                        .onViewLoaded = [screens] { openAll(screens); }});
}

/// The war has gone on meanwhile, so its screens wait for its news.
void toInfluence(Screens screens) {
    // The server may have closed the war during the fight.
    if (!ixo.module->enableOpenModule(MODULE_ID::role_inf)) return toTown();
    // The caller's screens come after the arena page: INF_MAP and INF_MY_MINE become PVP, INF_MAP,
    // INF_MY_MINE.
    screens.insert(screens.begin(), WaitOpen(pvp::PVP));
    ixo.influence->getInfo([screens] { toTown(screens); }, false);
}

/// Options for a screen whose closing redraws the one below it.
ScreenOptions refreshing(Controller* below) {
    // If the controller below is null or of another type, the options stay empty and closing
    // redraws nothing.
    auto* screen = dynamic_cast<guild::PveScreen*>(below);
    if (!screen) return {};
    return {.closeCallBack = engine::weakly(below, [screen] { screen->refresh(); })};
}

}  // namespace

void campaign(const BattleArgs& args, LoseChoice choice) {
    const auto& [ruin, turnBack, from] = args.of<CampaignArgs>();
    // On CLOSE a given turnBack comes before every other target. A help choice passes it by.
    if (turnBack && choice == LoseChoice::CLOSE) return turnBack();
    // A help choice is turned into NONE, so the switch falls through to the map, where toMap opens
    // the chosen screen.
    switch (choice == LoseChoice::CLOSE ? from.tp : BattleReturn::NONE) {
        case BattleReturn::FOSTER:
            return toTown({{character::FOSTER}});
        case BattleReturn::PET_FOSTER:
            return toTown({{pet::PET_FOSTER, {.rid = from.rid}}});
        case BattleReturn::TASK:
            return toTown({{task::TASK}});
        default:
            break;
    }
    // Without passNew the player returns to the stage just fought. With it the map opens at his
    // current progress, whose fortress and chapter fill the place in that order.
    if (!ixo.user->pve.passNew) return campaignMap(args, choice);
    const PveData::Process frontier = ixo.user->pve.getCurrentProcess();
    toMap(args, {frontier.fortress, frontier.chapter}, choice);
}

void campaignMap(const BattleArgs& args, LoseChoice choice) {
    // A stage that has no place on the map falls back to a default AreaPlace.
    toMap(args, placeOfStage(*ixo.data, args.stage).value_or(AreaPlace()), choice);
}

void hub(const BattleArgs&, LoseChoice) { toHub({}); }

void tower(const BattleArgs&, LoseChoice choice) {
    // After CLOSE the entry screen is opened before the tower itself; a help choice drops both.
    toHub(helpOr(choice, {{tower::TOWER_ENTRY}, {tower::TOWER}}));
}

void hunt(const BattleArgs&, LoseChoice choice) { toHub(helpOr(choice, {{hunting::HUNTING}})); }

void devil(const BattleArgs& args, LoseChoice) {
    // The trials data was read before the fight, so it is marked stale before it is fetched. The
    // hub opens from the fetch callback, which holds a copy of the type instead of a reference
    // into args.
    ixo.user->devil.markAsDirty();
    ixo.user->devil.fetch([type = args.of<DevilArgs>().type](const DeviltrialsData::Data&) {
        toHub({{challenge::PVE_DEVIL_TRIALS_SELECT},
               {challenge::PVE_DEVIL_TRIALS_LEVEL},
               {challenge::PVE_DEVIL_TRIALS, {.type = type}}});
    });
}

void worldBoss(const BattleArgs&, LoseChoice) { toHub({{challenge::PVE_WORLD_BOSS, {}, POP_UP}}); }

void toEdenGate(int index) { toHub({{eden::EDEN_GATE, {.index = index}}}); }

void guildStage(const BattleArgs& args, LoseChoice) {
    // Fortress and stage are copied, since args may be gone when the view has loaded.
    const auto open = [fortress = args.of<GuildStageArgs>().fortress,
                       stage = args.stage](Controller&) {
        // Each screen must be open before the next, because its controller goes into the next
        // one's options. Closing the level thus refreshes the map, and closing the map refreshes
        // the chapters.
        Controller* chapters = ixo.game->openUI(guild::GUILD_PVE);
        Controller* map =
            ixo.game->openUI(guild::GUILD_PVE_MAP, {.fortress = fortress}, refreshing(chapters));
        ixo.game->openUI(guild::GUILD_PVE_LEVEL, {stage, fortress}, refreshing(map));
    };
    ixo.game->openScene(guild::GUILD, {}, {.onViewDidLoad = open});
}

void guildWar(const BattleArgs& args, LoseChoice) {
    const auto open = [fought = args.of<GuildWarArgs>().guild](Controller& home) {
        // The screens follow 0.1 seconds after the view has loaded. Membership is looked at only
        // then, and a player without a guild just stays in the scene.
        home.once(0.1, [fought] {
            const GuildData& records = ixo.user->guild;
            if (!records.inGuild()) return;
            ixo.game->loadUI(guild::GUILD_PVP);
            // A replay names no guild.
            const int64_t owner = records.territory ? records.territory->guild : fought;
            // A known territory goes before the guild fought: with 12 and 30, territory 12 opens.
            // If neither is known the id is 0 and GUILD_PVP stands alone.
            if (owner) war::openTerritory(owner);
        });
    };
    ixo.game->openScene(guild::GUILD, {}, {.onViewDidLoad = open});
}

// Unlike toTown, this sets no list of waiting screens.
void town(const BattleArgs&, LoseChoice) { preloadMain(); }

void arena(const BattleArgs& args, LoseChoice) {
    const auto& duel = args.of<DuelArgs>();
    pvp::PvpOptions page{.pvpType = duel.pvpType};
    // The ladder page is given the result of the duel, the other arena pages the sub-page to
    // return to.
    if (duel.pvpType == pvp::LADDER)
        page.result = int(duel.winner);
    else
        page.subIndex = duel.subIndex;
    toTown({{pvp::PVP, page}});
}

void friends(const BattleArgs&, LoseChoice) { toTown({{friends::FRIEND}}); }

void mascot(const BattleArgs&, LoseChoice) {
    toTown(
        {{activity::ACTIVITY_FRAME, {.index = ixo.user->activity.tabOf(activity_kind::MASCOT)}}});
}

void mineAttack(const BattleArgs& args, LoseChoice choice) {
    // INF_MAP is only a starting value here; name and option are both taken from the arguments.
    WaitOpen root(influence::INF_MAP);
    const auto& mine = args.of<MineArgs>();
    root.name = mine.root;
    root.option = mine.option;
    // CLOSE leads to PVP, INF_MAP and the root screen. IMPROVE_PET leads to PVP and PET_FOSTER,
    // opened at the quality tab instead of the level tab.
    toInfluence(helpOr(choice, {{influence::INF_MAP}, root}, Growth::QUALITY));
}

void mineStage(const BattleArgs&, LoseChoice) {
    toInfluence({{influence::INF_MAP}, {influence::INF_MY_MINE, {}, POP_UP}});
}

void weddingBoss(const BattleArgs&, LoseChoice) {
    // The church screens need a room. Without one the player gets a tip and the bare town.
    if (ixo.user->marriage.room)
        return toTown({{marriage::MARRIAGE_CHURCH}, {marriage::MARRIAGE_BOSS}});
    ixo.game->showTip(ixo.text("battle.church_closed"));
    toTown();
}

}  // namespace game::battle::back
