#include "features/campaign/popup_campaign_course.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "features/campaign/popup_campaign_celebration.h"
#include "features/node_map/campaign_sfx_controller.h"
#include "session/states/current_state.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/scroll_rect_snap.h"

namespace Zal {

using State = CampaignEntityState;
using Guids = CampaignManager::Guids;

namespace {

struct Entry {
  std::string Chapter, Heading;
};

// How the player gets on from there.
const char* HintOf(const CampaignStates& states, int32_t course) {
  const State state = states.GetChapterCourseState(course);
  const bool isLast = course + 1 == std::ssize(states.Campaign().Courses);
  if (state == State::Completed) return isLast ? "IDS_CAMPAIGN_COMPLETED_POPUP_DESC" : "IDS_COURSE_COMPLETED";
  if (state == State::Cleared) return "IDS_COMPLETE_ALL_DIFFICULTIES";
  return isLast ? "IDS_CLEAR_CHAPTERS_DESC" : "IDS_CLEAR_STARTER_CHAPTERS_DESC";
}

std::string HeadingOf(const CampaignStates& states, int32_t course) {
  constexpr auto EASIEST = CampaignData::Difficulty::Friendly;
  const auto* const data = states.Campaign().GetChapterCourseData(course);
  std::string heading = data ? Localize(data->CourseTitle, {course + 1}) : "";
  if (states.GetChapterCourseState(course) != State::Locked)
    heading += " · " + Localize("IDS_CLEARED", {states.GetChapterClearedCount(course, EASIEST),
                                                states.GetChapterCount(course, EASIEST)});
  return heading + "\n<size=32>" + Localize(HintOf(states, course)) + "</size>";
}

std::vector<Entry> MakeEntries() {
  std::vector<Entry> entries;
  const CampaignStates states = CampaignManager::States();
  for (int32_t course = 0; course < std::ssize(states.Campaign().Courses); course++) {
    std::string heading = HeadingOf(states, course);
    for (const auto& chapter :
         states.Campaign().GetChapterList(course, CampaignData::Difficulty::Friendly, true))
      entries.push_back({chapter.Guid, std::exchange(heading, "")});
  }
  return entries;
}

// At its easiest, as the rows show it. Empty for none.
std::string SkippedChapter() {
  const std::string& chapter = CampaignManager::Instance().FirstChapterWithNewMissions();
  return chapter.empty() ? "" : CampaignManager::States().Campaign().GetLowestDifficultyOfChapter(chapter);
}

// What has happened to a chapter at any of its difficulties: what is complete comes before what that has opened.
std::vector<std::string> DescribeNews(const CampaignNews& news, const std::string& chapter) {
  const CampaignStates states = CampaignManager::States();
  const Guids versions = states.Campaign().GetNextDifficultyChapters(chapter);
  const auto isIn = [](const Guids& changed) {
    return [&changed](const std::string& guid) { return Engine::Contains(changed, guid); };
  };
  const bool isOfNewCourse =
      CampaignChapterData::Link(chapter).GetOrDefault()->CourseIndex == news.UnlockedCourse &&
      states.GetChapterState(chapter) != State::Locked;
  std::vector<std::string> texts;
  if (std::ranges::any_of(versions, isIn(news.CompletedChapters))) {
    const bool isAllDone = std::ranges::all_of(
        versions, [&](const auto& one) { return states.GetChapterState(one) == State::Completed; });
    texts.push_back(isAllDone ? "IDS_CAMPAIGN_CHAPTER_COMPLETED" : "IDS_DIFFICULTY_COMPLETED");
  }
  if (isOfNewCourse || isIn(news.UnlockedChapters)(chapter)) {
    texts.push_back("IDS_CHAPTER_UNLOCKED");
  } else if (std::ranges::any_of(versions, isIn(news.UnlockedChapters))) {
    texts.push_back("IDS_DIFFICULTY_UNLOCKED");
  }
  return texts;
}

}  // namespace

// The map leads on from what he has won, unless he has gone to another chapter, whose map is loaded.
Engine::Routine PopupCampaignCourse::EndNews(std::string former, State campaign) {
  CampaignManager& manager = CampaignManager::Instance();
  const std::string next = manager.SelectedChapterGuid();
  co_await Engine::Until([] { return !PopupManager::Instance().IsPopupOpen(POPUP_ID); });
  EventDelegate::FireOnCampaignSceneCompletionAnimDone();
  const bool isStillThere = manager.SelectedChapterGuid() == next && IsAt(GameState::CampaignMap);
  if (isStillThere && next != former) {
    manager.SwitchChapter(next);
  } else if (isStillThere) {
    EventDelegate::FireNodeMapLoadingEndedEvent();
  }
  if (campaign != State::Unlocked) PopupCampaignCelebration::OpenPopup(campaign == State::Completed);
}

void PopupCampaignCourse::ShowNews() {
  CampaignManager& manager = CampaignManager::Instance();
  const CampaignNews news = manager.News();
  const std::string former = manager.SelectedChapterGuid();
  manager.ChooseOpenedChapter();
  manager.MarkNewsAsShown();
  if (news.Campaign == State::Completed)
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::CampaignModeEnd);
  PopupManager::Instance().Show(POPUP_ID, [news](Engine::SceneObject& popup) {
    auto& self = *popup.Get<PopupCampaignCourse>();
    self._gliding.Stop();
    self._gliding = self.Start(self.PlayNews(news));
    EventDelegate::FirePopupCampaignCourseStartAnimEvent();
  });
  manager.Start(EndNews(former, news.Campaign));
}

void PopupCampaignCourse::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_chapters", _chapters);
  fields("_upButton", _upButton);
  fields("_downButton", _downButton);
  fields("_closeButton", _closeButton);
}

void PopupCampaignCourse::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_CAMPAIGN_CHAPTERS"));
  _listeners.Add(EventDelegate::OnChapterSwitchEvent, [this] { ClosePopup(); });
  ShowChapters();
  for (const auto& button : {_upButton, _downButton}) {
    _listeners.Add(button->Clicked, [this, button] {
      const auto row = _shortcuts.StepAt(*button);
      if (!row) return;
      _gliding.Stop();
      _gliding = Start(GlideIntoView(Engine::RectOf(_rows[size_t(*row)])));
    });
  }
  _shortcuts.Hide();
  _shortcuts.LabelOf = [this](int32_t row) {
    const auto chapter = CampaignChapterData::Link(_rows[size_t(row)].ChapterGuid()).GetOrDefault();
    return (InterestOf(row) == StepInterest::Collectable ? Localize("IDS_NEW") + " · " : "") +
           Localize(chapter->Title);
  };
  _gliding = Start(GlideToChapter());
}

// --- The ways to his own chapter, and to one in which he has skipped something

void PopupCampaignCourse::OnFirstFrame() {
  if (const auto view = _chapters->GetAbove<Engine::ScrollView>()) _shortcuts.Place(*view);
}

void PopupCampaignCourse::OnFrame() {
  constexpr double SECONDS = 0.3;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _nextLook) return;
  _nextLook = now + SECONDS;
  _shortcuts.Show(_rows, [this](int32_t row) { return InterestOf(row); });
}

StepInterest PopupCampaignCourse::InterestOf(int32_t row) const {
  const std::string& chapter = _rows[size_t(row)].ChapterGuid();
  if (chapter == SkippedChapter()) return StepInterest::Collectable;
  return chapter == CampaignManager::Instance().SelectedChapterGuid() ? StepInterest::Next
                                                                      : StepInterest::None;
}

Engine::Routine PopupCampaignCourse::GlideToChapter() {
  co_await Engine::NextFrame();  // the rows have their places then
  const std::string skipped = SkippedChapter();
  const std::string wanted = skipped.empty() ? CampaignManager::Instance().SelectedChapterGuid() : skipped;
  for (size_t i = 0; i < _rows.Count(); i++) {
    if (_rows[i].ChapterGuid() != wanted) continue;
    const Engine::Ref<Engine::RectTransform> place = Engine::RectOf(_rows[i]);
    co_await GlideIntoView(place);
  }
}

void PopupCampaignCourse::ShowChapters() {
  _rows.Show(MakeEntries(), [this](ChapterRow& row, const Entry& entry) {
    row.Show(entry.Chapter, entry.Heading);
    row.WhenTapped = [this, chapter = entry.Chapter] {
      if (chapter == CampaignManager::Instance().SelectedChapterGuid()) {
        ClosePopup();
      } else {
        ChooseChapter(chapter);
      }
    };
  });
}

Engine::Routine PopupCampaignCourse::PlayNews(CampaignNews news) {
  co_await Engine::NextFrame();  // the rows have their places then
  for (size_t i = 0; i < _rows.Count(); i++) {
    ChapterRow& row = _rows[i];
    const std::vector<std::string> texts = DescribeNews(news, row.ChapterGuid());
    if (texts.empty()) continue;
    const Engine::Ref<Engine::RectTransform> place = Engine::RectOf(row);
    co_await GlideIntoView(place);
    for (const std::string& text : texts) {
      CampaignSfxController::PlaySfx(&CampaignSfxData::ChapterUnlockSfx);
      co_await row.PlayAnim(Localize(text));
    }
  }
}

}  // namespace Zal
