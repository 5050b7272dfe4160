/*
 * Builds a letter at the end of the role's stored mail list and then pushes a copy of it.
 * `sendMail` fills in the letter's own words, `write` adds what the template row gives, and
 * `enclose` turns gifts into reward entries. `mailUnclaimed` merges its rewards first and then
 * goes the same way.
 */
#include "server/game/social/Mail.h"

#include "app/config/goods/ItemRules.h"
#include "app/config/social/MailTemp.h"
#include "app/config/text/String.h"
#include "server/game/Trade.h"
#include "server/game/heroes/Heroes.h"

namespace server {

namespace {

constexpr int64_t KEPT_FOR = 30 * DAY;

// A plain item becomes one entry with a count, while equipment, cards and characters get one entry
// per piece. Three of a plain item make one entry with num 3; three cards make three entries, each
// with its own guid.
void enclose(pb::Mail& mail, World& world, const game::ItemCount& gift) {
    const game::ItemConfig config = game::getItemConfig(world.tables, gift.id);
    const auto* character = world.tables.find<game::CharacterRow>(gift.id);
    if (!config.equip && !config.card && !character) {
        pb::Item& item = *mail.add_reward()->mutable_item()->mutable_item() =
            withId<pb::Item>(gift.id);
        return item.set_num(gift.count);
    }
    for (int64_t i = 0; i < gift.count; ++i) {
        pb::ResourceSync::Entry& entry = *mail.add_reward();
        if (character)
            *entry.mutable_pet() = newPet(*character);
        else if (config.equip)
            (*entry.mutable_equip() = withId<pb::Equip>(gift.id)).set_guid(world.nextGuid());
        else
            (*entry.mutable_card() = withId<pb::Card>(gift.id)).set_guid(world.nextGuid());
    }
}

void write(pb::Mail& mail, const game::Tables& tables, const game::MailTempRow& row,
           const Letter& letter) {
    mail.set_tid(row.ID);
    mail.set_tempid(row.ID);
    // The row's foot signs the letter only if the caller named no sender. A FOOT without a text
    // row leaves it unsigned.
    if (const auto* foot = tables.find<game::StringRow>(row.FOOT); foot && letter.sender.empty())
        mail.set_sender(foot->CONTENT);
    for (const auto& param : letter.params) {
        if (const auto* number = std::get_if<int64_t>(&param))
            mail.add_content_params()->set_intvalue1(*number);
        else
            mail.add_content_params()->set_strvalue1(std::get<std::string>(param));
    }
}

}  // namespace

void sendMail(Role& role, const Letter& letter) {
    if (role.madeUp()) return;
    const auto* row =
        letter.tempid ? &rowOf<game::MailTempRow>(role.tables(), letter.tempid) : nullptr;
    pb::RoleData& data = role.data();
    pb::Mail& mail = *data.mutable_mail_list()->add_mail();
    // The counter moves on with every letter, so the id of a deleted letter is not used again.
    mail.set_ins_id(data.guid_mng().next_mail_guid());
    data.mutable_guid_mng()->set_next_mail_guid(mail.ins_id() + 1);
    mail.set_create_time(role.now());
    mail.set_expiry_time(role.now() + KEPT_FOR);
    mail.set_title(letter.title);
    mail.set_content(letter.content);
    mail.set_sender(letter.sender);
    if (row) write(mail, role.tables(), *row, letter);
    // The row's reward is used only if there is a row, the letter brings no reward and `wordsOnly`
    // is off. Otherwise the letter's own list counts, even an empty one.
    const bool usual = row && letter.reward.empty() && !letter.wordsOnly;
    for (const game::ItemCount& gift : usual ? row->REWARD : letter.reward)
        enclose(mail, role.world, gift);
    // This must follow `write`, which may have supplied the sender.
    if (!mail.sender().empty()) mail.set_type(int(game::MailType::SIGNED));
    // With nothing enclosed the reward counts as taken already, so the letter can be deleted
    // without a claim.
    mail.set_reward_flag(mail.reward().empty());
    data.mutable_other_data()->set_unread_mail_num(data.other_data().unread_mail_num() + 1);

    pb::MailNotify notify;
    *notify.add_mail() = mail;
    role.tell("mail.nodify", notify);
}

void mailUnclaimed(Role& role, Letter letter) {
    std::vector<game::ItemCount> left;
    for (const game::ItemCount& reward : letter.reward) game::addItem(left, reward);
    letter.reward = std::move(left);
    if (!letter.reward.empty()) sendMail(role, letter);
}

}  // namespace server
