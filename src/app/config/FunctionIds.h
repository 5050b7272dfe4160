/*
 * Gives names to ids of the Function table, so that code can ask for a feature without writing its
 * number. The values must equal FunctionRow::ID of the row that is meant; renumbering one side
 * alone makes a name point to another feature or to none.
 */
#pragma once

#include <cstdint>

/// The rows of Function that code asks for: `ixo.module->checkOpen(MODULE_ID::pvp_cup)`.
namespace game::MODULE_ID {

// Unscoped and based on int64_t, so a name turns into a row id without a cast. The namespace keeps
// short names like pet or bag from clashing with others.
enum : int64_t {
    role_qua = 580000001,
    role_star = 580000002,
    role_skill = 580000003,
    role_talent = 580000004,
    pet_qua = 580000005,
    pet_lvlup = 580000006,
    pet_star = 580000007,
    pet_skill = 580000008,
    pet_talent = 580000009,
    equip_intensify = 580000010,
    equip_card = 580000011,
    summon = 580000012,
    pet = 580000013,
    task = 580000014,
    pve_2_boss = 580000015,
    pve_2_tower = 580000016,
    pve_2_trial = 580000017,
    pve_2_cat = 580000018,
    pvp_ladder = 580000019,
    pvp_cup = 580000020,
    hall = 580000021,
    arena = 580000022,
    challenges = 580000023,
    leader = 580000024,
    bag = 580000025,
    summon_2 = 580000026,
    summon_3 = 580000027,
    forge = 580000028,
    smelt_melt = 580000029,
    smelt_reborn = 580000030,
    pve_2_defend = 580000031,
    guild = 580000032,
    tower_shop = 580000033,
    pvp_shop = 580000034,
    union_shop = 580000035,
    activities = 580000036,
    chat = 580000037,
    boxes = 580000038,
    pet_score_shop = 580000039,
    equip_score_shop = 580000040,
    card_score_shop = 580000041,
    pve_2_hunting = 580000042,
    requ_shop = 580000043,
    zu_shop = 580000044,
    role_reborn = 580000045,
    role_inf = 580000046,
    role_changeSex = 580000047,
};

}  // namespace game::MODULE_ID
