/*
 * Gathers log lines into entries and posts them to the log service in batches. Write merges a line
 * into the entry with the same category and text or makes a new one, then starts the timers unless
 * a batch is under way. A timer calls Flush, which empties the entries into a request, and OnSent
 * starts the timers again for what has gathered since. Engine messages take the same path through
 * Record when the settings ask for them. The number of batches under way decides whether timers
 * start and which lines are held back.
 */
#include "sdk/common/service_logger_writer.h"

#include <algorithm>

#include "base/values/time.h"
#include "engine/tasks/dispatcher.h"

namespace Kestova {

namespace {

using Engine::Ptr;

// Write drops lines of this category, so the error about a refused batch doesn't end up in another
// batch.
constexpr const char* OWN_CATEGORY = "Kestova.CommonSdk.Logging.ServiceLoggerWriter";
const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger(OWN_CATEGORY);
  return log;
}

// By what a batch is sent. Lines about that would make the next batch, for ever.
bool IsOnTheWayToService(const std::string& category) {
  return category.starts_with("Kestova.CommonSdk.Http.") ||
         category == "Kestova.CommonSdk.Collections.DictionaryAccumulator";
}

// The dictionary's keys only serve the merging and aren't sent. An empty exception or stack trace
// is left out, whereas an empty context stays.
Orvex::JsonValue ToJson(const Orvex::Dictionary<std::string, LogEntry>& entries) {
  Orvex::JsonValue::Array logs;
  for (const auto& [key, entry] : entries) {
    Orvex::JsonValue log = Orvex::JsonMapper::From(entry);
    auto& members = *log.As<Orvex::JsonValue::Object>();
    if (entry.Exception.empty()) members.Remove("exception");
    if (entry.StackTrace.empty()) members.Remove("stackTrace");
    logs.push_back(std::move(log));
  }
  return logs;
}

// The number of entries left out travels as the visits of this one.
LogEntry TellOfThoseLeftOut(int32_t count) {
  return {.Id = Orvex::Guid::NewGuid().ToText(),
          .Visits = count,
          .Level = LogLevel::Error,
          .Category = "Kestova.ServiceLoggerWriter",
          .Message = "Cache maximum size exceeded, pruning oldest keys.",
          .Timestamp = Orvex::DateTime::UtcNow().ToUnixMilliseconds()};
}

// Takes its arguments by value because it is suspended while it waits: the writer may be gone by
// the time it goes on, so it must not touch the writer's fields.
IFuture<> Post(Ptr<IHttpService> service, Ptr<CommonContext> context, HttpRequestBuilder request,
               Orvex::JsonValue logs) {
  const IFuture<CommonContext::Values> gathered = context->GetContextFuture();
  Orvex::JsonValue::Object body;
  body["context"] = co_await gathered;
  body["logs"] = std::move(logs);
  request.Body(Orvex::JsonValue(std::move(body)).ToJson());
  const IFuture<HttpResponse> sent = service->Request(request.Build());
  const HttpResponse response = co_await sent;
  // A refusal is logged and the future still ends normally; the entries don't go back to the
  // writer.
  if (!response.IsSuccessful()) {
    Log().Error("The log service refuses a batch, which is dropped: " + std::to_string(response.StatusCode));
  }
}

}  // namespace

// These are the names the service sees, and several differ from the fields, such as epochMs for
// Timestamp.
void LogEntry::Describe(Engine::Fields& fields) {
  fields("guid", Id);
  fields("visits", Visits);
  fields("level", Level);
  fields("category", Category);
  fields("message", Message);
  fields("logContext", Context);
  fields("exception", Exception);
  fields("stackTrace", StackTrace);
  fields("epochMs", Timestamp);
  fields("method", Method);
  fields("path", Path);
  fields("line", LineNumber);
}

ServiceLoggerWriter::ServiceLoggerWriter(const CommonSettings& settings, Ptr<IHttpService> service,
                                         Ptr<IExecutor> executor, Ptr<CommonContext> context)
    : ILogWriter(ID),
      _settings(settings),
      _service(std::move(service)),
      _executor(std::move(executor)),
      _context(std::move(context)) {
  if (!settings.LogServiceEngineLogs) return;
  // The message is copied into strings and posted to the dispatcher on which the writer was made,
  // so that the entries are touched there. The weak pointer tells whether the writer still lives;
  // locking it keeps only the pointer alive, not the writer.
  _engineLog.emplace([home = Engine::Dispatcher::CurrentAddress(),
                      life = std::weak_ptr(_life)](const Engine::LogMessage& message) {
    // The kit's own lines come by themselves.
    if (message.Channel.starts_with("Kestova.")) return;
    home.Post(Engine::Work([life, level = message.Level, channel = std::string(message.Channel),
                            text = std::string(message.Text)] {
      if (const auto self = life.lock()) (*self)->Record({level, channel, text});
    }));
  });
}

void ServiceLoggerWriter::Record(const Engine::LogMessage& message) {
  // The levels are the same up to the error.
  const auto level = static_cast<LogLevel>(std::min(message.Level, Engine::LogLevel::Error));
  // Engine messages don't come through a Logger, so the levels set for their category are applied
  // here; nothing comes back for a line that isn't wanted.
  const auto line =
      LoggerManager::SelectFor(*this, {.Id = Orvex::Guid::NewGuid(),
                                       .Timestamp = Orvex::DateTime::UtcNow().ToUnixMilliseconds(),
                                       .Level = level,
                                       .Category = std::string(message.Channel),
                                       .MessageText = std::string(message.Text)});
  if (line) Write(*line);
}

void ServiceLoggerWriter::Write(const LogInfo& line) {
  if (line.Level < _settings.LogServiceMinLogLevel || line.Category == OWN_CATEGORY) return;
  // Only while a batch is under way: at other times these lines are about other requests and are
  // welcome.
  if (_underWay > 0 && IsOnTheWayToService(line.Category)) return;
  // Lines that differ only in context, exception or place in the code share a key. The entry keeps
  // those of the first, along with its id and time.
  const std::string key = line.Category + "$" + line.MessageText;
  if (const LogEntry* const known = _entries.Find(key)) {
    // Copied first, because known points into the dictionary and is no longer valid after Remove.
    LogEntry repeated = *known;
    repeated.Visits++;
    repeated.Level = std::max(repeated.Level, line.Level);
    _entries.Remove(key);  // what keeps coming is the last to be left out
    _entries[key] = std::move(repeated);
  } else {
    if (_settings.LogServiceCacheSize > 0 && int32_t(_entries.size()) >= _settings.LogServiceCacheSize) {
      // The first entry is the one that has gone longest without a repetition. Its key is copied,
      // since Remove destroys the original. An entry counts once in _leftOut, whatever its visits.
      _entries.Remove(std::string(_entries.begin()->first));
      _leftOut++;
    }
    _entries[key] = {.Id = line.Id.ToText(),
                     .Level = line.Level,
                     .Category = line.Category,
                     .Message = line.MessageText,
                     .Context = line.Context,
                     .Exception = line.Exception ? Engine::Describe(line.Exception) : "",
                     .StackTrace = line.StackTrace,
                     .Timestamp = line.Timestamp,
                     .Method = line.MethodName,
                     .Path = line.Path,
                     .LineNumber = line.LineNumber};
  }
  // With a batch on its way the entry just waits; OnSent starts the timers.
  if (_underWay == 0) StartTimers();
}

void ServiceLoggerWriter::StartTimers() {
  // Each line puts off the quiet timer but not the latest one. With 100 and 250 ms and lines at 0,
  // 80, 160 and 240, the quiet timer would wait until 340, so the latest one sends at 250.
  if (_quietTimer) _quietTimer->Cancel();
  _quietTimer = _executor->Execute(_settings.LogServiceMinLatency, [this] { Flush(); });
  if (!_latestTimer) _latestTimer = _executor->Execute(_settings.LogServiceMaxLatency, [this] { Flush(); });
}

void ServiceLoggerWriter::CancelTimers() {
  for (auto* const timer : {&_quietTimer, &_latestTimer}) {
    // Emptied as well as cancelled, for StartTimers makes a new latest timer only when there is
    // none.
    if (const auto running = std::exchange(*timer, std::nullopt)) running->Cancel();
  }
}

void ServiceLoggerWriter::Flush() {
  CancelTimers();
  if (_entries.empty()) return;
  // Keys of lines contain a "$", so this one can't meet any of them. The exchange starts the count
  // afresh for the next batch.
  if (_leftOut > 0) _entries["left out"] = TellOfThoseLeftOut(std::exchange(_leftOut, 0));
  HttpRequestBuilder request = HttpRequestBuilder::Post(_settings.LogServiceEndpoint + "logs/submit");
  request.Header("Content-Type", "application/json")
      .Timeout(_settings.LogServiceHttpTimeout)
      .DisableLogging();
  // Raised before Post, so that Write already holds back the lines that sending sets off.
  _underWay++;
  const IFuture<> posted = Post(_service, _context, std::move(request), ToJson(std::exchange(_entries, {})));
  // The answer may come after the writer has gone, and then nobody needs to be told.
  posted.Finally([life = std::weak_ptr(_life)] {
    if (const auto self = life.lock()) (*self)->OnSent();
  });
}

void ServiceLoggerWriter::OnSent() {
  _underWay--;
  // Flush can send a second batch while the first is out. With two under way, the first answer
  // leaves the count at 1 and starts nothing; the second brings it to 0.
  if (_underWay == 0 && !_entries.empty()) StartTimers();
}

}  // namespace Kestova
