// Tells players what they must not miss, whatever happens to their connection: each message is repeated until the client
// confirms it.
//
//   PushReliably(player, update);
#pragma once
#include "backend/framework/account.h"
#include "commands/social/notification_provider.h"

namespace Backend {

// In the order in which they are given. A player who isn't there gets them when he asks again within an hour. After that,
// a start of the game tells him all that counts.
void PushReliably(const Account& player, const OrvexNet::SfcServerEvent& event);
// What players want of one another rings on his device. When he isn't there, it waits for days, unless what it is about is
// over before.
struct Ringing {
  std::string About = "";
  bool WaitsForNextGame = false;  // although he is there, but perhaps not yet for long
};
void Ring(const Account& player, Zal::SocialNotification news, const Zal::DeviceNotice& notice,
          const Ringing& how = {});
void StopRinging(const Account& player, const std::string& about);
// What he hasn't confirmed of this command, or of all, is of no use any more.
void ForgetReliableMessages(const Account& player, std::string_view command = "");

}  // namespace Backend
