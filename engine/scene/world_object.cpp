#include "engine/scene/world_object.h"

#include <deque>

namespace Engine {

namespace {

std::deque<LifeMark>& Marks() {
  static std::deque<LifeMark> marks;
  return marks;
}
LifeMark* FirstFree = nullptr;

LifeMark* TakeMark() {
  if (!FirstFree) return &Marks().emplace_back();
  LifeMark* mark = FirstFree;
  FirstFree = mark->NextFree;
  return mark;
}

}  // namespace

WorldObject::WorldObject(World& world) : _world(&world), _life(TakeMark()), _livesAtStart(_life->Lives) {}

WorldObject::~WorldObject() { EndLife(); }

void WorldObject::EndLife() {
  _destroyed = true;
  if (!IsAlive()) return;
  _life->Lives++;
  _life->NextFree = FirstFree;
  FirstFree = _life;
}

}  // namespace Engine
