/*
 * Loads a layout into a content node and runs the mediators that work on it. The constructor
 * always leaves a content node, an empty one if need be, so the other methods use it without a
 * check. Mediators are added by bind, told of entering by entered, and told of leaving and let go
 * by left.
 */
#include "app/extension/mvc/View.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/extension/OptionCache.h"
#include "app/extension/mvc/Damage.h"
#include "engine/layout/Layouts.h"
#include "engine/scene/Director.h"

namespace game {

namespace {

constexpr double CLICKS_AFTER = 0.1;

/// Texts whose `data` names a look of labels get it.
void applyPresets(engine::Node& root) {
    for (const engine::NodePtr& child : root.holder().children()) {
        // Looks are applied at every depth, to whichever node's `data` is the name of one.
        if (const ex::Op* look = ex::presets().get("label", child->data())) look->apply(*child);
        applyPresets(*child);
    }
}

/// A descendant by name that stands in no other view.
engine::Node* findOwn(const engine::Node& root, std::string_view name) {
    for (const engine::NodePtr& child : root.children()) {
        if (child->name() == name) return child.get();
        // A nested view can itself be found by its name, but isn't searched, so its nodes don't
        // hide those of the outer view.
        if (child->children().empty() || dynamic_cast<const View*>(child.get())) continue;
        if (engine::Node* found = findOwn(*child, name)) return found;
    }
    return nullptr;
}

}  // namespace

View::View(const std::string& layout, engine::Size size) : layout_(layout) {
    // A size of zero stands for none given: the layout then keeps its own, and an empty content
    // node takes the screen's.
    const auto given = size == engine::Size{} ? std::nullopt : std::optional(size);
    if (!layout.empty()) content_ = engine::layouts::load(layout, given);
    if (!content_) {
        // An empty layout name is a view without a layout, not a damaged one, so nothing is
        // reported.
        if (!layout.empty()) showDamage(ixo.text("common.damaged_file", layout));
        content_ = std::make_shared<engine::Node>();
        content_->setSize(given.value_or(engine::director().screen()));
    }
    applyPresets(*content_);
    setSize(content_->size());
    add(content_);
    // Clicks are off for the first 0.1 seconds of a new view.
    clicks_.disable();
    clicks_.enable(CLICKS_AFTER);
}

View::~View() = default;

engine::Node* View::findNode(std::string_view name) const {
    // A name with a dot is a path and goes straight to the content's own search. A plain name is
    // looked for outside nested views first, and that search is the fallback.
    const bool path = name.find('.') != name.npos;
    engine::Node* const own = path ? nullptr : findOwn(*content_, name);
    return own ? own : content_->find(name);
}

void View::replace(std::string_view placeholder, const engine::NodePtr& node) {
    struct Shown {
        std::weak_ptr<engine::Node> node;
    };
    engine::Node& place = get(placeholder);
    // The node put here before is remembered on the placeholder, weakly, so one that has gone in
    // the meantime needs no removal.
    if (const Shown* before = place.attached<Shown>())
        if (const auto old = before->node.lock()) old->remove();
    // The placeholder is hidden but stays in the tree, since the next replace reads its anchor,
    // position and z again.
    place.setVisible(false);
    node->setAnchor(place.anchor());
    node->setPosition(place.position());
    place.parent()->add(node, place.z());
    place.attach<Shown>(node);
}

engine::ActionId View::play(std::string_view animation, bool loop,
                            std::function<void(const std::string&)> onEvent, engine::Ease ease) {
    const engine::Action timeline =
        engine::layouts::timeline(layout_, animation, std::move(onEvent)).ease(ease);
    return content_->run(loop ? engine::act::forever(timeline) : timeline);
}

// The mediator gets its view, subview and controller before init, which can therefore use them. It
// is in the list by then too, so init may even remove it: the parameter keeps it alive until the
// call ends.
void View::bind(std::shared_ptr<Mediator> mediator, engine::Node* subview, Controller* controller) {
    mediator->view_ = this;
    mediator->subview_ = subview;
    mediator->controller_ = controller;
    mediators_.push_back(mediator);
    mediator->init();
}

void View::removeMediator(Mediator& mediator) {
    // Drops the view's share in it. If that was the last, the mediator is destroyed here and the
    // caller's reference is dead.
    std::erase_if(mediators_, [&](const auto& each) { return each.get() == &mediator; });
}

void View::entered() {
    // Goes through a copy, because onEnter may bind or remove mediators and so change the list.
    // One bound meanwhile isn't told by this round.
    for (const auto& mediator : std::vector(mediators_)) mediator->onEnter();
}

void View::left() {
    // The list is emptied before the first onExit, so a second call finds nobody to tell. The
    // mediators themselves are held until the loop is over.
    for (const auto& mediator : std::exchange(mediators_, {})) mediator->onExit();
}

}  // namespace game
