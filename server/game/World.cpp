#include "server/game/World.h"

#include "app/config/Fortress.h"
#include "app/config/VIP.h"
#include "engine/base/Calendar.h"

namespace server {

namespace {

constexpr int64_t LEADERS[] = {10000000, 10100000};
constexpr int FIRST_PETS = 2, SEATS = 8;
constexpr int64_t STARTING_CAMPSITE = 70010001;

template <class Hero>
void learn(Hero& hero, const game::CharacterRow& row) {
    for (const auto& skills : {row.Skill_List, {row.Combo_Skill}})
        for (const game::SkillEntry& skill : skills) {
            auto& learned = *hero.add_skill_list();
            learned.set_id(skill.id);
            learned.set_level(1);
        }
}

template <class Hero>
void begin(Hero& hero, const game::CharacterRow& row) {
    hero.set_id(row.ID);
    hero.set_level(1);
    hero.set_star(std::max(1, row.Star_Level));
    hero.set_power(100);
    learn(hero, row);
    for (int seat = 1; seat <= SEATS; ++seat) hero.add_equip_list()->set_posi(seat);
}

void addCampaign(pb::Campaign& campaign, const game::Tables& tables) {
    const auto& areas = tables.all<game::FortressRow>();
    if (areas.empty()) return;
    pb::Chapter& chapter = *campaign.add_chapter_list();
    chapter.set_campsite(STARTING_CAMPSITE);
    pb::Fortress& area = *chapter.add_fortress_list();
    area.set_id(areas[0].ID);
    pb::Stage& stage = *area.add_stage_list();
    stage.set_id(areas[0].STAGE_LIST.at(0));
    stage.set_isopen(1);
}

}  // namespace

pb::Pet newPet(const game::CharacterRow& character) {
    pb::Pet pet;
    begin(pet, character);
    return pet;
}

Role newRole(const game::Tables& tables, const std::string& account, const std::string& nickname,
             int look, int64_t now) {
    Role role;
    role.created = now;
    pb::RoleData& data = role.data;
    data.set_username(account + "_0001");
    data.set_nickname(nickname);
    data.mutable_wealth()->set_z(5000);
    data.mutable_wealth()->set_diamond(200);
    data.mutable_vip_info()->set_vip_level(0);
    allowPurchases(tables, data);
    data.mutable_php()->set_limit(60);
    data.mutable_php()->set_val(60);
    data.mutable_php()->set_last_recover_time(role.created);

    pb::Zhenxing& team = *data.mutable_zhenxing_list()->mutable_pve();
    team.add_role_list(1);
    if (const auto* leader = tables.find<game::CharacterRow>(LEADERS[look == 2]))
        begin(*data.mutable_leader(), *leader);
    for (const game::CharacterRow& row : tables.all<game::CharacterRow>()) {
        if (data.pet_list_size() == FIRST_PETS) break;
        if (row.AI_Type != game::AiType::FIGHTER || !row.Show) continue;
        *data.add_pet_list() = newPet(row);
        team.add_role_list(row.ID);
    }
    team.set_power(100 * (1 + data.pet_list_size()));
    addCampaign(*data.mutable_pve(), tables);
    return role;
}

void become(pb::Leader& leader, const game::CharacterRow& character) {
    leader.set_id(character.ID);
    leader.clear_skill_list();
    learn(leader, character);
}

void allowPurchases(const game::Tables& tables, pb::RoleData& role) {
    const auto* vip = tables.find<game::VIPRow>(role.vip_info().vip_level());
    if (!vip) return;
    role.mutable_php()->set_max_buy_times(vip->STA_TIMES);
    role.mutable_orun_touch()->set_max_times(vip->BUYCOIN_TIMES);
}

void recover(pb::PhyPower& stamina, int64_t now) {
    constexpr int64_t STEP = 300;
    const int64_t missing = std::max<int64_t>(0, stamina.limit() - stamina.val());
    const int64_t steps = (now - stamina.last_recover_time()) / STEP;
    stamina.set_val(stamina.val() + std::min(steps, missing));
    stamina.set_last_recover_time(missing > steps ? stamina.last_recover_time() + steps * STEP
                                                  : now);
}

}  // namespace server
