/*
 * Keeps the scene as a tree in which parents own their children and children point back with a
 * plain pointer. put and take do the bare linking; add, detach, remove and reparent wrap them with
 * checks, scene notices and clean-up. Setters write to own_ and mark the cached transform or the
 * parent's child order as stale, and toParent and children() work these out again when asked.
 * Drawing passes a Look down the tree, while the frame loop moves animated nodes on through one
 * shared list. Callbacks may change the tree at any moment, hence the many copied lists and
 * pointers held for the length of a call.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Errors.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {

// Shared by all trees and raised by each put and each change of z, so the newest comes last among
// children of equal z.
uint64_t lastOrder = 0;

/// Skeletons, flip-books and particles, in the order in which they began; null where one has gone.
std::vector<Node*> animatedNodes;

// Runs over a copy, since a callback may register another one and so move the list; the newcomer
// waits for the next occasion.
void callAll(const std::vector<std::function<void()>>& callbacks) {
    for (const auto& callback : std::vector(callbacks)) guarded(callback);
}

// isWithin counts the node itself, so adding a node to itself is refused as well.
void refuseCircle(const Node& child, const Node& parent) {
    if (parent.isWithin(child)) throw std::invalid_argument("a node can't stand below itself");
}

}  // namespace

Vec2 anchor::numbered(int number) {
    constexpr Vec2 ALL[] = {CENTER,       LEFT_TOP,    CENTER_TOP,   RIGHT_TOP,    LEFT_CENTER,
                            RIGHT_CENTER, LEFT_BOTTOM, RIGHT_BOTTOM, CENTER_BOTTOM};
    // Numbers outside the range go to the nearest end: 0 gives CENTER, 12 gives CENTER_BOTTOM.
    return ALL[std::clamp(number, 1, 9) - 1];
}

// Parent, children, scene state and order start afresh; of the extras only attached objects with a
// copy function come along. The children are left to clone().
Node::Node(const Node& other)
    : std::enable_shared_from_this<Node>(), Listed(other), own_(other.own_) {
    if (!other.extras_) return;
    for (const Attached& attached : other.extras_->attached)
        if (attached.copy)
            extras().attached.push_back(
                {attached.type, attached.copy(attached.object.get()), attached.copy});
}

// Runs after the derived parts are gone and when no shared pointer to the node can be made any
// more, so freed callbacks must not ask for one. Children held elsewhere may outlive the node,
// hence the cleared parent pointers.
Node::~Node() {
    if (extras_) callAll(extras_->freed);
    for (const NodePtr& child : children_) child->parent_ = nullptr;
    actions::stopAll(*this);
    if (hasTimers_) timers::stopAll(*this);
    setAnimated(false);
}

// ---- the tree ----------------------------------------------------------------------------------

const std::vector<NodePtr>& Node::children() const {
    // Sorting waits until somebody asks, so many changes cost one sort. The result is the live
    // list: copy it before calling anything that may change the tree.
    if (!sorted_) {
        std::stable_sort(
            children_.begin(), children_.end(), [](const NodePtr& a, const NodePtr& b) {
                return a->own_.z != b->own_.z ? a->own_.z < b->own_.z : a->order_ < b->order_;
            });
        sorted_ = true;
    }
    return children_;
}

// Expects a child without a parent and gives no scene notices; both are the caller's business.
void Node::put(const NodePtr& child) {
    child->order_ = ++lastOrder;
    child->parent_ = this;
    // The new child has the highest order, so the list stays sorted if its z is not below the last
    // one's: after z 2, another 2 is fine, but 0 calls for a sort.
    sorted_ = sorted_ && (children_.empty() || children_.back()->own_.z <= child->own_.z);
    children_.push_back(child);
    childAdded(*child);
}

// Unlinks without scene notices, which the caller gives. Answers null if the node isn't a child
// here.
NodePtr Node::take(Node& child) {
    const auto place = std::find_if(children_.begin(), children_.end(),
                                    [&](const NodePtr& c) { return c.get() == &child; });
    if (place == children_.end()) return nullptr;
    NodePtr taken = std::move(*place);
    children_.erase(place);
    taken->parent_ = nullptr;
    // The child may be the one whose callback is running, so it must outlive this call even if
    // nobody else holds it.
    director().keepForFrame(taken);
    childRemoved(*taken);
    return taken;
}

void Node::add(const NodePtr& child) {
    if (!child) return;
    // A scrolling widget passes the child on to its inner part; the recursion ends at a node that
    // is its own holder.
    if (Node& inside = holder(); &inside != this) return inside.add(child);
    // With both ends in the running scene the child must not leave and enter again, so reparent
    // does the move.
    const bool moving = child->parent_ && child->inScene_ && inScene_;
    if (moving) return child->reparent(*this);
    // Checked before the child is detached, so that a refusal leaves it where it was.
    refuseCircle(*child, *this);
    if (child->parent_) child->detach();
    put(child);
    if (inScene_) child->enterScene();
}

void Node::add(const NodePtr& child, int z) {
    // No need for setZ: put gives a new order and checks the sorting anyway.
    child->own_.z = z;
    add(child);
}

void Node::detach() {
    if (!parent_) return;
    // Holds the node through the notices. The parent is already gone when these run, so a left
    // handler sees no parent.
    const NodePtr self = parent_->take(*this);
    if (inScene_) leaveScene();
}

void Node::remove() {
    const NodePtr self = weak_from_this().lock();
    // Leaving comes first, so actions and timers that a left handler starts on the node are ended
    // too.
    detach();
    cleanUp();
}

void Node::cleanUp() {
    actions::stopAll(*this);
    if (hasTimers_) timers::stopAll(*this);
    removeTouchListener();
    for (const NodePtr& child : children_) child->cleanUp();
}

void Node::removeNextFrame() {
    timers::nextFrame(weakly(this, [this] { remove(); }));
}

void Node::removeChildren() {
    // Each remove erases from the real list, so the loop needs a copy.
    for (const NodePtr& child : std::vector(holder().children_)) child->remove();
}

void Node::reparent(Node& parent) {
    // add calls back here only for a child that has a parent, so the two can't chase each other.
    if (!parent_) return parent.add(shared_from_this());
    if (Node& inside = parent.holder(); &inside != &parent) return reparent(inside);
    refuseCircle(*this, parent);
    // If both sides are in the scene, or neither is, inScene_ stays untouched through the move and
    // no handler runs.
    const bool notices = inScene_ != parent.inScene_;
    const NodePtr self = parent_->take(*this);
    if (notices && inScene_) leaveScene();
    parent.put(self);
    if (notices && parent.inScene_) enterScene();
}

NodePtr Node::clone() const {
    NodePtr twin = copy();
    // Goes in drawing order, so equal z keep their sequence under new order numbers. put is used
    // instead of add because holder() would send a cloned inner part to the wrong place.
    for (const NodePtr& child : children()) twin->put(child->clone());
    twin->childrenCloned();
    return twin;
}

Node* Node::findChild(std::string_view name) const {
    // Searches where add puts children, in the holder, so a path needn't name a widget's inner
    // part.
    for (const NodePtr& child : const_cast<Node*>(this)->holder().children())
        if (child->own_.name == name) return child.get();
    return nullptr;
}

Node* Node::find(std::string_view name) const {
    // For "a.b.c", a is sought among the direct children, then the rest "b.c" is split again from
    // there. Names that contain a dot themselves can't be found.
    if (const size_t dot = name.find('.'); dot != std::string_view::npos) {
        const Node* first = findChild(name.substr(0, dot));
        const std::string_view rest = name.substr(dot + 1);
        if (!first) return nullptr;
        return rest.find('.') == std::string_view::npos ? first->findChild(rest)
                                                        : first->find(rest);
    }
    // A plain name goes depth first through the real children, inner parts of widgets included.
    for (const NodePtr& child : children()) {
        if (child->own_.name == name) return child.get();
        if (Node* found = child->find(name)) return found;
    }
    return nullptr;
}

void Node::throwMissing(std::string_view name) const {
    // A second search without the type tells a wrong kind from a missing node.
    const Node* other = find(name);
    throw std::runtime_error(
        "node \"" + std::string(name) + "\" in " + path() +
        (other ? std::string(" is of another kind: ") + other->kind() : " is missing"));
}

Node* Node::findTag(int tag) const {
    for (const NodePtr& child : children()) {
        // A node without a tag equals no number, so it is passed over.
        if (child->own_.tag == tag) return child.get();
        if (Node* found = child->findTag(tag)) return found;
    }
    return nullptr;
}

std::string Node::path() const {
    std::string path = name().empty() ? std::string("(") + kind() + ")" : name();
    // Unnamed nodes above are left out: close in an unnamed node in Bag gives "Bag.close", which
    // find need not be able to follow.
    for (const Node* above = parent_; above; above = above->parent_)
        if (!above->name().empty()) path = above->name() + "." + path;
    return path;
}

bool Node::isWithin(const Node& tree) const {
    const Node* node = this;
    while (node && node != &tree) node = node->parent_;
    return node;
}

void Node::enterScene() {
    if (inScene_) return;
    const NodePtr self = weak_from_this().lock();
    // Set before the handlers run, so children that they add enter at once through add; the loop
    // below then finds these already in.
    inScene_ = true;
    guarded([&] { entered(); });
    if (extras_) callAll(extras_->entered);
    // The parent's handlers come before its children. Any of them may take this node or a child
    // away, so both are checked before each step.
    for (const NodePtr& child : std::vector(children()))
        if (inScene_ && child->parent_ == this) child->enterScene();
}

void Node::leaveScene() {
    if (!inScene_) return;
    const NodePtr self = weak_from_this().lock();
    // The reverse of entering: children leave first, while this node still counts as in the scene.
    for (const NodePtr& child : std::vector(children()))
        if (child->parent_ == this) child->leaveScene();
    inScene_ = false;
    guarded([&] { left(); });
    if (extras_) callAll(extras_->left);
}

// ---- properties --------------------------------------------------------------------------------

void Node::setPosition(Vec2 position) {
    own_.position = position;
    transformKnown_ = false;
    // Called even if the position is the same as before, whereas setSize stays silent for an equal
    // size.
    moved();
}

void Node::setSize(Size size) {
    if (own_.size == size) return;
    own_.size = size;
    // The pivot is the anchor times the size, so a new size shifts the content as well.
    transformKnown_ = false;
    resized();
}

void Node::setAnchor(Vec2 anchor) {
    own_.anchor = anchor;
    transformKnown_ = false;
}

void Node::setIgnoreAnchor(bool ignore) {
    own_.ignoreAnchor = ignore;
    transformKnown_ = false;
}

void Node::setScale(double x, double y) {
    own_.scale = {x, y};
    transformKnown_ = false;
}

void Node::setRotation(double degrees) {
    own_.rotation = degrees;
    transformKnown_ = false;
}

void Node::setSkew(Vec2 degrees) {
    own_.skew = degrees;
    transformKnown_ = false;
}

void Node::setFlip(bool x, bool y) {
    own_.flipX = x;
    own_.flipY = y;
    transformKnown_ = false;
}

void Node::setZ(int z) {
    if (own_.z == z) return;
    own_.z = z;
    // An unchanged z returned above, so setting the same value again doesn't cost the node its
    // place among equals.
    order_ = ++lastOrder;
    if (parent_) parent_->sorted_ = false;
}

bool Node::shown() const {
    if (!inScene_) return false;
    const Node* root = this;
    for (const Node* node = this; node; node = node->parent_) {
        if (!node->own_.visible) return false;
        root = node;
    }
    // The topmost node decides: hiding the scene hides its tree, but not that of the overlay,
    // which has another root.
    return director().sceneShown() || root != director().scene().get();
}

Node::Extras& Node::extras() {
    // Made on first use; code that only reads checks extras_ for null instead, so plain nodes do
    // without it.
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

void* Node::attachedObject(std::type_index type) const {
    if (extras_)
        for (const Attached& attached : extras_->attached)
            if (attached.type == type) return attached.object.get();
    return nullptr;
}

void Node::setAttached(Attached attached) {
    auto& all = extras().attached;
    std::erase_if(all, [&](const Attached& old) { return old.type == attached.type; });
    // A null object only removes the old one, which is how dropAttached works.
    if (attached.object) all.push_back(std::move(attached));
}

// ---- geometry ----------------------------------------------------------------------------------

const Transform& Node::toParent() const {
    if (transformKnown_) return toParent_;
    const Vec2 pivot{own_.anchor.x * own_.size.width, own_.anchor.y * own_.size.height};
    // Ignoring the anchor moves the pivot's place by the pivot itself, so the unscaled, unturned
    // corner lands on the position.
    const Vec2 place = own_.ignoreAnchor ? own_.position + pivot : own_.position;
    toParent_ = Transform::placed(place, own_.rotation, own_.scale, own_.skew);
    // Chooses the shift that brings the pivot to its place. Size 100 x 50, anchor 0.5, 0.5, scale
    // 2 and position 200, 100 give a shift of 200 - 2 * 50 = 100 and 100 - 2 * 25 = 50.
    toParent_.tx = place.x - toParent_.a * pivot.x - toParent_.c * pivot.y;
    toParent_.ty = place.y - toParent_.b * pivot.x - toParent_.d * pivot.y;
    // Multiplied on the right, so it acts before scale and rotation: at width 100, x = 10 becomes
    // 90.
    if (own_.flipX) toParent_ = toParent_ * Transform{-1, 0, 0, 1, own_.size.width, 0};
    if (own_.flipY) toParent_ = toParent_ * Transform{1, 0, 0, -1, 0, own_.size.height};
    transformKnown_ = true;
    return toParent_;
}

Transform Node::toScreenTransform() const {
    Transform result = toParent();
    for (const Node* above = parent_; above; above = above->parent_)
        result = above->toParent() * result;
    return result;
}

Vec2 Node::toScreen(Vec2 point) const {
    // The plain transforms up to the root come first, then the projections from the inside out, as
    // these work on screen points.
    point = toScreenTransform() * point;
    for (const Node* node = this; node; node = node->parent_)
        if (const auto seen = node->projection()) point = *seen * point;
    return point;
}

Vec2 Node::fromScreen(Vec2 point) const {
    // Gathers the projections in the order of toScreen, then undoes them before the plain
    // transforms.
    Projection all;
    for (const Node* node = this; node; node = node->parent_)
        if (const auto seen = node->projection()) all = *seen * all;
    return toScreenTransform().inverse() * (all.inverse() * point);
}

Rect Node::screenRect() const {
    const auto& [width, height] = own_.size;
    // All four corners are needed, since rotation can make any of them the outermost; the box of a
    // turned node is larger than its content.
    return Rect::around(
        {toScreen({}), toScreen({width, 0}), toScreen({0, height}), toScreen({width, height})});
}

// ---- what happens over time --------------------------------------------------------------------

void Node::nextFrame(const std::string& key, std::function<void()> callback) {
    const int64_t frame = director().frameCount();
    // What is due in this very frame still runs, or calls in every frame would put it off for good.
    dropNextFrame(key, awake() ? frame : 0);
    extras().nextFrame.push_back({key, frame, timers::nextFrame(std::move(callback), this)});
}

void Node::dropNextFrame(const std::string& key, int64_t askedSince) {
    if (!extras_) return;
    // Also sweeps out entries of other keys whose timers have ended, so the list doesn't grow. An
    // askedSince of 0 takes in every call with the key.
    std::erase_if(extras_->nextFrame, [&](const MergedCall& call) {
        if (call.key == key && call.askedInFrame >= askedSince) timers::stop(call.timer);
        return !timers::running(call.timer);
    });
}

void Node::pauseTree() {
    // awake() looks at the node's own flag alone, so each one below must be set. Children added
    // later are not paused, and resumeTree also wakes those that were paused singly.
    pause();
    for (const NodePtr& child : children_) child->pauseTree();
}

void Node::resumeTree() {
    resume();
    for (const NodePtr& child : children_) child->resumeTree();
}

double Node::ownTime(double scaledSeconds) const {
    if (director().timeScale() == 1) return scaledSeconds;
    for (const Node* node = this; node; node = node->parent_)
        if (node->own_.ignoreTimeScale) return FRAME;
    return scaledSeconds;
}

void Node::setAnimated(bool animated) {
    // Keeps a node to one entry in the list, so the search below finds it whenever the flag was
    // set.
    if (animated_ == animated) return;
    animated_ = animated;
    if (animated)
        animatedNodes.push_back(this);
    else
        *std::find(animatedNodes.begin(), animatedNodes.end(), this) = nullptr;
}

void Node::advanceAnimated(double seconds) {
    // Goes by index up to the old length: an advance may append nodes and move the list, and the
    // new ones wait for the next frame.
    for (size_t i = 0, present = animatedNodes.size(); i < present; ++i) {
        if (!animatedNodes[i] || !animatedNodes[i]->awake()) continue;
        // Keeps the node alive if its own advance removes it.
        const NodePtr node = animatedNodes[i]->shared_from_this();
        guarded([&] { node->advance(node->ownTime(seconds)); });
    }
    std::erase(animatedNodes, nullptr);
}

// ---- touch -------------------------------------------------------------------------------------

void Node::onTap(std::function<void()> tapped) {
    // Uses the one slot of onTouch, so either call replaces the other's handler.
    onTouch([tapped = std::move(tapped)](TouchPhase phase, const Touch&) {
        if (phase == TouchPhase::Ended) tapped();
    });
}

void Node::touched(TouchPhase phase, const Touch& touch) {
    // Fetched before the handler, which may detach or free this node; the parent still hears the
    // phase and decides by its own flag whether to pass it on.
    const NodePtr above = own_.tellParent && parent_ ? parent_->shared_from_this() : nullptr;
    if (extras_) callBack(extras_->touched, phase, touch);
    if (above) above->touched(phase, touch);
}

void Node::setTouchListener(TouchListener listener) {
    extras().listener = std::make_unique<TouchListener>(std::move(listener));
}

void Node::removeTouchListener() {
    if (extras_) extras_->listener = nullptr;
}

// ---- drawing -----------------------------------------------------------------------------------

Look Node::lookUnder(const Look& parent) const {
    Look look = parent;
    look.transform = parent.transform * toParent();
    // Opacity here runs from 0 to 1: a parent's 0.5 and an own 127.5 give 0.25.
    look.opacity *= own_.opacity / 255;
    look.red *= own_.color.r / 255.0;
    look.green *= own_.color.g / 255.0;
    look.blue *= own_.color.b / 255.0;
    // The lowest kind wins whatever the order of these calls, so None set on a node overrules a
    // grey from above.
    look.add(own_.treeEffect);
    look.add(own_.effect);
    if (dimmed()) look.add(Effect::Grey);
    return look;
}

Look Node::childLook(const Look& parent, const Look& own) const {
    Look look = own;
    // The transform still comes from the node; opacity and tint fall back to what the parent
    // handed down, not to full.
    if (own_.fadeOwnOnly) look.opacity = parent.opacity;
    if (!own_.tintChildren) {
        look.red = parent.red;
        look.green = parent.green;
        look.blue = parent.blue;
    }
    // Starts again from the parent's effect, so the node's own effect and the grey of a dimmed
    // node stop here and the tree effect alone goes on.
    look.effect = parent.effect;
    look.add(own_.treeEffect);
    return look;
}

void Node::visit(Renderer& renderer, const Look& parent) {
    // pictureless_ is learnt from the first call of the plain draw; from then on such a node
    // without children is skipped.
    if (!own_.visible || (pictureless_ && children_.empty())) return;
    const Look own = lookUnder(parent);
    if (children_.empty()) return draw(renderer, own);
    const Look handedDown = childLook(parent, own);
    // This is the live list, so drawing must not add, remove or reorder children. Being sorted, it
    // has those with negative z in front, and they are drawn behind the node's picture.
    const auto& all = children();
    auto child = all.begin();
    for (; child != all.end() && (*child)->own_.z < 0; ++child)
        (*child)->visit(renderer, handedDown);
    draw(renderer, own);
    for (; child != all.end(); ++child) (*child)->visit(renderer, handedDown);
}

}  // namespace engine
