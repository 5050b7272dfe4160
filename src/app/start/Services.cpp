#include "app/start/Services.h"

#include "app/Registry.h"
#include "app/components/TipMessageController.h"
#include "app/config/Language.h"
#include "app/config/TableFiles.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/LayerManager.h"
#include "app/manager/PoolManager.h"
#include "app/manager/center/CenterNotify.h"
#include "app/manager/center/ClientReport.h"
#include "app/manager/sdk/Milestones.h"
#include "app/manager/sdk/SDKHelper.h"
#include "app/manager/sdk/TrackingManager.h"
#include "app/model/TimeData.h"
#include "app/model/UserInfoCache.h"
#include "app/services/CenterServer.h"
#include "app/services/InheritData.h"
#include "app/services/LoginService.h"
#include "app/utils/LocalState.h"
#include "app/utils/SettingsFile.h"
#include "app/utils/Shaker.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"

namespace game {

namespace {

/// A service, or the pointer to one, that stands in the registry while it lives.
template <class Service, class Real = Service>
struct Slot {
    template <class... Arguments>
    explicit Slot(Service* Registry::*slot, Arguments&&... arguments)
        : service(std::forward<Arguments>(arguments)...), slot(slot) {
        if constexpr (std::is_base_of_v<Service, Real>)
            ixo.*slot = &service;
        else
            ixo.*slot = service.get();
    }
    ~Slot() { ixo.*slot = nullptr; }
    Slot(const Slot&) = delete;

    Real service;
    Service* Registry::*slot;
};

}  // namespace

struct Services::All {
    Slot<DataManager> data{&Registry::data, gameTables()};
    Slot<Language> lan{&Registry::lan, data.service};
    Slot<GameSettings, SettingsFile> sets{&Registry::sets};
    Slot<EventManager> evt{&Registry::evt};
    Slot<TrackingManager> tracking{&Registry::tracking};
    Slot<TimeData> time{&Registry::time};
    Slot<UserInfoCache> user{&Registry::user};
    Slot<PoolManager> pools{&Registry::pools};
    Slot<LayerManager> layers{&Registry::layers};
    Slot<GameManager> game{&Registry::game};
    Slot<Shaker> shaker{&Registry::shaker};
    Slot<TipMessageController> tips{&Registry::tips};
    Slot<LocalState> state{&Registry::state};
    Slot<CenterNotify> center{&Registry::center};
    Slot<SDKManager, std::unique_ptr<SDKManager>> sdk{&Registry::sdk, SDKHelper::make()};
    Milestones milestones;
    ErrorReports errors;
    Slot<LoginService> loginService{&Registry::loginService};
    Slot<IxoAudio> audio{&Registry::audio};
    Slot<InheritData> inherit{&Registry::inherit};
};

Services::Services() : all_(std::make_unique<All>()) { centerServer.init(); }

Services::~Services() {
    engine::director().replaceScene(nullptr);  // no screen outlives its services
    nets.end();
}

}  // namespace game
