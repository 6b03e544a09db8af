#include "platform/consent/privacy_settings.h"

#include "commands/framework/ask.h"
#include "events/analytics_events.h"
#include "events/settings_events.h"
#include "net/auth/legislation.h"
#include "platform/consent/legislation_util.h"
#include "session/framework/orvex_net_wrapper.h"
#include "ui/button_click_parameters.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/shell/input_block.h"

namespace Zal {

namespace {

struct ChoiceTexts {
  const char *Title, *Message, *Allow, *Refuse;
};
constexpr ChoiceTexts TEXTS[] = {
    {"loc:IDS_SUPPORT_PRIVACY_TITLE", "loc:IDS_CUSTOMER_SUPPORT_SETTINGS_DESC", "loc:IDS_DATA_PRIVACY_ENABLE",
     "loc:IDS_DATA_PRIVACY_DISABLE"},
    {"loc:IDS_INTEREST_AD_TITLE", "loc:IDS_INTEREST_AD_DESC", "loc:IDS_AGREE", "loc:IDS_DISAGREE"}};

bool IsUnderage() {
  const auto isUnderage = [](const OrvexNet::Legislation& law) {
    return law.CurrentState() == OrvexNet::LegislationState::Underage;
  };
  return LegislationUtil::AgeGate::IsChild() || isUnderage(*OrvexNetWrapper::GetService<OrvexNet::Coppa>()) ||
         isUnderage(*OrvexNetWrapper::GetService<OrvexNet::Gdpr>());
}

void ReportAnswer(const char* button, int32_t count, const char* result) {
  const auto click = Engine::New<ButtonClickParameters>(button, "ad_participation", count);
  click->adsPopupButtonResult = result;
  EventDelegate::FireButtonClick(click);
}

}  // namespace

void PrivacySettings::OnCreated() {
  _listeners.Add(EventDelegate::GameSettingSaveRetrieved, this, &PrivacySettings::TakeOver);
}

// Without an answer, what is known still holds.
void PrivacySettings::TakeOver(const Ptr<GameSettingData>& saved) {
  if (saved) _status = {saved->HelpshiftPrivacyStatus, saved->TapjoyPrivacyStatus};
  if (IsUnderage()) _status.fill(PrivacyStatus::PRIVACY_ENABLED);
  EventDelegate::FirePrivacySettingUpdated();
}

// Whoever forbids that his data are sold refuses advertisers as well, for as long as he does.
PrivacyStatus PrivacySettings::Status(PrivacyChoice choice) const {
  using enum PermissionName;
  const bool isForbidden =
      choice == PrivacyChoice::Advertising &&
      LegislationUtil::AgeGate::CanUserSee(BehavioralMarketingAdvertising) != PermissionValue::Permitted;
  return isForbidden ? PrivacyStatus::PRIVACY_ENABLED : _status[size_t(choice)];
}

bool PrivacySettings::Allows(PrivacyChoice choice) const {
  if (choice == PrivacyChoice::Support) return Status(choice) != PrivacyStatus::PRIVACY_ENABLED;
  return Status(choice) == PrivacyStatus::PRIVACY_DISABLED;
}

void PrivacySettings::AskPlayer(PrivacyChoice choice, const std::function<void(bool hasAnswered)>& whenDone) {
  const auto answer = [this, choice, whenDone](bool isAllowed) -> Callback<> {
    const auto save = [this, choice, whenDone, isAllowed] {
      if (choice == PrivacyChoice::Advertising) {
        if (isAllowed) {
          ReportAnswer("agree", 1, "Enabled");
        } else {
          ReportAnswer("disagree", 0, "Disabled");
        }
      }
      // It holds at once, also when the server doesn't hear of it: he is asked again by the next game then.
      if (!isAllowed) _status[size_t(choice)] = PrivacyStatus::PRIVACY_ENABLED;
      Start(Save(choice, isAllowed, whenDone));
    };
    return {this, save};
  };
  // Who goes back hasn't answered: he is asked another time.
  const auto leave = [choice, whenDone] {
    EventDelegate::FirePrivacySettingUpdateCanceled();
    if (choice == PrivacyChoice::Advertising) ReportAnswer("-1", 1, "Cancel");
    whenDone(false);
  };
  const ChoiceTexts& texts = TEXTS[size_t(choice)];
  PopupConfirmation::Ask({.Title = texts.Title,
                          .Message = texts.Message,
                          .Confirm = answer(true),
                          .Deny = answer(false),
                          .Back = Always(leave),
                          .ConfirmText = texts.Allow,
                          .DenyText = texts.Refuse,
                          .MustBeRead = true});
}

void PrivacySettings::Choose(PrivacyChoice choice, bool isAllowed) {
  Start(Save(choice, isAllowed, nullptr));
}

Engine::Routine PrivacySettings::Save(PrivacyChoice choice, bool isAllowed,
                                      std::function<void(bool hasAnswered)> whenDone) {
  const InputBlock wait("Privacy being saved");
  SetGameSettingSave_Request request;
  (choice == PrivacyChoice::Support ? request.HelpshiftPrivacyStatus : request.TapjoyPrivacyStatus) =
      isAllowed ? PrivacyStatus::PRIVACY_DISABLED : PrivacyStatus::PRIVACY_ENABLED;
  if (choice == PrivacyChoice::Advertising && !isAllowed) LegislationUtil::DenyAllConsent();
  co_await Ask(request);
  if (whenDone) whenDone(true);
}

void PrivacySettingButton::OnEnabled() {
  SettingToggle::OnEnabled();
  _listeners.Add(EventDelegate::PrivacySettingUpdated, [this] { Refresh(); });
}

}  // namespace Zal
