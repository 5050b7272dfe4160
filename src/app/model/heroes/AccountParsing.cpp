/*
 * Builds, from a reply about another player's character, the account that the attribute
 * calculation needs. Both kinds of reply share one template, which leaves the couple's blessings
 * at 0; only the reply with marriage data fills them in afterwards.
 */
#include "app/model/heroes/AccountParsing.h"

#include "app/Registry.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/guild/GuildParsing.h"
#include "app/model/heroes/HeirloomParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/parse/Take.h"
#include "app/model/social/MarriageParsing.h"
#include "proto/lookup.pb.h"

namespace game {

namespace {

template <class Reply>
Account withoutMarriage(const Reply& reply) {
    // No known guild is handed to parseGroupData, so nothing of the player's own guild mixes into
    // this account. Only the heirlooms fall back on the player's.
    return {.attr_bonus = parseAttrBonus(reply.attr_bonus().total()),
            .group = parseGroupData(reply.group_data()),
            .inherit_list = reply.has_inherit_list()
                                ? parseInheritList(reply.inherit_list()).inherit
                                : ixo.user->role.inherit_list.inherit,
            .card_list = parseEach(reply.card_list(), parseCard)};
}

}  // namespace

Account parseAccount(const pb::GetRoleBaseResp& reply) {
    Account account = withoutMarriage(reply);
    account.total_pray_time = parseMarriage(reply.marrydata()).total_pray_time;
    return account;
}

Account parseAccount(const pb::GetRolePetResp& reply) { return withoutMarriage(reply); }

}  // namespace game
