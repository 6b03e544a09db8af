#include "commands/campaign/campaign_states.h"

#include <algorithm>

#include "engine/core/contains.h"

namespace Zal {

using State = CampaignEntityState;
using Guids = CampaignData::Guids;
using ChapterLink = CampaignData::ChapterLink;

namespace {

constexpr auto ANY_DIFFICULTY = CampaignData::Difficulty::None;
constexpr int32_t ANY_COURSE = CampaignData::ANY_COURSE;

// With its graph.
Ptr<CampaignData> Open(const std::string& guid) {
  Ptr<CampaignData> campaign = DataLink<CampaignData>(guid).GetOrDefault();
  if (campaign->GetChapterList(ANY_COURSE, ANY_DIFFICULTY, true).empty() &&
      campaign->FirstChapter.GetNoWarning())
    campaign->InitChapterData();
  return campaign;
}

}  // namespace

CampaignStates::CampaignStates(const CampaignProgression& progression)
    : _progression(progression), _campaign(Open(progression.CampaignDataGuid)) {}

// --- Missions

State CampaignStates::GetMissionState(const std::string& missionGuid) const {
  if (_campaign->GetChapterDataLink(missionGuid).Guid.empty()) return State::Inexistant;
  if (_progression.IsCompletedState(missionGuid)) return State::Completed;
  if (_progression.IsClearedOrCompletedState(missionGuid)) return State::Cleared;
  return IsMissionUnlocked(missionGuid) ? State::Unlocked : State::Locked;
}

bool CampaignStates::IsOpen(const std::string& missionGuid) const {
  const State state = GetMissionState(missionGuid);
  return state != State::Locked && state != State::Inexistant;
}

bool CampaignStates::HasClearedMissionFurther(const std::string& missionGuid) const {
  return _campaign->IsAnyMissionFurther(_progression.GetClearedMissions(), missionGuid);
}

bool CampaignStates::IsMissionUnlocked(const std::string& missionGuid) const {
  if (HasClearedMissionFurther(missionGuid)) return true;
  const auto chapter = _campaign->GetChapterDataLink(missionGuid).GetOrDefault();
  if (chapter->ChapterDifficulty != CampaignData::Difficulty::Friendly) return IsChapterUnlocked(*chapter);
  return std::ranges::all_of(
      DataLink<CampaignMissionData>(missionGuid).GetOrDefault()->PreviousMissions,
      [this](const auto& previous) { return _progression.IsClearedOrCompletedState(previous.Guid); });
}

int32_t CampaignStates::GetFirstStateMissionIndex(const std::string& chapterGuid, State state) const {
  const auto& missions = ChapterLink(chapterGuid).GetOrDefault()->Missions;
  const auto found = std::ranges::find_if(
      missions, [&](const auto& mission) { return GetMissionState(mission.Guid) == state; });
  return found == missions.end() ? -1 : static_cast<int32_t>(found - missions.begin());
}

int32_t CampaignStates::GetMissionClearedCount(const std::string& chapterGuid) const {
  return static_cast<int32_t>(std::ranges::count_if(
      ChapterLink(chapterGuid).GetOrDefault()->Missions,
      [this](const auto& mission) { return _progression.IsClearedOrCompletedState(mission.Guid); }));
}

int32_t CampaignStates::GetHighestAccessibleDifficultyIndex(
    const std::vector<CampaignMissionData::Link>& versions) const {
  int32_t highest = 0;
  for (int32_t i = 0; i < std::ssize(versions); i++) {
    if (IsOpen(versions[static_cast<size_t>(i)].Guid)) highest = i;
  }
  return highest;
}

// --- Chapters

bool CampaignStates::IsChapterCleared(const std::string& chapterGuid) const {
  return Engine::Contains(_progression.ClearedChapters, chapterGuid);
}

bool CampaignStates::IsChapterUnlocked(const CampaignChapterData& chapter) const {
  return std::ranges::all_of(chapter.PreviousChapters,
                             [this](const auto& previous) { return IsChapterCleared(previous.Guid); });
}

bool CampaignStates::IsChapterCompleted(const CampaignChapterData& chapter) const {
  return std::ranges::all_of(
      chapter.Missions, [this](const auto& mission) { return _progression.IsCompletedState(mission.Guid); });
}

State CampaignStates::GetChapterState(const std::string& chapterGuid) const {
  const auto chapter = ChapterLink(chapterGuid).GetOrDefault();
  if (IsChapterCompleted(*chapter)) return State::Completed;
  if (IsChapterCleared(chapterGuid))
    return GetPreviousNotClearedMissions(chapterGuid).empty() ? State::Cleared : State::Unlocked;
  return IsChapterUnlocked(*chapter) ? State::Unlocked : State::Locked;
}

Guids CampaignStates::GetPreviousNotClearedMissions(const std::string& chapterGuid) const {
  const auto chapter = ChapterLink(chapterGuid).GetOrDefault();
  Guids skipped;
  if (!IsChapterUnlocked(*chapter)) return skipped;
  for (const auto& mission : chapter->Missions) {
    if (!_progression.IsClearedOrCompletedState(mission.Guid) && HasClearedMissionFurther(mission.Guid))
      skipped.push_back(mission.Guid);
  }
  return skipped;
}

std::string CampaignStates::GetChapterFirstState(State state) const {
  for (const ChapterLink& chapter : _campaign->GetChapterList(ANY_COURSE, Difficulty::Friendly, true)) {
    if (GetChapterState(chapter.Guid) == state) return chapter.Guid;
  }
  return "";
}

std::string CampaignStates::GetChapterFirstStateDifficulty(const std::string& chapterGuid,
                                                           State state) const {
  for (const std::string& version : _campaign->GetNextDifficultyChapters(chapterGuid)) {
    if (GetChapterState(version) == state) return version;
  }
  return "";
}

int32_t CampaignStates::GetChapterCount(int32_t courseIndex, Difficulty difficulty) const {
  return static_cast<int32_t>(_campaign->GetChapterList(courseIndex, difficulty, true).size());
}

int32_t CampaignStates::GetChapterClearedCount(int32_t courseIndex, Difficulty difficulty) const {
  const auto chapters = _campaign->GetChapterList(courseIndex, difficulty, true);
  return static_cast<int32_t>(std::ranges::count_if(chapters, [this](const ChapterLink& chapter) {
    const State state = GetChapterState(chapter.Guid);
    return state == State::Cleared || state == State::Completed;
  }));
}

bool CampaignStates::AreCleared(const std::vector<ChapterLink>& chapters) const {
  return std::ranges::all_of(chapters,
                             [this](const ChapterLink& chapter) { return IsChapterCleared(chapter.Guid); });
}

bool CampaignStates::AreCompleted(const std::vector<ChapterLink>& chapters) const {
  return std::ranges::all_of(
      chapters, [this](const ChapterLink& chapter) { return IsChapterCompleted(*chapter.GetOrDefault()); });
}

// --- Courses, and all of them

State CampaignStates::GetChapterCourseState(int32_t courseIndex) const {
  if (AreCompleted(_campaign->GetChapterList(courseIndex, ANY_DIFFICULTY, true))) return State::Completed;
  const auto easiest = _campaign->GetChapterList(courseIndex, Difficulty::Friendly, true);
  if (AreCleared(_campaign->GetChapterList(courseIndex, Difficulty::Friendly, false))) {
    const bool hasSkipped = std::ranges::any_of(easiest, [this](const ChapterLink& chapter) {
      return !GetPreviousNotClearedMissions(chapter.Guid).empty();
    });
    return hasSkipped ? State::Unlocked : State::Cleared;
  }
  const bool isOpen = std::ranges::any_of(
      easiest, [this](const ChapterLink& chapter) { return IsChapterUnlocked(*chapter.GetOrDefault()); });
  return isOpen ? State::Unlocked : State::Locked;
}

// Optional chapters don't matter until everything is to be completed.
State CampaignStates::GetCampaignState() const {
  const auto all = _campaign->GetChapterList(ANY_COURSE, ANY_DIFFICULTY, true);
  if (all.empty()) return State::Unlocked;
  if (AreCompleted(all)) return State::Completed;
  const auto main = _campaign->GetChapterList(ANY_COURSE, ANY_DIFFICULTY, false);
  const bool isCleared = std::ranges::all_of(main, [this](const ChapterLink& chapter) {
    const State state = GetChapterState(chapter.Guid);
    return state == State::Cleared || state == State::Completed;
  });
  return isCleared ? State::Cleared : State::Unlocked;
}

}  // namespace Zal
