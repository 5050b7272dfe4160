/*
 * Shows one or more flip-books as one node. `createGAF` makes each animation, adds it to the
 * sprite and to `objects_`, and starts its chain; with `has_add` it also makes a twin, which
 * follows its main animation link by link. When a sequence ends the object moves its chain on, and
 * when an animation finishes `completed` reports it and may clear the sprite. `objects_` holds
 * what hasn't been removed, and the methods for all animations go through it.
 */
#include "app/module/common/figures/GAFSprite.h"

#include <algorithm>
#include <utility>

#include "app/extension/AssetCache.h"
#include "engine/base/Errors.h"

namespace game::common {

using namespace engine;

namespace {

/// "Main/GO/GO.gaf" becomes "Main/GO_Add/GO_Add.gaf".
std::string twinOf(std::string url) {
    // The file name goes first, giving "Main/GO/GO_Add.gaf", and the folder next. Without ".gaf"
    // `rfind` returns npos, which `min` turns into the end of the string.
    url.insert(std::min(url.rfind(".gaf"), url.size()), "_Add");
    if (const size_t folderEnd = url.rfind('/'); folderEnd != std::string::npos)
        url.insert(folderEnd, "_Add");
    return url;
}

// Where the stage's top left corner must lie for the origin to fall on the sprite's position; y
// points up. A stage of 200 x 100 with CENTER gives (-100, 50).
Vec2 cornerOf(GAFOrigin origin, Size stage) {
    switch (origin) {
        case GAFOrigin::CENTER:
            return {-stage.width / 2, stage.height / 2};
        case GAFOrigin::BOTTOM_LEFT:
            return {0, stage.height};
        case GAFOrigin::LEFT_CENTER:
            return {0, stage.height / 2};
        default:
            return {};
    }
}

}  // namespace

// ---- one animation -----------------------------------------------------------------------------

GAFObject::GAFObject(GAFOptions options)
    : FlipBook(ex::gafAssets().cache(options.url)), info(std::move(options)) {
    info.blend = info.blend || ex::isLight(info.url);
    info.remove = info.remove && !info.loop;
    setName(info.name);
    setFps(info.fps);
    setReversed(info.reversed);
    setAdditive(info.blend);
    setScale(info.scale);
    setPosition(info.offset.value_or(cornerOf(info.origin, size()) * info.scale));
    play(info.loop);
    if (!info.autoplay) stop();
    // The callbacks are read from `info` at each call, so one replaced later takes effect.
    onFrame([this](int frame) { callBack(info.frame_callback, frame); });
    onEvent([this](const std::string& name) { sequenceEnded(name); });
    onNextLoop([this] { callBack(info.nextloop_callback); });
}

void GAFObject::playChain(std::vector<GAFSequence> chain) {
    info.sequence = std::move(chain);
    link_ = 0;
    if (!info.sequence.empty()) playLink();
}

void GAFObject::playLink() {
    const GAFSequence& link = info.sequence[link_];
    playSequence(link.name, link.loop);
    if (const auto twin = twin_.lock()) twin->playSequence(link.name, link.loop);
}

// In a chain of "drop" and "dropkeep" the end of "drop" moves `link_` to 1 and starts "dropkeep",
// which has no successor. Other names leave the chain alone but are still reported. Comparing
// `link_ + 1` keeps an empty chain from being indexed.
void GAFObject::sequenceEnded(const std::string& name) {
    if (link_ + 1 < info.sequence.size() && name == info.sequence[link_].name) {
        ++link_;
        playLink();
    }
    callBack(info.event_callback, name);
}

// ---- making and removing -----------------------------------------------------------------------

std::shared_ptr<GAFSprite> GAFSprite::show(Node& parent, GAFOptions options, Vec2 position) {
    const auto sprite = make<GAFSprite>(std::move(options));
    sprite->setPosition(position);
    parent.add(sprite);
    return sprite;
}

GAFObject& GAFSprite::createGAF(GAFOptions options) {
    const auto object = make<GAFObject>(std::move(options));
    // A raw pointer, since a shared one in the object's own callback would keep it alive.
    object->onFinished([this, object = object.get()] { completed(*object); });
    if (!first_) first_ = object;
    objects_.push_back(object);
    add(object, object->info.depth);
    setSize({std::max(width(), object->width()), std::max(height(), object->height())});
    // The twin must be known before `playChain`, or it would miss the first link. It is made
    // without `has_add`, so this goes one level deep.
    if (object->info.has_add) object->twin_ = shared(&applyADD(*object));
    object->playChain(object->info.sequence);
    return *object;
}

/// The twin only follows: it is the main animation that chains, reports and ends them both.
GAFObject& GAFSprite::applyADD(GAFObject& main) {
    const GAFOptions& like = main.info;
    GAFObject& twin = createGAF({.url = twinOf(like.url),
                                 .name = like.name + "_add",
                                 .autoplay = like.autoplay,
                                 .loop = like.loop,
                                 .remove = false,
                                 .fps = like.fps,
                                 .reversed = like.reversed,
                                 .origin = like.origin,
                                 .offset = like.offset,
                                 .scale = like.scale,
                                 .depth = like.add_depth.value_or(like.depth)});
    twin.isTwin_ = true;
    return twin;
}

void GAFSprite::completed(GAFObject& object) {
    const NodePtr self = shared_from_this();  // the callback may remove it
    callBack(object.info.complete_callback, *this);
    // Read after the callback, which may still change it, and cleared so that a second end doesn't
    // remove again.
    if (std::exchange(object.info.remove, false)) removeGAF();
}

GAFObject* GAFSprite::getGAF(const std::string& name) const {
    if (name.empty()) return first_.get();
    const auto found = std::ranges::find(objects_, name, &Node::name);
    return found == objects_.end() ? nullptr : found->get();
}

// Leaves `objects_` at once but the scene only in the next frame, since `completed` can lead here
// from the animation's own callback.
void GAFSprite::removeGAF(GAFObject& object) {
    removed_ = true;
    object.stop();
    object.removeNextFrame();
    std::erase_if(objects_, [&](const auto& each) { return each.get() == &object; });
}

void GAFSprite::removeGAF() {
    removed_ = true;
    while (!objects_.empty()) removeGAF(*objects_.back());
}

void GAFSprite::left() {
    for (const auto& object : objects_)
        if (!object->info.loop) object->stop();
}

// ---- playing -----------------------------------------------------------------------------------

bool GAFSprite::holdsFirst() const { return !objects_.empty() && objects_.front() == first_; }

// `first_` is made first and removal keeps the order, so it is at the front exactly as long as it
// hasn't been removed.
bool GAFSprite::isGafVisible() const { return holdsFirst() && first_->visible(); }

bool GAFSprite::isGafRunning() const {
    return holdsFirst() && first_->isPlaying() && !first_->paused();
}

void GAFSprite::playSequence(const std::vector<GAFSequence>& chain) {
    // Twins get each link from their main animation in `playLink`.
    for (const auto& object : objects_)
        if (!object->isTwin_) object->playChain(chain);
}

void GAFSprite::gotoAndStop(int frame) {
    for (const auto& object : objects_) object->gotoAndStop(frame);
}

void GAFSprite::gotoAndPlay(int frame) {
    resumeGAF();
    for (const auto& object : objects_) object->gotoAndPlay(frame);
}

void GAFSprite::pauseGAF() {
    for (const auto& object : objects_) object->pause();
}

void GAFSprite::resumeGAF() {
    for (const auto& object : objects_) object->resume();
}

void GAFSprite::startGAF() {
    resumeGAF();
    for (const auto& object : objects_) object->play(object->info.loop);
}

void GAFSprite::stopGAF() {
    for (const auto& object : objects_) object->stop();
}

// Replaces the caller's `url` and `origin`; the other options count.
GAFSprite& playIn(Node& holder, const std::string& folder, const std::string& name,
                  GAFOptions options) {
    options.url = ex::flipBookFile(folder, name);
    options.origin = GAFOrigin::CENTER;
    return *GAFSprite::show(holder, std::move(options), holder.contentRect().centre());
}

}  // namespace game::common
