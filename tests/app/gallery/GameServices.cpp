/*
 * Builds the services that game pages lean on and hangs them on the shared registry ixo. Each
 * service is a function static, made on the first call and kept until the program ends, so the
 * pointers in ixo stay valid from page to page. Later calls return at once.
 */
#include "tests/app/gallery/GameServices.h"

#include "app/Registry.h"
#include "app/components/Shaker.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "app/config/text/Language.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/TipMessageController.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/services/SettingsFile.h"
#include "app/services/town/MainService.h"

void gallery::useGame() {
    using namespace game;
    if (ixo.game) return;
    useResources();
    static DataManager data(gameTables());
    static Language language(data);
    static EventManager events;
    static TimeData time;
    static GameManager game;
    static SettingsFile settings;
    ixo.sets = &settings;
    ixo.data = &data;
    ixo.lan = &language;
    ixo.evt = &events;
    ixo.time = &time;
    ixo.game = &game;
    // The first group is already in ixo when these are made, so a constructor here can reach
    // tables, texts and events through it.
    static UserInfoCache user;
    static LayerManager layers;
    static Shaker shaker;
    static IxoAudio audio;
    static TipMessageController tips;
    static ModuleUtils module;
    static MainService town;
    ixo.user = &user;
    ixo.layers = &layers;
    ixo.shaker = &shaker;
    ixo.audio = &audio;
    ixo.tips = &tips;
    ixo.module = &module;
    ixo.ms = &town;
    user.role.nickname = "Mabel";
}
