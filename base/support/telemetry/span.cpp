#include "base/support/telemetry/span.h"

#include "base/values/text.h"
#include "engine/core/log.h"

namespace Orvex {

void AggregateListener::Start(const ISpanReader& span) {
  for (const auto& listener : _listeners) {
    if (listener) listener->Start(span);
  }
}

void AggregateListener::Stop(const ISpanReader& span) {
  for (const auto& listener : _listeners) {
    if (listener) listener->Stop(span);
  }
}

Span::Span(int32_t spanId, std::string name, int32_t maxAttributes, Engine::Ptr<ISpanListener> listener)
    : _spanId(spanId), _name(std::move(name)), _maxAttributes(maxAttributes), _listener(std::move(listener)) {
  if (Trim(_name).empty()) throw Engine::ArgumentError("Can't be null, empty or spaces. (Parameter 'name')");
  if (spanId < 0) throw Engine::ArgumentError("Can't be a negative number. (Parameter 'spanId')");
  if (!_listener) throw Engine::ArgumentMissing("listener");
}

Span::~Span() {
  try {
    Stop();
  } catch (...) {
    Engine::LogError("Orvex.Telemetry", Engine::Describe(std::current_exception()));
  }
}

SpanState Span::State() const {
  const std::lock_guard lock(_lock);
  return _state;
}

bool Span::Change(SpanState from, SpanState to) {
  const std::lock_guard lock(_lock);
  if (_state != from) return false;
  _state = to;
  return true;
}

void Span::Start() {
  if (Change(SpanState::WaitingForRecording, SpanState::Recording)) _listener->Start(*this);
}

void Span::Stop() {
  if (Change(SpanState::Recording, SpanState::RanToCompletion)) _listener->Stop(*this);
}

void Span::Cancel() {
  std::unique_lock lock(_lock);
  const SpanState previous = std::exchange(_state, SpanState::Canceled);
  lock.unlock();
  if (previous == SpanState::Recording) _listener->Stop(*this);
}

void Span::SetAttribute(const AttributeKey& key, const std::optional<AttributeValue>& value) {
  if (!value || Trim(key.Value).empty()) return;
  const std::lock_guard lock(_lock);
  if (_state >= SpanState::RanToCompletion || _attributes.Count() >= _maxAttributes) return;
  _attributes.Set(key, *value);
}

}  // namespace Orvex
