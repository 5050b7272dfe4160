#include "app/frame/Frame.h"

#include "app/config/Tables.h"
#include "app/model/UserInfoCache.h"
#include "app/services/EquipSuitManager.h"
#include "app/services/MainService.h"
#include "app/services/ModuleUtils.h"
#include "app/services/PointUtils.h"

struct Frame::Rules {
    game::Tables tables;
    game::UserInfoCache user;
    game::ModuleUtils module;
    game::PointUtils point;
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
    ixo.module = &rules_->module;
    ixo.point = &rules_->point;
    ixo.ms = &rules_->ms;
    ixo.suit = &rules_->suit;
    layers = std::make_unique<game::LayerManager>();
    ixo.layers = layers.get();
}

Frame::~Frame() {
    layers.reset();
    ixo = {};
}
