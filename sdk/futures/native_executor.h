// Asks the device's own system for something that takes time. Each call has a key, which the system hands back
// with its answer: "KEY:0:ANSWER", or "KEY:1:REASON" when it has failed. Main thread only.
#pragma once
#include <map>
#include <string>

#include "base/json/json_mapper.h"
#include "sdk/futures/executor.h"

namespace Kestova {

class NativeExecutorException : public Engine::Error {
  using Error::Error;
};

class NativeExecutor {
 public:
  explicit NativeExecutor(IExecutor& executor) : _executor(executor) {}

  // Calls `start` with the key. The future has the whole answer; it fails when that takes too long.
  IFuture<std::string> ExecuteAsync(int64_t timeoutMs,
                                    const std::function<void(const std::string& key)>& start);
  // The same for an answer that is JSON.
  template <class T>
  IFuture<T> ExecuteAsync(int64_t timeoutMs, const std::function<void(const std::string& key)>& start) {
    return ExecuteAsync(timeoutMs, start).Then([](const std::string& answer) {
      return Orvex::JsonMapper::To<T>(Orvex::JsonValue::Parse(answer));
    });
  }
  // What the system has sent.
  void ReceiveNativeMessage(const std::string& message);

 private:
  struct Request {
    ISettableFuture<std::string> Answer;
    IFuture<> Timeout;
  };
  IExecutor& _executor;
  // Answers may outlive this.
  const std::shared_ptr<std::map<std::string, Request>> _pending =
      std::make_shared<std::map<std::string, Request>>();
};

}  // namespace Kestova
