#include "platform/support/support_facts.h"

#include <algorithm>

#include "analytics/hub/analytics_manager.h"
#include "base/values/text.h"
#include "commands/battle_incubators/battle_incubator.h"
#include "core/util/util.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/settings/game_settings_configuration.h"
#include "data/records/store/store_item_data.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "features/matchmaking/cheater_check.h"
#include "features/notifications/notification_manager.h"
#include "net/auth/credential_manager.h"
#include "net/auth/legislation.h"
#include "net/auth/login_service.h"
#include "net/runtime/build_information.h"
#include "net/runtime/device_information.h"
#include "net/runtime/session_information.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/movo_service.h"
#include "platform/consent/privacy_settings.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/outside_accounts.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/time_util.h"
#include "social/gamer_id_provider.h"
#include "store/subscription/subscription_manager.h"

namespace Zal {

namespace {

using Facts = std::map<std::string, std::string>;

// By which services his account can be reached, in the desk's order and words: "Visitor-GPlay".
std::string LoginMethods() {
  constexpr std::pair<std::string_view, const char*> NAMES[] = {
      {"Visitor", "Visitor"}, {"Facebook", "Facebook"}, {"Google", "GPlay"}};
  const auto methods = OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->LoginMethods();
  std::vector<std::string> connected;
  for (const auto& [identifier, name] : NAMES)
    for (const auto* const method : methods)
      if (method->Identifier() == identifier &&
          method->CredentialState == OrvexNet::CredentialState::Connected)
        connected.emplace_back(name);
  return Orvex::Join(connected, "-");
}

std::string StateOfCoppa() {
  static constexpr const char* NAMES[] = {"unknown", "inactive", "underage", "overage"};
  return NAMES[size_t(OrvexNetWrapper::GetService<OrvexNet::Coppa>()->CurrentState())];
}

void AddDevice(Facts& facts) {
  const Engine::DeviceIdentity& device = Engine::World::Current().Get<Engine::Device>().Identity;
  facts["platform"] = OrvexNet::PlatformInformation().ToConfigSuffix();
  facts["device_model"] = device.Model;
  facts["os"] = device.OperatingSystem;
  const auto build = OrvexNetWrapper::GetService<OrvexNet::BuildInformation>();
  facts["game"] = build->GameKey;
  facts["game_version"] = build->GameVersion;
}

// Members may have steps of their own.
std::vector<int32_t> SpendingThresholds() {
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  if (!settings) return {};
  const bool hasOwn = SubscriptionManager::IsSubscribed() && !settings->HelpshiftVIPTiers.empty();
  return hasOwn ? settings->HelpshiftVIPTiers : settings->HelpshiftNormalTiers;
}

void AddSession(Facts& facts) {
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>();
  const int64_t spent = session->TotalSpent().value_or(0);
  facts["account_id"] = std::to_string(session->AccountId().value_or(0));
  facts["client_id"] = session->CustomerId();
  facts["device_id"] = Kestova::MovoService::Service().GetIdentifier();
  const auto& accounts = Engine::World::Current().Get<OutsideAccounts>();
  if (const auto user = accounts.UserOf("Facebook")) facts["facebook_id"] = user->Id;
  if (const auto user = accounts.UserOf("Apple")) facts["siwa_id"] = user->Id;
  facts["total_spend_amount"] = Orvex::Format("{0}.{1:00}", spent / 100, spent % 100);
  facts["spending_tier"] = SpendingTier(spent, SpendingThresholds());
  facts["auth_type"] = LoginMethods();
  facts["coppa_status"] = StateOfCoppa();
  facts["underage_player"] = LegislationUtil::AgeGate::IsAdult() ? "False" : "True";
  facts["Session_ID"] = AnalyticsManager::Instance().SessionId;
  if (session->Time())
    facts["Login_Time"] = Util::FormatTimestamp(Orvex::DateTime::FromUnixMilliseconds(*session->Time()));
  if (NotificationManager::IsValid())
    facts["Push Notifs"] = NotificationManager::Instance().IsPushNotificationEnabled() ? "yes" : "no";
}

const char* KindOfMembership(SubscriptionType type) {
  if (type == SubscriptionType::Regular) return "month";
  return type == SubscriptionType::FreeTrial ? "week" : "none";
}

void AddMembership(Facts& facts) {
  const PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  facts["vip_status"] = SubscriptionManager::IsSubscribed() ? "active" : "inactive";
  facts["VIP_Purchaser"] =
      SubscriptionType(status.CurrentSubscriptionType) == SubscriptionType::Regular ? "yes" : "no";
  facts["vip_type"] = KindOfMembership(SubscriptionType(status.CurrentSubscriptionType));
  facts["Free_Trial_Used"] = status.TimestampSinceAcceptingFreeTrial > 0 ? "yes" : "no";
}

void AddProgress(Facts& facts) {
  PlayerSave& save = PlayerSave::Instance();
  const PlayerStatus& status = *save.PlayerStatus;
  const int64_t playedFor = TimeUtil::GetCurrentTime() - status.FirstLoginDate;
  const auto amount = [](SorvelResourceType type) {
    return std::to_string(ResourceManager::Instance().GetCurrencyAmount(int32_t(type)));
  };
  facts["New_Player"] = playedFor < 7 * TimeUtil::DayInMs ? "yes" : "no";
  facts["game_install_date"] = Util::FormatDate(TimeUtil::GetCurrentDateFromTime(status.FirstLoginDate));
  facts["game_level"] = std::to_string(status.Level);
  facts["Resource_Trophies"] = std::to_string(status.Trophies);
  facts["Dinos_unlocked"] = std::to_string(save.OwnedCreatures().size());
  const auto usedSlots = int32_t(save.Get<BattleIncubatorSave>().BattleIncubatorList.size());
  facts["Incubator_slots_available"] = std::to_string(BattleIncubatorSave::SLOT_COUNT - usedSlots);
  facts["cheater_flag"] = save.Get<CheaterFlag>().IsCheater ? "true" : "false";
  facts["Number_Of_Sessions"] = std::to_string(save.SessionCount);
  facts["Hardcash_Cash"] = amount(SorvelResourceType::Hardcash);
  facts["Softcash_Coins"] = amount(SorvelResourceType::Softcash);
  facts["Resource_Darts"] = amount(SorvelResourceType::Dart);
  facts["gamerid"] = GamerIdProvider::Instance().MyGamerInfo().GamerId;
}

}  // namespace

std::string SpendingTier(int64_t cents, std::vector<int32_t> thresholds) {
  std::ranges::sort(thresholds);
  const auto next = std::ranges::upper_bound(thresholds, cents / 100);
  return "Tier " + std::to_string(next - thresholds.begin());
}

std::map<std::string, std::string> GatherSupportFacts() {
  Facts facts;
  if (!OrvexNetWrapper::IsUsable() || !PrivacySettings::Instance().Allows(PrivacyChoice::Support))
    return facts;
  AddDevice(facts);
  AddSession(facts);
  AddMembership(facts);
  AddProgress(facts);
  return facts;
}

}  // namespace Zal
