// Shows the rewards of a collection until the player taps, and then ends the reward scene. What is special comes first, each
// on a screen of its own, and then all the others at once. What an incubator holds is shown in the same way when it opens.
#pragma once
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_collect_view.h"
#include "ui/shell/input_block.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class RewardFlow : public Engine::Component {
 public:
  // What the reward scene holds.
  static void BuildScene(Engine::Scene& scene);

  void Describe(Engine::Fields& fields) override { fields("_view", _view, Engine::OnSameObject{}); }

  // The ledger must outlive the scene.
  void Begin(RewardCollection collection, RewardLedger& ledger);

 private:
  void OnDisabled() override;

  // What is the last of its list flies to where the player finds it. The others leave at once.
  enum class Farewell { Leaves, Flies };
  Engine::Routine ShowAll();
  Engine::Routine ShowIncubator(Ptr<RewardIncubator> incubator);
  Engine::Routine ShowSingle(Ptr<Reward> reward, Farewell farewell);
  Engine::Routine ShowTogether(Reward::Rewards rewards);
  void Collect(const Ptr<Reward>& reward);
  Engine::Routine AddDna(Engine::Ref<RewardView> view, Ptr<RewardDna> reward);
  // Asks the player for it; what for is a localisation key.
  Engine::Wait Tap(const std::string& whatFor);

  void Prepare();
  void End();

  Engine::Ref<RewardCollectView> _view;
  RewardCollection _collection;
  RewardLedger* _ledger = nullptr;
  bool _isTapped = false;
  OpenPanel _open;
  InputBlock _bars;
};

}  // namespace Zal
