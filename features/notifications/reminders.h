// What the device tells the player while he is away: that something has finished, or that the game misses him. A feature
// brings its own reminder with one line in its setup.cpp:
//
//   DefineReminder(world, {NotificationId::ExpeditionDrone, "IDS_REMINDER_EXPEDITION", &SecondsUntilReturn});
//
// Players choose what they are reminded of: a new kind gets its switch in popup_reminders.cpp.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/world.h"

namespace Zal {

// Each is scheduled once at most, under its number.
enum class NotificationId : int32_t {
  PlayNow = 2,
  BattleIncubator = 4,
  ReturnSanctuary = 16,
  DailyLogin = 64,
  BattlePass7Days = 128,
  BattlePass3Days = 256,
  BattlePassGrace = 512,
  LoginCalendar = 1024,
  ExpeditionDrone = 2048
};

struct Reminder {
  NotificationId Id;
  std::string TextKey;
  // Asked when the player leaves. None when there is nothing to wait for.
  std::function<std::optional<int64_t>()> SecondsLeft;
};

struct Reminders {
  std::vector<Reminder> All;
};

inline void DefineReminder(Engine::World& world, Reminder reminder) {
  world.Get<Reminders>().All.push_back(std::move(reminder));
}

}  // namespace Zal
