// The queues for a guild's booty. What a member gets comes by mail.
#include "app/config/goods/ItemRules.h"
#include "proto/guild_hall.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/guild/Guilds.h"
#include "server/game/social/Mail.h"

namespace server {

namespace {

/// Clients look at the store at the full hour, and are to find it shared out.
constexpr int64_t EARLY = 10;

// Takes one piece from the stock, the member from the queue and sends the mail in one go, without
// a check of its own. The callers make sure that num is above zero, or the stock would go
// negative.
void handOut(pb::GroupBootyCell& booty, Role& member) {
    booty.set_num(booty.num() - 1);
    // Leaving the queue also lets the loop in serveQueues come to the next applicant.
    leaveQueue(booty, member.username());
    sendMail(member, {.title = "Guild Booty",
                      .content = "This was waiting for you in the guild's treasury.",
                      .sender = guildOf(member).name(),
                      .reward = {{booty.id(), 1}}});
}

pb::GroupBootyInfoResp fetch(const Role& role) {
    pb::GroupBootyInfoResp resp;
    *resp.mutable_booty() = guildOf(role).booty();
    return resp;
}

pb::GroupBootyApplyResp enqueue(Role& role, const pb::GroupBootyApplyReq& req) {
    constexpr int64_t APPLIED_ALREADY = 1;
    // An item id comes from the client, so it is looked up before any queue is touched.
    require(bool(game::getItemConfig(role.tables(), req.item_id())), "There is no such thing.");
    Guild& guild = guildOf(role);
    pb::GroupBootyApplyResp resp;
    // Goes through the queues of all items, so that a member waits in one queue at most. The cell
    // that he left goes back as the old one, already without him.
    for (pb::GroupBootyCell& before : *guild.mutable_booty()->mutable_booty_list()) {
        if (!leaveQueue(before, role.username())) continue;
        // Having been found in the queue of the very item he asks for means that he had applied
        // before, and that gets a code of its own.
        requireCode<pb::GroupBootyApplyResp>(before.id() != req.item_id(), APPLIED_ALREADY);
        *resp.mutable_old_apply_bootycell() = before;
    }
    pb::GroupBootyCell& booty = bootyOf(guild, req.item_id());
    // New applications are added at the end, while serveQueues takes them from index 0.
    pb::GroupBootyCell::Application& application = *booty.add_applyinfo_list();
    application.set_username(role.username());
    application.set_nickname(role.nickname());
    application.set_time(role.now());
    *resp.mutable_bootycell() = booty;
    return resp;
}

pb::GroupBootyAbandonResp abandon(Role& role, const pb::GroupBootyAbandonReq& req) {
    constexpr int64_t NOT_IN_QUEUE = 1;
    pb::GroupBootyCell& booty = bootyOf(guildOf(role), req.item_id());
    // The result of leaveQueue tells whether he was waiting at all, so no separate search is
    // needed.
    requireCode<pb::GroupBootyAbandonResp>(leaveQueue(booty, role.username()), NOT_IN_QUEUE);
    pb::GroupBootyAbandonResp resp;
    *resp.mutable_bootycell() = booty;
    return resp;
}

pb::GroupBootyAllotResp allot(Role& role, const pb::GroupBootyAllotReq& req) {
    using Response = pb::GroupBootyAllotResp;
    enum { NO_ALLOTMENTS = 1, NONE_IN_STORE, NOT_POSSIBLE };
    Guild& guild = guildOf(role);
    pb::GroupBooty& store = *guild.mutable_booty();
    pb::GroupBootyCell& booty = bootyOf(guild, req.item_id());
    // A lack of rank and a receiver from outside the guild share one code.
    requireCode<Response>(officeOf(guild, role.username()) >= guild_right::HAND_OUT_BOOTY &&
                              findMember(guild, req.username()),
                          NOT_POSSIBLE);
    requireCode<Response>(store.master_allot_times() > 0, NO_ALLOTMENTS);
    requireCode<Response>(booty.num() > 0, NONE_IN_STORE);
    // The count belongs to the whole store and not to one item, so an allotment of anything uses
    // it up.
    store.set_master_allot_times(store.master_allot_times() - 1);
    // The receiver need not have applied; if he has, handOut takes him out of the queue as well.
    handOut(booty, role.world.role(req.username()));

    Response resp;
    *resp.mutable_bootycell() = booty;
    resp.set_master_allot_times(store.master_allot_times());
    return resp;
}

void serveQueues(World& world) {
    eachGuild(world, [&](Guild& guild) {
        // Each turn uses up one piece and one applicant, so the loop ends when either runs out.
        // With 3 pieces and 2 applicants, 1 piece stays in store; with 2 pieces and 3 applicants,
        // the third is first in the queue next time.
        for (pb::GroupBootyCell& booty : *guild.mutable_booty()->mutable_booty_list())
            while (booty.num() > 0 && !booty.applyinfo_list().empty())
                handOut(booty, world.role(booty.applyinfo_list(0).username()));
    });
}

const Answers bootyAnswers{
    {"guild.booty.fetch", fetch},
    {"guild.booty.apply", enqueue},
    {"guild.booty.abandon", abandon},
    {"guild.booty.allot", allot},
};

// With HOUR in seconds, these run at 20:59:50 and 21:59:50.
const Hooks bootyHooks{Daily{21 * HOUR - EARLY, serveQueues},
                       Daily{22 * HOUR - EARLY, serveQueues}};

}  // namespace

}  // namespace server
