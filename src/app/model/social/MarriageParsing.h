/*
 * Declares the conversions from the server's marriage messages to the records of MarriageData.h,
 * for the marriage and for the church. The message classes are only named here, so including this
 * doesn't pull in the protobuf header.
 */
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

MarriageRecord parseMarriage(const pb::Marriage& message);
MarriageMessage parseMarriageMessage(const pb::MarriageMessage& message);
MarriageRecord::Refusal parseMarriageRefuseMsg(const pb::MarriageRefusal& message);

WeddingRoom parseMarriageRoom(const pb::WeddingRoom& message);
WeddingRoom::Envelope parseMarriageHongbao(const pb::WeddingEnvelope& message);
WeddingRoom::Gifts parseMarriageGuestDiamond(const pb::WeddingGifts& message);

}  // namespace game
