// Tells the player which achievements he has reached, and that there are new ones, once he has eyes for it: not in a battle,
// nor while something else is celebrated.
#pragma once
#include <set>

#include "commands/achievements/achievement_saves.h"
#include "content/bundles/sprite_provider.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

// What is celebrated: see EventDelegate::FireHoldAchievementV2Toaster.
enum class AchievementHoldSource : int32_t {
  CreatureCreate,
  CreatureEvolve,
  CreatureFusion,
  RewardCollection,
  None
};

class AchievementV2NotificationCenter : public ComponentSingleton<AchievementV2NotificationCenter> {
 public:
  // Before the save has them.
  void Notice(const AchievementsByGuid& changed);
  // He has come to it since the game began.
  static bool IsNew(const std::string& guid);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  bool IsPlayerFree() const;
  void TellAll();
  void Tell(const std::string& text, const AssetIdentifier& picture);

  std::vector<std::string> _completed, _unlocked;  // of which he hasn't been told
  std::set<std::string> _new;
  AchievementHoldSource _holdSource = AchievementHoldSource::None;
  SpriteProvider _sprites;
};

}  // namespace Zal
