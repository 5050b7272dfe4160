/*
 * Builds a fully grown character from one row of the tables, for tests that need large and varied
 * input. The constructor first sets level, star and the like, then learns skills and talents, puts
 * on equipment, and adds what comes from the guild and the account. The result lies in two records
 * that refer to each other: equipment in the role names cards by guids held in the account, and
 * its artifacts name guids in the guild. A test therefore has to use both together.
 */
#pragma once

#include <set>

#include "app/config/battle/SkillRules.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/config/heroes/growth/Inherit.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/heroes/growth/TalentRules.h"
#include "app/model/heroes/Account.h"
#include "app/model/heroes/CharacterRecord.h"

/// A character of the game's own tables who has grown in every way there is.
struct Veteran {
    Veteran(const game::Tables& tables, const game::CharacterRow& row)
        : role{.id = row.ID,
               .level = 100,
               .star = game::MAX_STAR,
               .evolve = game::MAX_EVOLVE,
               .awakedata = {100, 100, 100, 100},
               .reincarnat_lev = {50}} {
        learn(tables, row);
        dress(tables, row);
        join(tables);
    }

    game::CharacterRecord role;
    game::Account account{.total_pray_time = 50};

private:
    void learn(const game::Tables& tables, const game::CharacterRow& row) {
        for (const auto& skills : {game::skillsOf(row), game::rebirthSkillsOf(row)})
            for (const int64_t skill : skills) role.skill_list.push_back({skill, 100});
        for (const game::TalentLine& line : game::getTalentList(tables, row.ID))
            for (const game::TalentCell& cell : line) role.talent_list.push_back({cell.talent, 10});
    }

    void dress(const game::Tables& tables, const game::CharacterRow& row) {
        using namespace game;
        // Keeps for each seat the piece of highest quality that the job and level allow; among
        // equals the first in the table stays. Pieces with Destiny_C are passed over here.
        for (const EquipRow& equip : tables.all<EquipRow>()) {
            auto& worn = role.equip_list[equip.Seat];
            const bool fits = !equip.Destiny_C && canWear(equip, row.Job_Type, role.level);
            if (fits && (!worn || tables.find<EquipRow>(worn->id)->Quality < equip.Quality))
                worn = {.id = equip.ID};
        }
        // Comes after the search, so that the character's own weapon replaces whatever was found
        // for that seat.
        if (row.Destiny)
            role.equip_list[Seat::WEAPON] = {.id = row.Destiny, .bless_level = DESTINY_MAX_BLESS};
        const auto& cards = tables.all<CardRow>();
        for (auto& worn : role.equip_list) {
            if (!worn) continue;
            // The star has to be known first, because the highest level depends on it.
            worn->star = getEquipMaxStar(tables, worn->id);
            worn->level = getEquipMaxLv(tables, worn->id, worn->star);
            for (int hole = 0; hole < tables.find<EquipRow>(worn->id)->Hole; ++hole) {
                // Steps through the table by sevens, so that neighbouring holes get different
                // cards: the first three take rows 0, 7 and 14, starting over from the front past
                // the end.
                const CardRow& card = cards[account.card_list.size() * 7 % cards.size()];
                // Guids count from 1. This one is taken before the card joins the list, and the
                // entry below repeats it, which ties the two together.
                worn->cards.push_back(int64_t(account.card_list.size()) + 1);
                account.card_list.push_back(
                    {worn->cards.back(), card.ID, getCardMaxLv(tables, card), true});
            }
        }
    }

    void join(const game::Tables& tables) {
        using namespace game;
        RoleGuild& guild = account.group.emplace();
        guild.jianshi_ug = guild.mofashi_ug = guild.daozei_ug = {10};
        guild.fushi_ug = guild.gongjianshou_ug = {10};
        std::set<int> seats;
        for (const Gh_EquipRow& row : tables.all<Gh_EquipRow>()) {
            // Only the first artifact of each seat is taken, as insert reports false for a seat
            // already filled.
            if (!seats.insert(row.Seat).second) continue;
            guild.artifact_list.push_back({.guid = row.ID, .id = row.ID, .level = 100});
            role.equip_artifact_list.push_back({row.ID, true});
        }
        for (const InheritRow& row : tables.all<InheritRow>())
            account.inherit_list.push_back({row.ID, {row.Quality.begin(), row.Quality.end()}});
        account.attr_bonus = {.value = {{Attrib::MAXHP, 9000}, {Attrib::HIT, 80}},
                              .perct = {{Attrib::PHYATT, 12}, {Attrib::MAGATT, 12}}};
        // The same bonus stands in both the account and the role, so a calculation that uses both
        // meets it twice.
        role.fate_list.attr_bonus = account.attr_bonus;
    }
};
