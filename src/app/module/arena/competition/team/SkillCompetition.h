#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/common/lists/CellList.h"

namespace game::competition {

struct TeamSkillOptions {
    bool isenable = false;  ///< it takes touches
    bool isshowex = false;  ///< with the mark that it can be exchanged
};

/// A team skill, in a slot of the team or in the list to choose from.
class SkillCompetition : public View {
public:
    using Touched = std::function<void(SkillCompetition& item, int64_t id)>;

    explicit SkillCompetition(TeamSkillOptions options = {});

    /// 0 is an empty slot. Without a callback a touch posts COMPETITION_CHECK_SKILL.
    void setData(int64_t id, Touched cb = {});
    void setSelete(bool selected);
    /// The mark of a skill that the team uses.
    void setClick(bool used) { get("used").setVisible(used); }
};

/// All team skills with what they do; the captain puts one in the place of the opened one.
class SkillCompetitionPop : public PopupBaseView {
private:
    struct Choice : SkillCompetition {
        Choice() : SkillCompetition({.isenable = true}) {}
    };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;

    void choose(int64_t id);
    /// The team's, with the chosen one in its place.
    std::vector<int64_t> skillsWithChoice() const;
    void select();

    common::CellList<int64_t, Choice>* list_ = nullptr;
    int64_t previous_ = 0, current_ = 0;
    bool changed_ = false;
};

}  // namespace game::competition
