/*
 * Shows words and emotions above a figure, both below a node that makeTop hangs over its body;
 * until that is set, the show methods do nothing. A word bubble looks after its own end, and here
 * it is only placed so that it keeps clear of the top of the screen. An emotion is counted down by
 * played, and end clears it away.
 */
#include "app/components/figures/Bubbles.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/components/figures/BubbleDialog.h"
#include "app/config/Folders.h"
#include "app/extension/Ex.h"
#include "engine/anim/FlipBook.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

namespace game {

using namespace engine;

namespace {

constexpr int BUBBLE_Z = 1000, OTHERWISE = 4;
constexpr double ABOVE_HEAD = 20;
/// These lie over whatever a tall figure says at the top of the screen: a boss's life, and in the
/// right corner the battle's switches with their names.
constexpr double BOSS_BAR = 70, SWITCHES = 116;
constexpr double SWITCHES_FROM_THE_RIGHT[] = {30, 105, 180};

NodePtr makeTop(Node& body, Size size) {
    return ex::node(op().y(size.height + ABOVE_HEAD).z(BUBBLE_Z).to(body));
}

/// The file of an emotion, or of another one when there is none of that number.
std::string emotionFile(int number) {
    const std::string name = std::to_string(number), file = "Smiles/" + name + "/" + name + ".gaf";
    // OTHERWISE is returned without a look at the disk, which also ends the recursion below.
    if (number == OTHERWISE || files::exists(EFFECT_PATH + file)) return file;
    logWarning("smile", "smile not found=>" + (EFFECT_PATH + file));
    return emotionFile(OTHERWISE);
}

}  // namespace

// ---- words -------------------------------------------------------------------------------------

void IDialogBubble::setDialogBubbleBody(Node& body, Size size) { top_ = makeTop(body, size); }

void IDialogBubble::showDialogBubble(const Saying& saying) {
    if (!top_) return;
    const auto& lines = saying.msg;
    // Three ids give a draw from 0 to 2; without ids the bubble has no words.
    const std::string text =
        lines.empty() ? "" : ixo.string(lines[size_t(random(0, int64_t(lines.size()) - 1))]);
    const auto bubble =
        make<BubbleDialog>(BubbleDialog::Options{text, saying.dir, saying.clear, saying.callback});
    const Size screen = director().screen();
    const auto hangBelow = [&](double bar) {
        // The screen's height less the bar, in the coordinates of top_. Under a ceiling of 60 a
        // bubble 90 high moves to -30; where there is room enough it stays at 0.
        const double ceiling = top_->fromScreen({0, screen.height - bar}).y;
        bubble->setY(std::min(0.0, ceiling - bubble->height()));
    };
    hangBelow(BOSS_BAR);
    top_->add(bubble);
    // Tested after add, because the bubble needs its place on the screen for this, and entering
    // may have changed its side.
    if (std::ranges::any_of(SWITCHES_FROM_THE_RIGHT, [&](double x) {
            return bubble->covers({screen.width - x, screen.height - SWITCHES});
        }))
        hangBelow(SWITCHES);
}

// ---- emotions ----------------------------------------------------------------------------------

void ISmileBubble::setSmileBubbleBody(Node& body, Size size) { top_ = makeTop(body, size); }

void ISmileBubble::showSmileBubble(Smile smile) {
    if (!top_) return;
    // The emotion before ends first, so its callback runs before the new one's is stored.
    end();
    left_ = smile.loop;
    complete_ = std::move(smile.complete_callback);
    const auto effect = ex::effect(op().file(emotionFile(smile.smile))
                                       .loop(left_ > 1)
                                       .onNextLoop([this] { played(); })
                                       .onFinish([this] { played(); })
                                       .to(top_));
    effect->setFps(60);
    effect->setPosition(-effect->width() / 2, ABOVE_HEAD + effect->height());
    effect_ = effect;
}

// A loop of 3 counts 2, 1, 0 and ends with the third round.
void ISmileBubble::played() {
    if (--left_ <= 0) end();
}

// Both members are emptied before they are used, so a callback may show another emotion at once
// and none is called twice.
void ISmileBubble::end() {
    if (const auto effect = std::exchange(effect_, {}).lock()) effect->remove();
    if (const auto complete = std::exchange(complete_, {})) complete();
}

}  // namespace game
