/*
 * Wraps a tracer's spans in the framework's names and attribute keys. Record keeps counts under a
 * lock and passes them to its span as metric attributes when it stops. HttpSpan writes straight to
 * its span and has to be started by its owner. SfcSpan goes through a Record, because its sizes
 * and times are metrics, and is started by its constructor.
 */
#include "net/monitoring/spans.h"

#include <algorithm>

#include "base/values/text.h"
#include "engine/core/log.h"

namespace OrvexNet {

using Engine::Ptr;
using Orvex::AttributeKey;
using Orvex::Trim;

const AttributeKey HttpSpanAttributes::Url("http.request.url", KIND);
const AttributeKey HttpSpanAttributes::Method("http.request.method", KIND);
const AttributeKey HttpSpanAttributes::RequestContentLength("http.request.content_length", KIND);
const AttributeKey HttpSpanAttributes::ContentType("http.request.header.content_type", KIND);
const AttributeKey HttpSpanAttributes::StatusCode("http.response.status_code", KIND);
const AttributeKey HttpSpanAttributes::ResponseContentLength("http.response.content_length", KIND);

const AttributeKey SfcSpanAttributes::HostName("sfc.hostname", "Sfc");
const AttributeKey SfcSpanAttributes::Command("sfc.request.command", "Sfc");
const AttributeKey SfcSpanAttributes::Ok("sfc.response.ok", "Sfc");
// Record collects the values of metric keys and hands them over at Stop, unlike the attributes
// above, which go to the span at once.
const MetricKey SfcSpanAttributes::RequestPayload("sfc.request.content_length");
const MetricKey SfcSpanAttributes::ResponsePayload("sfc.response.content_length");
const MetricKey SfcSpanAttributes::SerializationTime("sfc.request.content_serialization_time");
const MetricKey SfcSpanAttributes::DeserializationTime("sfc.response.content_deserialization_time");
const MetricKey SfcSpanAttributes::PacketTime("sfc.packet_time");
const MetricKey SfcSpanAttributes::PayloadTime("sfc.payload_time");

namespace {

// Joins the method in lower case and the path without its leading slashes, query and fragment:
// POST to host//api/items?a=1 gives post_api/items.
std::string HttpSpanName(const std::string& url, const std::string& method) {
  const size_t scheme = url.find("://");
  if (scheme == url.npos) throw Engine::FormatError("Not an address: " + url);
  const size_t end = std::min(url.find_first_of("?#", scheme + 3), url.size());
  // A slash behind the ? or # isn't part of the path, and an address may have no path at all. Both
  // cases land on end, and the name is then just the method and an underscore.
  const size_t path = std::min(url.find('/', scheme + 3), end);
  const size_t start = std::min(url.find_first_not_of('/', path), end);
  return Orvex::ToLower(method) + "_" + url.substr(start, end - start);
}

// Unknown and negative sizes become an empty value; 0 is a known size and stays.
std::optional<Orvex::AttributeValue> KnownSize(std::optional<int64_t> size) {
  if (!size || *size < 0) return {};
  return *size;
}

}  // namespace

Record::Record(Ptr<Orvex::ISpan> span) : _span(std::move(span)) {
  if (!_span) throw Engine::ArgumentMissing("span");
}

Record::~Record() {
  try {
    // An exception that left a destructor would end the program, so it's caught and logged.
    Stop();
  } catch (...) {
    Engine::LogError("OrvexNet.Framework.Monitoring", Engine::Describe(std::current_exception()));
  }
}

void Record::IncrementMetric(const MetricKey& key, int32_t value) {
  if (Trim(key.Value).empty()) return;
  const std::lock_guard lock(_lock);
  int32_t& metric = _metrics[key.Value];
  // Added as unsigned numbers, so an overflow wraps around instead of being undefined: 2147483647
  // + 1 becomes -2147483648. A new count starts at 0.
  metric = static_cast<int32_t>(static_cast<uint32_t>(metric) + static_cast<uint32_t>(value));
}

void Record::SetMetric(const MetricKey& key, int32_t value) {
  if (Trim(key.Value).empty()) return;
  const std::lock_guard lock(_lock);
  _metrics[key.Value] = value;
}

void Record::Stop() {
  std::map<std::string, int32_t> metrics;
  {
    const std::lock_guard lock(_lock);
    // Emptying the map under the lock keeps a second Stop, such as the destructor's, from passing
    // on the same counts again. The span is called after the lock is released.
    metrics.swap(_metrics);
  }
  for (const auto& [name, value] : metrics) _span->SetAttribute(MetricKey(name), value);
  _span->Stop();
}

Ptr<Record> StartRecord(Orvex::ITracer& tracer, const std::string& name,
                        const Orvex::AttributeList& attributes) {
  auto record = Engine::New<Record>(tracer.Create(name, attributes));
  record->Start();
  return record;
}

// Creates the span without starting it. Throws FormatError for an address without "://".
HttpSpan::HttpSpan(Orvex::ITracer& tracer, const std::string& url, const std::string& method)
    : _span(tracer.Create(HttpSpanName(url, method))) {}

void HttpSpan::Start(const std::string& url, const std::string& method, std::optional<int64_t> payloadSize) {
  if (Trim(url).empty()) return;
  // The query may carry the session's token, which is nobody's business but the server's.
  _span->SetAttribute(HttpSpanAttributes::Url, url.substr(0, url.find('?')));
  _span->SetAttribute(HttpSpanAttributes::Method, method);
  _span->SetAttribute(HttpSpanAttributes::RequestContentLength, KnownSize(payloadSize));
  _span->Start();
}

void HttpSpan::Stop(int64_t statusCode, const std::string& contentType, std::optional<int64_t> payloadSize) {
  _span->SetAttribute(HttpSpanAttributes::StatusCode, statusCode);
  if (!Trim(contentType).empty()) _span->SetAttribute(HttpSpanAttributes::ContentType, contentType);
  _span->SetAttribute(HttpSpanAttributes::ResponseContentLength, KnownSize(payloadSize));
  _span->Stop();
}

SfcSpan::SfcSpan(Orvex::ITracer& tracer, const std::string& name, const std::string& command,
                 const std::string& hostname)
    : _record(tracer.Create(name)) {
  if (Trim(command).empty() || Trim(hostname).empty()) return;
  _record.SetAttribute(SfcSpanAttributes::Command, command);
  _record.SetAttribute(SfcSpanAttributes::HostName, hostname);
  _record.Start();
}

void SfcSpan::Stop(std::optional<bool> ok, const SfcSpanProperties& properties) {
  // An unknown outcome leaves the attribute off rather than setting it to false.
  if (ok) _record.SetAttribute(SfcSpanAttributes::Ok, *ok);
  const std::pair<const MetricKey&, std::optional<int64_t>> METRICS[] = {
      {SfcSpanAttributes::RequestPayload, properties.RequestPayloadSize},
      {SfcSpanAttributes::ResponsePayload, properties.ResponsePayloadSize},
      {SfcSpanAttributes::SerializationTime, properties.SerializationTime},
      {SfcSpanAttributes::DeserializationTime, properties.DeserializationTime},
      {SfcSpanAttributes::PacketTime, properties.PacketTime},
      {SfcSpanAttributes::PayloadTime, properties.PayloadTime},
  };
  for (const auto& [key, value] : METRICS) {
    if (value) _record.SetMetric(key, static_cast<int32_t>(*value));
  }
  // Has to come last: Record passes the counts set above to the span here.
  _record.Stop();
}

}  // namespace OrvexNet
