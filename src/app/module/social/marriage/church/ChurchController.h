#pragma once

#include <memory>

#include "app/manager/SubController.h"
#include "app/model/social/MarriageData.h"
#include "app/module/common/lists/CellList.h"

namespace pb {
class WeddingRoomNotify;
}

namespace game::marriage {

class Envelopes;

/// The church that the player is in, as one of the couple or as a guest: the vows, the guests with
/// their gifts, and the red envelopes.
class ChurchController : public SubController {
public:
    ChurchController()
        : SubController({.title = "View/Common/txt/common_txt_navi_church.png", .exit = true}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override;
    void onBtnCloseClick() override;
    bool leavingCosts() const override { return !host_; }

    // ---- showing the room
    void showCouple(const WeddingRoom& room);
    void refreshGuests();
    void refreshDiamondList();
    void syncHongbao();
    void announceGift(const std::string& nickname, int64_t type);
    void onNews(const pb::WeddingRoomNotify& news);
    void onClosed();

    // ---- buttons
    void collect();
    void sendHongbao();
    void catchHongbao(int64_t id);
    void leave();

    bool host_ = false;
    common::CellList<RoleBaseInfo>*hostsList_ = nullptr, *guestsList_ = nullptr;
    common::CellList<WeddingRoom::Gifts>* gifts_ = nullptr;
    Envelopes* envelopes_ = nullptr;
    std::weak_ptr<engine::Node> ceremony_, chat_;
};

}  // namespace game::marriage
