#include "sdk/futures/native_executor.h"

#include "base/support/guid.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {
const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Executor.EngineNativeExecutor");
  return log;
}
}  // namespace

IFuture<std::string> NativeExecutor::ExecuteAsync(int64_t timeoutMs,
                                                  const std::function<void(const std::string&)>& start) {
  const std::string key = Orvex::Guid::NewGuid().ToText();
  const ISettableFuture<std::string> answer;
  const IFuture<> timeout = _executor.Execute(timeoutMs, [answer] {
    answer.SetException(std::make_exception_ptr(NativeExecutorException("The native request timed out!")));
  });
  _pending->insert({key, {answer, timeout}});
  answer.Finally([pending = _pending, key, timeout] {
    timeout.Cancel();
    pending->erase(key);
  });
  try {
    start(key);
  } catch (...) {
    answer.SetException(std::current_exception());
  }
  return answer;
}

void NativeExecutor::ReceiveNativeMessage(const std::string& message) {
  const size_t end = message.find(':');
  const bool isAnswer = end != message.npos && end > 0 && message.size() > end + 2 &&
                        message[end + 2] == ':' && (message[end + 1] == '0' || message[end + 1] == '1');
  if (!isAnswer) return Log().Error("Improperly formatted message from native code: " + message);
  const std::string key = message.substr(0, end), payload = message.substr(end + 3);
  const auto request = _pending->find(key);
  if (request == _pending->end()) return Log().Warn("Native Function Key " + key + " does not exist!");
  const ISettableFuture<std::string> answer = request->second.Answer;
  if (message[end + 1] == '0') {
    answer.SetValue(payload);
  } else {
    answer.SetException(std::make_exception_ptr(NativeExecutorException(payload)));
  }
}

}  // namespace Kestova
