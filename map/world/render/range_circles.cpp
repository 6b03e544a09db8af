#include "map/world/render/range_circles.h"

#include <cmath>
#include <numbers>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/drone_configuration.h"
#include "data/records/map/radar_setting.h"
#include "engine/device/device.h"
#include "engine/interface/image.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/scene/world.h"
#include "events/map_events.h"
#include "events/settings_events.h"
#include "events/store_events.h"
#include "map/popups/focus_popup.h"
#include "map/world/gps/gps_less_manager.h"

namespace Zal {

using Engine::Colour;
using Engine::Hex;
using Engine::Vector3;

namespace {

constexpr float COMPASS_SPEED = 3;  // a part of the way, each second
constexpr float LABEL_SCALE = 0.11f;

float DroneRangeOf(const DroneConfigurationManager& drones) {
  const auto& drone = RunningGame::Current().HasActiveSubscription() ? drones.VipDroneConfiguration
                                                                     : drones.DefaultDroneConfiguration;
  return drone && drone->BatteryData ? drone->BatteryData->MaxDistanceToEnter : 0;
}

}  // namespace

void RangeCircles::AddCircle(Engine::MeshBuilder& builder, float radius, const Colour& colour, int pieces,
                             float width) {
  const auto corner = [](int piece, float distance) {
    const float angle = 2 * std::numbers::pi_v<float> * float(piece) / PIECES;
    return Vector3(std::sin(angle) * distance, 1, std::cos(angle) * distance);
  };
  for (int i = -pieces / 2; i < (pieces + 1) / 2; i++) {
    builder.AddPlate(
        {corner(i, radius - width), corner(i, radius), corner(i + 1, radius), corner(i + 1, radius - width)},
        colour);
  }
}

void RangeLabel::ArrangeTemplate() {
  Canvas->SetMode(Engine::RenderMode::World);
  Engine::RectOf(*this).SetSize({430, 76});
  auto& plate = Owner().Add<Engine::GradientImage>();  // the ground may be as bright as the text
  constexpr Colour DARK = Hex(0x0B182B, 0.6f);
  plate.Corners = {DARK, DARK, DARK, DARK};
  plate.IsRaycastTarget = false;
  Engine::RectOf(*Text).Stretch();
  Text->Alignment = Engine::TextAlignment::Centre;
  Text->FontSize = 52;
  Text->IsRaycastTarget = false;
  Owner().LocalScale = Vector3(1, 1, 1) * LABEL_SCALE;
}

void RangeCircles::Describe(Engine::Fields& fields) {
  fields("_shortRange", _shortRange);
  fields("_radarRange", _radarRange);
  fields("_compassArc", _compassArc);
  fields("_label", _label);
}

void RangeCircles::ArrangeTemplate() {
  for (const auto& circle : {_shortRange, _radarRange, _compassArc})
    circle->Shadows = Engine::ShadowCasting::Off;
}

void RangeCircles::OnCreated() {
  _hud.Watch([this] { _label->Owner().SetActive(_hud.IsShown()); });
}

void RangeCircles::OnEnabled() {
  _listeners.Add(EventDelegate::SubscriptionStatusCheckDone, [this](bool) { SetRangeVisual(); });
  _listeners.Add(EventDelegate::MapCreatedEvent, this, &RangeCircles::SetRangeVisual);
  _listeners.Add(EventDelegate::ToggleMetricSystemEvent, this, &RangeCircles::SetRangeText);
  SetRangeVisual();
}

// Without GPS, they are grey: the player can't walk.
void RangeCircles::SetRangeVisual() {
  const AuthoredData& data = DataManager::Instance().Data;
  const auto settings = data.RadarSettings.Get();
  const auto drones = data.DroneConfigurationManager.Get();
  if (!settings || !drones) return;
  const bool isGpsLess = GpsLessManager::IsGpsLessModeActive();
  const Colour colour = isGpsLess ? Hex(0xB8C4CE) : Hex(0x5FD0FF);
  const float reach = settings->MapObjectShortRangeMaxDistance;
  Engine::MeshBuilder near, far, arc;
  near.AddDisc({0, 1, 0}, reach, colour.WithAlpha(0.05f), colour.WithAlpha(0.38f), 48);
  _shortRange->Mesh = near.Build("Short range");
  AddCircle(arc, reach + 6, Hex(0xFFFFFF, 0.85f), PIECES / 6, 4);
  _compassArc->Mesh = arc.Build("Compass arc");
  _droneRange = DroneRangeOf(*drones);
  AddCircle(far, _droneRange, colour.WithAlpha(0.55f));
  _radarRange->Mesh = far.Build("Radar range");
  SetRangeText();
}

void RangeCircles::SetRangeText() {
  const std::string reach = FocusPopup::TextOfDistance(static_cast<int32_t>(_droneRange));
  _label->Text->SetText(Localize("IDS_MAP_DRONE_REACH", {reach}));
}

void RangeCircles::TurnCompass() {
  const float heading = GetWorld().Get<Engine::Device>().Compass.TrueHeading;
  const Engine::Quaternion wanted = Engine::Quaternion::FromEuler(0, heading, 0);
  const Vector3 now = _compassArc->Owner().Forward(), ahead = wanted * Vector3(0, 0, 1);
  const Vector3 next = now + (ahead - now) * std::min(1.0f, GetWorld().Clock.Delta() * COMPASS_SPEED);
  _compassArc->Owner().SetRotation(next.Length() < 0.1f ? wanted : Engine::Quaternion::LookRotation(next));
}

// The label is seen on the far side of the circle, at the right, where it covers few creatures and no open menu covers it,
// and is readable from wherever the map is seen. It hangs halfway there, or houses would hide it.
void RangeCircles::OnLateFrame() {
  TurnCompass();
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera) return;
  Vector3 ahead = camera->Owner().Forward();
  ahead.Y = 0;
  constexpr float HALFWAY = 0.5f, TO_THE_RIGHT = 13;  // degrees
  const Vector3 eye = camera->Owner().Position();
  const Vector3 way = Engine::Quaternion::FromEuler(0, TO_THE_RIGHT, 0) * ahead.Normalised();
  const Vector3 place = Owner().Position() + way * _droneRange + Vector3(0, 4, 0);
  _label->Owner().SetPosition(eye + (place - eye) * HALFWAY);
  _label->Owner().LocalScale = Vector3(1, 1, 1) * (LABEL_SCALE * HALFWAY);
  _label->Owner().SetRotation(camera->Owner().Rotation());
}

}  // namespace Zal
