// How far a player is with recycling DNA today.
#pragma once
#include "backend/framework/account.h"
#include "base/values/units_of_time.h"
#include "commands/recycling/recycling_save.h"

namespace Backend {

struct Recycling : Zal::RecyclingSave {
  static constexpr const char* KIND = "recycling";
  void Describe(Engine::Fields& fields) override {
    fields("day", Day);
    RecyclingSave::Describe(fields);
  }
  // The numbers of yesterday don't count.
  static Recycling& Of(Account& player) {
    Recycling& recycling = player.Get<Recycling>();
    const int64_t today = player.World.Clock.Time() / Orvex::MS_PER_DAY;
    if (std::exchange(recycling.Day, today) != today) {
      recycling.NbRecycling = recycling.NbExtraBought = recycling.CurrentNbExtraRecycling = 0;
      recycling.CreaturesRecycledMap.clear();
    }
    return recycling;
  }
  int64_t Day = 0;  // to which the numbers belong, since 1970
};

}  // namespace Backend
