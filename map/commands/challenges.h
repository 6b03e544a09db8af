// Paying for a challenge on the map: to begin it, and to go on after too many lost battles. Its progress is in PlayerSave
// before the events tell of it; they come in every case.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/map/challenge_messages.h"
#include "commands/map/geo_parameters.h"
#include "commands/player/type_amount.h"
#include "data/records/battles/pve_challenge_progression.h"

namespace Zal {

class BuyEnterChallenge_Dispatcher : public NetworkCommand<BuyEnterChallenge_Request> {
 public:
  explicit BuyEnterChallenge_Dispatcher(const CommandServices& services);

 protected:
  void Fill(BuyEnterChallenge_Request& request) override;
  void CommandCallBack(const Ptr<BuyEnterChallenge_Response>& response) override;
};

class BuyContinueChallenge_Dispatcher : public NetworkCommand<BuyContinueChallenge_Request> {
 public:
  explicit BuyContinueChallenge_Dispatcher(const CommandServices& services);

 protected:
  void Fill(BuyContinueChallenge_Request& request) override;
  void CommandCallBack(const Ptr<BuyContinueChallenge_Response>& response) override;
};

}  // namespace Zal
