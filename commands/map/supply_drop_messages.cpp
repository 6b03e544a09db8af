#include "commands/map/supply_drop_messages.h"

#include "commands/framework/command_ids.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

const SfcCommand<GetSupplyDrop_Request> GET_SUPPLY_DROPS(CommandIds::GEO_GET_SUPPLY_DROP);
const SfcCommand<CollectSupplyDrop_Request> COLLECT(CommandIds::SUPPLY_DROP_COLLECT,
                                                    {.Critical = CriticalLevel::Low});
const SfcCommand<ResetCooldownSupplyDrop_Request> RESET_COOLDOWN(CommandIds::RESET_SUPPLY_DROP_COOLDOWN,
                                                                 {.Critical = CriticalLevel::Low});

}  // namespace

// --- What is known of the objects

void MapObjectInteraction::Describe(Fields& fields) {
  fields("id", Id);
  fields("a", Amount);
}

int32_t MapObjectSave::InteractionsWith(const std::string& eventId) const {
  const auto found = Interactions.find(eventId);
  return found == Interactions.end() || !found->second ? 0 : found->second->Amount;
}

Ptr<MapObjectTimeSave> MapObjectSave::TimerOf(int64_t id) {
  Ptr<MapObjectTimeSave>& timer = PlayerSave::Instance().MapObjectTimeSaves[id];
  if (!timer) {
    timer = New<MapObjectTimeSave>();
    timer->Id = id;
  }
  return timer;
}

void GetSupplyDrop_Response::Describe(Fields& fields) {
  fields("mot", MapObjectTimer, Optional{});
  fields("moi", MapObjectInteractions, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Opening one

void CollectSupplyDrop_Response::Describe(Fields& fields) {
  fields("mot", ClickedSupplyDrop, Optional{});
  fields("dailyl", DailyLimitsSave, Optional{});
  fields("moi", Interaction, Optional{});
  fields("rhist", RewardHistory, Optional{});
  Reward_Response::Describe(fields);
}

void CollectSupplyDrop_Request::Describe(Fields& fields) {
  fields("tid", TimerId);
  fields("con", ConfigurationId);
  fields("dst", DistanceState);
  fields("etid", EventTrackingId, Optional{});
  fields("icfid", InteractionCapFeatureId, Optional{});
  OperationRequest::Describe(fields);
}

// --- Once more

void ResetCooldownSupplyDrop_Request::Describe(Fields& fields) {
  fields("tid", TimerId);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
