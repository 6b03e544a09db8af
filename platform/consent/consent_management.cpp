
#include "analytics/hub/analytics_utilities.h"
#include "base/toolbox/scene_extensions.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/device/platform_analytics.h"
#include "engine/files/preferences.h"
#include "engine/interface/layout_element.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "net/runtime/configuration.h"
#include "net/webservices/status.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/movo_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

namespace {

// The European Union, Iceland, Norway and the United Kingdom.
constexpr std::string_view COUNTRIES[] = {"AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR",
                                          "DE", "GR", "HU", "IS", "IE", "IT", "LV", "LT", "LU", "MT",
                                          "NL", "NO", "PL", "PT", "RO", "SK", "SI", "ES", "SE", "GB"};
// The service that the backend can switch off, and the name by which analysts know it.
constexpr const char* PLATFORM = "Usercentrics";

constexpr float HEADER_SIZE = 240;

// Who is too young has denied everything until he can answer.
enum Answer : int32_t { NONE, GIVEN, DENIED, TOO_YOUNG };

struct ConsentManagement {
  bool IsOn = false;  // in these countries, unless the server has switched it off
  bool ShouldCollect = false;
};

ConsentManagement& Management() { return Engine::World::Current().Get<ConsentManagement>(); }

bool IsOldEnough() {
  return LegislationUtil::AgeGate::CanUserSee(PermissionName::ShowCmp) == PermissionValue::Permitted;
}

void Settle(Answer answer) {
  Engine::World& world = Engine::World::Current();
  world.Get<Engine::PlatformAnalytics>().SetConsent(answer == GIVEN);
  Engine::Preferences& preferences = world.Get<Engine::Preferences>();
  if (preferences.GetInteger(LegislationUtil::ANALYTICS_CONSENT) == answer) return;
  preferences.SetInteger(LegislationUtil::ANALYTICS_CONSENT, answer);
  preferences.Flush();
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ConsentStateUpdated,
                               {{"cmp_platform", PLATFORM},
                                {"cmp_controller_id", Kestova::MovoService::Service().GetIdentifier()},
                                {"cmp_data", answer == GIVEN ? "analytics" : ""}});
}

// The picture over the question, which the configuration document names.
void ShowHeader() {
  const std::string picture =
      OrvexNetWrapper::GetService<OrvexNet::Configuration>()->GetString("CMPHeaderImageURL");
  const auto popup = PopupManager::Instance().GetPopupById(PopupConfirmation::POPUP_ID);
  const auto message = popup ? Orvex::FindObject(*popup, "_message") : nullptr;
  if (picture.empty() || !message) return;
  auto& header = Engine::Instantiate(Engine::Template<PreviewImageLoader>(), message->Parent());
  header.Owner().SetSiblingIndex(message->SiblingIndex());
  header.Owner().Add<Engine::LayoutElement>().Prefer({HEADER_SIZE, HEADER_SIZE});
  header.LoadFromCdn(picture);
}

}  // namespace

bool LegislationUtil::IsInCountryForCMP() {
  const auto& status = OrvexNetWrapper::GetService<OrvexNet::StatusInfo>()->Info();
  return status && Engine::Contains(COUNTRIES, status->Country);
}

// Who has denied it in Europe has done so everywhere. The player before him may have.
void LegislationUtil::InitializeCMP() {
  Engine::World& world = Engine::World::Current();
  const auto known = static_cast<Answer>(world.Get<Engine::Preferences>().GetInteger(ANALYTICS_CONSENT));
  Management() = {.IsOn = IsInCountryForCMP() &&
                          !OrvexNetWrapper::GetService<OrvexNet::IDisabledServices>()->IsDisabled(PLATFORM)};
  world.Get<Engine::PlatformAnalytics>().SetConsent(known != DENIED);
  if (!Management().IsOn) return;
  if (!IsOldEnough()) return Settle(TOO_YOUNG);
  world.Get<Engine::PlatformAnalytics>().SetConsent(known == GIVEN);
  const bool hasAnswered = known == GIVEN || known == DENIED;
  Management().ShouldCollect = !hasAnswered && world.Get<Engine::Device>().IsPlayerThere();
}

bool LegislationUtil::ShouldCollectConsent() { return Management().ShouldCollect; }

void LegislationUtil::EnableCollectConsent() { Management() = {.IsOn = true, .ShouldCollect = true}; }

void LegislationUtil::DenyAllConsent() {
  if (!Management().IsOn) return;
  Management().ShouldCollect = false;
  Settle(IsOldEnough() ? DENIED : TOO_YOUNG);
}

bool LegislationUtil::CanConsent() { return Management().IsOn && IsOldEnough(); }

void LegislationUtil::TryShowConsentPopup() {
  if (std::exchange(Management().ShouldCollect, false)) ShowConsentPopup();
}

void LegislationUtil::ShowConsentPopup() {
  if (!CanConsent()) return;
  PopupConfirmation::Ask({.Title = "loc:IDS_CONSENT_TITLE",
                          .Message = "loc:IDS_CONSENT_BODY",
                          .Confirm = [] { Settle(GIVEN); },
                          .Deny = [] { Settle(DENIED); }});
  ShowHeader();
}

}  // namespace Zal
