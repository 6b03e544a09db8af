#include "platform/consent/legislation_util.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "core/params/callback.h"
#include "engine/core/log.h"
#include "engine/device/attribution.h"
#include "engine/device/device.h"
#include "engine/device/platform_analytics.h"
#include "engine/files/directories.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/settings_events.h"
#include "net/auth/bootstrap.h"
#include "net/auth/credential_manager.h"
#include "net/auth/legislation.h"
#include "net/auth/login_service.h"
#include "net/auth/login_tasks.h"
#include "net/protocol/game_server.h"
#include "net/protocol/session_login.h"
#include "net/runtime/network_information.h"
#include "net/webservices/status.h"
#include "platform/consent/compliance_service.h"
#include "platform/consent/movo_service.h"
#include "platform/consent/older_ages.h"
#include "platform/consent/popup_age_gate.h"
#include "sdk/common/scoped_service.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

using Kestova::AgeClass;
using Kestova::ComplianceService;
using Kestova::ScopedService;

namespace {

constexpr const char* AGE = "tamrik2_agegate_age";
constexpr const char* TEEN_CHAT = "tamrik2_agegate_teenchat_state";
constexpr const char* CCPA_OPT_IN = "tamrik2_ccpa_optin_status";
// The next player is asked for these.
constexpr const char* OWN_CHOICES[] = {TEEN_CHAT, LegislationUtil::ANALYTICS_CONSENT};

// None before the kit has begun.
ComplianceService* TheService = nullptr;

Engine::Preferences& Preferences() { return Engine::World::Current().Get<Engine::Preferences>(); }

void ResetLaws() {
  OrvexNetWrapper::GetService<OrvexNet::Coppa>()->ResetStateAfterAccountSwitch();
  OrvexNetWrapper::GetService<OrvexNet::Gdpr>()->ResetStateAfterAccountSwitch();
}
// The server's word counts in a login. It may not have heard of the child when the last one was cut short, or only of one who
// has played there on another device.
bool IsMistakenByServer() {
  using OrvexNet::LegislationState;
  const bool isTakenForChild =
      OrvexNetWrapper::GetService<OrvexNet::Coppa>()->CurrentState() == LegislationState::Underage ||
      OrvexNetWrapper::GetService<OrvexNet::Gdpr>()->CurrentState() == LegislationState::Underage;
  if (LegislationUtil::AgeGate::IsChild()) return !isTakenForChild;
  return TheService->State().AgeClass != AgeClass::UnknownAge &&
         OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->AgeStatus() ==
             LegislationState::Underage;
}
// What the server knows of the account, before it hears of who plays now.
bool IsAccountOfGrownUp() {
  const auto* const method = OrvexNetWrapper::GetService<OrvexNet::Bootstrap>()->GetCurrentLoginMethod();
  const auto answer = method ? method->LoginTask()->LastResponse() : nullptr;
  return answer && answer->AgeStatus == OrvexNet::LegislationState::Overage;
}
// A law that doesn't hold here closes nothing to him.
void SettleForeignLaws() {
  OrvexNetWrapper::GetService<OrvexNet::Coppa>()->RequiresGate();
  OrvexNetWrapper::GetService<OrvexNet::Gdpr>()->RequiresGate();
}

// As the servers see the player; before the first status check, as his device does.
std::string CountryCode(const Kestova::ICommonService& common) {
  const auto& status = OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info();
  return status ? status->Country : common.CountryCode();
}

std::map<std::string, std::string> IdentifiersOf(const Kestova::PlatformIdentifiers& device) {
  using namespace Kestova;
  std::map<std::string, std::string> identifiers;
  if (device.DeviceId.Type == DeviceIdType::AndroidId) identifiers["AndroidId"] = device.DeviceId.Id;
  if (device.DeviceId.Type == DeviceIdType::AppleIdfv) identifiers["AppleIdfv"] = device.DeviceId.Id;
  const AdvertisingIdType type = device.AdvertisingId.Type;
  if (type == AdvertisingIdType::AppleIdfa) identifiers["AppleIdfa"] = device.AdvertisingId.Id;
  if (type == AdvertisingIdType::GoogleAdvertisingId)
    identifiers["GoogleAdvertisingId"] = device.AdvertisingId.Id;
  return identifiers;
}

std::shared_ptr<ComplianceService> MakeService(Kestova::ICommonService& common) {
  Engine::Folder folder(common.ApplicationDataPath.PathOf("Kestova.ComplianceSdk"));
  const Engine::Folder& persistent = Engine::World::Current().Get<Engine::Directories>().Persistent;
  Kestova::OlderAges{Engine::Folder(persistent.PathOf("coppa")), *common.StorageDictionaryFactory,
                     Engine::Folder(common.ApplicationDataPath.PathOf("Kestova.AgeGateSdk"))}
      .TakeOver(folder);
  const Engine::Folder& package = Engine::World::Current().Get<Engine::Directories>().Package;
  return std::make_shared<ComplianceService>(ComplianceService::Facts{
      .Folder = folder,
      .Permissions = Kestova::Permissions(package.Read("consent/permissions.json")),
      .AgeMap = Kestova::AgeMap(package.Read("consent/age-map.json")),
      .CountryCode = [&common] { return CountryCode(common); },
      .HttpService = common.HttpService,
      .ServiceUrl =
          OrvexNetWrapper::GetService<OrvexNet::NetworkInformation>()->RootUrl + "app/compliance/v1",
      .DeviceId = Kestova::MovoService::Service().GetIdentifier(),
      .AnalyticsGameName = common.CommonSettings.AnalyticsGameName,
      .Identifiers = IdentifiersOf(common.GetPlatformIdentifiers())});
}

// What the backend doesn't hear of now, it hears at the next start.
void TellWhetherDataIsShared() {
  Engine::World::Current().Get<Engine::Attribution>().SetSharing(LegislationUtil::CCPAStatusSellInfo());
  using namespace Kestova;
  const ComplianceStatus status =
      LegislationUtil::CCPAStatusSellInfo() ? ComplianceStatus::OptIn : ComplianceStatus::OptOut;
  TheService->SetComplianceStatus(ComplianceOption::DataSharing, status)
      .Catch([](std::exception_ptr failure) {
        LogWrapper::LogWarning("The backend doesn't know the player's consent yet: " +
                               Engine::Describe(failure));
      });
}

// Who has installed the game anew may have refused before: nobody is told anything until the backend has said so. Without an
// answer, the next start asks again.
void SettleWhetherDataIsShared() {
  using namespace Kestova;
  if (Preferences().Has(CCPA_OPT_IN)) return TellWhetherDataIsShared();
  TheService->RefreshComplianceStatus()
      .Then([] {
        if (!TheService) return;
        const PermissionValue* const shares =
            TheService->State().ComplianceStatus.Find(ComplianceOption::DataSharing);
        // She may have chosen meanwhile.
        if (!Preferences().Has(CCPA_OPT_IN))
          Preferences().SetInteger(CCPA_OPT_IN, !shares || *shares == PermissionValue::Permitted);
        TellWhetherDataIsShared();
      })
      .Catch([](std::exception_ptr failure) {
        LogWrapper::LogWarning("The backend doesn't tell the player's consent: " + Engine::Describe(failure));
      });
}

// The platform's analytics are for grown-ups. Of children, neither the login nor anybody else learns by which name
// advertisers know the device.
void FollowAge() {
  using namespace Kestova;
  Engine::World& world = Engine::World::Current();
  const AgeClass age = TheService->State().AgeClass;
  world.Get<Engine::PlatformAnalytics>().SetOldEnough(age != AgeClass::Teen && age != AgeClass::Child);
  if (age == AgeClass::Child) world.Get<Engine::Device>().Identity.AdvertisingId.clear();
}

}  // namespace

bool LegislationUtil::CCPAStatusSellInfo() {
  return Preferences().GetInteger(CCPA_OPT_IN, !AgeGate::IsAdult()) > 0;
}

void LegislationUtil::SetCCPAStatusSellInfo(bool isAllowed) {
  Preferences().SetInteger(CCPA_OPT_IN, isAllowed);
  Preferences().Flush();
  TellWhetherDataIsShared();
}

void LegislationUtil::AgeGate::InitComplianceSDK() {
  if (!TheService) {
    ScopedService::InitService<ComplianceService>(&MakeService);
    TheService = &ScopedService::GetService<ComplianceService>();
    TheService->AddMissingAge(AgeFromAgeGate());
    Engine::World::AtEnd([] { TheService = nullptr; });
    TheService->OnAgeGateSelected.Add(&AgeGate::OnAgeGateSelected);
    EventDelegate::UserLoggedIn.Add([](bool success) {
      if (!success) return;
      if (IsMistakenByServer()) TellLaws();
      InitializeCMP();
    });
    // Before the login goes on, which has to know whether he must be asked.
    OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->PropertyChanged.Add(
        [](Orvex::NotifyPropertyChanged& session, const std::string&) {
          SetAccount(static_cast<OrvexNet::SessionInformation&>(session).AccountId().value_or(0));
        });
  }
  FollowAge();
  if (AgeFromAgeGate() > 0) SettleWhetherDataIsShared();
}

bool LegislationUtil::AgeGate::HasClass(AgeClass ageClass) {
  return TheService && TheService->State().AgeClass == ageClass;
}

PermissionValue LegislationUtil::AgeGate::CanUserSee(PermissionName name) {
  return TheService ? TheService->PlayerPermission(name) : PermissionValue::Permitted;
}

int32_t LegislationUtil::AgeGate::TeenChatState() { return Preferences().GetInteger(TEEN_CHAT); }

void LegislationUtil::AgeGate::SetTeenChatState(int32_t state) {
  Preferences().SetInteger(TEEN_CHAT, state);
  Preferences().Flush();
  EventDelegate::FireTeenChatStateUpdatedEvent();
}

bool LegislationUtil::AgeGate::ShowAgeGate() {
  if (!TheService) {
    Engine::LogMistake("Consent", "LegislationUtil.AgeGate: ComplianceSDK hasn't been initialized");
    return false;
  }
  const bool isForgotten = TheService->State().AgeClass == AgeClass::UnknownAge;
  if (isForgotten && TheService->ShowAgeGate()) TheService->SetAge(AgeFromAgeGate());
  return TheService->ShowAgeGate();
}

int32_t LegislationUtil::AgeGate::AgeFromAgeGate() { return Preferences().GetInteger(AGE); }

bool LegislationUtil::AgeGate::WouldBeChild(int32_t age) {
  return TheService && TheService->ClassOf(age) == AgeClass::Child;
}

void LegislationUtil::AgeGate::ResetAgeGate(Forgotten what) {
  if (what == Forgotten::Age) {
    Preferences().Delete(AGE);
    for (const char* const choice : OWN_CHOICES) Preferences().Delete(choice);
    Preferences().Flush();
    ResetLaws();
  }
  if (TheService) TheService->ForgetAge();
}

void LegislationUtil::AgeGate::SetAccount(int64_t account) {
  if (!TheService) return;
  const int64_t before = TheService->State().Account;
  const bool isGrownUps = account != 0 && IsAccountOfGrownUp();
  if (account == before) {
    if (isGrownUps) TheService->LeaveToGrownUp();
    return;
  }
  Engine::Preferences& preferences = Preferences();
  // What he has chosen himself goes and comes with him.
  constexpr const char* CHOICES[] = {TEEN_CHAT, ANALYTICS_CONSENT, CCPA_OPT_IN};
  const auto keyOf = [](const char* choice, int64_t owner) {
    return std::string(choice) + "." + std::to_string(owner);
  };
  const bool isOwner = !TheService->IsAtOthersAccount();
  for (const char* const choice : CHOICES)
    if (before != 0 && isOwner && preferences.Has(choice))
      preferences.SetInteger(keyOf(choice, before), preferences.GetInteger(choice));
  preferences.Flush();  // before the device knows that he has left
  if (!TheService->SetAccount(account, isGrownUps)) {
    // He may have said there whether his data may be sold, before he was asked for his age.
    const std::string said = keyOf(CCPA_OPT_IN, account);
    const bool isOldEnough = !IsChild() && !HasClass(AgeClass::Teen);
    if (isOldEnough && preferences.Has(said)) SetCCPAStatusSellInfo(preferences.GetInteger(said) > 0);
    return;
  }
  for (const char* const choice : OWN_CHOICES) preferences.Delete(choice);
  for (const char* const choice : CHOICES)
    if (const std::string own = keyOf(choice, account);
        !TheService->IsAtOthersAccount() && preferences.Has(own))
      preferences.SetInteger(choice, preferences.GetInteger(own));
  const std::optional<int32_t> age = TheService->State().Age;
  age ? preferences.SetInteger(AGE, *age) : preferences.Delete(AGE);
  preferences.Flush();
  FollowAge();
  if (TheService->State().AgeClass == AgeClass::UnknownAge) {
    ResetLaws();
    if (account != 0) SettleForeignLaws();
    return;
  }
  TellLaws();
  SettleWhetherDataIsShared();
}

// The server takes for a grown-up whoever has begun where nobody is asked for his age. That is who plays, unless another one has
// told his age there, or he is a child, and somebody has made room on this device.
bool LegislationUtil::AgeGate::IsAtOthersAccount() {
  if (!TheService || !TheService->IsAtOthersAccount()) return false;
  const Kestova::ComplianceState& state = TheService->State();
  const auto owner = std::ranges::find(state.Others, state.Account, &Kestova::ToldAge::Account);
  return owner->Age ||
         (IsChild() && OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetWayBack());
}

void LegislationUtil::AgeGate::SetAgeFromAgeGate(int32_t age) {
  if (age < 1) {
    LogWrapper::LogErrorFormat("LegislationUtil.AgeGate.AgeFromAgeGate can't be set the value {0}", age);
    return;
  }
  if (ShowAgeGate()) TheService->SetAge(age);
  Preferences().SetInteger(AGE, age);
  Preferences().Flush();
}

// Only grown-ups have anything to sell. What one of them has said before he was asked for his age still holds; who has just sat
// down hasn't said anything.
void LegislationUtil::AgeGate::OnAgeGateSelected() {
  FollowAge();
  TellLaws();
  const Kestova::ComplianceState& state = TheService->State();
  const bool hasChosen = state.Account != 0 && state.PreviousAgeClass == AgeClass::UnknownAge;
  if (!IsAdult() || (Preferences().Has(CCPA_OPT_IN) && !hasChosen))
    Preferences().SetInteger(CCPA_OPT_IN, IsAdult());
  SettleWhetherDataIsShared();
}

// The server goes by what it was told, until it hears otherwise. A login tells it at its end.
void LegislationUtil::AgeGate::TellLaws() {
  const bool isLoggedIn = OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->IsConnected() &&
                          !OrvexNetWrapper::GetService<OrvexNet::Bootstrap>()->IsRunning();
  const auto tell = [isLoggedIn](OrvexNet::Legislation& law) {
    using enum OrvexNet::LegislationState;
    if (law.CurrentState() != Underage && law.CurrentState() != Overage) return;
    law.ResetStateAfterAccountSwitch();  // it is told also where this law doesn't hold, or seems to know it
    Settle(law);
    if (isLoggedIn) law.OnBootstrapSuccess();
  };
  tell(*OrvexNetWrapper::GetService<OrvexNet::Coppa>());
  tell(*OrvexNetWrapper::GetService<OrvexNet::Gdpr>());
}

void LegislationUtil::AgeGate::Settle(OrvexNet::Legislation& law) {
  using enum OrvexNet::LegislationState;
  law.SetState(IsChild() ? Underage : Overage);
}

void LegislationUtil::AgeGate::PostLoginAgeGateCheck(std::function<void()> whenDone) {
  // He is shown them, too, unless he has agreed to them.
  if (const auto& status = OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info())
    OrvexNetWrapper::GetService<OrvexNet::TermsOfService>()->Update(status->TosUrl);
  PopupAgeGate::OpenPopup(Always([whenDone = std::move(whenDone)] {
    const auto coppa = OrvexNetWrapper::GetService<OrvexNet::Coppa>();
    const auto gdpr = OrvexNetWrapper::GetService<OrvexNet::Gdpr>();
    if (coppa->ChildLegalAgeLimit() > 0) {
      Settle(*coppa);
    } else if (gdpr->ChildLegalAgeLimit() > 0) {
      Settle(*gdpr);
    }
    SettleForeignLaws();
    whenDone();
  }));
}

}  // namespace Zal
