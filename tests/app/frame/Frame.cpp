#include "app/frame/Frame.h"

Frame::Frame() {
    ixo.evt = &events;
    ixo.time = &time;
    ixo.game = &game;
    ixo.centerServer = &centerServer;
    ixo.requests = &requests;
    layers = std::make_unique<game::LayerManager>();
    ixo.layers = layers.get();
}

Frame::~Frame() {
    layers.reset();
    ixo = {};
}
