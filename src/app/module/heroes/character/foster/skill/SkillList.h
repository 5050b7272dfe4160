#pragma once

#include "app/module/common/lists/CellList.h"
#include "app/module/heroes/character/foster/GrowthPanel.h"

namespace game {
struct SkillQuote;
}

namespace game::character {

/// A panel of skills, two in a row below the hero's strip. A tap on a skill's button buys a level,
/// a hold up to ten at a time.
class SkillList : public GrowthPanel {
public:
    /// It comes back with its first skills in sight.
    void hidden() override { listed_ = 0; }

protected:
    SkillList(const std::string& layout, const std::string& cellLayout, Controller& host);

    virtual std::vector<int64_t> skills() const = 0;
    /// All of a cell but its icon and button.
    virtual void fillCell(View& cell, int64_t skill, const SkillQuote& quote) = 0;
    /// Sends the request.
    virtual void ask(int64_t skill, int levels, Answered done) = 0;
    /// After a reply, when the cells are filled again; `cell` is the skill's, if it shows.
    virtual void raised(View* /*cell*/) {}

    View* cellAt(int index) const { return list_->cellAt(index); }

private:
    void fill() override;
    void showHero();
    SkillQuote quote(int64_t skill, int levels) const;
    /// False when a hold should end.
    bool raise(int index, int levels);

    common::CellList<int64_t>* list_;
    int64_t listed_ = 0;  ///< whose skills the list shows
};

}  // namespace game::character
