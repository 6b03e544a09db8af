// Where an effect, or a part of one, goes from the place at which it begins. Each does so by itself in its first frame.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/scene_object.h"

namespace Zal {

// Hangs its object below another part of the same creature, where it stands to that as it stood to the creature.
class VfxReparent : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("NewParent", NewParent); }

  std::string NewParent;  // the part's name

 private:
  void OnFirstFrame() override;
};

// Lets its object stay where it is while the creature goes on. Whoever made it removes it.
class VfxDetachFromParent : public Engine::Component {
 private:
  void OnFirstFrame() override { Owner().SetParent(nullptr); }
};

// Lays objects on the ground of the scene, however high the effect begins.
class VfxMoveToGround : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  std::vector<Engine::Ref<Engine::SceneObject>> Objects;

 private:
  void OnFirstFrame() override;
};

// Holds its object in the scene from some time on, wherever its parents go: as a whole, or only on some axes.
class FreezeSceneObject : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  struct Axes {
    bool X = true, Y = true, Z = true;
  };
  float TimeToFreeze = 0.5f;  // seconds
  Axes Position, Rotation;

  void FreezeInPlace();

 private:
  void OnFirstFrame() override;
  void OnLateFrame() override;
  Engine::Routine FreezeLater();

  bool _isFrozen = false;
  Engine::Vector3 _place, _turned;
};

}  // namespace Zal
