#include "features/matchmaking/match_making_client.h"

#include "core/logging/log_wrapper.h"
#include "engine/scene/world.h"
#include "events/debug_menu_events.h"
#include "net/auth/bootstrap.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

using Engine::New;

// The networking framework comes later than this.
void MatchMakingClient::FindServers() {
  if (_gameServer) return;
  _gameServer = OrvexNetWrapper::GetService<OrvexNet::IGameServer>();
  _globalMatchmaking = OrvexNetWrapper::GetService<OrvexNet::GlobalMatchmaking>();
  _listeners.Add(_gameServer->Pushed().Of<MatchmakingAnswerReceived>(), [this](const Opponent& found) {
    if (_isSearching) _opponent = found;
  });
  _listeners.Add(_globalMatchmaking->WindowBegun,
                 [this](const MatchmakingMakeRequest& wanted) { Widened.Raise(wanted); });
}

void MatchMakingClient::Begin(FindMatchParameters search, Callback whenDone) {
  FindServers();
  Cancel();
  _current = std::make_shared<Callback>(std::move(whenDone));
  Start(Search(std::move(search), _current));
}

void MatchMakingClient::Cancel() {
  if (_current) *_current = nullptr;
  _current = nullptr;
}

Engine::Routine MatchMakingClient::Search(FindMatchParameters search, std::shared_ptr<Callback> whenDone) {
  co_await Engine::Until([this] { return !_isSearching; });
  if (!*whenDone) co_return;
  _isSearching = true;
  _opponent = nullptr;
  bool isOver = false;
  if (search.UseGlobalMatchmaking && !_globalMatchmaking->IsDisabled()) {
    try {
      co_await LookEverywhere(search, whenDone);
      isOver = true;
    } catch (const std::exception& failure) {
      LogWrapper::LogWarning("The server for matchmaking can't look for an opponent, but the game's can: " +
                             std::string(failure.what()));
    }
  }
  try {
    if (!isOver) co_await LookAtGameServer(search, whenDone);
  } catch (const std::exception& failure) {
    LogWrapper::LogWarning("The search for an opponent failed: " + std::string(failure.what()));
  }
  if (*whenDone && _opponent && !_opponent->StatusToken.empty()) {
    std::exception_ptr failure;
    const std::string token = _opponent->StatusToken;
    const auto login = OrvexNetWrapper::GetService<OrvexNet::Bootstrap>();
    co_await login->ReconnectWithToken(token, failure);
    // The match is asked for all the same: the session may be back by then.
    if (failure) LogWrapper::LogWarning("The player couldn't be logged in at his opponent's server.");
  }
  _isSearching = false;
  const Opponent opponent = std::exchange(_opponent, nullptr);
  if (*whenDone) std::exchange(*whenDone, nullptr)(opponent);
}

Engine::Routine MatchMakingClient::LookEverywhere(FindMatchParameters search,
                                                  std::shared_ptr<Callback> whenDone) {
  std::vector<OrvexNet::GlobalMatchmaking::Window> windows;
  for (size_t step = 0; step < search.Steps.size(); step++) {
    const auto time = Orvex::TimeSpan::FromMilliseconds(int64_t(search.SecondsOf(step) * 1000));
    windows.push_back({search.RequestFor(search.Steps[step]), time});
  }
  const std::function<bool()> goesOn = [whenDone] { return bool(*whenDone); };
  _opponent = co_await _globalMatchmaking->Find(std::move(windows), goesOn);
}

Engine::Routine MatchMakingClient::LookAtGameServer(FindMatchParameters search,
                                                    std::shared_ptr<Callback> whenDone) {
  co_await Widen(search, whenDone);
  const Ptr<OrvexNet::SfcRequest> end = New<MatchmakingCancelRequest>();
  co_await _gameServer->SendAsync(end);
}

Engine::Routine MatchMakingClient::Widen(FindMatchParameters search, std::shared_ptr<Callback> whenDone) {
  const double end = GetWorld().Clock.UnscaledTime() + search.MaxDuration;
  for (size_t place = 0; place < search.Steps.size(); place++) {
    const Ptr<MatchmakingMakeRequest> wanted = search.RequestFor(search.Steps[place]);
    Widened.Raise(*wanted);
    EventDelegate::FireLocalMatchmakingScoreDebug(wanted->PoolId, wanted->MatchPointsLow,
                                                  wanted->MatchPointsHigh, wanted->MatchPointsSelf);
    const Ptr<OrvexNet::SfcRequest> request = wanted;
    const Ptr<OrvexNet::SfcResponse> answer = co_await _gameServer->SendAsync(request);
    if (!HasSucceeded(answer)) {
      LogWrapper::LogWarning("The server refuses to look for an opponent.");
      co_return;
    }
    const bool isLast = place + 1 == search.Steps.size();
    const double next = isLast ? end : GetWorld().Clock.UnscaledTime() + search.SecondsOf(place);
    co_await Engine::Until([this, whenDone, next] {
      return _opponent || !*whenDone || GetWorld().Clock.UnscaledTime() >= next;
    });
    if (_opponent || !*whenDone) co_return;
  }
}

}  // namespace Zal
