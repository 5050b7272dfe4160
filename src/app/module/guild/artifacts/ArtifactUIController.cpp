/*
 * Shows the guild's artifacts in numbered slots and lets its officers forge, strengthen and lend
 * the selected one. Drawing goes from the records through `redraw` to each slot and then to the
 * bottom bar, which depends on `selected_`. Strengthening runs from the button through a fresh war
 * schedule to `levelUp`, and its reply goes to `onLevelUp`, which updates the records and starts
 * an effect. While the smaller effect plays, `animating_` holds back every redraw, so whatever
 * ends the effect must clear the flag and redraw.
 */
#include "app/module/guild/artifacts/ArtifactUIController.h"

#include <cmath>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/Folders.h"
#include "app/config/guild/ArtifactRules.h"
#include "app/events/GuildEvents.h"
#include "app/extension/AssetCache.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/guild/GuildParsing.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/goods/AttributeLines.h"
#include "app/module/common/icons/BaseIcon.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/guild/artifacts/ArtifactLook.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;
using common::GAFOrigin;
using common::GAFSprite;

namespace {

constexpr int ATTRIBUTE_LINES = 6;
// Has a name because `onLevelUp` also takes the guild's true points from this refusal.
constexpr int64_t TOO_DEAR_CODE = 2;
const Refusals LEVEL_UP{{1, "guild.officers_raise_artifacts"},
                        {TOO_DEAR_CODE, "common.cannot_afford"},
                        {3, "guild.artifact_raised_by_other"},
                        {4, "guild.no_forging_in_war"}};

// The numbers are part of the file names: LEVEL_FLASH is 2 and gives "shenqi2_Add". Reordering
// them would swap the pictures.
enum Light { GLOW = 1, LEVEL_FLASH, STAR_FLASH, STAR_RAYS };

common::GAFOptions light(Light number) {
    return {.url = ex::flipBookFile("View/Guild", formatText("shenqi{1}_Add", int(number))),
            .loop = number == GLOW || number == STAR_RAYS,
            .origin = GAFOrigin::CENTER};
}

std::string pictureOf(int64_t avatar) { return formatText("{1}{2}/{2}.png", AVATAR_PATH, avatar); }

bool isAtTheTop(int slot) {
    return records().getArtifactData(slot).level >= ixo.data->constants().GH_SHENQI_LEVEL;
}

void showAttributes(Node& cell, const GuildArtifacts::View& artifact) {
    std::vector<ArtifactAttribute> attributes;
    if (artifact.config) attributes = artifactAttributes(*artifact.config, artifact.level);
    // Goes over the layout's lines, not the attributes: with four attributes the last two lines
    // are hidden, and a seventh attribute would not be shown.
    for (size_t i = 0; i < ATTRIBUTE_LINES; ++i) {
        Label& line = cell.get<Label>(formatText("att_{1}", i + 1));
        line.setVisible(i < attributes.size());
        if (!line.visible()) continue;
        const auto& [id, value] = attributes[i];
        // The percent is rounded first and then divided, which leaves at most three decimals:
        // 12345.6 becomes 12346 and then 12.346.
        line.setText(common::attributeName(id) + ":" +
                     ixo.text("guild.artifact_bonus", std::round(value.percent) / 1000,
                              std::llround(value.flat)));
    }
}

}  // namespace

ArtifactUIController::ArtifactUIController()
    : SubController(
          {.title = "View/Common/txt/common_txt_navi_guild_artifact.png", .show_help = true}) {}

void ArtifactUIController::viewDidLoad() {
    write(view(), "lab_tab_1", ixo.text(GuildArtifacts::TAB));
    for (int slot = 1; slot <= GuildArtifacts::SLOTS; ++slot) {
        view().clicks().setClick(cell(slot).get("btn"), [this, slot] { select(slot); });
        GAFSprite::show(cell(slot).get("glow"), light(GLOW));
    }
    view().click("btn_lvup", [this] { onBtnLvUpClick(); });
    view().click("btn_allot", [this] { allot(); });
    view().click("btn_log", [] { ixo.game->openUI(GUILD_LOG, {.artifacts = true}); });
}

void ArtifactUIController::init() {
    // If the flag were still set from an effect that was cut short, the `redraw` below would do
    // nothing.
    animating_ = false;
    selected_ = 0;
    if (Node* celebration = find("starUp")) celebration->remove();
    // Draws what is already known, with nothing selected. The first slot is selected once the
    // artifacts have come.
    redraw();
    records().fetchArtifactData(weakly(this, [this](const GuildArtifacts&) { select(1); }), true);
}

void ArtifactUIController::onEnter() {
    // The guild's discount is in the price.
    for (const Event<>& event : {GUILD_ARTIFACT_CELL_CHANGED, GUILD_CHANGED})
        ixo.evt->regist(this, event, [this] { redraw(); });
}

void ArtifactUIController::onBtnHelpClick() { ixo.game->openUI(common::GUILD_ARTIFACT_RULER); }

// ---- Drawing

Node& ArtifactUIController::cell(int slot) const {
    return view().get(formatText("cell_{1}", slot));
}

void ArtifactUIController::select(int slot) {
    // Keeps `selected_` at 0 until the artifacts are known, so that the buttons which need them
    // stay hidden.
    if (!records().artifact) return;
    selected_ = slot;
    showBottom();
}

void ArtifactUIController::redraw() {
    // The records may change during an effect. The slots keep their old look until its end, which
    // calls this again.
    if (animating_) return;
    write(view(), "lab_point", records().artifact ? records().artifact->artifact_val : 0);
    for (int slot = 1; slot <= GuildArtifacts::SLOTS; ++slot) showSlot(slot);
    showBottom();
}

void ArtifactUIController::showSlot(int slot) {
    Node& node = cell(slot);
    // `getArtifactData` has an id and a level to draw for an unforged slot too, while
    // `getArtifact` is null there. That is what tells the two apart.
    const GuildArtifacts::View artifact = records().getArtifactData(slot);
    const ArtifactLook look = lookOfArtifact(artifact.id, artifact.level);
    const bool forged = records().getArtifact(slot);
    look.showName(node.get<Label>("name"));
    Sprite& picture = node.get<Sprite>("picture");
    picture.setVisible(look.avatar);
    if (look.avatar) picture.setPicture(pictureOf(look.avatar));
    common::setGrayed(picture, !forged);
    node.get("glow").setVisible(forged);
    node.get("unforged").setVisible(!forged);
    showAttributes(node, artifact);

    node.get("use").setVisible(isAllotted(artifact));
    Node& time = node.get("use.time");
    // The node may still be counting down an earlier loan, whose end would otherwise act on a slot
    // that is no longer lent.
    if (!isAllotted(artifact)) return common::stopCountdown(time);
    node.get<Label>("use.bearer").setText(ixo.text("guild.lent_to", artifact.allotinfo.nickname));
    common::countDown(
        time, {.until = ixo.time->toLocal(artifact.allotinfo.expire), .ended = [this, &node] {
                   // No event is awaited when a loan runs out: the screen itself hides the mark
                   // and brightens the button again.
                   node.get("use").setVisible(false);
                   showBottom();
               }});
}

void ArtifactUIController::showBottom() {
    for (int slot = 1; slot <= GuildArtifacts::SLOTS; ++slot)
        cell(slot).get("select").setVisible(slot == selected_);
    view().get("master").setVisible(selected_ && may(guild_right::FORGE_ARTIFACTS));
    view().get("btn_allot").setVisible(selected_ && may(guild_right::LEND_ARTIFACTS));
    if (!selected_) return;
    const GuildArtifacts::Cell* forged = records().getArtifact(selected_);
    // There is no next level to pay for at the top, so a dash takes the place of the price.
    write(view(), "lab_cost",
          isAtTheTop(selected_) ? "-" : std::to_string(records().getArtifactGrowCost(selected_)));
    write(view(), "btn_lvup", ixo.text(forged ? "common.strengthen_word" : "guild.forge_artifact"));
    view().get("btn_lvup").setBright(!forged || !isAllotted(*forged));
}

// ---- Forging and strengthening

void ArtifactUIController::onBtnLvUpClick() {
    if (!selected_ || animating_) return;
    if (isAllotted(records().getArtifactData(selected_)))
        return ixo.game->showTip(ixo.text("guild.artifact_lent_out"));
    // The slot is captured as it was tapped, since the player may select another before the
    // schedule arrives.
    withFreshSchedule(*this, [this, slot = selected_] { levelUp(slot); });
}

void ArtifactUIController::levelUp(int slot) {
    // After a lost line the price may be another than the player has tapped.
    if (!records().artifact || nets.socket.waits("guild.artifact.lvup") ||
        nets.socket.waits("guild.artifact.fetch"))
        return;
    // The war is checked on the schedule just fetched; an old one could let through a request in
    // the hours of rest.
    if (records().isDefensing(ARTIFACT_REST_BEFORE, ARTIFACT_REST_AFTER))
        return ixo.game->showTip(ixo.text("guild.no_forging_in_war"));
    if (isAtTheTop(slot)) return ixo.game->showTip(ixo.text("guild.artifact_at_highest_level"));
    // Having exactly the price is enough: 500 points pay for a cost of 500.
    if (records().getArtifactGrowCost(slot) > records().artifact->artifact_val)
        return ixo.game->showTip(ixo.text("common.cannot_afford"));

    pb::GroupArtifactLvupReq req;
    // An unforged slot has no guid yet, so only the id and the position name what is to be forged.
    if (const GuildArtifacts::Cell* forged = records().getArtifact(slot))
        req.set_guid(forged->guid);
    req.set_id(records().getArtifactData(slot).id);
    req.set_pos(slot);
    nets.ask("guild.artifact.lvup", req,
             [self = shared(this), slot](const pb::GroupArtifactLvupResp& resp) {
                 self->onLevelUp(slot, resp);
             });
}

void ArtifactUIController::onLevelUp(int slot, const pb::GroupArtifactLvupResp& resp) {
    if (resp.has_errcode()) {
        // This refusal can bring the guild's real points. They are stored before the redraw, so
        // that the number shown explains the refusal.
        if (resp.errcode() == TOO_DEAR_CODE && resp.has_cur_artifact_val() && records().artifact)
            records().artifact->artifact_val = resp.cur_artifact_val();
        redraw();
        return tellRefusal(resp.errcode(), LEVEL_UP);
    }
    // Both values are read before the sync, because afterwards they would speak of the new level
    // and the step after it.
    const bool newLook = records().isArtifactNextLevelUpgrade(slot);
    const int oldLevel = records().getArtifactData(slot).level;
    // Set before the records change, since that may call `redraw` and show the new level ahead of
    // the flash. It stays false for a new look, whose celebration lies above the slots, and
    // outside the scene, where no effect would clear it.
    animating_ = inScene() && !newLook;
    syncGeneral(resp.rsync());
    if (resp.has_artifactcell())
        records().syncGroupArtifactCell(parseGroupArtifactCell(resp.artifactcell()));
    if (!inScene()) return;
    // A new look from level 0 sounds like a chest and one from a higher level like an achievement;
    // the same look sounds GROWN.
    ixo.audio->playCommon(!newLook       ? sound::GROWN
                          : oldLevel > 0 ? sound::ACHIEVEMENT
                                         : sound::CHEST);
    newLook ? playUpgradeEffect(slot) : playLevelUpEffect(slot);
}

void ArtifactUIController::playLevelUpEffect(int slot) {
    common::GAFOptions flash = light(LEVEL_FLASH);
    flash.complete_callback = [this](GAFSprite& sprite) {
        // The sprite is still running this callback, so it is removed a frame later, and the slots
        // are unlocked in a later frame too.
        sprite.removeNextFrame();
        nextFrame("unlock", [this] {
            animating_ = false;
            redraw();
        });
    };
    GAFSprite::show(cell(slot).get("icon"), std::move(flash));
}

void ArtifactUIController::playUpgradeEffect(int slot) {
    // The records already hold the new level here, so this is the new look.
    const GuildArtifacts::View artifact = records().getArtifactData(slot);
    const ArtifactLook look = lookOfArtifact(artifact.id, artifact.level);
    // The layer's name lets `init` find and remove a celebration that the player has not
    // dismissed.
    const auto layer = make<View>("View/Guild/artifacts/ArtifactStar.csb");
    layer->setName("starUp");
    add(layer, 2);
    layer->click("btn_dismiss", [&layer = *layer] { layer.removeNextFrame(); });

    common::GAFOptions flash = light(STAR_FLASH);
    // The flash plays once above the picture, and only then do the rays start to turn beneath it.
    flash.complete_callback = [&below = layer->get("below")](GAFSprite&) {
        GAFSprite::show(below, light(STAR_RAYS));
    };
    GAFSprite::show(layer->get("above"), std::move(flash));

    look.showName(layer->get<Label>("name"));
    Node& wings = layer->get("look");
    wings.get<Sprite>("picture").setPicture(pictureOf(look.avatar));
    // Up 15 in two seconds and down 15 in two more, so the picture comes back to its place every
    // four seconds and never drifts.
    const Action hover = act::sequence(act::moveBy(2, {0, 15}), act::moveBy(2, {0, -15}));
    wings.run(act::sequence(act::delay(0.2), act::show(), act::scaleTo(0.25, 2).ease("backIn"),
                            act::forever(hover)));
}

void ArtifactUIController::allot() const {
    // Lending needs a guid, which only a forged artifact has.
    const GuildArtifacts::Cell* forged = records().getArtifact(selected_);
    if (!forged) return ixo.game->showTip(ixo.text("guild.artifact_not_forged"));
    ixo.game->openUI(GUILD_ARTIFACT_ALLOT, {forged->guid});
}

}  // namespace game::guild
