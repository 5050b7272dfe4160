/*
 * Plays animations on numbered tracks and draws the pose they give. Advancing moves each track's
 * time and tells the handlers what happened on the way; it only marks the pose as stale. The pose
 * is worked out in world() when something asks for it: from the setup or a held pose, through the
 * tracks one after another, down to the bones' places. Handlers may change tracks while they are
 * told, so the code looks a track up again after each call.
 */
#include "engine/anim/Skeleton.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"

namespace engine {

namespace {

// Lies before time 0, so that events keyed at the very start are counted as passed too.
constexpr double BEFORE_ALL = -1;
// Counted over all skeletons and never used twice, so a play that replaced another on the same
// track can be told from it.
uint64_t lastPlay = 0;

/// Bones turn anticlockwise, unlike nodes.
Transform placed(Vec2 position, double rotation, Vec2 scale = {1, 1}) {
    return Transform::placed(position, -rotation, scale);
}

double between(double a, double b, double progress) { return a + (b - a) * progress; }
Vec2 between(Vec2 a, Vec2 b, double progress) { return a + (b - a) * progress; }

}  // namespace

Skeleton::Skeleton(SkeletonAssetPtr asset) : asset_(std::move(asset)) { setAnimated(true); }

Skeleton::Skeleton(const Skeleton& other)
    : Node(other),
      asset_(other.asset_),
      tracks_(other.tracks_),
      mixes_(other.mixes_),
      looks_(other.looks_),
      held_(other.held_),
      blend_(other.blend_),
      timeScale_(other.timeScale_),
      drawBones_(other.drawBones_) {
    setAnimated(true);
}

// ---- playing -----------------------------------------------------------------------------------

void Skeleton::setAnimation(int track, const std::string& name, bool loop) {
    // Tells the end while the old play is still on its track; a handler may change the track here,
    // and begin then replaces what it finds.
    endFromOutside(track);
    held_.reset();
    begin(track, name, loop);
}

void Skeleton::begin(int track, const std::string& name, bool loop) {
    const auto* animation = asset_ ? asset_->animation(name) : nullptr;
    if (asset_ && !animation) logOnce("skeleton", "there is no animation " + name);
    Play& old = tracks_[track];
    Play play;
    play.id = ++lastPlay;
    play.name = name;
    // An unknown name still makes a play, of no length and without loop. Its first step reports
    // start, completion and end, so handlers and queue go on as usual.
    play.run = {animation, loop && animation};
    // advanceTrack passes over a play set in the present frame, so its first picture is shown
    // before time moves.
    play.setIn = director().frameCount();
    // The old animation goes on underneath only if a mix is set for just this pair, in this
    // direction. Otherwise the change is sudden.
    if (const auto mix = mixes_.find({old.name, name}); mix != mixes_.end() && old.run.animation) {
        play.before = old.run;
        play.mix = mix->second;
    }
    // Drops the old play's queue as well; advanceTrack takes it out beforehand.
    old = std::move(play);
    posed_ = false;
}

void Skeleton::queueAnimation(int track, const std::string& name, bool loop) {
    const auto present = tracks_.find(track);
    // An ended play stays on its track and holds its last pose, but nothing would call up its
    // queue any more.
    if (present == tracks_.end() || present->second.ended)
        setAnimation(track, name, loop);
    else
        present->second.queue.emplace_back(name, loop);
}

void Skeleton::clearTrack(int track) {
    if (!tracks_.contains(track)) return;
    // Brings the pose up to date while the track still counts, so that the skeleton freezes as it
    // stands instead of jumping to its setup.
    world();
    held_ = pose_;
    endFromOutside(track);
    tracks_.erase(track);
}

// Begins anew each time, because clearTrack erases the entry and an end handler may change the
// tracks.
void Skeleton::clearTracks() {
    while (!tracks_.empty()) clearTrack(tracks_.begin()->first);
}

void Skeleton::setToSetupPose() {
    held_.reset();
    posed_ = false;
}

void Skeleton::setMix(const std::string& from, const std::string& to, double seconds) {
    mixes_[{from, to}] = seconds;
}

double Skeleton::duration(const std::string& name) const {
    const auto* animation = asset_ ? asset_->animation(name) : nullptr;
    return animation ? animation->length : 0;
}

std::string Skeleton::animation(int track) const {
    const auto play = tracks_.find(track);
    return play == tracks_.end() ? std::string() : play->second.name;
}

double Skeleton::trackTime(int track) const {
    const auto play = tracks_.find(track);
    return play == tracks_.end() ? 0 : play->second.run.time;
}

void Skeleton::setTrackTime(int track, double seconds) {
    const auto play = tracks_.find(track);
    if (play == tracks_.end()) return;
    // Once a play has started, events are counted from the new time: those jumped over are not
    // told, and after a jump back they are told again.
    play->second.run.time = std::max(0.0, seconds);
    posed_ = false;
}

void Skeleton::on(SkeletonEvent::Kind kind, std::function<void(const SkeletonEvent&)> handler) {
    handlers_[kind] = std::move(handler);
}

void Skeleton::tell(const SkeletonEvent& event) { callBack(handlers_[event.kind], event); }

/// An animation that is replaced or cleared in mid-run still reports its end, unless it was one of
/// its own events that did it.
void Skeleton::endFromOutside(int track) {
    const auto play = tracks_.find(track);
    // A play that never reported its start reports no end either.
    if (play == tracks_.end() || !play->second.started || play->second.ended) return;
    // Set before the handler is called, so that a change of the same track from there doesn't
    // report the end twice.
    play->second.ended = true;
    if (telling_ != track) tell({SkeletonEvent::End, track, std::string(play->second.name), {}});
}

void Skeleton::advance(double seconds) {
    // The numbers are copied because handlers may add or erase tracks during the loop. Erased ones
    // are skipped by advanceTrack, new ones wait for the next call.
    std::vector<int> tracks;
    for (const auto& [track, play] : tracks_) tracks.push_back(track);
    for (const int track : tracks) advanceTrack(track, seconds * timeScale_);
}

void Skeleton::advanceTrack(int track, double seconds) {
    const auto found = tracks_.find(track);
    if (found == tracks_.end() || seconds <= 0) return;
    Play& play = found->second;
    if (play.ended || play.setIn == director().frameCount()) return;
    const uint64_t id = play.id;
    posed_ = false;
    // After a handler has run, the reference to the play may be gone or stand for another
    // animation; nothing may touch it until this has been asked.
    const auto stillPlays = [&] { return tracks_.contains(track) && tracks_[track].id == id; };
    for (const SkeletonEvent& event : moveOn(track, play, seconds)) {
        // Known before the handler hears of it, so that queueAnimation called from there starts
        // its animation at once.
        if (event.kind == SkeletonEvent::End) play.ended = true;
        telling_ = track;
        tell(event);
        telling_.reset();
        if (!stillPlays()) return;
    }
    if (!play.ended || play.queue.empty()) return;
    // begin replaces the whole play, its queue included, so the rest is taken out first and given
    // to the new one.
    auto waiting = std::move(play.queue);
    const auto [name, loop] = waiting.front();
    waiting.pop_front();
    begin(track, name, loop);
    tracks_[track].queue = std::move(waiting);
}

/// Moves an animation on and lists what happens on the way.
std::vector<SkeletonEvent> Skeleton::moveOn(int track, Play& play, double seconds) {
    std::vector<SkeletonEvent> events;
    const auto add = [&](SkeletonEvent::Kind kind, const std::string& name = {}) {
        events.push_back({kind, track, play.name, name});
    };
    Run& run = play.run;
    double passed = play.started ? run.time : BEFORE_ALL;
    if (!play.started) add(SkeletonEvent::Start);
    play.started = true;
    play.mixed += seconds;
    // The animation being faded out keeps moving, but tells no events.
    play.before.move(seconds);
    run.time += seconds;
    const double length = run.animation ? run.animation->length : 0;
    const auto addKeyed = [&] {
        if (!run.animation) return;
        // Takes events after the last time and up to the present one. The same tolerance at both
        // ends lets an event that falls on the border of two steps be told once.
        for (const auto& [time, name] : run.animation->events)
            if (time > passed + SAME_TIME && time <= run.time + SAME_TIME)
                add(SkeletonEvent::Keyed, name);
    };
    addKeyed();
    // For a loop of 1 second at 0.95, a step of 0.1 leads to 1.05: events up to the end are told,
    // then the completion, then the time becomes 0.05 and events from 0 to there follow.
    while (run.time >= length - SAME_TIME) {
        add(SkeletonEvent::Complete);
        // A waiting animation ends a loop at the close of the present pass.
        if (!run.loop || !play.queue.empty()) {
            run.time = length;
            add(SkeletonEvent::End);
            break;
        }
        // A pass shorter than a step would be told about again and again.
        run.time = length < seconds ? 0 : std::max(0.0, run.time - length);
        passed = BEFORE_ALL;
        if (length < seconds) break;
        addKeyed();
    }
    return events;
}

void Skeleton::Run::move(double seconds) {
    if (!animation) return;
    time += seconds;
    // A loop of no length would make fmod give no number, so it is held at its end like a single
    // run.
    time = loop && animation->length > 0 ? std::fmod(time, animation->length)
                                         : std::min(time, animation->length);
}

// ---- the present pose --------------------------------------------------------------------------

void Skeleton::toSetup(const SkeletonAsset& asset, Pose& pose) {
    pose.bones.clear();
    pose.slots.clear();
    for (const auto& bone : asset.bones)
        pose.bones.push_back({bone.position, bone.rotation, bone.scale});
    for (const auto& slot : asset.slots)
        pose.slots.push_back({slot.picture,
                              {double(slot.color.r), double(slot.color.g), double(slot.color.b),
                               double(slot.color.a)}});
}

void Skeleton::apply(const SkeletonAsset& asset, const Run& run, Pose& pose) {
    // Keys are offsets from the setup, not from the pose handed in: with a setup rotation of 30, a
    // key of 15 gives 45 whatever an earlier track did. Properties without keys keep what that
    // track left.
    if (!run.animation) return;
    for (const auto& keys : run.animation->bones) {
        const auto& setup = asset.bones[size_t(keys.bone)];
        BonePose& bone = pose.bones[size_t(keys.bone)];
        if (!keys.rotate.empty()) bone.rotation = setup.rotation + keys.rotate.at(run.time)[0];
        if (!keys.move.empty()) {
            const auto by = keys.move.at(run.time);
            bone.position = setup.position + Vec2{by[0], by[1]};
        }
        if (!keys.scale.empty()) {
            const auto by = keys.scale.at(run.time);
            bone.scale = setup.scale * Vec2{by[0], by[1]};
        }
    }
    for (const auto& keys : run.animation->slots) {
        SlotPose& slot = pose.slots[size_t(keys.slot)];
        if (!keys.color.empty()) slot.color = keys.color.at(run.time);
        // The last entry whose time has come wins, so the list has to be in order of time. Before
        // the first one the picture stays as it was.
        for (const auto& [time, picture] : keys.pictures)
            if (time <= run.time + SAME_TIME) slot.picture = picture;
    }
}

const std::vector<Skeleton::WorldBone>& Skeleton::world() const {
    // The result is kept until something clears posed_; whatever changes tracks, times or the held
    // pose has to do so.
    if (posed_ || !asset_) return world_;
    posed_ = true;
    if (held_)
        pose_ = *held_;
    else
        toSetup(*asset_, pose_);
    for (const auto& [track, play] : tracks_) {
        const double progress = play.mix > 0 ? std::min(1.0, play.mixed / play.mix) : 1;
        Pose before;
        // Both animations start from the same pose beneath this track. When the mix is over,
        // before stays empty and the loop below does nothing.
        if (progress < 1) apply(*asset_, play.before, before = pose_);
        apply(*asset_, play.run, pose_);
        for (size_t i = 0; i < before.bones.size(); ++i) {
            const BonePose& from = before.bones[i];
            BonePose& to = pose_.bones[i];
            // With a mix of 0.4 seconds, 0.1 seconds in, a bone is a quarter of the way. Angles
            // take the straight way between their numbers: from 350 to 10 they pass 180. Slots
            // aren't mixed; their colours and pictures change at once.
            to = {between(from.position, to.position, progress),
                  between(from.rotation, to.rotation, progress),
                  between(from.scale, to.scale, progress)};
        }
    }
    world_.resize(pose_.bones.size());
    for (size_t i = 0; i < world_.size(); ++i) {
        const BonePose& own = pose_.bones[i];
        const int number = asset_->bones[i].parent;
        // Reads a place worked out earlier in this loop, so parents must stand before their
        // children in the asset.
        const WorldBone parent = number < 0 ? WorldBone{} : world_[size_t(number)];
        world_[i] = {parent.place * placed(own.position, own.rotation, own.scale),
                     parent.rotation + own.rotation, parent.scale * own.scale};
    }
    return world_;
}

const Skeleton::WorldBone& Skeleton::bone(std::string_view name) const {
    static const WorldBone NONE;
    const int number = asset_ ? asset_->boneNumber(name) : -1;
    // An unknown name gives a bone at the origin instead of a failure.
    return number < 0 ? NONE : world()[size_t(number)];
}

Vec2 Skeleton::bonePosition(std::string_view name) const { return bone(name).place * Vec2{}; }
Vec2 Skeleton::bonePositionInParent(std::string_view name) const {
    return toParent() * bonePosition(name);
}
double Skeleton::boneRotation(std::string_view name) const { return bone(name).rotation; }
double Skeleton::boneScaleX(std::string_view name) const { return bone(name).scale.x; }

std::optional<Skeleton::Shown> Skeleton::shownIn(size_t number) const {
    // Has to come before pose_ is read, since it is what brings pose_ up to date.
    const WorldBone& bone = world()[size_t(asset_->slots[number].bone)];
    const auto& slot = asset_->slots[number];
    const auto look = looks_.find(int(number));
    const int own = pose_.slots[number].picture;
    Shown result;
    if (look != looks_.end())
        result.picture = look->second;
    else if (own >= 0)
        result.picture = asset_->pictures[size_t(own)];
    // A box is shown even without a picture. A look takes the place of the box and of the slot's
    // own size; an empty look hides the slot.
    const bool isBox = slot.box && look == looks_.end();
    if (!isBox && !result.picture) return {};
    result.size = slot.size && look == looks_.end() ? *slot.size : result.picture.size();
    result.place = bone.place * placed(slot.position, slot.rotation);
    return result;
}

Rect Skeleton::poseBox() const {
    if (!asset_) return {};
    std::optional<Rect> box;
    for (size_t i = 0; i < asset_->slots.size(); ++i) {
        const auto slot = shownIn(i);
        if (!slot) continue;
        const auto [width, height] = slot->size;
        const Rect next = slot->place * Rect{-width / 2, -height / 2, width, height};
        // Starts from the first slot shown; an empty rectangle would draw the origin into the box.
        if (!box) box = next;
        const double left = std::min(box->x, next.x), bottom = std::min(box->y, next.y);
        box = Rect{left, bottom, std::max(box->right(), next.right()) - left,
                   std::max(box->top(), next.top()) - bottom};
    }
    return box.value_or(Rect{});
}

// ---- looks -------------------------------------------------------------------------------------

void Skeleton::setLook(const std::string& slot, const std::string& atlas,
                       const std::string& picture) {
    const int number = asset_ ? asset_->slotNumber(slot) : -1;
    if (number < 0) return;
    const Atlas::Ptr pictures = atlas.empty() ? nullptr : Atlas::get(atlas);
    // With no atlas or no name for one, the slot gets an empty picture and stays hidden until
    // dropLook.
    looks_[number] = pictures ? pictures->find(picture) : Picture{};
}

void Skeleton::dropLook(const std::string& slot) {
    // An unknown slot erases nothing, as setLook lets no negative number in.
    if (asset_) looks_.erase(asset_->slotNumber(slot));
}

void Skeleton::draw(Renderer& renderer, const Look& look) {
    if (!asset_ || look.opacity <= 0) return;
    for (size_t i = 0; i < asset_->slots.size(); ++i) {
        const auto slot = shownIn(i);
        if (!slot) continue;
        // Fresh only because shownIn has just called world().
        const auto& color = pose_.slots[i].color;
        Look own = look;
        own.transform = look.transform * slot->place;
        own.red *= color[0] / 255;
        own.green *= color[1] / 255;
        own.blue *= color[2] / 255;
        own.opacity *= color[3] / 255;
        const Rect area{-slot->size.width / 2, -slot->size.height / 2, slot->size.width,
                        slot->size.height};
        // A box has no picture, so a white one is tinted with the slot's colour.
        renderer.picture(slot->picture ? slot->picture : Picture::whole(Texture::white()), area,
                         own, blend_.value_or(asset_->slots[i].blend));
    }
    if (!drawBones_) return;
    // Drawn after the slots to lie on top: red along each bone's x axis, green along its y axis.
    for (const WorldBone& bone : world()) {
        Look own = look;
        own.transform = look.transform * bone.place;
        renderer.fill({-1, -1, 16, 2}, {255, 0, 0, 255}, own);
        renderer.fill({-1, -1, 2, 16}, {0, 255, 0, 255}, own);
    }
}

}  // namespace engine
