// A command to the game server. Each is a class derived from SfcRequestFor<its response class> that lists its
// own fields, then its base's, and declares its command id (message_registry.h):
//
//   void BuyRequest::Describe(Fields& fields) {
//     fields("item", Item);
//     SfcRequestFor::Describe(fields);
//   }
//
// The request tells how far it got and what went wrong. It belongs to the main thread.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "base/support/monotonic_time.h"
#include "engine/core/error.h"
#include "engine/core/ptr.h"
#include "net/protocol/message_registry.h"
#include "net/protocol/sfc_response.h"

namespace OrvexNet {

enum class SendingState : int32_t {
  Undefined,
  Queued,       // waits for an earlier request of the same command
  RateLimited,  // waits for its command's next call time
  DelayTriggered,
  Cancelled,
  Cached,
  ReadyToSend,
  Sending,
  Sent,
  Done
};

struct RateLimitedEventArgs {
  Orvex::TimeSpan Delay;
};
struct RequestQueuedEventArgs {
  int32_t NumberPreviousRequestsQueued;
};

class SfcRequest : public Engine::Object {
 public:
  static constexpr int64_t SEQUENCE_ID_UNSET = -1;
  enum class RetryState : int32_t { Original, Critical };

  void Describe(Engine::Fields& fields) override;

  const std::string& Id() const { return Declaration().Id; }
  bool IsCritical() const { return Declaration().Traits.Critical.has_value(); }
  OrvexNet::CriticalLevel CriticalLevel() const { return *Declaration().Traits.Critical; }
  bool CancelsInsteadOfQueue() const { return Declaration().Traits.CancelInsteadOfQueue; }

  virtual bool CanBeRateLimited() const { return true; }
  // Whether it must wait until the session is logged in.
  virtual bool RequiresLogin() const { return true; }
  // Whether it is a login or needs none: it may leave before the session is there.
  bool BelongsToLogin() const;
  // A request that answers false is refused.
  virtual bool IsValid() { return true; }

  virtual const std::type_info& RawResponseType() const = 0;
  virtual Engine::Ptr<SfcResponse> GetResponse() const = 0;
  // An answer from elsewhere, such as the cache. Throws InvalidCast for another class than the request's.
  void SetResponse(const Engine::Ptr<SfcResponse>& response);
  virtual void OnSent() {}
  virtual void OnResponseReceived(const Engine::Ptr<SfcResponse>& response);

  // Called when the request is taken on, and before each transmission.
  virtual void Initialize();
  void SetCancelled();
  void SetRateLimited(Orvex::TimeSpan delay);
  void SetQueued(int32_t position);
  void SetNotConnected();
  // Records a failure; none leaves the recorded one.
  void SetError(std::exception_ptr error);
  // Records a failure and ends the attempt.
  void FailWith(std::exception_ptr error);

  std::exception_ptr Error() const { return _error; }
  bool IsError() const { return _error != nullptr; }
  // What callers test once the request is over.
  bool Continue() const { return !_error && !IsCancelled; }
  std::string ErrorString() const { return _error ? Engine::Describe(_error) : ""; }

  std::optional<std::string> Hash;
  RetryState Retry = RetryState::Original;
  std::string Command;
  int64_t SequenceId = SEQUENCE_ID_UNSET;

  OrvexNet::SendingState SendingState = OrvexNet::SendingState::Undefined;
  Orvex::MonotonicTime TimeSent;
  std::optional<int32_t> NbRetries;
  bool IsRunning = false;
  bool IsCancelled = false;
  // Zero stands for the configured time-out of the session, none for no time-out at all.
  std::optional<Orvex::TimeSpan> TimeOut = Orvex::TimeSpan();

  std::function<void(SfcRequest&, const RateLimitedEventArgs&)> OnRateLimitedEvent;
  std::function<void(SfcRequest&, const RequestQueuedEventArgs&)> OnQueuedEvent;

 protected:
  // Keeps the response when it is of the request's class.
  virtual bool Take(const Engine::Ptr<SfcResponse>& response) = 0;

 private:
  const MessageClass& Declaration() const {
    if (!_declaration) _declaration = &MessageRegistry::Instance().DeclarationOf(typeid(*this));
    return *_declaration;
  }

  // Looked up once: queues ask for ids all the time.
  mutable const MessageClass* _declaration = nullptr;
  std::exception_ptr _error;
};

constexpr std::array<Engine::EnumerationName, 2> RETRY_STATES = {{{0, "O"}, {1, "C"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(SfcRequest::RetryState) { return RETRY_STATES; }

// With the class of its response. Another base than SfcRequest brings fields that several commands share.
template <class T, class Base = SfcRequest>
class SfcRequestFor : public Base {
 public:
  using ResponseType = T;

  const std::type_info& RawResponseType() const override { return typeid(T); }
  Engine::Ptr<SfcResponse> GetResponse() const override { return Response; }
  void Initialize() override {
    Response = nullptr;
    Base::Initialize();
  }

  Engine::Ptr<T> Response;

 protected:
  bool Take(const Engine::Ptr<SfcResponse>& response) override {
    Response = response.As<T>();
    return Response != nullptr;
  }
};

// Login requests may leave while the session is still connecting.
class ILoginRequest {
 public:
  virtual ~ILoginRequest() = default;
};

class RequestException : public Engine::Error {
 public:
  RequestException(const SfcRequest& request, const std::string& message, std::exception_ptr cause = nullptr);
  const std::string RequestType;
};
class RequestInvalidException : public RequestException {
 public:
  explicit RequestInvalidException(const SfcRequest& request) : RequestException(request, "") {}
};
class RequestInvalidResponseException : public RequestException {
  using RequestException::RequestException;
};
class RequestNotConnectedException : public RequestException {
  using RequestException::RequestException;
};

}  // namespace OrvexNet
