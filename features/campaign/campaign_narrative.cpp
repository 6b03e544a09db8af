/*
 * Brings the player from a tapped mission to the popup with its objectives, by one of two ways. If
 * the mission has a dialog, that popup comes first and opens the objectives when it is done;
 * otherwise they open at once.
 */
#include "features/campaign/campaign_narrative.h"

#include "data/framework/running_game.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/popup_campaign_objective.h"
#include "features/narrative/popup_campaign_dialog.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// Of the hardest version that he can play; none when nobody has anything to say.
Ptr<NarrativeData> GetNarrative(const CampaignStates& states, const std::string& missionGuid) {
  const auto versions = CampaignManager::VersionsOf(missionGuid);
  // A closed mission has no dialog, but StartToShowDialogs still opens its objectives. The check
  // for empty protects the index into the versions below.
  if (versions.empty() || !states.IsOpen(missionGuid)) return nullptr;
  const auto played = versions[static_cast<size_t>(states.GetHighestAccessibleDifficultyIndex(versions))];
  const auto narrative = played.GetOrDefault()->NarrativeData.GetNoWarning();
  // A narrative with an empty list counts as none, as its popup would have nothing to say.
  return narrative && !narrative->DialogList.empty() ? narrative : nullptr;
}

}  // namespace

void StartToShowDialogs(const std::string& missionGuid) {
  const auto narrative = GetNarrative(CampaignManager::States(), missionGuid);
  if (!narrative) return PopupCampaignObjective::OpenPopup(missionGuid);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupCampaignDialog::NARRATIVE_DATA, narrative);
  parameters->addParam(PopupCampaignDialog::CLOSE_BUTTON, RunningGame::Current().IsTutorialComplete());
  PopupManager::Instance().Show(PopupCampaignDialog::POPUP_ID, parameters,
                                [missionGuid](Engine::SceneObject& popup) {
                                  // Both functions hold their own copy of the guid, since the
                                  // parameter is a reference and Done is called after this
                                  // function has returned.
                                  popup.Get<PopupCampaignDialog>()->Done = [missionGuid] {
                                    PopupCampaignObjective::OpenPopup(missionGuid);
                                  };
                                });
}

}  // namespace Zal
