// A creature that lives in a sanctuary: it eats, plays and is brushed, one at a time. A tap on it leads to its view, and a
// finger that stays to all about it.
#pragma once
#include <array>

#include "data/records/creatures/caring_preference_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/animation/animator.h"
#include "engine/physics/collider.h"
#include "features/sanctuaries/scene/sanctuary_sfx_controller.h"
#include "fx/effects/generic_vfx_component.h"

namespace Zal {

class SanctuaryDinoController : public Engine::Component, public Engine::IPressListener {
 public:
  // In the skin that its owner chose, or the usual look without one; or as a model that stands below this object already. What
  // it eats and plays with lies in front of it, unless another place is seen better.
  void Initialize(const Engine::Ptr<CreatureStaticData>& species, const std::string& skin);
  void Initialize(const Engine::Ptr<CreatureStaticData>& species, Engine::SceneObject& model,
                  Engine::Vector3 placeOfThings = {0, 0, 1.35f});

  bool IsAnimationPlaying() const { return _isAnimationPlaying; }
  // Nothing happens while another one plays. It shows which care it likes most.
  void Eat() { Play("Sanc_Eat", Prop::Food, CaringType::Food); }
  void Play() { Play("Sanc_Play", Prop::Toy, CaringType::Play); }
  void Interact() { Play("Interaction", Prop::None, CaringType::Interaction); }
  void LevelUp() { Play("LevelUp", Prop::None, CaringType::Invalid); }
  void ResetAnimation();
  // From where its meals and games are seen, while there are any; else none.
  Engine::Ref<Engine::SceneObject> AnimationCamera() const;

  SanctuarySfxController& Voice() { return _sfx; }

  Engine::Event<> Clicked;

 private:
  enum class Prop { None, Food, Toy };
  using Things = std::array<Engine::Ref<Engine::SceneObject>, 2>;
  Engine::Ref<Engine::SceneObject> NextOf(const Things& things);
  void Play(const std::string& trigger, Prop prop, CaringType care);
  // On the creature itself, or on what it eats or plays with.
  GenericVfxFromAnimComponent& AddEffects(Engine::SceneObject& bearer, UnitSize size) const;
  void FetchProp(const TemplateLink& link, Engine::Ref<Engine::SceneObject>& prop);
  void OnPressed() override { _pressedFor = 0; }
  void OnDragged() override;
  void OnClicked() override;
  // Hidden creatures are silent.
  void OnEnabled() override { _sfx.Listen(); }
  void OnDisabled() override { _sfx.Mute(); }
  void OnStateEntered(const std::string& state);

  SanctuarySfxController _sfx;
  Engine::Ref<Engine::Animator> _animator;
  Things _food, _toy;  // what its species likes, in turn; may be none
  Engine::Vector3 _placeOfThings;
  size_t _turns = 0;
  Engine::Ref<Engine::SceneObject> _shownThing;
  Engine::Ref<Engine::SceneObject> _animationCamera;
  Engine::Ref<GenericVfxFromAnimComponent> _effects;
  Engine::Ptr<CreatureStaticData> _species;
  bool _isAnimationPlaying = false;
  float _pressedFor = 0;  // seconds
};

}  // namespace Zal
