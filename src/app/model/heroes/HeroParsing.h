#pragma once

#include <optional>
#include <vector>

#include "app/model/heroes/CharacterRecord.h"
#include "app/model/parse/Messages.h"

namespace pb {
class AttrBonus;
class Attributes;
class FateList;
class Leader;
class Pet;
class TeamAttrBonus;
class ZhenxingPet;
}  // namespace pb

namespace game {

struct RoleGuild;

/// Just as sent, without a look at the tables or the player: the local server reads them so.
CharacterRecord parseCharacter(const pb::Leader& message);
CharacterRecord parseCharacter(const pb::Pet& message);

CharacterRecord parsePet(const pb::Pet& message);
/// Only the pets that the client can show: those without a row or a figure stay on the server.
std::vector<CharacterRecord> parsePetList(const Messages<pb::Pet>& list);
/// Of the pets in another player's formation only id, level, star and quality are told.
std::vector<CharacterRecord> parseZhenXingPetBaseInfoList(const Messages<pb::ZhenxingPet>& pets);

/// A leader, who may be another player's: then the guild is the one that has lent the leader its
/// artifacts. Bonds and followers that the message leaves out are those known before.
HeroRecord parseLeader(const pb::Leader& message, const RoleGuild& guild,
                       const HeroRecord& known = {});
/// The player's own leader has changed. Posts UPDATE_LEADER.
void syncLeader(const pb::Leader& message);

FateList parseFateList(const pb::FateList& message);
AttrBonus parseAttrBonus(const pb::AttrBonus& message);
TeamAttrBonus parseTeamAttrBonus(const pb::TeamAttrBonus& message);
/// The other way, for the local server. Attributes that the message has no field for are dropped.
void addAttribute(pb::Attributes& message, const AttrAmount& more);

}  // namespace game
