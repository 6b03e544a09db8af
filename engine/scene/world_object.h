// What scene objects and components have in common: they belong to a world, have a name and a life that Refs
// watch. Main thread only.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/object.h"

namespace Engine {

class World;

// Counts the lives that were led in one place. A reference remembers the count it began with, so that copying
// one costs nothing and a destroyed target is known at once. Marks are reused, never freed.
struct LifeMark {
  uint32_t Lives = 0;
  LifeMark* NextFree = nullptr;
};

class WorldObject : public Object {
 public:
  ~WorldObject() override;
  WorldObject(const WorldObject&) = delete;
  WorldObject& operator=(const WorldObject&) = delete;

  virtual const std::string& Name() const = 0;
  // Where it stands in the scene, as in "Canvas/Menu/Title", for log lines.
  virtual std::string Path() const = 0;

  World& GetWorld() const { return *_world; }
  // Whether it still exists: false from the moment in which its destruction completes.
  bool IsAlive() const { return _life->Lives == _livesAtStart; }
  // Whether it was asked to be destroyed, at the end of this frame or already.
  bool IsDestroyed() const { return _destroyed; }

 protected:
  explicit WorldObject(World& world);
  void EndLife();

  bool _isEnding = false;  // its destruction has begun

 private:
  template <class T>
  friend class Ref;
  friend class Copier;
  friend class World;

  World* _world;
  LifeMark* _life;
  uint32_t _livesAtStart;
  bool _destroyed = false;
  WorldObject* _copy = nullptr;  // set while this object is being copied
};

}  // namespace Engine
