#include "core/setup/setup.h"

#include "platform/consent/bootstrap_listener.h"
#include "platform/consent/consent_step.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/popup_age_gate.h"
#include "platform/consent/popup_legal.h"
#include "session/login/login_gates.h"
#include "session/player/game_answers.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup CONSENT([](Engine::World& world) {
  DefinePopup<PopupAgeGate>(world);
  DefinePopup<PopupLegal>(world);
  Answer<&RunningGame::IsChild>(&LegislationUtil::AgeGate::IsChild);
  DefineMainMenuStep<ConsentState>(world);
  LoginGates& gates = world.Get<LoginGates>();
  gates.MakeListener = [] { return Engine::New<BootstrapListener>(); };
  gates.IsAgeMissing = &LegislationUtil::AgeGate::ShowAgeGate;
  gates.AskForAge = &LegislationUtil::AgeGate::PostLoginAgeGateCheck;
});

}  // namespace Zal
