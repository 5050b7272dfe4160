#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::town {

/// The sliding switch of the music or of the sounds.
class SettingWitchBtn : public View {
public:
    enum Kind { MUSIC = 1, EFFECTS };
    explicit SettingWitchBtn(Kind kind);

private:
    bool isOn() const;
    void slide();
    engine::Vec2 knobPlace(bool on) const;
    engine::Vec2 trackPlace(bool on) const;

    Kind kind_;
    engine::Node &knob_, &track_, &mask_;
};

/// The two sound switches; they are saved when it closes.
class SettingPop : public PopupBaseView {
private:
    void viewDidLoad() override;
    void onExit() override;
};

}  // namespace game::town
