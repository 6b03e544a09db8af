// Celebrates a place among the first three of a tournament, before the player leaves the result.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/results/battle_result.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ResultTopRank : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(int64_t rank, const BattleResult& result);

  Engine::Ref<Engine::Button> CloseButton;

 private:
  Engine::Ref<Engine::GradientImage> _shade, _face;
  Engine::Ref<Engine::Text> _title, _description, _pseudo, _trophyCount;
  Engine::Ref<Engine::Image> _trophyIcon, _medalIcon;
  Engine::Ref<PreviewImageLoader> _ownMedal;  // of a tournament that has one
  Engine::Ref<PreviewImageLoader> _gamerIcon;
};

}  // namespace Zal
