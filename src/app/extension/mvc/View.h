#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/extension/mvc/ClickHandler.h"
#include "engine/scene/Node.h"

namespace game {

class Controller;
class Mediator;

/// What a screen shows: the nodes of a layout file, found by name, with their buttons.
///
///     view().get<engine::Label>("title").setText(name);
///     view().click("btn_ok", [this] { confirm(); });
class View : public engine::Node {
public:
    /// An empty view when there is no such layout. Without a size it has that of its layout, or
    /// else the screen's. Clicks count from 0.1 seconds on; those of a screen once it has come in.
    explicit View(const std::string& layout = {}, engine::Size size = {});
    ~View() override;

    /// A node of the layout by its name, or by a path "a.b" over direct children. Throws when there
    /// is none, or none of that kind. The view's own nodes come before those of views inside it, so
    /// that the "btn" of an icon doesn't hide the screen's.
    template <class T = engine::Node>
    T& get(std::string_view name) const {
        T* const node = find<T>(name);
        return node ? *node : content_->get<T>(name);
    }
    /// The same, or null.
    template <class T = engine::Node>
    T* find(std::string_view name) const {
        return dynamic_cast<T*>(findNode(name));
    }
    /// Shows something made in code in the place of a node of the layout, which hides. What stood
    /// there from an earlier call goes.
    void replace(std::string_view placeholder, const engine::NodePtr& node);
    /// The root of the layout.
    engine::Node& content() const { return *content_; }
    const std::string& layout() const { return layout_; }

    ClickHandler& clicks() { return clicks_; }
    /// Called again for a button, it replaces what was bound before.
    ClickHandler::Tag click(std::string_view button, std::function<void()> clicked) {
        return clicks_.setClick(get(button), std::move(clicked));
    }

    /// The same where the back key must do what the button does, as to answer somebody. Otherwise
    /// it closes the screen and no more. While the button doesn't show, the key does nothing.
    ClickHandler::Tag exit(std::string_view button, std::function<void()> clicked) {
        return clicks_.setExit(get(button), std::move(clicked));
    }

    /// Plays an animation of the layout, the first one when the name is empty.
    engine::ActionId play(std::string_view animation = {}, bool loop = false,
                          std::function<void(const std::string& event)> onEvent = {},
                          engine::Ease ease = {});

    /// Binds a helper to the view; it lives until the view leaves the scene.
    template <class T, class... Arguments>
    T& createMediator(engine::Node* subview, Controller* controller, Arguments&&... arguments) {
        auto mediator = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        T& result = *mediator;
        bind(std::move(mediator), subview, controller);
        return result;
    }
    template <class T>
    T* mediator() const {  ///< unused
        for (const auto& each : mediators_)
            if (T* found = dynamic_cast<T*>(each.get())) return found;
        return nullptr;
    }
    void removeMediator(Mediator& mediator);  ///< unused

    const char* kind() const override { return "view"; }

protected:
    void entered() override;
    void left() override;

private:
    engine::Node* findNode(std::string_view name) const;
    void bind(std::shared_ptr<Mediator> mediator, engine::Node* subview, Controller* controller);

    std::string layout_;
    engine::NodePtr content_;
    ClickHandler clicks_;
    std::vector<std::shared_ptr<Mediator>> mediators_;
};

/// A part of a screen's logic that comes and goes with its view.
class Mediator {
public:
    virtual ~Mediator() = default;
    virtual void init() {}
    virtual void onEnter() {}
    virtual void onExit() {}

protected:
    View& view() const { return *view_; }
    engine::Node* subview() const { return subview_; }      ///< unused
    Controller* controller() const { return controller_; }  ///< unused

private:
    friend class View;
    View* view_ = nullptr;
    engine::Node* subview_ = nullptr;
    Controller* controller_ = nullptr;
};

}  // namespace game
