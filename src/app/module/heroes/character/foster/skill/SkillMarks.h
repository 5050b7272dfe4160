#pragma once

#include <optional>

#include "app/extension/mvc/PopupBaseView.h"
#include "app/extension/mvc/View.h"
#include "app/services/heroes/SkillManager.h"

namespace game::character {

struct SkillMarkOptions {
    bool compact = false;  ///< small, with a sentence below, and hidden without a mark
    int64_t id = 0;        ///< the skill; 0 for all skills of the character
    skill::MarkKind tp = skill::MarkKind::INFLICTS;
    int64_t rid = 0;
    std::optional<bool> showname = {};  ///< absent: as before, at first not
};

/// The two marks of one kind, lit for those that a skill or a character has.
class SkillMarkCell : public View {
public:
    explicit SkillMarkCell(const SkillMarkOptions& options);

    void updateUI(const SkillMarkOptions& options);
    /// Whether a compact row has found a mark.
    bool checkShowView() const { return found_; }  ///< unused
    static double getWidth() { return 128; }       ///< unused

private:
    void showSentence(skill::MarkKind kind, const std::vector<BuffType>& marks);

    bool showName_ = false, found_ = false;
};

/// A skill with its values at the character's level, and its marks.
class SkillDesPop : public PopupBaseView {
    void init() override;
};

}  // namespace game::character
