// A place in an enclosure where a creature can stand, with the creature that stands there.
#pragma once
#include "commands/sanctuaries/sanctuary_object.h"
#include "features/sanctuaries/scene/sanctuary_dino_controller.h"

namespace Zal {

class SanctuaryDinoPointController : public Engine::Component {
 public:
  // Both are none once the creature's stay is over; GetCreature also after DestroyDino.
  Engine::Ptr<SanctuaryDinoObject> GetSanctuaryDinoObject() const;
  Engine::Ptr<CreatureStaticData> GetCreature() const {
    return GetSanctuaryDinoObject() ? _creature : nullptr;
  }
  bool IsFree() const { return !GetCreature(); }

  void SetCreature(const Engine::Ptr<SanctuaryDinoObject>& dino);
  // The same creature, as the server has told it anew.
  void UpdateRecord(const Engine::Ptr<SanctuaryDinoObject>& dino) { _sanctuaryDino = dino; }
  void DestroyDino();
  void ShowDino(bool enabled) { Owner().SetActive(enabled); }
  void FocusDino() { ShowDino(true); }
  void UnfocusDino();

  // As the creature's; none without one.
  Engine::Ref<Engine::SceneObject> AnimationCamera() const {
    return _dinoController ? _dinoController->AnimationCamera() : nullptr;
  }

  // --- Nothing happens without a creature
  void Eat();
  void Play();
  void Interact();
  void LevelUp();

  Engine::Event<const Engine::Ref<SanctuaryDinoPointController>&> Clicked;

 private:
  Engine::Ptr<SanctuaryDinoObject> _sanctuaryDino;
  Engine::Ptr<CreatureStaticData> _creature;
  Engine::Ref<SanctuaryDinoController> _dinoController;
};

}  // namespace Zal
