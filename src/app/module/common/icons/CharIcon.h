#pragma once

#include "app/module/common/icons/BaseIcon.h"

namespace game::common {

class CharLv;
class StarRow;

/// The head of a hero or pet, 90 x 90, in the frame of its quality, with job, level and stars.
class CharIcon : public BaseIcon {
public:
    explicit CharIcon(IconOptions options = {});

    virtual void setInTeam(bool inTeam);
    /// It stays through `setData`.
    virtual void setIsDead(bool dead);
    void setChose(bool chosen);  ///< unused

    /// Grey, it shows no stars, or with `keepStars` grey ones.
    void setGray(bool gray, bool keepStars);
    void setGray(bool gray) override { setGray(gray, false); }

protected:
    void sync(const IconData& data) override;
    std::string pictureFile() const override;
    std::string debugName() const override;
    std::shared_ptr<BaseTip> tip(std::function<void()> onBuy) const override;

private:
    void showJob(int64_t character);

    engine::Sprite* job_;
    engine::Node *inTeam_, *chosen_;
    std::shared_ptr<CharLv> level_;
    std::shared_ptr<StarRow> stars_;
};

/// The grade, from 1 white to 7 gold, whose colour a step of quality has.
int gradeOfQua(int qua);

}  // namespace game::common
