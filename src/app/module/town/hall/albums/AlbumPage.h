#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/scene/Node.h"

namespace game::hall {

class AlbumCard;

/// One page of an album: cards in rows, around its position. Each is made when it is first needed
/// and filled again afterwards.
class AlbumPage : public engine::Node {
public:
    /// What a tab lists, from 0 for all.
    virtual std::vector<int64_t> listOf(int tab) const = 0;
    int perPage() const { return grid_.columns * grid_.rows; }

    /// A page of that list, from 1.
    void show(std::span<const int64_t> list, int page);
    void clear();

protected:
    struct Grid {
        int columns, rows;
        engine::Vec2 step;
    };
    explicit AlbumPage(Grid grid) : grid_(grid) {}
    virtual std::shared_ptr<AlbumCard> makeCard() const = 0;

private:
    AlbumCard& cardAt(int slot);

    Grid grid_;
    std::vector<std::shared_ptr<AlbumCard>> cards_;
};

class PetPageNode : public AlbumPage {
public:
    PetPageNode() : AlbumPage({3, 2, {230, 250}}) {}
    std::vector<int64_t> listOf(int tab) const override;

private:
    std::shared_ptr<AlbumCard> makeCard() const override;
};

class EquipPageNode : public AlbumPage {
public:
    EquipPageNode() : AlbumPage({4, 3, {180, 160}}) {}
    std::vector<int64_t> listOf(int tab) const override;

private:
    std::shared_ptr<AlbumCard> makeCard() const override;
};

}  // namespace game::hall
