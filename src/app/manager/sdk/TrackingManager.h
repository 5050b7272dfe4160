#pragma once

#include <functional>
#include <map>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

namespace game {

/// Passes on what players reach and do (`ixo.tracking`): to the log, or to a publisher's statistics
/// once it has registered.
class TrackingManager {
public:
    /// Hears of milestones: "login", "grade5", "pay3", "enter_battle" …, with what belongs to them,
    /// and says whether it reports them.
    using Sink =
        std::function<bool(std::string_view milestone, const nlohmann::ordered_json& record)>;
    /// There is one sink at a time; what it doesn't report goes to the log.
    void regist(Sink sink) { sink_ = std::move(sink); }
    void unregister() { sink_ = {}; }
    /// Products of the store that have a milestone of their own, "pay1" to "pay11".
    void set_pay_list(std::map<std::string, int> slots) { payList_ = std::move(slots); }

    /// Anything that has no milestone of its own.
    void tell(const nlohmann::ordered_json& record) { tell("tracking", record); }  ///< unused

    // ---- accounts and roles --------------------------------------------------------------------

    void tell_reg_user();
    void tell_account();
    void tell_entergame();
    void tell_createrole();
    /// In the world; the first time it is also the role's "create" and "grade1".
    void tell_login();
    void tell_levelup(int grade);
    void tell_vip();

    // ---- payments ------------------------------------------------------------------------------

    struct Payment {
        int64_t product = 0;
        double amount = 0;
        std::string id;  ///< the product in the phone's store
    };
    void tell_pay(const Payment& payment);
    void tell_first_pay();
    void tell_second_pay();

    // ---- on the way ----------------------------------------------------------------------------

    void tell_enter_campsite(int64_t campsite);
    /// Without an area it is the chapter's first.
    void tell_enter_pve(int chapter, int64_t fortress = 0);
    void tell_enter_battle(int64_t stage) { tellStage("enter_battle", "enter.battle", stage); }
    void tell_battle_reward(int64_t stage) { tellStage("battle_reward", "battle.reward", stage); }
    void tell_finish_event(int64_t event);
    void tell_finish_guide(int64_t guide);
    void tell_wing_selected();
    void tell_hat_selected();

private:
    void tell(std::string_view milestone, const nlohmann::ordered_json& record);
    void tellStage(std::string_view milestone, const char* event, int64_t stage);

    Sink sink_;
    std::map<std::string, int> payList_;
};

}  // namespace game
