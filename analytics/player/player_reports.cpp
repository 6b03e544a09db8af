#include "analytics/player/player_reports.h"

#include <algorithm>

#include "analytics/hub/analytics_manager.h"
#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/firebase_analytics_manager.h"
#include "analytics/hub/properties.h"
#include "analytics/player/tracked_player.h"
#include "base/values/text.h"
#include "commands/achievements/achievement_saves.h"
#include "commands/battle_incubators/battle_incubator.h"
#include "content/localization/localization_loader.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/features/unlockable_data.h"
#include "engine/device/device.h"
#include "events/achievement_events.h"
#include "events/alliance_events.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/friend_events.h"
#include "events/incubator_events.h"
#include "events/mission_events.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "events/settings_events.h"
#include "events/store_events.h"
#include "features/notifications/notification_manager.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "net/runtime/build_information.h"
#include "net/runtime/configuration.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/outside_accounts.h"
#include "session/player/player_save.h"
#include "social/friendships/friend_provider.h"

namespace Zal {

namespace {

using Tracked = TrackingConfiguration;

void Set(AnalyticsUtilities::PropertyEntry property, std::any value) {
  AnalyticsUtilities::SetUserProperty(property, std::move(value));
}

// --- The account, and the device

void TellAccount() {
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>();
  const int64_t account = session->AccountId().value_or(0), spent = session->TotalSpent().value_or(0);
  Set(&Tracked::AccountId, account);
  Set(&Tracked::CustomerId, session->CustomerId());
  Set(&Tracked::TotalSpent, spent);
  Set(&Tracked::PayingUser, spent > 0);
  FirebaseAnalyticsManager::SetUserProperty(&Tracked::AccountId, account);
  FirebaseAnalyticsManager::SetUserProperty(&Tracked::PayingUser, spent > 0 ? "True" : "False");
  const auto credentials = OrvexNetWrapper::GetService<OrvexNet::CredentialManager>();
  const std::string first = credentials->GetPrimaryMethod().value_or(NOT_AVAILABLE);
  AnalyticsUtilities::SetOnceUserProperty(&Tracked::FirstLoginType, first);
  Set(&Tracked::PrimaryLoginType, first);
  std::vector<std::string> methods;
  for (const auto* const method : credentials->GetAvailableLoginMethods())
    methods.emplace_back(method->Identifier());
  Set(&Tracked::LoginType, methods);
  const auto outside = Engine::World::Current().Get<OutsideAccounts>().UserOf("Facebook");
  const auto* const link = credentials->GetLoginMethod("Facebook");
  const bool isConnected = link && link->CredentialState == OrvexNet::CredentialState::Connected;
  Set(&Tracked::FacebookId, outside && isConnected ? outside->Id : std::string(NOT_AVAILABLE));
}

void TellDevice() {
  const Engine::Device& device = Engine::World::Current().Get<Engine::Device>();
  const char* const status = RunningGame::Current().HasActiveSubscription() ? "Subscriber" : "Regular";
  Set(&Tracked::GameName, "TAMRIK2");
  Set(&Tracked::StoreId, "Google");
  Set(&Tracked::FirstPlatform, "Android");
  const auto build = OrvexNetWrapper::GetService<OrvexNet::BuildInformation>();
  Set(&Tracked::AppVersion, build->GameVersion);
  Set(&Tracked::FirstAppVersion, build->GameVersion);
  Set(&Tracked::Language, std::string(NameOf(LocalizationLoader::Instance().GetCurrentLanguage())));
  Set(&Tracked::DeviceModel, device.Identity.Model.empty() ? NOT_AVAILABLE : device.Identity.Model);
  constexpr const char* REACHABILITY[] = {"NotReachable", "ReachableViaCarrierDataNetwork",
                                          "ReachableViaLocalAreaNetwork"};
  Set(&Tracked::NetworkReachability, REACHABILITY[size_t(device.Reachability)]);
  Set(&Tracked::NotificationActivated,
      NotificationManager::IsValid() && NotificationManager::Instance().IsPushNotificationEnabled());
  Set(&Tracked::UserStatus, status);
  const auto names = GetConfiguration<TrackingConfiguration>();
  if (names && names->UserStatus) FirebaseAnalyticsManager::SetUserProperty(names->UserStatus->Name, status);
}

// What the configuration document says of it. Without a word there, the compiler speaks for itself.
void TellBuild() {
  const auto configuration = OrvexNetWrapper::GetService<OrvexNet::Configuration>();
  const auto build = OrvexNetWrapper::GetService<OrvexNet::BuildInformation>();
  Set(&Tracked::ScriptingDefineSymbolsForGroup,
      Orvex::Split(configuration->GetString("ScriptingDefineSymbolsForGroup", "md"), ';'));
  Set(&Tracked::Compiler, configuration->GetString("Compiler", __VERSION__));
  Set(&Tracked::Configuration,
      configuration->GetString("Configuration", build->IsDevelopment ? "Dev" : "Live"));
  AnalyticsManager& manager = AnalyticsManager::Instance();
  manager.SetUserProperty("tech_is_jenkin_build", true, ServiceKind::ALL);
  manager.SetUserProperty("tech_game_revision", build->DevelopmentVersion, ServiceKind::ALL);
  manager.SetUserProperty("tech_game_branch", configuration->GetString("GameBranch", NOT_AVAILABLE),
                          ServiceKind::ALL);
}

// --- What he has, beside the facts in analytics/player/tracked_player.h

void TellAchievements() {
  const AchievementsByGuid& progress = PlayerSave::Instance().Get<AchievementV2Save>().AchievementProgressMap;
  const auto count = [&](AchievementV2Progress::AchievementV2RewardState state) {
    return int32_t(std::ranges::count_if(progress, [&](const auto& one) { return one.second.Is(state); }));
  };
  Set(&Tracked::NbAchievements, count(AchievementV2Progress::AchievementV2RewardState::Complete));
  Set(&Tracked::NbAchievementsUnlocked, int32_t(progress.size()));
  Set(&Tracked::NbAchievementsInProgress, count(AchievementV2Progress::AchievementV2RewardState::InProgress));
}

void TellFriends() {
  const auto friends = FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed);
  Set(&Tracked::NbFriends, int64_t(friends.size()));
  Set(&Tracked::FriendsAccountIds,
      friends.empty() ? std::any(std::string(NOT_AVAILABLE)) : std::any(friends));
}

}  // namespace

void PlayerReports::OnCreated() {
  _listeners.Add(EventDelegate::GameServerConnected, [] {
    TellDevice();
    TellBuild();
    TellAccount();
  });
  _listeners.Add(EventDelegate::PrivacySettingUpdated, &TrackedPlayer::TellAdParticipation);
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, [](const auto&...) { TellDevice(); });
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent,
                 [] { Set(&Tracked::Level, PlayerSave::Instance().PlayerStatus->Level); });
  _listeners.Add(EventDelegate::ExperienceReceived,
                 [](int64_t) { Set(&Tracked::Experience, PlayerSave::Instance().PlayerStatus->Experience); });
  _listeners.Add(EventDelegate::DeckUpdatedChanged, &TrackedPlayer::TellDeck);
  _listeners.Add(EventDelegate::IncubatorsUpdatedEvent, [] {
    Set(&Tracked::IncubatorUsed,
        int32_t(PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList.size()));
  });
  _listeners.Add(EventDelegate::OpenDailyBattleIncubator, [](const auto&) {
    AnalyticsUtilities::AddUserProperty(&Tracked::NbDailyBattleIncubators, 1);
  });
  _listeners.Add(EventDelegate::OnBattlePassSaveUpdatedEvent,
                 [](const auto&) { TrackedPlayer::TellBattlePass(); });
  _listeners.Add(EventDelegate::GuildMissionListUpdatedEvent, &TrackedPlayer::TellAllianceMissions);
  _listeners.Add(EventDelegate::UnlockedCollectibleUpdated, [](const auto&) {
    TrackedPlayer::TellCollectibles();
    TrackedPlayer::TellAppearance();
  });
  _listeners.Add(EventDelegate::AchievementsV2Updated, [](const auto&) { TellAchievements(); });
  _listeners.Add(EventDelegate::GetFriends, &TellFriends);
  _listeners.Add(EventDelegate::ReferredFriendSaveLoaded, &TrackedPlayer::TellRecruits);
  const auto onBoost = [](const Properties& report) {
    TrackedPlayer::TellBoosts();
    AnalyticsUtilities::LogEvent(&Tracked::AEPUse, report);
  };
  _listeners.Add(EventDelegate::TrackAEPUsed, onBoost);
  _listeners.Add(EventDelegate::TrackAEPRefunded, onBoost);
  _listeners.Add(EventDelegate::UnlockedEvent, [](Unlockable feature) {
    AnalyticsUtilities::LogEvent(&Tracked::FeatureUnlock,
                                 {{"unlocked_feature_name", std::string(NameOf(feature))}}, ServiceKind::AV2);
  });
}

}  // namespace Zal
