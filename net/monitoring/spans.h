// Spans with the framework's own vocabulary: records that count, HTTP exchanges, and requests to the game
// server. Any thread.
#pragma once
#include <map>
#include <mutex>
#include <optional>
#include <string>

#include "base/support/telemetry/tracer.h"

namespace OrvexNet {

// The key of a count.
struct MetricKey : Orvex::AttributeKey {
  static constexpr const char* KIND = "Metric";
  explicit MetricKey(std::string name) : AttributeKey(std::move(name), KIND) {}
};

struct HttpSpanAttributes {
  static constexpr const char* KIND = "Http";
  static const Orvex::AttributeKey Url, Method, RequestContentLength, ContentType, StatusCode,
      ResponseContentLength;
};
struct SfcSpanAttributes {
  static const Orvex::AttributeKey HostName, Command, Ok;
  static const MetricKey RequestPayload, ResponsePayload, SerializationTime, DeserializationTime, PacketTime,
      PayloadTime;
};

// A span that also counts. What it has counted becomes attributes when it stops, at the latest when it is
// dropped.
class Record : public Orvex::ISpan {
 public:
  explicit Record(Engine::Ptr<Orvex::ISpan> span);
  ~Record() override;

  // Both ignore a key without a name.
  void IncrementMetric(const MetricKey& key, int32_t value);
  void SetMetric(const MetricKey& key, int32_t value);

  void Start() override { _span->Start(); }
  void Stop() override;
  void Cancel() override { _span->Cancel(); }
  void SetAttribute(const Orvex::AttributeKey& key,
                    const std::optional<Orvex::AttributeValue>& value) override {
    _span->SetAttribute(key, value);
  }

 private:
  const Engine::Ptr<Orvex::ISpan> _span;
  std::mutex _lock;
  std::map<std::string, int32_t> _metrics;
};
Engine::Ptr<Record> StartRecord(Orvex::ITracer& tracer, const std::string& name,
                                const Orvex::AttributeList& attributes = {});

// One HTTP exchange. Named after the method and the path. Sizes may be unknown.
class HttpSpan {
 public:
  HttpSpan(Orvex::ITracer& tracer, const std::string& url, const std::string& method);

  void Start(const std::string& url, const std::string& method, std::optional<int64_t> payloadSize);
  void Stop(int64_t statusCode, const std::string& contentType, std::optional<int64_t> payloadSize);
  void Cancel() { _span->Cancel(); }

 private:
  const Engine::Ptr<Orvex::ISpan> _span;
};

// Sizes in bytes, times in milliseconds.
struct SfcSpanProperties {
  std::optional<int64_t> RequestPayloadSize, ResponsePayloadSize, PayloadTime, PacketTime, SerializationTime,
      DeserializationTime;
};

// One request to the game server and its response. It starts at once, unless its command or host has no name.
class SfcSpan {
 public:
  SfcSpan(Orvex::ITracer& tracer, const std::string& name, const std::string& command,
          const std::string& hostname);

  void Stop(std::optional<bool> ok, const SfcSpanProperties& properties);
  void Cancel() { _record.Cancel(); }

 private:
  Record _record;
};

}  // namespace OrvexNet
