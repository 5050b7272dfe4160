// Gift codes, and what each of them brings.
#include <algorithm>
#include <cctype>
#include <map>

#include "app/config/goods/ItemIds.h"
#include "proto/login.pb.h"
#include "proto/server_profile.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"

namespace server {

namespace {

// The keys must be in capitals and without spaces, as redeem brings what was typed into that form
// before it searches.
const std::map<std::string, std::vector<game::ItemCount>> GIFT_CODES{
    {"LANTERN", {{game::ITEM_DIAMOND_ID, 600}, {game::ITEM_COIN_ID, 20'000}}},
    {"TEATIME", {{game::ITEM_PHYPOWER_ID, 120}}},
};

pb::CDKeyResp redeem(Role& role, const pb::CDKeyReq& req) {
    constexpr int UNKNOWN = 1, REDEEMED_BEFORE = 2;
    std::string code;
    // " tea time" becomes "TEATIME". The letters are unsigned because the character functions
    // aren't defined for negative values.
    for (const unsigned char letter : req.cdkey())
        if (!std::isspace(letter)) code += char(std::toupper(letter));
    auto& redeemed = *role.state<saved::GiftCodes>().mutable_redeemed();
    const auto gift = GIFT_CODES.find(code);
    pb::CDKeyResp resp;
    resp.mutable_err()->set_no(gift == GIFT_CODES.end()             ? UNKNOWN
                               : std::ranges::count(redeemed, code) ? REDEEMED_BEFORE
                                                                    : 0);
    // Doesn't return, so from here on gift points to an entry.
    if (resp.err().no()) refuseWith(resp);
    Trade(role, resp).give(gift->second);
    // The code is kept in its cleaned form, so another spelling of it counts as redeemed too.
    redeemed.Add(std::move(code));
    return resp;
}

const Answers giftCodeAnswers{{"cdkey.exchange", redeem}};

}  // namespace

}  // namespace server
