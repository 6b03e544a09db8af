#include "map/drone/isle_drone_ui_controller.h"

#include <algorithm>

#include "ui/widgets/template_parts.h"
#include "ui/widgets/texts/text_plate.h"

namespace Zal {

void IsleDroneUiController::Describe(Engine::Fields& fields) {
  DroneUiController::Describe(fields);
  fields("_objectives", _objectives);
  fields("_huntResult", _huntResult);
}

void IsleDroneUiController::ArrangeTemplate() {
  DroneUiController::ArrangeTemplate();
  PutPart(_objectives->Owner(), {}, {900, 130});
  Engine::RectOf(*_objectives).SetAnchors({0.5f, 1}, {0.5f, 1});
  Engine::RectOf(*_objectives).SetAnchoredPosition({0, -330});
  _objectives->Alignment = Engine::TextAlignment::Centre;
  _objectives->FontSize = 38;
  _objectives->IsRaycastTarget = false;
  _objectives->SetText("");
  TextPlate::PutBehind(*_objectives);
  PutPart(_huntResult->Owner(), {0, 60}, {860, 620});
}

void IsleDroneUiController::SetObjectives(const std::vector<DroneObjectiveResult>& objectives) {
  _results = objectives;
  _objectives->SetText(IsleHuntResult::Describe(objectives));
}

// Only what the hunt is for is counted.
int32_t IsleDroneUiController::LeastRow() const {
  return std::ranges::any_of(_results, [](const DroneObjectiveResult& result) {
    return result.Objective->GetKind() == SpecialObjectiveKind::DroneConsecutiveDirectHits;
  });
}
bool IsleDroneUiController::CountsDna() const {
  return std::ranges::any_of(_results, [](const DroneObjectiveResult& result) {
    const SpecialObjectiveKind kind = result.Objective->GetKind();
    return kind == SpecialObjectiveKind::DroneCollectDna ||
           kind == SpecialObjectiveKind::DroneCollectDnaLimitedDarts;
  });
}

void IsleDroneUiController::ShowResult(int32_t /*dna*/, int32_t /*cap*/, bool /*countsHighScore*/) {
  EndHud();
  _objectives->SetText("");
  _huntResult->Show(_results);
}

}  // namespace Zal
