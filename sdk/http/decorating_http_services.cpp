/*
 * Wraps a service so that requests are repeated, held back, queued or stored on their way to it.
 * Retries and back-off run as coroutines that hold all they need themselves, so they can go on
 * without their service. The queue chains futures, one chain for each lane. Stored requests are
 * files, written before sending and deleted once an answer comes, whatever its status; those left
 * over are sent by the next constructor.
 */
#include "sdk/http/decorating_http_services.h"

#include "base/support/guid.h"
#include "engine/core/contains.h"
#include "engine/files/file.h"
#include "engine/scene/world.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

using Engine::Ptr;

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Http.PersistentHttpService");
  return log;
}

// In milliseconds, to match what NextBackOff gives. It is compared only with State::Until, which
// doesn't outlive the run.
int64_t Now() { return int64_t(Engine::World::Current().Clock.UnscaledTime() * 1000); }

struct Attempts {
  int32_t Most;
  Ptr<IBackOff> Pauses;
  RetryHttpService::IsFinal IsFinal;
};

IFuture<HttpResponse> Try(Ptr<IHttpService> service, Ptr<IExecutor> executor, Attempts attempts,
                          HttpRequest request) {
  for (int32_t attempt = 1;; attempt++) {
    // Attempts count from 1, so with UNTIL_ANSWERED, which is 0, none is the last.
    const bool isLast = attempt == attempts.Most;
    // Passes a copy, as a later attempt needs the request again.
    const IFuture<HttpResponse> sent = service->Request(request);
    try {
      const HttpResponse response = co_await sent;
      const bool isFinal = attempts.IsFinal(response.StatusCode);
      // The pauses are shared by all requests of this service, so a final answer to one of them
      // starts the pauses of the others anew too.
      if (isFinal) attempts.Pauses->Reset();
      if (isLast || isFinal) co_return response;
    } catch (const HttpServiceException&) {
      if (isLast) throw;
    }
    // Stands behind the try block because C++ allows no co_await in a handler. Both a failure and
    // an answer that isn't final end up here.
    const IFuture<> pause = executor->Execute(attempts.Pauses->NextBackOff(), [] {});
    co_await pause;
  }
}

std::string ToText(const HttpRequest& request) {
  Orvex::JsonValue::Object head{{"Method", request.Method},
                                {"Uri", request.Uri},
                                {"IgnoreNetworkState", request.IgnoreNetworkState},
                                {"LoggingDisabled", request.LoggingDisabled},
                                {"Headers", ToJson(request.Headers)}};
  // Left out when unset, so that FromText leaves it unset too and the shared timeout goes on to
  // count.
  if (request.Timeout) head["Timeout"] = *request.Timeout;
  return ToStored(head, request.Body);
}

HttpRequest FromText(const std::string& text) {
  StoredMessage stored = FromStored(text);
  const auto textOf = [&](const char* name) {
    const Orvex::JsonValue* const value = stored.Head.Find(name);
    if (!value) throw Engine::FormatError(std::string("A stored request has no ") + name + ".");
    return value->ToText();
  };
  // Only the body is moved out; the head stays whole for the flags that are read after it. A
  // missing method, URI or IgnoreNetworkState counts as damage.
  HttpRequest request{.Method = textOf("Method"),
                      .Uri = textOf("Uri"),
                      .Headers = HeadersFrom(stored.Head.Find("Headers")),
                      .Body = std::move(stored.Body),
                      .IgnoreNetworkState = textOf("IgnoreNetworkState") == "true"};
  // Those of earlier versions have none.
  if (const auto* const disabled = stored.Head.Find("LoggingDisabled"))
    request.LoggingDisabled = Orvex::ToBoolean(*disabled).value_or(false);
  if (const auto* const timeout = stored.Head.Find("Timeout"))
    request.Timeout = Orvex::ToWholeNumber(*timeout);
  return request;
}

}  // namespace

IFuture<HttpResponse> RetryHttpService::Request(HttpRequest request) {
  return Try(_service, _executor, {_maxAttempts, _pauses, _isFinal}, std::move(request));
}

IFuture<HttpResponse> BackOffHttpService::Request(HttpRequest request) {
  return Send(_service, _state, std::move(request));
}

IFuture<HttpResponse> BackOffHttpService::Send(Ptr<IHttpService> service, Ptr<State> state,
                                               HttpRequest request) {
  // While the pause lasts nothing reaches the server. A pause of 5,000 ms that starts at 10,000
  // lets requests through from 15,000 on.
  if (Now() < state->Until) throw HttpServiceOfflineException();
  const IFuture<HttpResponse> sent = service->Request(std::move(request));
  const HttpResponse response = co_await sent;
  const bool isOverloaded = Engine::Contains(state->ResponseCodes, response.StatusCode);
  // Set by each answer, so with several under way the latest one decides. A request without an
  // answer has already thrown at co_await and changes nothing.
  state->Until = isOverloaded ? Now() + state->Pauses->NextBackOff() : 0;
  if (!isOverloaded) state->Pauses->Reset();
  if (isOverloaded) throw HttpServiceOfflineException();
  co_return response;
}

QueuedHttpService::QueuedHttpService(Ptr<IHttpService> service, int32_t concurrency)
    : _service(std::move(service)) {
  // Without lanes, Request would divide by zero when it moves _position on.
  if (concurrency < 1) throw Engine::ArgumentError("At least one request must be sent at a time.");
  // All lanes start with the same future, which has already ended, so the first request of each is
  // sent at once.
  const ISettableFuture<> free;
  free.SetValue();
  _lanes.assign(concurrency, free);
}

IFuture<HttpResponse> QueuedHttpService::Request(HttpRequest request) {
  // Lanes take turns: of two, the first gets requests 1, 3 and 5, the second 2 and 4. A request
  // waits for its own lane even if another is free.
  IFuture<>& lane = _lanes[_position];
  _position = (_position + 1) % _lanes.size();
  const IFuture<HttpResponse> response =
      lane.Then([service = _service, request = std::move(request)] { return service->Request(request); });
  // One that is cancelled while it waits lets nobody pass those before it.
  const ISettableFuture<> ended;
  // The lane ends when both this request and those before it have. The old future is copied before
  // lane is replaced; otherwise the new one would wait for itself.
  response.Finally([ended, former = lane] { former.Finally([ended] { ended.SetValue(); }); });
  lane = ended;
  return response;
}

PersistentHttpService::PersistentHttpService(Ptr<IHttpService> service, Engine::Folder folder)
    : _service(std::move(service)), _folder(std::move(folder)) {
  std::vector<std::string> files;
  try {
    files = _folder.List();
  } catch (const Engine::FileError&) {
    Log().Error("The stored requests can't be listed, and wait for the next start", std::current_exception());
  }
  // Our own names have no dot; those of damaged files do.
  for (const std::string& file : files) {
    if (!Engine::Contains(file, '.')) SendStored(file);
  }
}

void PersistentHttpService::SendStored(const std::string& file) {
  try {
    // The file keeps its name and stays until the answer comes, so another end of the game doesn't
    // lose the request.
    DeleteWhenAnswered(_service->Request(FromText(_folder.Read(file))), file);
  } catch (const Engine::FormatError&) {
    Log().Error("The stored request " + file + " is damaged, and set aside", std::current_exception());
    Engine::SetFileAside(_folder.PathOf(file));
  } catch (const Engine::FileError&) {
    // Unlike a damaged file, this one stays where it is, and the next start tries it again.
    Log().Error("The stored request " + file + " can't be read", std::current_exception());
  }
}

IFuture<HttpResponse> PersistentHttpService::Request(HttpRequest request) {
  // Names in the order of time; the rest keeps those of one moment apart.
  const std::string time = std::to_string(Engine::World::Current().Clock.UnixMilliseconds());
  const std::string file = time + "-" + Orvex::Guid::NewGuid().ToText();
  try {
    // Written before sending, so that the request isn't lost if the game ends in between, and
    // before it is moved away below.
    _folder.Write(file, ToText(request));
  } catch (const Engine::FileError&) {
    Log().Error("A request can't be stored, and is lost if the game ends now", std::current_exception());
  }
  const IFuture<HttpResponse> response = _service->Request(std::move(request));
  DeleteWhenAnswered(response, file);
  return response;
}

void PersistentHttpService::DeleteWhenAnswered(const IFuture<HttpResponse>& response,
                                               const std::string& file) const {
  // Holds copies of the folder and the name instead of this, since the answer may come after the
  // service has ended. The Catch also gets a failed deletion.
  response.Then([folder = _folder, file](const HttpResponse&) mutable { folder.Delete(file); })
      .Catch([file](std::exception_ptr failure) {
        Log().Warn("The request " + file + " stays stored", failure);
      });
}

}  // namespace Kestova
