#include "app/module/common/goods/MoneyText.h"

#include "app/Registry.h"
#include "app/manager/sdk/PayService.h"

namespace game::common {

std::string moneyText(double price) {
    constexpr int64_t ON_ANDROID = 202004, ELSEWHERE = 292004;
    return formatText(
        ixo.string(PayService::store() == StoreSystem::ANDROID ? ON_ANDROID : ELSEWHERE), price);
}

}  // namespace game::common
