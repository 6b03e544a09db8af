#include "features/augmented_reality/interface/ar_caring_controller.h"

#include "engine/interface/label.h"
#include "engine/interface/text.h"
#include "features/augmented_reality/scene/game_scene_manager.h"
#include "features/sanctuaries/interface/view_parts.h"

namespace Zal {

void ARCaringController::Describe(Engine::Fields& fields) {
  fields("_foodButton", _foodButton);
  fields("_toyButton", _toyButton);
}

void ARCaringController::ArrangeTemplate() {
  PutAt(_foodButton->Owner(), {0, 0}, {110, 400}, {130, 130});
  PutAt(_toyButton->Owner(), {0, 0}, {110, 550}, {130, 130});
}

void ARCaringController::OnEnabled() {
  SetLabel(*_foodButton, "<sprite=food>");
  SetLabel(*_toyButton, "<sprite=toys>");
  for (const auto& button : {_foodButton, _toyButton})
    button->Owner().GetBelow<Engine::Text>(Engine::Search::All)->FontSize = 76;
  const DinoSpawner& spawner = GameSceneManager::Instance().Spawner();
  _listeners.Add(_foodButton->Clicked, [&spawner] {
    if (spawner.Creature()) spawner.Creature()->Eat();
  });
  _listeners.Add(_toyButton->Clicked, [&spawner] {
    if (spawner.Creature()) spawner.Creature()->Play();
  });
}

void ARCaringController::OnFrame() {
  const auto& creature = GameSceneManager::Instance().Spawner().Creature();
  const bool isFree = creature && !creature->IsAnimationPlaying();
  _foodButton->SetInteractable(isFree);
  _toyButton->SetInteractable(isFree);
}

}  // namespace Zal
