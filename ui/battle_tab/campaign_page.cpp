#include "ui/battle_tab/campaign_page.h"

#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "features/campaign/campaign_manager.h"
#include "ui/battle_tab/play_reminder.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void CampaignPage::Describe(Engine::Fields& fields) { fields("_chapters", _chapters); }

void CampaignPage::ArrangeTemplate() { PlaceFromTop(*_chapters, 0, 16, {1080, ChapterStrip::HEIGHT}); }

void CampaignPage::RemindOfMissions() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  const bool isOver = CampaignManager::States().GetCampaignState() != CampaignEntityState::Unlocked;
  const bool isLongAgo =
      IsReminderDue(GameMode::Campaign, settings ? settings->CampaignPlayReminderDelay : 0);
  if (!isOver && isLongAgo) return CallToActionHelper::DispatchCampaignPlayReminder();
  CallToActionHelper::RemoveCampaignPlayReminder();
}

std::string CampaignPage::DescribeState() {
  const CampaignStates states = CampaignManager::States();
  const std::string chapter = CampaignManager::Instance().SelectedChapterGuid();
  if (chapter.empty()) return "";
  if (states.GetCampaignState() != CampaignEntityState::Unlocked) return Localize("IDS_COMPLETED");
  const int32_t course = CampaignChapterData::Link(chapter).GetOrDefault()->CourseIndex;
  const auto* const data = states.Campaign().GetChapterCourseData(course);
  return data ? Localize(data->CourseTitle, {course + 1}) : "";
}

void CampaignPage::OnEnabled() {
  GetWorld().Get<VisitedModes>().All.insert(GameMode::Campaign);
  CallToActionHelper::RemoveCampaignPlayReminder();
  _listeners.Add(EventDelegate::CampaignProgressionBootstrapReceivedEvent, this, &CampaignPage::ShowChapters);
  // The map may have chosen another chapter.
  _listeners.Add(EventDelegate::NodeMapLoadingEndedEvent, this, &CampaignPage::ShowChapters);
  _listeners.Add(EventDelegate::OnCampaignSceneCompletionAnimDone, this, &CampaignPage::ShowChapters);
  ShowChapters();
}

void CampaignPage::ShowChapters() {
  const bool hasCampaign = !CampaignManager::Instance().SelectedChapterGuid().empty();
  _chapters->Owner().SetActive(hasCampaign);
  if (hasCampaign) _chapters->Refresh();
}

}  // namespace Zal
