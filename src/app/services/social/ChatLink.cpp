/*
 * Carries a link and emotions through a chat message, from the typed text to the wire and on to
 * the markup that is drawn. For sending, withLink puts the JSON of encode in the place of the
 * bracketed name and spells out typed braces, so that the first brace belongs to the link. For a
 * received text, parserMsg takes the first pair of braces, decode limits its numbers and rejects a
 * link without a name, and linkMarkup and wordsMarkup build the parts that are joined. No state is
 * kept between calls; names and grades come from the tables through ixo.
 */
#include "app/services/social/ChatLink.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

#include "app/Registry.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Task.h"
#include "app/extension/ui/Markup.h"
#include "app/model/PlayerRules.h"
#include "app/services/heroes/QualityManager.h"
#include "engine/base/Codecs.h"
#include "engine/base/Json.h"
#include "engine/base/Utf8.h"

namespace game {

namespace {

using engine::Json;
constexpr size_t NONE = std::string_view::npos;

/// Stand for the braces that were typed beside a link.
constexpr std::string_view LEFT_BRACE = "lbrace", RIGHT_BRACE = "rbrace";
constexpr std::string_view BACK_TO_BLACK = "[c=#000000]";

// The most that a received message can ask for.
constexpr int MOST_LINKS = 8, MOST_LEVEL = 999, MOST_STARS = 99;
constexpr size_t LONGEST_LINK_NAME = 32, PET_ATTRIBUTES = 6;
constexpr double MOST_VALUE = 1e12;

// The search goes on behind each match, so inserted text is not searched again. The word must not
// be empty, or the loop would never advance.
std::string replaced(std::string_view text, std::string_view word, std::string_view by) {
    std::string result;
    for (size_t at; (at = text.find(word)) != NONE; text.remove_prefix(at + word.size()))
        result.append(text.substr(0, at)).append(by);
    return result.append(text);
}

// Stays 0 when the text doesn't begin with a number or the number doesn't fit the type. What
// follows the digits is ignored: "12ab" gives 12.
template <class Number>
Number numberIn(std::string_view text) {
    Number number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

// ---- On the wire

std::string encode(const ChatLink& link) {
    std::string attri;
    for (const double value : link.attri)
        attri += (attri.empty() ? "" : "&") + engine::toText(value);
    // Only a team's id goes out as text; numberField reads both forms.
    const Json id = link.tp == ChatLink::TEAM ? Json(std::to_string(link.id)) : Json(link.id);
    return ixo.text("chat.link_on_wire", engine::toText({{"tp", int(link.tp)},
                                                         {"id", id},
                                                         {"guid", link.guid},
                                                         {"name", engine::toBase64(link.name)},
                                                         {"lvl", link.lvl},
                                                         {"star", link.star},
                                                         {"qua", link.qua},
                                                         {"attri", attri}}));
}

// The view points into the object and must not outlive it. A missing field and one of another type
// both give an empty text.
std::string_view textField(const Json& object, const char* key) {
    const auto field = object.find(key);
    if (field == object.end() || !field->is_string()) return {};
    return field->get_ref<const std::string&>();
}

/// Ids come as numbers or as their texts.
int64_t numberField(const Json& object, const char* key,
                    int64_t most = std::numeric_limits<int64_t>::max()) {
    const auto field = object.find(key);
    const bool whole = field != object.end() && field->is_number_integer();
    const int64_t number =
        whole ? field->get<int64_t>() : numberIn<int64_t>(textField(object, key));
    // Negative numbers become 0 and large ones the limit: a level of 5000 is read as 999. A
    // fraction or a missing field has already become 0.
    return std::clamp<int64_t>(number, 0, most);
}

// The result has six values whatever was sent: "5&7" gives 5, 7 and four zeros, and a seventh
// value is ignored.
std::vector<double> decodeAttributes(std::string_view text) {
    std::vector<double> values(PET_ATTRIBUTES);
    for (double& value : values) {
        const size_t end = std::min(text.find('&'), text.size());
        const double sent = numberIn<double>(text.substr(0, end));
        // Texts such as "nan" are numbers to from_chars too, and clamp alone would let that one
        // through.
        value = std::isfinite(sent) ? std::clamp(sent, 0.0, MOST_VALUE) : 0;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return values;
}

std::optional<ChatLink> decode(std::string_view group) {
    // Drops what is nested below the object's own fields. The false in the next line makes a
    // syntax error give a value that is no object, instead of an exception.
    const auto flat = [](int depth, Json::parse_event_t, Json&) { return depth <= 1; };
    const Json object = Json::parse(group, flat, false);
    if (!object.is_object()) return {};
    const int64_t kind = numberField(object, "tp");
    if (kind < ChatLink::PET || kind > ChatLink::TEAM) return {};

    constexpr int64_t LAST_TIME = 253'402'300'800;
    const std::string_view name = textField(object, "name");
    // A name that isn't Base64 is taken as it came, and either form is cut and tidied. The limits
    // keep each number within its field's type.
    ChatLink link{
        .tp = ChatLink::Kind(kind),
        .id = numberField(object, "id"),
        .guid = numberField(object, "guid"),
        .name = tidyText(engine::fromBase64(name).value_or(std::string(name)), LONGEST_LINK_NAME),
        .lvl = numberField(object, "lvl", kind == ChatLink::WAR_CALL ? LAST_TIME : MOST_LEVEL),
        .star = int(numberField(object, "star", MOST_STARS)),
        .qua = int(numberField(object, "qua", qua::MAX)),
    };
    if (kind == ChatLink::PET) link.attri = decodeAttributes(textField(object, "attri"));
    // For kinds with a table a name proves that the row exists, which colorOf relies on when it
    // gets the row by id.
    if (getName(link).empty()) return {};
    return link;
}

// ---- As it is shown

std::string colorOf(const ChatLink& link) {
    static constexpr const char* GRADES[] = {"#ffffff", "#65C410", "#2A76E1", "#9532E9",
                                             "#DE5712", "#D62C23", "#CEAF4C"};
    if (link.tp == ChatLink::PET) return link.qua == 1 ? "#000000" : qua::getColor(link.qua);
    int grade = 0;
    if (link.tp == ChatLink::EQUIP) grade = ixo.data->get<EquipRow>(link.id).Quality;
    if (link.tp == ChatLink::CARD) grade = ixo.data->get<CardRow>(link.id).Grade;
    const int lowest = link.tp == ChatLink::CARD ? 2 : 1;
    // Quality 3 of an equipment takes the third colour, "#2A76E1". Cards start at grade 2, so a
    // card of grade 1 is red, as are all kinds that leave the grade at 0.
    return grade >= lowest && grade <= std::ssize(GRADES) ? GRADES[grade - 1] : "#FF0000";
}

// A link that can't be tapped is its bare label, without colour.
std::string linkMarkup(const ChatLink& link, bool tappable) {
    std::string label = getName(link);
    if (link.tp == ChatLink::EQUIP || link.tp == ChatLink::CARD) label = "[" + label + "]";
    label = ex::literal(label);
    if (!tappable) return label;
    std::ranges::replace(label, '=', '-');  // a mark's value begins at its last "="
    return "[c=" + colorOf(link) + "][ch=" + label + "]" + std::string(BACK_TO_BLACK);
}

/// Typed words with their emotions. Any other code leaves its number, "#0" nothing.
std::string wordsMarkup(std::string_view typed, std::span<const int> emotions) {
    // Braces are restored before the text is made literal, so they go through the same treatment
    // as all other typed characters.
    const std::string words =
        ex::literal(replaced(replaced(typed, LEFT_BRACE, "{"), RIGHT_BRACE, "}"));
    std::string markup;
    // Takes one character per round, or a "#" with all its digits. With emotion 12 known, "#012"
    // becomes "[smile=12]", while an unknown "#99" leaves "99".
    for (size_t at = 0; at < words.size();) {
        const size_t end =
            words[at] == '#' ? words.find_first_not_of("0123456789", at + 1) : at + 1;
        std::string_view digits = std::string_view(words).substr(at + 1, end - at - 1);
        if (digits.empty()) markup += words[at];
        at += 1 + digits.size();
        digits.remove_prefix(std::min(digits.find_first_not_of('0'), digits.size()));
        if (digits.empty()) continue;
        if (std::ranges::count(emotions, numberIn<int>(digits))) {
            markup.append("[smile=").append(digits).append("]");
        } else {
            while (markup.ends_with('#')) markup.pop_back();
            // Any "#" directly before was removed first; otherwise "##99" would leave "#99", which
            // looks like a code again.
            markup += digits;
        }
    }
    return markup;
}

struct Group {
    size_t begin = NONE, end = NONE;  ///< `end` is behind the closing bracket
    explicit operator bool() const { return end != NONE; }
};

/// From the first "{" to the next "}".
Group braceGroup(std::string_view text) {
    // Without a "{" the second search starts at the end of all positions and finds nothing either.
    const size_t begin = text.find('{'), last = text.find('}', begin);
    return last == NONE ? Group() : Group{begin, last + 1};
}

/// The first "[" that is closed again, with all that it holds.
Group bracketGroup(std::string_view text) {
    Group first;
    std::vector<size_t> open;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '[') open.push_back(i);
        if (text[i] != ']' || open.empty()) continue;
        // Inner pairs close first, so an outer one replaces them: in "[a [b]]" the pair at 3 gives
        // way to the one at 0. A later pair beside it begins further right and is passed over.
        if (open.back() < first.begin) first = {open.back(), i + 1};
        open.pop_back();
    }
    return first;
}

template <class Row>
std::string nameIn(int64_t id, TextId Row::*name) {
    const Row* row = ixo.data->find<Row>(id);
    return row ? ixo.string(row->*name) : "";
}

}  // namespace

// Only guilds, war calls and teams are named by the link itself. For the other kinds the id
// decides, and a name that was sent along has no effect.
std::string getName(const ChatLink& link) {
    switch (link.tp) {
        case ChatLink::PET:
            return ixo.data->find<CharacterRow>(link.id) ? getRoleName(link.id) : "";
        case ChatLink::EQUIP:
            return nameIn(link.id, &EquipRow::NAME_ID);
        case ChatLink::TASK:
            return nameIn(link.id, &TaskRow::NAME_ID);
        case ChatLink::ITEM:
            return nameIn(link.id, &ItemRow::NAME);
        case ChatLink::CARD:
            return nameIn(link.id, &CardRow::NAME_ID);
        case ChatLink::GUILD:
        case ChatLink::WAR_CALL:
        case ChatLink::TEAM:
            return link.name;
    }
    return "";
}

std::string linkLabel(const ChatLink& link) {
    const TextName label = link.tp == ChatLink::GUILD      ? "chat.link_to_guild"
                           : link.tp == ChatLink::WAR_CALL ? "chat.link_to_war"
                           : link.tp == ChatLink::TEAM     ? "chat.link_to_team"
                                                           : "chat.link_to_goods";
    return ixo.text(label, getName(link));
}

// Both sides get the same replacements, so the name is still found when it holds a "-" or a brace.
// "{x} [Sword]" is sent as "lbracexrbrace " and the JSON; each occurrence of the name is replaced.
std::string withLink(std::string typed, const ChatLink& link) {
    const auto escaped = [](std::string_view text) {
        return replaced(replaced(text, "{", LEFT_BRACE), "}", RIGHT_BRACE);
    };
    std::string name = "[" + getName(link) + "]";
    std::ranges::replace(name, '-', '&');
    std::ranges::replace(typed, '-', '&');
    // The player has changed or deleted the name, so the message goes without the link.
    if (typed.find(name) == NONE) return typed;
    return replaced(escaped(typed), escaped(name), encode(link));
}

// Only the first group is decoded. If that fails, the whole text is shown as words, braces
// included.
ChatText parserMsg(std::string_view text, std::span<const int> emotions) {
    ChatText parsed;
    Group group = braceGroup(text);
    if (group) parsed.link = decode(text.substr(group.begin, group.end - group.begin));
    if (parsed.link) {
        const Group brackets = bracketGroup(text);
        // Inside square brackets the link is drawn as a plain label.
        const bool enclosed = brackets.begin < group.begin && brackets.end > group.end;
        const std::string link = linkMarkup(*parsed.link, !enclosed);
        // Further groups show the first link again, whatever they hold. Groups beyond the eighth
        // stay in the text and are drawn as words.
        for (int count = 0; group && count < MOST_LINKS; ++count, group = braceGroup(text)) {
            parsed.markup += wordsMarkup(text.substr(0, group.begin), emotions) + link;
            text.remove_prefix(group.end);
        }
    }
    parsed.markup += wordsMarkup(text, emotions);
    // Nothing follows that would need the colour back.
    if (parsed.markup.ends_with(BACK_TO_BLACK))
        parsed.markup.resize(parsed.markup.size() - BACK_TO_BLACK.size());
    return parsed;
}

// The limit counts characters, not bytes. A line break or other control character becomes a space
// and counts as one.
std::string tidyText(std::string_view text, size_t characters) {
    std::string tidy;
    for (size_t at = 0; at < text.size() && characters > 0; --characters) {
        const engine::Utf8Char next = engine::utf8At(text, at);
        tidy += next.code < U' ' ? " " : engine::tounicode(next.code);
        at += next.length;
    }
    return tidy;
}

}  // namespace game
