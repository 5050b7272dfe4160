#pragma once

#include <array>
#include <optional>
#include <vector>

#include "app/components/figures/GameObject.h"
#include "app/config/Facing.h"
#include "app/config/story/NPC.h"
#include "app/extension/mvc/ClickHandler.h"

/// What a figure does by itself while no story directs it. Each is added to a CharacterNPC.
namespace game::story {

class CharacterNPC;

/// The action that scripts and tables mean by a number; idling for an unknown one.
const char* actionOfCode(int code);

/// Strolls from one end of a range to the other, and rests at each.
class RandMoveBehavior : public BehaviorWith<RandomWalk> {
    void start() override;
    void update(double seconds) override;
    void setOut(CharacterNPC& figure);

    double home_ = 0, rested_ = 0;
    size_t turn_ = 0;
    bool walking_ = false;
};

/// Plays one of its actions now and then.
class RandActionBehavior : public BehaviorWith<RandomActions> {
    void start() override {}
    void update(double seconds) override;

    double rested_ = 0;
};

/// What a figure says again and again, and when.
struct Chatter {
    enum class When { SPEAKER_IN_RANGE = 1, LEADER_IN_RANGE = 2, TAPPED = 3 };

    std::vector<int64_t> paopao;  ///< ids of texts, one of which is said each time
    double clear = 2;             ///< seconds that a bubble stays
    /// Seconds of silence after it: whole ones from the first to the second, where they differ.
    std::array<double, 2> interval = {2, 2};
    When type = When::SPEAKER_IN_RANGE;
    /// From x to x. Without it the leader must come near, and the speaker may stand anywhere.
    std::optional<std::array<double, 2>> range = {};
    bool automatic = false;  ///< whatever the range says; not for taps
    int times = -1;          ///< bubbles until it is done; -1 for no end
    /// Of a story's line: see BubbleDialog. Idle talk has none, and stands to the right.
    std::optional<Facing> dir = {};
};

/// Says its lines in bubbles, for as long as the figure keeps it.
class Message11Behavior : public BehaviorWith<Chatter> {
protected:
    void start() override;
    void update(double seconds) override;
    void destroy() override;
    /// The figure must outlive the behaviour.
    void speakAs(CharacterNPC& speaker);

private:
    bool wantsToSpeak() const;
    void say();

    Chatter chatter_;  ///< as it was at the start
    CharacterNPC* speaker_ = nullptr;
    std::optional<ClickHandler::Tag> tap_;
    double busy_ = 0;  ///< seconds until it may speak again
};

/// What the leader says in a stretch of the road.
struct Remark {
    int64_t paopao = 0;
    double clear = 1;
    std::array<double, 2> range = {};
    double mapWidth = 0;  ///< near the map's end the bubble stands to his left
};

/// Says its line again and again while its figure stands in the range.
class CloseMessageBehavior : public BehaviorWith<Remark> {
    void start() override {}
    void update(double seconds) override;

    double busy_ = 0;  ///< seconds until it may speak again
};

/// Gives an NPC the walks, actions and talk of its row; other figures get none.
void resumeNormals(CharacterNPC& figure);

}  // namespace game::story
