// Moves a creature in the laboratory, with all that belongs to it: what it does, and what happens to its skin.
//
//   auto& animator = model.Add<LabCreatureAnimator>();      // on the model, or on an object above it
//   animator.LevelUp();
#pragma once
#include <initializer_list>

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class LabCreatureAnimator : public Engine::Component {
 public:
  // --- A species that the player doesn't own: the hologram stands where the creature will be
  void FusionIdleHologram() { SetTriggers({"Fusion_IdleHologram"}); }
  void RevealInvisible() { SetTriggers({"Mat_Reveal_Invisible"}); }
  void HoloAppear() { SetTriggers({"Mat_Holo_Appear"}); }
  void HoloDissolve() { SetTriggers({"LevelUp", "Mat_Holo_Dissolve"}); }
  // The creature takes its place.
  void Dissolve() { SetTriggers({"LevelUp", "Mat_Dissolve"}); }
  void Reveal() { SetTriggers({"Mat_Reveal"}); }

  // --- It becomes stronger
  void LevelUp() { SetTriggers({"LevelUp", "Mat_LevelUp"}); }
  void LevelUpAep() { SetTriggers({"LevelUp"}); }
  void FusionDnaGained() { SetTriggers({"LevelUp"}); }

  // --- It changes its skin
  void DissolveSkinIn() { SetTriggers({"Mat_Dissolve_Skin_In"}); }
  void DissolveSkinOut() { SetTriggers({"Mat_Dissolve_Skin_Out"}); }

  // It answers a touch, in two ways by turns; not while it does something else.
  void TapInterationTrigger();

 private:
  void OnCreated() override;
  // Raises the creature's voice whenever it begins something else.
  void OnFrame() override;
  void SetTriggers(std::initializer_list<const char*> names);

  Engine::Ref<Engine::Animator> _skeletalAnimator;
  std::vector<Engine::Ref<Engine::Animator>> _flockAnimators;  // of small creatures that live in groups
  bool _nextIsInteractionAnim = true;
  std::string _heardState;
};

}  // namespace Zal
