// Asks the game server, and goes on with its answer:
//
//   ClaimGift_Request request;
//   request.Day = day;
//   const auto answer = co_await Ask(request);  // what it changes has been taken over: see define_command.h
//   if (!HasSucceeded(answer)) co_return;     // refused, with the reason in answer->Result; or none at all
//
// The wait ends in any case: with none when no answer came, be it that the line is broken or that the same command, if it
// WaitsForAnswer, still waits for an earlier one, or that there is no session, as in most tests. Who doesn't wait writes
// Ask(request).Forget(). Main thread.
#pragma once
#include "commands/framework/messages.h"
#include "engine/tasks/task.h"

namespace Zal {

Engine::Task<Ptr<SfcResponse>> AskServer(Ptr<OrvexNet::SfcRequest> request);

template <class Request>
Engine::Task<Ptr<typename Request::ResponseType>> Ask(Request request) {
  using Response = typename Request::ResponseType;
  const Engine::TaskSource<Ptr<Response>> answered;
  const auto asked = AskServer(New<Request>(std::move(request)));
  asked.WhenDone([asked, answered] { answered.SetResult(asked.Result().template As<Response>()); });
  return answered.GetTask();
}

}  // namespace Zal
