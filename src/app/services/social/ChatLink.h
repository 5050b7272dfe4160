#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

/// Links and emotions in the text of a chat message.
namespace game {

/// Something that a player shows to others. It travels as a JSON object inside the text.
struct ChatLink {
    enum Kind { PET = 1, EQUIP, TASK, GUILD, ITEM, CARD, WAR_CALL, TEAM };

    Kind tp = {};
    int64_t id = 0;         ///< a row of the kind's table, or the team
    int64_t guid = 0;       ///< of the equipment or card; the guild, or the one to attack
    std::string name = {};  ///< of a guild or team
    int64_t lvl = 0;        ///< for a war call the ServerTime at which the war ends
    int star = 0;
    int qua = 0;
    /// Of a pet: aptitude, life, physical and magic attack, physical and magic defence.
    std::vector<double> attri = {};

    bool operator==(const ChatLink&) const = default;
};

/// Empty for an unknown kind, and for an id without a row.
std::string getName(const ChatLink& link);
/// What stands for a link in the input field; it holds the name in square brackets.
std::string linkLabel(const ChatLink& link);
/// The typed text as it is sent while a link is pending: the link in the place of its name.
std::string withLink(std::string typed, const ChatLink& link);

/// A message ready to be drawn.
struct ChatText {
    std::string markup;            ///< for `ex::RichLabelText`
    std::optional<ChatLink> link;  ///< of a known kind, with a row and numbers in range
};
/// Safe for anybody's text: the only marks in the result are the given emotions ("#12") and the
/// link with its colours. All else shows as it was typed.
ChatText parserMsg(std::string_view text, std::span<const int> emotions);

/// The first characters of another player's text, on one line and in valid UTF-8.
std::string tidyText(std::string_view text, size_t characters);

}  // namespace game
