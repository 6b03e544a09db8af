#include "platform/tracking/achievement_mirror.h"

#include "engine/device/platform_achievements.h"
#include "engine/scene/world.h"
#include "events/achievement_events.h"
#include "features/achievements/achievement_list.h"

namespace Zal {

namespace {

void Mirror() {
  using Status = AchievementEntry::Status;
  auto& platform = Engine::World::Current().Get<Engine::PlatformAchievements>();
  for (const AchievementEntry& entry : AchievementList::Make().Entries) {
    if (entry.State == Status::InProgress || entry.State == Status::NewlyUnlocked)
      platform.SetStepsAtLeast(entry.Guid, entry.Amount);
    if (entry.State == Status::ReadyToCollect || entry.State == Status::Completed)
      platform.Unlock(entry.Guid);
  }
}

}  // namespace

void AchievementMirror::OnCreated() {
  _listeners.Add(EventDelegate::AchievementsUpdated, [](const auto&) { Mirror(); });
  _listeners.Add(EventDelegate::AchievementsV2Updated, [](const auto&) { Mirror(); });
}

}  // namespace Zal
