// What the ability of an opponent that the player is reading about would do to his own creature: its health now and then.
#pragma once
#include "battle/forward.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class CardSlotDamagePreview : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{960, 150};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Answers the health that the creature would have; none when nothing would happen to it.
  std::optional<int32_t> ShowPreview(const Unit& unit, int32_t sourceUnitId, int32_t abilityIndex);

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::SceneObject> _card;
  Engine::Ref<Engine::GradientImage> _face, _track, _previewStrip, _strip;
  Engine::Ref<PreviewImageLoader> _head;
  Engine::Ref<Engine::Text> _name, _health;
};

}  // namespace Zal
