#include "engine/interface/touches.h"

#include "engine/scene/world.h"

namespace Engine {

Touches::Touches(World& world) {
  _listeners.Add(world.During(FramePhase::FrameEnd), this, &Touches::OnFrameEnd);
}

Touches& Touches::Of(World& world) { return world.Get<Touches>(); }

std::vector<Touch> Touches::All() const {
  std::vector<Touch> shown;
  for (const Tracked& touch : _touches) {
    if (shown.empty() || AllowsMany) shown.push_back(touch.Shown);
  }
  return shown;
}

Touches::Tracked* Touches::Find(int32_t finger) {
  for (Tracked& touch : _touches) {
    if (touch.Shown.Finger == finger && !touch.IsOver) return &touch;
  }
  return nullptr;
}

void Touches::Begin(int32_t finger, Vector2 position) {
  End(finger, TouchPhase::Cancelled);
  _touches.push_back({{finger, position, {}, TouchPhase::Began}});
}

void Touches::Move(int32_t finger, Vector2 position) {
  Tracked* touch = Find(finger);
  if (!touch || position == touch->Shown.Position) return;
  touch->Shown.Delta += position - touch->Shown.Position;
  touch->Shown.Position = position;
  if (touch->HasBeenSeen) touch->Shown.Phase = TouchPhase::Moved;
}

void Touches::End(int32_t finger, TouchPhase how) {
  Tracked* touch = Find(finger);
  if (!touch) return;
  touch->IsOver = true;
  touch->End = how;
  if (touch->HasBeenSeen) touch->Shown.Phase = how;
}

void Touches::OnFrameEnd() {
  std::erase_if(_touches, [](const Tracked& touch) { return touch.IsOver && touch.HasBeenSeen; });
  for (Tracked& touch : _touches) {
    touch.HasBeenSeen = true;
    touch.Shown.Delta = {};
    touch.Shown.Phase = touch.IsOver ? touch.End : TouchPhase::Stationary;
  }
}

}  // namespace Engine
