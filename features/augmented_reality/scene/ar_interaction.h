// What the player's fingers do to the creature: a tap is answered, a finger that stays moves it over the floor, two turn it
// or change its size.
#pragma once
#include "engine/interface/touches.h"
#include "features/augmented_reality/scene/dino_spawner.h"

namespace Zal {

class ARInteraction : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Off while it is photographed and filmed. It can still be turned then.
  bool TranslationEnabled = true, ScaleEnabled = true;
  float TimeToBeginTranslation = 1;  // seconds
  float ScaleThreshold = 1;          // in units of the screen, from one frame to the next

  Engine::Event<> ScaleChanged;

  // Takes the creature away, if the player is just moving it.
  void DestroySelectedObjectOnDrag();

 private:
  enum class Gesture { None, Tap, Translate, Rotate, Scale, Ignored };
  using Fingers = std::vector<Engine::Touch>;

  void OnFrame() override;
  void OnDisabled() override { _gesture = Gesture::None; }
  void Begin(const Fingers& fingers);
  void Update(const Fingers& fingers);
  void Answer();
  void Move(Engine::Vector2 finger);

  Engine::Ref<DinoSpawner> _spawner;
  Gesture _gesture = Gesture::None;
  Fingers _last;
  double _holdBegan = 0;
  bool _nextIsInteraction = true;
};

}  // namespace Zal
