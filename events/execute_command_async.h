// Sends a command to the game server and waits for its response. Commands whose result comes as an event are
// started with OnExecuteCommand instead, see command_events.h.
#pragma once
#include <functional>
#include <string>
#include <typeinfo>

#include "core/forward.h"
#include "engine/core/object.h"
#include "engine/tasks/task.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// Sends a command through the interface manager that owns its id. The command layer puts this here as soon as
// it has its managers.
using ExecuteCommandAsyncHandler =
    std::function<Engine::Task<Ptr<Engine::Object>>(std::string commandId, Ptr<Parameters> parameters)>;
extern ExecuteCommandAsyncHandler ExecuteCommandAsync;

// Completes with the response, which is a TResponse or none; with none at once while there is no command
// layer. What fails, fails the task.
template <class TResponse>
Engine::Task<Ptr<TResponse>> OnExecuteCommandAsync(std::string commandId, Ptr<Parameters> parameters) {
  if (!ExecuteCommandAsync) co_return nullptr;
  const Ptr<Engine::Object> response =
      co_await ExecuteCommandAsync(std::move(commandId), std::move(parameters));
  const auto typed = response.As<TResponse>();
  if (response && !typed) {
    throw Engine::InvalidCast("The response is no " + Engine::ReadableTypeName(typeid(TResponse).name()) +
                              ".");
  }
  co_return typed;
}

}  // namespace Zal::EventDelegate
