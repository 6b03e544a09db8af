// Heads the steps of the battle pass: the next treasure on the player's way, before the season's picture, and how far he
// is. A tap on it raises Tapped with the treasure's step.
#pragma once
#include "engine/interface/pointer_event.h"
#include "features/battle_pass/pass_progress_bar.h"
#include "fx/interface/light_rays.h"
#include "ui/widgets/previews/news_picture.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class PassBanner : public Engine::Component, public Engine::ClickHandler {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const BattlePassEvent& season, const BattlePassSave& save);
  void OnPointerClick(const Engine::PointerEvent&) override;
  Engine::Event<int32_t> Tapped;

 private:
  Engine::Ref<NewsPicture> _themeImage;
  Engine::Ref<LightRays> _light;
  Engine::Ref<RewardPreviewLoader> _treasure;
  Engine::Ref<Engine::Text> _treasureText;
  Engine::Ref<PassProgressBar> _progress;
  std::string _shownPicture;
  std::optional<int32_t> _step;  // of the treasure that is shown
};

}  // namespace Zal
