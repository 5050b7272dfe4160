/*
 * Looks ruins up by id and keeps their ids unique: a second ruin with a known id is dropped.
 */
#include "app/model/PveData.h"

namespace game {

const RuinRecord* PveData::getRuin(int64_t id) const {
    for (const RuinRecord& ruin : ruins)
        if (ruin.id == id) return &ruin;
    return nullptr;
}

void PveData::addNewRuin(RuinRecord ruin) {
    if (!getRuin(ruin.id)) ruins.push_back(std::move(ruin));
}

// Chapters count from 1; others are ignored.
void PveData::setCampsite(int chapter, int64_t campsite) {
    if (chapter >= 1 && chapter <= int(chapters.size())) chapters[chapter - 1].campsite = campsite;
}

}  // namespace game
