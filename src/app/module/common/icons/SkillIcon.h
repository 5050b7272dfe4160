#pragma once

#include "app/module/common/icons/BaseIcon.h"

namespace game::common {

/// The icon of a skill, 90 x 90. Its tip needs the record's `rid`.
class SkillIcon : public BaseIcon {
public:
    explicit SkillIcon(IconOptions options = {});

    /// It stays through `setData`.
    void setLock(bool locked) { get("lock").setVisible(locked); }

protected:
    void sync(const IconData&) override {}
    std::string pictureFile() const override;
    std::string debugName() const override;
    std::shared_ptr<BaseTip> tip(std::function<void()> onBuy) const override;
};

/// The icon of a talent, 90 x 90. It has no tip, and no screen has one.
class TalentIcon : public BaseIcon {
public:
    explicit TalentIcon(IconOptions options = {});

protected:
    void sync(const IconData&) override {}
    std::string pictureFile() const override;
    std::string debugName() const override;
};

}  // namespace game::common
