// Tells about a mission of the campaign before the player picks his team, at each difficulty that the mission has. It begins
// with the hardest one that he can play. A closed mission can be looked at, too.
#pragma once
#include "core/params/parameter_key.h"
#include "data/records/map/campaign_data.h"
#include "engine/interface/toggle.h"
#include "engine/interface/toggle_group.h"
#include "features/campaign/special_objective_row.h"
#include "features/node_map/popup_mission_objective.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"

namespace Zal {

class PopupCampaignObjective : public PopupMissionObjective {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCampaignMissionDetail";
  static constexpr Key<std::string> MISSION_GUID = "CampaignMission";
  static void OpenPopup(const std::string& missionGuid);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  std::vector<Engine::SceneObject*> Sections() const override;
  void SetPopupParameters(const Parameters& parameters) override;
  void UpdateVisual() override;

  std::string GetTitle() const override;
  std::string GetWinCondition() const override;
  std::string GetLoseCondition() const override;
  RewardItems GetRewards() const override;
  bool AreRewardsCollected() const override;
  std::string GetObstacle() const override;
  void OnOpenTeamSelection() override;

 private:
  const std::string& Guid() const { return _missions[_missionDifficultyIndex].Guid; }
  Ptr<CampaignMissionData> Mission() const { return _missions[_missionDifficultyIndex].GetOrDefault(); }
  void OnDifficultySelected(size_t index);
  void ShowDifficulties();
  void ShowSpecialObjectives();

  void ShowPicture();

  Ref<PreviewImageLoader> _missionPicture;
  Ref<Engine::ToggleGroup> _difficulties;  // with the tabs below it
  std::vector<Ref<Engine::Toggle>> _difficultyTabs;
  Ref<Text> _objectivesText;
  Ref<Engine::SceneObject> _objectives;
  Rows<SpecialObjectiveRow> _objectiveRows{_objectives};

  std::vector<CampaignMissionData::Link> _missions;  // the easiest first
  size_t _missionDifficultyIndex = 0;
};

}  // namespace Zal
