#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/scene/Timers.h"

namespace game {

class GameObject;

/// One scripted thing that a game object does for a while: a figure says its lines, a story event
/// darkens the screen. It starts when it is added and ends when it calls `setCompleted`, or is
/// removed.
///
///     class DarkBehavior : public BehaviorWith<DarkParams> {
///         void start() override { … setCompleted(); }
///     };
class Behavior {
public:
    Behavior() = default;
    Behavior(const Behavior&) = delete;
    Behavior& operator=(const Behavior&) = delete;
    virtual ~Behavior() = default;

    struct Options {
        double delay = 0;      ///< seconds before it starts
        std::string tag = {};  ///< to find it again
    };
    const std::string& tag() const { return options_.tag; }
    /// The story event that it belongs to, or 0.
    int64_t eventid() const { return eventid_; }
    bool iscompleted() const { return completed_; }

protected:
    virtual void start() = 0;
    /// In every frame from the start on.
    virtual void update(double /*seconds*/) {}
    /// It was taken from its object, complete or not: clears away what it has brought elsewhere.
    virtual void destroy() {}

    /// The object lets go of it in the next frame.
    void setCompleted() { completed_ = true; }
    /// The object, as what it is: `gameObject<CharacterNPC>()`.
    template <class Host = GameObject>
    Host& gameObject() const {
        return dynamic_cast<Host&>(*gameObject_);
    }
    /// They end with the behaviour.
    engine::TimerSet& timers() { return timers_; }

private:
    friend class GameObject;
    void init();
    void end();
    void print(const char* what) const;

    Options options_;
    GameObject* gameObject_ = nullptr;  ///< null when it isn't attached
    int64_t eventid_ = 0;
    int behaviorid_ = 0;  ///< for the log
    bool started_ = false, completed_ = false;
    engine::TimerSet timers_;
};

/// A behaviour and what it has to do.
template <class P>
class BehaviorWith : public Behavior {
public:
    using Params = P;
    void setParams(P params) { params_ = std::move(params); }

protected:
    const P& params() const { return params_; }

private:
    P params_{};
};

/// Whoever has behaviours: story events, figures, units in a battle.
class GameObject {
public:
    GameObject() = default;
    GameObject(const GameObject&) = delete;
    GameObject& operator=(const GameObject&) = delete;
    virtual ~GameObject() { removeAllBehaviors(); }

    /// Starts a behaviour. One of the same class that is there already only gets the parameters.
    template <class T>
    T& addBehavior(typename T::Params params, Behavior::Options options = {}) {
        if (T* present = getBehavior<T>()) {
            present->setParams(std::move(params));
            return *present;
        }
        auto behavior = std::make_shared<T>();
        behavior->setParams(std::move(params));
        T& result = *behavior;
        addBehavior(std::move(behavior), std::move(options));
        return result;
    }
    /// Starts one beside others of its class.
    void addBehavior(std::shared_ptr<Behavior> behavior, Behavior::Options options = {});

    /// The first of exactly this class.
    template <class T>
    T* getBehavior() const {
        for (const auto& behavior : behaviors_)
            if (const Behavior& each = *behavior; typeid(each) == typeid(T))
                return static_cast<T*>(behavior.get());
        return nullptr;
    }
    template <class T>
    bool hasBehavior() const {
        return getBehavior<T>() != nullptr;
    }
    Behavior* getBehaviorByTag(std::string_view tag, const Behavior* except = nullptr) const;
    int getBehaviorCount() const { return int(behaviors_.size()); }
    bool isAllCompleted() const;  ///< unused

    void removeBehavior(Behavior& behavior);
    /// All of a class.
    template <class T>
    void removeBehaviors() {
        while (T* found = getBehavior<T>()) removeBehavior(*found);
    }
    /// All that a story event has brought.
    void removeByEvent(int64_t eventid);  ///< unused
    void removeAllBehaviors();

    /// To be called in every frame.
    void updateBehaviors(double seconds);

protected:
    /// Of an object that is a story event; its behaviours bear the id too.
    virtual int64_t eventid() const { return 0; }

private:
    std::vector<std::shared_ptr<Behavior>> behaviors_;
};

}  // namespace game
