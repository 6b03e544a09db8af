// Tells the player how the search for the floor goes. Once it's found, a tap sets his creature where he looks: when no finger
// is left, since the creature would take it for a tap.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "features/augmented_reality/interface/scan_image_feedback.h"
#include "features/augmented_reality/scene/game_scene_manager.h"

namespace Zal {

class ARScanning : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  float TextDurationDelay = 0.25f;  // seconds for which the floor must be seen before he is invited to tap
  float LightingMissingThreshold = 0.5f;

 private:
  enum class State { Initializing, Invalid, MissingLighting, Valid };

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  State Judge() const;
  void Show(State state);

  Engine::Ref<Engine::GradientImage> _statusBanner;
  Engine::Ref<Engine::Text> _statusText;
  Engine::Ref<ScanImageFeedback> _scanImage;
  State _state = State::Initializing;
  double _since = 0;      // it is so
  bool _isReady = false;  // the finger that has called for the search is lifted
  bool _hasTapped = false;
  int32_t _sound = 0;
};

}  // namespace Zal
