// Turns DNA that the player no longer needs into rewards.
#pragma once
#include "commands/collection/recycling_save.h"
#include "commands/creatures/creature.h"
#include "commands/framework/interface_manager.h"

namespace Zal {

// By species
using DnaInTank = std::unordered_map<std::string, int32_t>;

struct RecyclingCommandParameters {
  static constexpr const char* DNA_IN_TANK = "dnarec";  // DnaInTank
};

class RecyclingSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<RecyclingSave> Save;
  std::vector<TypeAmount> ModifiedResources;
};

// A success raises EventDelegate::RecyclingDone, and shows the rewards.
class Recycling_Response : public RecyclingSave_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  std::vector<Ptr<Creature>> Creatures;
};

class Recycling_Request : public CriticalRequest<Recycling_Response> {
 public:
  void Describe(Fields& fields) override;
  Zal::DnaInTank DnaInTank;
};

class Recycling_Dispatcher : public NetworkCommand<Recycling_Request> {
 public:
  explicit Recycling_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::RECYCLING, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(Recycling_Request& request) override;
  void CommandCallBack(const Ptr<Recycling_Response>& response) override;
};

// Ends with EventDelegate::RecyclingSaveRetrieved.
class GetRecyclingSave_Response : public RecyclingSave_Response {};
class GetRecyclingSave_Request : public SfcRequestFor<GetRecyclingSave_Response> {};

class GetRecyclingSave_Dispatcher : public NetworkCommand<GetRecyclingSave_Request> {
 public:
  explicit GetRecyclingSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_RECYCLING_SAVE) {}

 protected:
  void CommandCallBack(const Ptr<GetRecyclingSave_Response>& response) override;
};

// One more for today. A success raises EventDelegate::BuyExtraRecycling.
class BuyExtraRecycling_Response : public RecyclingSave_Response {};
class BuyExtraRecycling_Request : public CriticalRequest<BuyExtraRecycling_Response> {};

class BuyExtraRecycling_Dispatcher : public NetworkCommand<BuyExtraRecycling_Request> {
 public:
  explicit BuyExtraRecycling_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::BUY_EXTRA_RECYCLING, {.WaitsForAnswer = true}) {}

 protected:
  void CommandCallBack(const Ptr<BuyExtraRecycling_Response>& response) override;
};

// The player knows what recycling, or prestige, is.
class SetHasSeenRecyclingPopup_Response : public Command_Response_Results {};
class SetHasSeenRecyclingPopup_Request : public SfcRequestFor<SetHasSeenRecyclingPopup_Response> {};

class SetHasSeenRecyclingPopup_Dispatcher : public NetworkCommand<SetHasSeenRecyclingPopup_Request> {
 public:
  explicit SetHasSeenRecyclingPopup_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_HAS_SEEN_RECYCLING_POPUP) {}

 protected:
  void CommandCallBack(const Ptr<SetHasSeenRecyclingPopup_Response>& response) override;
};

class SetHasSeenPrestigePopup_Response : public Command_Response_Results {};
class SetHasSeenPrestigePopup_Request : public SfcRequestFor<SetHasSeenPrestigePopup_Response> {};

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
