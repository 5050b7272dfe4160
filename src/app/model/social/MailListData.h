#pragma once

#include <string>
#include <variant>
#include <vector>

#include "app/config/social/MailTemp.h"
#include "app/model/RecordList.h"
#include "app/model/TimeData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {

/// One thing that the server gives.
using Gift = std::variant<ItemData, EquipRecord, CardRecord, CharacterRecord>;

struct MailRecord {
    int64_t guid = 0;
    MailType type = MailType::SYSTEM;
    int ttype = 0;   ///< unused
    int64_t id = 0;  ///< unused
    std::string sender;
    std::string title;
    std::string content;
    bool read_flag = false;
    bool reward_flag = false;  ///< there is nothing (more) to take
    ServerTime create_time;
    ServerTime read_time;    ///< unused
    ServerTime reward_time;  ///< unused
    ServerTime expiry_time;  ///< unused
    std::vector<Gift> reward;
    bool isReaded = false;  ///< "mail.read" has returned it since the list was last fetched
};

/// The player's mailbox.
class MailListData {
public:
    RecordList<MailRecord, &MailRecord::guid> list;
    /// Those that aren't read or hold something to take. The town has its mail button while there
    /// are any.
    int unread_mail_num = 0;

    // All post UPDATE_MAIL with that number.
    void updateUnreadNum();
    void addMail(MailRecord mail);
    bool syncMail(MailRecord mail);
    void deleteMail(int64_t guid);
    void readMail(int64_t guid);  ///< unused
    void getMailReward(int64_t guid);

    const MailRecord* getMail(int64_t guid) const { return list.find(guid); }
    bool checkRedPoint() const;  ///< unused: whether any isn't read

    /// New mail makes a sound when the player is back in town.
    bool sound = false;
    void recordSound() { sound = true; }
};

}  // namespace game
