#include "net/services/global_matchmaking.h"

#include "engine/core/log.h"
#include "net/protocol/disconnection.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::TimeSpan;

namespace {

constexpr std::string_view LOG = "OrvexNet.Matchmaking.Global";
// With the way to the server. Then he may be looked for elsewhere.
const auto PATIENCE = TimeSpan::FromSeconds(10);

}  // namespace

GlobalMatchmaking::GlobalMatchmaking(Ptr<SideClientServices> services)
    : SideClient(std::move(services), {"MATCHMAKING", &NetworkInformation::Matchmaking, {}}) {
  // One who comes while his search is being withdrawn counts as well: he has been told the same.
  _listeners.Add(Protocol().Pushed().Of<MatchmakingAnswerReceived>(), [this](const Opponent& found) {
    if (_goesOn) _opponent = found;
  });
}

Task<GlobalMatchmaking::Opponent> GlobalMatchmaking::Find(std::vector<Window> windows,
                                                          std::function<bool()> goesOn) {
  const auto self = shared_from_this();
  if (_goesOn) throw Engine::InvalidOperation("Somebody is looked for already.");
  if (IsDisabled()) throw DisconnectionException("Global matchmaking is disabled via Status.");
  for (const Window& window : windows)
    if (!window.Wanted->IsValid()) std::rethrow_exception(window.Wanted->Error());
  _goesOn = std::move(goesOn);
  _opponent = nullptr;
  Connect();
  std::exception_ptr failure;
  try {
    co_await Search(std::move(windows));
  } catch (...) {
    failure = std::current_exception();
  }
  _goesOn = nullptr;
  Rest();
  if (failure) std::rethrow_exception(failure);
  co_return std::exchange(_opponent, nullptr);
}

Task<> GlobalMatchmaking::Search(std::vector<Window> windows) {
  co_await WaitUntil([this] { return IsConnected(); }, PATIENCE);
  for (const Window& window : windows) {
    if (!_goesOn()) co_return;
    CheckLine();
    WindowBegun.Raise(*window.Wanted);
    co_await Ask(window.Wanted);
    co_await WaitUntil([this] { return _opponent || !IsConnected(); }, window.Time);
    if (_opponent) co_return;
    CheckLine();
    co_await Ask(Engine::New<MatchmakingCancelRequest>());
    if (_opponent) co_return;
  }
  if (!windows.empty() && _goesOn()) Engine::LogInfo(LOG, "All attempts timed out");
}

void GlobalMatchmaking::CheckLine() const {
  if (!IsConnected()) throw DisconnectionException("Couldn't connect client.");
}

Task<> GlobalMatchmaking::Ask(Ptr<SfcRequest> request) {
  const Engine::TaskSource<> told;
  Send(request, [request, told] {
    if (request->Continue()) return void(told.SetResult());
    told.SetFailure(request->Error() ? request->Error()
                                     : std::make_exception_ptr(DisconnectionException(
                                           "Matchmaking request was cancelled with no error.")));
  });
  return told.GetTask();
}

// Also over when the caller doesn't go on.
Task<> GlobalMatchmaking::WaitUntil(std::function<bool()> isOver, std::optional<TimeSpan> time) {
  return _wait.emplace(std::move(isOver), time, Engine::TaskSource<>()).Ended.GetTask();
}

void GlobalMatchmaking::Tick(TimeSpan elapsed) {
  SideClient::Tick(elapsed);
  if (!_wait) return;
  if (_wait->Left) _wait->Left = *_wait->Left - elapsed;
  const bool isLate = _wait->Left && *_wait->Left <= TimeSpan();
  if (!isLate && !_wait->IsOver() && _goesOn()) return;
  const Wait ended = *std::exchange(_wait, std::nullopt);
  ended.Ended.SetResult();
}

void GlobalMatchmaking::Dispose() {
  SideClient::Dispose();
  if (const auto wait = std::exchange(_wait, std::nullopt))
    wait->Ended.SetFailure(std::make_exception_ptr(Engine::Cancelled()));
}

}  // namespace OrvexNet
