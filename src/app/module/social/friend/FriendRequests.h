#pragma once

#include <functional>
#include <string>

#include "app/config/table/Values.h"
#include "app/services/social/FriendManager.h"

/// Friend requests. Each tells the player of a refusal; else it brings `ixo.friends` up to date,
/// whether or not its screen is still open, and then calls back.
namespace game::friends {

using Done = std::function<void()>;
/// In place of a user name: all in the list that the request is about.
inline const std::string EVERYBODY;

/// `start` counts from 1.
void loadBlock(FriendManager::Page list, int start, Done done);
void refreshRecommended(Done done);
void search(const std::string& nickname, std::function<void(const FriendRecord&)> found);

/// Tells the player why not.
bool mayApplyTo(const std::string& name, bool sameServer = true);
void applyTo(const std::string& name, Done done);
void answerApplication(const std::string& name, bool accept, Done done);
void removeFriend(const std::string& name, Done done);
void sendGift(const std::string& name, FriendManager::GiftAction type, Done done);

/// A toast whose text has a place for a nickname.
void tellAbout(TextName text, const std::string& nickname);

}  // namespace game::friends
