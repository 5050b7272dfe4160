/*
 * Starts the announced services in the order of their rank and keeps what each start returns, so
 * that they can be ended in reverse. The rank follows the slot in the registry, and a service may
 * use those of lower slots while it is being made. The centre server is already there by then and
 * is set up once more at the end.
 */
#include "app/start/Services.h"

#include <algorithm>
#include <stdexcept>

#include "app/Service.h"
#include "app/config/table/TableFiles.h"
#include "app/config/text/Language.h"
#include "app/events/EventManager.h"
#include "app/manager/LayerManager.h"
#include "app/services/login/CenterServer.h"
#include "engine/scene/Director.h"
#include "net/Nets.h"

namespace game {

namespace {

// Their layers are also parts of programs that run no game.
const Service data{&Registry::data, [] { return std::make_unique<Tables>(gameTables()); }};
// Reads ixo.data while it is made, so the slot of data has to come before this one.
const Service lan{&Registry::lan, [] { return std::make_unique<Language>(*ixo.data); }};
const Service evt{&Registry::evt};

std::vector<const Service*> byRank() {
    std::vector<const Service*> services = Service::all();
    std::ranges::stable_sort(services, {}, &Service::rank);
    // After the sorting, equal ranks are neighbours. Services without a slot may share NO_SLOT.
    // The rank counts bytes: with pointers of 8 bytes, rank 16 is reported as slot 3.
    const auto twice = std::ranges::adjacent_find(services, {}, &Service::rank);
    if (twice != services.end() && (*twice)->rank != Service::NO_SLOT)
        throw std::logic_error("two services are announced for slot " +
                               std::to_string((*twice)->rank / sizeof(void*) + 1) +
                               " of the registry");
    return services;
}

}  // namespace

Services::Services() {
    for (const Service* service : byRank()) running_.push_back(service->start());
    ixo.centerServer->init();
}

// This body runs before running_ is destroyed, so screens and network are taken down while the
// services still exist.
Services::~Services() {
    // No screen outlives its services.
    ixo.layers->clearAll();
    engine::director().replaceScene(nullptr);
    nets.end();
}

}  // namespace game
