/*
 * Converts the campaign's messages into the records of PveData, from chapters down through areas
 * to stages. Ruins use the same stage parser as the campaign. Most functions return their result,
 * but the list of ruins goes straight into the player's data.
 */
#include "app/model/campaign/CampaignParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "proto/pve.pb.h"

namespace game {

namespace {

std::vector<StageRecord> parseStageList(const Messages<pb::Stage>& list) {
    return parseEach(list, parseStage);
}

FortressRecord parseFortress(const pb::Fortress& message) {
    FortressRecord fortress;
    TAKE(fortress, message, id, phase_reward);
    fortress.stages = parseStageList(message.stage_list());
    return fortress;
}

}  // namespace

StageRecord parseStage(const pb::Stage& message) {
    StageRecord stage;
    TAKE(stage, message, id, pass_num, today_pass_num, today_reset_num, star, reward, isopen);
    return stage;
}

RuinRecord parseRelic(const pb::Relic& message) {
    RuinRecord ruin;
    TAKE(ruin, message, id, is_enter, reward_flag);
    ruin.stage_list = parseStageList(message.stage_list());
    return ruin;
}

std::vector<ChapterRecord> parseChapterList(const Messages<pb::Chapter>& list) {
    return parseEach(list, [](const pb::Chapter& message) {
        // Chapters keep the order of the message, which matters because PveData numbers them by
        // their place, from 1.
        return ChapterRecord{message.campsite(), parseEach(message.fortress_list(), parseFortress)};
    });
}

void parseRelicListData(const pb::RelicList& message) {
    PveData& pve = ixo.user->pve;
    // Replaces the whole list in the order sent; PveData takes the last ruin for the newest.
    pve.ruins = parseEach(message.relics(), parseRelic);
    take(pve.ruinPassLimit, message.pass_limit());
    take(pve.ruinResetLimit, message.reset_limit());
}

}  // namespace game
