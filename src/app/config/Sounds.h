#pragma once

/// The sounds that screens share, by what they are heard for: `ixo.audio->playCommon(sound::CHEST)`
/// plays "Sound/Common/sound20.mp3". How each one sounds stands in `res/art/sounds.rules`.
namespace game::sound {

enum : int {
    LEVEL_UP = 1,  ///< of the leader or a pet
    GROWN = 3,     ///< a new quality, calling or life; an heirloom handed on; an artefact's level
    STAR = 4,      ///< of the leader or a pet
    EQUIP_LEVEL = 5,
    EQUIP_STAR = 6,
    CARD_IN = 7,  ///< into a hole of a piece of equipment
    CARD_OUT = 8,
    SKILL_LEVEL = 9,
    TALENT_LEARNED = 10,
    CARD_LEVEL = 11,
    MERGED = 13,  ///< fragments, to a card
    NEW_PET = 14,
    NEW_TASK = 15,
    TASK_DONE = 16,  ///< and handed in
    TALENT_LEVEL = 17,
    NEW_MAIL = 18,
    CLICK = 19,
    CHEST = 20,        ///< opens; an egg hatches; an artefact is forged
    SLAB = 22,         ///< of a summon turns over
    ACHIEVEMENT = 23,  ///< and an artefact's new star
    SALE = 25,
    EQUIP_ON = 27,
    EQUIP_OFF = 28,
    STONE = 29,       ///< falls, in a story
    NEW_FIGURE = 30,  ///< the leader's, for a new calling; a pet's or a card's, out of a slab
    RESULT = 31,      ///< of a battle
    DEFEAT = 32,
    UNPLAYED = 33,  ///< only loaded for each battle
    GIFT = 34,      ///< of stamina, drifts over the town
    GIFT_TAKEN = 35,
    COINS = 36,    ///< bought for diamonds
    ARRIVAL = 37,  ///< in a town, with its name
    RESULT_STAR = 38,
};

}  // namespace game::sound
