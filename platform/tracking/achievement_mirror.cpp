#include "platform/tracking/achievement_mirror.h"

#include "core/util/localize.h"
#include "engine/device/platform_achievements.h"
#include "engine/scene/world.h"
#include "events/achievement_events.h"
#include "events/drone_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "features/achievements/achievement_list.h"
#include "map/drone/drone_records.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

namespace {

constexpr const char* DIRECT_HITS = "com.orvex.tamrik2.lb_directhit";

Engine::PlatformAchievements& Platform() {
  return Engine::World::Current().Get<Engine::PlatformAchievements>();
}

}  // namespace

bool AchievementMirror::HasPlatformAccount() {
  if (!OrvexNetWrapper::IsUsable()) return false;
  const auto* const method =
      OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetLoginMethod("Google");
  return method && method->CredentialState == OrvexNet::CredentialState::Connected;
}

void AchievementMirror::Update() {
  if (!HasPlatformAccount()) return;
  using Status = AchievementEntry::Status;
  for (const AchievementEntry& entry : AchievementList::Make().Entries) {
    if (entry.State != Status::LockedHidden) Platform().Reveal(entry.Guid, entry.Title);
    if (entry.State == Status::InProgress || entry.State == Status::NewlyUnlocked)
      Platform().SetStepsAtLeast(entry.Guid, entry.Amount);
    if (entry.State == Status::ReadyToCollect || entry.State == Status::Completed)
      Platform().Unlock(entry.Guid);
  }
}

void AchievementMirror::OnCreated() {
  _listeners.Add(EventDelegate::onNewSession, [](float) { Update(); });
  _listeners.Add(EventDelegate::CredentialAdded, [](const auto&) { Update(); });
  _listeners.Add(EventDelegate::AchievementSaveUpdated, [](const auto&) { Update(); });
  _listeners.Add(EventDelegate::AchievementsV2Updated, [](const auto&) { Update(); });
  _listeners.Add(EventDelegate::DroneEndEvent, [](const Ptr<DroneEndEventParameters>& flight) {
    if (HasPlatformAccount() && flight->DroneContext != DroneEndEventParameters::ISLE_CONTEXT)
      Platform().SubmitScore(DIRECT_HITS, Localize("IDS_PLATFORM_DIRECT_HITS"), flight->DartPerfectHitCount);
  });
}

}  // namespace Zal
