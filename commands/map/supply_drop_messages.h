// Supply drops and other objects of the map: when each can be used again, and opening one.
#pragma once
#include "commands/framework/messages.h"
#include "commands/new_day/daily_limits.h"
#include "commands/rewards/reward.h"
#include "commands/rewards/reward_answer.h"
#include "data/records/battles/pve_challenge_progression.h"

namespace Zal {

// How often the player has used the objects of a live event.
struct MapObjectInteraction : Engine::Object {
  void Describe(Fields& fields) override;
  std::string Id;  // the event's tracking id
  int32_t Amount = 0;
};

// What the device remembers of a supply drop until the game is started again.
struct SupplyDropTempData {
  bool ExtraSpin = false;           // he is offered a video, to open it once more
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

class GetSupplyDrop_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<MapObjectTimeSave>> MapObjectTimer;
  std::vector<Ptr<MapObjectInteraction>> MapObjectInteractions;
};
class GetSupplyDrop_Request : public SfcRequestFor<GetSupplyDrop_Response> {};

class CollectSupplyDrop_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  Ptr<MapObjectTimeSave> ClickedSupplyDrop;
  std::optional<Zal::DailyLimitsSave> DailyLimitsSave;
  Ptr<MapObjectInteraction> Interaction;
  std::string RewardHistory;
};
class CollectSupplyDrop_Request
    : public OperationRequest<CollectSupplyDrop_Response, CriticalRequest<CollectSupplyDrop_Response>> {
 public:
  void Describe(Fields& fields) override;
  int64_t TimerId = 0;
  std::string ConfigurationId;  // the supply-drop feature's
  std::string DistanceState;
  std::optional<std::string> EventTrackingId;
  std::optional<std::string> InteractionCapFeatureId;
};

class ResetCooldownSupplyDrop_Response : public Command_Response_Results {};
class ResetCooldownSupplyDrop_Request : public CriticalRequest<ResetCooldownSupplyDrop_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t TimerId = 0;
};

}  // namespace Zal
