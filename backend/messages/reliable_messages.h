// What players want of one another rings on the device of who is away, and waits for him. What Account::Push says is told again
// here, until the client confirms it: to who asks within an hour. After that, a start of the game tells him all that counts.
#pragma once
#include "backend/framework/account.h"
#include "commands/social/notification_provider.h"

namespace Backend {

// When he isn't there, it waits for days, unless what it is about is over before.
struct Ringing {
  std::string About = "";
  // Until his game next asks for messages, also when he is there: it may have just begun.
  bool WaitsUntilAsked = false;
};
void Ring(const Account& player, Zal::SocialNotification news, const Zal::DeviceNotice& notice,
          const Ringing& how = {});
void StopRinging(const Account& player, const std::string& about);
// What he hasn't confirmed of this command, or of all, is of no use any more.
void ForgetReliableMessages(const Account& player, std::string_view command = "");
// Or about this (Delivery).
void ForgetMessagesAbout(const Account& player, const std::string& about);

}  // namespace Backend
