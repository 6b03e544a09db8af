// Turns DNA that the player no longer needs into rewards.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/interface_manager.h"
#include "commands/recycling/recycling_messages.h"
#include "commands/recycling/recycling_save.h"

namespace Zal {

struct RecyclingCommandParameters {
  static constexpr const char* DNA_IN_TANK = "dnarec";  // DnaInTank
};

class Recycling_Dispatcher : public NetworkCommand<Recycling_Request> {
 public:
  explicit Recycling_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::RECYCLING, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(Recycling_Request& request) override;
  void CommandCallBack(const Ptr<Recycling_Response>& response) override;
};

class GetRecyclingSave_Dispatcher : public NetworkCommand<GetRecyclingSave_Request> {
 public:
  explicit GetRecyclingSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_RECYCLING_SAVE) {}

 protected:
  void CommandCallBack(const Ptr<GetRecyclingSave_Response>& response) override;
};

class BuyExtraRecycling_Dispatcher : public NetworkCommand<BuyExtraRecycling_Request> {
 public:
  explicit BuyExtraRecycling_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::BUY_EXTRA_RECYCLING, {.WaitsForAnswer = true}) {}

 protected:
  void CommandCallBack(const Ptr<BuyExtraRecycling_Response>& response) override;
};

class SetHasSeenRecyclingPopup_Dispatcher : public NetworkCommand<SetHasSeenRecyclingPopup_Request> {
 public:
  explicit SetHasSeenRecyclingPopup_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_HAS_SEEN_RECYCLING_POPUP) {}

 protected:
  void CommandCallBack(const Ptr<SetHasSeenRecyclingPopup_Response>& response) override;
};

class SetHasSeenPrestigePopup_Dispatcher : public NetworkCommand<SetHasSeenPrestigePopup_Request> {
 public:
  explicit SetHasSeenPrestigePopup_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_HAS_SEEN_PRESTIGE_POPUP) {}

 protected:
  void CommandCallBack(const Ptr<SetHasSeenPrestigePopup_Response>& response) override;
};

class RecyclingInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit RecyclingInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
