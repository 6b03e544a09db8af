// Layers over a creature's body, such as armour, which stay as long as an effect does. Each renderer of the body has a
// manager that keeps the order: its own material first, then the layers as they were added.
//
// An effect brings its layer by an applier on its object, which stands right below the creature's root:
//
//   effect.Add<CreatureMaterialApplierBase>().MaterialToApply = glow;    // in the effect's template
#pragma once
#include "engine/animation/animator.h"
#include "engine/rendering/renderer.h"

namespace Zal {

class CreatureMaterialManager : public Engine::Component {
 public:
  // The manager of a renderer, a new one when it has none yet.
  static CreatureMaterialManager& Of(Engine::Renderer& renderer);

  // A layer that is there already stays once.
  void AddDynamicMaterial(const Engine::Ptr<Engine::Material>& layer);
  void RemoveDynamicMaterial(const Engine::Ptr<Engine::Material>& layer);
  // A layer of one effect alone becomes visible, or fades and is taken off.
  void FadeIn(const Engine::Ptr<Engine::Material>& layer, float alpha, float seconds);
  void RemoveDynamicMaterialAfter(const Engine::Ptr<Engine::Material>& layer, float seconds);
  void ClearDynamicMaterials();

 private:
  Engine::Routine Fade(Engine::Ptr<Engine::Material> layer, float from, float to, float seconds);
  Engine::Routine FadeOut(Engine::Ptr<Engine::Material> layer, float seconds);
  void OnCreated() override;
  void FollowBase();
  void ApplyMaterialsToRenderer();
  // Layers stand off from the skin as far as the fur does.
  void AdjustToCreatureShader();

  Engine::Ref<Engine::Renderer> _renderer;
  Engine::Ptr<Engine::Material> _baseMaterial;
  std::vector<Engine::Ptr<Engine::Material>> _currentActiveMaterials;
};

class CreatureMaterialApplierBase : public Engine::Component {
 public:
  static constexpr const char* MESH_NAME = "Mesh";  // what the bodies' objects are called

  void Describe(Engine::Fields& fields) override;

  Engine::Ptr<Engine::Material> MaterialToApply;

 protected:
  void OnFirstFrame() override;
  void OnDestroyed() override { RemoveMaterial(); }
  void ApplyMaterial();
  void RemoveMaterial();

  std::vector<Engine::Ref<Engine::Renderer>> _creatureRenderers;
};

// The layer comes and goes with animations. One that has an outro stays for it, and leaves with its end.
class CreatureMaterialApplierAnimated : public CreatureMaterialApplierBase {
 public:
  enum class CreatureVFXMaterialType { Armor, CheatDeath };

  void SetAnimation(CreatureVFXMaterialType type, const Engine::Ptr<Engine::AnimatorController>& states) {
    _animatedMaterialType = type;
    _animatorToAssign = states;
  }
  void Describe(Engine::Fields& fields) override;

 protected:
  void OnFirstFrame() override;
  void OnDestroyed() override;

 private:
  void ApplyAnimator();
  std::string TriggerFor(const std::string& moment) const;
  // Answers what is played; none when the animator doesn't know such a moment.
  const Engine::AnimationState* PlayTriggeredAnimation(Engine::Animator& animator,
                                                       const std::string& moment) const;

  CreatureVFXMaterialType _animatedMaterialType = CreatureVFXMaterialType::Armor;
  Engine::Ptr<Engine::AnimatorController> _animatorToAssign;
};

}  // namespace Zal
