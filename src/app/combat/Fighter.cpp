/*
 * Ties fighters and views together by a pointer on each side, which bind(), unbind() and both
 * destructors keep in step, so that neither is left pointing at a partner that is gone.
 */
#include "app/combat/Fighter.h"

namespace game::combat {

UnitView::~UnitView() {
    if (logic_) logic_->unbind();
}

UnitView Fighter::noView_;

Fighter::Fighter(int guid, int64_t id, UnitType type)
    : type_(type),
      position_(homeOf(guid)),
      guid_(guid),
      id_(id),
      line_(laneOf(slotOf(guid))),
      home_(position_) {}

Fighter::~Fighter() { unbind(); }

void Fighter::setBody(double width, double zoom, bool laneBound) {
    // A width of 200 at zoom 1500 makes 300, so half is 150.
    halfWidth_ = width * zoom / 1000 / 2;
    laneBound_ = laneBound;
}

void Fighter::fillSP(double sp) { sp_.cur = sp_.max = sp; }

void Fighter::bind(UnitView& view) {
    unbind();
    if (view.logic_) view.logic_->unbind();
    render_ = &view;
    view.logic_ = this;
}

void Fighter::unbind() {
    if (render_) render_->logic_ = nullptr;
    render_ = nullptr;
}

void Fighter::showSkill(const act::Skill& skill) const {
    if (!nameOf(skill.action).empty()) view().doSkill(skill);
}

}  // namespace game::combat
