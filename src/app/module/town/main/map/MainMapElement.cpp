/*
 * Builds one element of a map from its record and sets it moving. The constructor has
 * makePicture() choose the node by kind, takes over its size where that is wanted, and then starts
 * the endless motion the record asks for. Flip-books are also kept in animation_, which the
 * callback setter and the size rule depend on.
 */
#include "app/module/town/main/map/MainMapElement.h"

#include <algorithm>

#include "app/module/common/figures/GAFSprite.h"
#include "app/module/story/ParticleNode.h"
#include "app/module/town/main/map/MainSliceSprite.h"
#include "engine/anim/Skeleton.h"

namespace game::town {

using namespace engine;

namespace {

// This is 70 percent of the full opacity of 255.
constexpr double SEEN_THROUGH = 178.5;

// Glides to the end, jumps back to the start and begins again.
void moveForEver(Node& node, Vec2 from, Vec2 to, double duration) {
    node.setPosition(from);
    node.run(act::forever(act::sequence(act::moveTo(duration, to), act::place(from))));
}

}  // namespace

MainMapElement::MainMapElement(MapElement params, const MapArt& art, Story& story)
    : params_(std::move(params)) {
    element_ = addPicture(art, story);
    // Other kinds pass on no size. It must be set before the loop below, which reads width().
    if (params_.kind == MapElement::Kind::IMAGE || animation_) setSize(element_->size());

    if (const auto* move = std::get_if<SimpleMove>(&params_.action))
        moveForEver(*element_, move->startp, move->endp, move->duration);
    // Two copies move one behind the other, so that the second fills the gap the first leaves.
    // With a width of 1000 and a positive direction, one goes from 0 to 1000 and the other from
    // -1000 to 0; when both jump back, the view is the same as before.
    if (const auto* loop = std::get_if<LoopMove>(&params_.action)) {
        const double way = width() * signOf(loop->dir);
        moveForEver(*element_, {}, {way, 0}, loop->duration);
        moveForEver(*addPicture(art, story), {-way, 0}, {}, loop->duration);
    }
}

NodePtr MainMapElement::addPicture(const MapArt& art, Story& story) {
    const NodePtr picture = makePicture(art, story);
    picture->setScale(params_.scale);
    add(picture);
    return picture;
}

NodePtr MainMapElement::makePicture(const MapArt& art, Story& story) {
    using enum MapElement::Kind;
    using enum MainSliceSprite::Source;
    const std::string file = art.file(params_);
    if (params_.kind == GAF) return makeFlipBook(file, story);
    if (params_.kind == SKELETON) {
        const auto skeleton = make<Skeleton>(file);
        skeleton->setAnimation(0, params_.ani, true);
        return skeleton;
    }
    if (params_.kind == PLIST) {
        setVisible(params_.visible);
        return make<story::ParticleNode>(file);
    }
    return params_.notframe ? make<MainSliceSprite>(file, FILES)
                            : make<MainSliceSprite>(params_.url, FRAMES);
}

NodePtr MainMapElement::makeFlipBook(const std::string& file, Story& story) {
    using enum common::GAFOrigin;
    animation_ = make<common::GAFSprite>(common::GAFOptions{
        .url = file,
        .loop = params_.loop,
        .fps = params_.fps,
        .blend = params_.blend,
        .origin = params_.center ? CENTER : TOP_LEFT,
    });
    // The element itself is hidden, not the sprite within, and the animation waits at its first
    // frame.
    if (!params_.visible) {
        animation_->gotoAndStop(0);
        setVisible(false);
    }
    story.addGaf(animation_);
    return animation_;
}

void MainMapElement::setGAFCallback(std::function<void()> completed) {
    // Without a flip-book the callback is dropped and will not be called.
    if (!animation_) return;
    animation_->getGAF()->info.complete_callback = [completed](Node&) { completed(); };
}

void MainMapElement::seeLeaderAt(double x) {
    // Both ends of a range count: with 300 to 500, the leader shows through at 300 and at 500, but
    // not at 501.
    const bool behind = std::ranges::any_of(params_.alphacheck, [x](const auto& range) {
        return x >= range.first && x <= range.second;
    });
    element_->setOpacity(behind ? SEEN_THROUGH : 255);
}

}  // namespace game::town
