/*
 * Copies heirloom messages into the model's records, with parseInheritList running parseInherit
 * over each entry. Values are taken as sent, without a check against the tables.
 */
#include "app/model/heroes/HeirloomParsing.h"

#include "app/model/parse/Take.h"
#include "proto/inherit.pb.h"

namespace game {

InheritRecord parseInherit(const pb::Heirloom& message) {
    InheritRecord heirloom;
    TAKE(heirloom, message, id, value, count_1, count_10);
    return heirloom;
}

InheritList parseInheritList(const pb::InheritList& message) {
    InheritList list;
    TAKE(list, message, reset_time);
    list.inherit = parseEach(message.inherit(), parseInherit);
    return list;
}

}  // namespace game
