#pragma once

#include "app/module/common/icons/BaseIcon.h"

namespace engine {
class Bar;
class DigitStrip;
}  // namespace engine

namespace game::common {

/// The icon of an item, a piece of equipment or a card, 90 x 90. A job's chest shows what it holds
/// for the leader's calling.
class ItemIcon : public BaseIcon {
public:
    explicit ItemIcon(IconOptions options = {});

    /// Only the count that shows; the record stays.
    void setNum(std::optional<int64_t> num);
    /// A beating plus: something can be put here, or more is needed.
    void setPlusBg(bool plus);
    /// The mark of what was claimed.
    void setGot(bool got);
    /// From now on a tap shows where to get it, for a player who needs so many.
    void setShowDrop(std::optional<int64_t> count = {});
    void setGray(bool gray) override;

    /// What plays around the finest grades.
    engine::Node& gradeEffect() const { return *effect_; }

protected:
    void sync(const IconData& data) override;
    std::string pictureFile() const override { return file_; }
    std::string debugName() const override;
    std::shared_ptr<BaseTip> tip(std::function<void()> onBuy) const override;
    void bindTouch() override;
    void entered() override;

private:
    void showGrade(int grade);
    void showEffect(int grade);
    void showLevel(std::optional<int> level);
    void showStars(std::optional<int> star);
    void followJob();

    engine::DigitStrip *num_, *level_;
    engine::Node *effect_, *fragment_, *stars_;
    std::string file_;
    const char* effectFile_ = nullptr;
    bool followsJob_ = false;
};

/// What stands for a record on the screen: of a job's chest the first thing in it.
IconData disguise(IconData data);
/// The picture of an item, equipment or card; of a fragment that of the whole.
std::string itemPicture(int64_t id);
/// Its name, empty for an unknown id.
std::string itemName(int64_t id);

}  // namespace game::common
