/*
 * Turns the server's guide messages into records for the player's guide list; current ones pass
 * through add, so parsing can itself start a tutorial or report one as finished.
 */
#include "app/model/story/GuideParsing.h"

#include "app/model/UserInfoCache.h"
#include "app/model/parse/Take.h"
#include "proto/guide.pb.h"

namespace game {

GuideRecord parseGuide(const pb::Guide& message) {
    GuideRecord guide;
    TAKE(guide, message, id, step, type, start_time, finish_time);
    return guide;
}

void parseGuideList(const pb::GuideList& message) {
    GuideListData& guides = ixo.user->guide;
    for (const pb::Guide& guide : message.current()) guides.add(parseGuide(guide));
    for (const pb::Guide& guide : message.history()) guides.add_history(parseGuide(guide));
}

}  // namespace game
