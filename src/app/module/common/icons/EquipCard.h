#pragma once

#include "app/module/common/icons/BaseIcon.h"

namespace game::common {

/// The large picture of a card, 270 x 390, with its level and count. It has no tip.
class EquipCard : public BaseIcon {
public:
    explicit EquipCard(IconOptions options = {});

    void check(bool checked = true) { get("img_chk").setVisible(checked); }
    void uncheck() { check(false); }  ///< unused
    /// The hint on an empty slot that a card would fit.
    engine::Node& pt() const { return get("img_pt"); }

    /// A flash, in which the card becomes the grown one; then `done` is called.
    void playLvUpEffect(IconData grown, std::function<void()> done = {});
    void setGray(bool gray) override;

protected:
    void sync(const IconData& data) override;
    std::string pictureFile() const override;
    std::string debugName() const override;

private:
    void popLevel();
};

}  // namespace game::common
