#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace game {

struct NoOptions {};

/// The name of a screen and the type of its options, declared together in the Options.h of its
/// feature, so that its row, its controller and whoever opens it can't differ:
///
///     inline constexpr Screen<FosterOptions> PET_FOSTER{"PetFoster"};
///
///     ixo.game->openUI(pet::PET_FOSTER, {.rid = cat.id});  // anywhere above the model
///     show(arguments(PET_FOSTER).rid);                     // in its controller
template <class Options = NoOptions>
struct Screen {
    const char* name;
};

/// Any Screen, or the bare name that a script or a table gives.
struct ScreenName : std::string_view {
    template <class Options>
    constexpr ScreenName(Screen<Options> screen)
        : std::string_view(screen.name), options(&typeid(Options)) {}
    constexpr ScreenName(const char* bare) : std::string_view(bare) {}
    constexpr ScreenName(std::string_view bare) : std::string_view(bare) {}
    ScreenName(const std::string& bare) : std::string_view(bare) {}

    const std::type_info* options = nullptr;  ///< null for a bare name
};

}  // namespace game
