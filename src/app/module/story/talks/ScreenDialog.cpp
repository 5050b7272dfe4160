/*
 * Plays a chain of talk rows, one for each tap. show() looks up the first row and puts the dialog
 * on the top UI layer; each row shown leaves its follower's id in next_, and the next tap looks
 * that id up. The chain ends at the first id without a row, and then the callback runs.
 */
#include "app/module/story/talks/ScreenDialog.h"

#include "app/Registry.h"
#include "app/config/story/NPC.h"
#include "app/config/story/Talk.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/mvc/Controller.h"
#include "app/manager/LayerManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/story/StoryDepth.h"
#include "engine/base/Errors.h"

namespace game::story {

using namespace engine;

namespace {

constexpr double TEXT_TOP = 93;

struct Speaker {
    int64_t character;
    std::string name;
};

// Empty for a side other than left or right, and for a NAME_ID that has no NPC row. A NAME_ID of 0
// stands for the player, with the leader's id and the nickname.
std::optional<Speaker> speakerOf(const TalkRow& row) {
    if (row.SIDE != TalkSide::LEFT && row.SIDE != TalkSide::RIGHT) return {};
    if (row.NAME_ID == 0) return Speaker{ixo.user->leader.id, ixo.user->role.nickname};
    const auto* npc = ixo.data->find<NPCRow>(row.NAME_ID);
    if (!npc) return {};
    return Speaker{npc->C_ID, ixo.string(npc->Name_ID)};
}

}  // namespace

std::shared_ptr<ScreenDialog> ScreenDialog::show(int64_t talk, std::function<void()> callback) {
    const auto* first = ixo.data->find<TalkRow>(talk);
    if (!first) {
        callBack(callback);
        return nullptr;
    }
    const auto dialog = make<ScreenDialog>(*first, std::move(callback));
    ixo.layers->topUILayer->view().add(dialog, DEPTH::DIALOG);
    return dialog;
}

ScreenDialog::ScreenDialog(const TalkRow& first, std::function<void()> callback)
    : View("View/EventUI/ScreenDialog.csb"), callback_(std::move(callback)) {
    setName("ScreenDialog");
    play("hint", true);
    click("hit", [this] { onClick(); });
    showMessage(first);
}

void ScreenDialog::showMessage(const TalkRow& row) {
    next_ = row.FOLLOW_TALK_ID;
    showSpeaker(row);
    get("textNode").removeChildren();
    ex::richLabel(op().str(ixo.string(row.STRING_ID))
                      .name("line")
                      .fontSize(30)
                      .strColor(WHITE)
                      .space(5)
                      .size(get("text").width(), 0)
                      .anchor(CENTER_TOP)
                      .y(TEXT_TOP)
                      .to(get("textNode")));
}

void ScreenDialog::showSpeaker(const TalkRow& row) {
    // Both cards go before the side is checked, so a row of any other side keeps the old name but
    // shows no card.
    for (const char* holder : {"CPanel_1", "CPanel_2"}) get(holder).removeChildren();
    if (row.SIDE != TalkSide::LEFT && row.SIDE != TalkSide::RIGHT && row.SIDE != TalkSide::NARRATOR)
        return;  // the name before stays
    // A narrator's row gets this far to have both plates hidden, and then stops below because
    // speakerOf() gives nothing for it.
    for (const char* plate : {"nameNode_1", "nameNode_2"}) get(plate).setVisible(false);
    const auto speaker = speakerOf(row);
    if (!speaker) return;
    const bool left = row.SIDE == TalkSide::LEFT;
    const std::string side = left ? "1" : "2";
    get("nameNode_" + side).setVisible(true);
    get<Label>("nameText_" + side).setText(speaker->name);
    get("CPanel_" + side)
        .add(common::wholeCard(speaker->character, left ? Facing::RIGHT : Facing::LEFT));
}

void ScreenDialog::onClick() {
    if (const auto* row = ixo.data->find<TalkRow>(next_)) return showMessage(*row);
    // Taken out of the member before remove(), which may destroy this dialog; after that only the
    // local is touched.
    const auto ended = std::exchange(callback_, {});
    remove();
    callBack(ended);
}

}  // namespace game::story
