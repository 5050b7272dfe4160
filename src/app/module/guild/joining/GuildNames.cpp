#include "app/module/guild/joining/GuildNames.h"

#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/NameRules.h"
#include "app/module/common/goods/Price.h"
#include "app/module/guild/Requests.h"
#include "engine/base/Utf8.h"

namespace game::guild {

namespace {

constexpr int64_t TOO_LONG = 400384, BAD_CHARACTER = 400385, EMPTY = 400386, NO_DIAMONDS = 400423,
                  TAKEN = 400437, DID_NOT_WORK = 400438, NOT_ALLOWED = 400467;

/// 0 for none.
int64_t objection(const std::string& name, int diamonds, size_t longest) {
    if (common::held(ITEM_DIAMOND_ID) < diamonds) return NO_DIAMONDS;
    if (name.empty()) return EMPTY;
    if (engine::utf8Length(name) > longest) return TOO_LONG;
    return validateNameString(name) == NameCheck::VALID ? 0 : BAD_CHARACTER;
}

}  // namespace

bool checkNewName(const std::string& name, int diamonds, size_t longest) {
    const int64_t text = objection(name, diamonds, longest);
    if (text) tell(REFUSAL_TITLE, text);
    return !text;
}

Refusals nameRefusals() {
    return {{1, TAKEN, REFUSAL_TITLE},
            {2, NOT_ALLOWED, REFUSAL_TITLE},
            {OTHER_CODES, DID_NOT_WORK, REFUSAL_TITLE}};
}

}  // namespace game::guild
