/*
 * Holds the checks on a new guild name that need no server, and the words for the server's own
 * refusals. checkNewName() runs before a request is sent, nameRefusals() goes along with it.
 */
#include "app/module/guild/joining/GuildNames.h"

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/NameRules.h"
#include "app/module/common/goods/Price.h"
#include "app/module/guild/Requests.h"
#include "engine/base/Utf8.h"

namespace game::guild {

namespace {

/// What speaks against a new name for so many diamonds; empty when nothing does.
TextName objection(const std::string& name, int diamonds, size_t longest) {
    // The price comes first, so a player who can't pay hears of that whatever he typed. The length
    // is in characters: with a longest of 12, twelve pass and thirteen don't.
    if (!common::canPay({ITEM_DIAMOND_ID, diamonds}))
        return "common.lacks_diamonds_guild_equip_resets";
    if (name.empty()) return "guild.name_empty";
    if (engine::utf8Length(name) > longest) return "guild.name_too_long";
    return validateNameString(name) == NameCheck::VALID ? TextName() : "guild.name_bad_characters";
}

}  // namespace

bool checkNewName(const std::string& name, int diamonds, size_t longest) {
    const TextName text = objection(name, diamonds, longest);
    if (text) tell("common.sorry_title", text);
    return !text;
}

// Codes 1 and 2 are particular to names; OTHER_CODES catches the rest.
Refusals nameRefusals() {
    return {{1, "guild.name_taken", "common.sorry_title"},
            {2, "guild.name_not_allowed", "common.sorry_title"},
            {OTHER_CODES, "common.did_not_work", "common.sorry_title"}};
}

}  // namespace game::guild
