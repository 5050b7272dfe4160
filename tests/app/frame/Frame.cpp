/*
 * Fills the global ixo with enough objects for screens to open without a running game. The
 * fixture's own members go in first, then Rules is built, whose constructor already uses ixo, and
 * the layers come last. The destructor takes the layers down while ixo is still filled and empties
 * it afterwards.
 */
#include "app/frame/Frame.h"

#include "app/config/table/Tables.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/TipMessageController.h"
#include "app/model/Teller.h"
#include "app/model/UserInfoCache.h"
#include "app/services/PointUtils.h"
#include "app/services/SettingsFile.h"
#include "app/services/goods/EquipSuitManager.h"
#include "app/services/town/MainService.h"

struct Frame::Rules {
    Rules() {
        ixo.sets = &sets;
        // Made here and not as a plain member, because ixo.sets has to be filled before the audio
        // reads it.
        ixo.audio = &audio.emplace();
        // PointUtils is built while ixo.evt points at `unheard`, so what it registers there misses
        // the events that a test posts.
        game::EventManager* const events = std::exchange(ixo.evt, &unheard);
        point.emplace();
        ixo.evt = events;
    }

    game::SettingsFile sets;
    std::optional<game::IxoAudio> audio;  ///< reads the settings when it is made
    game::TipMessageController tips;
    game::Tables tables;
    game::UserInfoCache user;
    testing::NiceMock<Teller> teller;
    game::ModuleUtils module;
    game::EventManager unheard;  ///< by the red points, which would ask services that aren't here
    std::optional<game::PointUtils> point;
    game::MainService ms;
    game::EquipSuitManager suit;
};

Frame::Frame() {
    ixo.evt = &events;
    ixo.time = &time;
    ixo.game = &game;
    ixo.centerServer = &centerServer;
    ixo.requests = &requests;
    rules_ = std::make_unique<Rules>();
    ixo.data = &rules_->tables;
    ixo.user = &rules_->user;
    ixo.trigger = &rules_->teller;
    ixo.module = &rules_->module;
    ixo.point = &*rules_->point;
    ixo.tips = &rules_->tips;
    ixo.ms = &rules_->ms;
    ixo.suit = &rules_->suit;
    layers = std::make_unique<game::LayerManager>();
    ixo.layers = layers.get();
}

Frame::~Frame() {
    layers.reset();
    ixo = {};
}
