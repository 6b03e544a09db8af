// What a battle of the campaign has meant for its mission: whether it is cleared, and which of its goals have
// been reached now or earlier. A lost one ends with a tip.
#pragma once
#include "data/records/resources/reward_data.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/results/battle_result.h"
#include "ui/results/result_objective.h"
#include "ui/widgets/rows.h"

namespace Zal {

struct CampaignMissionData;

class ResultMission : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{960, 330};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Hidden after battles that belong to no mission.
  void Show(const BattleResult& result);
  // What it has paid when it was cleared for the first time, if that was before this battle.
  std::vector<Ptr<IRewardItem>> FormerRewards() const;

 private:
  void ShowObjectives(const CampaignMissionProgression* progression);
  std::string ChooseTip(const CampaignData* campaign) const;

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::Image> _starIcon;  // all of its goals are reached
  Engine::Ref<Engine::Text> _name, _goals;
  Engine::Ref<Engine::SceneObject> _objectives;
  Rows<ResultObjective> _objectiveRows{_objectives};
  Ptr<CampaignMissionData> _mission;
  bool _wasClearedBefore = false;
};

}  // namespace Zal
