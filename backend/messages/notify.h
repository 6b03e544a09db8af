// Brings a message of commands/social/ to a player. What must wait for days rings: see reliable_messages.h.
//
//   Notify(*other, news);  // such as a FriendlyBattleRequest
#pragma once
#include "backend/framework/outbox.h"
#include "commands/social/notification_provider.h"

namespace Backend {

template <class Message>
void Notify(const Account& player, const Message& message, const Delivery& delivery = {}) {
  Push(player, Zal::SocialNotification::Of(message), delivery);
}

}  // namespace Backend
