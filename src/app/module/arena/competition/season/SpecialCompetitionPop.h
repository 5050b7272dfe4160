#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::competition {

/// The team has risen or fallen: the old tier's badge turns into the new one.
class SpecialCompetitionPop : public PopupBaseView {
private:
    void init() override;
    /// The effects of one case in their holder, made the first time.
    void play(engine::Node& holder, const std::string& light, const std::string& plain = {});
};

}  // namespace game::competition
