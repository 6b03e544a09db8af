// The marks of a challenge's progress: a reward that waits at one of its battles, and a loss that the player may have.
#pragma once
#include "data/records/resources/reward_data.h"
#include "engine/interface/image.h"
#include "engine/interface/pointer_event.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class BattleRewardIcon : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float SIDE = 96;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The number of the battle, from 1. The title is a localisation key.
  void Setup(int64_t winStep, std::vector<Ptr<RewardData>> rewards, std::string title);
  int64_t WinStep() const { return _winStep; }
  // The player has got it.
  void SetClaimed(bool isClaimed);
  bool IsClaimed() const { return _isClaimed; }
  void SetGrey(bool isGrey);
  bool HasPreview = true;

 private:
  void OnPointerClick(const Engine::PointerEvent&) override;

  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<RewardPreviewLoader> _picture;
  Engine::Ref<PreviewImageLoader> _claimedIcon;
  std::vector<Ptr<RewardData>> _rewards;
  std::string _title;
  int64_t _winStep = 0;
  bool _isClaimed = false;
};

class BattleLostIcon : public Engine::Component {
 public:
  static constexpr float SIDE = 52;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetLost(bool isLost);

 private:
  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<PreviewImageLoader> _mark;
};

}  // namespace Zal
