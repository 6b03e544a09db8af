#include "ui/battle_tab/campaign_page.h"

#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/popup_campaign_course.h"
#include "ui/battle_tab/play_reminder.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

bool s_hasBeenHereInThisSession = false;

}  // namespace

void CampaignPage::Describe(Engine::Fields& fields) { fields("_chapter", _chapter); }

void CampaignPage::ArrangeTemplate() {
  constexpr float MARGIN = 44, SIZE = (1080 - 2 * MARGIN) / ChapterRow::WIDTH;
  // It grows upwards from its lower left corner.
  PlaceFromTop(*_chapter, MARGIN, 16 + (SIZE - 1) * ChapterRow::HEIGHT,
               {ChapterRow::WIDTH, ChapterRow::HEIGHT});
  _chapter->Owner().LocalScale = {SIZE, SIZE, 1};
}

void CampaignPage::RemindOfMissions() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  const bool isOver = CampaignManager::States().GetCampaignState() != CampaignEntityState::Unlocked;
  const bool isLongAgo =
      IsReminderDue(GameMode::Campaign, settings ? settings->CampaignPlayReminderDelay : 0);
  if (!isOver && isLongAgo && !s_hasBeenHereInThisSession)
    return CallToActionHelper::DispatchCampaignPlayReminder();
  CallToActionHelper::RemoveCampaignPlayReminder();
}

void CampaignPage::OnEnabled() {
  s_hasBeenHereInThisSession = true;
  CallToActionHelper::RemoveCampaignPlayReminder();
  _chapter->MarksChosen = false;
  _chapter->WhenTapped = [] { PopupManager::Instance().Show(PopupCampaignCourse::POPUP_ID); };
  _listeners.Add(EventDelegate::CampaignProgressionBootstrapReceivedEvent, this, &CampaignPage::ShowChapter);
  // The map may have chosen another chapter.
  _listeners.Add(EventDelegate::NodeMapLoadingEndedEvent, this, &CampaignPage::ShowChapter);
  _listeners.Add(EventDelegate::OnCampaignSceneCompletionAnimDone, this, &CampaignPage::ShowChapter);
  ShowChapter();
}

void CampaignPage::ShowChapter() {
  const std::string chapter = CampaignManager::Instance().SelectedChapterGuid();
  _chapter->Owner().SetActive(!chapter.empty());
  if (chapter.empty()) return;
  _chapter->Show(chapter);
  _chapter->Say(Localize("IDS_CAMPAIGN_CHAPTERS") + " ›");
}

}  // namespace Zal
