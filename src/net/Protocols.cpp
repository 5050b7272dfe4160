/*
 * Looks up protocols through two maps, each built from the table on its first use. They hold
 * pointers into that table, so it has to stay in place.
 */
#include "net/Protocols.h"

#include <unordered_map>

namespace game {

const Protocol* findProtocol(std::string_view keyword) {
    static const auto byKeyword = [] {
        std::unordered_map<std::string_view, const Protocol*> map;
        // Of two entries with the same keyword the first stays, as emplace doesn't overwrite.
        for (const Protocol& protocol : allProtocols()) map.emplace(protocol.keyword, &protocol);
        return map;
    }();
    const auto found = byKeyword.find(keyword);
    return found == byKeyword.end() ? nullptr : found->second;
}

const Protocol* findProtocolByResponse(uint32_t response) {
    static const auto byResponse = [] {
        std::unordered_map<uint32_t, const Protocol*> map;
        // A new id starts as null and takes any entry; later only one with a request id replaces
        // it.
        for (const Protocol& protocol : allProtocols())
            if (const Protocol*& known = map[protocol.response]; !known || protocol.request)
                known = &protocol;
        return map;
    }();
    const auto found = byResponse.find(response);
    return found == byResponse.end() ? nullptr : found->second;
}

}  // namespace game
