/*
 * Tells what has changed in the campaign by comparing two snapshots: the progress that
 * CampaignMemory stored when the map last showed it, and the one in PlayerSave now. The difference
 * is kept as news, and the news decide which chapter the map shows next. LookForNews has to come
 * first, then whoever reads News(), and MarkNewsAsShown last, as it makes the present progress the
 * new snapshot. The selected chapter is chosen when somebody first asks and then kept, while the
 * marks on skipped missions are worked out anew when progress arrives.
 */
#include "features/campaign/campaign_manager.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "engine/core/contains.h"
#include "events/campaign_events.h"
#include "features/campaign/campaign_memory.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "session/states/node_map_states.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using State = CampaignEntityState;
using Guids = CampaignManager::Guids;

namespace {

constexpr auto ANY_DIFFICULTY = CampaignData::Difficulty::None;
constexpr int32_t ANY_COURSE = CampaignData::ANY_COURSE;

// A reference to the live save, which shows later changes too; whoever needs the state from before
// has to copy it.
const CampaignProgression& Progress() { return PlayerSave::Instance().Get<CampaignProgression>(); }

CampaignNews Compare(const CampaignStates& before, const CampaignStates& now, const std::string& lastTried) {
  CampaignNews news;
  const CampaignData& campaign = now.Campaign();
  // Stops at the first course that has opened: if 1 and 2 open together, the news name 1.
  for (int32_t course = 0; course < std::ssize(campaign.Courses) && news.UnlockedCourse < 0; course++) {
    const bool isNew = before.GetChapterCourseState(course) == State::Locked &&
                       now.GetChapterCourseState(course) == State::Unlocked;
    if (isNew) news.UnlockedCourse = course;
  }
  for (const auto& chapter : campaign.GetChapterList(ANY_COURSE, ANY_DIFFICULTY, true)) {
    const State former = before.GetChapterState(chapter.Guid), present = now.GetChapterState(chapter.Guid);
    // Chapters of the new course are covered by the course itself and stay out of the list.
    // Without a new course this compares with -1.
    const bool isInNewCourse = chapter.GetOrDefault()->CourseIndex == news.UnlockedCourse;
    if (former == State::Locked && present == State::Unlocked && !isInNewCourse)
      news.UnlockedChapters.push_back(chapter.Guid);
    if (former != State::Completed && present == State::Completed)
      news.CompletedChapters.push_back(chapter.Guid);
  }
  const auto isWon = [](State state) { return state == State::Cleared || state == State::Completed; };
  for (const std::string& mission : campaign.GetAllMissions()) {
    const bool isNew = isWon(now.GetMissionState(mission)) && !isWon(before.GetMissionState(mission));
    // A later mission replaces an earlier one until the last one tried is found, which then stays.
    // With a, b and c newly won and b tried last, a is taken, b replaces it and c doesn't. If none
    // of them was tried last, it ends at c.
    if (isNew && (news.ClearedMission.empty() || news.ClearedMission != lastTried))
      news.ClearedMission = mission;
  }
  // A change, not a state: a campaign that was Cleared at the last showing and still is leaves
  // Unlocked here.
  if (now.GetCampaignState() != before.GetCampaignState()) news.Campaign = now.GetCampaignState();
  return news;
}

// The difficulties of which the player has just cleared the last chapter.
void ReportClearedDifficulties(const CampaignProgression& before, const CampaignProgression& now) {
  using Difficulty = CampaignData::Difficulty;
  const auto isCleared = [](const CampaignProgression& progress, Difficulty difficulty) {
    const CampaignStates states(progress);
    const int32_t count = states.GetChapterCount(ANY_COURSE, difficulty);
    // Without the check for zero, a difficulty that has no chapters would count as cleared, as 0
    // equals 0.
    return count > 0 && states.GetChapterClearedCount(ANY_COURSE, difficulty) == count;
  };
  for (const auto& [difficulty, label] :
       {std::pair{Difficulty::Friendly, "starter"}, {Difficulty::Beginner, "intermediate"}}) {
    // Looks for the step from not cleared to cleared, so progress that arrives with the difficulty
    // cleared in both snapshots sends nothing.
    if (!isCleared(before, difficulty) && isCleared(now, difficulty))
      AnalyticsUtilities::LogEvent(&TrackingConfiguration::CampaignModeAllMissionsCleared,
                                   {{"campaign_difficulty", std::string(label)}});
  }
}

}  // namespace

bool CampaignNews::IsAboutChapters() const {
  return UnlockedCourse >= 0 || !UnlockedChapters.empty() || !CompletedChapters.empty() ||
         Campaign != State::Unlocked;
}

CampaignStates CampaignManager::States() { return CampaignStates(Progress()); }

// Goes by position: the mission's index in its own chapter picks the mission at the same index in
// the easiest version, and the harder ones follow from there. A mission at index 2 of a harder
// chapter leads to Missions[2] of the easiest. So the versions of a chapter must list their
// missions in the same order. Empty when the chapter or the index isn't found.
std::vector<CampaignMissionData::Link> CampaignManager::VersionsOf(const std::string& missionGuid) {
  const CampaignStates states = States();
  const CampaignData& campaign = states.Campaign();
  const auto easiest = CampaignChapterData::Link(
      campaign.GetLowestDifficultyOfChapter(campaign.GetChapterDataLink(missionGuid).Guid));
  const int32_t index = campaign.GetMissionIndex(missionGuid);
  const auto chapter = easiest.GetNoWarning();
  if (!chapter || index < 0 || index >= std::ssize(chapter->Missions)) return {};
  return campaign.GetNextDifficultyMissions(chapter->Missions[static_cast<size_t>(index)].Guid);
}

void CampaignManager::OnCreated() {
  _listeners.Add(EventDelegate::CampaignProgressionReceivedEvent,
                 [this](const Ptr<CampaignProgression>& before, const Ptr<CampaignProgression>& now) {
                   RefreshMarks();
                   if (before && now) ReportClearedDifficulties(*before, *now);
                 });
  _listeners.Add(EventDelegate::CampaignMissionStarted, &CampaignManager::OnMissionStarted);
  // It may be another campaign.
  _listeners.Add(EventDelegate::CampaignProgressionBootstrapReceivedEvent, [this] {
    // Both may name chapters and missions of the former campaign. Once the guid is empty,
    // SelectedChapterGuid chooses again at its next call.
    _selectedChapterGuid.clear();
    _news = {};
    RefreshMarks();
  });
}

// --- The chapter on the map

// Where the player has begun something, he goes on with it.
std::string CampaignManager::SelectedChapterGuid() {
  if (!_selectedChapterGuid.empty()) return _selectedChapterGuid;
  const CampaignStates states = States();
  const CampaignData& campaign = states.Campaign();
  const std::string lastPlayed = campaign.GetChapterDataLink(CampaignMemory::GetLastMissionTried()).Guid;
  // A last chapter that is still open skips this line, and the next one takes its easiest version.
  // Otherwise the first open chapter is chosen; if none is open, the last one played serves again,
  // and without that the campaign's first.
  if (lastPlayed.empty() || states.GetChapterState(lastPlayed) != State::Unlocked)
    _selectedChapterGuid = states.GetChapterFirstState(State::Unlocked);
  if (_selectedChapterGuid.empty()) _selectedChapterGuid = campaign.GetLowestDifficultyOfChapter(lastPlayed);
  if (_selectedChapterGuid.empty()) _selectedChapterGuid = campaign.FirstChapter.Guid;
  return _selectedChapterGuid;
}

std::string CampaignManager::GetPlayedChapter() {
  const std::string selected = SelectedChapterGuid();
  // The selection is kept at the easiest difficulty, also when that one is cleared. With
  // chapter_meadow cleared and its next version open, this gives chapter_meadow_beginner.
  const std::string open = States().GetChapterFirstStateDifficulty(selected, State::Unlocked);
  return open.empty() ? selected : open;
}

std::string CampaignManager::GetSceneName() {
  return CampaignChapterData::Link(SelectedChapterGuid()).GetOrDefault()->ChapterSceneName;
}

void CampaignManager::SwitchChapter(const std::string& chapterGuid) {
  const CampaignStates states = States();
  const std::string easiest = states.Campaign().GetLowestDifficultyOfChapter(chapterGuid);
  if (states.GetChapterState(easiest) == State::Locked) return;
  // Set before the reload, since the map that is built then asks for the selection. In other
  // states, the next map finds it.
  _selectedChapterGuid = easiest;
  GameStateController& game = GameStateController::Instance();
  if (game.IsInCurrentState(GameState::CampaignMap)) {
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(CampaignMap_State::IS_RELOADING, true);
    game.ReloadState(parameters);
  }
  EventDelegate::FireOnChapterSwitch();
}

// --- News

void CampaignManager::LookForNews() {
  // Nothing to compare with on this device, so the present progress becomes the snapshot and old
  // victories aren't announced as new.
  if (!CampaignMemory::HasShownProgress()) return MarkNewsAsShown();
  const CampaignProgression shown = CampaignMemory::GetShownProgress();
  const CampaignStates before(shown), now = States();
  // The stored snapshot stays as it is, so that a second call before MarkNewsAsShown finds the
  // same changes again, together with later ones.
  _news = Compare(before, now, CampaignMemory::GetLastMissionTried());
  const std::string chapter = GetChapterOfNews(now);
  if (!chapter.empty()) _selectedChapterGuid = now.Campaign().GetLowestDifficultyOfChapter(chapter);
}

// A mission that was won is seen in its own chapter, also when others have opened.
std::string CampaignManager::GetChapterOfNews(const CampaignStates& states) const {
  if (!_news.ClearedMission.empty()) return states.Campaign().GetChapterDataLink(_news.ClearedMission).Guid;
  if (!_news.UnlockedChapters.empty())
    return states.Campaign().GetLowestDifficultyChapter(_news.UnlockedChapters);
  return states.Campaign().GetLowestDifficultyChapter(_news.CompletedChapters);
}

// The first chapter of a new course, or else the easiest of all that have opened.
void CampaignManager::ChooseOpenedChapter() {
  const CampaignStates states = States();
  const CampaignData& campaign = states.Campaign();
  Guids opened = _news.UnlockedChapters;
  if (_news.UnlockedCourse >= 0) {
    const auto isOpen = [&](const auto& chapter) {
      return states.GetChapterState(chapter.Guid) != State::Locked;
    };
    const auto ofCourse =
        campaign.GetChapterList(_news.UnlockedCourse, CampaignData::Difficulty::Friendly, true);
    const auto first = std::ranges::find_if(ofCourse, isOpen);
    // Replaces the whole list, as Compare has left the chapters of the new course out of it. If
    // none of them is open, the list stays and the easiest of it is taken.
    if (first != ofCourse.end()) opened = {first->Guid};
  }
  const std::string chapter = campaign.GetLowestDifficultyChapter(opened);
  if (!chapter.empty()) _selectedChapterGuid = campaign.GetLowestDifficultyOfChapter(chapter);
}

// News() hands out a reference to what is emptied here, so a caller that still needs the news
// afterwards has to copy them first.
void CampaignManager::MarkNewsAsShown() {
  _news = {};
  CampaignMemory::SetShownProgress(Progress());
}

void CampaignManager::OnMissionStarted(const std::string& missionGuid) {
  const auto isWon = [](const std::string& mission) { return Progress().IsClearedOrCompletedState(mission); };
  // Must be asked before the mission is remembered below, as from then on it is true. The
  // victories count too, for a player who has begun on another device and has no last mission on
  // this one.
  const bool hasBegun = !CampaignMemory::GetLastMissionTried().empty() ||
                        std::ranges::any_of(States().Campaign().GetAllMissions(), isWon);
  if (!hasBegun) AnalyticsUtilities::LogEvent(&TrackingConfiguration::CampaignModeBegin);
  CampaignMemory::SetLastMissionTried(missionGuid);
}

// --- Marks

void CampaignManager::RefreshMarks() {
  _firstChapterWithNewMissions.clear();
  const CampaignStates states = States();
  Guids seen = CampaignMemory::GetSeenMissions();
  const size_t seenBefore = seen.size();
  for (const auto& chapter : states.Campaign().GetChapterList(ANY_COURSE, ANY_DIFFICULTY, true)) {
    const Guids skipped = states.GetPreviousNotClearedMissions(chapter.Guid);
    for (const auto& mission : chapter.GetOrDefault()->Missions) {
      const bool isSkipped = Engine::Contains(skipped, mission.Guid);
      if (!isSkipped)
        std::erase(seen, mission.Guid);  // it may be skipped again in a new version of the campaign
      // Runs after the erasure above, so that seen holds what is both skipped and known. Missions
      // that were won or seen come to the other branch, which takes their marks away.
      if (isSkipped && !Engine::Contains(seen, mission.Guid)) {
        CallToActionHelper::DispatchChapterHasNewMissions(chapter.Guid, mission.Guid);
        CallToActionHelper::DispatchCampaignTabAlert(mission.Guid);
        if (_firstChapterWithNewMissions.empty()) _firstChapterWithNewMissions = chapter.Guid;
      } else {
        CallToActionHelper::RemoveChapterHasNewMissions(chapter.Guid, mission.Guid);
        CallToActionHelper::RemoveCampaignTabAlert(mission.Guid);
      }
    }
  }
  // The loop can only shorten the list, so an equal size means that nothing has changed and needs
  // no saving.
  if (seen.size() != seenBefore) CampaignMemory::SetSeenMissions(seen);
}

void CampaignManager::SetChapterMissionsAsSeen(const std::string& chapterGuid) {
  Guids seen = CampaignMemory::GetSeenMissions();
  const size_t seenBefore = seen.size();
  for (const std::string& mission : States().GetPreviousNotClearedMissions(chapterGuid)) {
    if (!Engine::Contains(seen, mission)) seen.push_back(mission);
  }
  if (seen.size() == seenBefore) return;
  // Saved before the refresh, because RefreshMarks reads the list from CampaignMemory again;
  // otherwise the marks would stay.
  CampaignMemory::SetSeenMissions(seen);
  RefreshMarks();
}

}  // namespace Zal
