// The player's incubators from battles, each in its place, on the page of battles. It asks the server for what he does with
// them.
#pragma once
#include <map>

#include "features/battle_incubators/battle_incubator_icon.h"
#include "features/battle_incubators/pvp_incubator_cost_reduction_controller.h"

namespace Zal {

class BattleIncubatorController : public Engine::Component {
 public:
  static constexpr float WIDTH = 992, HEIGHT = BattleIncubatorIcon::HEIGHT;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;

  void OnFrame() override;
  void InitBattleIncubatorList();
  // The player still looks at rewards or at his new arena.
  static bool IsPlayerBusy();
  void OnClicked(int32_t slot);
  static void StartIncubation(int64_t id);
  // For the price that he was shown, if it was a lowered one: once its event has ended, the server refuses it.
  static void OpenIncubator(int64_t id, const Ptr<PvPIncubatorCostReductionEvent>& shown = nullptr);

  std::vector<Engine::Ref<BattleIncubatorIcon>> _slots;
  bool _hasMore = false;              // they come once he looks
  std::map<int64_t, float> _newOnes;  // by their ids: for how many seconds he has seen them
};

}  // namespace Zal
