#include "sdk/analytics/analytics_sender.h"

#include "base/values/text.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova::Analytics {

namespace {

constexpr int32_t REQUEST_TIMEOUT = 408, TOO_MANY_REQUESTS = 429;

const Logger& Log() {
  static const Logger& log = LoggerManager::GetLogger("Kestova.AnalyticsSdk.AnalyticsSender");
  return log;
}

// "AppInit" of "AnalyticsEvent.AppInit-value".
std::string RecordOf(const std::string& subject) {
  const size_t start = subject.rfind('.') + 1;
  return subject.substr(start, subject.rfind('-') - start);
}

}  // namespace

AnalyticsSender::AnalyticsSender(const AnalyticsSettings& settings, MessageStore& store,
                                 MessageBoxQueue& queue, AnalyticsStatus& status,
                                 Engine::Ptr<IExecutor> executor, Engine::Ptr<IHttpService> http)
    : _settings(settings),
      _store(store),
      _queue(queue),
      _status(status),
      _executor(std::move(executor)),
      _http(std::move(http)) {
  _queue.QueueError.Add([this](const std::string& message) { SenderError.Raise(message); });
  TrySendNextMessageBox();
}

AnalyticsSender::~AnalyticsSender() {
  *_self = nullptr;
  StopTimers();
  _queue.QueueError.Clear();
  if (auto box = _store.CreateMessageBox(MaskIpAddress)) _queue.Enqueue(std::move(*box));
}

void AnalyticsSender::SendEvent(int32_t schemaId, const std::string& subject, Bytes bytes) {
  if (bytes.size() > _settings.MaxBytesPerRequest) {
    const std::string message = Orvex::Format(
        "An analytics event of type {0} has size of {1} bytes which exceeded the maximum size allowed of {2} bytes.",
        RecordOf(subject), int64_t(bytes.size()), int64_t(_settings.MaxBytesPerRequest));
    Log().Warn(message);
    SenderError.Raise(message);
  }
  if (_idleTimer) _idleTimer->Cancel(), _idleTimer.reset();
  const uint64_t size = bytes.size() + MessageStore::MESSAGE_OVERHEAD_BYTES;
  if (_store.MessageBytes() + size > _settings.MaxBytesPerRequest) PrepareMessageBox();
  _store.EnqueueMessage(schemaId, subject, std::move(bytes));
  StartTimers();
}

void AnalyticsSender::StartTimers() {
  const auto start = [this](std::optional<IFuture<>>& timer, int64_t milliseconds) {
    if (!timer) timer = _executor->Execute(milliseconds, [this] { PrepareMessageBox(); });
  };
  start(_idleTimer, _settings.IdleSendTimeoutMs);
  start(_maxTimer, _settings.MaxTimeBetweenSendMs);
}

void AnalyticsSender::StopTimers() {
  for (auto* const timer : {&_idleTimer, &_maxTimer}) {
    if (const auto running = std::exchange(*timer, std::nullopt)) running->Cancel();
  }
}

void AnalyticsSender::PrepareMessageBox() {
  StopTimers();
  if (auto box = _store.CreateMessageBox(MaskIpAddress)) _queue.Enqueue(std::move(*box));
  TrySendNextMessageBox();
}

void AnalyticsSender::TrySendNextMessageBox() {
  if (IsPaused) return;
  AvroMessageBox* const box = _queue.Peek();
  if (!box || box->Inflight) return;
  box->Inflight = true;
  HttpRequestBuilder request = HttpRequestBuilder::Post(_settings.CollectorEndpointUri);
  request.Header("Content-Type", "x-kestova-avro/" + std::to_string(MessageBox::SCHEMA_ID));
  if (_settings.IsPink) request.Header("X-Kestova-Collector", "pink");
  request.Body({box->AvroBytes.begin(), box->AvroBytes.end()});
  const auto self = _self;
  _http->Request(request.Build())
      .Then([self](const HttpResponse& response) {
        if (*self) (*self)->OnAnswer(response.StatusCode);
      })
      .Catch([self](std::exception_ptr failure) {
        if (*self) (*self)->OnFailure(failure);
      });
}

void AnalyticsSender::OnAnswer(int32_t status) {
  const bool isRefused =
      status >= 400 && status < 500 && status != REQUEST_TIMEOUT && status != TOO_MANY_REQUESTS;
  if (isRefused) {
    const AvroMessageBox& box = *_queue.Peek();
    Log().Warn(Orvex::Format("Analytics bad request: box {0} of {1} bytes, status {2}", box.Id,
                             int64_t(box.AvroBytes.size()), status));
  } else if (status < 200 || status >= 300) {
    return TryAgainLater();
  }
  _queue.Dequeue();
  _status.SetNetwork(AnalyticsStatusNetwork::Up);
  TrySendNextMessageBox();
}

void AnalyticsSender::OnFailure(std::exception_ptr failure) {
  const uint64_t size = _queue.Peek()->AvroBytes.size();
  try {
    std::rethrow_exception(failure);
  } catch (const HttpServiceTimeoutException&) {
    if (size <= _settings.MaxBytesPerRequest) return TryAgainLater();
    Log().Warn(
        Orvex::Format("MessageBox of size {0} timed-out on send. It is being dropped because it exceeds the "
                      "maximum MessageBox size of {1}.",
                      int64_t(size), int64_t(_settings.MaxBytesPerRequest)));
    _queue.Dequeue();
  } catch (const std::exception&) {
    Log().Warn("An error occurred sending an event", failure);
    TryAgainLater();
  }
}

// With the next box that is packed, or the next start.
void AnalyticsSender::TryAgainLater() {
  _queue.Peek()->Inflight = false;
  _queue.MoveToEnd();
  _status.SetNetwork(AnalyticsStatusNetwork::Down);
}

}  // namespace Kestova::Analytics
