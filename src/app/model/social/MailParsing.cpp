#include "app/model/social/MailParsing.h"

#include "app/config/social/MailTemp.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/config/text/Literal.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/parse/Take.h"
#include "proto/mail.pb.h"

namespace game {

namespace {

/// Places of letters may be named by anything in braces; they take the values in their order.
std::string numberPlaces(std::string_view text) {
    std::string numbered;
    int places = 0, depth = 0;
    for (const char c : text) {
        if (c == '{' && depth++ == 0) numbered += '{' + std::to_string(++places) + '}';
        if (depth == 0) numbered += c;
        if (c == '}' && depth > 0) --depth;
    }
    return numbered;
}

/// The letter has marks of its own; the names of players and guilds in it have none.
std::string fillLetter(const std::string& text, const pb::Mail& message) {
    const auto names = parseEach(message.content_params(), [](const pb::Mail::Param& param) {
        return literal(param.strvalue1());
    });
    std::vector<TextValue> values;
    for (size_t i = 0; i < names.size(); ++i) {
        if (names[i].empty())
            values.emplace_back(message.content_params(int(i)).intvalue1());
        else
            values.emplace_back(std::string_view(names[i]));
    }
    return formatText(numberPlaces(text), std::span<const TextValue>(values));
}

std::optional<Gift> parseGift(const pb::ResourceSync::Entry& entry) {
    if (entry.has_item()) return parseItem(entry.item().item());
    if (entry.has_equip()) return parseEquip(entry.equip());
    if (entry.has_card()) return parseCard(entry.card());
    if (entry.has_pet()) return parsePet(entry.pet());
    return {};
}

}  // namespace

MailRecord parseMail(const pb::Mail& message) {
    MailRecord mail;
    TAKE(mail, message, type, ttype, sender, title, content, read_flag, create_time, read_time,
         reward_time, expiry_time);
    mail.guid = message.ins_id();
    mail.id = message.tid();
    mail.reward_flag = message.reward().empty() || message.reward_flag() == 1;
    for (const pb::ResourceSync::Entry& entry : message.reward())
        if (auto gift = parseGift(entry)) mail.reward.push_back(std::move(*gift));

    if (message.has_tempid()) {
        const MailTempRow* letter = ixo.data->find<MailTempRow>(message.tempid());
        const MailTempRow row = letter ? *letter : MailTempRow();
        const auto text = [](TextId id) { return id ? ixo.string(id, "") : ""; };
        mail.title = text(row.TITLE);
        mail.content =
            fillLetter(text(message.is_content1() == 1 ? row.CONTENT1 : row.CONTENT), message);
    }
    return mail;
}

std::vector<MailRecord> parseMailList(const pb::MailList& mails) {
    return parseEach(mails.mail(), parseMail);
}

}  // namespace game
