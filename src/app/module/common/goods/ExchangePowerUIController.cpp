/*
 * Fills the numbered slots of the view with the entries of POTIONS and uses one on a tap. init()
 * can run repeatedly: use() calls it after the reply, so counts and gray icons are set anew.
 */
#include "app/module/common/goods/ExchangePowerUIController.h"

#include "app/Registry.h"
#include "app/manager/requests/Request.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "proto/bag.pb.h"

namespace game::common {

namespace {

struct Potion {
    int64_t id;
    int stamina;
};
// The order is that of the slots: the first entry fills icon_1 and lab_1, so the view needs such a
// pair for each entry.
constexpr Potion POTIONS[] = {{164010024, 30}, {164010023, 60}, {164010022, 120}};

}  // namespace

void ExchangePowerUIController::viewDidLoad() {
    view().click("btn_close", [this] { close(); });
}

void ExchangePowerUIController::init() {
    int slot = 0;
    for (const Potion& potion : POTIONS) {
        const std::string number = std::to_string(++slot);
        const int64_t count = held(potion.id);
        ItemIcon& icon =
            itemIconIn(view().get("icon_" + number), {{.id = potion.id, .num = count}});
        icon.setGray(count <= 0);
        icon.onClick([this, id = potion.id] {
            // Asked again at the tap, as the count that init() read may be outdated by then.
            if (held(id) > 0) use(id);
        });
        view()
            .get<engine::Label>("lab_" + number)
            .setText(ixo.text("goods.stamina_gain", potion.stamina));
    }
}

void ExchangePowerUIController::use(int64_t potion) {
    pb::ItemUseReq req;
    pb::Item& item = *req.add_items();
    item.set_id(potion);
    item.set_num(1);
    // The captured self keeps this controller alive until the reply has been handled.
    sendRequest("item.use", req, {.rewards = true},
                [self = shared(this)](const pb::ItemUseResp&) { self->init(); });
}

}  // namespace game::common
