#pragma once

#include <memory>

#include "app/config/town/MainMap.h"
#include "app/module/town/main/Scene.h"

namespace game::town {

/// One picture or animation of a map. It is as large as that, which is centred on its position.
class MainMapElement : public engine::Node, public Element {
public:
    MainMapElement(MapElement params, const MapArt& art, Story& story);

    common::GAFSprite* animation() override { return animation_.get(); }
    void setGAFCallback(std::function<void()> completed) override;
    /// An image with `alphacheck` lets the leader be seen behind it.
    void seeLeaderAt(double x);

    const char* kind() const override { return "map element"; }
    std::string describe() const override { return params_.url; }

private:
    engine::NodePtr makePicture(const MapArt& art, Story& story);
    engine::NodePtr makeFlipBook(const std::string& file, Story& story);
    engine::NodePtr addPicture(const MapArt& art, Story& story);

    const MapElement params_;
    engine::NodePtr element_;
    std::shared_ptr<common::GAFSprite> animation_;
};

}  // namespace game::town
