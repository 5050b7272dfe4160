#include "app/manager/sdk/channels/PayCode.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/table/Tables.h"

namespace game::paycode {

std::optional<int> find(std::optional<int> PayCodeRow::*channel, const std::string& product) {
    const auto* row = ixo.data->all<PayCodeRow>().first(
        [&](const PayCodeRow& each) { return each.Product == product; });
    return row ? row->*channel : std::nullopt;
}

std::optional<int> getCode(const std::string& product) {
    if (build.is("hosk")) return find(&PayCodeRow::hosk, product);
    if (build.is("nebrin")) return find(&PayCodeRow::nebrin, product);
    if (build.is("ios_harto")) return find(&PayCodeRow::ios_harto, product);
    return {};
}

}  // namespace game::paycode
