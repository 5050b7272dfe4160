#pragma once

#include <memory>

#include "app/extension/mvc/Controller.h"
#include "app/extension/mvc/View.h"
#include "app/module/heroes/character/foster/GrowthRequests.h"

namespace game {
struct CharacterRecord;
struct CharacterRow;
}  // namespace game

namespace game::character {

/// One tab of a foster screen: one way in which the leader or a pet grows.
class GrowthPanel : public View {
public:
    /// Shows one of the player's pets, or LEADER, as the records have him now.
    void init(int64_t rid);
    /// Another tab takes its place.
    virtual void hidden() {}
    /// Whether a change of money should fill it anew; not while a request of its own is under way.
    virtual bool followsMoney() const { return !busy(); }
    virtual Controller::GuideButton getGuideButton(std::string_view /*name*/) { return {}; }

protected:
    GrowthPanel(const std::string& layout, Controller& host) : View(layout), host_(host) {}

    virtual void fill() = 0;

    int64_t rid() const { return rid_; }
    const CharacterRecord& hero() const;
    const CharacterRow& character() const;
    Controller& host() const { return host_; }

    /// The callback for a request. The panel is busy for as long as somebody holds it, so also a
    /// refusal or a lost line sets it free. `then` runs only if the same hero still shows.
    Answered whenAnswered(std::function<void()> then);
    bool busy() const { return !request_.expired(); }
    /// A button as by `holdToRepeat`; a refusal ends the hold.
    void holdToGrow(View& view, std::string_view button, std::function<bool(int step)> step,
                    std::function<bool()> began = {});

private:
    Controller& host_;
    int64_t rid_ = 0;
    std::weak_ptr<void> request_;
    bool accepted_ = true;  ///< the last request, once it is no longer under way
};

}  // namespace game::character
