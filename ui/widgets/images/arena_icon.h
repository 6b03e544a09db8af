// The arena of a battle as a sign: its icon, which shines in the colour of the mode, its stars, its
// number and its name.
#pragma once
#include "battle/arena/shown_arena.h"
#include "engine/interface/text.h"
#include "ui/widgets/images/arena_stars.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ArenaIcon : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{900, 330};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const ShownArena& arena);

 private:
  void OnFrame() override;

  Engine::Ref<PreviewImageLoader> _shine;
  Engine::Ref<Engine::GradientImage> _rim;
  Engine::Ref<PreviewImageLoader> _icon;
  Engine::Ref<Engine::Text> _name;
  Engine::Ref<ArenaStars> _stars;
};

}  // namespace Zal
