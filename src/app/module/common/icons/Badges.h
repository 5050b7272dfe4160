#pragma once

#include <optional>
#include <vector>

#include "app/config/heroes/Character.h"
#include "engine/draw/Sprite.h"

/// What a hero or pet is, in small pictures: stars, aptitude and job.
namespace game::common {

struct StarOptions {
    int star = 1;             ///< that are lit
    int total = 7;            ///< places
    double margin = 20;       ///< from one to the next
    bool horizontal = false;  ///< to the right, or else downwards
    bool backing = true;      ///< grey stars at all places
};

/// Stars at fixed places, the first at the position. For a row that closes up see StarRow.
class StarUI : public engine::Node {
public:
    explicit StarUI(const StarOptions& options = {});

    void updateUI(int count);
    void setGray(bool gray);  ///< unused

    const char* kind() const override { return "stars"; }

private:
    std::vector<std::shared_ptr<engine::Sprite>> lit_;
};

struct QualificationsOptions {
    bool leader = false;  ///< without `qua`, the aptitude follows from the stars
    std::optional<int> qua = {};
    int star = 0;                          ///< of the leader; 0 for the player's own as he is
    bool reborn = false;                   ///< the leader with those stars
    std::optional<engine::Vec2> anc = {};  ///< absent: as before, at first the centre
};

/// An aptitude as its letter.
class QualificationsIcon : public engine::Node {
public:
    explicit QualificationsIcon(const QualificationsOptions& options = {});

    void update(const QualificationsOptions& options);

private:
    std::shared_ptr<engine::Sprite> picture_;
};

/// The aptitude's letter in a node, made on first use.
void aptitudeIn(engine::Node& holder, const QualificationsOptions& aptitude);

/// The badge of one of the five jobs; nothing for any other.
class JobUI : public engine::Node {
public:
    explicit JobUI(Job job) { updateUI(job); }

    void updateUI(Job job);

private:
    std::shared_ptr<engine::Sprite> badge_;
};

}  // namespace game::common
