// An achievement in the list: what it asks, how far the player is, and what it brings.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "features/achievements/achievement_list.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class AchievementV2GroupTracker : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const AchievementEntry& entry);
  const AchievementEntry& Entry() const { return _entry; }
  Engine::Button& CollectButton() const { return *_collectButton; }

 private:
  void OnEnabled() override;
  void ShowReward();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<PreviewImageLoader> _kindIcon;
  Engine::Ref<Engine::Button> _infoButton;
  Engine::Ref<Engine::Text> _amount, _title, _description, _stateText;
  Engine::Ref<Engine::Image> _progressBack, _progressFill;
  Engine::Ref<Engine::Text> _progressText;
  Engine::Ref<Engine::Button> _collectButton;
  AchievementEntry _entry;
};

}  // namespace Zal
