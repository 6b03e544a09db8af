// The list of achievements, in which the player collects what he has reached. He can look at some sections only, which lasts
// until the game ends.
#pragma once
#include <set>

#include "engine/interface/recycling_list.h"
#include "engine/interface/toggle.h"
#include "features/achievements/achievement_row.h"

namespace Zal {

class AchievementsContentPanel : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  int32_t GetItemCount() override { return static_cast<int32_t>(_shown.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  static constexpr size_t SECTIONS = 5;

  void OnEnabled() override;
  void OnFrame() override;
  void ChooseSection(size_t section, bool isChosen);
  // He stays where he has scrolled to.
  void Refresh();
  void Filter();
  void ShowCount();
  void KeepHeight();
  Engine::Routine Claim(AchievementEntry entry);

  Engine::Ref<Engine::Text> _countText;
  std::array<Engine::Ref<Engine::Toggle>, SECTIONS> _sectionTabs;
  Engine::Ref<Engine::RecyclingList> _achievements;
  Engine::Ref<Engine::Button> _topButton;
  std::vector<AchievementEntry> _all, _shown;
  int32_t _completed = 0, _total = 0;
  bool _isRewardShown = false;  // what an achievement brings, in a popup of its own
};

}  // namespace Zal
