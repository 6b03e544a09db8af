// What a login asks of those who know the law (platform/consent), and of the analytics. Reached as
// world.Get<LoginGates>(), and filled by their setup.
#pragma once
#include <functional>

#include "net/auth/bootstrap.h"

namespace Zal {

struct LoginGates {
  // Each login has one of its own, which asks the player what the login needs to know.
  std::function<Engine::Ptr<OrvexNet::IBootstrapListener>()> MakeListener;
  // Whether the player, who is logged in, still has to tell his age.
  std::function<bool()> IsAgeMissing;
  // Asks for it, and calls back once when he has told it and agreed to the terms.
  std::function<void(std::function<void()> whenDone)> AskForAge;
  // The next player tells his own. Who is only away finds his again when he comes back.
  enum class PlayerIs { Away, Gone };
  std::function<void(PlayerIs)> ForgetAge;
  // Whether somebody younger plays at the account of another player.
  std::function<bool()> IsAtOthersAccount;
  // By which events and the server's own records can be compared.
  std::function<std::optional<Orvex::Guid>()> AnalyticsSession;
  // Adds the names that services outside the game gave to the device.
  std::function<void(OrvexNet::LoginThirdPartyIdentifiers&)> AddIdentifiers;
};

}  // namespace Zal
