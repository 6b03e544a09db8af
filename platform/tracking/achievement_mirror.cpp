#include "platform/tracking/achievement_mirror.h"

#include "core/util/localize.h"
#include "engine/core/log.h"
#include "engine/device/platform_achievements.h"
#include "engine/scene/world.h"
#include "events/achievement_events.h"
#include "events/drone_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "map/drone/drone_records.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "net/protocol/game_server.h"
#include "net/services/achievements.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

namespace {

constexpr const char* PLATFORM = "GPLAY";
constexpr const char* DIRECT_HITS = "com.orvex.tamrik2.lb_directhit";

Engine::PlatformAchievements& Platform() {
  return Engine::World::Current().Get<Engine::PlatformAchievements>();
}

void Show(const std::vector<OrvexNet::Achievement>& achievements) {
  using enum OrvexNet::AchievementState;
  for (const OrvexNet::Achievement& achievement : achievements) {
    const std::string id = achievement.KeyOn(PLATFORM);
    if (id.empty()) continue;
    if (achievement.State == InProgress) Platform().SetStepsAtLeast(id, achievement.Progress);
    if (achievement.State == Unlocked) Platform().Unlock(id);
    if (!achievement.Hidden) Platform().Reveal(id, Localize(achievement.Title));
  }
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
  const auto request = Engine::New<OrvexNet::AchievementGetRequest>();
  request->Keys = {PLATFORM};
  OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Send(request, [request](const auto&) {
    if (request->Continue() && request->Response) return Show(*request->Response->Achievements);
    if (request->IsError())
      Engine::LogError("Achievements",
                       "The platform's achievements can't be fetched: " + request->ErrorString());
  });
}

void AchievementMirror::OnCreated() {
  _listeners.Add(EventDelegate::onNewSession, [](float) { Update(); });
  _listeners.Add(EventDelegate::CredentialAdded, [](const auto&) { Update(); });
  _listeners.Add(EventDelegate::AchievementSaveUpdated, [](const auto&) { Update(); });
  _listeners.Add(EventDelegate::AchievementsV2Updated, [](const auto&) { Update(); });
  _listeners.Add(EventDelegate::DroneEndEvent, [](const Engine::Ptr<DroneEndEventParameters>& flight) {
    if (HasPlatformAccount() && flight->DroneContext != DroneEndEventParameters::ISLE_CONTEXT)
      Platform().SubmitScore(DIRECT_HITS, Localize("IDS_PLATFORM_DIRECT_HITS"), flight->DartPerfectHitCount);
  });
}

}  // namespace Zal
