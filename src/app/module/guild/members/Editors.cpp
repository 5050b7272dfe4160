/*
 * Two small windows in which officers change the guild's name and its notice. Both read the text
 * field, check it here, send a request and, from the reply, update the local data before closing.
 * Renaming costs diamonds and so asks for confirmation first, while the notice is sent straight
 * away.
 */
#include "app/module/guild/members/Editors.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/guild/GuildProfileRules.h"
#include "app/manager/GameManager.h"
#include "app/module/common/goods/Price.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/Requests.h"
#include "app/module/guild/joining/GuildNames.h"
#include "engine/ui/TextField.h"
#include "proto/guild_hall.pb.h"

namespace game::guild {

using namespace engine;

// ---- The name

void RenameUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_rename", [this] { onConfirm(); });
    write(view(), "input", summary().name);
}

void RenameUIController::init() {
    common::priceIn(view().get("cost"), {ITEM_DIAMOND_ID, GUILD_RENAME_PRICE});
}

// An unchanged name is turned down before the price is looked at. The rest is shared with
// founding, but with a price and a longest length of its own.
void RenameUIController::onConfirm() {
    const std::string name = view().get<TextField>("input").text();
    if (name == summary().name) return tell("common.quick_word", "guild.name_is_the_same");
    if (!checkNewName(name, GUILD_RENAME_PRICE, LONGEST_GUILD_RENAME)) return;
    // The name is copied, so what was confirmed is what is sent, even if the field changes
    // meanwhile.
    const auto rename = [this, name] {
        pb::GroupChangeNameReq req;
        req.set_new_name(name);
        askGuild("guild.rename", req, nameRefusals(),
                 [self = shared(this), name](const pb::GroupChangeNameResp& resp) {
                     // The server's spelling of the name wins over the typed one. It is set in
                     // membership() first, and records() then gets the same value, so the two
                     // can't differ.
                     membership().name = resp.has_new_name() ? resp.new_name() : name;
                     records().syncName(membership().name);
                     self->close();
                 });
    };
    ixo.game->confirm(ixo.text("guild.ask_rename"), weakly(this, rename));
}

// ---- The notice

void NoticeEditUIControlelr::viewDidLoad() {
    view().click("btn_cancel", [this] { popSelf(); });
    view().click("btn_save", [this] { onConfirm(); });
}

// The editor starts from the notice its opener passed along, not from records().
void NoticeEditUIControlelr::init() { write(view(), "input", arguments(GUILD_NOTICE_EDIT).notice); }

// An empty notice passes the check and is sent like any other. Code 1 is told as bad words; the
// other codes are listed without a text.
void NoticeEditUIControlelr::onConfirm() {
    const std::string notice = view().get<TextField>("input").text();
    if (notice.size() > LONGEST_GUILD_NOTICE)
        return ixo.game->showTip(ixo.text("guild.notice_too_long"));
    pb::GroupAnnouncementReq req;
    req.set_announcement(notice);
    askGuild("guild.announce", req, {{1, "guild.notice_bad_words"}, {OTHER_CODES, {}}},
             [self = shared(this), notice](const pb::GroupAnnouncementResp&) {
                 records().setAnouncement(notice);
                 self->close();
             });
}

}  // namespace game::guild
