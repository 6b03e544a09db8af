/*
 * Decides once, when the map is built, which chapter it shows and which stretch of it opens before
 * the player's eyes. A mission just won takes precedence over the selected chapter, so that its
 * victory is seen where it belongs. The nodes made from the chapter keep a mission's guid and ask
 * CampaignManager for its state when needed. When the unlock has been shown, the news go on to the
 * popup of the courses or are marked as shown.
 */
#include "features/campaign/campaign_map_scene_strategy.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/campaign_memory.h"
#include "features/campaign/campaign_narrative.h"
#include "features/campaign/popup_campaign_course.h"
#include "features/node_map/widget_reward.h"

namespace Zal {

using Engine::New;
using State = CampaignEntityState;

CampaignMapSceneStrategy::CampaignMapSceneStrategy() {
  CampaignManager& manager = CampaignManager::Instance();
  // Has to come first: it fills the news and may move the selection that GetPlayedChapter reads.
  manager.LookForNews();
  const std::string& cleared = manager.News().ClearedMission;
  // After the last victory in chapter_meadow, GetPlayedChapter may already give
  // chapter_meadow_beginner, but the mission just won stands in chapter_meadow.
  _chapterGuid = cleared.empty() ? manager.GetPlayedChapter()
                                 : CampaignManager::States().Campaign().GetChapterDataLink(cleared).Guid;
  _chapter = CampaignChapterData::Link(_chapterGuid).GetNoWarning();
  if (_chapter && !cleared.empty()) _unlock = FindUnlock(cleared);
}

int32_t CampaignMapSceneStrategy::IndexOf(const std::string& missionGuid) const {
  const auto found = std::ranges::find(_chapter->Missions, missionGuid, &CampaignMissionData::Link::Guid);
  return found == _chapter->Missions.end() ? -1 : static_cast<int32_t>(found - _chapter->Missions.begin());
}

// Harder versions have no order, so that none opens.
NodeMapSceneStrategy::Unlock CampaignMapSceneStrategy::FindUnlock(const std::string& clearedMission) const {
  const CampaignStates states = CampaignManager::States();
  const int32_t index = IndexOf(clearedMission);
  // End lies one past the last node when the chapter is done. Of eight missions, winning index 2
  // gives 2 to 3 if the next one opens, and 2 to 2 if a later one was won before; winning the last
  // that was missing gives 8 as End.
  const bool isAllDone = states.GetMissionClearedCount(_chapterGuid) == GetNodeCount();
  const bool opensNext = _chapter->ChapterDifficulty == CampaignData::Difficulty::Friendly &&
                         !states.HasClearedMissionFurther(clearedMission);
  return {.Start = index, .End = isAllDone ? GetNodeCount() : opensNext ? index + 1 : index};
}

// Beyond all that the player has done, or else what he has left out.
int32_t CampaignMapSceneStrategy::FindNext() const {
  const CampaignStates states = CampaignManager::States();
  int32_t next = -1;
  for (int32_t i = 0; i < GetNodeCount(); i++) {
    const std::string& mission = _chapter->Missions[static_cast<size_t>(i)].Guid;
    if (states.GetMissionState(mission) != State::Unlocked) continue;
    // The first open mission is kept as a fallback. With 1 and 2 left out, 3 won and 4 open, index
    // 0 is kept, but index 3 is returned, as nothing beyond it is won. If no mission is open, the
    // result is -1.
    if (next < 0) next = i;
    if (!states.HasClearedMissionFurther(mission)) return i;
  }
  return next;
}

Ptr<MissionNodeStrategy> CampaignMapSceneStrategy::MakeNode(int32_t index) const {
  // FindNext gives -1 when nothing is open, which matches no node.
  return New<CampaignMissionNodeStrategy>(_chapter->Missions[static_cast<size_t>(index)].Guid,
                                          index == FindNext());
}

int32_t CampaignMapSceneStrategy::GetFirstLockedNodeIndex() const {
  return CampaignManager::States().GetFirstStateMissionIndex(_chapterGuid, State::Locked);
}

int32_t CampaignMapSceneStrategy::GetInitialScrollIndex() const {
  if (_unlock.IsThere()) return _unlock.Start;
  const int32_t last = IndexOf(CampaignMemory::GetLastMissionTried());
  // A last mission from another chapter has no index here, so the next one to play is taken, or
  // the first node when there is none.
  return last >= 0 ? last : std::max(0, FindNext());
}

std::string CampaignMapSceneStrategy::GetSceneName() const {
  return _chapter ? _chapter->ChapterSceneName : CampaignChapterData().ChapterSceneName;
}

void CampaignMapSceneStrategy::PostInitializeScene() {
  if (_chapter) CampaignManager::Instance().SetChapterMissionsAsSeen(_chapterGuid);
}

// Chapters that have opened, or are complete, are seen among the others. The tutorial leads on without them.
void CampaignMapSceneStrategy::OnUnlockShown() {
  CampaignManager& manager = CampaignManager::Instance();
  if (manager.News().IsAboutChapters() && RunningGame::Current().IsTutorialComplete()) {
    PopupCampaignCourse::ShowNews();
  } else {
    // During the tutorial, news about chapters are dropped here too, and don't come up again at
    // the next map.
    manager.MarkNewsAsShown();
  }
}

// --- A mission

void CampaignMissionNodeStrategy::StartMissionFlow() { StartToShowDialogs(_mission); }

State CampaignMissionNodeStrategy::GetState() const {
  return CampaignManager::States().GetMissionState(_mission);
}

std::vector<State> CampaignMissionNodeStrategy::GetDifficultyStates() const {
  const CampaignStates states = CampaignManager::States();
  std::vector<State> shown;
  for (const auto& version : CampaignManager::VersionsOf(_mission)) {
    // Closed versions are left out, so the length of the result tells how many are open, the
    // easiest first.
    if (states.IsOpen(version.Guid)) shown.push_back(states.GetMissionState(version.Guid));
  }
  return shown;
}

Ptr<RewardData> CampaignMissionNodeStrategy::GetWidgetReward() const {
  const auto mission = CampaignMissionData::Link(_mission).GetNoWarning();
  // Once the mission is open, its node has no reward to show.
  if (!mission || !mission->ShowRewardWidget || GetState() != State::Locked) return nullptr;
  return FindWidgetReward(mission->RewardList);
}

}  // namespace Zal
