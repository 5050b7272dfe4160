/*
 * Keeps the state of the tower climb and derives from it which towers may be fought or swept, who
 * waits on the present floor and in what condition the player's own fighters are. The server's
 * changes come in through sync, and the other methods read that state, apart from gotRewardBuff,
 * which notes a chosen buff. Fighters are built on request from config, calculated attributes and
 * saved wounds: own ones are matched by character id, monsters by wave and slot. Towers and reward
 * positions count from 1, the vectors behind them from 0.
 */
#include "app/model/challenge/TowerData.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "app/Registry.h"
#include "app/config/battle/Monster.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/TowerRules.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/heroes/PetListData.h"

namespace game {

namespace {

// Moves a new value in if there is one and otherwise leaves the old. The optional still holds a
// value after the move, so sync can go on asking whether the floor was sent.
template <class T>
void take(T& to, std::optional<T>& change) {
    if (change) to = std::move(*change);
}

// The result points into saved and is for use at once; null means that no wounds were saved.
template <class Test>
const Wounds* findWounds(const std::vector<Wounds>& saved, Test test) {
    const auto found = std::find_if(saved.begin(), saved.end(), test);
    return found == saved.end() ? nullptr : &*found;
}

void apply(const Wounds* wounds, TowerFighter& fighter) {
    // max_hp has to be set before this. Without saved wounds a fighter has full life, and his
    // left_sp keeps its default.
    fighter.left_hp = wounds ? wounds->leftOf(fighter.max_hp) : fighter.max_hp;
    if (wounds) fighter.left_sp = wounds->left_sp;
}

TowerFighter makeMonster(const StageRow& stage, int64_t monster, const Wounds* wounds) {
    const MonsterRow& row = ixo.data->get<MonsterRow>(monster);
    TowerFighter fighter{.id = monster, .NAME_ID = row.NAME_ID, .C_ID = row.C_ID};
    fighter.max_hp = ixo.calculator->mcalculate(monster, stage.Att_Aid).attrib_list[Attrib::MAXHP];
    apply(wounds, fighter);
    return fighter;
}

// The tower's team list and the saved wounds know the leader as LEADER, whichever character he is;
// pets go by their own id.
int64_t towerId(const CharacterRecord& character) {
    return character.id == ixo.user->leader.id ? LEADER : character.id;
}

bool inTeam(const CharacterRecord& character) {
    return ixo.user->formation.checkInTowerList(towerId(character));
}

TowerFighter makeTowerChar(const CharacterRecord& character, const std::vector<Wounds>& saved) {
    const CharacterRow& row = ixo.data->get<CharacterRow>(character.id);
    // id serves to match team and wounds, while C_ID names the row of the character, so the two
    // can differ for the leader.
    TowerFighter fighter{.id = towerId(character), .NAME_ID = row.NAME_ID, .C_ID = row.ID};
    fighter.max_hp = std::floor(ixo.calculator->calculate(character).attrib_list[Attrib::MAXHP]);
    fighter.max_sp = row.LIMIT_SP;
    fighter.inTeam = inTeam(character);
    apply(findWounds(saved, [&](const Wounds& each) { return each.char_id == fighter.id; }),
          fighter);
    return fighter;
}

// The leader comes first, then the pets. These point to the user's own records and are good only
// until pets.list changes.
std::vector<const CharacterRecord*> everybody() {
    std::vector<const CharacterRecord*> all{&ixo.user->leader};
    for (const CharacterRecord& pet : ixo.user->pets.list) all.push_back(&pet);
    return all;
}

}  // namespace

void TowerData::sync(Changes changes) {
    take(data.level, changes.level);
    take(data.floor, changes.floor);
    take(data.challengeTimes, changes.challengeTimes);
    take(data.reward, changes.reward);
    take(data.selfCharsExt, changes.selfCharsExt);
    take(data.peerCharsExt, changes.peerCharsExt);
    // The level was taken above, so a floor sent along with a new level goes to the new tower:
    // level 2 and floor 7 set towers[1].lastFloor to 7. A level of 0 or beyond the towers is
    // passed over.
    if (changes.floor && data.level >= 1 && data.level <= int(data.towers.size()))
        data.towers[data.level - 1].lastFloor = data.floor;
    if (!changes.xingleishi) return;
    data.xingleishi = *changes.xingleishi;
    // Posted last, so listeners find the other changes in place, and only when the value was sent,
    // even if it is the same as before.
    ixo.evt->post(TOWER_UPDATE_XINLEISHI);
}

void TowerData::gotRewardBuff(int position) {
    // Both checks come before any change, so a throw leaves the data as it was.
    if (data.reward.type != TowerRewardType::TOWER_REWARD_BUFF)
        throw std::logic_error("invalid reward type!");
    if (position < 1 || position > int(data.reward.buffs.size()))
        throw std::out_of_range("invalid buff index!");
    TowerReward::Buff& buff = data.reward.buffs[position - 1];
    // The reward itself stays, with its mark, until sync brings another; xingleishi isn't touched
    // here.
    buff.got = true;
    data.buffs.push_back(buff.id);
}

// ---- Which tower

bool TowerData::checkLevelReached(int level) const {
    // A tower without a row can't be reached.
    const Difficult_towerRow* row = towerRow(*ixo.data, level);
    return row && ixo.user->leader.level >= row->Condition;
}

bool TowerData::checkPass(int level) const {
    return level >= 1 && level <= int(data.towers.size()) && data.towers[level - 1].passed;
}

TowerError TowerData::checkCanFight(int level) const {
    using enum TowerError;
    // The first hindrance found is the one reported, so the order of these tests decides what the
    // caller gets to know.
    if (data.challengeTimes == 0) return TOWER_ERR_NO_TIMES;
    // A selectedLevel of 0 holds nobody to a tower; any other value shuts out the rest.
    if (selectedLevel != 0 && selectedLevel != level) return TOWER_ERR_SELECTED;
    if (!checkLevelReached(level)) return TOWER_ERR_LEVEL;
    // Tower 1 has none before it, while tower 3 needs tower 2 to be passed.
    if (level > 1 && !checkPass(level - 1)) return TOWER_ERR_UNPASSED_PREV;
    return TOWER_ERR_OK;
}

TowerError TowerData::checkCanSweep(int level) const {
    const TowerError error = checkCanFight(level);
    // Whatever forbids a fight forbids a sweep too. For a passed tower, error is TOWER_ERR_OK by
    // now and is returned as the answer.
    if (error != TowerError::TOWER_ERR_OK || checkPass(level)) return error;
    return TowerError::TOWER_ERR_UNPASSED;
}

int TowerData::getMaxLevel() const {
    std::vector<int> passed;
    for (int level = 1; level <= int(data.towers.size()); ++level)
        if (checkPass(level)) passed.push_back(level);
    // Only the passed towers are gathered here; the rule for what they and the leader's level open
    // lies in highestOpenTower.
    return highestOpenTower(*ixo.data, ixo.user->leader.level, passed);
}

int TowerData::getLastFloor(int level) const {
    return level >= 1 && level <= int(data.towers.size()) ? data.towers[level - 1].lastFloor : 0;
}

int TowerData::getWillFloor(int level) const {
    const bool waits = data.reward.type == TowerRewardType::TOWER_REWARD_BUFF ||
                       data.reward.type == TowerRewardType::TOWER_REWARD_BOX;
    // A last floor of 7 gives 6 while a buff or a box is the present reward, and 7 otherwise.
    return getLastFloor(level) - (waits ? 1 : 0);
}

// ---- The present floor

TowerData::Floor TowerData::getStageInfo() const {
    // Without a tower there is no stage to look up.
    if (data.level == 0) throw std::logic_error("invalid data!");
    Floor floor{.stage = towerStage(*ixo.data, data.level, data.floor)};
    const StageRow& stage = ixo.data->get<StageRow>(floor.stage);
    floor.bossId = stage.Boss_Image.character;
    // The scale is in percent: 150 becomes 1.5.
    floor.bossZoom = stage.Boss_Image.scale / 100.0;

    for (size_t wave = 0; wave < stage.Monster_List.size(); ++wave) {
        int idx = 100 * int(wave + 1);  // as the fight names them: by wave and slot
        for (const int64_t monster : stage.Monster_List[wave]) {
            // Counted before empty slots are passed over, so that the numbers stay true to the
            // slots: 5, 0, 8 in the first wave give 101 and 103. Otherwise wounds would go to the
            // wrong monster.
            ++idx;
            const auto isIt = [idx](const Wounds& each) { return each.idx == idx; };
            if (monster == 0) continue;
            floor.monsters.push_back(
                makeMonster(stage, monster, findWounds(data.peerCharsExt, isIt)));
        }
    }
    return floor;
}

// ---- Who climbs

std::vector<TowerFighter> TowerData::getSelfChars() const {
    std::vector<TowerFighter> fighters;
    for (const CharacterRecord* character : everybody())
        fighters.push_back(makeTowerChar(*character, data.selfCharsExt));
    return fighters;
}

std::vector<TowerFighter> TowerData::getTeamChars() const {
    std::vector<TowerFighter> fighters;
    // The team is picked before anything is built, which spares the attribute calculation for
    // those who stay out.
    for (const CharacterRecord* character : everybody())
        if (inTeam(*character)) fighters.push_back(makeTowerChar(*character, data.selfCharsExt));
    return fighters;
}

std::vector<TowerBuff> TowerData::getSelfBuffs() const {
    std::vector<TowerBuff> buffs;
    // Ids that the config doesn't know are skipped, since load would throw on them. An id held
    // twice gives two buffs, as nothing is merged here.
    for (const int64_t id : data.buffs)
        if (TowerBuff::exists(id)) buffs.push_back(TowerBuff::load(id));
    return buffs;
}

}  // namespace game
