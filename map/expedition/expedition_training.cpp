#include "map/expedition/expedition_training.h"

#include <cmath>

#include "analytics/hub/analytics_utilities.h"
#include "core/logging/log_wrapper.h"
#include "creatures/cards/card_parts.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/expedition_drone_config.h"
#include "data/records/tutorials/expedition_steps.h"
#include "engine/scene/routine.h"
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

// An arrow that bobs over what the player is to tap.
class ExpeditionPointer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_arrow", _arrow); }
  void ArrangeTemplate() override {
    PlacePart(*_arrow, {0, 0, SIZE, SIZE});
    StyleLabel(*_arrow, 90, Engine::TextAlignment::Centre);
    _arrow->SetText("▼");
    _arrow->Colour = Engine::Hex(0xFFC83D);
  }
  void PointAt(const Engine::Component& target) {
    const Engine::RectTransform& rectangle = Engine::RectOf(target);
    // On a card it hides nothing; the label of a button must stay free.
    const bool isCard = rectangle.Height() > 2 * SIZE;
    PlacePart(*this, {(rectangle.Width() - SIZE) / 2, rectangle.Height() - (isCard ? SIZE : 0.2f * SIZE),
                      SIZE, SIZE});
  }

 private:
  static constexpr float SIZE = 110;
  void OnFrame() override {
    _time += GetWorld().Clock.UnscaledDelta();
    Engine::RectOf(*_arrow).SetAnchoredPosition({0, 14 * std::sin(_time * 6)});
  }

  Ref<Engine::Text> _arrow;
  float _time = 0;
};

// Goes with its target, or when it is no longer needed.
class Pointer {
 public:
  Pointer(const ExpeditionStep& step, const Engine::Component& target) {
    if (step.CallToAction.IsEmpty()) return;
    _pointer = Engine::Instantiate(Engine::Template<ExpeditionPointer>(), &target.Owner());
    _pointer->PointAt(target);
  }
  ~Pointer() {
    if (_pointer) _pointer->GetWorld().Destroy(_pointer->Owner());
  }
  Pointer(const Pointer&) = delete;
  Pointer& operator=(const Pointer&) = delete;

 private:
  Ref<ExpeditionPointer> _pointer;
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

Routine PickCreature(Ptr<ExpeditionStep> step, Overview overview) {
  const auto card = [overview] { return overview->Picker().FindCard(TrainingCreature()); };
  const auto isShown = [card] { return IsDroneOut() || card(); };
  co_await Engine::Until(isShown);
  if (IsDroneOut()) co_return;
  const Pointer pointer(*step, *card());
  co_await Engine::Until([] { return IsDroneOut() || SendPopup(); });
}

// Who closes the popup is shown the creature again.
Routine SendDrone(Ptr<ExpeditionStep> step, Overview overview) {
  while (!IsDroneOut()) {
    if (const auto popup = SendPopup()) {
      const Pointer pointer(*step, popup->ActionButton());
      const auto isDone = [popup] { return IsDroneOut() || !popup; };
      co_await Engine::Until(isDone);
      co_await Engine::Until([] { return IsDroneOut() || !UIManager::Instance().IsInputsAllBlocked(); });
    } else {
      co_await PickCreature(step, overview);
    }
  }
}

Routine WaitForReturn() {
  const InputBlock wait("First expedition coming back");
  co_await Engine::Until([] {
    return Manager::IsExpeditionDroneReadyToCollect(TrainingCreature()) || !IsDroneOut() ||
           !NetworkTimer::IsServerTimeAvailable();
  });
}

Routine Collect(Ptr<ExpeditionStep> step, Overview overview) {
  const auto slot = TrainingSlot(*overview);
  if (!slot) co_return;
  const Pointer pointer(*step, *slot);
  co_await Engine::Until([] { return !IsDroneOut(); });
}

Routine PlayStep(Ptr<FTUEStep> step, Overview overview) {
  const auto own = step.As<ExpeditionStep>();
  if (!own) {
    LogWrapper::LogError("The training of expeditions has a step that it can't play.");
    co_return;
  }
  if (own.As<ClickExpeditionDroneTrainingDino>()) {
    co_await PickCreature(own, overview);
  } else if (own.As<ClickSendExpeditionDrone>()) {
    co_await SendDrone(own, overview);
  } else if (own.As<WaitTrainingEdSendSuccess>()) {
    co_await Engine::Until(&IsDroneOut);
  } else if (own.As<WaitTrainingEdToReturn>()) {
    co_await WaitForReturn();
  } else {
    co_await Collect(own, overview);
  }
  if (const Ptr<FTUEStep> next = own->Afterwards.GetNoWarning()) co_await PlayStep(next, overview);
}

// How far players get.
void Report(const char* timeline, size_t number, const std::string& name) {
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::ExpeditionDroneFtue,
      {{"step_timeline", timeline}, {"step_number", static_cast<int32_t>(number)}, {"step_name", name}},
      ServiceKind::AV2);
}

Routine PlayAll(Overview overview) {
  const PlayingMark mark;
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  Report("Start", 1, "feature_info_popup");
  size_t number = 1;
  for (const Ptr<TrackingStep>& step : rules->EdTrainingSteps) {
    if (++number <= rules->EdTrainingSteps.size()) Report("Update", number, step->TrackingKey);
    const Ptr<FTUEStep> next = step->Step.Get();
    if (next) co_await PlayStep(next, overview);
  }
  Report("End", number, rules->EdTrainingSteps.back()->TrackingKey);
}

}  // namespace

bool ExpeditionTraining::IsPlaying() { return playing > 0; }

void ExpeditionTraining::Play(PopupExpeditionDroneOverview& overview) {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  if (IsPlaying() || !rules || rules->EdTrainingSteps.empty() || TrainingCreature().empty()) return;
  overview.Start(PlayAll(overview));
}

}  // namespace Zal
