#pragma once

#include <array>
#include <vector>

#include "app/events/EventManager.h"
#include "app/model/TimeData.h"
#include "proto/garden.pb.h"

namespace game {

struct GardenEntry {
    int64_t id = 0;   ///< the pet
    ServerTime time;  ///< of its next gift
    bool operator==(const GardenEntry&) const = default;
};

using GardenPetMessages = google::protobuf::RepeatedPtrField<pb::Garden::Pet>;
std::vector<GardenEntry> parseGardenPets(const GardenPetMessages& pets);

/// Who rests in the pets' garden and when each has a gift (`ixo.garden`). It follows the logins and
/// the garden's events, whether the garden shows or not.
class GardenManager {
public:
    GardenManager();

    /// The emotes that pets in the garden play.
    static constexpr std::array smile{6, 7, 13, 19, 20, 21, 23, 26, 28, 34, 40, 51};
    std::vector<GardenEntry> list;

    // Both replace the list.
    void parser(const GardenPetMessages& pets) { updaetList(parseGardenPets(pets)); }
    void updaetList(std::vector<GardenEntry> entries);

    /// A gift is due, or a place is free.
    bool hasPoint() const;
    /// There is room, and a pet to take it.
    bool hasPetFree() const;

private:
    void merge(const std::vector<GardenEntry>& changed);
    void remove(int64_t pet);

    ListenerSet listeners_;
};

}  // namespace game
