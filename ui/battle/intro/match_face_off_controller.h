// Before a battle: who fights whom. The cards of both sides slide in, stay for a moment, and FaceOffAnimationDone says
// that they are gone. Only some modes show it. Where a boss is fought, his creatures stand against those that have
// come, one after the other.
#pragma once
#include "engine/scene/template.h"
#include "ui/battle/intro/face_off_creature_card.h"
#include "ui/battle/intro/face_off_player_card.h"

namespace Zal {

class MatchFaceOffController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;

  void Show();
  void Close(float share);
  void AddCards(int32_t team, Engine::Vector2 middle, float way);
  Engine::Routine ShowCreatures();
  void AddBoss();
  void AddCreature(int64_t seat, Engine::Vector2 place, float scale);
  Engine::Routine EndLater(float seconds);

  Engine::Ref<Engine::SceneObject> _screen;
  Engine::Ref<Engine::GradientImage> _upper, _lower, _line;
  Engine::Ref<Engine::Text> _versus;
  Engine::Template<FaceOffPlayerCard> _playerInfoCard;
  Engine::Template<FaceOffCreatureCard> _creatureCard;
};

}  // namespace Zal
