#include "creatures/sheet/lab/lab_camera.h"

#include <cmath>

#include "core/tween/animate.h"
#include "creatures/sheet/lab/dna_conversion_flow.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/family_static_data.h"
#include "engine/interface/automatic_layout.h"
#include "engine/interface/interface_system.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"

namespace Zal {

namespace {

constexpr float DISTANCE = 7.9f, VIEW = 40, HEIGHT_OF_MIDDLE = 0.95f;
constexpr float MIDDLE_FROM_TOP = 505;  // on the screen, below the top bar

}  // namespace

void LabCamera::Describe(Engine::Fields& fields) {
  fields("_camera", _camera, Engine::OnSameObject{});
  fields("Elevation", Elevation);
  fields("TakesPartInFusion", TakesPartInFusion);
}

void LabCamera::ArrangeTemplate() {
  Owner().Tag = Engine::Camera::MAIN_TAG;
  _camera->FieldOfView = VIEW;
}

std::optional<AssetIdentifier> LabCamera::For(const CreatureStaticData& species) {
  const Ptr<FamilyCharacterSheetData> family = species.Family()->CharacterSheet();
  return (species.IsHybrid() ? family->FusionCamera : family->CharacterSheetCamera).GetNoWarning();
}

void LabCamera::OnEnabled() {
  Aim(1);
  if (!TakesPartInFusion) return;
  _listeners.Add(EventDelegate::StartFusionCamera, [this](const Ptr<Parameters>& parameters) {
    StopRoutines();
    Start(WatchFusion(parameters->getParam(FusionParameters::IS_SUCCEEDED, true)));
  });
}

void LabCamera::Aim(float share) {
  constexpr float DEGREE = 3.14159265f / 180;
  const float height = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize.Y;
  const float place = 1 - Engine::TOP_BAR_SHARE - MIDDLE_FROM_TOP / height;
  const float above = std::atan((2 * place - 1) * std::tan(VIEW / 2 * DEGREE)) / DEGREE;
  const float distance = DISTANCE * share;
  Owner().LocalPosition = {0, HEIGHT_OF_MIDDLE + distance * std::sin(Elevation * DEGREE),
                           -distance * std::cos(Elevation * DEGREE)};
  Owner().LocalRotation = Engine::Quaternion::FromEuler(Elevation + above, 0, 0);
}

// Nearer while everybody waits, and back with what bursts out.
Engine::Routine LabCamera::WatchFusion(bool isSucceeded) {
  constexpr float NEAREST = 0.8f, TIME_TO_RETURN = 0.45f;
  const std::function<void(float)> come = [this](float progress) { Aim(1 - (1 - NEAREST) * progress); };
  co_await Animate(DnaConversionFlow::SUSPENSE_TIME, Easing::QuadEaseInOut, come);
  const std::function<void(float)> go = [this](float progress) { Aim(NEAREST + (1 - NEAREST) * progress); };
  co_await Animate(isSucceeded ? TIME_TO_RETURN : 2 * TIME_TO_RETURN, Easing::QuadEaseInOut, go);
}

}  // namespace Zal
