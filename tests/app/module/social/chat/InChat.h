/*
 * Adds talking and sample links to the meeting with Bob, for tests and shots alike. Bob's words go
 * to the server as a request, Ann's through the input field, so the chat must be open before she
 * speaks. The samples draw on her pets and the loaded tables, so they need an entered game.
 */
#pragma once

#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/table/Tables.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/social/chat/Options.h"
#include "app/module/social/friend/WithBob.h"
#include "app/services/social/ChatManager.h"

namespace game::chat {

template <class Base>
class InChat : public WithBob<Base> {
protected:
    void bobSays(const std::string& words, int key = ChatKey::WORLD) {
        pb::ChatReq req;
        pb::Chat& chat = *req.mutable_chat();
        chat.mutable_speeker()->set_sid(ixo.user->user.serverid);
        // Keys are one higher than the channel numbers in the request.
        chat.set_channel(key - 1);
        chat.set_msg(words);
        // A whisper has to name its listener; the other channels go without one.
        if (key == ChatKey::PRIVATE) chat.add_listeners()->set_username(this->player().username);
        this->template bobAsks<pb::ChatResp>("send.chat", req);
    }
    void annSays(const std::string& words) {
        this->type("input", words);
        this->tap("btn_send");
    }
    /// As it travels.
    static std::string sent(const ChatLink& link) { return withLink(linkLabel(link), link); }

    // Needs at least one pet in her list, and takes the first.
    static ChatLink pet() {
        return {.tp = ChatLink::PET,
                .id = ixo.user->pets.list.begin()->id,
                .lvl = 30,
                .star = 3,
                .qua = 4,
                .attri = {13, 5000, 300, 200, 150, 100}};
    }
    static ChatLink equip() {
        return {.tp = ChatLink::EQUIP, .id = lastOf<EquipRow>(), .lvl = 12, .star = 2};
    }
    static ChatLink card() { return {.tp = ChatLink::CARD, .id = lastOf<CardRow>(), .lvl = 2}; }
    static ChatLink goods() { return {.tp = ChatLink::ITEM, .id = ITEM_COIN_ID}; }

private:
    template <class Row>
    static int64_t lastOf() {
        // Picks the last row, so no id has to be written down here. The table must not be empty.
        return std::prev(ixo.data->all<Row>().end())->ID;
    }
};

}  // namespace game::chat
