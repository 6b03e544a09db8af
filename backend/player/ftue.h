// How far a player is in the first-time tutorial.
#pragma once
#include "commands/tutorials/ftue_progress.h"
#include "data/framework/assets_manager.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Backend {

// Nobody plays the first-time tutorial yet: all have completed it.
struct Ftue : Zal::FtueProgress {
  static constexpr const char* KIND = "ftue";
  void Begin() {
    IsComplete = true;
    for (const auto& [guid, _] : Zal::GetTable<Zal::FTUEData>()) FtueDataGuid = guid;
  }
};

}  // namespace Backend
