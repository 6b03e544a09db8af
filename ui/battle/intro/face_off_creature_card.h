// One creature, as it is shown before a fight against a boss: with its level, on a ground in the colour of its rarity. Above
// it stands who has brought it, where several people fight together, and a crown marks the one who has called them.
#pragma once
#include "commands/battle/match_messages.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class FaceOffCreatureCard : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{250, 380};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetData(const MatchPlayer& player);

 private:
  void ShowCreature(const std::string& species, int32_t level, bool isLevelClamped);
  void ShowHealth(const Unit& unit);

  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<PreviewImageLoader> _head;
  Engine::Ref<Engine::Image> _ownerIcon;
  Engine::Ref<Engine::Text> _playerName, _creatureName, _level;
};

}  // namespace Zal
