#pragma once

#include <algorithm>

#include "proto/mail.pb.h"
#include "server/game/Role.h"

/// How many letters of a template, a row of MailTemp, lie in a player's mailbox.
inline int64_t lettersOf(const server::Role& player, int64_t tempid) {
    return std::ranges::count(player.data().mail_list().mail(), tempid, &pb::Mail::tempid);
}
