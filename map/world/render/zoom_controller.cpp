#include "map/world/render/zoom_controller.h"

#include <algorithm>

#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/touches.h"
#include "engine/scene/world.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/states/current_state.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

constexpr double DOUBLE_TAP = 0.2;      // seconds
constexpr float DOUBLE_TAP_REACH = 70;  // pixels
constexpr float SCROLL_ZOOM_SPEED = 4, PINCH_ZOOM_SPEED = 1.5f, WHEEL_ZOOM = 0.15f;

// A camera that is nearer looks more to the horizon.
struct View {
  float Height, Distance, Angle;
};
constexpr View NEAR{80, -115, 26}, USUAL{190, -185, 38}, FAR{330, -215, 52};

// It stays while the map is away.
struct MapZoom {
  float Amount = 0;  // from -1, near, to 1, far
};

bool IsAllowed() {
  return !(PopupManager::IsValid() && PopupManager::Instance().IsPopupOpen()) &&
         !RewardCollectController::Instance().IsCollecting() && !UIManager::IsPointerOverUiObject();
}

}  // namespace

void ZoomController::OnEnabled() {
  Engine::InterfaceInput& input = Engine::InterfaceInput::Of(GetWorld());
  _listeners.Add(input.PointerDown, this, &ZoomController::OnPress);
  _listeners.Add(input.PointerMoved, this, &ZoomController::OnMove);
  _listeners.Add(input.PointerUp, this, &ZoomController::OnRelease);
  _listeners.Add(input.PointerScrolled, [this](const Engine::PointerEvent& event) {
    if (!event.Under && IsAllowed()) ZoomBy(-WHEEL_ZOOM * event.ScrollDelta.Y);
  });
  Engine::Touches::Of(GetWorld()).AllowsMany = true;
  PerformZoom();
}

void ZoomController::OnDisabled() {
  _isZooming = false;
  // A creature's page has allowed them for itself before the map goes.
  const bool isPageOpen = GameStateController::IsValid() && IsAt(GameState::CharacterSheet);
  if (!isPageOpen) Engine::Touches::Of(GetWorld()).AllowsMany = false;
}

void ZoomController::PerformZoom() {
  const float zoom = GetWorld().Get<MapZoom>().Amount;
  const View& end = zoom < 0 ? NEAR : FAR;
  const float share = std::abs(zoom);
  const auto mix = [share](float from, float to) { return from + (to - from) * share; };
  Engine::SceneObject& eye = Owner();
  eye.LocalPosition = {eye.LocalPosition.X, mix(USUAL.Height, end.Height), mix(USUAL.Distance, end.Distance)};
  eye.LocalRotation = Engine::Quaternion::FromEuler(mix(USUAL.Angle, end.Angle), 0, 0);
}

void ZoomController::OnPress(const Engine::PointerEvent& event) {
  const bool isSecondTap = GetWorld().Clock.UnscaledTime() - _releasedAt <= DOUBLE_TAP &&
                           (event.Position - _releasedWhere).Length() <= DOUBLE_TAP_REACH;
  _isZooming = _releasedAt >= 0 && isSecondTap && IsAllowed();
  _lastHeight = event.Position.Y;
}

void ZoomController::OnMove(const Engine::PointerEvent& event) {
  if (!_isZooming) return;
  const float height = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize.Y;
  const float way = event.Position.Y - std::exchange(_lastHeight, event.Position.Y);
  if (IsAllowed()) ZoomBy(SCROLL_ZOOM_SPEED * way / height);
}

void ZoomController::ZoomBy(float amount) {
  float& zoom = GetWorld().Get<MapZoom>().Amount;
  zoom = std::clamp(zoom + amount, -1.0f, 1.0f);
  PerformZoom();
}

void ZoomController::OnFrame() {
  const std::vector<Engine::Touch> touches = Engine::Touches::Of(GetWorld()).All();
  if (touches.size() != 2 || !IsAllowed()) return;
  const Engine::Vector2 apart = touches[0].Position - touches[1].Position;
  const float before = (apart - (touches[0].Delta - touches[1].Delta)).Length();
  const float width = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize.X;
  if (before != apart.Length()) ZoomBy(PINCH_ZOOM_SPEED * (before - apart.Length()) / width);
}

void ZoomController::OnRelease(const Engine::PointerEvent& event) {
  _releasedAt = _isZooming || !IsAllowed() ? -1 : GetWorld().Clock.UnscaledTime();
  _releasedWhere = event.Position;
  _isZooming = false;
}

}  // namespace Zal
