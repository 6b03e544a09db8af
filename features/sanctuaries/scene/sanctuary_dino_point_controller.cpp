#include "features/sanctuaries/scene/sanctuary_dino_point_controller.h"

#include "engine/scene/world.h"

namespace Zal {

Engine::Ptr<SanctuaryDinoObject> SanctuaryDinoPointController::GetSanctuaryDinoObject() const {
  return _sanctuaryDino && !_sanctuaryDino->IsReleased() ? _sanctuaryDino : nullptr;
}

void SanctuaryDinoPointController::SetCreature(const Engine::Ptr<SanctuaryDinoObject>& dino) {
  if (!dino) return;
  DestroyDino();
  _sanctuaryDino = dino;
  _creature = dino->Species();
  if (!_creature) return;
  _dinoController = Owner().AddChild(dino->CreatureId).Add<SanctuaryDinoController>();
  _dinoController->Initialize(_creature, dino->SkinId);
  _listeners.Add(_dinoController->Clicked, [this] { Clicked.Raise(*this); });
}

void SanctuaryDinoPointController::DestroyDino() {
  _listeners.Clear();
  _creature = nullptr;
  if (_dinoController) GetWorld().Destroy(_dinoController->Owner());
  _dinoController = nullptr;
}

void SanctuaryDinoPointController::UnfocusDino() {
  if (_dinoController) _dinoController->ResetAnimation();
  ShowDino(false);
}

void SanctuaryDinoPointController::Eat() {
  if (_dinoController) _dinoController->Eat();
}
void SanctuaryDinoPointController::Play() {
  if (_dinoController) _dinoController->Play();
}
void SanctuaryDinoPointController::Interact() {
  if (_dinoController) _dinoController->Interact();
}
void SanctuaryDinoPointController::LevelUp() {
  if (_dinoController) _dinoController->LevelUp();
}

}  // namespace Zal
