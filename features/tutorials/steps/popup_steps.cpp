// Something is shown to the player, and mostly waits for his answer.
#include "data/records/tutorials/popup_steps.h"

#include "commands/session/start_bootstrap.h"
#include "content/audio/audio_manager.h"
#include "content/bundles/asset_references.h"
#include "core/util/localize.h"
#include "engine/interface/canvas.h"
#include "engine/scene/template.h"
#include "events/map_events.h"
#include "features/narrative/popup_campaign_dialog.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/steps/steps.h"
#include "features/unlocks/unlock_manager.h"
#include "map/world/gps/gps_popups.h"
#include "map/world/gps/location_permissions.h"
#include "social/gamer_id_provider.h"
#include "social/names/popup_choose_picture.h"
#include "social/names/popup_rename.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::Routine;

namespace {

Routine WaitUntilClosed(std::string popupId) {
  CloseWithRun(popupId);
  co_await Engine::Until([&popupId] { return !PopupManager::Instance().IsPopupOpen(popupId); });
}

// Under a dialog that stays, the player couldn't answer any other popup.
bool HasAnsweredAll() {
  const PopupManager& popups = PopupManager::Instance();
  return !popups.IsPopupOpen() || popups.IsOnlyPopupOpen(PopupTutorialDialog::POPUP_ID);
}

Routine Talk(Ptr<ShowPopupTutorialDialog> step) {
  if (step->IsCloseOnClick) {
    co_await PopupTutorialDialog::Tell(step->Dialogs);
  } else {
    co_await Engine::Until(&HasAnsweredAll);
    PopupTutorialDialog::Open(step->Dialogs, DialogEnd::Stays);
    CloseWithRun(PopupTutorialDialog::POPUP_ID);
  }
  if (!step->TrackingStepName.empty()) FTUE::Instance().TrackSubStep(step->TrackingStepName);
}

Routine Narrate(Ptr<ShowBigPopupTutorialDialog> step) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupCampaignDialog::NARRATIVE_DATA, step->Dialogs.GetNoWarning());
  parameters->addParam(PopupCampaignDialog::CLOSE_BUTTON, false);
  PopupCampaignDialog::OpenPopup(parameters);
  co_await WaitUntilClosed(std::string(PopupCampaignDialog::POPUP_ID));
}

Routine IntroduceGps(Ptr<ShowGpsIntroductionPopup> step) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(GpsIntroductionPopup::TITLE_KEY, Localize(step->TitleLocKey));
  parameters->addParam(GpsIntroductionPopup::BODY_KEY, Localize(step->DescriptionLocKey));
  parameters->addParam(GpsIntroductionPopup::DONE_KEY, Localize(step->DoneLocKey));
  PopupManager::Instance().Show(GpsIntroductionPopup::POPUP_ID, parameters);
  FTUE::Instance().TrackSubStep("GPS_intro_popup_shown");
  CloseWithRun(GpsIntroductionPopup::POPUP_ID);
  const auto popup = PopupManager::Instance().GetPopupById(GpsIntroductionPopup::POPUP_ID);
  if (!popup) co_return;
  bool isDone = false;
  Engine::Listeners listeners;
  listeners.Add(popup->Get<GpsIntroductionPopup>()->Done, [&isDone] { isDone = true; });
  co_await Engine::Until([&] { return isDone || !popup; });
  PopupManager::Instance().Close(GpsIntroductionPopup::POPUP_ID);
}

// As often as the player says no.
Routine LeadToSettings(Ptr<ShowGpsDeepLinkPopup>) {
  using State = LocationPermissionState;
  const auto show = [] {
    const State state = LocationPermissions::GetLocationPermissionState();
    if (state != State::Denied && state != State::NotEnabled) return;
    PopupManager::Instance().Show(GpsDeepLinkPopup::POPUP_ID);
    FTUE::Instance().TrackSubStep("GPS_deeplink_popup_shown");
  };
  show();
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::LocationPermissionReceived, [show](const auto&...) { show(); });
  co_await Engine::Until([] { return LocationPermissions::GetLocationPermissionState() == State::Granted; });
}

Routine TellOfRestart(Ptr<ShowPopupFTUERestart>) {
  if (!std::exchange(Engine::World::Current().Get<FtueRestart>().IsNews, false)) co_return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupOk::TitleId, "IDS_FTUE2_POPUP_RESTART_TITLE");
  parameters->addParam(PopupOk::BodyId, "IDS_FTUE2_POPUP_RESTART_DESC");
  parameters->addParam(PopupOk::OkId, "IDS_OK");
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
  co_await WaitUntilClosed(std::string(PopupOk::POPUP_ID));
}

// He can keep the one that he has. Then he chooses a picture.
Routine AskForName(Ptr<ShowPopupGamerId>) {
  const auto ownPicture = [] { return GamerIdProvider::Instance().MyGamerInfo().IconId; };
  PopupRename::OpenInTutorial([](const std::string& step) { FTUE::Instance().TrackSubStep(step); });
  co_await WaitUntilClosed(std::string(PopupRename::POPUP_ID));
  if (!PopupManager::Instance().IsPopupOpen(PopupChoosePicture::POPUP_ID)) co_return;
  const int64_t before = ownPicture();
  co_await WaitUntilClosed(std::string(PopupChoosePicture::POPUP_ID));
  FTUE::Instance().TrackSubStep(ownPicture() == before ? "symbol_confirmation" : "new_symbol_confirmation");
}

Routine Unlock(Ptr<ShowUnlockPopup> step) {
  if (step->Unlock != Unlockable::None && !UnlockManager::Instance().IsUnlocked(step->Unlock))
    UnlockManager::Instance().Unlock(step->Unlock);
  if (step->UnlockPopupTemplate.IsEmpty()) co_return;
  const auto screen = co_await GetObject(step->UnlockPopupTemplate);
  if (!screen) co_return;
  const auto sound = co_await GetObject(step->UnlockScreenAudioEvent);
  const Engine::Ref<Engine::SceneObject> shown = Engine::Instantiate(*screen);
  // Without one he would never see it, and wait for ever.
  if (!shown->Get<Engine::Canvas>()) shown->Add<Engine::Canvas>().SetSortingLayer("Popup");
  if (sound) AudioManager::Instance().PlayAudioEventOneOff(sound);
  co_await Engine::Until([&shown] { return !shown; });
}

}  // namespace

void CloseWithRun(std::string_view popupId) {
  FTUE::Instance().Afterwards(
      [popup = PopupManager::Instance().GetPopupById(popupId)] { PopupManager::Instance().Close(popup); });
}

void DefinePopupSteps(Engine::World& world) {
  DefineTutorialStep<ShowPopupTutorialDialog>(world, &Talk);
  DefineTutorialStep<ClosePopupTutorialDialog>(
      world, [](const Ptr<ClosePopupTutorialDialog>&) { PopupTutorialDialog::CloseOpen(); });
  DefineTutorialStep<ShowBigPopupTutorialDialog>(world, &Narrate);
  DefineTutorialStep<ShowGpsIntroductionPopup>(world, &IntroduceGps);
  DefineTutorialStep<ShowGpsDeepLinkPopup>(world, &LeadToSettings);
  DefineTutorialStep<ShowPopupFTUERestart>(world, &TellOfRestart);
  DefineTutorialStep<ShowPopupGamerId>(world, &AskForName);
  DefineTutorialStep<ShowUnlockPopup>(world, &Unlock);
}

}  // namespace Zal
