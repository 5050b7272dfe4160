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

    /// The button is bright while the hero can take that step, and grey otherwise.
    void offer(engine::Node& button, std::function<bool()> possible) const;
    /// The callback for a request. The panel is busy for as long as somebody holds it, so also a
    /// refusal or a lost line sets it free. `then` runs only if the same hero still shows.
    Answered whenAnswered(std::function<void()> then);
    bool busy() const { return !request_.expired(); }

private:
    Controller& host_;
    int64_t rid_ = 0;
    std::weak_ptr<void> request_;
};

}  // namespace game::character
