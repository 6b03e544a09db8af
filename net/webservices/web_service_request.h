// A call to a web service. Each is a class that names its address once, with a body and a response that list
// their fields; account_credentials.h is the one to copy.
//
//   const auto request = New<AccountCredentialsRequest>();
//   request->Body->Uuid = uuid;
//   co_await request->Send();                   // from a routine or an asynchronous function; never fails
//   if (request->Continue()) Show(*request->Response());
//
// One object serves one call. Main thread only.
#pragma once
#include "engine/core/event.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/protocol/sfc_request.h"
#include "net/runtime/support_code.h"
#include "net/webservices/payload.h"
#include "net/webservices/request_error.h"

namespace OrvexNet {

struct RequestInformation;

// What becomes of a question while the line is away. Whoever does something, and waits for what comes of it, has to hear that
// it failed. What a page shows may come later: then the question is asked again once the session is back.
enum class WithoutLine { Fails, Waits };

class WebServiceRequest : public std::enable_shared_from_this<WebServiceRequest> {
 public:
  virtual ~WebServiceRequest() = default;

  // Ends when the outcome stands in this object.
  Engine::Task<> Send(WithoutLine question = WithoutLine::Fails);
  void Cancel() { _cancellation.Cancel(); }

  // Whether nothing went wrong.
  bool Continue() const { return !_error && !_isCancelled; }
  bool IsError() const { return _error != nullptr; }
  // Whether the service has said yes or no: one that is disabled hasn't. Otherwise it may have done what it was asked: see
  // sure_outcome.h.
  bool IsAnswered() const;
  bool IsCancelled() const { return _isCancelled; }
  // A WebServicesRequestException, a TaskTimeoutException, the HttpResponseException of a validator, or an InvalidOperation for a
  // call that could not be made or taken in. None after a cancellation, unless the session was lost.
  std::exception_ptr Error() const { return _error; }
  std::string ErrorString() const { return _error ? Engine::Describe(_error) : ""; }
  // The same for people who support players, and also after a cancellation.
  const Engine::Ptr<OrvexNet::RequestError>& RequestError() const { return _requestError; }
  OrvexNet::SendingState SendingState() const { return _sendingState; }

  // Also after an error, when the server sent data with it.
  const Engine::Ptr<OrvexNet::Payload>& Payload() const { return _payload; }
  bool HasPayloadData() const { return _payload && _payload->Data; }

  // Where it goes, for those who answer it.
  HttpMethod Method() const { return _method; }
  std::string_view Command() const { return _command; }

  HttpHeaderMap Headers;
  // Without one, that of the configuration document counts.
  std::optional<Orvex::TimeSpan> TimeOut, TimeToLive;
  // Raised when the request has to wait.
  Engine::Event<WebServiceRequest&, const RateLimitedEventArgs&> OnRateLimitedEvent;
  Engine::Event<WebServiceRequest&, const RequestQueuedEventArgs&> OnQueuedEvent;

 protected:
  WebServiceRequest(const Route& route, HttpMethod method, std::string_view command,
                    const ResponseType& response)
      : _route(route), _method(method), _command(command), _response(response) {}

  virtual Engine::Ptr<Engine::Object> PlainBody() const = 0;
  // Copies what the response tells into what the game shares.
  virtual void OnResponseReceived() {}
  // An answer that is known already.
  void SetResponse(Engine::Ptr<Engine::Object> response) {
    _payload = OrvexNet::Payload::FromCache(std::move(response));
  }
  // Cancelled where it would have to wait, for the command's next call or an earlier request of the command. Set by classes
  // that want that.
  bool CancelInsteadOfQueue = false;

 private:
  static Engine::Task<> Run(Engine::Ptr<WebServiceRequest> request);
  static Engine::Task<> RunUntilAnswered(Engine::Ptr<WebServiceRequest> request, WithoutLine question);
  bool CanBeAskedAgain(WithoutLine question) const;
  bool WasWithoutSession() const;
  Engine::Task<RequestOutcome> Dispatch();
  void OnLimited(const RequestInformation& information);
  void Take(const RequestOutcome& outcome);
  void TakeCancellation();
  void Fail(std::exception_ptr error) { _error = std::move(error); }

  const Route& _route;
  const HttpMethod _method;
  const std::string_view _command;
  const ResponseType _response;
  Engine::CancellationSource _cancellation;
  OrvexNet::SendingState _sendingState = OrvexNet::SendingState::Undefined;
  Engine::Ptr<OrvexNet::Payload> _payload;
  Engine::Ptr<OrvexNet::RequestError> _requestError;
  std::exception_ptr _error;
  bool _isCancelled = false;
};

template <class TBody, class TResponse>
class WebServiceCall : public WebServiceRequest {
 public:
  Engine::Ptr<TBody> Body = Engine::New<TBody>();
  // None without one.
  Engine::Ptr<TResponse> Response() const {
    return Payload() ? Payload()->Data.template As<TResponse>() : nullptr;
  }
  void SetResponse(const Engine::Ptr<TResponse>& response) { WebServiceRequest::SetResponse(response); }

 protected:
  // The command must be a literal.
  WebServiceCall(const Route& route, HttpMethod method, std::string_view command)
      : WebServiceRequest(route, method, command, ResponseType::Of<TResponse>()) {}

 private:
  Engine::Ptr<Engine::Object> PlainBody() const override { return Body; }
};

// The body of a call that has nothing to say.
struct NoBody : Engine::Object {};

// --- What a call fails with

class WebServicesRequestException : public Engine::Error, public HasSupportCode {
 public:
  // Which of these stands for an error.
  static std::exception_ptr Make(const WebServiceRequest& request, const RequestError& error);

  WebServicesRequestException(const WebServiceRequest& request, const std::string& message,
                              std::exception_ptr cause = nullptr)
      : Error(message, cause),
        HasSupportCode(request.RequestError() ? request.RequestError()->GetHierarchicalErrorCode() : ""),
        RequestType(Engine::ReadableTypeName(typeid(request).name())) {}
  const std::string RequestType;
};
class WebServicesRequestInvalidException : public WebServicesRequestException {
 public:
  WebServicesRequestInvalidException(const WebServiceRequest& request, std::exception_ptr cause)
      : WebServicesRequestException(
            request, "The request's body is invalid, check the nested exception for details.", cause) {}
};
class WebServicesRequestDisabledException : public WebServicesRequestException {
  using WebServicesRequestException::WebServicesRequestException;
};
class WebServicesRequestInternalException : public WebServicesRequestException {
  using WebServicesRequestException::WebServicesRequestException;
};
class WebServicesRequestTokenException : public WebServicesRequestException {
  using WebServicesRequestException::WebServicesRequestException;
};
class WebServicesRequestFormatException : public WebServicesRequestException {
  using WebServicesRequestException::WebServicesRequestException;
};
class WebServicesRequestOverloadException : public WebServicesRequestException {
  using WebServicesRequestException::WebServicesRequestException;
};
class WebServicesRequestJsonException : public WebServicesRequestException {
  using WebServicesRequestException::WebServicesRequestException;
};
class WebServicesRequestInvalidResponseException : public WebServicesRequestException {
  using WebServicesRequestException::WebServicesRequestException;
};
class WebServicesRequestNotConnectedException : public WebServicesRequestException {
  using WebServicesRequestException::WebServicesRequestException;
};

// The test of a response failed. Callers get this one as it is.
class HttpResponseException : public Engine::Error {
 public:
  HttpResponseException(const Engine::Object& response, const std::string& reason)
      : Error(Orvex::Format("[{0}] {1}", Engine::ReadableTypeName(typeid(response).name()), reason)) {}
};

}  // namespace OrvexNet
