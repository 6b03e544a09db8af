// Supply drops and other objects of the map: when each can be used again, and opening one. What the server tells of
// them is in PlayerSave before the events tell of it.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/map/daily_limits.h"
#include "commands/map/geo_parameters.h"
#include "commands/player/type_amount.h"
#include "commands/rewards/reward.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "session/game_state.h"

namespace Zal {

// How often the player has used the objects of a live event.
struct MapObjectInteraction : Engine::Object {
  void Describe(Fields& fields) override;
  std::string Id;  // the event's tracking id
  int32_t Amount = 0;
};

// What the device remembers of a supply drop until the game is started again.
struct SupplyDropTempData {
  bool ExtraSpin = false;           // the player may open it once more
  int64_t PreviousCollectTime = 0;  // in seconds; before the latest opening
};

// PlayerSave::Instance().Get<MapObjectSave>(). PlayerSave has the objects' timers by itself.
struct MapObjectSave {
  std::unordered_map<std::string, Ptr<MapObjectInteraction>> Interactions;  // by event
  std::unordered_map<int64_t, SupplyDropTempData> SupplyDrops;              // by timer

  int32_t InteractionsWith(const std::string& eventId) const;
  // The record of an object that wasn't used yet is a new one.
  static Ptr<MapObjectTimeSave> TimerOf(int64_t id);
};

// Ends with EventDelegate::SupplyDropRetrieved.
class GetSupplyDrop_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<MapObjectTimeSave>> MapObjectTimer;
  std::vector<Ptr<MapObjectInteraction>> MapObjectInteractions;
};
class GetSupplyDrop_Request : public SfcRequestFor<GetSupplyDrop_Response> {};

class GetSupplyDrop_Dispatcher : public NetworkCommand<GetSupplyDrop_Request> {
 public:
  explicit GetSupplyDrop_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GEO_GET_SUPPLY_DROP) {}

 protected:
  void CommandCallBack(const Ptr<GetSupplyDrop_Response>& response) override;
};

// Calls the argument CALLBACK, an OnSupplyDropCollected, and ends with EventDelegate::SupplyDropCollected. The rewards
// wait until RewardCollectController shows them.
using OnSupplyDropCollected = std::function<void(bool isCollected, const Reward::Rewards& rewards)>;

class CollectSupplyDrop_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Modified_Resources;
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  Ptr<MapObjectTimeSave> ClickedSupplyDrop;
  std::optional<Zal::DailyLimitsSave> DailyLimitsSave;
  Ptr<MapObjectInteraction> Interaction;
  std::string MissedRewardId;
  std::string RewardHistory;
};
class CollectSupplyDrop_Request : public CriticalRequest<CollectSupplyDrop_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t TimerId = 0;
  std::string ConfigurationId;  // the supply-drop feature's
  std::string DistanceState;
  std::optional<std::string> EventTrackingId;
  std::optional<std::string> InteractionCapFeatureId;
  int64_t OperationUID = 0;
};

class CollectSupplyDrop_Dispatcher : public NetworkCommand<CollectSupplyDrop_Request> {
 public:
  explicit CollectSupplyDrop_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SUPPLY_DROP_COLLECT,
                       {.WaitsForAnswer = true,
                        .Repeated = RepeatedAnswers::HandleAfterStartUp,
                        .RepeatedInState = GameState::MainMenu}) {}

 protected:
  void Fill(CollectSupplyDrop_Request& request) override;
  void CommandCallBack(const Ptr<CollectSupplyDrop_Response>& response) override;

 private:
  Reward::Rewards Take(const CollectSupplyDrop_Response& response) const;
};

// A success raises EventDelegate::ResetSupplyDropCooldown.
class ResetCooldownSupplyDrop_Response : public Command_Response_Results {};
class ResetCooldownSupplyDrop_Request : public CriticalRequest<ResetCooldownSupplyDrop_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t TimerId = 0;
};

class ResetCooldownSupplyDrop_Dispatcher : public NetworkCommand<ResetCooldownSupplyDrop_Request> {
 public:
  explicit ResetCooldownSupplyDrop_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::RESET_SUPPLY_DROP_COOLDOWN) {}

 protected:
  void Fill(ResetCooldownSupplyDrop_Request& request) override;
  void CommandCallBack(const Ptr<ResetCooldownSupplyDrop_Response>& response) override;
};

}  // namespace Zal
