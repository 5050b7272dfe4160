/*
 * Collects what the player's own state adds to a character's attributes, read from the user cache
 * at each call. Both public functions start from the same account without cards and differ in the
 * cards they copy into it.
 */
#include "app/model/heroes/AttribCalculator.h"

#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/Account.h"
#include "app/model/social/MarriageData.h"

namespace game {

namespace {

Account accountWithoutCards() {
    const RoleData& role = ixo.user->role;
    const MarriageData& marriage = ixo.user->marriage;
    return {.attr_bonus = role.attr_bonus.total,
            .group = role.group_data,
            .inherit_list = role.inherit_list.inherit,
            .total_pray_time = marriage.isMarriaged() ? marriage.data.total_pray_time : 0};
}

}  // namespace

RoleAttrib AttribCalculator::calculate(const CharacterRecord& character) const {
    Account account = accountWithoutCards();
    for (const auto& equip : character.equip_list) {
        if (!equip) continue;
        // Only the cards in this character's equipment are copied; a guid without a card record is
        // skipped.
        for (const int64_t guid : equip->cards)
            if (const CardRecord* card = ixo.user->cards.getCard(guid))
                account.card_list.push_back(*card);
    }
    return calc_role_attrib(character, account);
}

Account playerAccount() {
    Account account = accountWithoutCards();
    // No character is named here, so the whole collection goes in to cover whatever the team
    // wears.
    account.card_list.assign(ixo.user->cards.list.begin(), ixo.user->cards.list.end());
    return account;
}

}  // namespace game
