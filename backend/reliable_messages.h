// Tells players what they must not miss, whatever happens to their connection: each message is repeated until the client
// confirms it.
//
//   PushReliably(player, CommandIds::MATCH_UPDATE, update);
#pragma once
#include "backend/account.h"

namespace Backend {

// In the order in which they are given. A player who isn't there gets them when he asks again.
void PushReliably(const Account& player, const std::string& command, const OrvexNet::SfcServerEvent& event);
// What he hasn't confirmed is of no use any more.
void ForgetReliableMessages(const Account& player);

}  // namespace Backend
