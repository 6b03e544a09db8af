#include "ui/widgets/layout/followers.h"

namespace Zal {

using Engine::Vector3;

// --- A camera

void ScrollOverUi::Describe(Engine::Fields& fields) {
  fields("_scrollRect", _scrollRect, Engine::LeftEmpty{});
  fields("_camera", _camera, Engine::LeftEmpty{});
  fields("_enableYLimits", EnableYLimits);
  fields("_yMin", YMin);
  fields("_yMax", YMax);
}

void ScrollOverUi::SetScrollRect(const Engine::Ref<Engine::ScrollView>& view) {
  _scrollRect = view;
  if (!IsActiveAndEnabled()) return;
  SetEnabled(false);
  SetEnabled(true);
}

void ScrollOverUi::OnEnabled() {
  if (!_scrollRect) return;
  _listeners.Add(_scrollRect->Changed, [this](Engine::Vector2) { UpdatePosition(); });
  UpdatePosition();
}

void ScrollOverUi::UpdatePosition() {
  if (!_camera || !_scrollRect) return;
  float height = YMin + (YMax - YMin) * _scrollRect->VerticalPosition();
  if (EnableYLimits) height = Engine::Clamp(height, std::min(YMin, YMax), std::max(YMin, YMax));
  const Vector3 place = _camera->Owner().Position();
  _camera->Owner().SetPosition({place.X, height, place.Z});
}

// --- Scroll views

void ScrollRectMovementSetter::Describe(Engine::Fields& fields) {
  fields("_scrollRect", _scrollRect, Engine::OnSameObject{});
}

// The layout has its say first.
Engine::Routine ScrollRectMovementSetter::Set() {
  co_await Engine::EndOfFrame();
  if (!_scrollRect->Content) co_return;
  const bool isShort = _scrollRect->Viewport().Height() > _scrollRect->Content->Height();
  _scrollRect->MovementType = isShort ? Engine::MovementType::Clamped : Engine::MovementType::Elastic;
}

void ScrollerButtonActivator::Describe(Engine::Fields& fields) {
  fields("_button", Button, Engine::LeftEmpty{});
  fields("_scrollRect", ScrollRect, Engine::LeftEmpty{});
  fields("_scrollrectPosition", ScrollRectPosition);
}

void ScrollerButtonActivator::OnFirstFrame() {
  Button->SetInteractable(false);
  _listeners.Add(ScrollRect->Changed, [this](Engine::Vector2 position) {
    if (position.Y <= ScrollRectPosition) Button->SetInteractable(true);
  });
}

// --- Rectangles

void FollowRectTransform::OnLateFrame() {
  if (!_followed) return;
  const Vector3 place = _followed->Owner().Position();
  if (std::exchange(_lastPosition, place) == place) return;
  const Vector3 own = Owner().Position();
  Owner().SetPosition({place.X, own.Y, own.Z});
}

}  // namespace Zal
