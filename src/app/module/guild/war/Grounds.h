#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>

#include "app/extension/mvc/View.h"
#include "app/model/guild/GuildTerritory.h"

namespace game::guild {

/// A territory as it is seen: the cemetery, three buildings with their life, and the news above.
class Grounds : public View {
public:
    explicit Grounds(std::function<void(PvpField field)> tapped);

    void show(const GuildTerritory& land);
    /// A line of rich text, shown after those that wait.
    void showTip(std::string text);

    /// Counts the player back in, unless that is under way.
    void playRevival();
    bool reviving() const { return reviving_; }

private:
    enum class State { NORMAL, DESTROY };
    struct Place {
        PvpField field;
        const char* name;  ///< of its node, and the stem of its animations
    };
    static constexpr Place PLACES[] = {{PvpField::REVIVE, "cemetery"},
                                       {PvpField::FRONT, "front"},
                                       {PvpField::BACK, "back"},
                                       {PvpField::BASE, "base"}};

    void left() override;
    void setBuildingHpPercent(const Place& place, double percent);
    void setBuildingState(const Place& place, State state);
    void showTipInQueue();

    std::map<PvpField, State> states_;
    std::deque<std::string> tipsQueue_;  ///< the first one shows
    bool reviving_ = false;
};

}  // namespace game::guild
