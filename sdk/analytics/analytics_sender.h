// Packs events into boxes and brings these to the collector, one at a time. Events wait a moment for others: until none
// has come for a short time, until the first has waited for the longest, or until the box is full.
#pragma once
#include "sdk/analytics/analytics_settings.h"
#include "sdk/analytics/message_box_queue.h"
#include "sdk/futures/executor.h"
#include "sdk/http/http_service.h"

namespace Kestova::Analytics {

class AnalyticsSender {
 public:
  // Begins with the boxes that wait already.
  AnalyticsSender(const AnalyticsSettings& settings, MessageStore& store, MessageBoxQueue& queue,
                  AnalyticsStatus& status, Engine::Ptr<IExecutor> executor, Engine::Ptr<IHttpService> http);
  // What still waits goes into a box, for the next run.
  ~AnalyticsSender();
  AnalyticsSender(const AnalyticsSender&) = delete;
  AnalyticsSender& operator=(const AnalyticsSender&) = delete;

  void SendEvent(int32_t schemaId, const std::string& subject, Bytes bytes);
  // Packs what waits, and tries to send the next box.
  void PrepareMessageBox();

  // The collector forgets where boxes come from that are packed from now on.
  bool MaskIpAddress = false;
  // While it is on, boxes stay here.
  bool IsPaused = false;
  Engine::Event<const std::string&> SenderError;

 private:
  void StartTimers();
  void StopTimers();
  void TrySendNextMessageBox();
  void OnAnswer(int32_t status);
  void OnFailure(std::exception_ptr failure);
  void TryAgainLater();

  const AnalyticsSettings& _settings;
  MessageStore& _store;
  MessageBoxQueue& _queue;
  AnalyticsStatus& _status;
  const Engine::Ptr<IExecutor> _executor;
  const Engine::Ptr<IHttpService> _http;
  std::optional<IFuture<>> _idleTimer, _maxTimer;
  // Answers that come after the end find it gone.
  const std::shared_ptr<AnalyticsSender*> _self = std::make_shared<AnalyticsSender*>(this);
};

}  // namespace Kestova::Analytics
