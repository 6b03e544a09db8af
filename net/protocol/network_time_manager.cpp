#include "net/protocol/network_time_manager.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

namespace {

const SfcCommand<TimeRequest> TIME("c.gt");

}  // namespace

void TimeResponse::Describe(Engine::Fields& fields) {
  fields("t", Time);
  SfcResponse::Describe(fields);
}

Engine::Task<> NetworkTimeManager::InitializeAsync() {
  if (!SyncEveryLogin && _time->GetNetworkTime(Backend::Sorvel1).Current()) return Engine::Task<>::Done();
  return Query(shared_from_this());
}

Engine::Task<> NetworkTimeManager::Query(std::shared_ptr<NetworkTimeManager> self) {
  const auto request = Engine::New<TimeRequest>();
  const Engine::Ptr<TimeResponse> response = co_await self->_requests->SendAsync(request);
  if (!response || !request->Continue()) co_return;
  // The answer was on its way for about half of the time that the exchange took.
  const Orvex::TimeSpan roundTrip = response->TimeReceived - request->TimeSent;
  const Orvex::DateTime time = Orvex::DateTime::FromUnixMilliseconds(response->Time);
  self->_time->GetNetworkTime(Backend::Sorvel1).Update(time + Orvex::TimeSpan{roundTrip.Ticks / 2});
}

void NetworkTimeManager::Tick(Orvex::TimeSpan elapsed) {
  if (!SyncFrequency || _connectivity->State() != SfcConnectivityState::Connected) return;
  _sinceQuery = _sinceQuery + elapsed;
  if (_sinceQuery < *SyncFrequency) return;
  _sinceQuery = {};
  Query(shared_from_this()).Forget();
}

}  // namespace OrvexNet
