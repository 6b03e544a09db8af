#include "map/drone/isle_hunt_result.h"

#include <algorithm>

#include "base/values/text.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/drone_events.h"
#include "map/drone/result_look.h"

namespace Zal {

namespace {

std::string TextOf(const DroneObjectiveResult& objective) {
  std::string text =
      Orvex::Format("{0}  {1}/{2}", objective.Objective->GetDynamicDescription(),
                    std::min(objective.Value, objective.RequiredAmount), objective.RequiredAmount);
  if (objective.RemainingDarts >= 0) text += Orvex::Format("  <sprite=19>{0}", objective.RemainingDarts);
  if (!objective.Success) return text;
  return Orvex::Format("<color={0}>{1}</color>", *objective.Success ? "#8DE36B" : "#FF7A6B", text);
}

}  // namespace

std::string IsleHuntResult::Describe(const std::vector<DroneObjectiveResult>& objectives) {
  std::string lines;
  for (const DroneObjectiveResult& objective : objectives)
    lines += (lines.empty() ? "" : "\n") + TextOf(objective);
  return lines;
}

void IsleHuntResult::Describe(Engine::Fields& fields) {
  fields("_title", _title);
  fields("_objectives", _objectives);
  fields("_retryButton", _retryButton);
  fields("_continueButton", _continueButton);
}

void IsleHuntResult::ArrangeTemplate() {
  PutOnPanel(*this, *_title, {860, 620});
  PutPart(_objectives->Owner(), {0, 40}, {800, 200});
  PutPart(_retryButton->Owner(), {-205, -210}, {380, 120});
  PutPart(_continueButton->Owner(), {205, -210}, {380, 120});
  _objectives->Alignment = Engine::TextAlignment::Centre;
  _objectives->FontSize = 40;
  Owner().SetActive(false);
}

void IsleHuntResult::OnEnabled() {
  _open = OpenPanel(nullptr, [] { EventDelegate::OnResultAnimationCompleted(); });
  _listeners.Add(_continueButton->Clicked, [] { EventDelegate::OnResultAnimationCompleted(); });
  _listeners.Add(_retryButton->Clicked, [this] {
    _isRetrying = true;
    EventDelegate::OnResultAnimationCompleted();
  });
}

// What is undecided at the end isn't met.
void IsleHuntResult::Show(const std::vector<DroneObjectiveResult>& objectives) {
  std::vector<DroneObjectiveResult> decided = objectives;
  for (DroneObjectiveResult& objective : decided) objective.Success = objective.Success.value_or(false);
  const bool isWon = std::ranges::all_of(decided, [](const auto& objective) { return *objective.Success; });
  AudioManager::Instance().PlayAudioEventOneOff(
      MakeScreenSound(isWon ? "Sfx_Drone_Victory" : "Sfx_Drone_Lost"));
  _title->SetText(Localize(isWon ? "IDS_HUNT_WON" : "IDS_HUNT_LOST"));
  _objectives->SetText(Describe(decided));
  SetLabel(*_retryButton, Localize("IDS_RETRY"));
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  _retryButton->Owner().SetActive(!isWon);
  if (isWon) Engine::RectOf(*_continueButton).SetAnchoredPosition({0, -210});
  Owner().SetActive(true);
}

}  // namespace Zal
