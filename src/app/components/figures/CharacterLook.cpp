/*
 * Turns records, snapshots and fighters' lists into one description of how a character looks. The
 * lookOf overloads build on each other: the one with equipment slots fills what is worn, and the
 * others add star and covers. Covers stay apart from the equipment, and avatar decides between
 * them at each call, so the same look can change its appearance when a cover runs out.
 */
#include "app/components/figures/CharacterLook.h"

#include "app/Registry.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/model/RoleSnapshot.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"

namespace game {

namespace {

bool shows(const HeroRecord::Cover& cover) {
    // The end is exclusive: a cover that expires at this very moment no longer shows.
    return cover.id && cover.show && ixo.time->toLocal(cover.expire) > ixo.time->nowtime();
}

HeroRecord::Covers coversOf(const std::vector<RoleSnapshot::Artifact>& artifacts) {
    HeroRecord::Covers covers;
    for (const RoleSnapshot::Artifact& lent : artifacts) {
        const auto* artifact = ixo.data->find<Gh_EquipRow>(lent.id);
        if (!artifact) continue;
        const int star = artifactStar(*artifact, lent.level).star;
        // Stars count from 1: with three avatars, star 3 takes the last entry, while 0 and 4 are
        // skipped.
        if (star < 1 || size_t(star) > artifact->Avatar.size()) continue;
        const HeroRecord::Cover cover{artifact->Avatar[size_t(star) - 1], lent.expire,
                                      lent.is_show};
        // Skipped here so that it can't displace a valid cover of the same seat; among valid ones
        // the last in the list wins.
        if (!shows(cover)) continue;
        if (artifact->Seat == int(Seat::WEAPON)) covers.weapon = cover;
        if (artifact->Seat == int(Seat::WING)) covers.wing = cover;
        if (artifact->Seat == int(Seat::HEAD)) covers.head = cover;
    }
    return covers;
}

}  // namespace

Avatar CharacterLook::avatar() const {
    const auto seen = [](int64_t own, const HeroRecord::Cover& cover) {
        return shows(cover) ? cover.id : own;
    };
    return {.weapon = seen(weapon, override_avatar.weapon),
            .wing = seen(wing, override_avatar.wing),
            .head = seen(head, override_avatar.head)};
}

// Different weapons below the same valid cover look alike; percent and tips don't count.
bool CharacterLook::looksLike(const CharacterLook& other) const {
    return id == other.id && star == other.star && avatar() == other.avatar();
}

CharacterLook lookOf(int64_t character, const EquipSlots& equips) {
    return {.id = character,
            .weapon = equips.id(Seat::WEAPON),
            .wing = equips.id(Seat::WING),
            .head = equips.id(Seat::HEAD)};
}

CharacterLook lookOf(const CharacterRecord& character) {
    CharacterLook look = lookOf(character.id, character.equip_list);
    look.star = character.star;
    return look;
}

CharacterLook lookOf(const HeroRecord& hero) {
    // The cast picks the overload for the base record; without it this function would call itself
    // without end.
    CharacterLook look = lookOf(static_cast<const CharacterRecord&>(hero));
    look.override_avatar = hero.override_avatar;
    return look;
}

CharacterLook lookOf(const RoleSnapshot& snapshot) {
    CharacterLook look = lookOf(snapshot.image, snapshot.equip_list);
    look.star = snapshot.star;
    look.override_avatar = coversOf(snapshot.artifact_list);
    return look;
}

CharacterLook ownLook(int64_t character) {
    const HeroRecord& leader = ixo.user->leader;
    if (character == LEADER || character == leader.id) return lookOf(leader);
    const CharacterRecord* pet = ixo.user->pets.getPetDataById(character);
    // A pet that the user doesn't have gets star 0.
    return {.id = character, .star = pet ? pet->star : 0};
}

CharacterLook fighterLook(int64_t id, std::span<const int64_t> equips) {
    // Seats count from 1, and one beyond the list gives 0. With 0 at seat 11 and 507 at seat 5,
    // the weapon is 507; anything above 0 at seat 11 would win.
    const auto worn = [&](size_t lent, size_t own) {
        const auto at = [&](size_t seat) { return seat <= equips.size() ? equips[seat - 1] : 0; };
        return at(lent) > 0 ? at(lent) : at(own);
    };
    return {.id = id, .weapon = worn(11, 5), .wing = worn(10, 2), .head = worn(9, 1)};
}

}  // namespace game
