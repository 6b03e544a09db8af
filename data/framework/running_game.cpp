#include "data/framework/running_game.h"

#include <chrono>

#include "data/framework/own_data.h"

namespace Zal {
namespace {

RunningGame newPlayer;
RunningGame* current = &newPlayer;

}  // namespace

int64_t RunningGame::ServerTime() const {
  using namespace std::chrono;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

Orvex::DateTime RunningGame::TimeOfDay() const { return Orvex::DateTime::FromUnixMilliseconds(ServerTime()); }

RunningGame& RunningGame::Current() {
  return OwnData::OfThisThread() ? OwnData::OfThisThread()->Game : *current;
}

void RunningGame::SetCurrent(RunningGame* game) { current = game ? game : &newPlayer; }

}  // namespace Zal
