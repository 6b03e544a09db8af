// One mission of the player's alliance: how far all are and how much of it is his, what it brings, and his button once
// it is done. A tap on it collects that, or tells more about it.
#pragma once
#include "engine/interface/pointer_event.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/scene/routine.h"
#include "features/rewards/lists/reward_cell.h"
#include "social/alliance_missions/tier_track.h"

namespace Zal {

class GuildMissionRow : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float WIDTH = 944, HEIGHT = 170;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const Ptr<TierTrack>& track, size_t place);
  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  void Arrange(float ownShare);
  void OnEnabled() override;
  void ShowRewards(const GuildMission& mission);
  void ShowHelper(const GuildMission& mission);
  Engine::Routine Claim();

  Engine::Ref<Engine::GradientImage> _surface;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _name, _state;
  Engine::Ref<Engine::Slider> _guildBar;
  Engine::Ref<Engine::GradientImage> _ownBar;
  Engine::Ref<Engine::Text> _progressText;
  Engine::Ref<Engine::SceneObject> _rewards;
  Engine::Ref<Engine::Button> _claimButton;

  Ptr<TierTrack> _track;
  size_t _place = 0;
  std::string _shownReward;
};

}  // namespace Zal
