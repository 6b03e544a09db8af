// How high an arena stands among those of its kind: one to three stars beside one another.
#pragma once
#include "battle/arena/shown_arena.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ArenaStars : public Engine::Component {
 public:
  static constexpr size_t MOST = 3;
  static constexpr float SIDE = 46, WIDTH = MOST * SIDE;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(int32_t count, const AssetIdentifier& icon);

 private:
  std::vector<Engine::Ref<PreviewImageLoader>> _stars;
};

}  // namespace Zal
