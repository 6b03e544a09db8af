#include "core/setup/setup.h"

#include "analytics/reports/reports.h"
#include "commands/framework/define_command.h"
#include "commands/session/game_settings.h"
#include "core/setup/definitions.h"
#include "events/settings_events.h"
#include "platform/consent/bootstrap_listener.h"
#include "platform/consent/consent_step.h"
#include "platform/consent/legal_menu.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/popup_age_gate.h"
#include "platform/consent/popup_legal.h"
#include "platform/consent/privacy_settings.h"
#include "session/framework/login_gates.h"
#include "session/player/game_answers.h"
#include "session/player/start_up_saves.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

template <class Response>
void TellAll(const Ptr<Response>& answer) {
  EventDelegate::FireGameSettingSaveRetrieved(HasSucceeded(answer) ? answer->GameSetting : nullptr);
}

}  // namespace

const Setup CONSENT([](Engine::World& world) {
  DefineCommand<GetGameSettingSave_Request>(world, &TellAll<GetGameSettingSave_Response>,
                                            {.Refused = Refusal::Unasked});
  DefineCommand<SetGameSettingSave_Request>(world, &TellAll<SetGameSettingSave_Response>);
  FetchAtStartUp<GetGameSettingSave_Request>(world, StartUpSave::MayFail);
  DefineManager<PrivacySettings>(world);
  DefinePlayerFact(world, "ad_participation", [] {
    const bool takesPart =
        PrivacySettings::IsValid() && PrivacySettings::Instance().Allows(PrivacyChoice::Advertising);
    return std::string(takesPart ? "enable" : "disable");
  });
  DefinePopup<PopupAgeGate>(world);
  DefinePopup<PopupLegal>(world);
  DefinePopup<LegalMenu>(world);
  DefinePopup<PopupCCPA>(world);
  Answer<&RunningGame::IsChild>(&LegislationUtil::AgeGate::IsChild);
  DefineMainMenuStep<ConsentState>(world);
  LoginGates& gates = world.Get<LoginGates>();
  gates.MakeListener = [] { return Engine::New<BootstrapListener>(); };
  gates.IsAgeMissing = &LegislationUtil::AgeGate::ShowAgeGate;
  gates.AskForAge = &LegislationUtil::AgeGate::PostLoginAgeGateCheck;
  gates.IsAtOthersAccount = &LegislationUtil::AgeGate::IsAtOthersAccount;
  gates.ForgetAge = [](LoginGates::PlayerIs player) {
    if (player == LoginGates::PlayerIs::Away) LegislationUtil::AgeGate::SetAccount(0);
    LegislationUtil::AgeGate::ResetAgeGate(LegislationUtil::AgeGate::Forgotten::Age);
  };
});

}  // namespace Zal
