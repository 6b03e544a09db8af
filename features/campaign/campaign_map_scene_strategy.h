// The campaign on its map: the missions of the chapter that the player has chosen, in the version that he plays now.
#pragma once
#include "data/records/map/campaign_data.h"
#include "features/node_map/node_map_scene_strategy.h"

namespace Zal {

// The chapter is fixed at construction, so that another selection needs a new strategy.
// DataIsValid has to be asked before the nodes are counted or made, as these use the chapter
// without a check.
class CampaignMapSceneStrategy : public NodeMapSceneStrategy {
 public:
  CampaignMapSceneStrategy();

  bool DataIsValid() const override { return bool(_chapter); }
  int32_t GetNodeCount() const override { return static_cast<int32_t>(_chapter->Missions.size()); }
  Ptr<MissionNodeStrategy> MakeNode(int32_t index) const override;
  int32_t GetFirstLockedNodeIndex() const override;
  int32_t GetInitialScrollIndex() const override;
  std::string GetSceneName() const override;
  Unlock GetUnlock() const override { return _unlock; }
  void PostInitializeScene() override;
  void OnUnlockShown() override;

 private:
  int32_t IndexOf(const std::string& missionGuid) const;
  int32_t FindNext() const;
  Unlock FindUnlock(const std::string& clearedMission) const;

  std::string _chapterGuid;
  Ptr<CampaignChapterData> _chapter;  // none without a campaign
  // Keeps its default when no mission was newly won or there is no chapter.
  Unlock _unlock;
};

// Keeps the guid instead of a state, so that GetState follows the progress.
class CampaignMissionNodeStrategy : public MissionNodeStrategy {
 public:
  CampaignMissionNodeStrategy(std::string missionGuid, bool isNext)
      : _mission(std::move(missionGuid)), _isNext(isNext) {}

  void StartMissionFlow() override;
  CampaignEntityState GetState() const override;
  bool IsNext() const override { return _isNext; }
  std::vector<CampaignEntityState> GetDifficultyStates() const override;
  Ptr<RewardData> GetWidgetReward() const override;

 private:
  std::string _mission;
  // Fixed when the node is made; a later victory doesn't move it.
  bool _isNext;
};

}  // namespace Zal
