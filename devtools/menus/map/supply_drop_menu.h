// What the server drew for the player from supply drops, and which ways through their rewards led there.
#pragma once
#include <span>

#include "data/records/resources/reward_data.h"
#include "engine/scene/component.h"
#include "map/world/objects/sd_controller.h"

namespace Zal {

// Each way is a list of the GUIDs of what was chosen, from the outside in.
struct DebugSupplyDropUtil {
  // The drop may be none; then there is no text. From afar, players get another amount.
  static std::string GetRewardPath(const std::vector<std::string>& way,
                                   const Engine::Ref<SDController>& drop);
  static std::string GetRewardPath(const Ptr<RewardData>& reward, std::span<const std::string> way,
                                   float modifier, int32_t quantity);
};

// Listens on the map, for the menu to tell.
class SupplyDropHistory : public Engine::Component {
 public:
  // world.Get<SupplyDropHistory::Lines>(), the latest first
  struct Lines {
    std::vector<std::string> Texts;
  };
  // At which the player looks; or none.
  static Engine::Ref<SDController> DropInFocus();

 private:
  void OnCreated() override;
  void OnReceived(const std::string& history);
};

}  // namespace Zal
