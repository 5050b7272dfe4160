#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "app/Registry.h"

namespace game {

/// Announces a service in its own source file; every game then makes one and keeps it in its slot
/// of the registry:
///
///     const Service ixoAudio{&Registry::audio};
///     // The slot is of an interface:
///     const Service settingsFile{&Registry::sets, Service::of<SettingsFile>};
///     // It only listens, and has no slot:
///     const Service milestones{Service::of<Milestones>};
class Service {
public:
    template <class T>
    static std::unique_ptr<T> of() {
        return std::make_unique<T>();
    }

    template <class T>
    explicit Service(T* Registry::*slot) : Service(slot, of<T>) {}

    /// `make` answers a unique_ptr to the service.
    template <class T, class Make>
    Service(T* Registry::*slot, Make make)
        : rank(size_t(reinterpret_cast<char*>(&(ixo.*slot)) - reinterpret_cast<char*>(&ixo))),
          start([slot, make]() -> std::shared_ptr<void> {
              if (ixo.*slot) return nullptr;
              auto* made = make().release();
              ixo.*slot = made;
              return {made, [slot](auto* ended) {
                          ixo.*slot = nullptr;
                          delete ended;
                      }};
          }) {
        all().push_back(this);
    }

    /// Those without a slot are made after all others.
    template <class T>
    explicit Service(std::unique_ptr<T> (*make)()) : rank(NO_SLOT), start(make) {
        all().push_back(this);
    }

    Service(const Service&) = delete;

    static std::vector<const Service*>& all() {
        static std::vector<const Service*> announced;
        return announced;
    }

    static constexpr size_t NO_SLOT = SIZE_MAX;
    const size_t rank;
    /// Makes the service, which lives as long as the result. A slot that is filled already stays.
    const std::function<std::shared_ptr<void>()> start;
};

}  // namespace game
