/*
 * Sends the requests about equipment, cards and destiny weapons, and brings the player's records
 * up to date from the replies. Most replies go through one of the store() functions, which turn
 * away what the tables don't know, and only then is the caller's `done` run, so it finds the new
 * state. Where a change can complete a suit, a SuitWatch is made before the first store and
 * announces after the last.
 */
#include "app/module/goods/equip/EquipRequests.h"

#include "app/Registry.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/manager/requests/Request.h"
#include "app/model/PlayerRules.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/PetListData.h"
#include "app/services/goods/EquipSuitManager.h"
#include "proto/bag.pb.h"
#include "proto/equip.pb.h"

namespace game::equip::ask {

namespace {

/// Remembers the suits of a hero before a change, to announce those that it completes.
class SuitWatch {
public:
    // Has to be made before the reply is stored; later, a suit completed by the reply would
    // already be among the remembered ones.
    explicit SuitWatch(int64_t hero) : hero_(hero) {
        ixo.suit->checkCharacterSuit(hero_, false, true);
    }
    void announce() const { ixo.suit->checkCharacterSuit(hero_, true); }

private:
    int64_t hero_;
};

/// Replaces a piece wherever it is held. One that is missing, or that the tables don't know at its
/// star, changes nothing.
std::optional<EquipRecord> store(const pb::Equip& message) {
    const std::optional<EquipRecord> piece = parseEquip(message);
    // A negative level or a blessing above the maximum is turned away too, before any record is
    // touched.
    if (!piece || !equipGrowth(*ixo.data, piece->id, piece->star) || piece->level < 0 ||
        piece->bless_level > DESTINY_MAX_BLESS)
        return {};
    // The pets are tried only when the first list reports that it didn't take the piece.
    if (!ixo.user->equips.syncEquip(*piece)) ixo.user->pets.syncEquipOn(*piece);
    return piece;
}

std::optional<CardRecord> store(const pb::Card& message) {
    const CardRecord card = parseCard(message);
    // A card without a table row is not stored, and the caller gets nothing back.
    if (!ixo.data->find<CardRow>(card.id)) return {};
    ixo.user->cards.syncCard(card);
    return card;
}

void storeGrown(int64_t hero, const pb::Equip& message, const Grown& done) {
    const SuitWatch suits(hero);
    const std::optional<EquipRecord> piece = store(message);
    // Announced before `done`, and even if the piece was turned away; `done` itself runs only with
    // a stored piece.
    suits.announce();
    if (piece) done(*piece);
}

// Says where the chosen card sits now. A zero means that there is no such piece or wearer, and its
// field stays unset. Both card requests have these two fields, hence the one template.
void nameSource(auto& req, const CardChoice& choice) {
    if (choice.piece) req.set_src_equip_guid(choice.piece);
    if (choice.wearer) req.set_src_equip_ownerid(choice.wearer);
}

std::vector<int64_t> cardsOn(int64_t hero) {
    std::vector<int64_t> cards;
    // An unknown hero gives an empty list, and empty places among his equipment are skipped.
    if (const CharacterRecord* wearer = getBaseData(hero))
        for (const auto& piece : wearer->equip_list)
            if (piece) cards.insert(cards.end(), piece->cards.begin(), piece->cards.end());
    return cards;
}

}  // namespace

// While another change is waiting for its reply the call is dropped, and `done` is not run.
void change(int64_t hero, const std::vector<int64_t>& guids, std::function<void()> done) {
    // A second one would take off what the first puts on.
    if (nets.socket.waits("equip.change")) return;
    requests::equip(guids, hero, [done = std::move(done)](const pb::EquipResp&) { done(); });
}

// ---- levels and stars --------------------------------------------------------------------------

void strengthen(int64_t hero, int64_t piece, int level, Grown done) {
    pb::EquipLevelUpReq req;
    req.set_guid(piece);
    req.set_id(hero);
    req.set_level(level);
    // Everything is captured by value, as the reply comes long after this function has returned.
    sendRequest("equip.up.level", req, {},
                [=](const pb::EquipLevelUpResp& resp) { storeGrown(hero, resp.equip(), done); });
}

void raiseStar(int64_t hero, int64_t piece, Grown done) {
    pb::EquipStarUpReq req;
    req.set_guid(piece);
    req.set_id(hero);
    sendRequest("equip.up.star", req, {},
                [=](const pb::EquipStarUpResp& resp) { storeGrown(hero, resp.equip(), done); });
}

// ---- cards -------------------------------------------------------------------------------------

void inlayCard(int64_t hero, int64_t piece, const CardChoice& choice, Grown done) {
    pb::CardInlayReq req;
    req.set_equip_guid(piece);
    req.set_id(hero);
    req.set_card_guid(choice.card);
    nameSource(req, choice);
    sendRequest("equip.card.inlay", req, {}, [=](const pb::CardInlayResp& resp) {
        // One watch spans all the stores, so suits are judged when both pieces and the card are up
        // to date, and not halfway through the move.
        const SuitWatch suits(hero);
        const std::optional<EquipRecord> filled = store(resp.equip());
        // The piece the card was taken from, if there was one; an absent piece changes nothing.
        store(resp.src_equip());
        store(resp.card());
        suits.announce();
        if (filled) done(*filled);
    });
}

void unloadCard(int64_t hero, int64_t piece, int64_t card, std::optional<CardChoice> replacement,
                std::function<void()> done) {
    pb::CardUnloadReq req;
    req.set_equip_guid(piece);
    req.set_id(hero);
    req.set_unload_guid(card);
    // With a replacement the same request swaps the cards; without one the hole is left free.
    if (replacement) {
        req.set_replace_guid(replacement->card);
        nameSource(req, *replacement);
    }
    sendRequest("equip.card.unload", req, {}, [=](const pb::CardUnloadResp& resp) {
        const SuitWatch suits(hero);
        // A swap touches more than one card, so the reply carries a list.
        for (const pb::Card& changed : resp.card()) store(changed);
        store(resp.equip());
        store(resp.src_equip());
        suits.announce();
        // Runs whether or not the pieces were accepted, unlike in inlayCard().
        done();
    });
}

void feedCard(int64_t hero, int64_t card, int64_t food,
              std::function<void(const CardRecord&)> done) {
    pb::CardLevelUpReq req;
    req.set_guid(card);
    req.set_cost_card_guid(food);
    req.set_id(hero);
    sendRequest("equip.card.up.lv", req, {}, [=](const pb::CardLevelUpResp& resp) {
        const SuitWatch suits(hero);
        const std::optional<CardRecord> grown = store(resp.card());
        suits.announce();
        // A grown card that store() turned away ends here without `done`.
        if (grown) done(*grown);
    });
}

void mergeCard(int64_t fragment) {
    pb::ComposeReq req;
    req.set_itemid(fragment);
    // Stores nothing here and has no `done`; the reply only sets off the sound.
    sendRequest("item.merge", req, {.rewards = true},
                [](const pb::ComposeResp&) { ixo.audio->playCommon(sound::MERGED); });
}

// ---- destiny weapons ---------------------------------------------------------------------------

void forgeDestiny(int64_t hero, int64_t weapon, std::function<void(const ResourceSummary&)> done) {
    // Only the weapon is sent. The hero serves on this side, to find the cards on his equipment.
    pb::EquipForgeReq req;
    req.set_id(weapon);
    sendRequest(
        "equip.forge", req, {}, [=](const pb::EquipForgeResp& resp, const ResourceSummary& gains) {
            UserInfoCache& user = *ixo.user;
            // Has to be listed before the syncs below, which replace the hero's equipment;
            // afterwards the used-up pieces no longer tell which cards they held.
            const std::vector<int64_t> cards = cardsOn(hero);
            if (resp.has_leader()) syncLeader(resp.leader());
            if (resp.has_pet()) user.pets.syncPet(parsePet(resp.pet()));
            // The reply doesn't name the cards that came free with the used-up pieces.
            for (const int64_t card : cards)
                if (!user.pets.findEquipByCard(card) && !user.equips.getEquipFromEquipedCard(card))
                    user.cards.unusedCard(card);
            done(gains);
        });
}

void bless(std::optional<int64_t> wearer, int64_t weapon, std::optional<int> level,
           std::function<void(const EquipRecord&, const ResourceSummary&)> done) {
    pb::EquipBlessReq req;
    req.set_guid(weapon);
    // An absent wearer or level leaves its field unset instead of sending a zero. DestinyTab does
    // so for a weapon in the bag and for a single blessing.
    if (wearer) req.set_id(*wearer);
    if (level) req.set_to_lv(*level);
    sendRequest("equip.bless", req, {},
                [=](const pb::EquipBlessResp& resp, const ResourceSummary& gains) {
                    // If the weapon in the reply is turned away, `done` is not run, and so no
                    // effect or result screen follows.
                    if (const auto blessed = store(resp.equip())) done(*blessed, gains);
                });
}

}  // namespace game::equip::ask
