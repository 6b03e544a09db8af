// The missions of a period, such as a day, with its bonus; or those of live events.
#pragma once
#include <set>

#include "features/missions/mission_row.h"
#include "ui/widgets/collapsable_menu.h"
#include "ui/widgets/rows.h"

namespace Zal {

// What a period says over its missions.
class MissionHeading : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const std::string& periodGuid);

 private:
  void OnEnabled() override;
  void ShowBonus(const MissionV2TimePeriodProgress& period, const MissionV2TimePeriodData& rules);
  void ExplainStreak();

  Engine::Ref<Timer> _timer;
  Engine::Ref<Engine::Text> _descriptionText;
  Engine::Ref<Engine::Image> _progressBar;
  Engine::Ref<Engine::Text> _progressText;
  Engine::Ref<Engine::Button> _streakButton;
  Engine::Ref<CollectableReward> _bonus;
  std::string _periodGuid;
  int64_t _shownEnd = 0;
};

class MissionSection : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Without a period, those of live events.
  void Show(const std::string& periodGuid);

 private:
  void OnCreated() override;

  Engine::Ref<CollapsableMenu> _menu;
  Engine::Ref<MissionHeading> _heading;
  Engine::Ref<Engine::Text> _specialText;
  Engine::Ref<Engine::SceneObject> _missions;
  Rows<MissionRow> _rows{_missions};
  std::set<std::string> _shown;
};

}  // namespace Zal
