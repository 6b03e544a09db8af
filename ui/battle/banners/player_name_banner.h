// Says whose creature this is, with his badge, where several players fight on a side: at the first turn, and whenever
// it acts. It stands over the creature's health bar.
#pragma once
#include "battle/match/unit.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class PlayerNameBanner : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetUnit(const Engine::Ref<Unit>& unit);
  // That it takes at present; less while it fades.
  float Height() const;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  bool IsNeeded() const;
  void Show(float seconds);

  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<PreviewImageLoader> _playerIcon;
  Engine::Ref<Engine::Text> _playerName;
  Engine::Ref<Unit> _unit;
  float _secondsLeft = 0;
};

}  // namespace Zal
