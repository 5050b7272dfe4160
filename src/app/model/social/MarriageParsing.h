#pragma once

#include "app/model/social/MarriageData.h"

namespace pb {
class Marriage;
class MarriageMessage;
class MarriageRefusal;
class WeddingEnvelope;
class WeddingGifts;
class WeddingRoom;
}  // namespace pb

namespace game {

MarriageRecord parseMarriage(const pb::Marriage& marriage);
MarriageMessage parseMarriageMessage(const pb::MarriageMessage& message);
MarriageRecord::Refusal parseMarriageRefuseMsg(const pb::MarriageRefusal& refusal);

WeddingRoom parseMarriageRoom(const pb::WeddingRoom& room);
WeddingRoom::Envelope parseMarriageHongbao(const pb::WeddingEnvelope& envelope);
WeddingRoom::Gifts parseMarriageGuestDiamond(const pb::WeddingGifts& gifts);

}  // namespace game
