// What the device tells the player while he is away: that something has finished, or that the game misses him. A feature
// brings its own reminder with one line in its setup.cpp:
//
//   DefineReminder(world, {NotificationId::DailyLogin, &SecondsUntilGift, &PopupGift::Open});
//
// What it says, and how soon it may come, stands in assets/data/NotificationManagerConfig.
// Players choose what they are reminded of: a new kind gets its switch in popup_reminders.cpp.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/values/text.h"
#include "engine/scene/world.h"

namespace Zal {

// Each is scheduled once at most, under its number.
enum class NotificationId : int32_t {
  FreeStoreItem = 1,
  PlayNow = 2,
  BattleIncubator = 4,
  ReturnSanctuary = 16,
  WeeklyGift = 32,
  DailyLogin = 64,
  BattlePass7Days = 128,
  BattlePass3Days = 256,
  BattlePassGrace = 512,
  LoginCalendar = 1024,
  ExpeditionDrone = 2048,
  PurchaseGift = 4096,
  CommunityEvent = 8192
};

struct Reminder {
  NotificationId Id;
  // Asked when the player leaves. None when there is nothing to wait for.
  std::function<std::optional<int64_t>()> SecondsLeft;
  // Where a tap on it leads, in the main menu. None: the game itself.
  std::function<void()> Open = nullptr;
  // The key of a text for what comes next. None, or an empty one: the authored text.
  std::function<std::string()> TextKeyOfNext = nullptr;
  // What the text has places for, such as a season's name. None: nothing.
  std::function<std::vector<Orvex::FormatArgument>()> Values = nullptr;
};

struct Reminders {
  std::vector<Reminder> All;
  // For developers, who don't want to wait for a day: each comes as soon as any may.
  bool AreHurried = false;
};

inline void DefineReminder(Engine::World& world, Reminder reminder) {
  world.Get<Reminders>().All.push_back(std::move(reminder));
}

}  // namespace Zal
