// Effects that change how a creature's body is drawn for a while.
#pragma once
#include "engine/animation/animator.h"
#include "engine/rendering/mesh_renderer.h"

namespace Zal {

// A body that can hide: it takes the cloaking material, with the pictures of its own.
class UnitVfxAnimationEvents {
 public:
  void Initialize(Engine::SceneObject& unit);
  void OnTriggerCamouflage(bool isHidden);

 private:
  void MakeCloak();

  Engine::Ref<Engine::Renderer> _renderer;  // none: the unit can't hide
  Engine::Ptr<Engine::Material> _originalMaterial, _cloakCopyMaterial;
};

// A double of the creature around it, which does what the creature does: for an effect anywhere below the creature's root.
class VfxBatRevenge : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("revengeMaterial", RevengeMaterial); }

  Engine::Ptr<Engine::Material> RevengeMaterial;

 private:
  void OnFirstFrame() override;
};

// What is left of a creature for a moment where it has just been. The effect's motion lets it fade: each body of a group is
// a part of its own, called One, Two and Three.
class VfxBatEvasive : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("AfterImageMaterial", AfterImageMaterial); }
  void ArrangeTemplate() override;

  Engine::Ptr<Engine::Material> AfterImageMaterial;

 private:
  void OnFirstFrame() override;
};

// One for each body that can be seen.
std::vector<Engine::Ref<Engine::SkinnedRenderer>> GetSkinsOf(const Engine::SceneObject& creature);

// Stands still where the other does, in the same posture, also when that one has gone on.
void TakePosture(Engine::SkinnedRenderer& image, const Engine::SkinnedRenderer& other);

// Renderers that dissolve some time after they have appeared.
class VfxDissolveMaterialAnimator : public Engine::Component {
 public:
  static constexpr const char* DISSOLVE_AMOUNT = "_DissolveAmount";
  static constexpr const char* DISSOLVE_BURN = "_DissolveBurnAmount";

  void Describe(Engine::Fields& fields) override;
  // With a copy of this material, after so many seconds.
  void Prepare(std::vector<Engine::Ref<Engine::Renderer>> renderers, Engine::Ptr<Engine::Material> material,
               float delay) {
    _renderers = std::move(renderers);
    _material = std::move(material);
    _dissolveDelay = delay;
  }

 private:
  void OnFirstFrame() override;
  Engine::Routine Dissolve();
  Engine::Routine Change(const char* value, float end, float seconds);

  std::vector<Engine::Ref<Engine::Renderer>> _renderers;
  Engine::Ptr<Engine::Material> _material, _dynamicMaterial;
  float _dissolveAmount = 1, _dissolveAmountDuration = 1;
  float _dissolveBurnAmount = 0.03f, _dissolveBurnDuration = 0.5f;
  float _dissolveDelay = 4.21f;
};

}  // namespace Zal
