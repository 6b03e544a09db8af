// A creature that lives in a sanctuary: it eats, plays and is brushed, one at a time, and a tap on it leads to its view.
#pragma once
#include "data/records/creatures/creature_static_data.h"
#include "engine/animation/animator.h"
#include "engine/physics/collider.h"
#include "engine/rendering/mesh_renderer.h"
#include "features/sanctuaries/scene/sanctuary_sfx_controller.h"
#include "fx/effects/generic_vfx_component.h"

namespace Zal {

class SanctuaryDinoController : public Engine::Component, public Engine::IPressListener {
 public:
  void Describe(Engine::Fields&) override {}
  void Initialize(const CreatureStaticData& species);

  bool IsAnimationPlaying() const { return _isAnimationPlaying; }
  // Nothing happens while another one plays.
  void Eat() { Play("Sanc_Eat", Prop::Food); }
  void Play() { Play("Sanc_Play", Prop::Toy); }
  void Interact() { Play("Interaction", Prop::None); }
  void LevelUp() { Play("LevelUp", Prop::None); }
  void ResetAnimation();

  Engine::Event<> Clicked;

 private:
  enum class Prop { None, Food, Toy };
  void Play(const std::string& trigger, Prop prop);
  void OnClicked() override { Clicked.Raise(); }
  // Hidden creatures are silent.
  void OnEnabled() override { _sfx.Listen(); }
  void OnDisabled() override { _sfx.Mute(); }
  void OnDestroyed() override { _listeners.Clear(); }
  void OnStateEntered(const std::string& state);

  SanctuarySfxController _sfx;
  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::MeshRenderer> _food, _toy;
  Engine::Ref<GenericVfxFromAnimComponent> _effects;
  bool _isAnimationPlaying = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
