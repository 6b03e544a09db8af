// Shows all that comes together at once, a card for each thing, with how much it is.
#pragma once
#include "features/rewards/lists/reward_cell.h"
#include "features/rewards/reward_ledger.h"
#include "fx/interface/light_rays.h"
#include "ui/widgets/texts/message_button.h"

namespace Zal {

class RewardBoard : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Several of a resource are one card.
  void Show(const Reward::Rewards& rewards, RewardOrigin origin);
  // Below DNA, how far the player has come with it, once he has it.
  void ShowProgress();
  // One card after the other, unless `isHurried` says that the player doesn't want to wait.
  Engine::Routine Appear(std::function<bool()> isHurried);
  // Each card flies to its place, and is gone.
  Engine::Routine FlyTo(std::function<Engine::Vector3(const Reward& reward)> placeOf);

 private:
  struct Card {
    Engine::Ref<RewardCell> Cell;
    Engine::Ptr<Zal::Reward> Reward;  // the first one on it
    int64_t Amount = 0;
  };
  Card& CardFor(const Engine::Ptr<Reward>& reward);
  void PlaceCards();

  Engine::Ref<LightRays> _light;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::SceneObject> _cards;
  Engine::Ref<RewardWarningBanner> _warning;
  std::vector<Card> _all;
};

}  // namespace Zal
