/*
 * Declares how mail messages from the server become MailRecord values, singly or as lists.
 */
#pragma once

#include <vector>

#include "app/model/social/MailListData.h"

namespace pb {
class Mail;
class MailList;
}  // namespace pb

namespace game {

MailRecord parseMail(const pb::Mail& message);
std::vector<MailRecord> parseMailList(const pb::MailList& mails);

}  // namespace game
