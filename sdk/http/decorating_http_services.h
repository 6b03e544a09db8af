// Services that give requests on to another one: again when they fail, not at all while the server is overloaded, in
// turn, or with a copy on the disk. They can stand on one another.
#pragma once
#include <functional>
#include <vector>

#include "engine/files/folder.h"
#include "sdk/futures/executor.h"
#include "sdk/http/back_off.h"
#include "sdk/http/http_service.h"

namespace Kestova {

// Tries again while no answer comes, or one that may change: by default, those from 500 on. In the end the last outcome
// counts.
class RetryHttpService : public IHttpService {
 public:
  static constexpr int32_t UNTIL_ANSWERED = 0;
  using IsFinal = bool (*)(int32_t statusCode);
  RetryHttpService(
      Engine::Ptr<IHttpService> service, Engine::Ptr<IExecutor> executor, int32_t maxAttempts,
      Engine::Ptr<IBackOff> pauses, IsFinal isFinal = [](int32_t statusCode) { return statusCode < 500; })
      : _service(std::move(service)),
        _executor(std::move(executor)),
        _maxAttempts(maxAttempts),
        _pauses(std::move(pauses)),
        _isFinal(isFinal) {}
  IFuture<HttpResponse> Request(HttpRequest request) override;

 private:
  const Engine::Ptr<IHttpService> _service;
  const Engine::Ptr<IExecutor> _executor;
  const int32_t _maxAttempts;
  const Engine::Ptr<IBackOff> _pauses;
  const IsFinal _isFinal;
};

// A request that gets one of these answers, which mean that the server is overloaded, fails as offline, and so do those
// of a while after it.
class BackOffHttpService : public IHttpService {
 public:
  BackOffHttpService(Engine::Ptr<IHttpService> service, Engine::Ptr<IBackOff> pauses,
                     std::vector<int32_t> responseCodes = {503})
      : _service(std::move(service)),
        _state(Engine::New<State>(std::move(pauses), std::move(responseCodes))) {}
  IFuture<HttpResponse> Request(HttpRequest request) override;

 private:
  struct State {
    State(Engine::Ptr<IBackOff> pauses, std::vector<int32_t> codes)
        : Pauses(std::move(pauses)), ResponseCodes(std::move(codes)) {}
    const Engine::Ptr<IBackOff> Pauses;
    const std::vector<int32_t> ResponseCodes;
    int64_t Until = 0;
  };
  static IFuture<HttpResponse> Send(Engine::Ptr<IHttpService> service, Engine::Ptr<State> state,
                                    HttpRequest request);

  const Engine::Ptr<IHttpService> _service;
  const Engine::Ptr<State> _state;
};

// Sends some at a time; the others wait in turn, whatever becomes of those before them.
class QueuedHttpService : public IHttpService {
 public:
  QueuedHttpService(Engine::Ptr<IHttpService> service, int32_t concurrency);
  IFuture<HttpResponse> Request(HttpRequest request) override;

 private:
  const Engine::Ptr<IHttpService> _service;
  std::vector<IFuture<>> _lanes;  // when the last request of each has ended
  size_t _position = 0;
};

// Keeps each request on the disk until it is answered. What the last run of the game had no answer to is sent again
// at once. Where the disk refuses, requests are sent without being kept.
class PersistentHttpService : public IHttpService {
 public:
  PersistentHttpService(Engine::Ptr<IHttpService> service, Engine::Folder folder);
  IFuture<HttpResponse> Request(HttpRequest request) override;

 private:
  void SendStored(const std::string& file);
  void DeleteWhenAnswered(const IFuture<HttpResponse>& response, const std::string& file) const;

  const Engine::Ptr<IHttpService> _service;
  Engine::Folder _folder;
};

}  // namespace Kestova
