// Times one piece of work and reports its start and its end, once each, to a listener. Any thread.
#pragma once
#include "base/support/telemetry/attributes.h"
#include "engine/core/ptr.h"

namespace Orvex {

// What the one who does the work sees of a span. A running span that is dropped stops.
class ISpan {
 public:
  virtual ~ISpan() = default;
  virtual void Start() = 0;
  virtual void Stop() = 0;
  virtual void Cancel() = 0;
  // Ignored for a blank name, for no value, once the span has ended, and at the limit of attributes, even for one that it has.
  virtual void SetAttribute(const AttributeKey& key, const std::optional<AttributeValue>& value) = 0;
};

// What a listener sees of a span.
class ISpanReader {
 public:
  virtual ~ISpanReader() = default;
  virtual int32_t SpanId() const = 0;
  virtual const std::string& Name() const = 0;
  virtual const AttributeCollection& Attributes() const = 0;
  virtual bool IsCompleted() const = 0;
  virtual bool IsCanceled() const = 0;

  // None also when the value is of another type.
  template <class T>
  std::optional<T> TryGetAttribute(const AttributeKey& key) const {
    const std::optional<AttributeValue> value = Attributes().TryGet(key);
    const T* typed = value ? std::get_if<T>(&*value) : nullptr;
    return typed ? std::optional(*typed) : std::nullopt;
  }
};

// Forwards spans to whoever monitors the client. Called on the threads that do the work.
class ISpanListener {
 public:
  virtual ~ISpanListener() = default;
  virtual void Start(const ISpanReader& span) = 0;
  virtual void Stop(const ISpanReader& span) = 0;
};

// Passes spans on to several listeners in turn. A failing one ends the turn.
class AggregateListener : public ISpanListener {
 public:
  explicit AggregateListener(std::vector<Engine::Ptr<ISpanListener>> listeners)
      : _listeners(std::move(listeners)) {}
  void Start(const ISpanReader& span) override;
  void Stop(const ISpanReader& span) override;

 private:
  const std::vector<Engine::Ptr<ISpanListener>> _listeners;
};

enum class SpanState : int32_t { WaitingForRecording, Recording, RanToCompletion, Canceled };

class Span final : public ISpan, public ISpanReader {
 public:
  Span(int32_t spanId, std::string name, int32_t maxAttributes, Engine::Ptr<ISpanListener> listener);
  ~Span() override;

  void Start() override;
  void Stop() override;
  void Cancel() override;
  void SetAttribute(const AttributeKey& key, const std::optional<AttributeValue>& value) override;

  int32_t SpanId() const override { return _spanId; }
  const std::string& Name() const override { return _name; }
  const AttributeCollection& Attributes() const override { return _attributes; }
  bool IsCompleted() const override { return State() >= SpanState::RanToCompletion; }
  bool IsCanceled() const override { return State() == SpanState::Canceled; }
  int32_t MaxAttributes() const { return _maxAttributes; }
  SpanState State() const;

 private:
  bool Change(SpanState from, SpanState to);

  const int32_t _spanId;
  const std::string _name;
  const int32_t _maxAttributes;
  const Engine::Ptr<ISpanListener> _listener;
  AttributeCollection _attributes;
  mutable std::mutex _lock;
  SpanState _state = SpanState::WaitingForRecording;
};

}  // namespace Orvex
