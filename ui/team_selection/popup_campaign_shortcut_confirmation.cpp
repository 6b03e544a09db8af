#include "ui/team_selection/popup_campaign_shortcut_confirmation.h"

#include "core/params/callback.h"
#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/analytics_events.h"
#include "ui/button_click_parameters.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr const char* IS_ASKED = "ShowCampaignShortcut";  // of the device's entries, for all accounts
constexpr Key<Callback<>> CONTINUE_ACTION = "ContinueAction";

bool ShouldAsk() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  return LocalDataManager::Instance().LoadBoolEntry(IS_ASKED, true) &&
         (!settings || settings->EnableCampaignShortcutPopup);
}

}  // namespace

void PopupCampaignShortcutConfirmation::Ask(const Callback<>& continueAction) {
  if (!ShouldAsk()) return continueAction();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(CONTINUE_ACTION, continueAction);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupCampaignShortcutConfirmation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_doNotShowAgain", _doNotShowAgain);
  fields("_continueButton", _continueButton);
  fields("_closeButton", _closeButton);
}

void PopupCampaignShortcutConfirmation::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_GO_TO_COLLECTION_TITLE"));
  _message->SetText(Localize("IDS_LEAVE_FOR_COLLECTION"));
  SetLabel(*_doNotShowAgain, Localize("IDS_DONT_ASK_AGAIN"));
  _doNotShowAgain->SetIsOnSilently(false);
  _listeners.Add(_doNotShowAgain->Changed,
                 [](bool isOn) { LocalDataManager::Instance().SaveSingleEntry(IS_ASKED, !isOn); });
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  CloseOnClick(_continueButton, [this] {
    Report("Yes");
    if (_continueAction) _continueAction();
  });
  CloseOnClick(_closeButton, [this] { Report("No"); });
  SetBackAction([this] {
    Report("No");
    ClosePopup();
  });
}

void PopupCampaignShortcutConfirmation::SetPopupParameters(const Parameters& parameters) {
  _continueAction = parameters.getParam(CONTINUE_ACTION);
}

void PopupCampaignShortcutConfirmation::Report(const char* answer) const {
  const auto click = Engine::New<ButtonClickParameters>("PveTeamSelectPopup", "go_to_creature_collection", 0);
  click->goToCreatureCollectionResult = answer + std::string(_doNotShowAgain->IsOn() ? "_NoShow" : "");
  EventDelegate::FireButtonClick(click);
}

}  // namespace Zal
