// Brings a message of commands/social to a player who is there. Nobody else hears it later: for what must not be missed, see
// reliable_messages.h.
//
//   Notify(*other, FriendlyBattleRequest(...));
#pragma once
#include "backend/framework/account.h"
#include "commands/social/notification_provider.h"

namespace Backend {

template <class Message>
void Notify(const Account& player, const Message& message) {
  player.Push(Zal::SocialNotification::Of(message));
}

}  // namespace Backend
