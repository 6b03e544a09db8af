#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/store/advertisement_messages.h"
#include "data/records/store/ads_configuration.h"
#include "events/advertisement_events.h"
#include "events/incubator_events.h"
#include "features/rewards/collect.h"
#include "platform/ads/advertisements.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void TakeOver(const UpdateAdLimit_Response& answer) {
  Advertisements::Count(answer.AdPlacementName, answer.AdPlacementKey, answer.CurrentLimitCount);
  if (!answer.Incubators) return;
  PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList = *answer.Incubators;
  EventDelegate::FireIncubatorsUpdatedEvent();
}

// Whoever waits hears of each end, also without an answer.
void OnLimitUpdated(const Ptr<UpdateAdLimit_Response>& answer) {
  if (!HasSucceeded(answer)) return EventDelegate::FireUpdateAdLimitResponseEvent("", "", 0, false);
  TakeOver(*answer);
  EventDelegate::FireUpdateAdLimitResponseEvent(answer->AdPlacementName, answer->AdPlacementKey,
                                                answer->CurrentLimitCount, true);
}

void TakeOver(const FinishOfferwallTask_Response& answer) {
  Advertisements::Count(AdPlacementName::OFFERWALL, "", answer.TasksToday);
  Collect(answer);
}

}  // namespace

const Setup ADVERTISEMENTS([](Engine::World& world) {
  DefineCommand<UpdateAdLimit_Request>(world, &OnLimitUpdated);
  DefineCommand<FinishOfferwallTask_Request>(world, &TakeOver, {.WaitsForAnswer = true});
});

}  // namespace Zal
