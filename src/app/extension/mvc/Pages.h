#pragma once

#include <initializer_list>

#include "app/extension/mvc/ScreenOptions.h"

namespace game {

/// What a function id opens when it isn't simply the screen with that id: one page of a screen.
struct Page {
    template <class Options>
    Page(int64_t functionId, Screen<Options> screen, std::type_identity_t<Options> arguments = {})
        : functionId(functionId), screen(screen), arguments(std::move(arguments)) {}

    int64_t functionId;
    ScreenName screen;
    ScreenArguments arguments;
};

/// The pages of one feature that others can open by their ids, listed beside its screens:
///
///     const Pages pages{{MODULE_ID::tower_shop, SHOP, {Shop_CurrencyRow::TOWER}}};
class Pages {
public:
    Pages(std::initializer_list<Page> pages);

    /// Null when there is none.
    static const Page* find(int64_t functionId);
};

}  // namespace game
