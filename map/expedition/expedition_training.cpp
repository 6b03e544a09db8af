#include "map/expedition/expedition_training.h"

#include "analytics/hub/analytics_utilities.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/tutorials/expedition_steps.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/tap_pointer.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_popups.h"
#include "session/time/network_timer.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using Engine::Ptr;
using Engine::Ref;
using Engine::Routine;
using Manager = ExpeditionDroneManager;
using Overview = Ref<PopupExpeditionDroneOverview>;

namespace {

int32_t playing = 0;

// Also ends when the screen goes while a step waits.
struct PlayingMark {
  PlayingMark() { playing++; }
  ~PlayingMark() { playing--; }
  PlayingMark(const PlayingMark&) = delete;
  PlayingMark& operator=(const PlayingMark&) = delete;
};

std::string TrainingCreature() {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  return rules ? rules->TrainingCreature.Guid : "";
}

bool IsDroneOut() {
  return Manager::CalculateDroneReturnLeftTimeInSec(TrainingCreature()) != Manager::NO_DRONE;
}

Ref<PopupSendExpeditionDrone> SendPopup() {
  const auto popup = PopupManager::Instance().GetPopupById(PopupSendExpeditionDrone::POPUP_ID);
  return popup ? popup->Get<PopupSendExpeditionDrone>() : nullptr;
}

Ref<ExpeditionDroneSlot> TrainingSlot(const PopupExpeditionDroneOverview& overview) {
  for (const auto& slot : overview.ExpeditionDroneSlots()) {
    const auto& drone = slot->ExpeditionDroneRecord;
    if (drone && drone->CreatureId == TrainingCreature()) return slot;
  }
  return nullptr;
}

// --- The steps. Who has gone ahead isn't held back.

Overview FindOverview() { return Engine::World::Current().Find<PopupExpeditionDroneOverview>(); }

TapPointer::Arrow ArrowOf(const ExpeditionStep& step) {
  return step.CallToAction.IsEmpty() ? TapPointer::Arrow::Hidden : TapPointer::Arrow::Shown;
}

Routine WaitForPick(Ptr<ExpeditionStep> step) {
  const Overview overview = FindOverview();
  const auto card = [overview] { return overview->Picker().FindCard(TrainingCreature()); };
  co_await Engine::Until([card] { return IsDroneOut() || card(); });
  if (IsDroneOut()) co_return;
  const TapPointer pointer(*card(), ArrowOf(*step));
  co_await Engine::Until([] { return IsDroneOut() || SendPopup(); });
}

Routine PickCreature(Ptr<ClickExpeditionDroneTrainingDino> step) {
  co_await WaitForPick(step);
  co_await PlayTutorialStep(step->Afterwards);
}

// Who closes the popup is shown the creature again.
Routine SendDrone(Ptr<ClickSendExpeditionDrone> step) {
  while (!IsDroneOut()) {
    if (const auto popup = SendPopup()) {
      const TapPointer pointer(popup->ActionButton(), ArrowOf(*step));
      co_await Engine::Until([popup] { return IsDroneOut() || !popup; });
      co_await Engine::Until([] { return IsDroneOut() || !UIManager::Instance().IsInputsAllBlocked(); });
    } else {
      co_await WaitForPick(step);
    }
  }
  co_await PlayTutorialStep(step->Afterwards);
}

// The hint comes first, here and for the player's last tap.
Routine WaitForStart(Ptr<WaitTrainingEdSendSuccess> step) {
  co_await PlayTutorialStep(step->Afterwards);
  co_await Engine::Until(&IsDroneOut);
}

Routine WaitForReturn(Ptr<WaitTrainingEdToReturn> step) {
  {
    const InputBlock wait("First expedition coming back");
    co_await Engine::Until([] {
      return Manager::IsExpeditionDroneReadyToCollect(TrainingCreature()) || !IsDroneOut() ||
             !NetworkTimer::IsServerTimeAvailable();
    });
  }
  co_await PlayTutorialStep(step->Afterwards);
}

Routine Collect(Ptr<CollectExpeditionDrone> step) {
  if (const auto slot = TrainingSlot(*FindOverview())) {
    const TapPointer pointer(*slot, ArrowOf(*step));
    co_await PlayTutorialStep(step->Afterwards);
    co_await Engine::Until([] { return !IsDroneOut(); });
  }
}

// How far players get.
void Report(const char* timeline, size_t number, const std::string& name) {
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::ExpeditionDroneFtue,
      {{"step_timeline", timeline}, {"step_number", static_cast<int32_t>(number)}, {"step_name", name}},
      ServiceKind::AV2);
}

Routine PlayAll() {
  const PlayingMark mark;
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  Report("Start", 1, "feature_info_popup");
  size_t number = 1;
  for (const Ptr<TrackingStep>& step : rules->EdTrainingSteps) {
    if (++number <= rules->EdTrainingSteps.size()) Report("Update", number, step->TrackingKey);
    co_await PlayTutorialStep(step->Step);
  }
  Report("End", number, rules->EdTrainingSteps.back()->TrackingKey);
}

}  // namespace

void ExpeditionTraining::DefineSteps(Engine::World& world) {
  DefineTutorialStep<ClickExpeditionDroneTrainingDino>(world, &PickCreature);
  DefineTutorialStep<ClickSendExpeditionDrone>(world, &SendDrone);
  DefineTutorialStep<WaitTrainingEdSendSuccess>(world, &WaitForStart);
  DefineTutorialStep<WaitTrainingEdToReturn>(world, &WaitForReturn);
  DefineTutorialStep<CollectExpeditionDrone>(world, &Collect);
}

bool ExpeditionTraining::IsPlaying() { return playing > 0; }

void ExpeditionTraining::Play(PopupExpeditionDroneOverview& overview) {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  if (IsPlaying() || !rules || rules->EdTrainingSteps.empty() || TrainingCreature().empty()) return;
  overview.Start(PlayAll());
}

}  // namespace Zal
