// What the player's next victory over a raid's boss brings today, and how many still do; or that there is nothing left.
//
//   fields("_raidRewardPreview", _raidRewardPreview);   // a Ref<RaidRewardPreview>
//   _raidRewardPreview->SetRaidRewardPreview(raid);
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class RaidRewardPreview : public Engine::Component {
 public:
  static constexpr float WIDTH = 800, HEIGHT = 190;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetRaidRewardPreview(const Engine::Ptr<RaidData>& raid);

 private:
  void OnEnabled() override;

  Engine::Ref<RewardPreviewLoader> _rewardPicture;
  Engine::Ref<Engine::Text> _rewardText, _remainingText, _noRewardText;
  Engine::Ref<Engine::Button> _previewButton;
  Engine::Ptr<RaidData> _raid;
};

}  // namespace Zal
