// A gift for many days of play, with the days that are missing.
#pragma once
#include "commands/daily_login/daily_login_save.h"
#include "features/rewards/lists/collectable_reward.h"

namespace Zal {

class BigGift : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // The first one that he has reached is the one that he gets.
  void Show(const DailyLoginBigGiftData& gift, const DailyLoginSave& save, bool isFirst);

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Text> _daysText;
  Engine::Ref<CollectableReward> _gift;
};

}  // namespace Zal
