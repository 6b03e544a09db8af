#include "features/matchmaking/cheater_check.h"

#include "engine/fields/fields.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

void CheaterResponse::Describe(Engine::Fields& fields) { fields("isCheater", IsCheater); }

Engine::Task<> UpdateCheaterFlag() {
  if (NetworkTimer::GetServerTime() < PlayerSave::Instance().Get<CheaterFlag>().NextRequest) co_return;
  const auto request = Engine::New<GetCheaterStatus>();
  co_await request->Send();
  CheaterFlag flag;
  flag.IsCheater = request->HasPayloadData() && request->Response()->IsCheater;
  flag.NextRequest = NetworkTimer::CreateTimerEndIn(CheaterFlag::HOURS, TimeUnit::Hour).EndTimeStamp;
  PlayerSave::Instance().Set(flag);
  EventDelegate::FireCheaterStatusChecked(flag.IsCheater);
}

}  // namespace Zal
