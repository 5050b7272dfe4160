#pragma once

#include <map>
#include <string>
#include <string_view>

#include "app/extension/Op.h"

namespace game {

/// The looks that have a name: option records by the kind of node that they are for ("label",
/// "cmlabel", "skeleton" …). Layouts name those of labels in a node's `data`.
class OptionCache {
public:
    /// With the looks that the whole game uses.
    OptionCache();

    /// Takes the place of an older one of that name.
    void regist(std::string_view kind, std::string_view name, ex::Op options);
    /// Without a name, all of the kind.
    void unregist(std::string_view kind, std::string_view name = {});  ///< unused
    /// Null when there is none.
    const ex::Op* get(std::string_view kind, std::string_view name) const;

private:
    std::map<std::string, std::map<std::string, ex::Op, std::less<>>, std::less<>> cache_;
};

namespace ex {

OptionCache& presets();

}  // namespace ex

}  // namespace game
