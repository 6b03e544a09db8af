// An incubator as one reward among others: its picture, and a button that tells what is in it.
//
//   fields("_bonus", _bonus);                              // a Ref<IncubatorItemPreview>
//   _bonus->Setup(mission.Reward.Get(), true, {TrackingContextType::Drone, TrackingSubContextType::MissingData});
//   _bonus->SetupPreview(!isReady, missionLevel);          // later
#pragma once
#include "data/records/resources/reward_incubator_v2_data.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class IncubatorItemPreview : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Where in the game it stands, for analytics (analytics/hub/tracking_words.h).
  struct Place {
    std::string Context, SubContext;
  };
  // Any reward has its picture here; only an incubator has a preview.
  void Setup(const Ptr<RewardData>& reward, bool isPreviewEnabled, Place place);
  // For a player of this level; below 1, for the player as he is now.
  void SetupPreview(bool isPreviewEnabled, int32_t level = -1);

 private:
  void OnEnabled() override;

  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<Engine::Text> _amount;
  Engine::Ref<Engine::Button> _infoButton;
  Ptr<RewardIncubatorV2Data> _incubator;
  int32_t _level = 1;
  Place _place;
};

}  // namespace Zal
