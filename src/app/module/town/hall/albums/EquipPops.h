#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/town/hall/Options.h"

namespace game::hall {

/// A piece of the album at some level and stars, with its attributes and description.
class EquipPop : public PopupBaseView {
    void init() override;
    virtual void showPiece(engine::Node& area, const AlbumPieceOptions& piece) = 0;
};

/// As its picture.
class EquipNormalPop : public EquipPop {
    void showPiece(engine::Node& area, const AlbumPieceOptions& piece) override;
};

/// Worn by the leader, or a weapon of another job by somebody of that job.
class EquipSpinePop : public EquipPop {
    void showPiece(engine::Node& area, const AlbumPieceOptions& piece) override;
};

}  // namespace game::hall
