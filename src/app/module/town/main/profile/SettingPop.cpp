/*
 * Shows two sliding switches, for music and for effects, and saves the settings when the popup is
 * left. A switch keeps no state of its own: it reads the audio flag and writes it back when its
 * slide ends.
 */
#include "app/module/town/main/profile/SettingPop.h"

#include "app/Registry.h"
#include "app/manager/IxoAudio.h"
#include "app/model/GameSettings.h"
#include "engine/draw/Clip.h"

namespace game::town {

using namespace engine;

SettingWitchBtn::SettingWitchBtn(Kind kind)
    : View("View/Main/SettingWitchBtn.csb"),
      kind_(kind),
      knob_(get("i_btn")),
      track_(get("track")),
      mask_(get("mask")) {
    const auto clip = make<Clip>();
    clip->setStencil(mask_.shared_from_this(), 0.1);
    // The track moves under the clip, so only the part of it inside the mask is seen.
    track_.reparent(*clip);
    get("Node_4").add(clip);
    knob_.setPosition(knobPlace(isOn()));
    track_.setPosition(trackPlace(isOn()));
    click("i_bg", [this] { slide(); });
}

bool SettingWitchBtn::isOn() const {
    return kind_ == MUSIC ? ixo.audio->getMusicFlag() : ixo.audio->getEffectFlag();
}

// With a mask 100 wide and a knob 30 wide, x is 85 when on and 18 when off.
Vec2 SettingWitchBtn::knobPlace(bool on) const {
    return {on ? mask_.width() - knob_.width() / 2 : knob_.width() / 2 + 3, knob_.position().y};
}

// A track 160 wide behind a mask 100 wide rests at x 30 when on and -30 when off, which brings its
// other end into view.
Vec2 SettingWitchBtn::trackPlace(bool on) const {
    return {(track_.width() - mask_.width()) / (on ? 2 : -2), 0};
}

void SettingWitchBtn::slide() {
    constexpr double SECONDS = 0.2;
    // The flag changes only after the slide, so a tap in between would still read the old value;
    // it is ignored.
    if (knob_.runningActions() > 0) return;
    const bool on = !isOn();
    track_.run(act::moveTo(SECONDS, trackPlace(on)));
    knob_.run(act::sequence(act::moveTo(SECONDS, knobPlace(on)), act::call([this, on] {
                                kind_ == MUSIC ? ixo.audio->setMusicFlag(on)
                                               : ixo.audio->setEffectFlag(on);
                            })));
}

void SettingPop::viewDidLoad() {
    view().get("n_1").add(make<SettingWitchBtn>(SettingWitchBtn::MUSIC));
    view().get("n_2").add(make<SettingWitchBtn>(SettingWitchBtn::EFFECTS));
}

void SettingPop::onExit() { ixo.sets->save(); }

}  // namespace game::town
