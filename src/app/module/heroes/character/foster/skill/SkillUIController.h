/*
 * Supplies the hero-specific parts of a skill panel to SkillList: the constructor hands over the
 * panel and cell layouts, and the private overrides give the base its skills, cell contents, raise
 * request and follow-up through virtual calls.
 */
#pragma once

#include "app/module/heroes/character/foster/skill/SkillList.h"

namespace game::character {

/// A hero's combo, active and passive skills, raised for coins.
class SkillUIController : public SkillList {
public:
    explicit SkillUIController(Controller& host)
        : SkillList("View/Common/Foster/SkillUI.csb", "View/Common/Foster/SkillCell.csb", host) {}

    Controller::GuideButton getGuideButton(std::string_view name) override;

private:
    std::vector<int64_t> skills() const override;
    void fillCell(View& cell, int64_t skill, const SkillQuote& quote) override;
    void ask(int64_t skill, int levels, Answered done) override;
    void raised(View* cell) override;

    std::string lockText(int64_t skill) const;
};

}  // namespace game::character
