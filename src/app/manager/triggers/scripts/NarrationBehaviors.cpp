// The narrator's pages and pictures.
#include "app/Registry.h"
#include "app/extension/mvc/Controller.h"
#include "app/manager/LayerManager.h"
#include "app/manager/triggers/core/TriggerBehavior.h"
#include "app/module/story/StoryDepth.h"
#include "app/module/story/talks/EventImageUI.h"
#include "app/module/story/talks/TypeWriter.h"

namespace game::triggers {

namespace {

/// Covers the screen with something that ends by itself, and takes that away again.
template <class P>
class CoverBehavior : public TriggerBehavior<P> {
protected:
    // The layer owns the screen from here on; the step keeps only a weak pointer for taking it off
    // again. The screen gets its completion() from the caller, before it is passed in.
    void cover(const engine::NodePtr& screen, int depth) {
        ixo.layers->topUILayer->view().add(screen, depth);
        screen_ = screen;
        this->completeWithout(*screen);
    }

private:
    void destroy() override {
        // A screen that has already gone leaves nothing to lock, so this can follow an ending of
        // either kind.
        if (const auto screen = screen_.lock()) screen->remove();
    }

    std::weak_ptr<engine::Node> screen_;
};

/// An id, bare or in a record.
struct Picture {
    Picture() = default;
    explicit Picture(const StepCall& call) {
        // A bare 7 and a record whose id is 7 give the same picture.
        cells::read(call.value().isRecord() ? call.field("id") : call.value(), id);
    }
    int64_t id = 0;
};

class ImageBehavior : public CoverBehavior<Picture> {
    void start() override {
        cover(engine::make<story::EventImageUI>(params().id, completion()), story::DEPTH::IMAGE);
    }
};

struct Narration {
    std::vector<int64_t> story;  ///< ids of texts
    double speed = 50;
    bool fade = true;
    FIELDS(Narration, story, speed, fade)
};

class StoryBehavior : public CoverBehavior<Narration> {
protected:
    // Shared with the panning variant, which needs the screen's running time. The reference
    // outlives the local pointer because cover() has put the screen into the layer.
    story::TypeWriter& show(bool overTown, int depth) {
        std::vector<std::string> pages;
        // The pages follow the order of the ids in the script.
        for (const int64_t id : params().story) pages.push_back(ixo.string(id));
        const auto screen = engine::make<story::TypeWriter>(
            story::TypeWriterOptions{pages, params().speed, params().fade, overTown, completion()});
        cover(screen, depth);
        return *screen;
    }

private:
    void start() override { show(false, story::DEPTH::STORY); }
};

/// Meanwhile the camera pans across the town and back.
class Story2Behavior : public StoryBehavior {
    static constexpr int DEPTH = 9000;
    static constexpr double FAR_END = 2400;

    void start() override {
        // The pan is fitted to the text: if the pages take 12 seconds in all, the camera goes out
        // for 6 and comes back for 6.
        const double half = show(true, DEPTH).alltime() / 2;
        // The way back starts from the callback of the way out, so the two don't compete for the
        // camera. Without a town the text still runs, and it alone completes the step.
        if (town::Scene* scene = manager.town.scene())
            scene->focus(FAR_END, {}, whileAlive([=] { scene->focus(0, {}, {}, half); }), half);
    }
};

const Keywords narration{keyword<ImageBehavior>("image"), keyword<StoryBehavior>("story"),
                         keyword<Story2Behavior>("story2")};

}  // namespace

}  // namespace game::triggers
