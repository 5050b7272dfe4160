/*
 * Builds mail records from messages. parseMail copies the plain fields, turns the entries of the
 * reward into gifts through parseGift and, when the mail names a template, replaces title and
 * content with the table's text. For the content, numberPlaces rewrites the places as {1}, {2} and
 * so on, and formatText puts the params in.
 */
#include "app/model/social/MailParsing.h"

#include <algorithm>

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

/// How long the group in braces is with which the text begins; 0 when there is none or it stays
/// open.
size_t groupLength(std::string_view text) {
    int depth = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        depth += (text[i] == '{') - (text[i] == '}');
        // Groups may nest: {a{b}c}d gives 7. Text that doesn't begin with an opening brace ends
        // the loop at once with 0.
        if (depth <= 0) return i > 0 ? i + 1 : 0;
    }
    return 0;
}

/// Places of letters may be named by anything in braces; they take the values in their order.
std::string numberPlaces(std::string_view text) {
    std::string numbered;
    int places = 0;
    while (!text.empty()) {
        const size_t group = groupLength(text);
        // "From {name} to {guild}" becomes "From {1} to {2}". A brace that is never closed is
        // copied as a plain character, and at least one character goes each round, so the loop
        // ends.
        numbered += group ? '{' + std::to_string(++places) + '}' : std::string(1, text[0]);
        text.remove_prefix(std::max<size_t>(group, 1));
    }
    return numbered;
}

/// The letter has marks of its own; the names of players and guilds in it have none.
std::string fillLetter(const std::string& text, const pb::Mail& message) {
    const auto names = parseEach(message.content_params(), [](const pb::Mail::Param& param) {
        return literal(param.strvalue1());
    });
    // The values are made from views into names, so names must live until formatText returns. A
    // param with an empty text is taken as its number.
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
    // The first kind present wins; an entry of none of them gives nothing, and parseMail skips it.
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
    // With nothing attached the mail counts as taken. The message is asked, as mail.reward has yet
    // to be filled.
    mail.reward_flag = message.reward().empty() || message.reward_flag() == 1;
    for (const pb::ResourceSync::Entry& entry : message.reward())
        if (auto gift = parseGift(entry)) mail.reward.push_back(std::move(*gift));

    if (message.has_tempid()) {
        const MailTempRow* letter = ixo.data->find<MailTempRow>(message.tempid());
        // An unknown tempid gives a default row instead of a null pointer; the title and content
        // that were sent are replaced even then.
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
