#include "data/framework/running_game.h"

#include "data/framework/own_data.h"

namespace Zal {
namespace {

RunningGame newPlayer;
RunningGame* current = &newPlayer;

}  // namespace

int64_t RunningGame::ServerTime() const { return Orvex::DateTime::UtcNow().ToUnixMilliseconds(); }

Orvex::DateTime RunningGame::TimeOfDay() const { return Orvex::DateTime::FromUnixMilliseconds(ServerTime()); }

RunningGame& RunningGame::Current() {
  return OwnData::OfThisThread() ? OwnData::OfThisThread()->Game : *current;
}

void RunningGame::SetCurrent(RunningGame* game) { current = game ? game : &newPlayer; }

}  // namespace Zal
