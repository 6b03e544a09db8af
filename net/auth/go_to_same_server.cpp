#include "net/auth/go_to_same_server.h"

#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "net/protocol/game_server.h"
#include "net/runtime/session_information.h"

namespace OrvexNet {

using Engine::New;
using Engine::Ptr;
using ErrorCode = GtssErrorArgs::ErrorCode;

namespace {

constexpr size_t LONGEST_STATE = 6;
constexpr double SECONDS_TO_ASK = 60, SECONDS_TO_ANSWER = 10;

}  // namespace

GoToSameServer::GoToSameServer(Ptr<Bootstrap> bootstrap, Ptr<IGameServer> gameServer,
                               Ptr<SessionInformation> session)
    : _bootstrap(std::move(bootstrap)), _gameServer(std::move(gameServer)), _session(std::move(session)) {
  _listeners.Add(_gameServer->Pushed().Of<GtssRequestForward>(), this, &GoToSameServer::OnAsked);
  _listeners.Add(_gameServer->Pushed().Of<GtssResponseForward>(), this, &GoToSameServer::OnAnswered);
}

void GoToSameServer::Reset() {
  _requestMaker = 0;
  IsGtssProgress = false;
  _destinationIds.clear();
  _uuid.clear();
}

void GoToSameServer::Fail(ErrorCode error, std::vector<int64_t> declined) {
  Reset();
  OnErrorEvent.Raise({error, std::move(declined)});
}

void GoToSameServer::WaitFor(Orvex::TimeSpan time) {
  _timeLeft = time;
  IsGtssProgress = true;
}

void GoToSameServer::Tick(Orvex::TimeSpan elapsed) {
  if (!IsGtssProgress) return;
  _timeLeft = _timeLeft - elapsed;
  if (_timeLeft.Ticks <= 0) Fail(ErrorCode::TimeOut);
}

// --- Asking

void GoToSameServer::Request(const std::vector<int64_t>& toAccountIds, const std::string& state,
                             std::function<void(const Ptr<GtssRequestIn>&)> callback) {
  Reset();
  const int64_t own = _session->AccountId().value_or(0);
  if (state.size() > LONGEST_STATE || Engine::Contains(toAccountIds, own))
    return callback(New<GtssRequestIn>());
  const auto request = New<GtssRequestOut>();
  request->AccountIds = toAccountIds;
  request->State = state;
  _destinationIds = toAccountIds;
  _requestMaker = own;
  ValidStates.clear();
  WaitFor(Orvex::TimeSpan::FromSeconds(SECONDS_TO_ASK));
  _gameServer->Send(request, [this, callback = std::move(callback)](const Ptr<SfcResponse>& response) {
    const auto answer = response.As<GtssRequestIn>();
    if (answer) _uuid = answer->Uuid;
    IsGtssProgress = false;
    callback(answer);
  });
}

void GoToSameServer::CancelLastRequest(std::function<void(const Ptr<GtssCancelResponse>&)> callback) {
  IsGtssProgress = false;
  if (_uuid.empty()) return callback(New<GtssCancelResponse>());
  const auto request = New<GtssCancel>();
  request->Uuid = _uuid;
  _gameServer->Send(request, [this, callback = std::move(callback)](const Ptr<SfcResponse>& response) {
    Reset();
    callback(response.As<GtssCancelResponse>());
  });
}

// --- Answering

void GoToSameServer::OnAsked(const Ptr<GtssRequestForward>& request) {
  const bool accepts = Engine::Contains(ValidStates, request->State);
  if (accepts) {
    _requestMaker = request->RequestMaker;
    _uuid = request->Uuid;
    _destinationIds = request->DestinationIds;
    ValidStates.clear();
  }
  const auto answer = New<GtssResponseOut>();
  answer->RequestMaker = request->RequestMaker;
  answer->Answer = accepts ? GtssResponseOut::YES : GtssResponseOut::NO;
  answer->State = request->State;
  answer->Uuid = request->Uuid;
  WaitFor(Orvex::TimeSpan::FromSeconds(SECONDS_TO_ANSWER));
  _gameServer->Send(answer, [this](const Ptr<SfcResponse>& response) {
    IsGtssProgress = false;
    if (!response || !response->Ok) Fail(ErrorCode::ResponseError);
  });
}

// --- Everybody has answered

void GoToSameServer::OnAnswered(const Ptr<GtssResponseForward>& answers) {
  if (answers->Uuid != _uuid) return;
  IsGtssProgress = false;
  std::vector<int64_t> declined;
  for (const GtssAnswer& answer : answers->Answers) {
    if (answer.Answer == GtssResponseOut::NO) declined.push_back(answer.AccountId);
  }
  if (!declined.empty()) return Fail(ErrorCode::Decline, declined);
  Engine::World::Current().Routines.Start(Finish(answers->Token));
}

Engine::Routine GoToSameServer::Finish(std::string token) {
  if (!token.empty()) {
    std::exception_ptr failure;
    co_await _bootstrap->ReconnectWithToken(token, failure);
    if (failure) {
      Fail(ErrorCode::StatusError);
      co_return;
    }
  }
  GtssSuccessArgs success{_uuid, _destinationIds};
  success.Participants.push_back(_requestMaker);
  Reset();
  OnSuccessEvent.Raise(success);
}

}  // namespace OrvexNet
