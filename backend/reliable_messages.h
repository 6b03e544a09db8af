// Tells players what they must not miss, whatever happens to their connection: each message is repeated until the client
// confirms it.
//
//   PushReliably(player, CommandIds::MATCH_UPDATE, update);
#pragma once
#include "backend/account.h"

namespace Backend {

// In the order in which they are given. A player who isn't there gets them when he asks again within an hour. After that,
// a start of the game tells him all that counts.
void PushReliably(const Account& player, const std::string& command, const OrvexNet::SfcServerEvent& event);
// What he hasn't confirmed of this command, or of all, is of no use any more.
void ForgetReliableMessages(const Account& player, std::string_view command = "");

}  // namespace Backend
