#include "map/drone/isle/isle_drone_ui_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "ui/widgets/template_parts.h"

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

void IsleDroneUiController::Describe(Engine::Fields& fields) {
  DroneUiController::Describe(fields);
  fields("_objectives", _objectives);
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
}

void IsleDroneUiController::SetObjectives(const std::vector<DroneObjectiveResult>& objectives) {
  std::string lines;
  for (const DroneObjectiveResult& objective : objectives)
    lines += (lines.empty() ? "" : "\n") + TextOf(objective);
  _objectives->SetText(lines);
}

}  // namespace Zal
