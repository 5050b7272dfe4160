/*
 * Replaces the notice of a box on each call: the earlier one is removed first, so two never
 * overlap, and a box that isn't empty is then done. The box keeps only a weak link to find the
 * notice again, which may have gone meanwhile.
 */
#include "app/module/common/lists/EmptyNotice.h"

#include "app/Registry.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"

namespace game::common {

namespace {

constexpr double ROOM_FOR_PICTURE = 200;

/// Hangs on the box.
struct Notice {
    std::weak_ptr<engine::Node> node;
};

}  // namespace

void showEmptyNotice(engine::Node& box, bool empty, const std::string& words) {
    if (const Notice* before = box.attached<Notice>())
        if (const auto node = before->node.lock()) node->remove();
    if (!empty) return;
    const engine::NodePtr notice = engine::layouts::load("View/Common/EmptyNotice.csb", box.size());
    notice->setName("emptyNotice");
    auto& label = notice->get<engine::Label>("words");
    label.setText(words.empty() ? ixo.text("common.nothing_here") : words);
    // A box 150 high shows just the words, at 75.
    if (box.height() < ROOM_FOR_PICTURE) {
        notice->get("picture").setVisible(false);
        label.setY(box.height() / 2);
    }
    box.add(notice);
    box.attach<Notice>(notice);
}

}  // namespace game::common
