#pragma once

#include "app/module/heroes/character/foster/skill/SkillList.h"

namespace game::character {

/// The skills that came with a rebirth, raised for coins and a material.
class SkillView : public SkillList {
public:
    explicit SkillView(Controller& host)
        : SkillList("View/PetUI/Foster/ReinacarnatSkillUI.csb",
                    "View/PetUI/Foster/ReincarnatSkillCell.csb", host) {}

private:
    std::vector<int64_t> skills() const override;
    void fillCell(View& cell, int64_t skill, const SkillQuote& quote) override;
    void ask(int64_t skill, int levels, Answered done) override {
        askSkill(rid(), skill, levels, std::move(done));
    }
};

}  // namespace game::character
