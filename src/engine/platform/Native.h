#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <variant>
#include <vector>

/// Calls into the phone's own classes: logins, payments and sharing of the store that sold the
/// game. A desktop has no such classes; there a `Stand` answers in their place, or nobody.
namespace engine::native {

using Value = std::variant<std::monostate, bool, int64_t, double, std::string>;

/// Android's methods take their arguments by place, those of iOS by name.
struct Argument {
    Value value;
    std::string name = {};
};

struct Call {
    std::string className;
    std::string method;
    std::vector<Argument> arguments = {};
    /// As Java writes it, "(ILjava/lang/String;)V"; left out, it follows from the arguments.
    std::string signature = {};
};

struct Result {
    bool made = false;  // false: there is no such method here
    Value value = {};
};

Result call(Call call);

/// The one way back: what the phone's classes have to tell comes as a text, in a later frame.
void onText(std::function<void(const std::string& text)> callback);

/// Stands in for the phone's classes while it exists: writes down the calls and answers as told.
class Stand {
public:
    Stand();
    ~Stand();
    Stand(const Stand&) = delete;
    Stand& operator=(const Stand&) = delete;

    /// From now on there is such a method, in whatever class, and this is what it returns.
    void answer(const std::string& method, Value value = {}) {
        answers_[method] = std::move(value);
    }
    /// Answers the calls for which nothing was set with `answer`.
    void onCall(std::function<Result(const Call&)> handler) { handler_ = std::move(handler); }
    /// Tells the game a text, as the phone does.
    void tell(std::string text) const;

    const std::vector<Call>& calls() const { return calls_; }

private:
    friend Result call(Call call);
    std::map<std::string, Value> answers_;
    std::function<Result(const Call&)> handler_;
    std::vector<Call> calls_;
};

}  // namespace engine::native
