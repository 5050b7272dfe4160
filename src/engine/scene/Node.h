#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/base/Listed.h"
#include "engine/base/Weakly.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Look.h"
#include "engine/scene/Timers.h"
#include "engine/scene/Touch.h"

namespace engine {

class Node;
class Renderer;
using NodePtr = std::shared_ptr<Node>;

/// The points of a node's content that a position can place.
namespace anchor {
inline constexpr Vec2 CENTER{0.5, 0.5}, LEFT_TOP{0, 1}, CENTER_TOP{0.5, 1}, RIGHT_TOP{1, 1},
    LEFT_CENTER{0, 0.5}, RIGHT_CENTER{1, 0.5}, LEFT_BOTTOM{0, 0}, RIGHT_BOTTOM{1, 0},
    CENTER_BOTTOM{0.5, 0};
/// The anchors 1 to 9, in the order above.
Vec2 numbered(int number);
}  // namespace anchor

/// Anything in the scene: a place in the tree with a transform, an opacity and a tint. By itself it
/// shows nothing.
class Node : public std::enable_shared_from_this<Node>, public Listed<Node> {
public:
    Node() = default;
    virtual ~Node();
    Node& operator=(const Node&) = delete;

    // ---- the tree ------------------------------------------------------------------------------

    Node* parent() const { return parent_; }
    /// In drawing order.
    const std::vector<NodePtr>& children() const;
    /// Adds a child, taking it from its present parent without clean-up.
    void add(const NodePtr& child);
    void add(const NodePtr& child, int z);
    /// Leaves the tree for good: actions, node timers and touch listeners of the subtree end.
    void remove();
    void removeNextFrame();
    void removeChildren();
    /// Leaves the tree intact and at rest; attached again, everything goes on where it stood.
    void detach();
    /// Moves to another parent; inside the running scene nothing notices.
    void reparent(Node& parent);
    /// A deep copy with everything but handlers, actions and timers.
    NodePtr clone() const;

    /// A descendant by name, each child before its own; or by path "a.b.c" over direct children.
    /// Throws, with this node's path, when there is none or it is of another kind.
    template <class T = Node>
    T& get(std::string_view name) const {
        if (T* node = find<T>(name)) return *node;
        throwMissing(name);
    }
    /// The same, or null: for nodes that may be absent.
    Node* find(std::string_view name) const;
    Node* findTag(int tag) const;
    template <class T>
    T* find(std::string_view name) const {
        return dynamic_cast<T*>(find(name));
    }

    /// The names of the node and of those above it, for messages: "Bag.list.close".
    std::string path() const;
    /// Whether it is a node or stands somewhere below it.
    bool isWithin(const Node& tree) const;

    bool inScene() const { return inScene_; }
    /// Called each time the node enters or leaves the running scene, and when it is freed.
    void onEntered(std::function<void()> callback) {
        extras().entered.push_back(std::move(callback));
    }
    void onLeft(std::function<void()> callback) { extras().left.push_back(std::move(callback)); }
    void onFreed(std::function<void()> callback) { extras().freed.push_back(std::move(callback)); }

    // ---- properties ----------------------------------------------------------------------------

    const std::string& name() const { return own_.name; }
    void setName(std::string name) { own_.name = std::move(name); }
    std::optional<int> tag() const { return own_.tag; }
    void setTag(std::optional<int> tag) { own_.tag = tag; }
    /// Free text, for the game's own marks.
    const std::string& data() const { return own_.data; }
    void setData(std::string data) { own_.data = std::move(data); }

    Vec2 position() const { return own_.position; }
    void setPosition(Vec2 position);
    void setPosition(double x, double y) { setPosition({x, y}); }
    void setX(double x) { setPosition({x, own_.position.y}); }
    void setY(double y) { setPosition({own_.position.x, y}); }

    const Size& size() const { return own_.size; }
    double width() const { return own_.size.width; }
    double height() const { return own_.size.height; }
    void setSize(Size size);
    /// A size in place of that of the picture or text; 0 leaves an axis to the content.
    virtual void forceSize(Size size) { setSize(size); }

    Vec2 anchor() const { return own_.anchor; }
    void setAnchor(Vec2 anchor);
    /// The position places the bottom-left corner; the anchor stays the pivot.
    void setIgnoreAnchor(bool ignore);  ///< unused
    bool ignoreAnchor() const { return own_.ignoreAnchor; }

    double scaleX() const { return own_.scale.x; }
    double scaleY() const { return own_.scale.y; }
    void setScale(double scale) { setScale(scale, scale); }
    void setScale(double x, double y);
    void setScaleX(double x) { setScale(x, own_.scale.y); }
    void setScaleY(double y) { setScale(own_.scale.x, y); }
    /// Degrees, clockwise.
    double rotation() const { return own_.rotation; }
    void setRotation(double degrees);
    Vec2 skew() const { return own_.skew; }
    void setSkew(Vec2 degrees);  ///< unused
    /// Mirrors the content in its place, children included.
    bool flipX() const { return own_.flipX; }
    bool flipY() const { return own_.flipY; }
    void setFlip(bool x, bool y);

    /// 0 to 255; multiplies down the tree.
    double opacity() const { return own_.opacity; }
    void setOpacity(double opacity) { own_.opacity = std::clamp(opacity, 0.0, 255.0); }
    /// The node's picture fades, its children do not.
    void setFadeOwnOnly(bool ownOnly) { own_.fadeOwnOnly = ownOnly; }  ///< unused
    Color color() const { return own_.color; }
    void setColor(Color color) { own_.color = color; }
    /// Hands the tint down to the subtree.
    void setTintChildren(bool tint) { own_.tintChildren = tint; }
    void setEffect(std::optional<Effect> effect) { own_.effect = effect; }
    std::optional<Effect> effect() const { return own_.effect; }
    /// For all drawables in the subtree.
    void setTreeEffect(std::optional<Effect> effect) { own_.treeEffect = effect; }

    int z() const { return own_.z; }
    /// A change puts the node last among its equals.
    void setZ(int z);
    bool visible() const { return own_.visible; }
    void setVisible(bool visible) { own_.visible = visible; }
    /// Visible with all its parents, in the running scene, which isn't hidden either.
    bool shown() const;

    /// One object of each type can hang on a node; it dies with the node. Clones get a copy, if the
    /// object can be copied.
    template <class T, class... Arguments>
    T& attach(Arguments&&... arguments) {
        auto object = std::shared_ptr<T>(new T{std::forward<Arguments>(arguments)...});
        T& result = *object;
        setAttached({typeid(T), std::move(object), copier<T>()});
        return result;
    }
    template <class T>
    T* attached() const {
        return static_cast<T*>(attachedObject(typeid(T)));
    }
    template <class T>
    void dropAttached() {
        setAttached({typeid(T), nullptr, nullptr});
    }

    // ---- geometry ------------------------------------------------------------------------------

    /// From the node's space to its parent's, and to the screen, leaving out perspective.
    const Transform& toParent() const;
    Transform toScreenTransform() const;
    Vec2 toScreen(Vec2 point) const;
    Vec2 fromScreen(Vec2 point) const;
    Vec2 toNode(const Node& other, Vec2 point) const { return other.fromScreen(toScreen(point)); }
    Rect contentRect() const { return {0, 0, own_.size.width, own_.size.height}; }
    /// In the parent's space.
    Rect boundingBox() const { return toParent() * contentRect(); }
    Rect screenRect() const;
    bool containsScreenPoint(Vec2 point) const { return contentRect().contains(fromScreen(point)); }

    // ---- what happens over time ----------------------------------------------------------------

    /// Actions advance while the node is in the running scene and not paused.
    ActionId run(const Action& action, std::optional<int> tag = {}) {
        return actions::run(*this, action, tag);
    }
    /// A delayed call as an action of the node.
    ActionId after(double seconds, std::function<void()> callback, std::optional<int> tag = {}) {
        return run(act::sequence(act::delay(seconds), act::call(std::move(callback))), tag);
    }
    void stop(ActionId id) { actions::stop(*this, id); }
    void stopTag(int tag) { actions::stopTag(*this, tag); }
    void stopActions() { actions::stopAll(*this); }
    bool running(ActionId id) const { return actions::running(*this, id); }
    bool runningTag(int tag) const { return actions::runningTag(*this, tag); }

    /// Timers that rest with the node and end with its removal; they survive stopActions.
    TimerId every(double interval, TimerCall call, TimerCount count = {}) {
        return timers::every(interval, std::move(call), count, this);
    }
    TimerId once(double delay, TimerCall call) {
        return timers::once(delay, std::move(call), this);
    }
    TimerId perFrame(TimerCall call, int priority = 0) {
        return timers::perFrame(std::move(call), priority, this);
    }
    /// Of several calls with one key in a frame only the newest runs.
    void nextFrame(const std::string& key, std::function<void()> callback);
    void cancelNextFrame(const std::string& key) { dropNextFrame(key, 0); }
    void stop(TimerId id) { timers::stop(id); }

    /// Rests the node's own actions, timers and animation; `tree` takes the children along.
    void pause() { paused_ = true; }
    void resume() { paused_ = false; }
    void pauseTree();
    void resumeTree();
    bool paused() const { return paused_; }
    /// The subtree keeps its own pace whatever the game's time scale is.
    void setIgnoreTimeScale(bool ignore) { own_.ignoreTimeScale = ignore; }

    // ---- touch ---------------------------------------------------------------------------------

    /// Switched on, the node takes every touch that begins inside its content and inside every clip
    /// above it.
    void setTouch(bool on) { own_.touch = on; }
    bool touch() const { return own_.touch; }
    /// Disabled, it takes none either.
    void setEnabled(bool enabled) { own_.enabled = enabled; }
    bool enabled() const { return own_.enabled; }
    /// What the touches that it takes are hidden from.
    void setSwallow(Swallow swallow) { own_.swallow = swallow; }
    Swallow swallow() const { return own_.swallow; }
    /// The one handler for the touches that the node takes; setting another replaces it.
    void onTouch(TouchHandler handler) { extras().touched = std::move(handler); }
    /// As `onTouch`, for taps alone: released inside.
    void onTap(std::function<void()> tapped);
    /// The parent's handler hears the phases too.
    void setTellParent(bool tell) { own_.tellParent = tell; }
    /// Not bright, the node shows its disabled picture, or else the normal one in grey.
    void setBright(bool bright) { own_.bright = bright; }
    bool bright() const { return own_.bright; }
    /// Keeps the pressed look, whether a finger is there or not.
    void setHighlighted(bool highlighted) { own_.highlighted = highlighted; }
    bool highlighted() const { return own_.highlighted; }

    /// Asked for every touch, wherever it is, while the node is shown.
    void setTouchListener(TouchListener listener);
    void removeTouchListener();
    TouchListener* touchListener() const { return extras_ ? extras_->listener.get() : nullptr; }

    // ---- for the engine's own parts ------------------------------------------------------------

    /// A word for dumps and counters: "sprite", "button" …
    virtual const char* kind() const { return "node"; }
    /// The text or picture that a dump shows.
    virtual std::string describe() const { return {}; }
    /// Draws the subtree: children with negative z, the own picture, the other children.
    virtual void visit(Renderer& renderer, const Look& parent);
    /// False where the node's clipping hides a screen point of its subtree.
    virtual bool showsPoint(Vec2 /*screenPoint*/) const { return true; }
    /// In perspective: where the points of the subtree are seen on the screen.
    virtual std::optional<Projection> projection() const { return {}; }
    /// Where added children stand and are found: scrolling widgets answer their moving inner part.
    virtual Node& holder() { return *this; }
    /// A phase of a touch that the node took. Widgets react, then hand it on to the handler.
    virtual void touched(TouchPhase phase, const Touch& touch);
    /// Scrolling widgets also get the touches that the widgets inside them took.
    virtual bool scrolls() const { return false; }

    bool awake() const { return inScene_ && !paused_; }
    /// A frame's seconds in this node's own time.
    double ownTime(double scaledSeconds) const;
    int runningActions() const { return runningActions_; }
    void countAction(int change) { runningActions_ += change; }
    void markTimers() { hasTimers_ = true; }
    static void advanceAnimated(double seconds);
    void enterScene();
    void leaveScene();
    /// Moves skeletons, flip-books and particles on; see setAnimated.
    virtual void advance(double /*seconds*/) {}

protected:
    /// Copies the properties and what is attached, for clones.
    Node(const Node& other);
    virtual NodePtr copy() const { return std::shared_ptr<Node>(new Node(*this)); }
    /// The copied children stand in the clone now: find the parts again that the node points to.
    virtual void childrenCloned() {}

    /// The node's own picture; here there is none, which is remembered.
    virtual void draw(Renderer& /*renderer*/, const Look& /*look*/) { pictureless_ = true; }
    /// Whether the own picture turns grey; a widget that shows a disabled picture instead says no.
    virtual bool dimmed() const { return !own_.bright; }
    /// What the node's own picture looks like under its parent's look.
    Look lookUnder(const Look& parent) const;
    /// What is handed down to the children.
    Look childLook(const Look& parent, const Look& own) const;

    virtual void entered() {}
    virtual void left() {}
    virtual void moved() {}
    virtual void resized() {}
    virtual void childAdded(Node& /*child*/) {}
    virtual void childRemoved(Node& /*child*/) {}

    /// Asks for `advance` in every frame while the node is awake.
    void setAnimated(bool animated);

private:
    /// What is read in every frame comes first, to lie close together in memory.
    struct Properties {
        double opacity = 255;
        Color color;
        int z = 0;
        std::optional<Effect> effect, treeEffect;
        bool visible = true, bright = true, fadeOwnOnly = false, tintChildren = false;
        bool ignoreAnchor = false, flipX = false, flipY = false, ignoreTimeScale = false;
        bool touch = false, enabled = true, tellParent = false, highlighted = false;
        Swallow swallow = Swallow::Auto;
        double rotation = 0;
        Vec2 position, anchor, scale{1, 1}, skew;
        Size size;
        std::optional<int> tag;
        std::string name, data;
    };
    struct Attached {
        std::type_index type;
        std::shared_ptr<void> object;
        std::shared_ptr<void> (*copy)(const void*);  ///< null for what can't be copied
    };
    struct MergedCall {
        std::string key;
        int64_t askedInFrame;
        TimerId timer;
    };
    struct Extras {
        std::vector<std::function<void()>> entered, left, freed;
        std::vector<Attached> attached;
        std::vector<MergedCall> nextFrame;
        std::unique_ptr<TouchListener> listener;
        TouchHandler touched;
    };

    Extras& extras();
    void dropNextFrame(const std::string& key, int64_t askedSince);
    void* attachedObject(std::type_index type) const;
    void setAttached(Attached attached);
    template <class T>
    static auto copier() -> std::shared_ptr<void> (*)(const void*) {
        if constexpr (std::is_copy_constructible_v<T>)
            return [](const void* object) -> std::shared_ptr<void> {
                return std::make_shared<T>(*static_cast<const T*>(object));
            };
        else
            return nullptr;
    }
    NodePtr take(Node& child);
    void put(const NodePtr& child);
    void cleanUp();
    Node* findChild(std::string_view name) const;
    [[noreturn]] void throwMissing(std::string_view name) const;

    mutable bool sorted_ = true, transformKnown_ = false;
    bool inScene_ = false, paused_ = false, animated_ = false, hasTimers_ = false,
         pictureless_ = false;
    mutable std::vector<NodePtr> children_;
    mutable Transform toParent_;
    Properties own_;
    Node* parent_ = nullptr;
    std::unique_ptr<Extras> extras_;
    uint64_t order_ = 0;  ///< tells children of equal z apart
    int runningActions_ = 0;
};

}  // namespace engine
