// The tutorial's guides and scripts. That their pages exist is tested with the behaviours.
#include "app/config/campaign/Stage.h"
#include "app/config/heroes/Character.h"
#include "app/config/story/EventConfigure.h"
#include "app/config/story/Guide.h"
#include "app/config/story/GuideScript.h"
#include "tools/tables/Check.h"

namespace game {

namespace {

using Kind = GuideStep::Kind;

/// A longer delay would outlast the lock that bridges it.
constexpr double LONGEST_DELAY = 5;

// Tests one step against its own kind, its place in the script and the tables its ids point to.
// Each condition states what must hold, and the text names the breach; `index` counts from 0, but
// reports count from 1.
void checkStep(Check& check, const GuideScriptRow& script, int index) {
    const GuideStep& step = script.Steps[index];
    const auto holds = [&](bool condition, const std::string& fault) {
        check.at(script).holds(condition, "Steps", std::to_string(index + 1) + ": " + fault);
    };
    const bool last = index + 1 == std::ssize(script.Steps);
    const bool points = step.kind == Kind::INIT || step.kind == Kind::NEXT;
    // Comparing two booleans covers both directions: of four steps, index 3 must be CLEAR and
    // indexes 0 to 2 must not be.
    holds(last == (step.kind == Kind::CLEAR), "the last step must be clear, and no other");
    // Only the last step may lack a page, and then only if it has no status either.
    holds(step.ui || (last && !step.status), "no page");
    holds(!points || !step.btn.empty(), "no button");
    holds(step.kind != Kind::TALK || step.talk.id, "no talk");
    holds(step.kind != Kind::IMAGE || !step.image.empty(), "no image");
    holds(step.kind != Kind::FUNC || !step.func.empty(), "no function");
    // A step may roll back to itself or earlier: at index 2, the values 0, 1 and 2 pass and 3
    // fails.
    holds(step.rollback >= 0 && step.rollback <= index, "rolls back out of its script");
    holds(step.delay <= LONGEST_DELAY, "too long a delay");
    holds(!step.submit || !script.islocal(), "a local guide has no save points");
    // From here on a zero id means none and passes; only a TALK step was required to have a text
    // above.
    holds(!step.talk.id || check.tables.find<StringRow>(step.talk.id), "no such text");
    holds(!step.cid || check.tables.find<CharacterRow>(step.cid), "no such speaker");
    holds(!step.battle || check.tables.find<StageRow>(step.battle), "no such stage");
}

void checkGuides(Check& check) {
    for (const GuideScriptRow& script : check.rows<GuideScriptRow>()) {
        auto at = check.at(script);
        at.holds(scriptOfGuide(script.Step) == script.ID, "Step", "has another script");
        at.holds(!script.Steps.empty(), "Steps", "none");
        const auto* guide = check.tables.find<GuideRow>(script.Step);
        // The two flags must be opposites; a script without a guide row passes.
        at.holds(!guide || guide->Force != script.Weak, "Weak", "against Force of its guide");
        for (int i = 0; i < std::ssize(script.Steps); ++i) checkStep(check, script, i);
    }
    const EventConfigure stories(check.tables);
    for (const GuideRow& guide : check.rows<GuideRow>()) {
        auto at = check.at(guide);
        const auto* next = check.tables.find<GuideRow>(guide.Next);
        // Links must agree from both ends: if guide 7 has Next 8, guide 8 must exist with Pre 7. A
        // zero Next ends the chain.
        at.holds(!guide.Next || (next && next->Pre == guide.ID), "Next", "isn't its follower");
        for (const GuideRow::Milestone& milestone : {guide.Condition, guide.Server}) {
            at.holds(!milestone.stage || check.tables.find<StageRow>(milestone.stage), "Condition",
                     "no such stage");
            at.holds(!milestone.event || stories.getCampsiteEvent(milestone.event), "Condition",
                     "no such event");
        }
    }
}

const CheckGroup guideChecks(checkGuides);

}  // namespace

}  // namespace game
